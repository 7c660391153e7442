// What an opened gift or a dismantled thing has brought.
#pragma once

#include <string>
#include <vector>

#include "core/mvc/BaseView.h"
#include "package/common/items/model/vo/ItemGain.h"

namespace corvanth {

class TipsInventedItemView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/tipsGiftpackView.ui";
    void active(const std::string& title, const std::vector<ItemGain>& items);

protected:
    void bindAllEvents() override;
};

}  // namespace corvanth
