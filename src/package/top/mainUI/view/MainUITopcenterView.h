// Room at the top between the monarch and the event buttons.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class MainUITopcenterView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/mainui_topcenter.ui";
};

}  // namespace corvanth
