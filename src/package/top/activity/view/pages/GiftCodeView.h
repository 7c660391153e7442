// Redeems a gift code.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/top/activity/view/ActivityOpening.h"

namespace corvanth {

class GiftCodeView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/giftCodeView.ui";

    void active(const ActivityPage& page);
};

}  // namespace corvanth
