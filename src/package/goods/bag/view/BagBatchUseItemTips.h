// Asks how many of an item to use.
#pragma once

#include <functional>

#include "core/mvc/BaseView.h"
#include "package/common/items/model/vo/ItemVo.h"

namespace corvanth {

class BagBatchUseItemTips : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/useBagItemTips.ui";
    void active(const ItemRef& item, std::function<void(int)> callBack);

protected:
    void bindAllEvents() override;

private:
    void showCount();
    std::function<void(int)> _callBack;
};

}  // namespace corvanth
