// The two pages of switches and volumes. Each change is kept at once.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class GameSettingAudioView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/setting_audio.ui";
    void active();

private:
    void showVolume(Cell row, int id, int text);
};

class GameSettingSystemView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/setting_system.ui";
    void active();
};

}  // namespace corvanth
