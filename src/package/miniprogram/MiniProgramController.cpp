#include "package/miniprogram/MiniProgramController.h"

#include "package/gamesetting/GameSettingController.h"
#include "protocol/MiniProgramProtocol.h"

namespace corvanth {

void MiniProgramController::registerSocketHandler() {
    listen(&MiniProgramController::onSCFavorite);
    listen(&MiniProgramController::onSCFavoriteResult);
    listen(&MiniProgramController::onSCGameSetting);
}

void MiniProgramController::reqGameSetting(int id, int value) const { sendMsg(CS_GAME_SETTING{{id, value}}); }

void MiniProgramController::onSCGameSetting(const SC_GAME_SETTING& msg) {
    for (const pt_attr& setting : msg.set_list) model<GameSettingModel>().setGameSetting(setting.type, setting.value);
    ctrl<GameSettingController>().initGameSetting();
}

}  // namespace corvanth
