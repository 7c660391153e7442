/*
 * Connects four server messages about the alliance to their handlers. Members and buildings go to
 * GuildModel, while the fight-back list is passed on to WarModel as the wanted list.
 */
#include "package/guild/GuildController.h"

#include "core/mvc/TipsMessage.h"
#include "package/war/model/WarModel.h"

namespace corvanth {

void GuildController::registerSocketHandler() {
    listen(&GuildController::onSCMemberList);
    listen(&GuildController::onSCUpdateMemberList);
    listen(&GuildController::onSCGuildBuildListGet);
    listen(&GuildController::onSCFightBackList);
}

void GuildController::clickedMainGuildBtn() const { notBuiltYet("GuildView"); }

void GuildController::onSCFightBackList(const SC_FIGHT_BACK_LIST& msg) { model<WarModel>().setWantedList(msg); }

}  // namespace corvanth
