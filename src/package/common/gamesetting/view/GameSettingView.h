// The menu of the settings, with the account and the game's version.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class GameSettingView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/setting.ui";
    void active();
};

}  // namespace corvanth
