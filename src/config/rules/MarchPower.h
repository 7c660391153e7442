// How strong a march is, as its lord is shown before it sets out, and what he is told about his chances.
#pragma once

#include <cstdint>
#include <functional>
#include <map>

namespace corvanth {

class ConfigManager;

using PercentOf = std::function<double(int attribute)>;
std::int64_t marchPower(const ConfigManager& config, const std::map<int, int>& soldiers, const PercentOf& heroesBonus,
                        const PercentOf& lordsBonus);

enum class Odds { Crushing, Good, Even, Poor, Hopeless };
Odds oddsAgainst(std::int64_t defenders, std::int64_t power);

}  // namespace corvanth
