// The other lords on the map: where they live, what they send their troops for, and the commands that set them on a
// player.
#include <algorithm>

#include "config/Params.h"
#include "config/rows/WorldRows.h"
#include "server/Content.h"
#include "server/GameServer.h"
#include "server/Saving.h"
#include "server/features/buff/Buffs.h"
#include "server/features/commands/Commands.h"
#include "server/features/king/Allegiance.h"
#include "server/features/lords/Lords.h"
#include "server/features/march/MarchDeeds.h"
#include "server/features/march/Marches.h"
#include "server/features/march/Rallies.h"
#include "server/features/neighbours/Raids.h"
#include "server/features/neighbours/SendTroop.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/realm/Wilds.h"
#include "server/features/wall/Wall.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Five of them live next door to the new players, each with something to show.
enum class Role { Distant, Shielded, Burning, Gathering, Friendly, Hostile };
struct Neighbour {
    // Has to equal the lord's own name to the letter, since findNeighbour goes by nothing else. A
    // lord whose name is missing here counts as Distant.
    std::string_view name;
    Role role;
    TilePos offset;  // from the cradle
};
constexpr Neighbour NEIGHBOURS[] = {{"陶谦", Role::Shielded, {-5, -3}},
                                    {"严白虎", Role::Burning, {3, 6}},
                                    {"孔融", Role::Gathering, {-3, -7}},
                                    {"廖化", Role::Friendly, {6, 3}},
                                    {"郭汜", Role::Hostile, {-6, 4}}};
// The others live by camp.
constexpr TilePos CAMP_OFFSETS[] = {{-34, -6}, {18, 14}, {-8, 30}, {-10, -30}, {-28, 22}, {18, -20}, {0, 0}};
// How far from the wanted tile a city may end up, for lords with a camp and for those without; and
// how far around his city a lord looks for an errand.
constexpr int CAMP_REACH = 6, LONERS_REACH = 16, ERRAND_REACH = 9;

constexpr int LONG_SHIELD = 1003;
// In a turn. They bustle where somebody looks, so that a quiet land stays quiet.
constexpr int ERRAND_CHANCE = 500, WATCHED_ERRAND_CHANCE = 4000, RAID_CHANCE = 3000;
// Also the fewest he sends against a monster, and what a command takes when the player names no
// number.
constexpr int ERRAND_SOLDIERS = 600;
constexpr int RALLY_HELPERS = 2, SECONDS_TO_JOIN = 4;

// The result points into the constant table, so it stays valid for good; null means that he is
// none of the five.
const Neighbour* findNeighbour(const Lord& lord) {
    const auto found = std::ranges::find(NEIGHBOURS, lord.name, &Neighbour::name);
    return found == std::end(NEIGHBOURS) ? nullptr : found;
}

Role roleOf(const Lord& lord) { return findNeighbour(lord) ? findNeighbour(lord)->role : Role::Distant; }

// The first lord with this role, or null when nobody has it.
Player* lordWith(World& world, Role role) {
    const Lords& lords = world.state<Lords>();
    const auto found =
        std::ranges::find_if(lords.all(), [&](Player* lord) { return roleOf(*lords.find(*lord)) == role; });
    return found == lords.all().end() ? nullptr : *found;
}

// What a fight with this monster takes of all that he has; more than 1 for one that he leaves alone.
double shareAgainst(Player& lord, const Site& monster) {
    constexpr double LEAD = 2;
    const int power = content(lord.world).getConfig<MonsterRow>(monster.tid).fight;
    // A monster of 1000 against an army of 8000 takes 2 * 1000 / 8000 = 0.25 of it; against 1500
    // it comes to 1.33, and he leaves it alone. The floor of 1 avoids a division by zero for a
    // lord without an army.
    return LEAD * power / std::max(1., static_cast<double>(lord.state<King>().get(KING_FIGHT_ARMY)));
}

// To a field or a monster that nobody else has set out for.
void runErrand(Player& lord, bool onlyToGather) {
    World& world = lord.world;
    const Area near = Area::around(cityOf(lord).tile, ERRAND_REACH);
    // Comes before objectsIn, so that whatever waking puts on the map is among the targets.
    world.state<Wilds>().wake(near);
    const bool gathers = onlyToGather || world.random.below(2);
    const std::int64_t highest = lord.state<King>().get(KING_MONSTER_MAX_LV);
    std::vector<MapObject*> targets = world.state<Realm>().objectsIn(near);
    // What stays is unvisited and fits the errand: a field up to FOOD in the order of resource
    // types, or a normal monster within his level whose share is at most 1.
    std::erase_if(targets, [&](const MapObject* object) {
        if (object->hasVisitors()) return true;
        const Site site = object->site();
        return gathers ? !site.isField() || site.subType > RESOURCE_TYPE::FOOD
                       : !site.isMonster(MONSTER_TYPE::NORMAL) || site.level > highest || shareAgainst(lord, site) > 1;
    });
    if (targets.empty()) return;
    const MapObject& target = *world.random.pick(targets);
    if (gathers) return void(sendTroop(lord, MARCH_TYPE::COLLECT, target.id(), ERRAND_SOLDIERS));
    const double all = static_cast<double>(countOf(lord.state<Army>().defenders()));
    // With 10000 defenders and a share of 0.25 he sends 2500. With 1000 it would be 250, so the
    // minimum of 600 applies.
    sendTroop(lord, MARCH_TYPE::MONSTER, target.id(),
              std::max<std::int64_t>(ERRAND_SOLDIERS, std::llround(all * shareAgainst(lord, target.site()))));
}

void settle(Player& player, const Lord& lord) {
    const Neighbour* neighbour = findNeighbour(lord);
    // The camp's value is the index, so the offsets must stand in the order of Camp, one for each
    // value.
    const TilePos offset = neighbour ? neighbour->offset : CAMP_OFFSETS[static_cast<int>(lord.camp)];
    // The five get reach 0, as their places beside the newcomers are meant exactly.
    const int reach = neighbour ? 0 : lord.camp == Camp::None ? LONERS_REACH : CAMP_REACH;
    moveCityNear(player, {Home::CRADLE.x + offset.x, Home::CRADLE.y + offset.y}, reach);
    // Read after the move, so that the seat is the new tile and not the one he came from.
    player.state<Home>().seat = cityOf(player).tile;
    // Half his city's level, rounded down: 5 for level 11. A city of level 1 would give 0, hence
    // the floor of 1.
    player.state<King>().set(KING_MONSTER_MAX_LV, std::max(lord.cityLevel / 2, 1));
}

void takeTurn(Player& player, const Lord& lord) {
    World& world = player.world;
    const Role role = roleOf(lord);
    // Shield and fire are renewed ahead of every early return, so both neighbours keep their look
    // even while their troops are away.
    if (role == Role::Shielded && !isShielded(player)) player.state<Buffs>().start(LONG_SHIELD);
    if (role == Role::Burning && !player.state<Wall>().isBurning()) player.state<Wall>().setOnFire();
    // Raids go first and may use up the turn. The second test keeps a lord to one march at a time
    // when raidOrAid returned false without looking, as it does while raids are switched off.
    if (raidOrAid(player) || !world.state<Marches>().of(player).empty()) return;
    const bool isWatched = !world.state<Realm>().lookersAt(cityOf(player).tile).empty();
    // Relies on a lord with the role Burning being in the world, since the result of lordWith is
    // used unchecked. When the chance fails, he may still run an errand below.
    if (role == Role::Hostile && isWatched && world.random.chance(RAID_CHANCE))
        sendTroop(player, MARCH_TYPE::CITY, cityOf(*lordWith(world, Role::Burning)).id(), ERRAND_SOLDIERS);
    else if (role == Role::Gathering || world.random.chance(isWatched ? WATCHED_ERRAND_CHANCE : ERRAND_CHANCE))
        runErrand(player, role == Role::Gathering);
}

// The lords of his alliance, the nearest first.
std::vector<Player*> alliedLords(Player& player) {
    std::vector<Player*> lords = player.world.state<Lords>().all();
    // The player himself is dropped as well, because a rally's leader can be one of these lords.
    std::erase_if(lords, [&](Player* lord) { return lord == &player || !areAllied(*lord, player); });
    std::ranges::stable_sort(
        lords, {}, [&](Player* lord) { return WorldGeometry::getDistance(cityOf(*lord).tile, cityOf(player).tile); });
    return lords;
}

// They leave room for the other players of the alliance. To one of their own they bring half of what he has.
std::int64_t helpFor(March& leader) {
    const std::int64_t room = rallyRoom(leader) / 3;
    // With room for 9000 and a lord leading 4000, a helper brings the smaller of 3000 and 2000, so
    // 2000.
    return leader.owner().isLord() ? std::min(room, countOf(leader.troop.soldiers) / 2) : room;
}

void joinRally(World& world, Id64 id) {
    // Looked up by id because seconds have passed since the launch: the march may be gone or
    // already on its way, and then nobody joins.
    March* leader = world.state<Marches>().find(id);
    if (!leader || !leader->isWaiting()) return;
    int joined = 0;
    // A refused order adds 0 to joined, so the next nearest lord is tried until two have joined or
    // the list ends.
    for (Player* lord : alliedLords(leader->owner()))
        if (joined < RALLY_HELPERS) joined += sendTroop(*lord, MARCH_TYPE::TEAM_JOIN, 0, helpFor(*leader), id);
}

void onRallyLaunched(const Deed::RallyLaunched& deed) {
    World& world = deed.leader.owner().world;
    world.clock.after(SECONDS_TO_JOIN, errand<joinRally>(world, deed.leader.id));
}

// Commands

std::int64_t soldiersWanted(std::istream& words) {
    std::int64_t soldiers = 0;
    // A missing or unreadable number, nought and a negative one all give the default.
    return words >> soldiers && soldiers > 0 ? soldiers : ERRAND_SOLDIERS;
}

// The hostile neighbour, or whoever can when he is an ally.
template <class Order>
std::string setFoeOn(Player& player, const std::string& deed, Order order) {
    if (isShielded(player)) return "免战期间无人来犯";
    std::vector<Player*> foes = player.world.state<Lords>().all();
    // Brings the hostile neighbour to the front and leaves the others in their order. When there
    // is none, first is null and nothing moves.
    std::ranges::stable_partition(
        foes, [first = lordWith(player.world, Role::Hostile)](Player* lord) { return lord == first; });
    // The order is really given inside the condition, so it stands last, after the checks, and the
    // first foe whose order is accepted ends the search.
    for (Player* foe : foes)
        if (!areAllied(*foe, player) && !isShielded(*foe) && order(*foe, cityOf(player).id())) return foe->name + deed;
    return "没有能出兵的敌对君主";
}

std::string attackByCommand(Player& player, std::istream& words) {
    // Read once, outside the lambda, which may run for several foes while the words can be taken
    // from the stream only once.
    const std::int64_t soldiers = soldiersWanted(words);
    return setFoeOn(player, "已出兵来攻",
                    [&](Player& foe, int city) { return sendTroop(foe, MARCH_TYPE::CITY, city, soldiers); });
}

std::string rallyByCommand(Player& player, std::istream& words) {
    const std::int64_t soldiers = soldiersWanted(words);
    const int least = systemParam(player.world, Params::RALLY_TARGET_LEVEL);
    if (cityOf(player).site().level < least) return "王城达到" + std::to_string(least) + "级后才会遭到集结";
    return setFoeOn(player, "正在集结", [&](Player& foe, int city) {
        return sendTroop(foe, MARCH_TYPE::TEAM_CREATE, city, soldiers, Id64{1});
    });
}

std::string spyByCommand(Player& player, std::istream&) {
    return setFoeOn(player, "已派出斥候", [](Player& foe, int city) {
        // Asked directly, without sendTroop, because this order names neither soldiers nor heroes.
        return foe.ask(CS_WORLD_MARCH{.id = city, .type = static_cast<int>(MARCH_TYPE::SPY)});
    });
}

std::string aidByCommand(Player& player, std::istream& words) {
    const PlayerCity& city = cityOf(player);
    // Cut to the room that is left: 500 wanted where 1800 of 2000 are taken gives 200. A full
    // embassy gives 0 and ends the command below.
    const std::int64_t soldiers = std::min(soldiersWanted(words), city.aidRoom().most - city.aidRoom().taken);
    if (soldiers <= 0) return "大使馆容不下援军";
    for (Player* ally : alliedLords(player))
        if (sendTroop(*ally, MARCH_TYPE::SOLDIER_AID, city.id(), soldiers)) return ally->name + "已派出援军";
    return "联盟中没有能出兵的君主";
}

}  // namespace

void neighboursFeature(GameServer& server) {
    World& world = server.world();
    Lords& lords = world.state<Lords>();
    lords.onSetUp(Settling::Map, settle);
    // The same function as for every later turn, so shield and fire are there as soon as the lord
    // is set up.
    lords.onSetUp(Settling::Last, takeTurn);
    lords.onTurn(takeTurn);
    world.listen(onRallyLaunched);
    followRaids(world);

    Commands& commands = world.state<Commands>();
    commands.add("attack 500", "让邻近的君主来攻（兵力）", attackByCommand);
    commands.add("rally 500", "让邻近的君主集结来攻（兵力）", rallyByCommand);
    commands.add("spy", "让邻近的君主来侦察", spyByCommand);
    commands.add("aid 500", "让盟中的君主来援（兵力）", aidByCommand);
}

}  // namespace corvanth
