// Says that a treasure hunt has begun. A tap anywhere closes it.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class TreasureTaskOpenTipsView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/openTreasureMap.ui";

    void active();
    void deactive() override;
};

}  // namespace corvanth
