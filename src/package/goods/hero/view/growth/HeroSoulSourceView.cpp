/*
 * Shows one item and a row for each entry in its list of sources, where a tap follows the link and
 * closes this screen. The rows come straight from configuration, so an item without sources gives
 * an empty list.
 */
#include "package/goods/hero/view/growth/HeroSoulSourceView.h"

#include "config/ConfigManager.h"
#include "core/GameMode.h"
#include "core/utils/FitList.h"
#include "core/utils/PathUtil.h"
#include "package/common/items/PropsController.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "platform/widget/ListView.h"

namespace corvanth {
void HeroSoulSourceView::active(int tid) {
    const ItemVo item = createBaseItemVo(tid);
    PropItem::create(get("wt_icon"), item);
    setText("lab_item", item.getName());
    setText("rlab_des", item.itemCfgData->sourcedes ? item.getSourceDes() : item.getDes());
    showList("lv_sources", item.itemCfgData->getSource, [this](Cell row, int link) {
        const JumpRow& source = Game->Config.getConfig<JumpRow>(link);
        // The icon path is built only when the row names an icon; otherwise an empty name is
        // passed on.
        row.setImage("img_icon", source.icon.empty() ? "" : PathUtil::getFuntionIcon(source.icon));
        row.setText("lab_name", lang(source.name));
        row.setText("lab_des", lang(source.des));
        row.bindClick("btn_go", [this, link] {
            ctrl<PropsController>().openSkipLink(link);
            closeUI();
        });
    });
    // Fitted after the rows are in, as the height depends on them; only then is the list put back
    // to its top.
    fitListHeight(*this, "lv_sources", 0, 520);
    get<nx::ListView>("lv_sources").jumpToTop();
}

}  // namespace corvanth
