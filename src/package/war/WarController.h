// The alliance's wars, as far as the world map needs them.
#pragma once

#include "core/events/WarEvents.h"
#include "core/mvc/BaseController.h"
#include "package/war/model/WarModel.h"

namespace corvanth {

class SceneBaseVo;

class WarController : public ControllerOf<WarModel> {
public:
    void openLaunchTeamView(SceneBaseVo& target) const;  // unless the player leads a rally against it already
    int getTeamTroopArmyNum() const { return getModel().getResidueArmyNum(); }
    void updateWarNum(int wars) {
        getModel().warNum = wars;
        fireGlobalEvent(Event::UPDATE_GUILD_WAR_REDDOC);
    }
};

}  // namespace corvanth
