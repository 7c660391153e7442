// Presents what the player has won: the title flashes, then the items drop in one by one.
#pragma once

#include <vector>

#include "core/mvc/BaseView.h"
#include "package/common/items/model/vo/ItemGain.h"

namespace corvanth {

class AwardDisplayView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/awardDisplayView.ui";
    void active(const std::vector<ItemGain>& rewardList);
    void deactive() override;

private:
    void flashTitle();
    void dropItems(const std::vector<ItemGain>& rewardList);

    std::vector<nx::WidgetRef> _items;
};

}  // namespace corvanth
