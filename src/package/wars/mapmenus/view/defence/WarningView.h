// The alarm: a red pulse around the screen while foes march on the player. It takes no touches.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class WarningView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/warning.ui";
    void active();
    void deactive() override;
};

}  // namespace corvanth
