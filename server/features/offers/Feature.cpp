// Offers that come and go: super gifts, hidden gifts and the travelling merchant.
#include "protocol/ItemProtocol.h"
#include "server/GameServer.h"
#include "server/features/offers/SuperGifts.h"

namespace corvanth {
namespace {

void onCSSuperGiftInfo(Player& player, const CS_SUPER_GIFT_INFO&) { player.state<SuperGifts>().tellAll(); }
void onCSSuperGiftBuy(Player& player, const CS_SUPER_GIFT_BUY& msg) {
    player.state<SuperGifts>().buy(msg.id, msg.award);
}

}  // namespace

void offersFeature(GameServer& server) {
    server.on(onCSSuperGiftInfo);
    server.on(onCSSuperGiftBuy, SC_SUPER_GIFT_BUY{{}, FAILURE});
}

}  // namespace corvanth
