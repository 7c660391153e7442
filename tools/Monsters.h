// The monsters and strongholds of the world level by level, and the troops that they field.
#pragma once

#include <vector>

#include "config/rows/ArmyRows.h"
#include "config/rows/WorldRows.h"

namespace corvanth {

struct MonsterTables {
    std::vector<MonsterRow> monsters;
    std::vector<TroopsRow> troops;
};
MonsterTables monsterTables(const std::vector<SoldierRow>& soldiers);

}  // namespace corvanth
