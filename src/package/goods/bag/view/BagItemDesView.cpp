/*
 * Fills a small note with an item's name and description and moves its content and arrow to the
 * given point. The buttons for the item's source and its use are hidden when its config has none.
 */
#include "package/goods/bag/view/BagItemDesView.h"

#include "package/common/tips/TipsController.h"
#include "package/goods/bag/BagController.h"

namespace corvanth {

void BagItemDesView::active(const ItemRef& item, nx::Vec2 pos) {
    root().setTouchThrough(true);
    setText("rlab_itemName", item->getName());
    setText("rlab_itemDes", item->getDes());
    setVisible("btn_getPath", !item->itemCfgData->getSource.empty());
    bindClick("btn_getPath", [tid = item->tid] { ctrl<TipsController>().openItemSourceTips(tid); });
    setVisible("btn_use", item->itemCfgData->is_direct_use != BagDefine::NO_BUTTON);
    bindClick("btn_use", [item] { ctrl<BagController>().useBagItem(item); });
    get("wt_bagItemDesContent").setY(pos.y);
    get("img_upIcon").setX(pos.x);
}

// The same tap may be opening it on another item, and that ends this timer.
void BagItemDesView::doPropClose() {
    // At 60 frames a second a frame lasts about 0.017 s, so this wait is hardly seen.
    constexpr float GRACE = 0.01f;
    after(GRACE, [this] { closeUI(); });
}

}  // namespace corvanth
