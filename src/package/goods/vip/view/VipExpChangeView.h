// The VIP experience just gained floats away.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class VipExpChangeView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/vipExpChange.ui";
    void active(int exp);
};

}  // namespace corvanth
