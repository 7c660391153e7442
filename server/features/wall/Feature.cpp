// Answers what a player asks about his wall.
#include "protocol/MainCityProtocol.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/commands/Commands.h"
#include "server/features/king/King.h"
#include "server/features/lords/Lords.h"
#include "server/features/wall/Wall.h"

namespace corvanth {
namespace {

void onCSCityWallInfo(Player& player, const CS_CITY_WALL_INFO&) { player.state<Wall>().tellInfo(); }
void onCSRecoverCityDefence(Player& player, const CS_RECOVER_CITY_DEFENCE&) { player.state<Wall>().repair(); }
void onCSStopByCoin(Player& player, const CS_STOP_BY_COIN&) { player.state<Wall>().putOutForCoins(); }

// Only these two enter the wall's sums, as its full strength and as the pace of the fire.
// Refreshing counts the seconds burnt so far at the old pace before the new one applies.
void onBonusChanged(const Deed::BonusChanged& deed) {
    if (deed.attribute == KING_CITY_DEFENSE || deed.attribute == KING_BURN_SPEED_DOWN)
        deed.player.state<Wall>().refresh();
}

std::string burn(Player& player, std::istream& words) {
    int damage = 0;
    // Without a readable number the damage stays 0 and the wall merely burns.
    words >> damage;
    // The fire comes first, so damage that brings the wall down also puts out the fire just lit.
    player.state<Wall>().setOnFire();
    player.state<Wall>().damage(damage);
    return "城池着火了";
}

void lordsTurn(Player& player, const Lord&) {
    const Wall& wall = player.state<Wall>();
    // A whole wall would be refused anyway. One repaired too recently is still asked for, and
    // repair() turns it down.
    if (wall.durability() < wall.most()) player.ask(CS_RECOVER_CITY_DEFENCE{});
}

}  // namespace

void wallFeature(GameServer& server) {
    World& world = server.world();
    world.listen(onBonusChanged);
    world.state<Commands>().add("fire 1000", "点燃城池（损失的城防值）", burn);
    world.state<Lords>().onTurn(lordsTurn);

    server.on(onCSCityWallInfo);
    server.on(onCSRecoverCityDefence);
    server.on(onCSStopByCoin);
}

}  // namespace corvanth
