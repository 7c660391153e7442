/*
 * Lists the offers of an exchange event and lets the player trade held items for others. onList()
 * stores the offers and showOffers() draws them by index. A click on a row goes through askCount()
 * to BatchExChangeView, whose callback sends the exchange request. Changes to the bag lead to a
 * new data request, while a VIP change only redraws.
 */
#include "package/top/activity/view/pages/KingPresentView.h"

#include "core/GameMode.h"
#include "core/events/ActivityEvents.h"
#include "core/events/BagEvents.h"
#include "core/events/ShopEvents.h"
#include "core/managers/UIManager.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/goods/bag/ItemBenefit.h"
#include "package/goods/bag/model/InBag.h"
#include "package/goods/vip/model/VipModel.h"
#include "package/top/activity/ActivityController.h"
#include "package/top/activity/view/pages/BatchExChangeView.h"

namespace corvanth {
namespace {

constexpr int TEXT_NEEDS_VIP = 91002, TEXT_TIMES_LEFT = 91013, TEXT_ENOUGH = 91014, TEXT_SHORT = 91015,
              TEXT_NO_TIMES_LEFT = 91017;

void showNeed(Cell slot, const ItemGain& need) {
    // Holding exactly the needed number is enough: 5 of 5 shows in colour, 4 of 5 is gray with the
    // other text.
    const int held = inBag(need.tid);
    PropItem icon = PropItem::create(slot.get("img_icon"), createBaseItemVo(need.tid));
    icon.setCount(0);
    icon.setGray(held < need.num);
    slot.setText("rlab_num", lang(held < need.num ? TEXT_SHORT : TEXT_ENOUGH, held, need.num));
}

std::string timesText(const ActivityExchangeVo& offer) {
    // The empty text makes showOffer() hide the label of an offer without a limit.
    if (!offer.hasTimesLimit()) return {};
    return lang(offer.isChangeed() ? TEXT_NO_TIMES_LEFT : TEXT_TIMES_LEFT, offer.getResidueTime(), offer.total_times);
}

}  // namespace

void KingPresentView::addAllGlobalEventHandler() {
    ActivityTopMasterView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::InitActivityDataList, &KingPresentView::onList);
    addGlobalEventHandler(Event::bagUpdate, &KingPresentView::onBagUpdate);
    addGlobalEventHandler(Event::VIP_DATA_UPDATE, &KingPresentView::showOffers);
}

void KingPresentView::active(const ActivityPage& page) {
    ActivityTopMasterView::active(page);
    _offers.clear();
    showOffers();
}

void KingPresentView::onList(const ActivityDataList& data) {
    if (data.id != _activityId) return;
    _offers = data.offers;
    showOffers();
}

void KingPresentView::onBagUpdate(const BagUpdate& update) {
    // The return leaves all three loops at the first match, so one bag update sends at most one
    // request, however many offers need the changed items.
    for (const auto& [id, change] : update.updateList)
        for (const ActivityExchangeVo& offer : _offers)
            for (const pt_item_num& need : offer.need_list)
                if (need.tid == change.tid) return ctrl<ActivityController>().reqActivityInfo(_activityId);
}

// By index: a reminder that the player has switched must show so when its row scrolls back in.
void KingPresentView::showOffers() {
    // The callback reads _offers when a row is drawn. Any change to the length of the list must be
    // followed by showOffers(), or at() could be given an index past the end and throw.
    showCells("pgv1", static_cast<int>(_offers.size()),
              [this](Cell row, int index) { showOffer(row, _offers.at(index)); });
}

void KingPresentView::showOffer(Cell row, const ActivityExchangeVo& offer) {
    const bool isShort = offer.getAffordableTimes() == 0;
    const bool hasRank = model<VipModel>().getVipLv() >= offer.vip_lv;
    row.showList("wt_needs", toItemGains(offer.need_list), showNeed);
    showRewards(row, "wt_gains", offer.target_list);
    row.setGray("wt_gains", isShort);
    row.setChecked("cb_warn", offer.isWarn());
    row.setText("lab_vip", lang(TEXT_NEEDS_VIP, offer.vip_lv));
    row.setTextOrHide("rlab_times", timesText(offer));
    // All three must hold: the items for at least one exchange, times left, and a VIP level no
    // lower than the offer's. An equal level is enough.
    row.setWidgetEnabled("btn_exchange", !isShort && !offer.isChangeed() && hasRank);
    row.bindClick("btn_exchange", [this, offer] { askCount(offer); });
    row.bindClick("cb_warn", [this, row, id = offer.id] { setReminder(id, row.isChecked("cb_warn")); });
}

void KingPresentView::askCount(const ActivityExchangeVo& offer) {
    const std::vector<ItemGain> gains = toItemGains(offer.target_list);
    // An offer without gains must stop here, as BatchExChangeView reads the first one unchecked.
    // checkSale() is asked only when there is a single gain; offers with several skip it.
    if (gains.empty() || (gains.size() == 1 && !checkSale(gains.front().tid))) return;
    // The callback holds the two ids and not this view, so it still works if this view is gone
    // when the player confirms.
    Game->UI.openUI<BatchExChangeView>(nullptr, offer, [activity = _activityId, id = offer.id](int count) {
        ctrl<ActivityController>().reqExchangeItem(activity, id, count);
    });
}

void KingPresentView::setReminder(int id, bool reminds) {
    const auto setting = reminds ? ActivityDefine::REMIND : ActivityDefine::DO_NOT_REMIND;
    // The stored offer is changed at once, without waiting for an answer, because showOffer()
    // takes the tick from it whenever the row is drawn again.
    for (ActivityExchangeVo& offer : _offers)
        if (offer.id == id) offer.is_warn = setting;
    ctrl<ActivityController>().reqExChangeWarn(_activityId, id, setting);
}

}  // namespace corvanth
