/*
 * Answers questions about equipment and talents straight from the config, with no state of its
 * own. Tiers compare by color first and then by star, and the suit rules build on that order.
 */
#include "config/rules/KingTables.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/rows/ItemRows.h"

namespace corvanth {

const EquipRow& equipRowOf(const ConfigManager& tables, int item) {
    // An item's first effect parameter is the key of its equipment row; at() throws if it has
    // none.
    return tables.getConfig<EquipRow>(tables.getConfig<ItemRow>(item).effect_param.at(0));
}

int randAttrNumOf(const ConfigManager& tables, EquipTier tier) {
    for (const EquipRandAttrRow& row : tables.getConfig<EquipRandAttrRow>())
        if (tier == EquipTier{row.color, row.star}) return row.attr_num;
    return 0;
}

int slotLevelOf(const ConfigManager& tables, int type) {
    // The slots' parameters follow each other in the order of the types, so both sequences have to
    // stay in step.
    return tables.getSystemParam(Params::WEAPON_SLOT_LEVEL + type - KingEquipDefine::WEAPON);
}

std::vector<const EquipSuitRow*> suitRowsOf(const ConfigManager& tables, std::vector<EquipTier> pieces) {
    // Best first, so pieces[size - 1] is the weakest of the best ones. The vector is a copy, and
    // the caller's order stays.
    std::ranges::sort(pieces, std::greater{});
    const auto& suits = tables.getConfig<EquipSuitRow>();
    std::vector<const EquipSuitRow*> active;
    for (const int size : KingEquipDefine::SUIT_SIZES) {
        // Stopping here needs the sizes to ascend.
        if (std::ssize(pieces) < size) break;
        const auto found = std::ranges::find_if(suits, [&](const EquipSuitRow& row) {
            return row.num == size && pieces[size - 1] == EquipTier{row.color, row.star};
        });
        // A size without a row for its tier is left out, and larger ones are still tried.
        if (found != suits.end()) active.push_back(&*found);
    }
    return active;
}

int levelIn(const TalentLevels& levels, int talent) {
    const auto found = levels.find(talent);
    return found == levels.end() ? 0 : found->second;
}

bool isTalentOpen(const ConfigManager& tables, const TalentLevels& levels, const TalentRow& talent) {
    // One prerequisite is enough, but it has to reach the level in its own row.
    return talent.limit_list.empty() || std::ranges::any_of(talent.limit_list, [&](const TalentLimit& limit) {
               return levelIn(levels, limit.talent_id) >= tables.getConfig<TalentRow>(limit.talent_id).level;
           });
}

}  // namespace corvanth
