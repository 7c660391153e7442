/*
 * Keeps each player's list of approaching marches in step with the marches themselves. Whenever a
 * march changes or ends, its watchers are worked out anew and compared with those kept in
 * Sightings; those who dropped out lose it, and the rest are told its present state. What a player
 * is told is built afresh for him, with details left out according to the level of his tower.
 * Marking a march as ignored only sets a flag that goes out with the description.
 */
#include "server/features/march/Watchtower.h"

#include <algorithm>

#include "config/defines/BeaconDefine.h"
#include "config/rows/HeroRows.h"
#include "protocol/WorldProtocol.h"
#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/city/City.h"
#include "server/features/king/Allegiance.h"
#include "server/features/march/MarchDeeds.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/MapObject.h"

namespace corvanth {
namespace {

using namespace BeaconDefine;
using namespace SceneDefine;

// The last watchers must be remembered, since a changed march may have another target and no
// longer lead to those who saw it before.
struct Sightings {
    std::map<Id64, std::vector<Player*>> watchers;  // by march
    SAVED(watchers)
};

std::vector<Player*> watchersOf(const March& march) {
    if (!march.target || march.isStaying() || march.isInRally()) return {};
    // Of marches that are not hostile, only soldiers sent as aid are announced.
    if (!march.isHostile && march.type != MARCH_TYPE::SOLDIER_AID) return {};
    std::vector<Player*> players = march.target->watchers();
    std::erase_if(players, [&](Player* player) {
        // The owner is never warned of his own march. Allies of the owner are left out only if it
        // is hostile, as aid is meant to be seen by them.
        return player == &march.owner() || (march.isHostile && areAllied(*player, march.owner()));
    });
    return players;
}

void setWatchers(const March& march, const std::vector<Player*>& players) {
    auto& all = march.owner().world.state<Sightings>().watchers;
    // Taking the old entry out first means that a march without watchers leaves none behind.
    if (const auto before = all.extract(march.id))
        for (Player* player : before.mapped())
            if (!std::ranges::count(players, player)) player->state<Watchtower>().lose(march.id);
    if (!players.empty()) all[march.id] = players;
    // Those who saw it before are told again, which is how changes reach them.
    for (Player* player : players) player->state<Watchtower>().sight(march);
}

// Works on a copy, so the troop itself stays whole. Below COUNTS the kinds of soldier stay visible
// with a number of 0.
pt_troop_data seenFrom(int level, const Troop& troop) {
    pt_troop_data seen = troop.describe();
    if (level < COUNTS)
        for (pt_troop_army_data& kind : seen.army_list) kind.num = 0;
    for (pt_troop_hero_data& hero : seen.hero_list) {
        if (level < HERO_LEVELS) hero.lvl = hero.step = 0;
        if (level < SKILLS) hero.skill.clear();
    }
    return seen;
}

// Counts only the skills left in what is seen, so a tower below SKILLS gets an empty list. Skills
// without a row are passed over.
std::vector<pt_attr32> countSkills(World& world, const pt_troop_data& troop) {
    std::map<int, int> byKind;
    for (const pt_troop_hero_data& hero : troop.hero_list)
        for (const pt_hero_skill_data& skill : hero.skill)
            if (const HeroSkillRow* row = content(world).getConfig<HeroSkillRow>().find(skill.skill_id))
                ++byKind[row->skill_type];
    std::vector<pt_attr32> counts;
    for (const auto& [kind, count] : byKind) counts.push_back({kind, count});
    return counts;
}

void addTroops(pt_military_info& info, const March& march, int level) {
    World& world = march.owner().world;
    std::int64_t soldiers = 0;
    for (const March* member : world.state<Marches>().rallyOf(const_cast<March&>(march))) {
        // A member still on his way to the leader is not yet part of the force. The march itself
        // always counts, though it may be outbound.
        if (member != &march && member->isOutbound()) continue;
        const std::int64_t his = countOf(member->troop.soldiers);
        const pt_troop_data seen = seenFrom(level, member->troop);
        const King& king = member->owner().state<King>();
        soldiers += his;
        if (member == &march)
            info.troops_list.push_back(seen);
        else
            info.team_member_list.push_back({seen.player_name, king.get(KING_HEAD), king.get(KING_MAINCITY_LEVEL),
                                             level >= COUNTS ? his : 0, seen.hero_list, seen.army_list});
    }

    info.soldier_num = soldiers;
    // The one added is the march itself, which stands in troops_list and not among the members.
    info.member_num = std::ssize(info.team_member_list) + 1;
    // Relies on rallyOf having listed the march itself; otherwise front() would have nothing to
    // read.
    info.skill_list = countSkills(world, info.troops_list.front());
    // Open ground leaves out the bonuses that depend on where the fight takes place.
    if (level >= SCIENCES)
        for (const auto& [attribute, value] : march.troop.fightBonuses(Ground::Open))
            info.science_list.push_back({attribute, value});
}

}  // namespace

pt_military_info Watchtower::describe(const March& march) const {
    // A march that is not hostile is shown at level SKILLS, however low the player's tower is.
    const int level = march.isHostile ? _player.state<City>().highest(BUILD_TYPE::BeaconTower) : SKILLS;
    const King& king = march.owner().state<King>();
    pt_military_info info{.march_id = march.id,
                          .march_type = march.type,
                          .guild_name = march.owner().state<Allegiance>().tag,
                          .player_name = march.owner().name,
                          .city_lvl = level >= CITY_LEVEL ? king.get(KING_MAINCITY_LEVEL) : 0,
                          .city_x = level >= CITY_PLACE ? march.origin.x : 0,
                          .city_y = level >= CITY_PLACE ? march.origin.y : 0,
                          .target_x = march.site.tile.x,
                          .target_y = march.site.tile.y,
                          .start_time = march.start,
                          .end_time = march.end,
                          .target_build_type = march.site.type,
                          .target_build_sub_type = march.site.subType,
                          .player_icon = king.get(KING_HEAD),
                          .ignore = _isIgnored.at(march.id) ? 1 : 0};
    // A scout carries no troop to describe, so his march is shown without one.
    if (level >= TROOPS && march.type != MARCH_TYPE::SPY) addTroops(info, march, level);
    return info;
}

void Watchtower::sight(const March& march) {
    // The entry must exist before describe, whose at() throws without it. If the march was already
    // in sight, try_emplace leaves its ignored flag as it was.
    _isIgnored.try_emplace(march.id, false);
    if (_player.isOnline()) _player.send(SC_MILITARY_INFO_UPDATE{describe(march)});
}

void Watchtower::lose(Id64 march) {
    // Only a march that was in sight is reported as gone.
    if (_isIgnored.erase(march)) _player.send(SC_MILITARY_INFO_DELETE{{march}});
}

void Watchtower::ignore(Id64 march) {
    // Without the check, [] would add a march that was never sighted, and tellAll would then look
    // for it.
    if (_isIgnored.contains(march)) _isIgnored[march] = true;
}

void Watchtower::tellAll() const {
    SC_MILITARY_LIST list;
    // Every march in the map must still be known to Marches, as the result of find is used
    // unchecked. The listener for ended marches removes them.
    for (const auto& [id, isIgnored] : _isIgnored)
        list.military_list.push_back(describe(*_player.world.state<Marches>().find(id)));
    _player.send(list);
}

void watchMarches(World& world) {
    // One listener serves new targets, returns and speed-ups alike, because the watchers are
    // always worked out from the march as it now is.
    world.listen([](const Deed::MarchChanged& deed) { setWatchers(deed.march, watchersOf(deed.march)); });
    world.listen([](const Deed::MarchEnded& deed) { setWatchers(deed.march, {}); });
}

KEPT(Player, Watchtower)

KEPT(World, Sightings)

}  // namespace corvanth
