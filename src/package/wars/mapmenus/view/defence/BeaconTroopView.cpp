/*
 * Shows the marches on their way to the player in two lists, attack and help, each on its own
 * page. refresh reads both from SceneModel, on opening and whenever Beacon_Troop_Num_Change fires.
 * The rows work on copies of the marches and hand just the id on to the detail screen, which looks
 * the march up again. The running time is left to the row's own countdown.
 */
#include "package/wars/mapmenus/view/defence/BeaconTroopView.h"

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "core/utils/TimeUtil.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/scene/SceneController.h"
#include "package/people/email/EmailController.h"
#include "package/wars/mapmenus/view/defence/BeaconDetailView.h"
#include "package/wars/mapmenus/view/defence/BeaconSpyDetailView.h"
#include "package/wars/mapmenus/widgets/MapTexts.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_HELP_TITLE = 10259, TEXT_HELP = 10260;

// A scout gets the screen without troops, sciences and skills.
void openDetail(Id64 march, bool isSpy) {
    if (isSpy) {
        Game->UI.openUI<BeaconSpyDetailView>(nullptr, march);
    } else {
        Game->UI.openUI<BeaconDetailView>(nullptr, march);
    }
}

}  // namespace

void BeaconTroopView::bindAllEvents() {
    FullScreenViewMaster::bindAllEvents();
    bindClick("btn_help", [] { ctrl<TipsController>().openTipsHelpView(lang(TEXT_HELP_TITLE), lang(TEXT_HELP)); });
    bindClick("btn_record", [] { ctrl<EmailController>().openEmailView(); });
}

void BeaconTroopView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::Beacon_Troop_Num_Change, &BeaconTroopView::refresh);
}

void BeaconTroopView::initUI() {
    FullScreenViewMaster::initUI();
    setTitle("com_titlename_beacon_pictxt.png");
}

void BeaconTroopView::active(int page) {
    const CityBuildBaseVo* tower = model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::BeaconTower);
    // Without a tower the level reads 0.
    setText("lab_level", lang(Texts::LEVEL) + ":" + std::to_string(tower ? tower->getBuildLev() : 0));
    refresh();
    // page is a Beacon_Troop_Type, so ATTACK becomes page 0 and the number after it page 1.
    get<nx::PageView>("pgv_pages").jumpToPage(page - SceneDefine::Beacon_Troop_Type::ATTACK);
    // Swaps both pictures at each change, so that just the tab of the shown page looks selected.
    const auto onPage = [this](int shown) {
        setImage("img_attackTab", shown == 0 ? "pvptitletype.png" : "pvptitletypenor.png");
        setImage("img_helpTab", shown == 1 ? "helptitletype.png" : "helptitletypenor.png");
    };
    showPagedTabs("pgv_pages", {"tab_attack", "tab_help"}, {.onPage = onPage});
}

void BeaconTroopView::refresh() {
    showPage("lv_attack", model<SceneModel>().getAttackList());
    showPage("lv_help", model<SceneModel>().getHelpList());
}

void BeaconTroopView::showPage(Name list, const std::vector<BeaconVo*>& troops) {
    std::vector<BeaconVo> rows;
    // Copied because showRow takes a march by reference, while the model hands out pointers.
    for (const BeaconVo* troop : troops) rows.push_back(*troop);
    showList(list, rows, &BeaconTroopView::showRow);
}

void BeaconTroopView::showRow(Cell row, const BeaconVo& troop) {
    showBeaconLord(row, troop);
    row.setImage("img_bg", troop.isHostile() ? "kit/row-red" : "kit/row-blue");
    row.setText("rlab_target", lang(Texts::MARCH_TARGET, troop.getTargetName(), MapTexts::tile(troop.getTargetPos())));
    row.bindClick("rlab_target", [this, tile = troop.getTargetPos()] {
        closeUI();
        ctrl<SceneController>().gotoTilePoint(tile);
    });
    // Id and kind are copied, so the click does not depend on this row's troop.
    row.bindClick("btn_look", [id = troop.getId(), isSpy = troop.isSpy()] { openDetail(id, isSpy); });

    const std::int64_t total = troop.getTotalTime();
    // Text and empty bar stand for a march whose total is 0; for others the countdown takes both
    // over.
    row.setText("lab_time", lang(Texts::TIME_UNKNOWN));
    row.setProgress("pb_time", 0, 1);
    // The end is start plus total: a start at 1000 and a total of 300 count down to 1300.
    if (total != 0)
        row.countdown("lab_time", troop.getStartTime() + total,
                      {.text = TimeUtil::getHMSByTime, .bar = "pb_time", .total = total});
}

}  // namespace corvanth
