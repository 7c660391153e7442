// Changes the player's settings, here and on the server, and makes the sound follow them.
#pragma once

#include "core/mvc/BaseController.h"
#include "package/common/gamesetting/model/GameSettingModel.h"

namespace corvanth {

class GameSettingController : public ControllerOf<GameSettingModel> {
public:
    void init() override;
    void openSetting() const;

    void reqGameSetting(int id, int value) const;
    void initGameSetting() const;                // applies all stored values
    void applyToAudio(int id, int value) const;  // without keeping it, as while a slider moves

private:
    void rememberAudio() const;  // on this device
};

}  // namespace corvanth
