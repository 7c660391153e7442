/*
 * Lets the player pick how many times to take one offer and shows the total cost. It sends no
 * request itself: btn_use passes the count to the caller's callback and closes the view.
 */
#include "package/top/activity/view/pages/BatchExChangeView.h"

#include "config/Lang.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "platform/widget/CountPicker.h"

namespace corvanth {
namespace {

constexpr int TEXT_NAME = 91016;

}  // namespace

void BatchExChangeView::bindAllEvents() {
    bindClick("btn_close", &BatchExChangeView::closeUI);
    bindEvent("wt_count", &nx::CountPicker::CountChanged, &BatchExChangeView::showCount);
    bindClick("btn_use", [this] {
        _callBack(get<nx::CountPicker>("wt_count").getCount());
        closeUI();
    });
}

void BatchExChangeView::active(const ActivityExchangeVo& offer, std::function<void(int)> callBack) {
    _needs = offer.need_list;
    _callBack = std::move(callBack);
    // Only the first item is shown. at() throws on an empty list, so the caller must check that
    // the offer gives something, as KingPresentView::askCount() does.
    const ItemGain gain = toItemGains(offer.target_list).at(0);
    const ItemVo item = createBaseItemVo(gain.tid);
    PropItem::create(get("img_itemCell"), item).setCount(gain.num);
    setText("rlab_itemName", lang(TEXT_NAME, item.getName()));
    setText("rlab_itemDes", item.getDes());
    const int most = offer.getMostTimes();
    get<nx::CountPicker>("wt_count").show(most, 1, most);
    // Draws the first cost without relying on show() to raise CountChanged.
    showCount();
}

void BatchExChangeView::showCount() {
    const auto& picker = get<nx::CountPicker>("wt_count");
    setText("rlab_itemNum", outOf(picker.getCount(), picker.getMost()));
    // Built afresh from the cost of one exchange, so counts do not pile up: a need of 3 gives 12
    // at count 4, then 6 at count 2.
    std::vector<ItemGain> costs = toItemGains(_needs);
    for (ItemGain& cost : costs) cost.num *= picker.getCount();
    showRewards(*this, "wt_costs", costs);
}

}  // namespace corvanth
