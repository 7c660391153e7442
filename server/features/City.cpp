/*
 * Carries out a player's orders on his city and keeps what runs on by itself: building work and
 * the output of resource buildings. An order first checks and throws a Refusal, then pays, then
 * changes the plots and tells the client. Timed work goes from startWork through finishAt to the
 * world clock, which calls finish, and setLevel puts the new level in force. Output is not ticked:
 * countOutput adds what has come in since the last count, so it must run before a level or boost
 * changes, and watchOutput must run afterwards to plan the next message.
 */
#include "server/features/City.h"

#include <algorithm>
#include <limits>

#include "config/BuildDefine.h"
#include "config/BuildingRows.h"
#include "config/ItemDefine.h"
#include "config/ItemRows.h"
#include "config/TextRows.h"
#include "protocol/MainCityProtocol.h"
#include "server/Content.h"
#include "server/features/Answers.h"
#include "server/features/Bag.h"

namespace corvanth {
namespace {

// Text ids that a Refusal carries to the client. OPENS_WITH_CITY_LEVEL goes with one parameter,
// the level, and RENT_TOO_SHORT with three: rent left, building name and time needed.
enum Text {
    HIGHEST_LEVEL = 4226,
    NO_SPEEDUP_ITEM = 4274,
    NO_COINS = 4276,
    NO_WOOD = 4277,
    NO_FOOD = 4278,
    NO_STONE = 4279,
    NO_IRON = 4280,
    MOST_OF_TYPE = 4315,
    CONDITIONS_UNMET = 4316,
    OPENS_WITH_CITY_LEVEL = 4519,
    RENT_TOO_SHORT = 4527,
    BUILDERS_BUSY = 4541,
    BUILDING_BUSY = 4542,
    NO_ITEMS = 4543
};

// An UPDATE lists just the plots that changed, so the client needs the FULL_LIST from tellAll
// before it.
enum DataKind { FULL_LIST = 1, UPDATE = 2 };
constexpr double READY_HOURS = 1 / 12.;  // of output, from which on it can be collected
constexpr int SOON = 50;                 // unlock levels above this are for later
constexpr int HALF = 2;                  // what comes back of a cancelled upgrade

// The tables are arranged once for all cities.
struct Buildings {
    // Cities hold a reference to these tables, so this must outlive them.
    explicit Buildings(World& world) : tables(content(world)) {}
    BuildingTables tables;
};

// Such a plot is a cover: unlock and grow erase it from the map instead of opening it.
bool isLandBlock(int land) {
    const auto& blocks = BuildDefine::LOCK_LAND_RESIDS;
    return std::ranges::any_of(blocks, [land](const auto& block) { return block.landId == land; });
}

// Looks at the first limit alone. A row without limits gives 0, so its plot is open from the
// start.
int unlockLevel(const CityLandRow& row) { return row.limit_list.empty() ? 0 : row.limit_list.front().value; }

bool allows(const CityLandRow& row, int type) { return std::ranges::count(row.select_type, BuildingTypeID(type)); }

// Coins are not part of a step's cost; speedUpByCoin adds them to its own copy.
Money costOf(const BuildingLevelRow& step) {
    return {{MoneyType::Wood, step.wood},
            {MoneyType::Food, step.food},
            {MoneyType::Stone, step.stone},
            {MoneyType::Iron, step.iron}};
}

int lackOf(MoneyType type) {
    switch (type) {
        case MoneyType::Wood:
            return NO_WOOD;
        case MoneyType::Food:
            return NO_FOOD;
        case MoneyType::Stone:
            return NO_STONE;
        case MoneyType::Iron:
            return NO_IRON;
        default:
            return NO_COINS;
    }
}

// Hours are not turned into days: 3725 gives 01:02:05 and 90000 gives 25:00:00.
std::string durationText(int seconds) {
    char text[32];
    std::snprintf(text, sizeof text, "%02d:%02d:%02d", seconds / 3600, seconds / 60 % 60, seconds % 60);
    return text;
}

}  // namespace

// Lays out a plot for each land row, locked where the city level is too low, then places the
// starting buildings. The plots must exist first, since the second loop looks them up with at().
City::City(Player& player)
    : _player(player),
      _king(player.state<King>()),
      _config(content(player.world)),
      _tables(player.world.state<Buildings>().tables),
      _builders{{1, {}}, {BuildDefine::SECOND_QUEUE, {}}} {
    // Its rentEnd stays 0, which freeBuilder and tellBuilders read as a builder without an end
    // date.
    _builders[1].isRented = true;
    for (const CityLandRow& row : _config.getConfig<CityLandRow>()) {
        Plot& plot = _plots[row.key];
        if (isLandBlock(row.key)) plot.type = BUILD_TYPE::LandBlock;
        if (unlockLevel(row) > _king.get(KING_MAINCITY_LEVEL)) plot.state = BUILD_STATE::Locked;
    }
    // An entry reads land, type, level. The type is set before setLevel, which looks up power and
    // output by it.
    for (const Param& building : _config.getSystemParam(901)) {
        Plot& plot = _plots.at(building[0]);
        plot.type = building[1];
        setLevel(building[0], building[2]);
    }
}

// What stands where

int City::highest(int type) const {
    // A building under its first construction still has level 0 and adds nothing here, while one
    // being pulled down counts with its old level until the work ends.
    int level = 0;
    for (const auto& [land, plot] : _plots)
        if (plot.type == type) level = std::max(level, plot.level);
    return level;
}

// Includes buildings whose first construction is still running, so orders given side by side
// cannot get past the cap.
int City::count(int type) const {
    return static_cast<int>(std::ranges::count_if(_plots, [type](const auto& p) { return p.second.type == type; }));
}

// Land ids come from the client, so an unknown one must end in a Refusal and not in an exception
// that tryFor does not catch. The id of an opened land block is unknown too, as its plot is
// erased.
City::Plot& City::plot(int land) {
    const auto found = _plots.find(land);
    if (found == _plots.end()) throw Refusal{TEXT_NOT_OPEN};
    return found->second;
}

// Gives a building that new work may start on: there is one, its plot is open, and neither an
// upgrade nor a removal is running.
City::Plot& City::idleBuilding(int land) {
    Plot& plot = this->plot(land);
    if (plot.type == BUILD_TYPE::Empty || plot.state == BUILD_STATE::Locked) throw Refusal{CONDITIONS_UNMET};
    if (plot.state != BUILD_STATE::Normal) throw Refusal{BUILDING_BUSY};
    return plot;
}

// Building and upgrading

void City::checkNewBuilding(const Plot& plot, int land, int type) const {
    if (plot.state == BUILD_STATE::Locked) throw Refusal{TEXT_NOT_OPEN};
    if (plot.type != BUILD_TYPE::Empty) throw Refusal{BUILDING_BUSY};
    // The row for level 0 holds the cost of the first construction. Because it is required here,
    // build and speedUpByCoin may dereference it unchecked.
    const bool isBuildable = allows(_config.getConfig<CityLandRow>(land), type) && _tables.getLevel(type, 0);
    if (!isBuildable) throw Refusal{CONDITIONS_UNMET};
    // The cap depends on the city level. With a cap of 4, the fourth building passes at a count of
    // 3 and a fifth is refused at 4.
    if (count(type) >= _tables.getCap(type, highest(BUILD_TYPE::King)).num) throw Refusal{MOST_OF_TYPE};
}

// The row of the present level holds the cost and time of the step to the next one. Going from 5
// to 6 uses row 5, but row 6 must exist too, or 5 is the highest level.
const BuildingLevelRow& City::nextStep(const Plot& plot) const {
    const BuildingTypeRow* type = _config.getConfig<BuildingTypeRow>().find(plot.type);
    const BuildingLevelRow* step = _tables.getLevel(plot.type, plot.level);
    if (!type || type->levelUp != 1 || !step) throw Refusal{CONDITIONS_UNMET};
    if (!_tables.getLevel(plot.type, plot.level + 1)) throw Refusal{HIGHEST_LEVEL};
    return *step;
}

// Only looks: the items are counted here and taken later by pay, so this has to run before pay.
void City::checkConditions(const BuildingLevelRow& step) const {
    for (const PreBuilding& needed : step.pre_building)
        if (highest(needed.building_id) < needed.building_level) throw Refusal{CONDITIONS_UNMET};
    for (const AwardLine& item : step.level_up_item)
        if (_player.state<Bag>().count(item.tid) < item.num) throw Refusal{NO_ITEMS};
}

void City::pay(const BuildingLevelRow& step) {
    const Money cost = costOf(step);
    // Goes through the whole cost before anything is taken, so that the refusal can name the
    // resource that is short and the player loses nothing.
    for (const auto& [type, amount] : cost)
        if (_king.amount(type) < amount) throw Refusal{lackOf(type)};
    _king.pay(cost);
    for (const AwardLine& item : step.level_up_item) _player.state<Bag>().take(item.tid, item.num);
}

void City::build(int land, int type) {
    Plot& plot = this->plot(land);
    checkNewBuilding(plot, land, type);
    const BuildingLevelRow& step = *_tables.getLevel(type, 0);
    checkConditions(step);
    // Called for its Refusal alone, before pay takes anything; startWork picks the builder again.
    // The type is passed in because the plot is still empty at this point.
    freeBuilder(type, step.level_up_time);
    pay(step);
    // Must precede startWork, which reads the plot's type and sends the plot to the client.
    plot.type = type;
    startWork(land, BUILD_STATE::Levup, step.level_up_time);
}

// The level stays as it is until finish raises it, so cancel can still find the row that was paid
// for.
void City::levelUp(int land) {
    const Plot& plot = idleBuilding(land);
    const BuildingLevelRow& step = nextStep(plot);
    checkConditions(step);
    freeBuilder(plot.type, step.level_up_time);
    pay(step);
    startWork(land, BUILD_STATE::Levup, step.level_up_time);
}

void City::remove(int land) {
    const Plot& plot = idleBuilding(land);
    if (_config.getConfig<CityLandRow>(land).remove != 1) throw Refusal{CONDITIONS_UNMET};
    // Pulling down takes as long as the latest step up.
    const BuildingLevelRow* built = _tables.getLevel(plot.type, plot.level - 1);
    // A level 3 building takes the time in row 2, the step from 2 to 3. Without such a row the
    // work falls due at once.
    const int seconds = built ? built->level_up_time : 0;
    freeBuilder(plot.type, seconds);
    startWork(land, BUILD_STATE::Removing, seconds);
}

void City::cancel(int land) {
    Plot& plot = this->plot(land);
    if (plot.state != BUILD_STATE::Levup && plot.state != BUILD_STATE::Removing) throw Refusal{CONDITIONS_UNMET};
    // A removal cost nothing, so only an upgrade gives something back: half the resources, taken
    // from the row of the unchanged level. Items that the step used up are not returned.
    if (plot.state == BUILD_STATE::Levup)
        for (const auto& [type, amount] : costOf(*_tables.getLevel(plot.type, plot.level)))
            _king.gain(type, amount / HALF);
    endWork(land);
    // Level 0 means that the first construction was cancelled, so the plot becomes empty ground
    // again. endWork has already taken its work off the clock.
    if (plot.level == 0) plot = {};
    tell({land});
    tellBuilders();
}

void City::unlock(int land) {
    Plot& plot = this->plot(land);
    const int level = unlockLevel(_config.getConfig<CityLandRow>(land));
    if (plot.state != BUILD_STATE::Locked) throw Refusal{CONDITIONS_UNMET};
    // Comes before the city level check, so that a plot for level 51 is reported as not open yet
    // instead of naming a level to reach.
    if (level > SOON) throw Refusal{TEXT_NOT_OPEN};
    if (level > highest(BUILD_TYPE::King)) throw Refusal{OPENS_WITH_CITY_LEVEL, {std::to_string(level)}};
    std::set<int> opened{land};
    if (plot.type == BUILD_TYPE::LandBlock) {
        // The ground under it opens with it.
        _plots.erase(land);
        // The block is gone from the map, so its id must not reach the at() below or tell. In its
        // place come the locked plots with the same unlock level: a block of level 8 uncovers the
        // locked plots of level 8.
        opened.clear();
        for (const auto& [other, covered] : _plots)
            if (covered.type != BUILD_TYPE::LandBlock && covered.state == BUILD_STATE::Locked &&
                unlockLevel(_config.getConfig<CityLandRow>(other)) == level)
                opened.insert(other);
    }
    for (const int open : opened) _plots.at(open).state = BUILD_STATE::Normal;
    tell(opened);
}

// Trades the contents of two plots, or moves a building to empty ground. Each building must be
// allowed on the land it goes to, and running work and stored output go along.
void City::move(int land, int target) {
    Plot &from = plot(land), &to = plot(target);
    const CityLandRow &fromRow = _config.getConfig<CityLandRow>(land), &toRow = _config.getConfig<CityLandRow>(target);
    const bool isPossible = land != target && fromRow.move == 1 && from.type != BUILD_TYPE::Empty &&
                            from.state != BUILD_STATE::Locked && to.state != BUILD_STATE::Locked &&
                            allows(toRow, from.type) && (to.type == BUILD_TYPE::Empty || allows(fromRow, to.type));
    if (!isPossible) throw Refusal{CONDITIONS_UNMET};
    std::swap(from, to);
    for (auto& [id, builder] : _builders) {
        if (builder.land == land)
            builder.land = target;
        else if (builder.land == target)
            builder.land = land;
    }
    // What falls due names its plot, so it is asked for anew.
    for (const int moved : {land, target}) {
        Plot& plot = _plots.at(moved);
        // An idle plot has nothing to cancel and is left alone. Running work keeps its end, and
        // its clock entry now names the new land.
        if (_player.world.clock.cancel(plot.work)) finishAt(moved, plot.end);
        watchOutput(moved);
    }
    tell({land, target});
    tellBuilders();
}

// Walks the config rows and not the map, since it erases land blocks on the way. Buildings get the
// lower of the asked level and their type's highest, so one that stands above the asked level is
// brought down.
void City::grow(int level) {
    for (const CityLandRow& row : _config.getConfig<CityLandRow>()) {
        if (!_plots.contains(row.key) || unlockLevel(row) > level) continue;
        Plot& plot = _plots.at(row.key);
        if (plot.type == BUILD_TYPE::LandBlock) {
            _plots.erase(row.key);
            continue;
        }
        // Running work is completed first. If it was a removal, the plot is empty afterwards and
        // gets a new building below.
        if (plot.end) finish(row.key);
        if (plot.state == BUILD_STATE::Locked) plot.state = BUILD_STATE::Normal;
        // Of what may stand here, the type that the city has fewest of
        int fewest = std::numeric_limits<int>::max();
        // A plot with a level keeps its type. Otherwise, with two of the first type, one of the
        // second and room under both caps, the second wins; on a tie the earlier one stays. With
        // all caps reached the plot remains empty.
        for (const int type : plot.level ? std::vector<BuildingTypeID>() : row.select_type) {
            const int owned = count(type);
            if (owned >= std::min(fewest, _tables.getCap(type, level).num)) continue;
            fewest = owned;
            plot.type = type;
        }
        const BuildingTypeRow* type = _config.getConfig<BuildingTypeRow>().find(plot.type);
        if (type && type->levelUp == 1) setLevel(row.key, std::min(level, _tables.getMaxLevel(plot.type)));
    }
    tellAll();
}

// Builders and their work

int City::freeBuilder(int type, int seconds) const {
    // Tries the builders in order of id and takes the first that is idle and stays rented for the
    // whole work. With 600 seconds of rent left and work of 900, the refusal says 00:10:00 against
    // 00:15:00. A rent that has run out counts as no free builder.
    std::optional<int> rentLeft;
    for (const auto& [id, builder] : _builders) {
        if (builder.land || !builder.isRented) continue;
        if (!builder.rentEnd || builder.rentEnd - now() >= seconds) return id;
        if (builder.rentEnd > now()) rentLeft = builder.rentEnd - now();
    }
    if (!rentLeft) throw Refusal{BUILDERS_BUSY};
    const std::string& name = _config.text(_config.getConfig<BuildingTypeRow>(type).name);
    throw Refusal{RENT_TOO_SHORT, {durationText(*rentLeft), name, durationText(seconds)}};
}

// Expects a plot whose type is set and whose cost is paid. State, start and end must be in place
// before tell describes the plot.
void City::startWork(int land, int state, int seconds) {
    Plot& plot = _plots.at(land);
    _builders.at(freeBuilder(plot.type, seconds)).land = land;
    plot.state = state;
    plot.start = now();
    finishAt(land, now() + seconds);
    tell({land});
    tellBuilders();
}

void City::finishAt(int land, int end) {
    Plot& plot = _plots.at(land);
    // Drops the earlier entry, so that shortened work does not finish a second time at its old
    // end.
    _player.world.clock.cancel(plot.work);
    plot.end = end;
    plot.work = _player.world.clock.at(end, [this, land] { finish(land); });
}

// Brings plot and builder back to rest without touching the level; cancel and finish decide what
// becomes of the building. An end of 0 is what describe and grow take as no work.
void City::endWork(int land) {
    Plot& plot = _plots.at(land);
    _player.world.clock.cancel(plot.work);
    plot.state = BUILD_STATE::Normal;
    plot.start = plot.end = 0;
    for (auto& [id, builder] : _builders)
        if (builder.land == land) builder.land = 0;
}

void City::finish(int land) {
    Plot& plot = _plots.at(land);
    // Read before endWork, which sets the state back to Normal.
    const bool isRemoved = plot.state == BUILD_STATE::Removing;
    endWork(land);
    if (isRemoved) {
        // Runs while the type is still known, so that the power is taken back and the output entry
        // leaves the clock before the plot is wiped.
        setLevel(land, 0);
        plot = {};
    } else {
        setLevel(land, plot.level + 1);
    }
    tell({land});
    tellBuilders();
}

// The one place where a level changes, keeping power, output and city level in step with it. Power
// moves by the difference: from 120 to 150 adds 30, and pulling down a building worth 150 adds
// -150.
void City::setLevel(int land, int level) {
    Plot& plot = _plots.at(land);
    const auto power = [&](int of) {
        const BuildingLevelRow* row = of ? _tables.getLevel(plot.type, of) : nullptr;
        return row ? row->power : 0;
    };
    const int gained = power(level) - power(plot.level);
    // Settles the time so far at the old level's rate. On a new plot it also brings countedAt from
    // 0 to now, so the new level is not credited with hours before it.
    countOutput(plot);
    plot.level = level;
    watchOutput(land);
    // Has to stand before the early return, as the city level must follow even when the power
    // stays the same.
    if (plot.type == BUILD_TYPE::King) _king.set(KING_MAINCITY_LEVEL, level);
    if (!gained) return;
    _king.add(KING_FIGHT_BUILD, gained);
    _king.add(KING_FIGHT, gained);
}

void City::speedUpByItem(int land, int item, int num) {
    const Plot& plot = this->plot(land);
    const ItemRow* row = _config.getConfig<ItemRow>().find(item);
    const bool isUpgrade = plot.state == BUILD_STATE::Levup;
    if (!isUpgrade && plot.state != BUILD_STATE::Removing) throw Refusal{CONDITIONS_UNMET};
    // An item for all kinds of work fits both cases, one for upgrades does not fit a removal.
    const bool fits = row && row->type == ITEM_TYPE::SPEED_UP &&
                      (row->subtype == SPEEDUP_TYPE::All || (isUpgrade && row->subtype == SPEEDUP_TYPE::Levup));
    if (!fits || num <= 0) throw Refusal{NO_SPEEDUP_ITEM};
    const int seconds = row->effect_param.at(0);
    // Rounds up: with 1000 seconds left and items of 300, (1000 + 299) / 300 gives 4, so 4 of 10
    // offered are used. Of 2 offered both go and 400 seconds remain.
    const int used = std::min(num, (plot.end - now() + seconds - 1) / seconds);  // the rest stays in the bag
    if (used > 0 && !_player.state<Bag>().take(item, used)) throw Refusal{NO_SPEEDUP_ITEM};
    const int end = plot.end - used * seconds;
    if (end <= now()) return finish(land);
    finishAt(land, end);
    tell({land});
}

// Running work is bought to its end. On an idle or empty plot the whole step is bought, with coins
// standing in for time and missing resources, and no builder is needed.
void City::speedUpByCoin(int land, int type) {
    Plot& plot = this->plot(land);
    const auto freeSeconds = _king.get(KING_BUILD_FREE_TIME);
    const auto price = [&](const BuildingTables::Missing& missing) {
        // Anything missing costs at least one coin, however small; nothing missing is free.
        return missing.any() ? std::max<std::int64_t>(_tables.getCoinCost(missing), 1) : 0;
    };
    if (plot.state == BUILD_STATE::Levup || plot.state == BUILD_STATE::Removing) {
        // Time that the player could skip for free is not charged: 900 seconds left with 300 free
        // are priced as 600.
        const double seconds = std::max<double>(plot.end - now() - freeSeconds, 0);
        if (!_king.pay({{MoneyType::Coin, price({.seconds = seconds})}})) throw Refusal{NO_COINS};
        return finish(land);
    }

    const bool isNew = plot.type == BUILD_TYPE::Empty;
    if (isNew) checkNewBuilding(plot, land, type);
    // The type asked for counts only on empty ground; a standing building is upgraded as what it
    // is.
    const BuildingLevelRow& step = isNew ? *_tables.getLevel(type, 0) : nextStep(idleBuilding(land));
    checkConditions(step);
    Money cost = costOf(step);
    // Moves the shortage from the cost into the coin price. With 500 wood needed and 200 owned it
    // returns 300 and leaves 200 to pay, so afterwards only coins can be short.
    const auto lack = [&](MoneyType money) {
        const std::int64_t missing = std::max<std::int64_t>(cost[money] - _king.amount(money), 0);
        cost[money] -= missing;
        return static_cast<double>(missing);
    };
    const BuildingTables::Missing missing{.wood = lack(MoneyType::Wood),
                                          .food = lack(MoneyType::Food),
                                          .stone = lack(MoneyType::Stone),
                                          .iron = lack(MoneyType::Iron),
                                          .seconds = std::max<double>(step.level_up_time - freeSeconds, 0)};
    cost[MoneyType::Coin] = price(missing);
    if (!_king.pay(cost)) throw Refusal{NO_COINS};
    for (const AwardLine& item : step.level_up_item) _player.state<Bag>().take(item.tid, item.num);
    // Must come before setLevel, which needs the type for power and output.
    if (isNew) plot.type = type;
    setLevel(land, plot.level + 1);
    tell({land});
}

void City::finishFree(int land) {
    const Plot& plot = this->plot(land);
    const bool isWorking = plot.state == BUILD_STATE::Levup || plot.state == BUILD_STATE::Removing;
    if (!isWorking || plot.end - now() > _king.get(KING_BUILD_FREE_TIME)) throw Refusal{CONDITIONS_UNMET};
    finish(land);
}

void City::rentBuilderForCoins() {
    const int level = _config.getSystemParam(158);
    if (highest(BUILD_TYPE::King) < level) throw Refusal{OPENS_WITH_CITY_LEVEL, {std::to_string(level)}};
    if (!_king.pay({{MoneyType::Coin, _config.getSystemParam(159)}})) throw Refusal{NO_COINS};
    // The time bought is the one that the rent item grants, so both ways of renting last equally
    // long.
    rentBuilder(_config.getConfig<ItemRow>(BuildDefine::QUEUE_ITEM).effect_param.at(0));
}

void City::rentBuilder(std::int64_t seconds) {
    Builder& second = _builders.at(BuildDefine::SECOND_QUEUE);
    second.isRented = true;
    constexpr std::int64_t LATEST = std::numeric_limits<std::int32_t>::max();
    // Adds to the rent that is left, or starts from now if it has run out. The sum is made in 64
    // bits and capped, because rentEnd is an int.
    second.rentEnd = static_cast<int>(std::min(LATEST, std::max(second.rentEnd, now()) + seconds));
    tellBuilders();
}

// What farms, lumber mills, quarries and mines yield

int City::outputEffect(const Plot& plot, int offset) const {
    // The capacity has the effect id right after the hourly output, hence the offset of 1. Other
    // buildings, or a level without the effect, yield 0, so callers need not test the type.
    const auto* kind = BuildDefine::findResBuild(plot.type);
    const BuildingEffect* effect =
        kind ? _tables.getEffect(plot.type, plot.level, kind->outputEffect + offset) : nullptr;
    return effect ? effect->effect_value : 0;
}

int City::boosted(const Plot& plot) const {
    // An output of 1200 with 2500 per ten thousand adds 300 an hour. The product is formed in 64
    // bits since it may exceed an int.
    return plot.boostEnd ? static_cast<int>(static_cast<std::int64_t>(output(plot)) * plot.boostPercent / 10000) : 0;
}

bool City::isReady(const Plot& plot) const {
    // With 1200 an hour it is ready at 100, five minutes' worth, or earlier if its capacity is
    // lower. The test for one whole unit also keeps plots without output from being ready at 0.
    // Expects a fresh count.
    return plot.stored >= 1 && plot.stored >= std::min<double>(capacity(plot), output(plot) * READY_HOURS);
}

// Assumes the same level and boost since countedAt. Two hours at 1200 with a boost of 300 that
// ended after thirty minutes add 2400 + 150, up to the capacity.
void City::countOutput(Plot& plot) const {
    const double now = _player.world.clock.now();
    const double hours = (now - plot.countedAt) / 3600;
    const double boostedHours = std::max(std::min<double>(now, plot.boostEnd) - plot.countedAt, 0.) / 3600;
    plot.stored = std::min<double>(capacity(plot), plot.stored + output(plot) * hours + boosted(plot) * boostedHours);
    plot.countedAt = now;
}

// Plans a single clock entry for the next moment of interest: ready, full or the boost's end, and
// at the latest after a day. From empty at 1200 an hour, ready comes after 300 seconds.
void City::watchOutput(int land) {
    Plot& plot = _plots.at(land);
    _player.world.clock.cancel(plot.change);
    countOutput(plot);
    const double rate = output(plot) + boosted(plot);
    if (rate <= 0) return;
    // Wakes a moment late, so that rounding does not leave the count just below the amount waited
    // for.
    constexpr double JUST_AFTER = .001;
    double next = plot.boostEnd ? plot.boostEnd - plot.countedAt : 86400;
    const double ready = std::max(1., output(plot) * READY_HOURS);
    for (const double amount : {ready, static_cast<double>(capacity(plot))})
        if (plot.stored < amount) next = std::min(next, (amount - plot.stored) / rate * 3600 + JUST_AFTER);
    plot.change = _player.world.clock.after(std::max(next, 0.), [this, land] {
        Plot& plot = _plots.at(land);
        // Counts before the boost is cleared, or its last stretch would be lost. Then the next
        // entry is planned from the new state.
        countOutput(plot);
        if (plot.boostEnd <= now()) plot.boostEnd = 0;
        watchOutput(land);
        tell({land});
    });
}

void City::collect(int land) {
    Plot& tapped = plot(land);
    countOutput(tapped);
    if (!isReady(tapped)) throw Refusal{CONDITIONS_UNMET};
    // One harvest empties every building of the kind.
    std::int64_t amount = 0;
    std::set<int> emptied;
    for (auto& [other, plot] : _plots) {
        if (plot.type != tapped.type) continue;
        countOutput(plot);
        // Whole units are paid out and the fraction stays: 250.7 gives 250 and keeps 0.7.
        plot.harvested = static_cast<int>(plot.stored);
        plot.stored -= plot.harvested;
        amount += plot.harvested;
        emptied.insert(other);
    }
    for (const int other : emptied) watchOutput(other);
    // The kind is found here, because a ready plot holds at least 1 and without a kind its
    // capacity would be 0.
    _king.gain(BuildDefine::findResBuild(tapped.type)->money, amount);
    _player.send(SC_GET_BUILD_AWARD{land, 1});
    tell(emptied);
    // Cleared once the client has been told, so that a later message does not show the same
    // harvest again.
    for (const int other : emptied) _plots.at(other).harvested = 0;
}

void City::boost(int land, int item) {
    Plot& plot = this->plot(land);
    const auto* kind = BuildDefine::findResBuild(plot.type);
    if (!kind || !plot.level || kind->increaseItem != item) throw Refusal{CONDITIONS_UNMET};
    if (!_player.state<Bag>().take(item, 1)) throw Refusal{NO_ITEMS};
    // Settles the time before at the old percentage, which is overwritten next.
    countOutput(plot);
    const ItemRow& row = _config.getConfig<ItemRow>(item);
    plot.boostPercent = row.effect_param.at(0);
    // A running boost is prolonged from its end, not from now.
    plot.boostEnd = std::max(plot.boostEnd, now()) + row.effect_param.at(1);
    watchOutput(land);
    tell({land});
}

void City::boostAll(int type, int item) {
    std::vector<int> lands;
    for (const auto& [land, plot] : _plots)
        if (plot.type == type && plot.level && !plot.boostEnd) lands.push_back(land);
    if (lands.empty()) throw Refusal{CONDITIONS_UNMET};
    // Three farms without a boost need three items. Counting them beforehand keeps the loop from
    // stopping halfway; a wrong item is refused at the first plot, before one is taken.
    if (_player.state<Bag>().count(item) < static_cast<int>(lands.size())) throw Refusal{NO_ITEMS};
    for (const int land : lands) boost(land, item);
}

int City::boostOf(int type) const {
    int sum = 0;
    for (const auto& [land, plot] : _plots)
        if (plot.type == type) sum += boosted(plot);
    return sum;
}

// What the client hears

pt_build_info City::describe(int land, const Plot& plot) const {
    pt_build_info info{land, plot.type, plot.level, plot.state};
    const bool isWorking = plot.end != 0;
    const BuildingTypeRow* type = _config.getConfig<BuildingTypeRow>().find(plot.type);
    const BuildingLevelRow* step = type && type->levelUp == 1 ? _tables.getLevel(plot.type, plot.level) : nullptr;
    info.start_time = plot.start;
    // The full length of running work, otherwise the time the next step would take.
    info.need_time = isWorking ? plot.end - plot.start : step ? step->level_up_time : 0;
    // Despite its name this is the moment of the end, not the seconds left. In the same way
    // free_time is the moment from which finishFree accepts the plot.
    info.left_time = plot.end;
    info.free_time = isWorking ? plot.end - _king.get(KING_BUILD_FREE_TIME) : 0;
    if (const auto* kind = BuildDefine::findResBuild(plot.type); kind && plot.level) {
        info.is_get = isReady(plot) ? 1 : 0;
        info.detail = {{BUILD_PRODUCE_OUTPUT_NUM, plot.harvested},
                       {BUILD_PRODUCE_MAX, plot.stored >= capacity(plot) ? 1 : 0},
                       {BUILD_ADD_RES, plot.boostEnd ? 1 : 0},
                       {BUILD_ADD_RES_TIME, plot.boostEnd},
                       {kind->outputEffect, boosted(plot)}};
    }
    return info;
}

void City::tell(const std::set<int>& lands) const {
    SC_BUILD_DATA data{UPDATE, {}, {}};
    for (const int land : lands) data.build_list.push_back(describe(land, _plots.at(land)));
    _player.send(data);
}

void City::tellBuilders() const {
    SC_BUILD_QUEUE queues;
    for (const auto& [id, builder] : _builders) {
        int state = BUILD_QUEUE_STATE::NORMAL;
        // Work is tested first, so a busy builder is shown at work whatever his rent says.
        if (builder.land)
            state = _plots.at(builder.land).state == BUILD_STATE::Removing ? BUILD_QUEUE_STATE::REMOVE
                                                                           : BUILD_QUEUE_STATE::BUILDING;
        else if (!builder.isRented || (builder.rentEnd && builder.rentEnd <= now()))
            state = BUILD_QUEUE_STATE::LOCK;
        queues.queue_list.push_back({builder.land, id, state, builder.rentEnd});
    }
    _player.send(queues);
}

void City::tellAll() {
    SC_BUILD_DATA data{FULL_LIST, {}, {}};
    for (auto& [land, plot] : _plots) {
        // Brings the stores up to date, since describe reads them as they stand and does not count
        // itself.
        countOutput(plot);
        data.build_list.push_back(describe(land, plot));
    }
    _player.send(data);
    tellBuilders();
}

}  // namespace corvanth
