/*
 * Adds up the power of a march from its soldiers and the bonuses of heroes and lord, and grades it
 * against the defenders.
 */
#include "config/rules/MarchPower.h"

#include "config/ConfigManager.h"
#include "config/Numbers.h"
#include "config/rows/ArmyRows.h"
#include "config/rows/WorldRows.h"

namespace corvanth {

std::int64_t marchPower(const ConfigManager& config, const std::map<int, int>& soldiers, const PercentOf& heroesBonus,
                        const PercentOf& lordsBonus) {
    constexpr double PERCENT = 100;
    double power = 0;
    for (const auto& [soldier, count] : soldiers) {
        const SoldierRow& kind = config.getConfig<SoldierRow>(soldier);
        const MarchFightRow& weights = config.getConfig<MarchFightRow>(kind.type);
        const double base = kind.power * count;
        power += base;
        for (const auto& [attribute, weight] :
             {weights.attack, weights.hp, weights.defent, weights.damage_add, weights.damage_dec})
            for (const double bonus : {heroesBonus(attribute), lordsBonus(attribute)})
                power += static_cast<double>(roundUp(base * bonus / PERCENT * weight / PERCENT));
    }
    return roundUp(power);
}

Odds oddsAgainst(std::int64_t defenders, std::int64_t power) {
    // Against 1000 defenders, 4000 is Crushing, 2000 Good, 1000 Even, 200 Poor and 199 Hopeless.
    // Multiplying avoids the rounding of a division.
    if (power >= 4 * defenders) return Odds::Crushing;
    if (power >= 2 * defenders) return Odds::Good;
    if (power >= defenders) return Odds::Even;
    return 5 * power >= defenders ? Odds::Poor : Odds::Hopeless;
}

}  // namespace corvanth
