/*
 * Keeps an alliance's building on the map and puts the troops in it to work. Its value is not
 * counted up step by step: it is stored with a moment and a rate, and worked out from them when
 * asked for. Whenever troops come, leave or change, `replan` fixes the value so far, gives the
 * troops their task and sets an alarm for its end. The alarm finishes the building or tells its
 * kind that the value has run out. Each plan ends in `refresh`, which tells clients only of
 * differences.
 */
#include "server/features/territory/GuildBuilding.h"

#include <algorithm>
#include <cmath>

#include "protocol/WorldProtocol.h"
#include "server/Content.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/features/guild/Guild.h"
#include "server/features/king/Allegiance.h"
#include "server/features/march/Marches.h"
#include "server/features/march/Orders.h"
#include "server/features/realm/Realm.h"
#include "server/features/realm/RealmTexts.h"
#include "server/features/territory/Territory.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// A troop of 1000 soldiers does 2 + 5 = 7 a second. The fixed part makes two small troops faster
// than one with as many soldiers.
constexpr double WORK_OF_A_TROOP = 2, WORK_OF_A_SOLDIER = 0.005;  // a second

pt_guild_build_troop_data describeTroop(const March& march) {
    Player& owner = march.owner();
    const Guild* his = guildOf(owner);
    return {.march_id = march.id,
            .owner_id = owner.id,
            .owner_name = owner.name,
            .owner_head = owner.state<King>().get(KING_HEAD),
            .create_time = march.created,
            .state = march.state,
            .master_id = his ? his->master().id : Id64{},
            .guild_name = owner.state<Allegiance>().tag,
            .troops_list = {march.troop.describe()}};
}

}  // namespace

GuildBuilding::GuildBuilding(World& world, TilePos tile, Guild& guild, const GuildBuildRow& row)
    : MapObject(world, tile, row.range), guild(guild), row(row), _value(row.initial_value) {}

// How it looks

bool GuildBuilding::belongsTo(const Player& player) const { return guild.find(player.id); }

// Compares the object itself and not just the id. Off the map, `replan` and `refresh` do nothing.
bool GuildBuilding::isOnMap() const { return world.state<Realm>().find(id()) == this; }

std::string GuildBuilding::name() const {
    return isFortress() ? guild.fortressName(row.key) : content(world).text(row.name);
}

Site GuildBuilding::site() const {
    return {.tile = tile,
            .type = World_SCENE_OBJ_TYPE::ALLIANCE_BUILD_TYPE,
            .subType = row.subtype,
            .tid = row.key,
            .level = 1,
            .guild = guild.id,
            .guildTag = guild.tag(),
            .name = name()};
}

int GuildBuilding::state() const {
    if (_isBuilt) return GUILD_BUILD_STATE::FINISHED;
    return garrison().empty() ? GUILD_BUILD_STATE::UNFINISHED : GUILD_BUILD_STATE::BUILDING;
}

int GuildBuilding::status() const {
    using namespace MANOR_STATUS;
    // By GUILD_BUILD_STATE
    constexpr Status STATUS[] = {UNFINISHED, WORKING,          IDLE,      GATHERED, IDLE,
                                 STORING,    UNDER_DEMOLITION, REPAIRING, DAMAGED};
    // The state is the index into the table, so each state needs its entry there, in the same
    // order.
    const Status status = STATUS[state()];
    return status == IDLE && !garrison().empty() ? GARRISONED : status;
}

pt_map_guild_build_info GuildBuilding::describe() const {
    pt_map_guild_build_info info{.id = id(),
                                 .x = tile.x,
                                 .y = tile.y,
                                 .tid = row.key,
                                 .build_state = state(),
                                 .guild_id = guild.id,
                                 .guild_title = guild.tag(),
                                 .build_name = name()};
    // One defending troop is enough to set the state. The alliance shown is that of the last troop
    // in the list, as each one overwrites it.
    for (const March* march : garrison()) {
        if (march->state == MARCH_STATE::DEFEND) info.state = 1;
        info.garrison_guild_id = march->owner().state<Allegiance>().guild;
        info.garrison_player_list.push_back(march->owner().id);
    }
    return info;
}

void GuildBuilding::addTo(SC_WORLD_MAP_INFO& area) const { area.map_guild_build_list.push_back(describe()); }

void GuildBuilding::tellDetails(Player& player) const { player.send(SC_GET_GUILD_BUILD_INFO{row.key, values(player)}); }

pt_guild_build_data GuildBuilding::describeEntry() const {
    return {row.key, name(), tile.x, tile.y, fitted(listedValue()), status(), 1};
}

// Who is inside is known to its alliance, and to that of those who hold it. Others have to send scouts.
SC_GUILD_BUILD_TROOPS GuildBuilding::describeInside(Player& viewer) const {
    SC_GUILD_BUILD_TROOPS inside{.tid = row.key, .info_list = values(viewer)};
    const bool isMember = belongsTo(viewer);
    for (const March* march : visitors()) {
        const bool isOurs = &march->owner() == &viewer || areAllied(march->owner(), viewer);
        const bool joins = march->type == MARCH_TYPE::GUILD_BUILD;
        // Of the troops still on their way, only members learn, and only of those that come to
        // join; an approaching attack is not listed.
        if (march->isStaying() ? isMember || isOurs : isMember && joins)
            inside.troop_list.push_back(describeTroop(*march));
    }
    if (isMember) inside.store_list = stores();
    return inside;
}

void GuildBuilding::refresh() {
    // Being on the map is tested first, so a building that is not there yet does not count as
    // told.
    if (!isOnMap() || !_told.isNews(SC_UPDATE_MAP_GUILD_BUILD_INFO{describe()})) return;
    changed();
    guild.state<Territory>().tellList(row.type);
}

// Who may come

// Troops on their way have their room too.
MapObject::Room GuildBuilding::aidRoom() const {
    Room room{0, CAPACITY};
    for (const March* march : visitors())
        if (march->type == MARCH_TYPE::GUILD_BUILD) room.taken += countOf(march->troop.soldiers);
    return room;
}

void GuildBuilding::checkMarch(const March& march) const {
    refuseUnless(march.type == MARCH_TYPE::GUILD_BUILD, REALM_TEXT::TARGET_GONE);
    refuseUnless(belongsTo(march.owner()), REALM_TEXT::ALLIES_ONLY);
    // The march itself must not be among the visitors yet, or it would be refused as the second
    // one of its owner.
    for (const March* other : visitors())
        refuseUnless(goesUnarmed(other->type) || &other->owner() != &march.owner(), REALM_TEXT::ALREADY_SENT);
    // With 290,000 soldiers there or on their way, 10,000 may still come; 12,000 are refused and
    // told that number. An overfull building gives 0, not a negative room.
    const std::int64_t room = std::max<std::int64_t>(CAPACITY - aidRoom().taken, 0);
    if (countOf(march.troop.soldiers) > room) throw Refusal{REALM_TEXT::TOO_MANY_SOLDIERS, {std::to_string(room)}};
}

bool GuildBuilding::mayStay(const March& march) const { return belongsTo(march.owner()); }

void GuildBuilding::receive(March& march) { admit(march); }

// The plan tells everybody of its state.
void GuildBuilding::admit(March& march) {
    // The time so far is settled before the march changes its state, so that a kind which reckons
    // by its troops does so without the newcomer.
    account();
    march.state = MARCH_STATE::ARRIVE;
    march.start = world.clock.seconds();
    replan();
}

void GuildBuilding::onMarchLeaves(March&) { replan(); }

void GuildBuilding::sendHome(const std::vector<March*>& troops) const {
    for (March* march : troops) world.state<Marches>().sendHome(*march);
}

// What they do here

double GuildBuilding::exactValue() const {
    // From 100 at 7 a second, 10 seconds later it is 170. The limits matter because an alarm may
    // ring a little after the goal is reached.
    return std::clamp(_value + _rate * (world.clock.now() - _since), 0., 1. * row.total_value);
}

// Rounded up, so that it shows 0 only when nothing at all is left.
int GuildBuilding::value() const { return static_cast<int>(std::ceil(exactValue())); }

// The rate is negative while foes wear the building down, but clients get its size only.
pt_attr GuildBuilding::buildRate() const { return rateOf(BUILD_INFO_TYPE::BUILD_RATE, std::abs(_rate)); }

// Called for a building that is raised at once and whenever work upwards ends, also after repairs.
// So only the first time sets the date and moves the borders. The rate has to be 0 before
// `replan`, which works out the value from it again.
void GuildBuilding::finish() {
    _value = row.total_value;
    _rate = 0;
    const bool isNew = !std::exchange(_isBuilt, true);
    if (isNew) _builtAt = world.clock.now();
    replan();
    if (isNew && isFortress()) guild.state<Territory>().onBordersMoved();
}

// Troops that the plan sends home do not start another.
void GuildBuilding::replan() {
    // The map is tested first; otherwise a building off the map would keep the flag set and never
    // plan again. A nested call returns without effect and is not made up for later.
    if (!isOnMap() || std::exchange(_isPlanning, true)) return;
    // These two still need the old moment and rate, so they come before both are reset.
    account();
    _value = exactValue();
    _since = world.clock.now();
    _rate = _workEnd = 0;
    stopAlarm();
    // Foes in an unfinished building must not raise it, so they go to `employ` like the troops in
    // a finished one.
    if (_isBuilt || isHeldByFoes())
        employ(garrison());
    else
        work(garrison(), MARCH_STATE::BUILDING, +1);
    _isPlanning = false;
    refresh();
}

void GuildBuilding::employ(const std::vector<March*>& troops) {
    // Those already on guard are left as they are, so a new plan does not give them a new start.
    for (March* march : troops)
        if (march->state != MARCH_STATE::DEFEND)
            world.state<Marches>().stay(*march, MARCH_STATE::DEFEND, world.clock.seconds());
}

// They raise its value to the full, or wear it down to nothing.
void GuildBuilding::work(const std::vector<March*>& troops, int marchState, int direction) {
    // Without troops the rate stays 0, no alarm is set and the value stands still.
    if (troops.empty()) return;
    for (const March* march : troops)
        _rate += direction * (WORK_OF_A_TROOP + WORK_OF_A_SOLDIER * countOf(march->troop.soldiers));
    const double goal = direction > 0 ? row.total_value : 0;
    // From 300 to 1000 with two troops of 1000 soldiers takes 700 / 14 = 50 seconds. Downwards
    // both difference and rate are negative, so the time is positive again. Each troop adds at
    // least 2, so there is no division by zero, and rounding up keeps the alarm from ringing too
    // early.
    _workEnd = static_cast<int>(std::ceil(_since + (goal - _value) / _rate));
    for (March* march : troops) world.state<Marches>().stay(*march, marchState, _workEnd);
    setAlarm(_workEnd, errand<&GuildBuilding::onWorkEnds>(*this, direction));
}

void GuildBuilding::onWorkEnds(int direction) { direction > 0 ? finish() : onValueRunsOut(); }

}  // namespace corvanth
