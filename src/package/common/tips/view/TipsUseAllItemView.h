// Asks before all packs of resources are used, and shows what they bring.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/mvc/BaseView.h"
#include "package/common/items/model/vo/ItemGain.h"

namespace corvanth {

class TipsUseAllItemView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/bagTips.ui";
    void active(const std::string& title, const std::vector<ResourceSum>& sums, std::function<void()> callBack);
};

}  // namespace corvanth
