// The building tables arranged for looking up: levels by type, caps by city level, and the coin price of what is
// missing. The game shows prices by these rules, and its server takes them.
#pragma once

#include <cstdint>
#include <map>
#include <unordered_map>
#include <vector>

namespace corvanth {

class ConfigManager;
struct BuildingBuildRow;
struct BuildingCoinRow;
struct BuildingEffect;
struct BuildingLevelRow;

class BuildingTables {
public:
    explicit BuildingTables(const ConfigManager& config);  // which has to live as long

    // The rows of a type by level, 0 included; a level without a row is null. A row tells what its level gives and what
    // the step to the next one takes.
    using Levels = std::vector<const BuildingLevelRow*>;
    const Levels* getLevels(int type) const;
    const BuildingLevelRow* getLevel(int type, int level) const;
    int getMaxLevel(int type) const;  // 0 for a type without levels
    const BuildingEffect* getEffect(int type, int level, int effect) const;

    struct Cap {
        int num = 0;        // of buildings of the type
        int nextLevel = 0;  // the city level that allows more, of this type or others; 0 for none
    };
    Cap getCap(int type, int cityLevel) const;

    struct Missing {
        double wood = 0, food = 0, stone = 0, iron = 0, seconds = 0;
        bool any() const { return wood > 0 || food > 0 || stone > 0 || iron > 0 || seconds > 0; }
    };
    // One kind (BUILD_COIN_COST_TYPE) in millionths of a coin; time counts in minutes.
    double getCoinSum(int kind, double amount) const;
    std::int64_t getCoinCost(const Missing& missing) const;  // rounded down once, so it may be 0

private:
    std::unordered_map<int, Levels> _levels;
    std::map<int, std::vector<const BuildingCoinRow*>> _coinBands;  // in the order of the table
    const BuildingBuildRow* _caps;
};

}  // namespace corvanth
