/*
 * Credits a purchase once it has been paid for, and runs the daily deals. A payment brings gold
 * with a bonus, then the deal tied to the goods if there is one, and is announced for other
 * features at the end. The set of goods ever bought decides between first and later bonus, and the
 * day's counts decide whether a deal is still open. The free deal shares the deals' path but has
 * no goods behind it.
 */
#include "server/features/shop/Payments.h"

#include "config/defines/ItemDefine.h"
#include "config/rows/ShopRows.h"
#include "protocol/ItemProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/features/bag/Trade.h"

namespace corvanth {
namespace {

// NO_GOODS in a deal's row marks the free deal.
constexpr int NO_GOODS = 0, YUAN = 1;

}  // namespace

// The first row wins, so each goods, and likewise NO_GOODS, should stand in one deal only.
const DailyDealRow* Payments::findDeal(int goods) const {
    for (const DailyDealRow& deal : content(_player.world).getConfig<DailyDealRow>())
        if (deal.goods == goods) return &deal;
    return nullptr;
}

int Payments::timesOf(const DailyDealRow& deal) const { return valueIn(_dealsToday, deal.key); }

// The answer changes as soon as the goods enter the set of those ever bought.
int Payments::bonusOf(const PayGoodsRow& goods) const {
    return _everBought.contains(goods.key) ? goods.bonus : goods.first_bonus;
}

// Goods without a deal may be bought without limit.
bool Payments::mayBuy(const PayGoodsRow& goods) const {
    const DailyDealRow* deal = findDeal(goods.key);
    return !deal || timesOf(*deal) < deal->limits;
}

void Payments::receive(const PayGoodsRow& goods) {
    King& king = _player.state<King>();
    // The bonus must be asked for before the goods are noted as bought below. With 60 gold, a
    // first bonus of 60 and a later one of 6, he gets 120 the first time and 66 after that.
    king.gain(MoneyType::Gold, goods.gold + bonusOf(goods));
    _everBought.insert(goods.key);
    // The deal is given without a look at its limit; callers ask mayBuy beforehand.
    if (const DailyDealRow* deal = findDeal(goods.key)) giveDeal(*deal);
    // The tiers show which bonus comes next, and the first purchase has just changed that.
    if (goods.type == PayGoodsRow::RECHARGE) tellTiers();
    _player.world.announce(Deed::Recharged{_player, goods.key, goods.fen, goods.gold});
}

void Payments::takeFreeDeal() {
    const DailyDealRow* deal = findDeal(NO_GOODS);
    refuseUnless(deal);
    refuseUnless(timesOf(*deal) < deal->limits, REFUSED::ALREADY_CLAIMED);
    giveDeal(*deal);
}

void Payments::giveDeal(const DailyDealRow& deal) {
    // Counted first, so that the update sent below already shows the new number.
    ++_dealsToday[deal.key];
    award(_player, deal.awards, SOURCE_DAILYL_DEAL);
    _player.send(SC_DAILY_DEAL_UPDATE{{describe(deal)}});
}

void Payments::newDay() {
    // If nothing was taken, the client's list is still right and need not be sent.
    if (_dealsToday.empty()) return;
    _dealsToday.clear();
    tellDeals();
}

pt_daily_deal Payments::describe(const DailyDealRow& deal) const {
    pt_daily_deal told{
        .id = deal.key, .name = deal.name.id, .desc = deal.desc.id, .limits = deal.limits, .times = timesOf(deal)};
    told.award_list = toItems(deal.awards);
    // The free deal ends here, with no price or goods id, since there is no goods row to take them
    // from.
    if (deal.goods == NO_GOODS) return told;
    told.rmb = content(_player.world).getConfig<PayGoodsRow>(deal.goods).fen;
    told.goods_id = std::to_string(deal.goods);
    return told;
}

void Payments::tellDeals() const {
    SC_DAILY_DEAL_INFO info;
    for (const DailyDealRow& deal : content(_player.world).getConfig<DailyDealRow>())
        info.list.push_back(describe(deal));
    _player.send(info);
}

void Payments::tellGoods() const {
    const ConfigManager& tables = content(_player.world);
    SC_PAY_GOODS_LIST all;
    for (const PayGoodsRow& goods : tables.getConfig<PayGoodsRow>())
        all.list.push_back({.item_id = std::to_string(goods.key),
                            .item_type = goods.type,
                            .item_name = tables.text(goods.name),
                            .gold = goods.gold,
                            .money_type = YUAN,
                            .amount = goods.fen});
    _player.send(all);
}

void Payments::tellTiers() const {
    SC_PAY_DATA tiers;
    for (const PayGoodsRow& goods : content(_player.world).getConfig<PayGoodsRow>())
        if (goods.type == PayGoodsRow::RECHARGE)
            tiers.list.push_back({std::to_string(goods.key), goods.gold, bonusOf(goods), goods.fen,
                                  _everBought.contains(goods.key) ? 0 : 1});
    _player.send(tiers);
}

KEPT(Player, Payments)

}  // namespace corvanth
