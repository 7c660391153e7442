// The troop that the player puts together for a march: two heroes and so many soldiers of each kind, with what it
// carries, how strong it is and how long it takes.
#pragma once

#include <array>
#include <cstdint>
#include <limits>
#include <map>
#include <vector>

#include "config/rules/MarchPower.h"
#include "package/land/army/model/vo/ArmySoldierBaseVo.h"
#include "package/wars/mapmenus/model/MarchGoal.h"

namespace corvanth {

struct CS_TROOP_ATTR;
class HeroVo;
struct pt_army_data;
class WarFlagTeamSettingVo;

class MarchPlan {
public:
    static constexpr int HERO_SLOTS = 2;
    // What could not be done as a formation says.
    struct Shortfall {
        bool heroReplaced = false, heroMissing = false;
        std::vector<int> soldiers;
    };

    explicit MarchPlan(MarchGoal goal);  // with the heroes and soldiers that suit it, but nobody off the wall
    const MarchGoal& getGoal() const { return _goal; }

    int getHero(int slot) const { return _heroList.at(slot); }  // 0 for an empty slot
    void setHero(int slot, int hero) { _heroList.at(slot) = hero; }
    std::vector<int> getHeroes() const;

    int getRule() const { return _rule; }
    // Who could go, in the rule's order; who comes home after the rule was applied stands last.
    std::vector<ArmySoldierBaseVo> getSoldiers() const;
    int getCount(int soldier) const;
    int setCount(int soldier, int wanted);  // gives what the limit and the city allow of that
    int removeOne(int soldier);             // also from more than the limit allows
    void clear() { _selectList.clear(); }
    bool followCity();  // drops soldiers who are no longer there; whether there were any
    void autoSelectByRule(int rule);
    void chooseAtMost(int soldiers) { _mostChosen = soldiers; }  // by a rule
    Shortfall applyFormation(const WarFlagTeamSettingVo& formation, bool takeDefenders);

    int getTotal() const;
    int getLimit() const;
    std::int64_t getLoad() const;
    std::int64_t getCarriedAmount() const;
    std::int64_t getPower() const;
    std::int64_t getHeroPower() const;
    double getGatheringBonus() const;  // percent
    double getMonsterSpeedBonus() const;
    int getSpeed() const;  // of the slowest; 0 without soldiers
    int getSeconds() const;
    std::optional<Odds> getOdds() const;  // against a power that is known

    std::optional<CS_WORLD_MARCH> getOrder() const;
    CS_TROOP_ATTR getDetailRequest() const;

private:
    std::vector<int> recommendHeroes(std::vector<int> excluded) const;
    template <class Of>
    double sumOverHeroes(Of value) const;
    double getHeroBonus(int attribute) const;  // percent
    double getLoadFactor() const;
    std::map<int, double> getHeroFightBonuses() const;  // percent, by attribute
    std::vector<pt_army_data> getArmyList() const;
    void listNewKinds();

    MarchGoal _goal;
    std::array<int, HERO_SLOTS> _heroList{};
    std::map<int, int> _selectList;  // count by soldier
    std::vector<int> _kinds;         // as they stand on the page
    int _rule = 0;
    int _mostChosen = std::numeric_limits<int>::max();
};

}  // namespace corvanth
