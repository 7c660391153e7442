// Raising, moving and pulling down buildings, and the builders who do it.
#include <algorithm>
#include <cstdio>
#include <limits>

#include "config/Params.h"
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

// Changes what stands on the plots of a city. Building, levelling up and removal go through
// startBuilding, which finds a builder, takes the price and hands a Work to begin; the errand
// stored in that Work (finishLevel, clear or pullDown) changes the plot once the time is up.
// buyLevel runs the same errand at once, without timer or builder, while unlock, move and grow
// edit _plots directly. Whatever can be refused is checked before the plots are touched.
constexpr int SOON = 50;  // unlock levels above this are for later

bool allows(const CityLandRow& row, int type) { return std::ranges::count(row.select_type, BuildingTypeID(type)); }

Money costOf(const BuildingLevelRow& step) {
    return {{MoneyType::Wood, step.wood},
            {MoneyType::Food, step.food},
            {MoneyType::Stone, step.stone},
            {MoneyType::Iron, step.iron}};
}

// Hours are not wrapped into days: 3725 seconds give 01:02:05, and 90000 give 25:00:00.
std::string durationText(int seconds) {
    char text[32];
    std::snprintf(text, sizeof text, "%02d:%02d:%02d", seconds / 3600, seconds / 60 % 60, seconds % 60);
    return text;
}

}  // namespace

// Building and upgrading

void City::checkNewBuilding(int land, int type) const {
    refuseUnless(plot(land).state != BUILD_STATE::Locked, REFUSED::NOT_OPEN);
    refuseUnless(typeAt(land) == BUILD_TYPE::Empty, REFUSED::BUILDING_BUSY);
    // The row of level 0 holds the step from nothing to level 1, so a type without one cannot be
    // built.
    refuseUnless(allows(_config.getConfig<CityLandRow>(land), type) && _tables.getLevel(type, 0), CONDITIONS_UNMET);
    refuseUnless(count(type) < _tables.getCap(type, level()).num, MOST_OF_TYPE);
}

int City::buildSeconds(const BuildingLevelRow& step) const {
    return _player.state<Bonuses>().hasten(step.level_up_time, KING_BUILD_SPEED);
}

// Describes the step from level to level + 1 without paying or changing anything, so the timed way
// and buyLevel can share it. Price, time and needs stand in the row of the level being left: going
// from 3 to 4 reads row 3, and row 4 has to exist as well.
Work City::nextLevel(int type, int level) {
    const BuildingTypeRow* row = _config.getConfig<BuildingTypeRow>().find(type);
    const BuildingLevelRow* step = _tables.getLevel(type, level);
    // At level 0 the levelUp flag is not asked for, so a type that cannot be raised can still be
    // put up.
    refuseUnless(step && (level == 0 || (row && row->levelUp == 1)), CONDITIONS_UNMET);
    refuseUnless(_tables.getLevel(type, level + 1), HIGHEST_LEVEL);
    for (const PreBuilding& needed : step->pre_building)
        refuseUnless(highest(needed.building_id) >= needed.building_level, CONDITIONS_UNMET);

    // Calling off a new building has to empty the plot, because startBuilding has already written
    // the type there. Calling off an upgrade needs no errand, as the level changes only in
    // finishLevel.
    return {.kind = SPEEDUP_TYPE::Levup,
            .seconds = buildSeconds(*step),
            .price = {costOf(*step), step->level_up_item},
            .freeTime = KING_BUILD_FREE_TIME,
            .help = level ? HELP_TYPE::Levup : HELP_TYPE::Create,
            .done = errand<&City::finishLevel>(_player, type, level + 1),
            .cancelled = level ? Errand<int>() : errand<&City::clear>(_player)};
}

void City::finishLevel(int type, int level, int land) {
    level = std::min(level, _tables.getMaxLevel(type));  // begun under other tables
    setLevel(land, level);
    countBuildings();
    _player.world.announce(Deed::Built{_player, land, type, level});
}

void City::clear(int land) { _plots.at(land) = {}; }

// Empties a plot whatever is going on there. His running job is cancelled with the usual refund,
// his finished one still pays out through done, and a job that is not his ends as cancelled.
void City::vacate(int land) {
    const Job* job = jobAt(land);
    if (job && job->isHis && !job->isOver)
        cancel(land);
    else if (job)
        end(land, job->isHis ? &Work::done : &Work::cancelled);
    // The handle of the output timer lives in the plot, so it must be used before clear overwrites
    // it; otherwise onOutputChanged would still fall due here.
    _player.world.clock.cancel(_plots.at(land).change);
    clear(land);
}

// The order matters: freeBuilder and pay may refuse, so both come before the builder and the plot
// are claimed. The type is set before begin, which tells the client about the plot.
void City::startBuilding(int land, int type, int state, Work work) {
    const int builder = freeBuilder(type, work.seconds);
    pay(_player, work.price);
    _builders.at(builder).land = land;
    _plots.at(land).type = type;
    begin(land, state, std::move(work));
}

void City::build(int land, int type) {
    checkNewBuilding(land, type);
    startBuilding(land, type, BUILD_STATE::Levup, nextLevel(type, 0));
}

void City::levelUp(int land) {
    const Plot& plot = idleBuilding(land);
    startBuilding(land, plot.type, BUILD_STATE::Levup, nextLevel(plot.type, plot.level));
}

// On an empty plot the asked type must pass the checks for a new building; on any other the type
// that stands there replaces it.
void City::buyLevel(int land, int type) {
    if (typeAt(land) == BUILD_TYPE::Empty)
        checkNewBuilding(land, type);
    else
        type = idleBuilding(land).type;
    const Work work = nextLevel(type, levelAt(land));
    pay(_player, priceAtOnce(work));
    // finishLevel hands only land and level to setLevel, so the type of a new building must be in
    // place first.
    _plots.at(land).type = type;
    work.done(land);
    tell({land});
}

void City::remove(int land) {
    const Plot& plot = idleBuilding(land);
    refuseUnless(_config.getConfig<CityLandRow>(land).remove == 1, CONDITIONS_UNMET);
    // Pulling down takes as long as the latest step up.
    const BuildingLevelRow* built = _tables.getLevel(plot.type, plot.level - 1);
    // No price is given, so removal costs only a builder's time. A level 5 building reads row 4,
    // the step from 4 to 5.
    startBuilding(land, plot.type, BUILD_STATE::Removing,
                  {.kind = SPEEDUP_TYPE::Remove,
                   .seconds = built ? buildSeconds(*built) : 0,
                   .freeTime = KING_BUILD_FREE_TIME,
                   .done = errand<&City::pullDown>(_player)});
}

// The kind and the stored goods are fetched first, because output depends on the level and clear
// wipes both type and store.
void City::pullDown(int land) {
    const auto* kind = BuildDefine::findResBuild(typeAt(land));
    const int harvest = kind ? takeOut(plot(land)) : 0;
    setLevel(land, 0);
    clear(land);
    countBuildings();
    if (!harvest) return;
    _king.gain(kind->money, harvest);
    _player.world.announce(Deed::Harvested{_player, kind->money, harvest});
}

void City::unlock(int land) {
    Plot& plot = this->plot(land);
    const int level = unlockLevel(_config.getConfig<CityLandRow>(land));
    if (plot.state != BUILD_STATE::Locked) throw Refusal{CONDITIONS_UNMET};
    if (level > SOON) throw Refusal{REFUSED::NOT_OPEN};
    checkCityLevel(_player, level);
    std::set<int> opened{land};
    if (plot.type == BUILD_TYPE::LandBlock) {
        // The ground under it opens with it.
        _plots.erase(land);
        // The erased plot leaves the set, or at(open) below would throw. The reference plot is
        // dead from here on; level was copied before.
        opened.clear();
        for (const auto& [other, covered] : _plots)
            if (covered.type != BUILD_TYPE::LandBlock && covered.state == BUILD_STATE::Locked &&
                unlockLevel(_config.getConfig<CityLandRow>(other)) == level)
                opened.insert(other);
    }
    for (const int open : opened) _plots.at(open).state = BUILD_STATE::Normal;
    tell(opened);
}

// Moves a building to an empty plot or lets two buildings trade places. In a trade the first plot
// must also allow the type that comes back.
void City::move(int land, int target) {
    Plot &from = plot(land), &to = plot(target);
    const CityLandRow &fromRow = _config.getConfig<CityLandRow>(land), &toRow = _config.getConfig<CityLandRow>(target);
    const bool isPossible = land != target && fromRow.move == 1 && from.type != BUILD_TYPE::Empty &&
                            from.state != BUILD_STATE::Locked && to.state != BUILD_STATE::Locked &&
                            allows(toRow, from.type) && (to.type == BUILD_TYPE::Empty || allows(fromRow, to.type));
    if (!isPossible) throw Refusal{CONDITIONS_UNMET};

    // Whole plots are swapped, so level, job, store and boost travel with the building.
    std::swap(from, to);
    // Builders know their plot by number and have to follow. The else keeps a builder who was just
    // sent to target from being sent straight back.
    for (auto& [id, builder] : _builders) {
        if (builder.land == land)
            builder.land = target;
        else if (builder.land == target)
            builder.land = land;
    }

    // What falls due names its plot, so it is asked for anew.
    for (const int moved : {land, target}) {
        // After the swap each plot holds timer handles that were set for the other land; both
        // calls cancel those and set new ones.
        watchJob(moved);
        watchOutput(moved);
    }
    tell({land, target});
    tellBuilders();
}

// Of what may stand on a plot, the type that the city has fewest of.
int City::rarestFor(int land, int cityLevel) const {
    int rarest = BUILD_TYPE::Empty, fewest = std::numeric_limits<int>::max();
    for (const int type : _config.getConfig<CityLandRow>(land).select_type) {
        const int owned = count(type);
        // Skips types at their cap and those no rarer than the best so far, so on a tie the
        // earlier one stays. With A at 2 of 4 and B at 1 of 1, B is full and A is chosen. If all
        // are full, Empty is returned.
        if (owned >= std::min(fewest, _tables.getCap(type, cityLevel).num)) continue;
        fewest = owned;
        rarest = type;
    }
    return rarest;
}

void City::grow(int level) {
    // Walks the table rather than _plots, so that erasing a LandBlock does not break the loop.
    for (const CityLandRow& row : _config.getConfig<CityLandRow>()) {
        if (!_plots.contains(row.key) || unlockLevel(row) > level) continue;
        Plot& plot = _plots.at(row.key);
        if (plot.type == BUILD_TYPE::LandBlock) {
            _plots.erase(row.key);
            continue;
        }
        // Ends building work first, so its builder is free and its errand cannot later overwrite
        // the level set below. The reference survives even a removal, as clear assigns to the
        // entry and does not erase it.
        if (plot.job && plot.state != BUILD_STATE::Produce) end(row.key, &Work::done);
        if (plot.state == BUILD_STATE::Locked) plot.state = BUILD_STATE::Normal;
        if (!plot.level) plot.type = rarestFor(row.key, level);
        const BuildingTypeRow* type = _config.getConfig<BuildingTypeRow>().find(plot.type);
        if (type && type->levelUp == 1) setLevel(row.key, std::min(level, _tables.getMaxLevel(plot.type)));
    }
    countBuildings();
    tellAll();
}

// Builders

int City::freeBuilder(int type, int seconds) const {
    std::optional<int> rentLeft;
    // Takes the first idle, rented builder whose rent outlasts the work. With 600 seconds of rent
    // left and 900 of work, the refusal names 00:10:00 and 00:15:00; a rent that has run out is
    // not noted, so the player hears that the builders are busy.
    for (const auto& [id, builder] : _builders) {
        if (builder.land || !builder.isRented) continue;
        if (!builder.rentEnd || builder.rentEnd - now() >= seconds) return id;
        if (builder.rentEnd > now()) rentLeft = builder.rentEnd - now();
    }
    if (!rentLeft) throw Refusal{BUILDERS_BUSY};
    const std::string& name = _config.text(_config.getConfig<BuildingTypeRow>(type).name);
    throw Refusal{RENT_TOO_SHORT, {durationText(*rentLeft), name, durationText(seconds)}};
}

void City::rentBuilderForCoins() {
    checkCityLevel(_player, _config.getSystemParam(Params::SECOND_BUILDER_LEVEL));
    // Asked before paying; rentBuilder asks again, since using the item leads there directly.
    refuseUnless(!isHiredForGood(), HIRED_FOR_GOOD);
    pay(_player, inCoins(_config.getSystemParam(Params::SECOND_BUILDER_PRICE)));
    rentBuilder(_config.getConfig<ItemRow>(BuildDefine::QUEUE_ITEM).effect_param.at(0));
}

// A rented builder with rentEnd 0 stays for good, which is the state that hireBuilder sets.
bool City::isHiredForGood() const {
    const Builder& second = _builders.at(BuildDefine::SECOND_QUEUE);
    return second.isRented && !second.rentEnd;
}

void City::hireBuilder() {
    _builders.at(BuildDefine::SECOND_QUEUE).isRented = true;
    _builders.at(BuildDefine::SECOND_QUEUE).rentEnd = 0;
    tellBuilders();
}

void City::rentBuilder(std::int64_t seconds) {
    refuseUnless(!isHiredForGood(), HIRED_FOR_GOOD);
    Builder& second = _builders.at(BuildDefine::SECOND_QUEUE);
    second.isRented = true;
    // A running rent is extended and a lapsed one starts from now. At time 1000, adding 3600
    // seconds turns an end of 1600 into 5200, and an end of 400 into 4600.
    second.rentEnd = fitted(std::max(second.rentEnd, now()) + seconds);
    tellBuilders();
}

}  // namespace corvanth
