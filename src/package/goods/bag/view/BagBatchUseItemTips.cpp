/*
 * Asks for a count and hands it to the callback that active() was given. The picker holds the
 * count, and the label follows it through the CountChanged event.
 */
#include "package/goods/bag/view/BagBatchUseItemTips.h"

#include <algorithm>
#include <utility>

#include "core/net/Sight.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/goods/bag/ItemBenefit.h"
#include "platform/widget/CountPicker.h"
#include "platform/widget/Widgets.h"

namespace corvanth {

void BagBatchUseItemTips::bindAllEvents() {
    BaseView::bindAllEvents();
    bindClick("btn_close", &BagBatchUseItemTips::closeUI);
    bindEvent("wt_count", &nx::CountPicker::CountChanged, [this] { showCount(); });
    bindClick("btn_use", [this] {
        // The count is read at the tap and kept by value, so a later change of the picker cannot
        // alter the answer.
        answerWith(*this, [this, count = get<nx::CountPicker>("wt_count").getCount()] { _callBack(count); });
    });
}

void BagBatchUseItemTips::active(const ItemRef& item, std::function<void(int)> callBack) {
    _callBack = std::move(callBack);
    // Keeps the range from 1 to most valid: if mostToUse() gives 0, the label reads 1/1.
    const int most = std::max(1, mostToUse(*item));
    PropItem::create(get("img_itemCell"), *item);
    setText("rlab_itemName", item->getName());
    setText("rlab_itemDes", item->getDes());
    get<nx::CountPicker>("wt_count").show(most, 1, most);
    showCount();
}

void BagBatchUseItemTips::showCount() {
    const auto& picker = get<nx::CountPicker>("wt_count");
    setText("rlab_itemNum", std::to_string(picker.getCount()) + "/" + std::to_string(picker.getMost()));
}

}  // namespace corvanth
