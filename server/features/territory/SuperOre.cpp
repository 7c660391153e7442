/*
 * Runs a mine that many marches empty together, each with its own speed and load. Nothing ticks:
 * gains are worked out from the time since the last account(), which books them. It must run
 * before a gatherer, a speed or a load changes, since gains are reckoned at the present speeds.
 * employ() then sets these afresh, with an alarm for the next march that is full or for the moment
 * the ore runs out.
 */
#include "server/features/territory/SuperOre.h"

#include <algorithm>
#include <cmath>

#include "server/features/guild/Guild.h"
#include "server/features/march/Marches.h"
#include "server/features/realm/ObjectKinds.h"
#include "server/features/territory/Territory.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

constexpr int FULL_LOAD = 2'000'000;
// Gains are doubles, so a full load may come out as 999.9999 of 1000. This allowance lets it count
// as full and keeps the cast to whole units from losing one.
constexpr double ROUNDING = 1e-3;

// The subtypes must run on from FOOD in the order of this array.
MoneyType resourceOf(int subtype) {
    using enum MoneyType;
    constexpr MoneyType RESOURCES[] = {Food, Wood, Stone, Iron};
    return RESOURCES[subtype - GUILD_BUILD_SUB_TYPE::FOOD];
}

}  // namespace

// The size is fixed in load and turned into the mine's own resource: at 0.25 per load, 2,000,000
// become 500,000.
SuperOre::SuperOre(World& world, TilePos tile, Guild& guild, const GuildBuildRow& row)
    : GuildBuilding(world, tile, guild, row),
      _resource(resourceOf(row.subtype)),
      _amount(std::round(FULL_LOAD * amountPerLoad(world, _resource))) {}

int SuperOre::state() const { return _gatherers.empty() ? GuildBuilding::state() : GUILD_BUILD_STATE::COLLECTING; }

std::int64_t SuperOre::listedValue() const { return isBuilt() ? std::llround(left()) : value(); }

std::vector<pt_attr> SuperOre::values(Player& viewer) const {
    using namespace BUILD_INFO_TYPE;
    // Stays all zero for a viewer who has no troop gathering here.
    Gatherer own;
    for (const March* march : garrison())
        if (&march->owner() == &viewer && _gatherers.contains(march->id)) own = _gatherers.at(march->id);
    const double base = own.speed > 0 ? baseGatherSpeed(world, _resource) : 0;
    return {{MINE_VALUE, value()},
            {MINE_MOST, row.total_value},
            {MINE_END, workEnd()},
            {MINE_CAPACITY, CAPACITY},
            buildRate(),
            {MINE_AMOUNT, std::llround(left())},
            {MINE_GATHERED, static_cast<int>(own.gathered + gainOf(own))},
            rateOf(MINE_SPEED, base),
            rateOf(MINE_BONUS_SPEED, own.speed - base),
            rateOf(GATHER_RATE, joinedSpeed())};
}

double SuperOre::joinedSpeed() const {
    double speed = 0;
    for (const auto& [id, gatherer] : _gatherers) speed += gatherer.speed;
    return speed;
}

// The last of the ore is shared out by speed.
double SuperOre::gainOf(const Gatherer& gatherer) const {
    if (gatherer.speed <= 0) return 0;
    // Time stops counting when the ore runs out. With 300 left and speeds of 1 and 2 that is after
    // 100 seconds, which gives them 100 and 200.
    const double seconds = std::min(world.clock.now() - _accountedAt, _amount / joinedSpeed());
    return std::clamp(gatherer.load - gatherer.gathered, 0., gatherer.speed * seconds);
}

double SuperOre::left() const {
    double amount = _amount;
    for (const auto& [id, gatherer] : _gatherers) amount -= gainOf(gatherer);
    return std::max(amount, 0.);
}

void SuperOre::account() {
    // Taken first, since raising gathered leaves less room in the loads and would change what
    // left() finds. _amount and _accountedAt follow last, because gainOf() reads both.
    const double rest = left();
    for (auto& [id, gatherer] : _gatherers) gatherer.gathered += gainOf(gatherer);
    _amount = rest;
    _accountedAt = world.clock.now();
}

// Those who have built it are the first to gather.
void SuperOre::employ(const std::vector<March*>& troops) {
    if (troops.empty()) return;
    for (March* march : troops) {
        if (!march->stay) march->stay = Stay{.begin = march->start = world.clock.seconds()};
        // A newcomer starts with nothing gathered. One already here keeps what he has, and only
        // his speed and load are renewed.
        Gatherer& gatherer = _gatherers[march->id];
        gatherer.speed = march->troop.gatherSpeed(_resource);
        gatherer.load = std::floor(march->troop.load() * amountPerLoad(world, _resource));
    }
    const double untilBare = _amount / joinedSpeed();
    int next = INT32_MAX;
    for (March* march : troops) {
        const Gatherer& gatherer = _gatherers.at(march->id);
        // Until the load is full or the mine bare: 900 to go at speed 3 take 300 seconds, or 200
        // if the ore ends then.
        const double seconds = std::clamp((gatherer.load - gatherer.gathered) / gatherer.speed, 0., untilBare);
        const int end = static_cast<int>(std::ceil(world.clock.now() + seconds));
        if (march->state != MARCH_STATE::COLLECTING || march->end != end)
            world.state<Marches>().stay(*march, MARCH_STATE::COLLECTING, end);
        next = std::min(next, end);
    }
    setAlarm(next, errand<&SuperOre::onShiftEnds>(*this));
}

void SuperOre::onShiftEnds() {
    account();
    // Less than one whole unit counts as bare. Nothing here may touch the mine after pullDown(),
    // which removes it.
    if (_amount < 1) return guild.state<Territory>().pullDown(*this);
    std::vector<March*> laden = garrison();
    std::erase_if(laden, [this](const March* march) {
        const Gatherer& gatherer = _gatherers.at(march->id);
        return gatherer.gathered + ROUNDING < gatherer.load;
    });
    sendHome(laden);
    replan();
}

void SuperOre::onMarchLeaves(March& march) {
    // Booked while the leaver still counts in the joined speed, by which the last ore is shared.
    account();
    if (const auto gatherer = _gatherers.extract(march.id))
        if (const auto amount = static_cast<std::int64_t>(gatherer.mapped().gathered + ROUNDING))
            march.stay->gathered[_resource] = amount;
    replan();
}

KEPT_OBJECT(SuperOre)

}  // namespace corvanth
