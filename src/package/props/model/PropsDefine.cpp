/*
 * Tells whether the city level already lets a resource be used, and which text explains a refusal.
 * The needed levels come from the system parameters.
 */
#include "package/props/model/PropsDefine.h"

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "core/GameMode.h"
#include "package/global/model/KingData.h"

namespace corvanth {

ResourceGate getSourceUseIsOpen(int resource) {
    constexpr int PARAMS[] = {21, 20, 22, 23};  // wood, food, stone, iron
    // Checked before the index is built: the table counts from WOOD, so anything outside WOOD to
    // IRON_ORE would read beyond it.
    if (resource < ITEM_SUB_TYPE::WOOD || resource > ITEM_SUB_TYPE::IRON_ORE) return {false, 0};
    const int level = Game->Config.getSystemParam(PARAMS[resource - ITEM_SUB_TYPE::WOOD]);
    return {kingData().mainCityLevel >= level, level};
}

int getSourceNotOpenLevelLangID(int resource) {
    // 0 means there is no such text.
    if (resource == ITEM_SUB_TYPE::STONE_ORE) return 14604;
    if (resource == ITEM_SUB_TYPE::IRON_ORE) return 14605;
    return 0;
}

}  // namespace corvanth
