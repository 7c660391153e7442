#include "package/bag/view/BagBatchUseItemTips.h"

#include <algorithm>
#include <utility>

#include "package/props/view/PropItem.h"
#include "platform/widget/Widgets.h"

namespace corvanth {

// Lets the player choose how many of one item to use. The buttons and the slider all go through
// setCount, which keeps the count in range and the widgets in step; active supplies the item, the
// limit and the callback that gets the final count.
void BagBatchUseItemTips::bindAllEvents() {
    BaseView::bindAllEvents();
    bindClick("btn_close", &BagBatchUseItemTips::closeUI);
    bindClick("btn_add", [this] { setCount(_count + 1); });
    bindClick("btn_reduce", [this] { setCount(_count - 1); });
    bindEvent(find<nx::Slider>("Slider_useItemNum"), &nx::Slider::ValueChanged,
              [this](nx::Slider& slider) { setCount(slider.getValue()); });
    bindClick("btn_use", [this] {
        closeUI();
        if (_callBack) _callBack(_count);
    });
}

void BagBatchUseItemTips::active(const ItemRef& item, std::function<void(int)> callBack) {
    _callBack = std::move(callBack);
    // At least 1, since std::clamp in setCount needs its upper bound to be no lower than 1.
    _most = std::max(1, item->getMaxUseNum());
    PropItem::create(widget("img_itemCell"), *item);
    widget<nx::RichLabel>("rlab_itemName").setText(item->getName());
    widget<nx::RichLabel>("rlab_itemDes").setText(item->getDes());
    widget<nx::Slider>("Slider_useItemNum").setMaximum(_most);
    setCount(_most);
}

void BagBatchUseItemTips::setCount(int count) {
    // With _most at 5, a step up from 5 stays at 5 and a step down from 1 stays at 1.
    _count = std::clamp(count, 1, _most);
    widget<nx::Slider>("Slider_useItemNum").setValue(_count);
    widget<nx::Label>("rlab_itemNum").setText(std::to_string(_count) + "/" + std::to_string(_most));
}

}  // namespace corvanth
