/*
 * Lets the player choose how many of each kind of wounded soldier to treat, and pay with resources
 * or coins. The chosen numbers live in BuildModel, not in the view: the rows write them there,
 * refreshBottom() shows the price, time and costs that the model works out, and the treat buttons
 * send just the way of paying. A changed hurt list redraws everything through refreshView(), while
 * player data redraws the bottom and hospital updates the top.
 */
#include "package/land/building/view/TreatView.h"

#include "config/Texts.h"
#include "config/defines/ArmyDefine.h"
#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/Guidance.h"
#include "package/common/global/model/KingData.h"
#include "package/common/tips/TipsController.h"
#include "package/land/army/ArmyController.h"
#include "package/land/army/widgets/SoldierWidgets.h"
#include "package/land/building/BuildController.h"

namespace corvanth {
namespace {

constexpr int TEXT_PROTECTION_HELP = 10173, TEXT_CHOOSE_NONE = 10174, TEXT_CHOOSE_ALL = 10175, TEXT_AT_ONCE = 10176,
              TEXT_WOUNDED = 10179, TEXT_FOOD_CARTS = 10180;

std::string outOf(std::int64_t part, std::int64_t whole) { return std::to_string(part) + "/" + std::to_string(whole); }

}  // namespace

void TreatView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_treat", [] { ctrl<BuildController>().reqCureWound(CURE_TYPE::Resources); });
    bindClick("btn_coinTreat", [] { ctrl<BuildController>().reqCureWound(CURE_TYPE::Coins); });
    bindClick("btn_chooseAll", &TreatView::onChooseAll);
    bindClick("btn_protect",
              [] { ctrl<TipsController>().openTipsHelpView(lang(Texts::HELP), lang(TEXT_PROTECTION_HELP)); });
}

void TreatView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::HURT_LIST_CHANGE, &TreatView::refreshView);
    addGlobalEventHandler(Event::PlayerDataUpdateCached, &TreatView::refreshBottom);
}

void TreatView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titleName_treat_pictxt.png");
    setTitleDes(PathUtil::getJpgPath("treat_top_bg_pictxt"));
    // The space below the banner follows its drawn height: 200 at scale 0.8 is 160, and less 16 of
    // padding leaves 144.
    constexpr float TOP_PADDING = 16;
    const nx::Widget& banner = get("fullScreen_img_titleDes");
    get("wt_belowBanner").setHeight(banner.getHeight() * banner.getScaleY() - TOP_PADDING);
}

void TreatView::active(int landId) {
    _landId = landId;
    // Resets the chosen numbers before the first drawing, since rows and costs are read from them.
    model<BuildModel>().resetHospitalDefaultNum();
    refreshView();
    // Each hospital is watched, not just the one opened, because the beds at the top are a total
    // over the building type.
    for (CityBuildBaseVo* hospital : model<BuildModel>().getBuildVosByBuildType(BUILD_TYPE::Hospital)) {
        watch(*hospital, Event::UPDATE_BUILD_ATTR, &TreatView::refreshTop);
        watch(*hospital, Event::UPDATE_BUILD_BUILDLVL, &TreatView::refreshTop);
    }
    offerToGuide(*this, "btn_treat", [this] {
        ctrl<BuildController>().reqCureWound(CURE_TYPE::Resources);
        closeUI();
    });
}

void TreatView::refreshView() {
    BuildModel& city = model<BuildModel>();
    for (const char* button : {"btn_treat", "btn_coinTreat", "btn_chooseAll"})
        setWidgetEnabled(button, city.getTotalHurtNum() > 0);
    showCells("lv_wounded", static_cast<int>(city.getHurtList().size()),
              [this](Cell row, int index) { fillRow(row, index); });
    refreshBottom();
    refreshTop();
}

void TreatView::fillRow(Cell row, int index) {
    const HurtArmyVo& wounded = model<BuildModel>().getHurtList().at(index);
    // Moving one count redraws just the bottom and leaves the rows alone. The callback finds the
    // entry again by index rather than keep the reference, which the list may outdate by then.
    showSoldierRow(row, wounded.getArmyId(), wounded.getChooseNum(), wounded.getHurtNum(), [this, index](int count) {
        model<BuildModel>().getHurtList().at(index).setChooseNum(count);
        refreshBottom();
    });
    row.setImage("wt_soldier/img_icon", PathUtil::getArmyTabIcon(wounded.getArmyId()));
    row.bindClick("btn_dismiss",
                  [id = wounded.getArmyId()] { ctrl<ArmyController>().openDismissalView(id, DELTYPE::Wound); });
}

void TreatView::refreshBottom() {
    const BuildModel::Treatment treatment = model<BuildModel>().getHospitalNeedRes();
    setText("btn_chooseAll", lang(treatment.isAllChosen ? TEXT_CHOOSE_NONE : TEXT_CHOOSE_ALL));
    setPrice("btn_coinTreat", lang(TEXT_AT_ONCE), treatment.coins);
    setText("btn_treat/lab_detail", TimeUtil::getBuildRemainTime(static_cast<std::int64_t>(treatment.cost.seconds)));
    showResourceCosts(cell("wt_costs"), treatment.cost);
}

void TreatView::refreshTop() {
    const BuildModel& city = model<BuildModel>();
    const std::int64_t beds = city.getBuildTotalAttr(BUILD_TYPE::Hospital, BuildDefine::BUILD_HOSPITAL_ONE) +
                              city.getAttrServerValue(_landId, BUILD_HOSPITAL_CONTAINER);
    const std::int64_t mostCarts = kingData().getAttrValue(KING_FOODCAR_PROTECT);
    // Carts take wounded up to their limit and the rest count against the beds: with 500 wounded,
    // 120 of them for carts and a limit of 100, the labels show 100/100 for carts and 400 against
    // the beds.
    const std::int64_t carts = std::min<std::int64_t>(city.getFoodcarHurtNum(), mostCarts);
    setText("lab_wounded", lang(TEXT_WOUNDED, outOf(city.getTotalHurtNum() - carts, beds)));
    setText("lab_foodcar", lang(TEXT_FOOD_CARTS, outOf(carts, mostCarts)));
    if (const CityBuildBaseVo* hospital = city.getBuildVo(_landId))
        setText("lab_level", lang(Texts::LEVEL) + ":" + std::to_string(hospital->getBuildLev()));
}

void TreatView::onChooseAll() {
    BuildModel& city = model<BuildModel>();
    // Read before the loop, since the loop changes the numbers it depends on. A partial choice is
    // first completed; the next click then clears it.
    const bool chooseNone = city.getHospitalNeedRes().isAllChosen;
    for (HurtArmyVo& wounded : city.getHurtList()) wounded.setChooseNum(chooseNone ? 0 : wounded.getHurtNum());
    refreshView();
}

}  // namespace corvanth
