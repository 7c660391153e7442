// Who a hero was, what he is good for, and which skills suit him.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class HeroStrategyView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/hero_strategy.ui";

    void active(int hero);

protected:
    void bindAllEvents() override { bindClick("btn_close", &HeroStrategyView::closeUI); }
};

}  // namespace corvanth
