// New items rise and fly to the bag's button.
#pragma once

#include <vector>

#include "core/mvc/BaseView.h"
#include "package/common/items/model/vo/ItemGain.h"

namespace corvanth {

class TipsFlyBagPopView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/itemFlyBagTips.ui";
    void active(const std::vector<ItemGain>& items);
    void deactive() override;

private:
    std::vector<nx::WidgetRef> _cells;
};

}  // namespace corvanth
