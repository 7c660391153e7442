// A famous city explains itself.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class FamousCityTipView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/famousCityInfo.ui";

protected:
    void bindAllEvents() override;
};

}  // namespace corvanth
