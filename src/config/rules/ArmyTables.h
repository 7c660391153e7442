// The soldiers arranged for looking up, and what they cost to train and to heal. The game shows prices by these rules,
// and its server takes them.
#pragma once

#include <map>
#include <optional>
#include <vector>

#include "config/rules/WorkCost.h"

namespace corvanth {

class ConfigManager;
struct SoldierRow;

class ArmyTables {
public:
    explicit ArmyTables(const ConfigManager& config);  // which has to live as long

    const std::vector<int>& getSoldiers(int buildType) const;  // in the order in which its levels unlock them
    // The newest at that level; none below the first and above the last level that unlocks one.
    std::optional<int> getSoldierOfLevel(int buildType, int level) const;
    std::optional<int> getPromotion(int soldier) const;  // the next of his type

    struct Maxima {
        int attack = 0, defence = 0, hp = 0;
    };
    const Maxima& getMaxima() const { return _maxima; }  // without the arrow tower

private:
    const SoldierRow& row(int soldier) const;

    const ConfigManager& _config;
    std::map<int, std::vector<int>> _soldiers;  // by building type
    Maxima _maxima;
};

// The largest order that a building takes, and what it costs.
struct FullOrder {
    WorkCost cost;
    int count = 1;

    WorkCost share(int soldiers) const;  // at least a second
};

// Cut and speed are ten-thousandths.
WorkCost healCost(const SoldierRow& soldier, int count, int costCut, int speed);

}  // namespace corvanth
