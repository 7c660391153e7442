/*
 * Keeps what each source gives and adds only the differences to the king's attributes, which hold
 * the sums. Both are saved, so they must stay in step.
 */
#include "server/features/king/Bonuses.h"

#include <algorithm>

#include "config/rules/WorkCost.h"
#include "server/Deeds.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/World.h"
#include "server/features/king/King.h"

namespace corvanth {

void Bonuses::set(BonusSource source, List list) {
    List changes = list;
    // Old {A: 500, B: 200} and new {A: 700} leave A +200 and B -200, so what the source no longer
    // gives is taken back.
    for (const auto& [attribute, before] : std::exchange(_lists[source], std::move(list))) changes[attribute] -= before;
    std::erase_if(changes, [](const auto& change) { return change.second == 0; });
    for (const auto& [attribute, change] : changes) _player.state<King>().add(attribute, change);
    // Announced in a second loop, so that listeners find all the sums up to date.
    for (const auto& [attribute, change] : changes) _player.world.announce(Deed::BonusChanged{_player, attribute});
}

std::int64_t Bonuses::get(int attribute) const { return _player.state<King>().get(attribute); }

std::int64_t Bonuses::from(BonusSource source, int attribute) const {
    const auto list = _lists.find(source);
    return list == _lists.end() ? 0 : valueIn(list->second, attribute);
}

std::int64_t Bonuses::raise(std::int64_t amount, int attribute) const {
    // 1000 at a rate of 500 gives 1050; a rate below -WHOLE counts as nothing, not as a negative
    // amount.
    return amount * std::max<std::int64_t>(WHOLE + get(attribute), 0) / WHOLE;
}

std::int64_t Bonuses::reduce(std::int64_t cost, int attribute) const {
    return cost * std::max<std::int64_t>(WHOLE - get(attribute), 0) / WHOLE;
}

int Bonuses::hastened(std::int64_t seconds, std::int64_t rate) { return fitted(corvanth::hastened(seconds, rate)); }

KEPT(Player, Bonuses)

}  // namespace corvanth
