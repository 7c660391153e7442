/*
 * Carries formations and game settings between the client and the server. Requests go out as
 * single messages and change nothing here; the replies arrive at the handlers bound in
 * registerSocketHandler, which pass them to the war flag and game setting packages.
 */
#include "package/miniprogram/MiniProgramController.h"

#include "core/events/WarEvents.h"
#include "package/gamesetting/GameSettingController.h"
#include "package/warflag/WarFlagController.h"
#include "protocol/MiniProgramProtocol.h"

namespace corvanth {

void MiniProgramController::registerSocketHandler() {
    listen(&MiniProgramController::onSCFavorite);
    listen(&MiniProgramController::onSCFavoriteResult);
    listen(&MiniProgramController::onSCGetFormation);
    listen(&MiniProgramController::onSCSaveFormation);
    listen(&MiniProgramController::onSCGameSetting);
}

void MiniProgramController::reqGetFormation(int number) const { sendMsg(CS_GET_FORMATION{number}); }

void MiniProgramController::reqSaveFormation(const CS_SAVE_FORMATION& formation) const { sendMsg(formation); }

void MiniProgramController::onSCGetFormation(const SC_GET_FORMATION& msg) {
    ctrl<WarFlagController>().updateFormation(msg);
    // Fired after the update, so that listeners do not run before the new formation was handed
    // over.
    fireGlobalEvent(Event::WarFlagTeamSetting, msg.id);
}

void MiniProgramController::onSCSaveFormation(const SC_SAVE_FORMATION& msg) {
    ctrl<WarFlagController>().onSCSaveFormation(msg.result);
}

void MiniProgramController::reqGameSetting(int id, int value) const { sendMsg(CS_GAME_SETTING{{id, value}}); }

void MiniProgramController::onSCGameSetting(const SC_GAME_SETTING& msg) {
    for (const pt_attr& setting : msg.set_list) model<GameSettingModel>().setGameSetting(setting.type, setting.value);
    // Runs once, after the whole list has gone to the model, so that it does not start from half
    // of the new values.
    ctrl<GameSettingController>().initGameSetting();
}

}  // namespace corvanth
