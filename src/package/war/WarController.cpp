/*
 * Opens the rally setup for a target on the map, or shows a tip without a cancel button when
 * SceneModel already has a rally for that target's id.
 */
#include "package/war/WarController.h"

#include "config/Lang.h"
#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/scene/model/SceneModel.h"
#include "package/scene/model/sceneVo/SceneBaseVo.h"
#include "package/war/view/TeamLaunchView.h"

namespace corvanth {

void WarController::openLaunchTeamView(SceneBaseVo& target) const {
    constexpr int TEXT_ALREADY_RALLYING = 28039;
    if (model<SceneModel>().isAlreadyCreateTeam(target.getId()))
        return openTipsMessage({.msg = lang(TEXT_ALREADY_RALLYING), .isShowCancel = false});
    Game->UI.openUI<TeamLaunchView>(nullptr, &target);
}

}  // namespace corvanth
