// Ships bring freight to the dock; the next one sets out when the player has taken it.
#include "config/Params.h"
#include "config/defines/ItemDefine.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/Saving.h"
#include "server/features/city/City.h"

namespace corvanth {
namespace {

void unload(Player& player, int turn, int item, int num, int land);

// A ship is its seconds, item and count; they take turns.
void awaitShip(Player& player, int turn) {
    const Param& ships = systemParam(player.world, Params::DOCK_SHIPS);
    const Param& ship = ships[turn % ships.size()];
    const int item = ship[1], num = ship[2];
    City& city = player.state<City>();
    city.startWork(city.landOf(BUILD_TYPE::Dock),
                   {.seconds = ship[0],
                    .isCollected = true,
                    .isHis = false,
                    .detail = {{BUILD_DOCK_AWARD_TID, item}, {BUILD_DOCK_AWARD_NUM, num}},
                    .done = errand<unload>(player, turn, item, num)});
}

void unload(Player& player, int turn, int item, int num, int) {
    award(player, {{item, num}}, SOURCE_DOCK);
    awaitShip(player, turn + 1);
}

}  // namespace

void dockFeature(GameServer& server) {
    server.world().listen([](const Deed::PlayerCreated& deed) {
        if (!deed.player.isLord()) awaitShip(deed.player, 0);
    });
}

}  // namespace corvanth
