/*
 * Runs the menu of a guild building, with its name, state, a running value and the orders it
 * takes. The figures come from the server as pairs of type and value: opening the menu or a march
 * change at the building asks for them, and onGridInfo stores them and redraws everything that
 * depends on them. Between answers the value is moved on locally once per timer step, from the
 * last known amount and its rate.
 */
#include "package/wars/mapmenus/view/menus/GuildBuildMenuView.h"

#include <algorithm>
#include <cmath>

#include "config/Texts.h"
#include "core/utils/ColorUtil.h"
#include "package/land/scene/SceneController.h"
#include "package/land/world/model/GridInfo.h"
#include "package/land/world/model/vo/AllianceBaseVo.h"
#include "package/wars/guildbuildlook/GuildBuildLookController.h"
#include "package/wars/war/WarController.h"
#include "platform/text/HexColor.h"

namespace corvanth {
namespace {

using namespace BUILD_INFO_TYPE;
using namespace SceneMenuOpera::SCENE_OPER_TYPE;

}  // namespace

void GuildBuildMenuView::addAllGlobalEventHandler() {
    BaseSceneMenuView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UpdateGridInfo, &GuildBuildMenuView::onGridInfo);
    addGlobalEventHandler(Event::MarchInfoChange, &GuildBuildMenuView::onMarchChange);
}

void GuildBuildMenuView::refreshView() {
    // The name can be shown at once from the object, but the old figures must go, or getValue
    // would serve those of an earlier building.
    _buildInfoList.clear();
    showName();
    ctrl<SceneController>().reqGetGridInfoById(object<AllianceBaseVo>().getId());
}

void GuildBuildMenuView::onMarchChange(int target) {
    // A march towards or at this building can alter its figures, so they are requested afresh;
    // changes at other targets are ignored.
    if (target == object<AllianceBaseVo>().getId()) ctrl<SceneController>().reqGetGridInfoById(target);
}

void GuildBuildMenuView::onGridInfo(const GridInfo& info) {
    if (info.buildID != object<AllianceBaseVo>().getBuildTID()) return;
    // Each answer replaces the whole set, so a type that is absent from the new one reads as 0 and
    // does not keep its old value.
    _buildInfoList.clear();
    for (const pt_attr& entry : info.buildInfo) _buildInfoList[entry.type] = entry.value;
    showName();
    showValue();
    refreshBtn();
}

// A type the server did not send counts as 0. Rates are divided by RATE_UNIT here, so callers get
// them ready for use.
double GuildBuildMenuView::getValue(int type) const {
    const auto found = _buildInfoList.find(type);
    if (found == _buildInfoList.end()) return 0;
    return isRate(type) ? found->second / RATE_UNIT : found->second;
}

void GuildBuildMenuView::showName() {
    const auto& building = object<AllianceBaseVo>();
    const AllianceBaseVo::StateText state = building.getBuildStateStr();
    // A building without a state text gets no empty brackets after its name.
    const std::string name = building.getCollectName(), bracketed = state.text.empty() ? "" : "(" + state.text + ")";
    // For the player's own guild the name is blue and the state has its own colour; for others the
    // whole line is grey.
    setTextOrHide("rlab_guildBuildName",
                  building.getIsSelfGuild()
                      ? ColorUtil::getBlueTxt(name) + ColorUtil::getColorTxt(bracketed, nx::hexOf(state.color))
                      : ColorUtil::getNormalGrayTxt(name + bracketed));
}

void GuildBuildMenuView::showValue() {
    const auto& building = object<AllianceBaseVo>();
    // The build rate counts as growth only while construction is going on; otherwise the value
    // stands still.
    const double rate = getValue(BUILD_RATE), growth = building.isBuilding() ? rate : 0;
    // The previous chain of timers must end here, or two counts would write to the same line in
    // turn.
    clearAllTimer();
    if (building.isFortress()) {
        // The same rate runs down on a destroyed fortress and up on one under repair; in other
        // states it follows growth.
        count(getValue(FORTRESS_VALUE), building.isDestoryed() ? -rate : building.isRepair() ? rate : growth);
    } else if (building.isStorehouse()) {
        count(getValue(STOREHOUSE_VALUE), growth);
    } else if (building.isResBuildType() && building.isNeedBuild()) {
        count(getValue(MINE_VALUE), growth);
    } else if (building.isResBuildType() && building.isCollecting()) {
        // A mine being gathered shrinks, hence the minus sign before its rate.
        count(getValue(MINE_AMOUNT), -getValue(GATHER_RATE));
    }
}

// Shows the value rounded up and never below 0, then calls itself with the next one. From 10.5 at
// -4 a step it shows 11, 7, 3 and 0.
void GuildBuildMenuView::count(double from, double perSecond) {
    const auto shown = static_cast<std::int64_t>(std::ceil(std::max(from, 0.0)));
    setTextOrHide(
        "rlab_guildBuildValue",
        "<image valign=center width=26 height=26 src=com_buildValue_icon.png></image> " + std::to_string(shown));
    // The unrounded value is carried on, so rounding errors do not add up. A falling count ends at
    // 0 and a rate of 0 sets no timer, while a rising count goes on until the timers are cleared.
    if (perSecond > 0 || (perSecond < 0 && shown > 0)) after(1, [=, this] { count(from + perSecond, perSecond); });
}

bool GuildBuildMenuView::checkIsCanGetBackRes() const { return getValue(OWN_STORE) != 0; }

void GuildBuildMenuView::checkButton(Cell button, MenuOperation operation) {
    // Grey is only the look here; onClickMenu makes the same check again and answers with a tip
    // when nothing is stored.
    if (operation == GUILD_GETBACK_RES) button.root().setGray(!checkIsCanGetBackRes());
}

void GuildBuildMenuView::onClickMenu(MenuOperation operation) {
    auto& building = object<AllianceBaseVo>();
    auto& scene = ctrl<SceneController>();
    // The building stays usable after this, because the base releases it only in deactive.
    closeWithEffect();
    switch (operation) {
        case RETREAT:
            return retreat();
        case INVESTIGAT:
            return scene.checkSpyBreakSefe(building);
        case ATK:
        case COLLECT:
            return scene.marchTroopCheckState(building);
        case ATK_GROUP:
            return ctrl<WarController>().openLaunchTeamView(building);
        case GUILD_BUILD:
        case GUILD_DEFEND:
        case REPAIR:
            // Building, defending and repairing all begin with the same capacity request for this
            // building.
            return scene.reqCacpcityInfo(building.getId());
        case GUILD_FUN_CHECK:
            return ctrl<GuildBuildLookController>().openGuildBuildFortressFunView(building);
        case GUILD_CHECK:
            return ctrl<GuildBuildLookController>().openGuildBuildLookView(building);
        case GUILD_STORAGE_RES:
            return ctrl<GuildBuildLookController>().openGuildWarehouseStorageView(building, Warehouse::STORE);
        case GUILD_GETBACK_RES:
            if (!checkIsCanGetBackRes()) return showTips(lang(Texts::STOREHOUSE_IS_EMPTY));
            return ctrl<GuildBuildLookController>().openGuildWarehouseStorageView(building, Warehouse::TAKE_OUT);
        default:
            return;  // a cannon takes no orders
    }
}

}  // namespace corvanth
