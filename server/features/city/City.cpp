/*
 * Holds what stands on each plot of a player's city, turns it into power and bonuses for the king,
 * and describes it to the client. The constructor lays out a new city, and `onRestored` fits a
 * saved one to the present tables. Levels flow out through `countBuildings`, and changed bonuses
 * come in through `onBonusChanged`, which tells the client of the plots they touch. Full lists and
 * updates are both built by `describe`, so a plot looks the same in either.
 */
#include "server/features/city/City.h"

#include <algorithm>

#include "config/Params.h"
#include "protocol/MainCityProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/features/city/CityRules.h"
#include "server/features/king/Bonuses.h"

namespace corvanth {
namespace {

enum DataKind { FULL_LIST = 1, UPDATE = 2 };

// Effects
constexpr int WOOD_GUARDED = 5;  // by the storehouse; food, stone and iron follow
constexpr int TOWER_ATTACK = 10;

// The effects of buildings that are attributes of the king.
struct BuildingBonus {
    // The effect, summed over all buildings of the type, is added to the attribute. A page of 0
    // means that nothing is shown.
    int type, effect, attribute;
    int page = 0;  // the effect beside which the building's page shows what others add
};
// Several rows may feed one attribute, as the four of the WelfareHouse do, so their sums have to
// be added and not overwrite each other. The effect that counts and the one shown may differ, as
// for Conscription.
constexpr BuildingBonus BUILDING_BONUSES[] = {
    {BUILD_TYPE::Embassy, 2, KING_HELP_ARMY_NUM, 2},
    {BUILD_TYPE::Academy, 9, KING_SCIENCE_SPEED},
    {BUILD_TYPE::WarFlag, 11, KING_FIGHT_ARMY_NUM, 11},
    {BUILD_TYPE::Wall, BUILD_WALL_MAX_DEFENSE, KING_CITY_DEFENSE},
    {BUILD_TYPE::Hospital, BuildDefine::BUILD_HOSPITAL_ONE, KING_CAPACITY_WOUNDED},
    {BUILD_TYPE::Conscription, BuildDefine::BUILD_RECRUIT_ONE, KING_RECRUIT_NUM, BuildDefine::BUILD_RECRUIT_TOTAL},
    {BUILD_TYPE::Trap, 52, KING_TRAP_MAX, 52},
    {BUILD_TYPE::WelfareHouse, WOOD_GUARDED, KING_WAREHOUSE_NUM},
    {BUILD_TYPE::WelfareHouse, WOOD_GUARDED + 1, KING_WAREHOUSE_NUM},
    {BUILD_TYPE::WelfareHouse, WOOD_GUARDED + 2, KING_WAREHOUSE_NUM},
    {BUILD_TYPE::WelfareHouse, WOOD_GUARDED + 3, KING_WAREHOUSE_NUM},
};

// On the page of such a building.
bool showsBonus(int type, int attribute) {
    // The tower is not in the table above, because its attack is raised for each tower by itself
    // and is no sum given to the king.
    if (type == BUILD_TYPE::ArrowTower) return attribute == KING_TOWER_ATTACK;
    return std::ranges::any_of(BUILDING_BONUSES, [&](const BuildingBonus& bonus) {
        return bonus.type == type && bonus.attribute == attribute && bonus.page;
    });
}

bool isLandBlock(int land) {
    const auto& blocks = BuildDefine::LOCK_LAND_RESIDS;
    return std::ranges::any_of(blocks, [land](const auto& block) { return block.landId == land; });
}

}  // namespace

City::City(Player& player)
    : _player(player),
      _king(player.state<King>()),
      _config(content(player.world)),
      _tables(arranged<BuildingTables>(player.world)),
      _builders{{1, {}}, {BuildDefine::SECOND_QUEUE, {}}} {
    // Rented with a rentEnd of 0 means for good, so the first builder is never locked. The second
    // stays locked until he is rented or hired.
    _builders[1].isRented = true;
    for (const CityLandRow& row : _config.getConfig<CityLandRow>()) {
        Plot& plot = _plots[row.key];
        if (isLandBlock(row.key)) plot.type = BUILD_TYPE::LandBlock;
        // Reads the king's own figure, since `level()` would find no main building on the plots
        // yet.
        if (unlockLevel(row) > _king.get(KING_MAINCITY_LEVEL)) plot.state = BUILD_STATE::Locked;
    }
    // Each entry gives land, type and level. A land that the table of plots lacks makes `at`
    // throw.
    for (const Param& building : _config.getSystemParam(Params::START_BUILDINGS)) {
        _plots.at(building[0]).type = building[1];
        setLevel(building[0], building[2]);
    }
}

// The tables may have other plots and buildings than those of the saved city. What was under way in these gives
// back soldiers and goods, so all that is his has to be tidy by now.
void City::onRestored() {
    const auto& lands = _config.getConfig<CityLandRow>();
    for (auto& [land, plot] : _plots) {
        const bool isBuilt = plot.type != BUILD_TYPE::LandBlock && plot.type != BUILD_TYPE::Empty;
        // Vacated while the plot still exists, so that its work is ended before `dropUnknown`
        // takes the plot away. The levels are then lowered to the highest the table has: a saved
        // 30 becomes 25 if the rows end there, but never less than 1.
        if (!lands.find(land) || (isBuilt && !_config.getConfig<BuildingTypeRow>().find(plot.type))) vacate(land);
        while (plot.level > 1 && !_tables.getLevel(plot.type, plot.level)) --plot.level;
    }
    dropUnknown<CityLandRow>(_player.world, _plots);
    // `try_emplace` adds only plots that are missing, so existing ones keep their state. A land
    // block that is missing is not brought back.
    for (const CityLandRow& row : lands)
        if (!isLandBlock(row.key) && _plots.try_emplace(row.key).second && unlockLevel(row) > level())
            _plots.at(row.key).state = BUILD_STATE::Locked;
    // Comes last, since power and bonuses have to be counted from the corrected levels.
    countBuildings();
}

// What stands where

int City::highest(int type) const {
    int level = 0;
    for (const auto& [land, plot] : _plots)
        if (plot.type == type) level = std::max(level, plot.level);
    return level;
}

int City::count(int type) const {
    // Buildings still at level 0 count here, unlike in `lands`.
    return static_cast<int>(std::ranges::count_if(_plots, [type](const auto& p) { return p.second.type == type; }));
}

std::vector<int> City::lands(int type) const {
    std::vector<int> found;
    for (const auto& [land, plot] : _plots)
        if (plot.type == type && plot.level) found.push_back(land);
    // Equal levels stay in the order of their land ids: levels 3, 5, 5 on the lands 1, 2, 3 give
    // 2, 3, 1.
    std::ranges::stable_sort(found, std::greater(), [this](int land) { return levelAt(land); });
    return found;
}

int City::landOf(int type) const {
    const std::vector<int> found = lands(type);
    refuseUnless(!found.empty(), CITY_TEXT::NO_SUCH_BUILDING);
    return found.front();
}

std::int64_t City::effectSum(int type, int effect) const {
    std::int64_t sum = 0;
    for (const auto& [land, plot] : _plots)
        if (plot.type == type && plot.level)
            if (const BuildingEffect* found = _tables.getEffect(type, plot.level, effect)) sum += found->effect_value;
    return sum;
}

std::int64_t City::guarded(MoneyType resource) const {
    // Wood gives 5, and the next three resources 6 to 8, so MoneyType has to keep them side by
    // side in the order of the effects.
    const int effect = WOOD_GUARDED + static_cast<int>(resource) - static_cast<int>(MoneyType::Wood);
    return _player.state<Bonuses>().raise(effectSum(BUILD_TYPE::WelfareHouse, effect), KING_WAREHOUSE_RATE);
}

const City::Plot& City::plot(int land) const {
    // Refuses a land that the city lacks. The overload for changing a plot goes through here too,
    // so land ids from requests need no check of their own.
    const auto found = _plots.find(land);
    refuseUnless(found != _plots.end(), REFUSED::NOT_OPEN);
    return found->second;
}

City::Plot& City::idleBuilding(int land) {
    Plot& plot = this->plot(land);
    // An empty or locked plot is refused first. After that the kind of refusal depends on the job:
    // one that is over has to be collected, a running one is either production or other work.
    refuseUnless(plot.type != BUILD_TYPE::Empty && plot.state != BUILD_STATE::Locked, CITY_TEXT::CONDITIONS_UNMET);
    if (!plot.job) return plot;
    if (plot.job->isOver) throw Refusal{CITY_TEXT::COLLECT_FIRST};
    throw Refusal{plot.state == BUILD_STATE::Produce ? +CITY_TEXT::AT_WORK : +REFUSED::BUILDING_BUSY};
}

void City::setDetail(int land, const std::map<int, int>& detail) {
    // Merges: attributes not named in `detail` keep their values.
    for (const auto& [attribute, value] : detail) plot(land).detail[attribute] = value;
    tell({land});
}

// What levels and bonuses change

void City::setLevel(int land, int level) {
    Plot& plot = _plots.at(land);
    // What the building has yielded so far has to be counted at the old level before the new one
    // is set. Power and bonuses are not touched here; `countBuildings` is needed for them.
    countOutput(plot);
    plot.level = level;
    watchOutput(land);
}

void City::countBuildings() {
    // Everything is summed afresh from the plots, so calling this more often than needed counts
    // nothing twice.
    std::int64_t power = 0;
    for (const auto& [land, plot] : _plots)
        if (const BuildingLevelRow* row = plot.level ? _tables.getLevel(plot.type, plot.level) : nullptr)
            power += row->power;
    Bonuses::List bonuses;
    for (const BuildingBonus& bonus : BUILDING_BONUSES) bonuses[bonus.attribute] += effectSum(bonus.type, bonus.effect);

    _king.set(KING_MAINCITY_LEVEL, level());
    _king.setPower(KING_FIGHT_BUILD, power);
    _player.state<Bonuses>().set(BonusSource::Buildings, std::move(bonuses));
    // Announced only when level, power and bonuses are set, so that listeners read the new
    // figures.
    _player.world.announce(Deed::CityChanged{_player});
}

void City::onBonusChanged(int attribute) {
    // A set, so that a plot touched in several ways is told once.
    std::set<int> changed;
    for (auto& [land, plot] : _plots) {
        const auto* kind = BuildDefine::findResBuild(plot.type);
        const bool isOutput = kind && attribute == outputAttribute(kind->money);
        // Speed matters for idle buildings too, since each finished one may show the time of its
        // next level.
        const bool isTime =
            (plot.job && attribute == plot.job->freeTime) || (plot.level && attribute == KING_BUILD_SPEED);
        const bool isGuard = plot.type == BUILD_TYPE::WelfareHouse && attribute == KING_WAREHOUSE_RATE;
        const bool isShown = plot.level && showsBonus(plot.type, attribute);
        // A new rate shifts the moment at which the plot next changes, so it has to be watched
        // anew.
        if (isOutput) watchOutput(land);
        if (isOutput || isTime || isGuard || isShown) changed.insert(land);
    }
    if (!changed.empty()) tell(changed);
}

void City::setAwaited(int type, bool isAwaited) {
    // Inserting and erasing report whether anything changed, so a repeated call sends nothing. The
    // mark belongs to the type, so a building raised later shows it as well.
    const bool hasChanged = isAwaited ? _awaited.insert(type).second : _awaited.erase(type) > 0;
    if (!hasChanged) return;
    for (const int land : lands(type)) tell({land});
}

// What the client hears

pt_build_info City::describe(int land, const Plot& plot) const {
    pt_build_info info{land, plot.type, plot.level, plot.state};
    const BuildingTypeRow* type = _config.getConfig<BuildingTypeRow>().find(plot.type);
    // The row of the present level holds the time to the next one. Above level 0, types whose
    // levelUp is not 1 get no time.
    const BuildingLevelRow* step =
        plot.level == 0 || (type && type->levelUp == 1) ? _tables.getLevel(plot.type, plot.level) : nullptr;
    info.need_time = step ? buildSeconds(*step) : 0;  // of the next level, whatever is going on there now
    if (const auto& job = plot.job) {
        info.is_get = job->isOver ? 1 : 0;
        if (job->isOver && !job->isHis) info.state = BUILD_STATE::Normal;  // freight that waits holds nobody up
        info.start_time = job->start;
        info.left_time = job->end;
        // The moment from which the rest is free: with an end of 1000 and 300 free seconds, it is
        // 700. It is 0 for work without free time and for work that is over.
        info.free_time = job->freeTime && !job->isOver ? job->end - freeSeconds(*job) : 0;
        // Help can be asked for once, and only while the work runs.
        info.is_help = job->help != HELP_TYPE::None && !job->isHelpAsked && !job->isOver ? 1 : 0;
    }
    // Not a free draw while its building is at work: a tap would lead there, and never to the work.
    if (_awaited.contains(plot.type) && (!plot.job || plot.type == BUILD_TYPE::WelfareHouse)) info.is_get = 1;

    if (const auto* kind = BuildDefine::findResBuild(plot.type); kind) {
        // On a resource building the harvest alone decides this, whatever was set above.
        info.is_get = isReady(plot) ? 1 : 0;
        // Assigns the whole list, so it has to stand before the blocks that append to it.
        info.detail = {{BUILD_PRODUCE_OUTPUT_NUM, plot.harvested},
                       {BUILD_PRODUCE_MAX, plot.level && plot.stored >= capacity(plot) ? 1 : 0},
                       {BUILD_ADD_RES, plot.boostEnd ? 1 : 0},
                       {BUILD_ADD_RES_TIME, plot.boostEnd},
                       {kind->outputEffect, boosted(plot) + bonusOutput(plot)},
                       {kind->outputEffect + 1, addedRoom(plot)}};
    }

    if (plot.type == BUILD_TYPE::WelfareHouse && plot.level)
        for (int i = 0; i < 4; ++i) {
            const auto resource = static_cast<MoneyType>(static_cast<int>(MoneyType::Wood) + i);
            // Only the surplus is sent: if 1000 are guarded by the buildings and 1200 with the
            // bonus, it is 200.
            const std::int64_t bonus = guarded(resource) - effectSum(plot.type, WOOD_GUARDED + i);
            info.detail.push_back({WOOD_GUARDED + i, fitted(bonus)});
        }

    const Bonuses& bonuses = _player.state<Bonuses>();
    // Shows what comes from elsewhere: of a total of 500 with 300 from buildings, 200 are sent.
    for (const BuildingBonus& bonus : BUILDING_BONUSES)
        if (bonus.page && bonus.type == plot.type && plot.level)
            info.detail.push_back({bonus.page, fitted(bonuses.get(bonus.attribute) -
                                                      bonuses.from(BonusSource::Buildings, bonus.attribute))});
    // Raised from this tower's own attack, so towers of different levels show different surpluses.
    if (const BuildingEffect* attack = _tables.getEffect(plot.type, plot.level, TOWER_ATTACK)) {
        const std::int64_t own = attack->effect_value;
        info.detail.push_back({TOWER_ATTACK, fitted(bonuses.raise(own, KING_TOWER_ATTACK) - own)});
    }

    for (const auto& [attribute, value] : plot.detail) info.detail.push_back({attribute, value});
    return info;
}

void City::tell(const std::set<int>& lands) const {
    if (!_player.isOnline()) return;
    SC_BUILD_DATA data{UPDATE, {}, {}};
    // The lands must be plots of this city, or `at` throws.
    for (const int land : lands) data.build_list.push_back(describe(land, _plots.at(land)));
    _player.send(data);
}

void City::tellBuilders() const {
    SC_BUILD_QUEUE queues;
    for (const auto& [id, builder] : _builders) {
        int state = BUILD_QUEUE_STATE::NORMAL;
        // Work is looked at first, so a builder whose rent ends while he works is shown at work
        // and is locked only afterwards. A rentEnd of 0 never runs out.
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
        // Brings the stores up to this moment, since `describe` only reads them.
        countOutput(plot);
        data.build_list.push_back(describe(land, plot));
    }
    _player.send(data);
    tellBuilders();
}

KEPT(Player, City)

}  // namespace corvanth
