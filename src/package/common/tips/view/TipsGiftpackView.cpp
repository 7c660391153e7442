#include "package/common/tips/view/TipsGiftpackView.h"

#include "core/utils/FitList.h"
#include "package/common/items/widgets/PropItem.h"

namespace corvanth {

void TipsGiftpackView::active(const std::string& title, int item) {
    for (const Name button : {"btn_ok", "btn_close"}) bindClick(button, &TipsGiftpackView::closeUI);
    setText("lab_title", title);
    showList("pgv1", getGiftOfItem(item).fix_award, [](Cell c, const AwardLine& line) {
        const ItemVo content = createBaseItemVo(line.tid);
        PropItem::create(c.get("img_icon"), content);
        c.setText("rlab_name", content.getUseEffectAndName());
        c.setText("rlab_count", "x" + std::to_string(line.num));
    });
    fitListHeight(*this, "pgv1", 92, 500);
}

}  // namespace corvanth
