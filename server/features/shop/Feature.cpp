// The sell shop, the day's deals and what real money buys.
#include "config/defines/ItemDefine.h"
#include "config/defines/ShopDefine.h"
#include "protocol/ItemProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/bag/ItemEffects.h"
#include "server/features/commands/Commands.h"
#include "server/features/shop/Payments.h"
#include "server/features/shop/Shop.h"

namespace corvanth {
namespace {

// Serves both kinds of purchase, whose messages share these fields. Only the upper bound is tested
// here; Shop::check refuses amounts of 0 and below.
const ShopGoodsRow& goodsOf(Player& player, const auto& request) {
    refuseUnless(request.type == ShopDefine::SELL_SHOP && request.num <= ShopDefine::MOST_AT_ONCE);
    return goodsAsked(player.world, request.id);
}

void onCSShopBuy(Player& player, const CS_SHOP_BUY& msg) {
    const ShopGoodsRow& goods = goodsOf(player, msg);
    // Paying comes before the award, so a refusal for level, limit or price leaves him without the
    // items.
    player.state<Shop>().buy(goods, msg.num);
    award(player, {{goods.tid, msg.num}}, SOURCE_ITEM_SHOP_BUY);
    player.send(SC_SHOP_BUY{msg.type, goods.tid.id, msg.num, SUCCESS});
}

// The item may still refuse, so it is paid for last.
void onCSShopBuyAndUse(Player& player, const CS_SHOP_BUY_AND_USE& msg) {
    const ShopGoodsRow& goods = goodsOf(player, msg);
    // Without this check an item could take effect before it turns out that he cannot pay.
    player.state<Shop>().check(goods, msg.num);
    applyItem(player, goods.tid, msg.num);
    // Checks once more and then takes the price. The items never pass through the bag, so nothing
    // is awarded here.
    player.state<Shop>().buy(goods, msg.num);
    player.world.announce(Deed::ItemUsed{player, goods.tid, msg.num});
}

std::string playPayment(Player& player, std::istream& words) {
    int id = 0;
    // Without a number the id is 0 or becomes 0, and a row must be found for it before anything is
    // paid out.
    words >> id;
    const PayGoodsRow* goods = content(player.world).getConfig<PayGoodsRow>().find(id);
    if (!goods) return "哪件商品？";
    // Only goods tied to a deal can reach a limit. The question belongs here because receive does
    // not ask it.
    if (!player.state<Payments>().mayBuy(*goods)) return "今日已达购买上限";
    player.state<Payments>().receive(*goods);
    return "充值已到账";
}

}  // namespace

void shopFeature(GameServer& server) {
    World& world = server.world();
    world.onEnter(Entering::Data, [](Player& player) { player.state<Shop>().tellAll(); });
    world.listen([](const Deed::NewWeek& deed) { deed.player.state<Shop>().newWeek(); });
    world.listen([](const Deed::NewDay& deed) {
        // Purchases and deals keep separate counts for the day, so both have to be reset.
        deed.player.state<Shop>().newDay();
        deed.player.state<Payments>().newDay();
    });
    world.state<Commands>().add("pay 1", "模拟充值到账（商品编号）", playPayment);

    // A refused purchase is answered with item 0 and the type and amount that he asked for.
    server.on(onCSShopBuy, [](const CS_SHOP_BUY& msg) { return SC_SHOP_BUY{msg.type, 0, msg.num, FAILURE}; });
    // No failure message is registered for this one, unlike the plain purchase above.
    server.on(onCSShopBuyAndUse);
    server.on([](Player& player, const CS_SHOP_INFO&) { player.state<Shop>().tellAll(); });
    // The goods, the tiers and the deals are sent only when the client asks for them; they are not
    // part of the data sent on entering.
    server.on([](Player& player, const CS_PAY_GOODS_LIST&) { player.state<Payments>().tellGoods(); });
    server.on([](Player& player, const CS_PAY_DATA&) { player.state<Payments>().tellTiers(); });
    server.on([](Player& player, const CS_DAILY_DEAL_INFO&) { player.state<Payments>().tellDeals(); });
    server.on([](Player& player, const CS_DAILY_DEAL_GET&) { player.state<Payments>().takeFreeDeal(); });
}

}  // namespace corvanth
