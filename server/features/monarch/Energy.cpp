/*
 * Gives back energy by one timer at a time: watch sets it, regain adds a point and calls watch
 * again, until MAX_ENERGY is reached.
 */
#include "server/features/monarch/Energy.h"

#include <algorithm>

#include "config/Params.h"
#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/king/Bonuses.h"
#include "server/features/king/King.h"

namespace corvanth {
namespace {

constexpr int TEXT_TOO_MUCH = 520026;

}  // namespace

void Energy::gain(int points) {
    King& king = _player.state<King>();
    const std::int64_t cap = systemParam(_player.world, Params::ENERGY_CAP), energy = king.get(KING_ENERGY);
    // Gains may pass MAX_ENERGY up to ENERGY_CAP; only recovery stops at the former.
    if (energy + points > cap) throw Refusal{TEXT_TOO_MUCH, {std::to_string(cap)}};
    king.set(KING_ENERGY, energy + points);
    watch();
}

void Energy::watch() {
    const ConfigManager& tables = content(_player.world);
    WorldClock& clock = _player.world.clock;
    King& king = _player.state<King>();
    const std::int64_t most = tables.getSystemParam(Params::MAX_ENERGY), missing = most - king.get(KING_ENERGY);
    if (missing <= 0) {
        if (std::exchange(_nextAt, std::nullopt)) clock.cancel(_next);
        return;
    }
    const std::int64_t plain = tables.getSystemParam(Params::ENERGY_SECONDS);
    // A bonus of half of WHOLE shortens 360 seconds to 240.
    const int seconds = static_cast<int>(plain * Bonuses::WHOLE / (Bonuses::WHOLE + king.get(KING_MANUAL_RECOVER)));
    // A point already under way keeps its time, so a new pace starts with the one after.
    if (!_nextAt) {
        _nextAt = clock.seconds() + seconds;
        _next = clock.at(*_nextAt, errand<&Energy::regain>(_player));
    }
    // With 3 points missing, 240 seconds each and the next due in 100, it is full in 100 + 2 * 240
    // = 580.
    king.set(KING_MANUAL_FULL_TIME, *_nextAt + (missing - 1) * seconds);
}

void Energy::regain() {
    // Must be cleared first, or watch would take the spent timer for a running one.
    _nextAt.reset();
    King& king = _player.state<King>();
    if (king.get(KING_ENERGY) < systemParam(_player.world, Params::MAX_ENERGY)) king.add(KING_ENERGY, 1);
    watch();
}

KEPT(Player, Energy)

}  // namespace corvanth
