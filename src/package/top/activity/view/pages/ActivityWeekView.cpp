/*
 * Shows the week and month cards of one activity as rows with buttons to look, buy and claim.
 * onList() replaces the cards and onChanges() merges single ones by id; both skip messages for
 * another activity. Each path ends in showCards(), which sorts the cards and redraws the rows.
 */
#include "package/top/activity/view/pages/ActivityWeekView.h"

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/ActivityEvents.h"
#include "core/managers/UIManager.h"
#include "core/utils/PathUtil.h"
#include "package/goods/shop/ShopController.h"
#include "package/top/activity/ActivityController.h"
#include "package/top/activity/view/pages/checkWeekMonthPackgeView.h"

namespace corvanth {
namespace {

constexpr int TEXT_DAYS = 71111, TEXT_RENEW = 71114, TEXT_DAYS_LEFT = 71115;

void showCard(Cell row, const ActivityWeekVo& card) {
    row.setImage("img_card", PathUtil::getWeekCardIcon(card.icon));
    row.setText("lab_name", lang(card.name));
    row.setText("rlab_desc", lang(card.desc));
    row.setText("rlab_gold", lang(Texts::GOLD_AT_ONCE, card.gold));
    // The same number has two readings: the days left on a bought card, and the days that an
    // unbought one offers.
    row.setText("rlab_days", lang(card.isBought() ? TEXT_DAYS_LEFT : TEXT_DAYS, card.can_get_days));
    row.setState("sc_state", card.isClaimable());
    row.setText("btn_buy", card.isBought() ? lang(TEXT_RENEW) : "￥" + std::to_string(card.money));
    // The click handlers hold copies, because _cards is sorted in place and replaced while the
    // rows live on.
    row.bindClick("img_card", [card] { Game->UI.openUI<checkWeekMonthPackgeView>(nullptr, card); });
    row.bindClick("btn_buy", [goods = card.goods_id] { ctrl<ShopController>().sendPay(goods); });
    row.bindClick("btn_receive", [id = card.id] { ctrl<ActivityController>().reqWeekMonthAward(id); });
}

}  // namespace

void ActivityWeekView::addAllGlobalEventHandler() {
    ActivityTopMasterView::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::InitActivityDataList, &ActivityWeekView::onList);
    addGlobalEventHandler(Event::UpdateActivityDataList, &ActivityWeekView::onChanges);
}

void ActivityWeekView::active(const ActivityPage& page) {
    ActivityTopMasterView::active(page);
    // Without this, cards from an earlier opening would show until the new list arrives.
    _cards.clear();
    showCards();
}

void ActivityWeekView::onList(const ActivityDataList& data) {
    if (data.id != _activityId) return;
    _cards = data.cards;
    showCards();
}

void ActivityWeekView::onChanges(const ActivityDataList& data) {
    if (data.id != _activityId) return;
    for (const ActivityWeekVo& changed : data.cards) replaceById(_cards, changed);
    showCards();
}

void ActivityWeekView::showCards() {
    // getOrder() decides first and order breaks ties: (0, 5) comes before (1, 2). The sort is not
    // stable, so cards equal in both may change places.
    std::ranges::sort(_cards, {},
                      [](const ActivityWeekVo& card) { return std::pair(card.getOrder(), int{card.order}); });
    showList("pgv1", _cards, showCard);
}

}  // namespace corvanth
