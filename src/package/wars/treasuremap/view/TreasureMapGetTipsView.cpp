/*
 * Shows the name and icon of a map just won, built from its tid alone, and on the button opens the
 * task screen for it.
 */
#include "package/wars/treasuremap/view/TreasureMapGetTipsView.h"

#include "package/goods/bag/model/BagModel.h"
#include "package/wars/treasuremap/TreasureMapController.h"

namespace corvanth {
namespace {}

void TreasureMapGetTipsView::active(int itemTID) {
    const ItemVo map = createBaseItemVo(itemTID);
    setText("lab_name", map.getName());
    setImage("img_item", map.getIconPath());
    bindClick("btn_ok", [this, itemTID] { goOn(itemTID); });
}

void TreasureMapGetTipsView::goOn(int itemTID) {
    closeUI();
    // Looked up at the click, not on opening; if the bag holds no such map, the screen only
    // closes.
    if (const ItemRef map = model<BagModel>().getBagItemNumByTID(itemTID).item)
        ctrl<TreasureMapController>().openTreasureMapTaskView(*map);
}

}  // namespace corvanth
