// The player's alliance, as far as the world map needs it.
#pragma once

#include "core/mvc/BaseController.h"
#include "package/guild/model/GuildModel.h"

namespace corvanth {

// Keeps no data of its own; the handlers pass each message straight on.
class GuildController : public ControllerOf<GuildModel> {
public:
    void clickedMainGuildBtn() const;

protected:
    void registerSocketHandler() override;

private:
    // Replaces the whole list, so a player missing from the message is gone.
    void onSCMemberList(const SC_MEMBER_LIST& msg) { getModel().setMembers(msg.member_list); }
    void onSCUpdateMemberList(const SC_UPDATE_MEMBER_LIST& msg) { getModel().updateMembers(msg); }
    // Merges instead: buildings missing from the message stay known.
    void onSCGuildBuildListGet(const SC_GUILD_BUILD_LIST_GET& msg) { getModel().updateBuilds(msg.build_list); }
    void onSCFightBackList(const SC_FIGHT_BACK_LIST& msg);
};

}  // namespace corvanth
