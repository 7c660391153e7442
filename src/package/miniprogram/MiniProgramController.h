// What the server keeps for the player beside the game itself.
#pragma once

#include "core/mvc/BaseController.h"

namespace corvanth {

struct SC_GAME_SETTING;

class MiniProgramController : public BaseController {
public:
    void reqGameSetting(int id, int value) const;

protected:
    void registerSocketHandler() override;

private:
    void onSCGameSetting(const SC_GAME_SETTING& msg);
};

}  // namespace corvanth
