/*
 * Keeps an alliance's battle records, newest in front, and hands them out in pages. add either
 * raises the count of the front record or puts a new one before it with the next id, so ids fall
 * from front to back, which pageBefore relies on.
 */
#include "server/features/war/WarRecords.h"

#include "server/Saving.h"
#include "server/World.h"
#include "server/features/guild/Guild.h"
#include "server/features/king/Allegiance.h"
#include "server/features/king/King.h"

namespace corvanth {
namespace {

constexpr int YES = 1, NO = 2;

}  // namespace

void WarRecords::add(Player& member, Player& enemy, bool hasAttacked, bool hasWon) {
    const int now = member.world.clock.seconds();
    const Kind kind{member.id, enemy.id, hasAttacked, hasWon};
    // The kind is replaced whether it matches or not. The hour runs from the latest repeat: equal
    // battles at minutes 0, 50 and 100 become one record with a count of 3.
    if (std::exchange(_lastKind, kind) == kind && now - _records.front().battle_time < Calendar::HOUR) {
        _records.front().count = _records.front().count + 1;
        _records.front().battle_time = now;
        return;
    }
    _records.push_front({.id = ++_lastId,
                         .we_name = member.name,
                         .we_head_id = member.state<King>().get(KING_HEAD),
                         .enemy_name = enemy.name,
                         .enemy_guild_title = enemy.state<Allegiance>().tag,
                         .enemy_head_id = enemy.state<King>().get(KING_HEAD),
                         .battle_state = hasAttacked ? YES : NO,
                         .result_state = hasWon ? YES : NO,
                         .battle_time = now,
                         .count = 1});
    if (_records.size() > MOST) _records.pop_back();
}

// With ids 1 to 45, NEWEST gives 45 to 26, and asking again with 26 gives 25 to 6.
std::vector<pt_guild_war_record_data> WarRecords::pageBefore(int id) const {
    std::vector<pt_guild_war_record_data> page;
    for (const pt_guild_war_record_data& record : _records)
        if (record.id < id && page.size() < PAGE) page.push_back(record);
    return page;
}

KEPT(Guild, WarRecords)

}  // namespace corvanth
