// The monsters and strongholds of the world level by level, the troops that they field and what they give.
#pragma once

#include <vector>

#include "config/rows/ArmyRows.h"
#include "config/rows/ItemRows.h"
#include "config/rows/WorldRows.h"

namespace corvanth {

struct MonsterTables {
    std::vector<MonsterRow> monsters;
    std::vector<TroopsRow> troops;
    std::vector<GiftRow> gifts;
};
MonsterTables monsterTables(const std::vector<SoldierRow>& soldiers);

}  // namespace corvanth
