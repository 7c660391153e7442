// Two boxes with a titled list of items.
#pragma once

#include <string>
#include <vector>

#include "core/mvc/BaseView.h"
#include "package/common/items/model/vo/ItemGain.h"

namespace corvanth {

// What a pack holds.
class TipsGiftpackView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/tipsGiftpackView.ui";
    void active(const std::string& title, int item);

protected:
    void bindAllEvents() override;
    void show(const std::string& title, const std::vector<ItemGain>& items, bool isGain);
};

// What an opened gift or a dismantled thing has brought.
class TipsInventedItemView : public TipsGiftpackView {
public:
    void active(const std::string& title, const std::vector<ItemGain>& items) { show(title, items, true); }
};

}  // namespace corvanth
