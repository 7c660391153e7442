/*
 * Turns a resource type into the name, icon, hourly rate and load ratio of its field, and a time
 * and speed into an amount gathered. For names and config entries a type out of range is clamped
 * to the nearest end, so no lookup leaves the list of types.
 */
#include "package/wars/mapmenus/model/Gathering.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/Texts.h"
#include "config/defines/WorldDefine.h"
#include "core/GameMode.h"
#include "core/utils/PathUtil.h"

namespace corvanth::Gathering {
namespace {

using namespace SceneDefine::RESOURCE_TYPE;

// Wood and food share the first entry.
int entryOf(int parameter, int resourceType) {
    return Game->Config.getSystemParam(parameter)[std::clamp<int>(resourceType, FOOD, GOLD) - FOOD];
}

}  // namespace

Markup getFieldName(int resourceType) {
    constexpr int NAMES[] = {Texts::WOOD_FIELD, Texts::FOOD_FIELD, Texts::STONE_FIELD, Texts::IRON_FIELD,
                             Texts::COIN_FIELD};
    return lang(NAMES[std::clamp<int>(resourceType, WOOD, GOLD) - WOOD]);
}

std::string getIcon(int resourceType) { return PathUtil::getMoneyIcon(static_cast<MoneyType>(resourceType)); }
int getBaseRate(int resourceType) { return entryOf(Params::GATHERING_PER_HOUR, resourceType); }

double getLoadRatio(int resourceType) {
    // Wood is the measure: its own ratio is 1, and so is that of food, which shares its entry. The
    // cast keeps the division from dropping the fraction.
    return static_cast<double>(entryOf(Params::AMOUNT_PER_LOAD, resourceType)) / entryOf(Params::AMOUNT_PER_LOAD, WOOD);
}

std::int64_t getGathered(double seconds, std::int64_t speed) {
    // Negative time counts as zero, and a started unit is not counted.
    return static_cast<std::int64_t>(std::max(seconds, 0.0) * static_cast<double>(speed) /
                                     SceneDefine::COLLECT_BASE_RATIO);
}

}  // namespace corvanth::Gathering
