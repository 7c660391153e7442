// The sciences arranged for looking up: by id and level, and by tree.
#pragma once

#include <map>
#include <vector>

#include "config/rules/WorkCost.h"

namespace corvanth {

class ConfigManager;
struct ScienceRow;

class ScienceTables {
public:
    explicit ScienceTables(const ConfigManager& config);  // which has to live as long

    using Levels = std::vector<const ScienceRow*>;  // from level 0 on
    const std::map<int, Levels>& getAll() const { return _levels; }
    const ScienceRow* findLevel(int id, int level) const;
    const ScienceRow& getLevel(int id, int level) const;  // throws when there is none
    const std::vector<int>& getTree(int type) const;      // ids in the order of the table

private:
    std::map<int, Levels> _levels;
    std::map<int, std::vector<int>> _trees;
};

// Of the step from the row's level to the next, less the cut (ten-thousandths) on its resources.
WorkCost researchCost(const ScienceRow& row, int costCut = 0);

}  // namespace corvanth
