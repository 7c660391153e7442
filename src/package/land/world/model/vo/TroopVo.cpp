/*
 * Builds a troop either from the server's message or from a row of configured defenders, and
 * answers sums over its armies. Both ways fill the same two lists, and the totals are worked out
 * from them at each call, so nothing has to be kept in step.
 */
#include "package/land/world/model/vo/TroopVo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/rows/HeroRows.h"
#include "config/rows/WorldRows.h"
#include "core/GameMode.h"
#include "package/land/world/model/Relations.h"
#include "protocol/ProtocolType.h"

namespace corvanth {
namespace {

// The total has the getter's own return type and starts at zero, which is also the answer for an
// empty list.
template <class Amount>
Amount sum(const std::vector<ArmyVo>& armies, Amount (ArmyVo::*amount)() const) {
    Amount total = 0;
    for (const ArmyVo& army : armies) total += (army.*amount)();
    return total;
}

}  // namespace

TroopVo::TroopVo(const pt_troop_data& troop) : _playerId(troop.player_id), _playerName(troop.player_name) {
    // A hero whose id has no HeroRow is left out, so this list may be shorter than the server's.
    for (const pt_troop_hero_data& hero : troop.hero_list)
        if (Game->Config.getConfig<HeroRow>().find(hero.id)) _heroList.emplace_back().parseTroopHeroInfo(hero);
    for (const pt_troop_army_data& army : troop.army_list) _armyList.emplace_back(army.id, army.num, army.wound);
    // The negated level puts high levels first: (level 1, type 2), (3, 2), (3, 1) become (3, 1),
    // (3, 2), (1, 2).
    std::ranges::stable_sort(_armyList, {},
                             [](const ArmyVo& army) { return std::pair(-army.getLv(), army.getType()); });
}

TroopVo::TroopVo(const TroopsRow& defenders) {
    for (const TroopHero& hero : defenders.hero)
        _heroList.emplace_back().initTroopHeroInfoByCfg(hero.id, hero.lvl, hero.star, hero.type);
    for (const TroopSoldiers& army : defenders.army) _armyList.emplace_back(army.id, army.num);
}

bool TroopVo::isSelf() const { return Relations::isSelf(_playerId); }

const HeroVo* TroopVo::getHeroInfo(int heroId) const {
    const auto found = std::ranges::find(_heroList, heroId, &HeroVo::getID);
    // Points into _heroList, so it must not outlive this troop.
    return found == _heroList.end() ? nullptr : &*found;
}

int TroopVo::getSurviveNum() const { return sum(_armyList, &ArmyVo::getHealNum); }
int TroopVo::getWoundedNum() const { return sum(_armyList, &ArmyVo::getWoundedNum); }
double TroopVo::getPower() const { return sum(_armyList, &ArmyVo::getPower); }

int TroopVo::getSpeed() const {
    // The minimum of an empty range is undefined, hence the test first.
    return _armyList.empty() ? 0 : std::ranges::min(_armyList, {}, &ArmyVo::getSpeed).getSpeed();
}

}  // namespace corvanth
