// The monsters and strongholds of the world level by level, and the troops that they field.
#pragma once

#include <vector>

#include "config/ArmyRows.h"
#include "config/WorldRows.h"

namespace corvanth {

struct MonsterTables {
    std::vector<MonsterRow> monsters;
    std::vector<TroopsRow> troops;
};
MonsterTables monsterTables(const std::vector<SoldierRow>& soldiers);

}  // namespace corvanth
