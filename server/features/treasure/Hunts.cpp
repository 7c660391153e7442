/*
 * Runs treasure hunts from the opening of a map to its reward. start() plants a target near the
 * player's city and keeps a Hunt, which a won battle or enough time at a field finishes and which
 * expire() closes when its time is up. Player and item together name a hunt, so delayed errands
 * look it up again and do nothing if it has gone. finish() and end() destroy the Hunt they are
 * given, so callers must not use it afterwards.
 */
#include "server/features/treasure/Hunts.h"

#include <algorithm>

#include "config/defines/ItemDefine.h"
#include "config/rows/TreasureMapRows.h"
#include "protocol/TreasureMapProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/features/bag/Bag.h"
#include "server/features/bag/Trade.h"
#include "server/features/march/March.h"
#include "server/features/realm/Field.h"
#include "server/features/realm/PlayerCity.h"
#include "server/features/realm/Wilds.h"
#include "server/features/treasure/TreasureFound.h"

namespace corvanth {
namespace {

using namespace TreasureMapDefine;

constexpr int TEXT_STARTED_ALREADY = 517001, TEXT_NO_ROOM = 517003;
constexpr int REACH = 6;  // tiles from the city

SC_TREASURE_MAP_INFO describe(const TreasureMapRow& row) {
    return {.floor = row.key,
            .type = row.type,
            .sub_type = row.sub_type,
            .need_duration = row.need_duration,
            .task_duration = row.task_duration};
}

}  // namespace

void Hunts::look(Player& player, int item) {
    const TreasureMapRow& row = rowOfMap(player, item);
    // Noted before tell(), which stays silent about any map but the one last looked at.
    _lookedAt[player.id] = item;
    const Hunt* hunt = find(player, item);
    hunt ? tell(*hunt) : player.send(describe(row));
}

void Hunts::start(Player& player, int item) {
    const TreasureMapRow& row = rowOfMap(player, item);
    refuseUnless(!find(player, item), TEXT_STARTED_ALREADY);
    // Planting changes the world, so it waits until the item is known to be a map without a hunt.
    const std::optional<TilePos> tile = plant(player, row);
    refuseUnless(tile.has_value(), TEXT_NO_ROOM);
    const int end = _world.clock.seconds() + row.task_duration;
    Hunt& hunt = _hunts.emplace_back(Hunt{&player, item, &row, *tile});
    hunt.expiry = _world.clock.at(end, errand<&Hunts::expire>(_world, player, item));
    // The map stays in the bag, set apart until the hunt's time is up, and end() drops it. It is
    // announced as used already now.
    player.state<Bag>().setApart(item, end);
    _world.announce(Deed::ItemUsed{player, row.map.id, 1});
    look(player, item);
}

const TreasureMapRow& Hunts::rowOfMap(Player& player, int item) const {
    const int kind = player.state<Bag>().kindOf(item);
    for (const TreasureMapRow& row : content(_world).getConfig<TreasureMapRow>())
        if (row.map == kind) return row;
    throw Refusal{REFUSED::NO_ITEMS};
}

Hunts::Hunt* Hunts::find(const Player& player, int item) {
    for (Hunt& hunt : _hunts)
        if (hunt.player == &player && hunt.item == item) return &hunt;
    return nullptr;
}

// The monster is never of a level that the player may not attack yet.
std::optional<TilePos> Hunts::plant(Player& player, const TreasureMapRow& row) {
    Wilds& wilds = _world.state<Wilds>();
    const TilePos home = cityOf(player).tile;
    if (row.type == GATHER) {
        const std::optional<TilePos> room = wilds.findRoom(home, REACH, 1);
        if (room) _world.state<Realm>().add<Field>(*room, static_cast<MoneyType>(row.sub_type), row.level);
        return room;
    }
    // Starts at the lower of the two levels and goes down until a monster finds a place: a row of
    // level 8 and a player's limit of 5 try 5, 4, 3, 2 and 1.
    const auto highest = std::min<std::int64_t>(row.level, player.state<King>().get(KING_MONSTER_MAX_LV));
    for (int level = static_cast<int>(highest); level > 0; --level)
        if (const MapObject* monster = wilds.plantNear(home, SceneDefine::Search_Type::MONSTER, level))
            return monster->tile;
    return {};
}

void Hunts::onMonsterBeaten(Player& player, const Site& site) {
    // Must return at once, because finish() takes the hunt out of the list being gone through. One
    // victory thus finishes one hunt at most.
    for (Hunt& hunt : _hunts)
        if (hunt.player == &player && hunt.tile == site.tile && hunt.row->type == KILL_MONSTER) return finish(hunt);
}

void Hunts::onMarchChanged(const March& march) {
    if (!march.isStaying()) return leaveField(march);
    for (Hunt& hunt : _hunts) {
        // A hunt that has a gatherer keeps it, so a second troop on the same tile does not restart
        // the count.
        if (hunt.player != &march.owner() || hunt.tile != march.site.tile || hunt.gatherer) continue;
        hunt.gatherer = march.id;
        hunt.since = _world.clock.seconds();
        tell(hunt);
    }
}

void Hunts::onMarchEnded(const March& march) { leaveField(march); }

// The time of several stays adds up. The troop takes the treasure with it when it leaves.
void Hunts::leaveField(const March& march) {
    const auto hunt = std::ranges::find(_hunts, march.id, &Hunt::gatherer);
    if (hunt == _hunts.end()) return;
    // Booked before the gatherer is cleared, since the running stay counts only while one is set.
    // With 600 seconds needed, stays of 200 and 250 make 450 and the hunt goes on; 150 more finish
    // it.
    hunt->gathered = secondsGathered(*hunt);
    hunt->gatherer = {};
    hunt->gathered < hunt->row->need_duration ? tell(*hunt) : finish(*hunt);
}

int Hunts::secondsGathered(const Hunt& hunt) const {
    const int staying = hunt.gatherer ? _world.clock.seconds() - hunt.since : 0;
    // The cap lets expire() test for a full count with ==.
    return std::min(hunt.gathered + staying, hunt.row->need_duration);
}

// Later, since a field that the hunter himself has emptied may yet finish his hunt.
void Hunts::onPlaceLost(const MapObject& object, const Player* taker) {
    for (const Hunt& hunt : _hunts)
        if (hunt.tile == object.tile && hunt.player != taker)
            _world.clock.after(0, errand<&Hunts::move>(_world, *hunt.player, hunt.item));
}

void Hunts::move(Player& player, int item) {
    Hunt* hunt = find(player, item);
    if (!hunt) return;
    // If nothing can be planted, the hunt keeps its old tile.
    hunt->tile = plant(player, *hunt->row).value_or(hunt->tile);
    tell(*hunt);
}

void Hunts::expire(Player& player, int item) {
    Hunt* hunt = find(player, item);
    if (!hunt) return;
    // A troop still at the field may have stayed long enough without having left, and that counts:
    // 600 of 600 seconds earn the reward, 599 do not.
    const bool isEarned = hunt->row->type == GATHER && secondsGathered(*hunt) == hunt->row->need_duration;
    isEarned ? finish(*hunt) : end(*hunt);
}

void Hunts::finish(Hunt& hunt) {
    Player& player = *hunt.player;
    const TreasureMapRow& row = *hunt.row;
    // Player and row were taken out above because this destroys the hunt. It comes before the
    // award, so that nothing the award sets off can find the hunt again.
    end(hunt);
    award(player, row.box ? Awards{{row.box, 1}} : row.awards, SOURCE_TREASURE_MAP);
    _world.announce(Deed::TreasureFound{player, row.key});
}

void Hunts::end(Hunt& hunt) {
    _world.clock.cancel(hunt.expiry);
    hunt.player->state<Bag>().drop(hunt.item);
    // Compared by address, as the list may hold several hunts of the same player.
    _hunts.remove_if([ended = &hunt](const Hunt& other) { return &other == ended; });
}

void Hunts::tell(const Hunt& hunt) const {
    // at() throws for a player who has never looked at a map. start() sees to that by ending with
    // look().
    if (_lookedAt.at(hunt.player->id) != hunt.item) return;
    SC_TREASURE_MAP_INFO info = describe(*hunt.row);
    info.is_open = 1;
    info.pos_x = hunt.tile.x;
    info.pos_y = hunt.tile.y;
    info.finished_duration = secondsGathered(hunt);
    info.task_state = hunt.gatherer ? 1 : 0;
    hunt.player->send(info);
}

KEPT(World, Hunts)

}  // namespace corvanth
