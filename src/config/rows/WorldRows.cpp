/*
 * Applies the table macro to the world map's rows and finds the monster level cap for a server's
 * age.
 */
#include "config/rows/WorldRows.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/TableLoader.h"

CORVANTH_TABLE(TroopsRow);
CORVANTH_TABLE(MonsterRow);
CORVANTH_TABLE(MonsterFlushRow);
CORVANTH_TABLE(MarchFightRow);
CORVANTH_TABLE(MapBuildRow);
CORVANTH_TABLE(MiniMapRow);
CORVANTH_TABLE(SpySoldierNumRow);
CORVANTH_TABLE(MenuButtonRow);
CORVANTH_TABLE(GuildBuildRow);

int corvanth::getMaxMonsterLv(const ConfigManager& config, int openDays) {
    int highest = 0;
    for (const MonsterFlushRow& row : config.getConfig<MonsterFlushRow>()) {
        // Both ends count, and the first matching row wins: with days 1 to 7 capped at 10, day 7
        // gives 10.
        if (row.open_days_min <= openDays && openDays <= row.open_days_max) return row.max_lvl;
        highest = std::max(highest, row.max_lvl);
    }
    // A day outside every range gets the highest cap of all rows; an empty table gives 0.
    return highest;
}
