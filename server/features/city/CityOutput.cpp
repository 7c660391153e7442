// What farms, lumber mills, quarries and mines yield.
#include <algorithm>
#include <cmath>

#include "protocol/MainCityProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/features/city/City.h"
#include "server/features/city/CityRules.h"
#include "server/features/king/Bonuses.h"

namespace corvanth {
namespace {

using namespace CITY_TEXT;

// Works out stored goods on demand rather than by a steady tick: countOutput adds what has grown
// since countedAt at the rates held in the plot. It therefore has to run before a rate, a boost or
// the store is changed. watchOutput then sets one timer for the next moment of interest, and
// onOutputChanged counts, tells the client and sets the next one. harvest, ripen and boost keep
// the same order: count, change, watch, tell.
constexpr double READY_HOURS = 1 / 12.;  // of output, from which on it can be collected
constexpr double ROUNDING = 1e-6;        // what adding up parts of an hour may lose

}  // namespace

int outputAttribute(MoneyType type) {
    // Indexed by the distance from Wood, so the entries must keep the order of MoneyType, and type
    // must be one of these four.
    constexpr int ATTRIBUTES[] = {KING_OUTPUT_WOOD, KING_OUTPUT_FOOD, KING_OUTPUT_STONE, KING_OUTPUT_IRON};
    return ATTRIBUTES[static_cast<int>(type) - static_cast<int>(MoneyType::Wood)];
}

int City::outputEffect(const Plot& plot, int offset) const {
    const auto* kind = BuildDefine::findResBuild(plot.type);
    const BuildingEffect* effect =
        kind ? _tables.getEffect(plot.type, plot.level, kind->outputEffect + offset) : nullptr;
    return effect ? effect->effect_value : 0;
}

// A boost counts while boostEnd is not 0, even if that time has passed; onOutputChanged sets it
// back to 0.
int City::boosted(const Plot& plot) const {
    return plot.boostEnd ? static_cast<int>(std::int64_t{output(plot)} * plot.boostPercent / Bonuses::WHOLE) : 0;
}

int City::bonusOutput(const Plot& plot) const { return static_cast<int>(output(plot) * plot.bonus / Bonuses::WHOLE); }

int City::addedRoom(const Plot& plot) const {
    const std::int64_t rate = plot.bonus + (plot.boostEnd ? plot.boostPercent : 0);
    return fitted(outputEffect(plot, 1) * rate / Bonuses::WHOLE);
}

// Ready from five minutes of output or a full store, whichever is less, but not below one whole
// unit. At 1200 an hour that is 100.
bool City::isReady(const Plot& plot) const {
    return plot.stored >= 1 && plot.stored >= std::min<double>(capacity(plot), output(plot) * READY_HOURS);
}

void City::countOutput(Plot& plot) const {
    const double now = _player.world.clock.now();
    const double hours = (now - plot.countedAt) / 3600;
    // Only time before boostEnd counts as boosted; the floor of 0 covers a boost that ended before
    // the last count or never was. With 1200 an hour, 600 more from a boost and the boost ending
    // halfway through one hour, 1200 + 300 = 1500 are added.
    const double boostedHours = std::max(std::min<double>(now, plot.boostEnd) - plot.countedAt, 0.) / 3600;
    const double grown = (output(plot) + bonusOutput(plot)) * hours + boosted(plot) * boostedHours;
    // What is there stays when its room shrinks, as a boost ends.
    plot.stored = std::max(plot.stored, std::min<double>(capacity(plot), plot.stored + grown));
    plot.countedAt = now;
}

void City::watchOutput(int land) {
    Plot& plot = _plots.at(land);
    _player.world.clock.cancel(plot.change);
    // Counts before the bonus is refreshed below, so the time gone by is paid at the old bonus.
    countOutput(plot);
    const auto* kind = BuildDefine::findResBuild(plot.type);
    plot.bonus = kind ? _king.get(outputAttribute(kind->money)) : 0;
    const double rate = output(plot) + bonusOutput(plot) + boosted(plot);
    // A full store without a boost will not change by itself, so no timer is needed. With a boost,
    // its end still has to be noticed.
    if (plot.stored >= capacity(plot) && !plot.boostEnd) return;
    if (rate <= 0) return;

    // Puts the timer a little past the threshold, so that rounding does not leave the store just
    // short of it.
    constexpr double JUST_AFTER = .001;
    double next = plot.boostEnd ? plot.boostEnd - plot.countedAt : Calendar::DAY;
    const double ready = std::max(1., output(plot) * READY_HOURS);
    // Picks the nearest threshold still ahead. With 40 stored, 100 needed and a rate of 1200, that
    // is 60 / 1200 * 3600 = 180 seconds.
    for (const double amount : {ready, static_cast<double>(capacity(plot))})
        if (plot.stored < amount) next = std::min(next, (amount - plot.stored) / rate * 3600 + JUST_AFTER);

    plot.change = _player.world.clock.after(std::max(next, 0.), errand<&City::onOutputChanged>(_player, land));
}

void City::onOutputChanged(int land) {
    Plot& plot = _plots.at(land);
    // Must come before boostEnd is cleared, or the last boosted stretch would be lost.
    countOutput(plot);
    if (plot.boostEnd <= now()) plot.boostEnd = 0;
    watchOutput(land);
    tell({land});
}

int City::takeOut(Plot& plot) const {
    countOutput(plot);
    // A sum of 99.9999999 gives 100 rather than 99 and leaves a remainder a hair below 0.
    const int amount = static_cast<int>(plot.stored + ROUNDING);
    plot.stored -= amount;
    return amount;
}

void City::harvest(int land) {
    Plot& tapped = plot(land);
    countOutput(tapped);
    refuseUnless(isReady(tapped), NOTHING_TO_COLLECT);
    // One harvest empties every building of the kind.
    std::int64_t amount = 0;
    std::set<int> emptied;
    for (auto& [other, plot] : _plots) {
        if (plot.type != tapped.type) continue;
        // harvested is set only for the span of the tell below and then goes back to 0.
        plot.harvested = takeOut(plot);
        amount += plot.harvested;
        emptied.insert(other);
    }
    for (const int other : emptied) watchOutput(other);

    const MoneyType money = BuildDefine::findResBuild(tapped.type)->money;
    _king.gain(money, amount);
    _player.send(SC_GET_BUILD_AWARD{land, SUCCESS});
    tell(emptied);
    for (const int other : emptied) _plots.at(other).harvested = 0;
    _player.world.announce(Deed::Harvested{_player, money, amount});
}

void City::ripen(int land) {
    Plot& plot = this->plot(land);
    countOutput(plot);
    // Lifts the store to the ready mark but does not lower a fuller one.
    plot.stored = std::max(plot.stored, std::ceil(output(plot) * READY_HOURS));
    watchOutput(land);
    tell({land});
}

void City::boost(int land, int item, const Price& price) {
    Plot& plot = this->plot(land);
    const auto* kind = BuildDefine::findResBuild(plot.type);
    if (!kind || kind->increaseItem != item) throw Refusal{CONDITIONS_UNMET};
    pay(_player, price);
    countOutput(plot);
    const ItemRow& row = _config.getConfig<ItemRow>(item);
    plot.boostPercent = row.effect_param.at(0);
    // A further item prolongs a running boost: 600 seconds left and 3600 added make 4200.
    plot.boostEnd = fitted(std::int64_t{std::max(plot.boostEnd, now())} + row.effect_param.at(1));
    watchOutput(land);
    tell({land});
    _player.world.announce(Deed::ItemUsed{_player, item, 1});
}

std::vector<int> City::unboosted(int type) const {
    std::vector<int> found;
    for (const auto& [land, plot] : _plots)
        if (plot.type == type && plot.level && plot.state != BUILD_STATE::Removing && !plot.boostEnd)
            found.push_back(land);
    return found;
}

int City::boostOf(int type) const {
    int sum = 0;
    for (const auto& [land, plot] : _plots)
        if (plot.type == type) sum += boosted(plot);
    return sum;
}

int City::baseOutput(int type) const {
    const auto* kind = BuildDefine::findResBuild(type);
    return kind ? static_cast<int>(effectSum(type, kind->outputEffect)) : 0;
}

}  // namespace corvanth
