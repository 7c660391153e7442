// Where any item can be had, with the way to each place.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class HeroSoulSourceView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/heroSoulSource.ui";

    void active(int tid);

protected:
    void bindAllEvents() override { bindClick("btn_close", &HeroSoulSourceView::closeUI); }
};

}  // namespace corvanth
