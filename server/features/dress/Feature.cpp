// The skins of a player's city.
#include "config/Texts.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/ItemRows.h"
#include "protocol/KingProtocol.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/bag/ItemEffects.h"
#include "server/features/dress/CityDresses.h"

namespace corvanth {
namespace {

void gainDress(Player& player, const ItemRow& item, int num) {
    // Widened before the multiplication: 30000 items of a day each are 2592000000 seconds, too
    // many for an int. An item with 0 seconds stays at 0 however many are used, which gain() takes
    // as for good.
    const std::int64_t seconds = std::int64_t{item.effect_param.at(1)} * num;
    refuseUnless(player.state<CityDresses>().gain(item.effect_param.at(0), seconds), Texts::DRESS_OWNED);
}

void onCSGetCityDress(Player& player, const CS_GET_CITY_DRESS&) { player.state<CityDresses>().tellAll(); }

void onCSSetCityDress(Player& player, const CS_SET_CITY_DRESS& msg) {
    const bool isWorn = player.state<CityDresses>().wear(msg.dress_id);
    // Answers a dress he does not own too, with 0 in place of 1, rather than refusing.
    player.send(SC_SET_CITY_DRESS{isWorn ? 1 : 0, msg.dress_id});
}

}  // namespace

void dressFeature(GameServer& server) {
    server.world().state<ItemEffects>().add(ITEM_USE_EFFECT_TYPE::CITY_DRESS, gainDress);
    // CityDresses saves the time limits but not the bonuses, so these are counted again from what
    // was restored.
    server.world().listen([](const Deed::Restored& deed) { deed.player.state<CityDresses>().countBonuses(); });
    server.on(onCSGetCityDress);
    server.on(onCSSetCityDress);
}

}  // namespace corvanth
