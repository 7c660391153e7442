/*
 * Runs timed buffs, at most one to a family, each with a clock entry that ends it. Starting one
 * either renews the same buff or drops the family's other one, and then sets the new end. Dropping
 * leaves the bonuses as they are, so callers follow it with `changed`, which rebuilds them and
 * announces the family.
 */
#include "server/features/buff/Buffs.h"

#include <algorithm>

#include "protocol/BuffProtocol.h"
#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/king/Bonuses.h"

namespace corvanth {
namespace {

constexpr std::int64_t LONGEST = 365 * Calendar::DAY;

pt_buff_data describe(const Buffs::Buff& buff) {
    return {buff.row->key, buff.row->fid, buff.count, buff.start, buff.end};
}

}  // namespace

void Buffs::start(int buff) { start(buff, content(_player.world).getConfig<BuffRow>(buff).duration); }

void Buffs::start(int buff, std::int64_t seconds) {
    const BuffRow& row = content(_player.world).getConfig<BuffRow>(buff);
    WorldClock& clock = _player.world.clock;
    const Buff* running = find(row.fid);
    const bool isRenewed = running && running->row == &row;  // no removal: it might be heard after the renewal
    // With max_overlying 3, a fourth start stays at 3 and only renews the time. A limit of 0
    // counts as 1.
    const int count = isRenewed ? std::min(running->count + 1, std::max(row.max_overlying, 1)) : 1;
    if (isRenewed)
        clock.cancel(running->ending);
    else
        drop(row.fid);
    // Clamped before narrowing to int, and a duration of 0 or less lasts one second.
    const int endTime = clock.seconds() + static_cast<int>(std::clamp<std::int64_t>(seconds, 1, LONGEST));
    _buffs[row.fid] = {&row, count, clock.seconds(), endTime, clock.at(endTime, errand<&Buffs::end>(_player, row.fid))};
    _player.send(SC_BUFF_UPDATE{{describe(_buffs[row.fid])}});
    changed(row.fid);
}

void Buffs::end(int family) {
    if (!has(family)) return;
    drop(family);
    changed(family);
}

const Buffs::Buff* Buffs::find(int family) const { return has(family) ? &_buffs.at(family) : nullptr; }

void Buffs::drop(int family) {
    // extract keeps the removed entry alive, so its clock entry and row can still be read below.
    const auto dropped = _buffs.extract(family);
    if (!dropped) return;
    _player.world.clock.cancel(dropped.mapped().ending);
    _player.send(SC_BUFF_REMOVE{{dropped.mapped().row->key}});
}

void Buffs::changed(int family) {
    Bonuses::List bonuses;
    // Summed afresh from all running buffs: a value of 5 stacked 3 times gives 15.
    for (const auto& [fid, buff] : _buffs)
        for (const BuffValue& value : buff.row->value) bonuses[value.type] += std::int64_t{value.value} * buff.count;
    _player.state<Bonuses>().set(BonusSource::Buffs, std::move(bonuses));
    _player.world.announce(Deed::BuffChanged{_player, family});
}

void Buffs::tellAll() const {
    SC_BUFF_LIST list;
    for (const auto& [family, buff] : _buffs) list.buff_list.push_back(describe(buff));
    _player.send(list);
}

KEPT(Player, Buffs)

}  // namespace corvanth
