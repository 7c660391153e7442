/*
 * Gives the alliances of computer-run lords a territory and keeps troops coming to it. When a lord
 * is set up, an alliance's master lays out finished buildings and each member stores some goods.
 * Later, on their turns, lords without a march send a troop where workers or guards are wanted.
 */
#include "server/features/territory/LordsTerritory.h"

#include <span>

#include "server/Content.h"
#include "server/features/guild/Guild.h"
#include "server/features/lords/Lords.h"
#include "server/features/march/Marches.h"
#include "server/features/neighbours/SendTroop.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/realm/Wilds.h"
#include "server/features/territory/Storehouse.h"
#include "server/features/territory/Territory.h"

namespace corvanth {
namespace {

struct Plan {
    int building;
    TilePos offset;  // of the first from the master's city, of the others from the first
};
// The order counts, since the first building is the anchor. With the master at (100, 100) it is
// wished for at (100, 103), and if it gets that tile, the second at (103, 100).
constexpr Plan LARGE_TERRITORY[] = {{1001, {0, 3}}, {2001, {3, -3}},  {4001, {-3, 3}},
                                    {3001, {3, 3}}, {3002, {-3, -3}}, {1002, {-9, 4}}};
constexpr Plan SMALL_TERRITORY[] = {{1001, {0, 3}}, {2001, {3, -3}}};  // of the alliance that newcomers are led to
constexpr int FARTHEST_SHIFT = 6;
constexpr int TROOP = 2000, MOST_WORKERS = 3, GUARDS = 2, STORED_A_LEVEL = 2000;

std::optional<TilePos> findPlace(const Territory& territory, const GuildBuildRow& row, TilePos wish) {
    std::optional<TilePos> place;
    // Tries the wished tile, then ever larger squares around it, up to 13 tiles wide, so a near
    // place wins over a far one.
    for (int reach = 0; reach <= FARTHEST_SHIFT && !place; ++reach)
        Footprint{{wish.x - reach, wish.y - reach}, 2 * reach + 1}.forEachTile([&](TilePos tile) {
            // The walk over the tiles cannot be stopped, so later ones are passed over once a
            // place is found.
            if (!place && territory.hasRoom(row, tile)) place = tile;
        });
    return place;
}

void layOut(Territory& territory, Player& master, std::span<const Plan> plans) {
    TilePos middle = cityOf(master).tile;
    for (const auto& [tid, offset] : plans) {
        const GuildBuildRow& row = content(master.world).getConfig<GuildBuildRow>(tid);
        const auto tile = findPlace(territory, row, {middle.x + offset.x, middle.y + offset.y});
        // Asked anew for each building, after the earlier ones are finished. One that cannot be
        // placed is left out and the rest go on.
        if (!tile || !territory.isOpen(row)) continue;
        if (territory.buildings().empty()) middle = *tile;
        territory.place(row, *tile).finish();
    }
}

// The lord has to be in an alliance already. A member set up before a storehouse stands stores
// nothing. At city level 5 it is 10,000 wood and 20,000 food.
void setUp(Player& player, const Lord& lord) {
    if (lord.camp != Camp::Wei && lord.camp != Camp::Shu) return;
    Guild& guild = *guildOf(player);
    Territory& territory = guild.state<Territory>();
    if (&guild.master() == &player)
        lord.camp == Camp::Wei ? layOut(territory, player, LARGE_TERRITORY)
                               : layOut(territory, player, SMALL_TERRITORY);
    const int amount = STORED_A_LEVEL * lord.cityLevel;
    if (Storehouse* storehouse = territory.storehouse())
        storehouse->store(player, {{MoneyType::Wood, amount}, {MoneyType::Food, 2 * amount}});
}

// Guards come once somebody looks.
bool wantsLords(const GuildBuilding& building) {
    // Troops on their way count too, so no more are sent than are wanted.
    const auto troops = std::ssize(building.visitors());
    if (building.wantsWorkers()) return troops < MOST_WORKERS;
    return building.isFortress() && building.guild.master().isLord() && !building.isHeldByFoes() && troops < GUARDS &&
           !building.world.state<Realm>().lookersAt(building.tile).empty();
}

void takeTurn(Player& lord, const Lord&) {
    Guild* guild = guildOf(lord);
    if (!guild) return;
    // His marches are looked at again for each building, so once a troop is out he sends no other.
    for (const GuildBuilding* building : guild->state<Territory>().buildings())
        if (wantsLords(*building) && lord.world.state<Marches>().of(lord).empty())
            sendTroop(lord, SceneDefine::MARCH_TYPE::GUILD_BUILD, building->id(), TROOP);
}

}  // namespace

void addLordsTerritory(World& world) {
    world.state<Lords>().onSetUp(Settling::Territory, setUp);
    world.state<Lords>().onTurn(takeTurn);
}

}  // namespace corvanth
