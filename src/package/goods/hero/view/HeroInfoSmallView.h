// Anybody's hero, with the values that the opener hands over.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/goods/hero/model/HeroCard.h"

namespace corvanth {

class HeroInfoSmallView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/hero_infosmall.ui";

    void active(const HeroCard& card);

protected:
    void bindAllEvents() override { bindClick("btn_close", &HeroInfoSmallView::closeUI); }
};

}  // namespace corvanth
