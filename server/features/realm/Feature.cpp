// Answers what a player asks of the map itself: to see it, to search it, to move his city and to summon an elite.
#include "config/Params.h"
#include "config/defines/ItemDefine.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/features/bag/ItemEffects.h"
#include "server/features/buff/Buffs.h"
#include "server/features/commands/Commands.h"
#include "server/features/dress/CityDresses.h"
#include "server/features/king/Allegiance.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/Field.h"
#include "server/features/realm/Monster.h"
#include "server/features/realm/ObjectKinds.h"
#include "server/features/realm/Palace.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/realm/RealmTexts.h"
#include "server/features/realm/Wilds.h"
#include "server/features/shop/Shop.h"
#include "server/features/wall/Wall.h"

namespace corvanth {
namespace {

using namespace SceneDefine;
using namespace WorldGeometry;

constexpr int FOUND = 1, NOTHING_FOUND = 2, MOVED_BY_ITEM = 1;
constexpr int GUIDED_REACH = 8;    // a player who is shown the way is not sent farther
constexpr int GUIDED_LEVEL = 2;    // up to which a target is put there for him
constexpr int FLIGHT_REACH = 30;   // of a city that moves wherever there is room
constexpr int ELITE_ROWS = 30000;  // plus the level

// Looking

void onCSGetWorldMapInfoByPos(Player& player, const CS_GET_WORLD_MAP_INFO_BY_POS& msg) {
    const TilePos asked{msg.x, msg.y};
    // OWN_CITY is compared before the clamping, which might turn it into an ordinary tile. Other
    // places off the map are moved to its edge instead of being refused.
    const TilePos middle =
        asked == OWN_CITY ? cityOf(player).tile
                          : TilePos{std::clamp(asked.x, 0, TILE_COUNT_X - 1), std::clamp(asked.y, 0, TILE_COUNT_Y - 1)};
    // Waking comes before showing, so that whatever it changes around the place is already in the
    // picture he gets.
    player.world.state<Wilds>().wake(Area::around(middle, Realm::SIGHT));
    player.world.state<Realm>().show(player, middle);
}

void onCSPlayerLeaveWorldMap(Player& player, const CS_PLAYER_LEAVE_WORLD_MAP&) {
    player.world.state<Realm>().forgetLooker(player);
}

void onCSGetGridInfoById(Player& player, const CS_GET_GRID_INFO_BY_ID& msg) {
    player.world.state<Realm>().objectAsked(msg.id).tellDetails(player);
}

const MapObject* findInWilds(Player& player, const CS_WORLD_SEARCH& msg) {
    Wilds& wilds = player.world.state<Wilds>();
    const TilePos home = cityOf(player).tile;
    // A guided search passes 1 in place of the count that the client sent.
    const MapObject* found = wilds.search(player, msg.type, msg.level, msg.guide_id ? 1 : static_cast<int>(msg.count));
    // For a guided player and level 1 or 2, a target 12 tiles away counts as too far and a new one
    // is planted near his city. At level 3 he is sent to the far one. Without guidance nothing is
    // planted, and a search without a find stays empty.
    const bool isTooFar =
        msg.guide_id && msg.level <= GUIDED_LEVEL && (!found || getDistance(home, found->tile) > GUIDED_REACH);
    return isTooFar ? wilds.plantNear(home, msg.type, msg.level) : found;
}

void onCSWorldSearch(Player& player, const CS_WORLD_SEARCH& msg) {
    // findInWilds trusts the type and level that it is given, so both are checked before it is
    // called.
    refuseUnless(msg.type >= Search_Type::MONSTER && msg.type <= Search_Type::ALL_MONSTER && msg.level >= 1);
    const MapObject* found = findInWilds(player, msg);
    player.send(found ? SC_WORLD_SEARCH{FOUND, found->id(), found->tile.x, found->tile.y}
                      : SC_WORLD_SEARCH{NOTHING_FOUND, 0, 0, 0});
}

// The city

void tellMove(Player& player) {
    // Reads where the city stands now, so this must be called after the move.
    const TilePos tile = cityOf(player).tile;
    player.send(SC_MAIN_CITY_CHANGE{tile.x, tile.y});
    player.world.announce(Deed::Relocated{player});
}

void onCSWorldMoveMainCity(Player& player, const CS_WORLD_MOVE_MAIN_CITY& msg) {
    const ItemRow& item = rowAsked<ItemRow>(player.world, msg.tid);
    refuseUnless(item.type == ITEM_TYPE::OTHN && item.subtype == ITEM_SUB_TYPE::MOVE_HOUSE);
    const TilePos tile{msg.x, msg.y};
    const PlayerCity& city = cityOf(player);
    if (tile == city.tile) return player.send(SC_MAIN_CITY_CHANGE{tile.x, tile.y});  // and costs nothing
    // His own city is left out of the test, so it can shift by a tile onto ground that it partly
    // covers already.
    refuseUnless(isOnMap(tile) && player.world.state<Realm>().isFreeForCity(getFootprint(tile, city.size), &city),
                 REALM_TEXT::NO_ROOM);
    // Spent after the checks, so a refused place costs nothing, and before the move, so a refusal
    // here leaves the city where it is.
    spendItem(player, item.key, msg.type == BUY_MISSING_ITEM);
    moveCity(player, tile);
    player.send(SC_WORLD_MOVE_MAIN_CITY{MOVED_BY_ITEM, SUCCESS});
    tellMove(player);
}

void moveAnywhere(Player& player, const ItemRow& item, int num) {
    // One item makes one move, so a larger number is refused instead of being used up for a single
    // flight.
    refuseUnless(num == 1 && item.subtype != ITEM_SUB_TYPE::MOVE_HOUSE);  // those ask for a place
    moveCityNear(player, cityOf(player).tile, FLIGHT_REACH);
    tellMove(player);
}

void onWallFell(const Deed::WallFell& deed) {
    // A player with a seat goes back to it, with a reach of 0. Others land within FLIGHT_REACH of
    // where they stood. The argument of value_or is worked out in both cases, so cityOf runs for a
    // player with a seat too.
    const std::optional<TilePos> seat = deed.player.state<Home>().seat;
    moveCityNear(deed.player, seat.value_or(cityOf(deed.player).tile), seat ? 0 : FLIGHT_REACH);
}

template <class D>
void refreshCity(const D& deed) {
    // The pointer is null as long as he has no city on the map, and then there is nothing to
    // refresh.
    if (PlayerCity* city = deed.player.template state<Home>().city) city->refresh();
}

// Also where his troops stay.
template <class D>
void refreshHoldings(const D& deed) {
    refreshCity(deed);
    // His name and alliance also show at places in the field that his troops hold. Marches staying
    // in a city are passed over, as are those still on their way.
    for (March* march : deed.player.world.template state<Marches>().of(deed.player))
        if (march->isStaying() && !march->site.isCity()) march->target->changed();
}

void onBuffChanged(const Deed::BuffChanged& deed) {
    if (PlayerCity* city = deed.player.state<Home>().city) city->refreshBuffs();
}

void onBonusChanged(const Deed::BonusChanged& deed) {
    using enum MoneyType;
    constexpr MoneyType GATHERED[] = {Wood, Food, Stone, Iron, Coin};
    // Only the load and the five gathering bonuses change what a staying march brings in. The
    // count compares the attribute with gatherAttribute of each resource, and any other bonus ends
    // here without a walk through his marches.
    if (deed.attribute != KING_ARMY_LOAD && !std::ranges::count(GATHERED, deed.attribute, gatherAttribute)) return;
    for (March* march : deed.player.world.state<Marches>().of(deed.player))
        if (march->isStaying()) march->target->onGatheringChanged();
}

// Elites

void summon(World& world, TilePos tile, const MonsterRow& elite) {
    // Doesn't look whether the tile is free: both callers find or check the room first. The elite
    // leaves by itself after ELITE_SECONDS.
    world.state<Realm>().add<Monster>(tile, elite).leaveAfter(systemParam(world, Params::ELITE_SECONDS));
}

void onCSBuildMonster(Player& player, const CS_BUILD_MONSTER& msg) {
    const ItemRow& item = rowAsked<ItemRow>(player.world, msg.tid);
    refuseUnless(item.type == ITEM_TYPE::OTHN && item.subtype == ITEM_SUB_TYPE::CALL_BOSS);
    checkInAlliance(player);  // only rallies beat it
    // The item names its elite by the first effect parameter, and at() throws if the item has
    // none.
    const MonsterRow& elite = content(player.world).getConfig<MonsterRow>(item.effect_param.at(0));
    const TilePos tile{msg.x, msg.y};
    // The elite's range gives its footprint, so a large one needs more free ground around the
    // tile.
    refuseUnless(isOnMap(tile) && player.world.state<Realm>().isFreeForCity(getFootprint(tile, elite.range)),
                 REALM_TEXT::NO_ROOM);
    // Unlike for a move of the city, an item that he lacks can't be bought along the way. It is
    // spent only once the place is known to be free.
    spendItem(player, item.key, false);
    summon(player.world, tile, elite);
}

// Commands

std::string placeText(TilePos tile) { return "(" + std::to_string(tile.x) + "," + std::to_string(tile.y) + ")"; }

std::string summonByCommand(Player& player, std::istream& words) {
    constexpr int REACH = 4;
    int level = 0;
    words >> level;
    // Level 15 looks up row 30015. The bounds keep the key between 30001 and 30999, away from
    // other monsters. Words that are no number leave the level at 0, which gets the hint below.
    const MonsterRow* elite =
        level > 0 && level < 1000 ? content(player.world).getConfig<MonsterRow>().find(ELITE_ROWS + level) : nullptr;
    if (!elite) return "精英的等级是5、10、15、20、25或30";
    // The search goes up to 4 tiles from the city. Without room there, value() throws and nothing
    // is summoned.
    const TilePos tile = player.world.state<Wilds>().findRoom(cityOf(player).tile, REACH, elite->range).value();
    summon(player.world, tile, *elite);
    return "精英出现在" + placeText(tile);
}

std::string plantByCommand(Player& player, std::istream& words) {
    int type = 0, level = 0;
    // Both numbers must be read and in range before anything is planted. Failing that, or if
    // plantNear finds no target to plant, the answer is the same refusal.
    const bool isKnown =
        words >> type >> level && type >= Search_Type::MONSTER && type <= Search_Type::IRON && level >= 1;
    const MapObject* planted =
        isKnown ? player.world.state<Wilds>().plantNear(cityOf(player).tile, type, level) : nullptr;
    return planted ? "已出现在" + placeText(planted->tile) : "没有这样的目标";
}

// The world

// Those that are not there yet.
template <class D>
void raisePalaces(const D& deed) {
    Realm& realm = deed.world.template state<Realm>();
    // Runs both when the world opens and when it is restored. A tile that holds an object is
    // skipped, so restored palaces are not doubled, while a row added to the table since then gets
    // its palace.
    for (const MapBuildRow& row : content(deed.world).template getConfig<MapBuildRow>())
        if (const TilePos tile{row.x, row.y}; !realm.find(getTileIndexByPos(tile)))
            realm.template add<Palace>(tile, row);
}

void onPlayerCreated(const Deed::PlayerCreated& deed) {
    deed.player.state<King>().set(KING_MONSTER_MAX_LV, 1);
    // The result is dropped, as the call is made for its effect. Lords are left out.
    if (!deed.player.isLord()) cityOf(deed.player);
}

void onObjectRemoved(const Deed::ObjectRemoved& deed) {
    // Every removed object comes through here, whatever its kind, with just the tile passed on.
    deed.object.world.state<Wilds>().regrowLater(deed.object.tile);
}

}  // namespace

void realmFeature(GameServer& server) {
    World& world = server.world();
    world.onEnter(Entering::Data, [](Player& player) {
        // What he looked at in an earlier session is dropped before he learns where his city is.
        player.world.state<Realm>().forgetLooker(player);
        player.send(SC_SEND_PLAYER_CITY_POS{cityOf(player).tile.x, cityOf(player).tile.y});
    });
    world.listen([](const Deed::WorldOpened& deed) { deed.world.state<Wilds>(); });
    world.listen(raisePalaces<Deed::WorldOpened>);
    world.listen(raisePalaces<Deed::WorldRestored>);
    world.listen(onPlayerCreated);
    world.listen(onObjectRemoved);
    world.listen(onWallFell);
    world.listen(onBuffChanged);
    world.listen(onBonusChanged);
    // Changes to the city or its dress show only at the city itself, while a new name or alliance
    // shows wherever his troops stay.
    world.listen(refreshCity<Deed::CityChanged>);
    world.listen(refreshCity<Deed::DressChanged>);
    world.listen(refreshHoldings<Deed::Renamed>);
    world.listen(refreshHoldings<Deed::AllegianceChanged>);
    world.state<ItemEffects>().add(ITEM_USE_EFFECT_TYPE::MOVE_HOUSE, moveAnywhere);
    world.state<Commands>().add("plant 3 1", "在城边放置目标（1野怪 2据点 3粮草 4木材 5石头 6铁矿，等级）",
                                plantByCommand);
    world.state<Commands>().add("elite 5", "在城边召唤精英（等级）", summonByCommand);

    server.on(onCSGetWorldMapInfoByPos);
    server.on(onCSPlayerLeaveWorldMap);
    server.on(onCSGetGridInfoById);
    server.on(onCSWorldSearch, SC_WORLD_SEARCH{NOTHING_FOUND, 0, 0, 0});
    server.on(onCSWorldMoveMainCity, SC_WORLD_MOVE_MAIN_CITY{MOVED_BY_ITEM, FAILURE});
    server.on(onCSBuildMonster);
}

KEPT_OBJECT(Palace)

}  // namespace corvanth
