// What client and server agree on about an alliance's buildings, its storehouse and its treasures.
#pragma once

#include <cstdint>

namespace corvanth {

class ConfigManager;

// The values in a building's details. Speeds and rates are per second, and travel in ten-thousandths.
namespace BUILD_INFO_TYPE {
enum Type : int {
    FORTRESS_VALUE = 1,
    FORTRESS_MOST = 2,
    FORTRESS_END = 3,  // of building, repair or destruction
    FORTRESS_CAPACITY = 5,
    MINE_AMOUNT = 6,
    MINE_SPEED = 7,
    MINE_BONUS_SPEED = 8,
    MINE_GATHERED = 9,  // by the player's own troop
    CANNON_VALUE = 10,
    CANNON_TROOPS = 11,
    CANNON_CAPACITY = 12,
    TOWER_VALUE = 13,
    TOWER_MOST = 14,
    TOWER_ATTACK = 15,
    MINE_VALUE = 18,
    MINE_MOST = 19,
    MINE_END = 20,
    MINE_CAPACITY = 21,
    BUILD_RATE = 23,
    STOREHOUSE_VALUE = 24,
    STOREHOUSE_MOST = 25,
    STOREHOUSE_CAPACITY = 26,
    STOREHOUSE_END = 27,
    OWN_STORE = 28,  // not 0 while the player has something to take out
    GATHER_RATE = 29
};
inline constexpr double RATE_UNIT = 10'000;
constexpr bool isRate(int type) {
    return type == MINE_SPEED || type == MINE_BONUS_SPEED || type == BUILD_RATE || type == GATHER_RATE;
}
}  // namespace BUILD_INFO_TYPE

// In the alliance's list of buildings. Not the codes of the map's GUILD_BUILD_STATE.
namespace MANOR_STATUS {
enum Status : int {
    IDLE,
    GARRISONED,
    WORKING,
    UNFINISHED,
    NOT_PLACED,
    UNAVAILABLE,  // another super ore stands
    GATHERED,
    STORING,
    REPAIRING,
    UNDER_DEMOLITION,
    DAMAGED
};
}

namespace Warehouse {
enum Errand : int { STORE = 1, TAKE_OUT };
inline constexpr int RESOURCES = 4;                       // wood, food, stone and iron, from 1
inline constexpr int ERRAND_PARAM = 5;                    // follows the resources in a march's order
int weightOf(const ConfigManager& config, int resource);  // against the limits
}  // namespace Warehouse

namespace GuildPreciousDefine {
enum PRECIOUS_TAB_INDEX : int { PRECIOUS_LIST = 1, SELF_PRECIOUS, HELP_PRECIOUS };
enum State : int { FREE_TO_DIG = 1, PAID_TO_DIG, AWAITS_HELP, CAN_BE_HELPED, HELPING, OPENING, OPENED };
enum Count : int { DIGS = 1, HELPS };
inline constexpr int FREE_COUNT = 3, CITY_LVL_LIMIT = 6;

// In coins
int getRefreshPrice(const ConfigManager& config, int refreshesMade);  // once the free ones are used
int getSpeedUpPrice(const ConfigManager& config, std::int64_t secondsLeft);
}  // namespace GuildPreciousDefine

}  // namespace corvanth
