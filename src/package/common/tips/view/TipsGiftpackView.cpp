/*
 * Lists items with icon, name and number under a title. The same list serves what a pack holds and
 * what the player has gained, and isGain chooses between the two.
 */
#include "package/common/tips/view/TipsGiftpackView.h"

#include "core/utils/FitList.h"
#include "package/common/items/widgets/PropItem.h"

namespace corvanth {

void TipsGiftpackView::bindAllEvents() {
    BaseView::bindAllEvents();
    for (const Name button : {"btn_ok", "btn_close"}) bindClick(button, &TipsGiftpackView::closeUI);
}

void TipsGiftpackView::active(const std::string& title, int item) {
    show(title, toItemGains(getGiftOfItem(item).fix_award), false);
}

// A gain of 3 reads "+3" with the plain name. The content of a pack reads "x3" with the name from
// getUseEffectAndName, and its icon also shows the number in the bag.
void TipsGiftpackView::show(const std::string& title, const std::vector<ItemGain>& items, bool isGain) {
    setText("lab_title", title);
    showList("pgv1", items, [isGain](Cell c, const ItemGain& line) {
        const ItemVo item = createBaseItemVo(line.tid);
        PropItem::create(c.get("img_icon"), item, {.isShowPackageNum = !isGain});
        c.setText("rlab_name", isGain ? item.getName() : item.getUseEffectAndName());
        c.setText("rlab_count", (isGain ? "+" : "x") + std::to_string(line.num));
    });
    fitListHeight(*this, "pgv1", 92, 500);
}

}  // namespace corvanth
