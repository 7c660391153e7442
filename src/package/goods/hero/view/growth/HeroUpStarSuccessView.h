// A hero has gained a star.
#pragma once

#include "package/goods/hero/view/growth/HeroAdvanceView.h"

namespace corvanth {

class HeroUpStarSuccessView : public HeroAdvanceView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/heroUpStarSuccess.ui";

    void active(int hero);
};

}  // namespace corvanth
