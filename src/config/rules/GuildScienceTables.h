// The alliance's sciences by id, level and rank, and how donations fill their stars.
#pragma once

#include <map>
#include <vector>

#include "config/defines/GameDefine.h"
#include "config/rows/GuildRows.h"

namespace corvanth {

class ConfigManager;

class GuildScienceTables {
public:
    explicit GuildScienceTables(const ConfigManager& config);

    const GuildScienceRow* find(int id, int level = 0) const;
    const GuildScienceRow& require(int id, int level = 0) const;
    // The ids by rank, each rank's in the order of the table.
    const std::map<int, std::vector<int>>& ranks() const { return _ranks; }

private:
    std::map<std::pair<int, int>, const GuildScienceRow*> _rows;
    std::map<int, std::vector<int>> _ranks;
};

struct StarProgress {
    int stars = 0;  // full ones
    int exp = 0;    // in the next one ...
    int next = 0;   // ... which takes so much; with all full, what the last one took
};
StarProgress getStarProgress(const GuildScienceRow& row, int exp);
int getFullExp(const GuildScienceRow& row);
MoneyType getDonatedResource(const GuildScienceRow& row, int exp);

}  // namespace corvanth
