/*
 * Opens the war, rally and wanted screens and passes changes in the war data on. Two screens open
 * only on a condition: the launch of a rally needs a target that has none of the player's yet, and
 * the details need a player who is on the wanted list. Changes go into the model first and out as
 * an event second, so listeners read the new values.
 */
#include "package/wars/war/WarController.h"

#include "config/Lang.h"
#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/land/world/model/SceneModel.h"
#include "package/land/world/model/vo/SceneBaseVo.h"
#include "package/wars/war/view/TeamLaunchView.h"
#include "package/wars/war/view/TeamTroopInfoView.h"
#include "package/wars/war/view/WantedDetailView.h"
#include "package/wars/war/view/WantedView.h"
#include "package/wars/war/view/WarView.h"

namespace corvanth {

void WarController::openLaunchTeamView(SceneBaseVo& target) const {
    constexpr int TEXT_ALREADY_RALLYING = 28039;
    if (model<SceneModel>().isAlreadyCreateTeam(target.getId()))
        return openTipsMessage({.msg = lang(TEXT_ALREADY_RALLYING), .isShowCancel = false});
    // Passes the address of the caller's object, not a copy, so the target must stay alive as long
    // as the view uses it.
    Game->UI.openUI<TeamLaunchView>(nullptr, &target);
}

void WarController::openTeamInfoView(const TeamDataVo& rally) const {
    Game->UI.openUI<TeamTroopInfoView>(nullptr, rally);
}

void WarController::openWarView() const { Game->UI.openUI<WarView>(nullptr); }

void WarController::openWantedView() const { Game->UI.openUI<WantedView>(nullptr); }

void WarController::openWantedDetailView(const WantedDetail& detail) const {
    // Details that arrive for a player no longer on the list open nothing.
    if (getModel().getWantedInfoById(detail.playerId)) Game->UI.openUI<WantedDetailView>(nullptr, detail);
}

void WarController::updateWarNum(int wars) {
    getModel().updateWarNum(wars);
    fireGlobalEvent(Event::UPDATE_GUILD_WAR_REDDOC);
}

void WarController::onGuildQuit() {
    getModel().resetData();
    fireGlobalEvent(Event::WANTED_NUM_CHANGE);
}

}  // namespace corvanth
