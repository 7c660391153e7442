/*
 * Shows a ring of option buttons around the selected building and passes a tap on one to the
 * controller that handles it. Opening stores the record, builds the buttons, places the ring,
 * marks the record as selected and moves the city if the building does not fit. A tap goes through
 * onOption, which blocks further taps and plans the closing before run picks the call. Closing
 * removes the buttons and lets go of the record, so _cityBuildVo is null while no ring is open.
 */
#include "package/scene/view/MainCityUIView.h"
#include "package/warflag/WarFlagController.h"

#include "config/Texts.h"
#include "config/defines/BuildDefine.h"
#include "config/rows/BuildingRows.h"
#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/events/GuildEvents.h"
#include "core/mvc/TipsMessage.h"
#include "core/utils/ScreenAdapter.h"
#include "core/utils/UIUtil.h"
#include "package/army/ArmyController.h"
#include "package/bag/model/BagModel.h"
#include "package/buff/BuffController.h"
#include "package/building/BuildController.h"
#include "package/global/model/GameData.h"
#include "package/global/model/KingData.h"
#include "package/guildprecious/GuildPreciousController.h"
#include "package/popup/PopupController.h"
#include "package/recruit/RecruitController.h"
#include "package/scene/SceneController.h"
#include "package/science/ScienceController.h"
#include "package/shop/model/ShopModel.h"
#include "package/storehouse/StoreHouseController.h"
#include "platform/scene/Actions.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr float RING_SCALE = 0.9f, POP_TIME = 0.12f;
// The ground and all buttons start from POP_FROM, in the ring's own coordinates, so they spread
// out from one point.
constexpr nx::Vec2 POP_FROM{275, 200}, GROUND_PLACE{275, 210};
constexpr float GROUND_POP_TIME = 0.1f;
constexpr float BUTTON_DROP = 48;  // below the places of the list

// Used both to name a button and to find it again in getBtn: option 5 is "buildOpt5".
std::string buttonName(int option) { return "buildOpt" + std::to_string(option); }

}  // namespace

void MainCityUIView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::SCENE_OPERATE, &MainCityUIView::closeUI);
}

void MainCityUIView::active(const std::shared_ptr<CityBuildBaseVo>& record) {
    // Set before anything else, because the menu and lookAtBuilding use the record without testing
    // it for null.
    _cityBuildVo = record;
    nx::Widget& ring = get("wt_buildOpt");
    ring.setVisible(true);
    ring.setScale(RING_SCALE);
    createCurBuildMenu();
    setLayerPosition();
    record->setSelected(true);
    lookAtBuilding();
}

void MainCityUIView::deactive() {
    BaseView::deactive();
    // Lowers the flag that onOption raised, so taps work again once the ring has closed.
    gameData().shieldSceneClick = false;
    for (const nx::WidgetRef& button : _buildOptBtnList) button->removeSelf();
    _buildOptBtnList.clear();
    setVisible("wt_buildOpt", false);
    // The member is emptied before setSelected runs, so code reached from that call finds no
    // record here. Closing twice does not deselect twice.
    if (const auto record = std::exchange(_cityBuildVo, nullptr)) record->setSelected(false);
}

void MainCityUIView::setLayerPosition() {
    if (!_cityBuildVo) return;
    const nx::Vec2 at =
        ctrl<SceneController>().getScreenPtByScenePt({_cityBuildVo->getPositionX(), _cityBuildVo->getPositionY()});
    get("wt_buildOpt").setPosition(at / Game->ScreenAdapter.UIScale);
}

// Moves the city just as far as the building and its ring need to be seen, between the bars of the main screen.
void MainCityUIView::lookAtBuilding() const {
    const SceneController& scene = ctrl<SceneController>();
    const ScreenAdapter& screen = Game->ScreenAdapter;
    const nx::Rect visible = scene.getSceneRectInScreen();
    // Turns interface units into city pixels. A bar 100 high, with a UIScale of 1.5 and the city
    // at 0.5, covers 300 city pixels; without this the bars would count for too little when zoomed
    // out.
    const float unit = screen.UIScale / scene.getMainCityScale();
    const CityBuildBaseVo::Offset out = _cityBuildVo->getSelectedOffset(
        {visible.x, visible.y + screen.mainuiBottomHeight * unit, visible.x + visible.width,
         visible.y + visible.height - screen.moneyBarHeight * unit});
    // The city shifts by the opposite of the offset: (40, 0) moves it by (-40, 0), and (0, 0)
    // leaves it alone.
    if (out.x != 0 || out.y != 0) ctrl<SceneController>().mainCityJumpToOffset(-out.x, -out.y);
}

void MainCityUIView::createCurBuildMenu() {
    nx::Widget& ring = get("wt_buildOpt");
    const nx::Widget& button = get("btn_opt_temp");
    std::vector<int> options = _cityBuildVo->getIsEmptyLand() ? std::vector<int>() : _cityBuildVo->getBuildOptList();
    // The number of options picks the row of places below, so it may not pass MOST_OPTIONS. Those
    // at the end of the list are dropped.
    if (options.size() > BuildDefine::MOST_OPTIONS) options.resize(BuildDefine::MOST_OPTIONS);
    for (std::size_t i = 0; i < options.size(); ++i) {
        const int option = options[i];
        nx::WidgetRef made = button.clone(buttonName(option));
        ring.addChild(made);
        made->setVisible(true);
        const Cell c(*made);
        c.setText("lab_optname", lang(BuildDefine::optionName(option)));
        c.setImage("img_icon", "maincity_opt" + std::to_string(option) + ".png");
        showCost(c, option);
        // The option is captured by value, since the handler outlives this turn of the loop.
        c.bindClick([this, option] { onOption(option); });
        _buildOptBtnList.push_back(std::move(made));
    }
    ring.relayout();
    Game->UIUtil.playNodePSOAction(&get("img_bg"), GROUND_POP_TIME, {.position = GROUND_PLACE, .scale = 1, .alpha = 1},
                                   {.position = POP_FROM, .scale = 0.5f, .alpha = 0});
    for (std::size_t i = 0; i < options.size(); ++i) {
        // The row depends on how many buttons there are, the column on which one it is: the second
        // of three takes [3][1]. A place at height 300 ends at 252 after the drop.
        const BuildDefine::Point place = BuildDefine::BUILD_OPT_POSLIST[options.size()][i];
        nx::Widget& made = *_buildOptBtnList[i];
        made.setPosition(POP_FROM);
        made.setScale(0.5f);
        made.setAlpha(0);
        // Moving, growing and fading in run together. The scale passes its goal, reaching 1.12
        // after 0.12 seconds, and settles at 1 in 0.06 more.
        made.runAction(nx::Spawn(nx::MoveTo(POP_TIME, nx::Vec2{place.x, place.y - BUTTON_DROP}),
                                 nx::Sequence(nx::ScaleTo(POP_TIME, 1.12f), nx::ScaleTo(0.06f, 1)),
                                 nx::AlphaTo(POP_TIME, 1)));
    }
}

void MainCityUIView::showCost(Cell button, int option) const {
    auto show = [&](std::int64_t number) { button.setText("lab_cost", number); };
    if (option == BUILD_OPT_TYPE::CoinSpeedUp) show(_cityBuildVo->getBuildCurCoinCostByState());
    // Null for a building that is not in the resource table; its button then gets no number from
    // the two tests below.
    const BuildDefine::ResBuildInfo* yield = BuildDefine::findResBuild(_cityBuildVo->getBuildType());
    // Here the number is how many of the item the player owns, not a price; the coin option shows
    // the price of that same item.
    if (option == BUILD_OPT_TYPE::ResItemIncrease && yield)
        show(model<BagModel>().getBagItemNumByTID(yield->increaseItem).num);
    if (option == BUILD_OPT_TYPE::ResCoinIncrease && yield) show(model<ShopModel>().getCoinPrice(yield->increaseItem));
}

nx::Widget* MainCityUIView::getBtn(int option) const { return find(buttonName(option)); }

void MainCityUIView::onOption(int option) {
    // A second tap in the same frame ends here, because the first has already raised the flag.
    if (!_cityBuildVo || gameData().shieldSceneClick) return;
    // A second tap must not reach the city while the ring is still there. Closing it ends that.
    gameData().shieldSceneClick = true;
    // Closing removes the buttons, so it waits a frame rather than destroy the one whose click
    // handler is still running.
    nextFrame([this] { closeUI(); });
    // This copy keeps the record alive through run, even if a call in there closes the ring and
    // clears the member.
    const auto record = _cityBuildVo;
    run(option, *record);
}

void MainCityUIView::run(int option, CityBuildBaseVo& record) {
    using namespace BUILD_OPT_TYPE;
    auto& build = ctrl<BuildController>();
    // There is no default: an option not listed here opens nothing, and the ring still closes
    // because onOption has already planned it.
    switch (option) {
        case Detail:
            return build.openDetailView(record, true);
        case LevelUp:
            return build.openLevupView(&record, true);
        case Train:
        case Build:
            return ctrl<ArmyController>().openView(record);
        case Search:
            return ctrl<ScienceController>().openScienceView();
        case WallDefend:
            return ctrl<PopupController>().openWallDefense();
        case SetCityDefender:
            // The city is sent to the building before the panel opens, with a place that depends
            // on the wall panels.
            ctrl<SceneController>().mainCityJumpToBuild(record.getLandId(), PopupController::ABOVE_THE_WALL_PANELS);
            return ctrl<PopupController>().openHeroDefense();
        case WarDetailInfo:
            return ctrl<PopupController>().openBeaconTroopView();
        case SoldierHelp:
            return ctrl<PopupController>().openSoldierAidView();
        case GuildWar:
            return ctrl<SceneController>().reqGuildWarInfo();
        case ArmyDetail:
            return ctrl<WarFlagController>().openArmyDetail();
        case GuildTreasure:
            return ctrl<GuildPreciousController>().openFromCity();
        case NeiZhengGe:
        case Fete:
        case ResHelp:
        case ChangeFlag:
        case ArmyWatch:
            return;
        case SetHero:
            return build.openAppointedHeroView(record.getBuildType());
        case HeroRecruit:
            // Recruiting and skill research share one view and differ only in the tab it opens on.
            return ctrl<RecruitController>().openRecruitHeroView(RecruitController::HERO_TAB);
        case SkillResearch:
            return ctrl<RecruitController>().openRecruitHeroView(RecruitController::SKILL_TAB);
        case CoinSpeedUp:
            return build.reqCoinSpeedup(record);
        case ItemSpeedUp:
            return build.openSpeedupView(&record, record.getSpeedupType());
        case ResItemIncrease:
            return build.reqProduceIncrease(record);
        case ResCoinIncrease:
            return build.reqProduceIncreaseByCoin(record);
        case Cure:
            return build.openTreatView(record);
        case WearhouseRes:
            return ctrl<StoreHouseController>().openStoreHouseView();
        case CityBuff:
            return ctrl<BuffController>().openBuffView();
        case KingHomeBody:
            return build.openMainCityDressView();
        case ProduceDetail:
            return build.openProductionDetailsView();
        case Help:
            return kingData().getHasGuild() ? fireGlobalEvent(Event::OpenGuildHelp)
                                            : showTips(lang(Texts::JOIN_A_GUILD_FIRST));
    }
}

}  // namespace corvanth
