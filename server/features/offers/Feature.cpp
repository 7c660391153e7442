// Offers that come and go: super gifts, hidden gifts and the travelling merchant.
#include "config/defines/BuildDefine.h"
#include "config/rows/ShopRows.h"
#include "protocol/ItemProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/Saving.h"
#include "server/features/commands/Commands.h"
#include "server/features/offers/HiddenGifts.h"
#include "server/features/offers/Merchant.h"
#include "server/features/offers/SuperGifts.h"

namespace corvanth {
namespace {

void onCSSuperGiftInfo(Player& player, const CS_SUPER_GIFT_INFO&) { player.state<SuperGifts>().tellAll(); }
void onCSSuperGiftBuy(Player& player, const CS_SUPER_GIFT_BUY& msg) {
    player.state<SuperGifts>().buy(msg.id, msg.award);
}
void onCSHideGiftBuy(Player& player, const CS_HIDE_GIFT_BUY& msg) { player.state<HiddenGifts>().buy(msg.id); }
void onCSMerchantBuy(Player& player, const CS_MERCHANT_BUY& msg) { player.state<Merchant>().buy(msg.id); }
void onCSMerchantRefresh(Player& player, const CS_MERCHANT_REFRESH&) { player.state<Merchant>().refresh(); }

void onPlayerCreated(const Deed::PlayerCreated& deed) {
    // The other lords have no merchant; onNewDay passes them over in the same way.
    if (deed.player.isLord()) return;
    // A new player finds the merchant there at once, and his further visits are planned after
    // that. From then on onNewDay plans each day.
    deed.player.state<Merchant>().arrive(false);
    deed.player.state<Merchant>().planDay();
}

void onNewDay(const Deed::NewDay& deed) {
    if (!deed.player.isLord()) deed.player.state<Merchant>().planDay();
}

void onBuilt(const Deed::Built& deed) {
    // Only the palace counts, and the level it has just reached is what the gifts are matched
    // against.
    if (deed.type == BUILD_TYPE::King) deed.player.state<HiddenGifts>().reach(LimitGiftRow::PALACE_LEVEL, deed.level);
}

// After the show of the new level: the gift opens by itself.
void onVipLevelled(const Deed::VipLevelled& deed) {
    constexpr int SHOW_TIME = 10;
    // The level is bound now, so the errand reports the one that was reached, even if the player
    // has risen further by then.
    deed.player.world.clock.after(SHOW_TIME,
                                  errand<&HiddenGifts::reach>(deed.player, int{LimitGiftRow::VIP_LEVEL}, deed.level));
}

std::string offerGift(Player& player, std::istream& words) {
    int id = 0;
    // Without a readable number the id is 0. An id that has no row gets the question back.
    words >> id;
    const LimitGiftRow* gift = content(player.world).getConfig<LimitGiftRow>().find(id);
    if (!gift) return "哪个礼包？";
    // offer itself tells whether the gift went up; false is reported as a gift that has appeared
    // before.
    return player.state<HiddenGifts>().offer(*gift) ? "礼包已上架" : "该礼包已经出现过";
}

std::string callMerchant(Player& player, std::istream&) {
    player.state<Merchant>().arrive(true);
    return "商人已在城中";
}

}  // namespace

void offersFeature(GameServer& server) {
    World& world = server.world();
    world.onEnter(Entering::Data, [](Player& player) {
        player.state<Merchant>().tell();
        // Begun before tellAll, so that the gifts that start with this entry are already in what
        // the client is told.
        player.state<HiddenGifts>().beginAwaited();
        player.state<HiddenGifts>().tellAll();
    });
    // Left to the late stage, after the client has had its data.
    world.onEnter(Entering::Late, [](Player& player) { player.state<HiddenGifts>().offerAwaited(); });
    world.listen(onPlayerCreated);
    world.listen(onNewDay);
    world.listen(onBuilt);
    world.listen(onVipLevelled);
    world.state<Commands>().add("hidegift 1", "上架限时礼包（编号）", offerGift);
    world.state<Commands>().add("merchant", "请来旅行商人", callMerchant);

    server.on(onCSSuperGiftInfo);
    // These requests are registered together with an answer that says FAILURE, as the handlers
    // themselves send nothing and leave the reply to the state they call.
    server.on(onCSSuperGiftBuy, SC_SUPER_GIFT_BUY{{}, FAILURE});
    server.on(onCSHideGiftBuy);
    server.on(onCSMerchantBuy, SC_MERCHANT_BUY{0, FAILURE});
    server.on(onCSMerchantRefresh, SC_MERCHANT_REFRESH{FAILURE});
}

}  // namespace corvanth
