/*
 * Shows a titled list of gained items, one cell for each gain, in a window that either of its two
 * buttons closes.
 */
#include "package/common/tips/view/TipsInventedItemView.h"

#include "core/utils/FitList.h"
#include "package/common/items/widgets/PropItem.h"

namespace corvanth {

void TipsInventedItemView::bindAllEvents() {
    BaseView::bindAllEvents();
    bindClick("btn_ok", &TipsInventedItemView::closeUI);
    bindClick("btn_close", &TipsInventedItemView::closeUI);
}

void TipsInventedItemView::active(const std::string& title, const std::vector<ItemGain>& items) {
    setText("lab_title", title);
    showList("pgv1", items, [](Cell c, const ItemGain& gain) {
        // A gain names its item by tid alone, so a base item is built from it to give the icon and
        // the name.
        const ItemVo item = createBaseItemVo(gain.tid);
        PropItem::create(c.get("img_icon"), item, {.isShowPackageNum = false});
        c.setText("rlab_name", item.getName());
        // The amount stands here, as "+5" for a gain of 5, while the icon's own number is switched
        // off.
        c.setText("rlab_count", "+" + std::to_string(gain.num));
    });
    fitListHeight(*this, "pgv1", 92, 500);
}

}  // namespace corvanth
