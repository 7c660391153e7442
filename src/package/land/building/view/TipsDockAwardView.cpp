/*
 * Shows the item waiting at the dock and, on btn_get, requests it by the dock's land id before
 * closing. Both buttons are bound before the item is checked, so with an unknown tid the item
 * panel is hidden yet the view can still be closed.
 */
#include "package/land/building/view/TipsDockAwardView.h"

#include "package/common/items/widgets/PropItem.h"
#include "package/land/building/BuildController.h"

namespace corvanth {
void TipsDockAwardView::active(int tid, int num) {
    bindClick("btn_close", &TipsDockAwardView::closeUI);
    bindClick("btn_get", &TipsDockAwardView::collect);
    const bool isKnown = tid > 0 && isKnownItem(tid);
    setVisible("wt_item", isKnown);
    if (!isKnown) return;
    const ItemVo item = createBaseItemVo(tid, num);
    PropItem::create(get("img_icon"), item);
    setText("lab_name", item.getUseEffectAndName());
    setText("lab_des", item.getDes());
}

void TipsDockAwardView::collect() {
    if (const CityBuildBaseVo* dock = model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::Dock))
        ctrl<BuildController>().reqBuildGet(dock->getLandId());
    closeUI();
}

}  // namespace corvanth
