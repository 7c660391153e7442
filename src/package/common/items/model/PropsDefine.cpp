/*
 * Compares the main city's level with the configured one for a resource, and picks the text that
 * explains a closed one.
 */
#include "package/common/items/model/PropsDefine.h"

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "core/GameMode.h"
#include "package/common/global/model/KingData.h"

namespace corvanth {

ResourceGate getSourceUseIsOpen(int resource) {
    constexpr int PARAMS[] = {Params::WOOD_OPENS_AT, Params::FOOD_OPENS_AT, Params::STONE_OPENS_AT,
                              Params::IRON_OPENS_AT};
    if (resource < ITEM_SUB_TYPE::WOOD || resource > ITEM_SUB_TYPE::IRON_ORE) return {false, 0};
    // The sub-types from WOOD to IRON_ORE must stay consecutive and in the order of PARAMS: WOOD +
    // 2 reads STONE_OPENS_AT.
    const int level = Game->Config.getSystemParam(PARAMS[resource - ITEM_SUB_TYPE::WOOD]);
    return {kingData().mainCityLevel >= level, level};
}

constexpr int TEXT_STONE_OPENS_AT = 14604, TEXT_IRON_OPENS_AT = 14605;

int getSourceNotOpenLevelLangID(int resource) {
    if (resource == ITEM_SUB_TYPE::STONE_ORE) return TEXT_STONE_OPENS_AT;
    if (resource == ITEM_SUB_TYPE::IRON_ORE) return TEXT_IRON_OPENS_AT;
    // Wood and food have no text here, so callers must expect 0.
    return 0;
}

}  // namespace corvanth
