// Soldiers by number: their types and where they are trained. The game and its server both read them.
#pragma once

#include <array>
#include <optional>
#include <string_view>

#include "config/defines/BuildDefine.h"

namespace corvanth {

namespace SOLDIERTYPE {
enum Type : int {
    INFANTRY = 1,
    GUNMAN,
    CAVALRY,
    HORSESHOOT,
    ARCHER,
    CROSSBOWMAN,
    BATTERCAR,
    CATAPULT,
    ARROWTOWER = 100,
    ROCKFALL,
    ROCKET,
    ROLLER
};
}

// Whom a dismissal sends away: those in the city, or the wounded.
namespace DELTYPE {
enum Kind : int { Army = 1, Wound = 2 };
}

// Who has opened a soldier's details: the training screen, or the overview of troops at home or on the march.
namespace DETAILVIEW_SOURCE {
enum Source : int { NORMAL = 1, WARFLAG_IN, WARFLAG_OUT };
}

// Whom a march takes first when it chooses by itself.
namespace SELECT_SOLDIER_TYPE {
enum Rule : int { LEVEL = 1, WEIGHT, SPEED, MATCH };
}

// What a treatment is paid with.
namespace CURE_TYPE {
enum Kind : int { Resources = 1, Coins = 2 };
}

namespace ArmyDefine {

inline constexpr std::array BUILDTYPE{BUILD_TYPE::FootArmy, BUILD_TYPE::Cavalry, BUILD_TYPE::Archer,
                                      BUILD_TYPE::Chariot, BUILD_TYPE::Trap};
inline constexpr std::string_view DB_KEY_ARMYINFO = "CORVANTHHistoryArmy";  // + player + soldier: the last count
inline constexpr int FOOD_CART = 1301;                                      // a soldier

constexpr bool isSoldierType(int type) { return type >= SOLDIERTYPE::INFANTRY && type <= SOLDIERTYPE::CATAPULT; }
constexpr bool isTrapType(int type) { return type >= SOLDIERTYPE::ROCKFALL && type <= SOLDIERTYPE::ROLLER; }

// Two types share a building. The arrow tower has none.
constexpr std::optional<int> trainBuildType(int type) {
    if (isSoldierType(type)) return BUILD_TYPE::FootArmy + (type - SOLDIERTYPE::INFANTRY) / 2;
    if (isTrapType(type)) return BUILD_TYPE::Trap;
    return {};
}

}  // namespace ArmyDefine
}  // namespace corvanth
