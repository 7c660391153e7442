/*
 * Sells daily pay by the card: a recharge for a card's goods adds days to it, and each claim uses
 * up one of them. What a card shows and whether it adds to the red count both follow from the days
 * left and the day of the last claim.
 */
#include "server/features/events/Cards.h"

#include "config/defines/ItemDefine.h"
#include "config/rows/ShopRows.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/features/bag/Trade.h"

namespace corvanth {

// Comparing with the day of the last claim allows one claim a day, however many days are left.
bool Cards::paysToday(const Held& held) const {
    return held.daysLeft > 0 && held.lastPaidDay < _player.world.calendar.day();
}

int Cards::redCount() const {
    return static_cast<int>(std::ranges::count_if(_held, [this](const auto& card) { return paysToday(card.second); }));
}

pt_week_month_info Cards::describeCard(const WeekCardRow& card) const {
    const PayGoodsRow& goods = content(_player.world).getConfig<PayGoodsRow>(card.goods);
    const Held held = valueIn(_held, card.key);
    return {.id = card.key,
            .name = card.name.id,
            .icon = card.key,
            .desc = card.desc.id,
            .buy_state = held.daysLeft > 0,
            .get_state = paysToday(held),
            .can_get_days = held.daysLeft > 0 ? held.daysLeft : card.days,
            .award_list = toItems(card.awards),
            .money = goods.fen / ActivityDefine::FEN_A_YUAN,
            .gold = goods.gold,
            .order = card.key,
            .goods_id = std::to_string(goods.key)};
}

void Cards::tell() const {
    SC_WEEK_MONTH_DATA data{_row.key};
    for (const WeekCardRow& card : content(_player.world).getConfig<WeekCardRow>())
        data.list.push_back(describeCard(card));
    _player.send(data);
}

void Cards::claimDay(int id) {
    const WeekCardRow& card = rowAsked<WeekCardRow>(_player.world, id);
    refuseUnless(_held.contains(id), REFUSED::NOT_YET_EARNED);
    Held& held = _held.at(id);
    refuseUnless(paysToday(held), REFUSED::ALREADY_CLAIMED);
    // Only a claim lowers the count, not the calendar. Both fields change before describeCard()
    // reads them, so the update shows the card as claimed.
    --held.daysLeft;
    held.lastPaidDay = _player.world.calendar.day();
    award(_player, card.awards, SOURCE_CARD_WEEK_MONTH);
    _player.send(SC_WEEK_MONTH_UPDATE{_row.key, {describeCard(card)}});
}

void Cards::onRecharged(const Deed::Recharged& deed) {
    for (const WeekCardRow& card : content(_player.world).getConfig<WeekCardRow>()) {
        if (card.goods != deed.goods) continue;
        // A card not yet held starts from zero; buying again adds up, so 12 days left and 30
        // bought make 42. lastPaidDay stays, so a second purchase gives no second claim today.
        _held[card.key].daysLeft += card.days;
        _player.send(SC_WEEK_MONTH_UPDATE{_row.key, {describeCard(card)}});
    }
}

KEPT_KIND(Cards)

}  // namespace corvanth
