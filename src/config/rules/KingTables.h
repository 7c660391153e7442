// The rules of equipment and talents that both the game and its server need.
#pragma once

#include <compare>
#include <map>
#include <vector>

#include "config/defines/KingDefine.h"
#include "config/rows/KingRows.h"

namespace corvanth {

class ConfigManager;

struct EquipTier {
    int color = 0, star = 0;
    auto operator<=>(const EquipTier&) const = default;
};
inline EquipTier tierOf(const EquipRow& row) { return {row.color, row.star}; }

const EquipRow& equipRowOf(const ConfigManager& tables, int item);
int randAttrNumOf(const ConfigManager& tables, EquipTier tier);  // 0 for no such tier
int slotLevelOf(const ConfigManager& tables, int type);          // of the monarch, from which he can wear it
// The weakest of the best two, four and six pieces sets each bonus.
std::vector<const EquipSuitRow*> suitRowsOf(const ConfigManager& tables, std::vector<EquipTier> pieces);

using TalentLevels = std::map<int, int>;  // of one page, by talent
int levelIn(const TalentLevels& levels, int talent);
bool isTalentOpen(const ConfigManager& tables, const TalentLevels& levels, const TalentRow& talent);

}  // namespace corvanth
