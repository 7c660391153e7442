/*
 * A burning wall is not ticked: the loss is kept as of one moment together with a rate, and lost()
 * works out the present value when asked. Before the fire's end or its pace changes, countFire
 * must move that moment to now, or seconds already burnt would be reckoned by the new terms.
 * Changes end in refresh, which sets the pace, shows the wall and books one clock entry for what
 * comes first, the wall's fall or the fire's end.
 */
#include "server/features/wall/Wall.h"

#include "config/Params.h"
#include "config/defines/BuffDefine.h"
#include "protocol/MainCityProtocol.h"
#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/buff/Buffs.h"
#include "server/features/city/City.h"
#include "server/features/king/Bonuses.h"

namespace corvanth {
namespace {

constexpr int FIRE_BUFF = 13001;
constexpr int TEXT_WALL_WHOLE = 505310, TEXT_REPAIR_LATER = 505311, TEXT_NO_FIRE = 505312;

const BuffRow& fireBuff(Player& player) { return content(player.world).getConfig<BuffRow>(FIRE_BUFF); }

}  // namespace

int Wall::most() const { return static_cast<int>(_player.state<Bonuses>().get(KING_CITY_DEFENSE)); }

// With 100 lost at second 1000, half a point burning each second and the end at 1600, second 1200
// gives 200, and any time from 1600 on gives 400. Without a fire the end is 0, the span turns
// negative and counts as none.
double Wall::lost() const {
    return _lost + _burnRate * std::max(std::min(_player.world.clock.seconds(), _fireEnd) - _countedAt, 0);
}

// Rounded up, so that a wall with half a point left still stands at 1 and reads 0 only when all is
// gone.
int Wall::durability() const { return std::max(static_cast<int>(std::ceil(most() - lost())), 0); }

// Calling it twice within a second adds nothing, so callers need not care whether another has done
// it.
void Wall::countFire() {
    _lost = lost();
    _countedAt = _player.world.clock.seconds();
}

void Wall::damage(int amount) {
    // The fire need not be counted first, as its loss is simply added on top by refresh.
    _lost += std::max(amount, 0);
    refresh();
}

void Wall::setOnFire() {
    // Takes in what an earlier fire has burnt before its end is overwritten, and makes _countedAt
    // the present second for the next line.
    countFire();
    _fireEnd = _countedAt + fireBuff(_player).duration;
    refresh();
}

void Wall::putOut() {
    // This also ends the circle with refresh, which calls putOut for a city without a wall.
    if (!isBurning()) return;
    countFire();
    _fireEnd = 0;
    // Needed here because show() passes on only a fire that burns, never its end.
    showFire();
    refresh();
}

void Wall::repair() {
    refuseUnless(durability() < most(), TEXT_WALL_WHOLE);
    refuseUnless(_nextRepair <= _player.world.clock.seconds(), TEXT_REPAIR_LATER);
    countFire();
    // The share is of the full strength, not of the loss, and never gives back more than was lost.
    // A fire goes on burning.
    _lost = std::max(_lost - 1. * most() * systemParam(_player.world, Params::WALL_REPAIR_SHARE) / Bonuses::WHOLE, 0.);
    _nextRepair = _countedAt + systemParam(_player.world, Params::WALL_REPAIR_SECONDS);
    refresh();
}

void Wall::putOutForCoins() {
    refuseUnless(isBurning(), TEXT_NO_FIRE);
    pay(_player, inCoins(systemParam(_player.world, Params::FIRE_OUT_PRICE)));
    putOut();
}

void Wall::refresh() {
    WorldClock& clock = _player.world.clock;
    clock.cancel(_nextChange);
    // Must come before the new rate is set, since the time behind was burnt at the old one.
    countFire();
    // Multiplied by WHOLE and divided again, so the reduced pace keeps its fraction.
    const std::int64_t fullPace = fireBuff(_player).param * Bonuses::WHOLE;
    _burnRate = static_cast<double>(_player.state<Bonuses>().reduce(fullPace, KING_BURN_SPEED_DOWN)) / Bonuses::WHOLE;
    show();
    // Has to precede the test for a fall, as durability is 0 here as well.
    if (most() == 0) {  // a city without a wall has none to lose
        _lost = 0;
        return putOut();
    }
    if (_lost > 0 && durability() == 0) return fall();
    if (!isBurning()) return;
    // With 600 points left at half a point a second the wall lasts 1200 seconds. A longer fire
    // books the fall, a shorter one its end; a pace of 0 books the end.
    const double gone = _burnRate > 0 ? _countedAt + std::ceil((most() - _lost) / _burnRate) : _fireEnd;
    _nextChange = gone < _fireEnd ? clock.at(gone, errand<&Wall::refresh>(_player))
                                  : clock.at(_fireEnd, errand<&Wall::putOut>(_player));
}

// The loss is cleared before refresh, or that would find durability 0 and fall again. The
// announcement comes last, when the wall is whole and no longer burning.
void Wall::fall() {
    _lost = 0;
    if (std::exchange(_fireEnd, 0)) showFire();
    refresh();
    _player.world.announce(Deed::WallFell{_player});
}

// The client counts the fire down by itself, from the durability that it is told and the start of the buff.
void Wall::show() {
    City& city = _player.state<City>();
    // The client is given only what exceeds the building's own effect, so that part is taken off.
    const auto own = static_cast<int>(city.effectSum(BUILD_TYPE::Wall, BUILD_WALL_MAX_DEFENSE));
    for (const int land : city.lands(BUILD_TYPE::Wall))
        city.setDetail(land, {{BUILD_WALL_MAX_DEFENSE, most() - own},
                              {BUILD_WALL_CUR_DEFENSE, durability()},
                              {BUILD_WALL_STATE, isBurning() ? 1 : 0}});
    if (isBurning()) showFire();
    tellInfo();
}

// The remaining time is right only just after countFire, when _countedAt is the present second.
void Wall::showFire() const {
    if (isBurning())
        _player.state<Buffs>().start(FIRE_BUFF, _fireEnd - _countedAt);
    else
        _player.state<Buffs>().end(BuffDefine::OnFireBuffType);
}

void Wall::tellInfo() const {
    const int price = systemParam(_player.world, Params::FIRE_OUT_PRICE);
    _player.send(SC_CITY_WALL_INFO{_nextRepair, price});
}

KEPT(Player, Wall)

}  // namespace corvanth
