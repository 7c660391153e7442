// A hero has made a step towards his next star.
#pragma once

#include "package/goods/hero/view/growth/HeroAdvanceView.h"

namespace corvanth {

class HeroUpStepSuccessView : public HeroAdvanceView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/heroUpStepSuccess.ui";

    void active(int hero);

private:
    void showPips(int lit, int running = -1);
    void settle(int step);
};

}  // namespace corvanth
