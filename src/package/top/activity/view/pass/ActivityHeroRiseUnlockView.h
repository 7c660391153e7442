// Offers the premium track of the pass for real money.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class ActivityHeroRiseUnlockView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/activityHeroRiseBuy.ui";

    void active(int activity);
};

}  // namespace corvanth
