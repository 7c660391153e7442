// VIP levels: experience comes with real money and from items.
#include "config/Texts.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/VipRows.h"
#include "protocol/ItemProtocol.h"
#include "protocol/VipProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/bag/ItemEffects.h"
#include "server/features/commands/Commands.h"
#include "server/features/vip/Vip.h"

namespace corvanth {
namespace {

// The state belongs to the player, so the handlers and listeners below keep nothing themselves and
// reach it through here.
Vip& vipOf(Player& player) { return player.state<Vip>(); }

void onCSVipGiftBuy(Player& player, const CS_VIP_GIFT_BUY& msg) {
    // Past this check the type can only be one of the two, so the other branch below surely means
    // the day gift.
    refuseUnless(msg.type == VipDefine::OWN_GIFT || msg.type == VipDefine::DAY_GIFT);
    msg.type == VipDefine::OWN_GIFT ? vipOf(player).buyOwnGift(msg.lv) : vipOf(player).takeDayGift(msg.lv);
    // Reached only if the gift was granted, since a refusal leaves by exception. The shop differs:
    // Vip::buy sends its own success, so its handler has none.
    player.send(SC_VIP_GIFT_BUY{msg.lv, msg.type, SUCCESS});
}

void onCSVipShopBuy(Player& player, const CS_VIP_SHOP_BUY& msg) { vipOf(player).buy(msg.id, msg.num); }

void gainByItem(Player& player, const ItemRow& item, int num) {
    // gainExp stops climbing at count() too, so a player who stands there has no level left to win
    // from the item.
    refuseUnless(vipOf(player).row().key < content(player.world).getConfig<VipRow>().count(), Texts::HIGHEST_VIP);
    // Widened before multiplying, so a large stack of strong items cannot overflow an int; gainExp
    // caps the sum.
    vipOf(player).gainExp(std::int64_t{item.effect_param.at(0)} * num);
}

std::string gainByCommand(Player& player, std::istream& words) {
    int exp = 0;
    // A missing word, one that is no number, zero and a negative all end in the question, with
    // nothing gained.
    if (!(words >> exp) || exp <= 0) return "多少贵族经验？";
    vipOf(player).gainExp(exp);
    return "贵族经验已增加";
}

}  // namespace

void vipFeature(GameServer& server) {
    World& world = server.world();
    world.onEnter(Entering::Data, [](Player& player) {
        vipOf(player).tellLevel();
        vipOf(player).tellShop();
    });
    world.listen([](const Deed::Recharged& deed) { vipOf(deed.player).gainExp(deed.gold); });
    // The bonuses are no part of what Vip saves. They are worked out again here from the saved
    // level.
    world.listen([](const Deed::Restored& deed) { vipOf(deed.player).givePrivileges(); });
    world.listen([](const Deed::NewDay& deed) { vipOf(deed.player).newDay(); });
    world.listen([](const Deed::NewWeek& deed) { vipOf(deed.player).newWeek(); });
    world.state<ItemEffects>().add(ITEM_USE_EFFECT_TYPE::GOLD_ADD_VIP_EXP, gainByItem);
    world.state<Commands>().add("vip 1000", "增加贵族经验", gainByCommand);

    // The refused gift's level and type go back with the failure; the shop's failure below is the
    // same for every request.
    server.on(onCSVipGiftBuy, [](const CS_VIP_GIFT_BUY& msg) { return SC_VIP_GIFT_BUY{msg.lv, msg.type, FAILURE}; });
    server.on(onCSVipShopBuy, SC_VIP_SHOP_BUY{0, 0, FAILURE});
    server.on([](Player& player, const CS_VIP_INFO&) { vipOf(player).tellLevel(); });
    server.on([](Player& player, const CS_VIP_SHOP_INFO&) { vipOf(player).tellShop(); });
}

}  // namespace corvanth
