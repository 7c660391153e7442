/*
 * Holds a player's tallies and works out his time online from the clock. Past sessions lie in
 * _onlineBefore, and the running one counts from _onlineSince.
 */
#include "server/features/rank/Tallies.h"

#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/World.h"

namespace corvanth {

using namespace RankDefine;

Tallies::Tallies(Player& player) : _player(player), _firstDay(player.world.calendar.day()) {}

std::int64_t Tallies::get(Measure measure) const {
    constexpr int MINUTE = 60;
    // The first day counts as 1, so 300 minutes by the third day make an average of 100.
    const int days = _player.world.calendar.day() - _firstDay + 1;
    if (measure == TODAY_ONLINE) return static_cast<int>((secondsOnline() - _onlineAtMidnight) / MINUTE);
    if (measure == AVERAGE_ONLINE) return static_cast<int>(secondsOnline() / MINUTE / std::max(days, 1));
    return valueIn(_values, measure);
}

double Tallies::secondsOnline() const {
    return _onlineBefore + (_onlineSince ? _player.world.clock.now() - *_onlineSince : 0);
}

void Tallies::setOnline(bool isOnline) {
    // The running session is added up before its start is replaced, or it would be lost.
    _onlineBefore = secondsOnline();
    _onlineSince = isOnline ? std::optional(_player.world.clock.now()) : std::nullopt;
}

void Tallies::newDay() {
    for (const Measure daily :
         {TODAY_KILL_ENEMY, TODAY_FIGHT_LOSS, TODAY_RESOURCE_GET, TODAY_RESOURCE_LOSS, SCIENCE_DONATE_DAY})
        _values.erase(daily);
    // Today's time is measured from this mark, and the total goes on.
    _onlineAtMidnight = secondsOnline();
}

KEPT(Player, Tallies)

}  // namespace corvanth
