/*
 * Lets the player pick one reward of a gift and sends the gift's id, the picked reward and the
 * count to the server. Opening the view stores the gift and picks the first reward. A tap on a row
 * goes back through choose(), which redraws the list so that the mark moves to the new choice.
 */
#include "package/goods/bag/view/AwardBoxChooseView.h"

#include "core/utils/FitList.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/goods/bag/BagController.h"
#include "platform/widget/CountPicker.h"
#include "platform/widget/ListView.h"

namespace corvanth {
void AwardBoxChooseView::active(const ItemVo& gift) {
    _itemVo = gift;
    bindClick("btn_close", &AwardBoxChooseView::closeUI);
    bindClick("btn_get", &AwardBoxChooseView::open);
    get<nx::CountPicker>("wt_count").show(1, 1, gift.num);
    const std::vector<AwardLine>& choices = getGiftOfItem(gift.tid).choice_list;
    // A gift without choices leaves _chosenTid at 0, and the disabled button keeps open() from
    // sending that.
    setWidgetEnabled("btn_get", !choices.empty());
    choose(choices.empty() ? 0 : choices.front().tid.id);
    fitListHeight(*this, "lv_list", 96, 670);
    get<nx::ListView>("lv_list").jumpToTop();
}

void AwardBoxChooseView::choose(int tid) {
    _chosenTid = tid;
    showList("lv_list", getGiftOfItem(_itemVo.tid).choice_list, &AwardBoxChooseView::showChoice);
}

void AwardBoxChooseView::showChoice(Cell c, const AwardLine& choice) {
    const ItemVo item = createBaseItemVo(choice.tid, choice.num);
    PropItem::create(c.get("img_icon"), item);
    c.setText("lab_name", item.getUseEffectAndName() + " x" + std::to_string(choice.num));
    c.setVisible("img_choosed", choice.tid == _chosenTid);
    // The id is copied, as the handler runs long after the list has been built.
    c.bindClick([this, tid = choice.tid] { choose(tid); });
}

void AwardBoxChooseView::open() {
    ctrl<BagController>().reqCSOptionalGift(_itemVo.id, _chosenTid, get<nx::CountPicker>("wt_count").getCount());
    closeUI();
}

}  // namespace corvanth
