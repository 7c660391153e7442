/*
 * Holds two heroes and a count for each kind of soldier for one MarchGoal, and works out load,
 * power, speed, time and the order from them at each call, so a change needs no refresh. The
 * heroes raise the soldier limit and the load, so they must be in place before soldiers are
 * picked. Setting a hero later leaves the counts alone; autoSelectByRule fits them again. _kinds
 * keeps the order on the page and _selectList the counts, where a kind may stand with zero.
 */
#include "package/wars/mapmenus/model/MarchPlan.h"

#include <algorithm>
#include <cmath>

#include "config/ConfigManager.h"
#include "config/Numbers.h"
#include "config/Params.h"
#include "config/rows/HeroRows.h"
#include "core/GameMode.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/hero/model/HeroModel.h"
#include "package/land/army/model/ArmyTroops.h"
#include "package/land/world/model/SceneModel.h"
#include "package/land/world/model/vo/ResourceVo.h"
#include "package/wars/warflag/model/vo/WarFlagTeamSettingVo.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {
namespace {

constexpr double PERCENT = 100;

// The lord's attributes are kept in hundredths of a percent: 1250 gives 12.5. Hero bonuses are
// percent already, so the two can be added. KING_FIGHT_ARMY_NUM is a number of soldiers and must
// not go through here.
double lordBonus(int attribute) { return static_cast<double>(kingData().getAttrValue(attribute)) / PERCENT; }
int inCity(int soldier) { return ArmyTroops::getArmyInNum(soldier); }

// The share of the hero's attribute grows with each level after the first. With base_radio 10,
// lv_radio 2 and level 3 the rate is 14, and an attribute of 50 adds 14 * 50 / 100 = 7 to the
// skill's own value.
void addSkillBonuses(std::map<int, double>& bonuses, const HeroVo& hero) {
    for (const auto& [slot, skill] : hero.getSkillList()) {
        for (const SkillAttr& attr : Game->Config.getConfig<SkillRow>(skill.getHeroSkillID()).attr) {
            const double rate = attr.lv_radio * (skill.getHeroSkillLevel() - 1) + attr.base_radio;
            const double bonus = attr.value + rate * hero.getAttributeControl() / PERCENT;
            // A bonus for all soldiers is booked once for each class, because getPower looks
            // bonuses up under the single attributes. Bonuses on the same attribute add up.
            if (const auto ofAll = spreadAttribute(attr.type)) {
                for (int kind = 1; kind <= SOLDIER_CLASSES; ++kind) bonuses[ofSoldierClass(*ofAll, kind)] += bonus;
            } else {
                bonuses[attr.type] += bonus;
            }
        }
    }
}

}  // namespace

MarchPlan::MarchPlan(MarchGoal goal) : _goal(std::move(goal)) {
    // Relies on getting no more than HERO_SLOTS heroes, as the array has no room for others. Slots
    // without a recommendation stay 0.
    std::ranges::copy(recommendHeroes({}), _heroList.begin());
    autoSelectByRule(_goal.getFirstRule());
}

// --- heroes ---------------------------------------------------------------------------------------------------------

// No defender leaves the wall unasked.
std::vector<int> MarchPlan::recommendHeroes(std::vector<int> excluded) const {
    // The argument is a copy, so the defenders are added without touching the caller's list.
    for (const HeroVo& defender : model<HeroModel>().getDefenseHeroInfoList()) excluded.push_back(defender.getID());
    const SceneBaseVo& target = _goal.getTarget();
    return model<HeroModel>().getMarchRecommonHero(
        _goal.getHeroAct(), HERO_SLOTS, excluded,
        {.type = target.getType(), .subtype = target.getSubType(), .soldier = model<ArmyModel>().getMaxInNumArmyId()});
}

std::vector<int> MarchPlan::getHeroes() const {
    std::vector<int> heroes;
    std::ranges::remove_copy(_heroList, std::back_inserter(heroes), 0);
    return heroes;
}

template <class Of>
double MarchPlan::sumOverHeroes(Of value) const {
    double sum = 0;
    for (const int hero : _heroList)
        if (hero) sum += value(model<HeroModel>().getHero(hero));
    return sum;
}

double MarchPlan::getHeroBonus(int attribute) const {
    return sumOverHeroes([attribute](const HeroVo& hero) { return hero.getSkillAttByType(attribute); });
}

std::int64_t MarchPlan::getHeroPower() const {
    return roundDown(sumOverHeroes([](const HeroVo& hero) { return hero.getFight(); }));
}

// Counts for a ResourceVo alone; an alliance building that can be collected from gives 0.
double MarchPlan::getGatheringBonus() const {
    const auto* field = dynamic_cast<const ResourceVo*>(&_goal.getTarget());
    if (!field) return 0;
    return field->getCollectAttr() +
           sumOverHeroes([field](const HeroVo& hero) { return hero.getCollectSpeed(field->getSubType()); });
}

double MarchPlan::getMonsterSpeedBonus() const {
    return lordBonus(KING_MONSTER_MARCH_SPEED) + getHeroBonus(KING_MONSTER_MARCH_SPEED) +
           getHeroBonus(KING_MARCH_SPEED);
}

std::map<int, double> MarchPlan::getHeroFightBonuses() const {
    std::map<int, double> bonuses;
    for (const int hero : getHeroes()) addSkillBonuses(bonuses, model<HeroModel>().getHero(hero));
    return bonuses;
}

// --- soldiers -------------------------------------------------------------------------------------------------------

std::vector<ArmySoldierBaseVo> MarchPlan::getSoldiers() const {
    std::vector<ArmySoldierBaseVo> soldiers;
    for (const int kind : _kinds) soldiers.push_back(ArmyTroops::getArmyVoById(kind));
    return soldiers;
}

// Appends and never reorders, so rows already on the page keep their places. For the pure order of
// the rule, _kinds has to be emptied first, as autoSelectByRule does.
void MarchPlan::listNewKinds() {
    for (const ArmySoldierBaseVo& kind : ArmyTroops::getArmyListInCity(_rule))
        if (!std::ranges::count(_kinds, kind.getID())) _kinds.push_back(kind.getID());
}

int MarchPlan::getCount(int soldier) const {
    const auto found = _selectList.find(soldier);
    return found == _selectList.end() ? 0 : found->second;
}

int MarchPlan::getTotal() const {
    int total = 0;
    for (const auto& [soldier, count] : _selectList) total += count;
    return total;
}

// Each hero's share is rounded down by itself: 10.6 and 10.6 add 20, not 21. The goal's room can
// lower the limit but not raise it: with 5000 of his own and room for 1200 the limit is 1200, with
// room for 8000 it stays 5000.
int MarchPlan::getLimit() const {
    const double byHeroes =
        sumOverHeroes([](const HeroVo& hero) { return std::floor(hero.getSkillAttByType(KING_FIGHT_ARMY_NUM)); });
    const int own = static_cast<int>(kingData().getAttrValue(KING_FIGHT_ARMY_NUM) + roundDown(byHeroes));
    return within(_goal.getRoom().value_or(own), 0, own);
}

// The other kinds keep their counts and this one gets what is left. With a limit of 1000, 800
// others, 300 in the city and 500 wanted, it becomes 200. When the others alone pass the limit, as
// after taking out a hero, it becomes 0, which is why removeOne does not go through here.
int MarchPlan::setCount(int soldier, int wanted) {
    const int others = getTotal() - getCount(soldier);
    return _selectList[soldier] = std::max(std::min({wanted, getLimit() - others, inCity(soldier)}), 0);
}

int MarchPlan::removeOne(int soldier) { return _selectList[soldier] = std::max(getCount(soldier) - 1, 0); }

// Counts are cut to what the city still has but their entries stay, at zero if need be. The total
// is taken before the cut, so the answer tells whether the chosen troop shrank, not whether kinds
// vanished from the page.
bool MarchPlan::followCity() {
    std::erase_if(_kinds, [](int kind) { return inCity(kind) == 0; });
    listNewKinds();
    const int before = getTotal();
    for (auto& [soldier, count] : _selectList) count = std::min(count, inCity(soldier));
    return getTotal() < before;
}

// Fills the troop kind by kind in the rule's order, until the room is used up or, where there is
// something to gather, the load suffices. For an amount of 1000 at a ratio of 0.5 a load of 2000
// is missing; 100 soldiers carrying 15 each leave 500, and of the next kind, carrying 20 each, 25
// go.
void MarchPlan::autoSelectByRule(int rule) {
    _rule = rule;
    _kinds.clear();
    listNewKinds();
    clear();
    const bool byLoad = _goal.getAmount() > 0;
    const double factor = getLoadFactor();
    double missingLoad = _goal.getAmount() / _goal.getLoadRatio();
    // _mostChosen binds this choice alone; setCount and applyFormation do not ask for it.
    int room = std::min(getLimit(), _mostChosen);
    for (const ArmySoldierBaseVo& kind : getSoldiers()) {
        if (room <= 0 || (byLoad && roundUp(missingLoad) <= 0)) break;
        const double each = kind.getFreeWeight() * factor;
        std::int64_t count = std::min(kind.getInCityNum(), room);
        // Rounded up so that the last soldier covers the remainder. A kind that carries nothing
        // skips this, which also avoids dividing by zero.
        if (byLoad && each > 0) count = std::min(count, roundUp(missingLoad / each));
        _selectList[kind.getID()] = static_cast<int>(count);
        room -= static_cast<int>(count);
        missingLoad -= static_cast<double>(count) * each;
    }
}

MarchPlan::Shortfall MarchPlan::applyFormation(const WarFlagTeamSettingVo& formation, bool takeDefenders) {
    Shortfall shortfall;
    std::vector<int> named = formation.getHeroList();
    std::vector<int> standIns = recommendHeroes(named);
    named.resize(HERO_SLOTS);
    standIns.resize(HERO_SLOTS);
    for (int slot = 0; slot < HERO_SLOTS; ++slot) {
        _heroList[slot] = named[slot];
        if (!named[slot]) continue;
        const HeroVo& hero = model<HeroModel>().getHero(named[slot]);
        // A hero out on a march is always replaced, one on the wall unless the caller allows
        // taking him. Only the first case is reported in the shortfall.
        if (hero.isFight() || (hero.isDefense() && !takeDefenders)) _heroList[slot] = standIns[slot];
        if (hero.isFight()) (standIns[slot] ? shortfall.heroReplaced : shortfall.heroMissing) = true;
    }
    clear();
    for (const pt_army_data& entry : formation.getArmyList()) {
        // Held to what the city has, not to getLimit, so the total may stand above the limit
        // afterwards.
        const int count = _selectList[entry.id] = std::min<int>(entry.num, inCity(entry.id));
        if (count < entry.num) shortfall.soldiers.push_back(entry.id);
    }
    return shortfall;
}

// --- what it comes to -----------------------------------------------------------------------------------------------

double MarchPlan::getLoadFactor() const {
    return 1 + (getHeroBonus(KING_ARMY_LOAD) + lordBonus(KING_ARMY_LOAD)) / PERCENT;
}

// Rounded up once, over the whole troop; rounding for each kind would give more.
std::int64_t MarchPlan::getLoad() const {
    double load = 0;
    for (const auto& [soldier, count] : _selectList) load += double(ArmySoldierBaseVo(soldier).getFreeWeight()) * count;
    return roundUp(load * getLoadFactor());
}

std::int64_t MarchPlan::getCarriedAmount() const {
    return roundDown(static_cast<double>(getLoad()) * _goal.getLoadRatio());
}

// Skill bonuses count for the attribute they name, the heroes' command for base attributes alone.
// The skill map is built once, when the lambda is made, and not at each lookup.
std::int64_t MarchPlan::getPower() const {
    const double byCommand =
        sumOverHeroes([](const HeroVo& hero) { return heroBonus(Params::HERO_COMMAND, hero.getAttributeControl()); });
    const auto heroesBonus = [&, bySkills = getHeroFightBonuses()](int attribute) {
        const auto found = bySkills.find(attribute);
        return (found == bySkills.end() ? 0 : found->second) + (isBaseAttribute(attribute) ? byCommand : 0);
    };
    return marchPower(Game->Config, _selectList, heroesBonus, lordBonus);
}

int MarchPlan::getSpeed() const {
    // Zero stands for no soldiers yet, so the first kind sets the value and later ones can only
    // lower it.
    int slowest = 0;
    for (const pt_army_data& entry : getArmyList()) {
        const int speed = ArmySoldierBaseVo(entry.id).getMarchSpeed();
        slowest = slowest ? std::min(slowest, speed) : speed;
    }
    return slowest;
}

// The general and the special bonus are added before they are applied: 20 and 30 percent make a
// speed of 200 into 300. When joining a rally, the heroes' special bonus is left out and the
// lord's still counts.
int MarchPlan::getSeconds() const {
    double bonus = lordBonus(KING_MARCH_SPEED) + getHeroBonus(KING_MARCH_SPEED);
    if (const int special = _goal.getSpeedAttribute())
        bonus += lordBonus(special) + (_goal.getRally() ? 0 : getHeroBonus(special));
    const double speed = getSpeed() * (1 + bonus / PERCENT);
    return static_cast<int>(model<SceneModel>().calcuMarchCostTime(_goal.getDestination(), speed) *
                            _goal.getSlowDown());
}

std::optional<Odds> MarchPlan::getOdds() const {
    const std::optional<std::int64_t> defenders = _goal.getDefenderPower();
    return defenders ? std::optional(oddsAgainst(*defenders, getPower())) : std::nullopt;
}

// Leaves out the zero counts that setCount, removeOne and followCity keep, so orders and getSpeed
// see just kinds that really go.
std::vector<pt_army_data> MarchPlan::getArmyList() const {
    std::vector<pt_army_data> list;
    for (const auto& [soldier, count] : _selectList)
        if (count > 0) list.push_back({.id = soldier, .num = count});
    return list;
}

// The goal supplies target and type, the plan adds heroes and troops. An empty hero slot is sent
// as 0, and an order with no soldiers is not held back here.
std::optional<CS_WORLD_MARCH> MarchPlan::getOrder() const {
    std::optional<CS_WORLD_MARCH> order = _goal.getOrder();
    if (!order) return {};
    order->hero_id1 = _heroList[0];
    order->hero_id2 = _heroList[1];
    order->army_list = getArmyList();
    return order;
}

CS_TROOP_ATTR MarchPlan::getDetailRequest() const {
    return {static_cast<int>(_goal.getDetailType()), _heroList[0], _heroList[1], getArmyList()};
}

}  // namespace corvanth
