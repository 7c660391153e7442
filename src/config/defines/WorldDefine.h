// The numbers of the world map that client and server share: its grid, kinds of objects, marches, figures.
#pragma once

#include <array>

#include "config/defines/BuildDefine.h"

namespace corvanth {
namespace SceneDefine {

inline constexpr int TILE_COUNT_X = 381, TILE_COUNT_Y = 381;
// The halves follow from the whole, 254 / 2 and 128 / 2, so change them together.
inline constexpr int TILE_WIDTH = 254, TILE_HEIGHT = 128, HALF_TILE_SIZE_X = 127, HALF_TILE_SIZE_Y = 64;
inline constexpr float SCENE_CITY_MODEL_SCALE = 0.7f, SCENE_STRONGHOLD_SCALAE = 0.7f, SCENE_MODEL_SCALE = 0.5f;
inline constexpr int World_Build_Zorder = 20;
inline constexpr int ROLE_ANIMATION_RES_DIR_AMOUNT = 5;
inline constexpr float BATTLE_ANIMATION_TIME = 5;  // seconds after a march arrives
inline constexpr int COLLECT_BASE_RATIO = 1000000;
inline constexpr int MAX_MARCH_SHOW = 30;

namespace World_SCENE_OBJ_TYPE {
// Plain enums spill their names into the scope around them. The namespaces keep repeated names
// apart, such as BUILDING, which is 1 in GUILD_BUILD_STATE and 7 in MARCH_STATE.
enum Type {
    PLAYER_CITY = 1,
    RES_TYPE = 2,
    MONSTER_TYPE = 3,
    ALLIANCE_BUILD_TYPE = 4,
    KING_BUILD_TPYE = 5,
    MARCH_TYPE = 8,
    MARCH_PATH_TYPE = 9,
    AREA_LINE_TYPE = 98,
    STRONGHOLD_TYPE = 99,
    NONE = 100
};
}
struct WorldObjectKind {
    World_SCENE_OBJ_TYPE::Type type;
    int frameNum;   // made in one frame at most
    int buildSize;  // tiles to a side; 0: none
    int name;       // text; 0: none
};
// Found by type, so the order of entries is free. A new kind also needs the array's size raised;
// too large a size would leave zeroed entries, and a search for type 0 would then find one.
inline constexpr std::array<WorldObjectKind, 9> World_Obj_Info{{{World_SCENE_OBJ_TYPE::PLAYER_CITY, 3, 2, 10028},
                                                                {World_SCENE_OBJ_TYPE::RES_TYPE, 2, 1, 10042},
                                                                {World_SCENE_OBJ_TYPE::MONSTER_TYPE, 1, 0, 0},
                                                                {World_SCENE_OBJ_TYPE::ALLIANCE_BUILD_TYPE, 2, 0, 0},
                                                                {World_SCENE_OBJ_TYPE::KING_BUILD_TPYE, 3, 0, 0},
                                                                {World_SCENE_OBJ_TYPE::MARCH_TYPE, 6, 0, 0},
                                                                {World_SCENE_OBJ_TYPE::MARCH_PATH_TYPE, 6, 0, 0},
                                                                {World_SCENE_OBJ_TYPE::AREA_LINE_TYPE, 10, 12, 0},
                                                                {World_SCENE_OBJ_TYPE::STRONGHOLD_TYPE, 5, 0, 10125}}};

// Takes a plain int, so a number that is in no entry is allowed: it yields type NONE with zeros,
// as 100 or 7 do. Check the type before relying on the other fields.
constexpr WorldObjectKind getWorldObjInfo(int type) {
    for (const WorldObjectKind& kind : World_Obj_Info)
        if (kind.type == type) return kind;
    return {World_SCENE_OBJ_TYPE::NONE, 0, 0, 0};
}
// A city gives 2, but a monster gives 0, as does an unknown type; code that divides by the size or
// loops over tiles must expect that.
constexpr int BUILD_SIZE(World_SCENE_OBJ_TYPE::Type type) { return getWorldObjInfo(type).buildSize; }

namespace RESOURCE_TYPE {
// Warehouse counts its four resources in this order, so GOLD, 5, lies outside them.
enum Type { WOOD = 1, FOOD, STONE, IRON, GOLD };
}
namespace GUILD_BUILD_SUB_TYPE {
// Food comes before wood here, unlike in RESOURCE_TYPE, so the numbers cannot be swapped by adding
// a constant. GuildDefine::isSuperOre tests the range from FOOD to IRON, 2 to 5; keep the ores
// together.
enum Type { FORTRESS = 1, FOOD, WOOD, STONE, IRON, CANNON, TOWER, STOREHOUSE };
}
namespace GUILD_BUILD_STATE {
// Counts from 0, so a zeroed state reads as UNFINISHED.
enum State { UNFINISHED, BUILDING, FINISHED, COLLECTING, DEFENDING, STORAGE, DESTROYED, REPAIRING, DAMAGED };
}
namespace PALACE_BUILD_SUB_TYPE {
enum Type { IMPERIAL = 1, FAMOUS };
}
namespace MONSTER_TYPE {
enum Type { NORMAL = 1, STRONGHOLD, ELITE, SPECIFY };
}
namespace MONSTER_CHILD_TYPE {
enum Type { NORMAL_TYPE = 1, ACITIVITY_TYPE };
}
namespace Search_Type {
// WEAK_LORD in LordSearch.h is ALL_MONSTER + 1, now 9. A kind added after ALL_MONSTER would get
// the same number.
enum Type { MONSTER = 1, STRONGHOLD, FOOD, WOOD, STONE, IRON, ACITIVITY_MONSTER, ALL_MONSTER };
}
namespace Beacon_Troop_Type {
enum Type { ATTACK = 1, HELP, PVE };
}

namespace MARCH_STATE {
enum State {
    START = 1,
    ARRIVE,
    BACK,
    RECALL,
    BATTLE,
    DEFEND,
    BUILDING,
    COLLECTING,
    WAIT_TEAM,
    FOLLOW_LEADER,
    DESTROY_CASTLE,
    REPAIR_CASTLE
};
}
namespace MARCH_TYPE {
enum Type {
    COLLECT = 1,
    MONSTER,
    STRONGHOLD,
    SPY,
    CITY,
    SOLDIER_AID,
    GUILD_BUILD,
    TEAM_JOIN,
    TEAM_CREATE,
    TEAM_WAR,
    MARCH_TYPE_CASTLE,
    DUEL,
    STORED_RES
};
}
// What a command does when the item that it needs is not in the bag.
enum BuyFlag { USE_OWN_ITEM = 1, BUY_MISSING_ITEM };

// A city can be in several of these at once.
namespace PLAYER_STATE {
// Each value is a bit of its own: a city that is safe and burning has 1 + 32 = 33. Test with &,
// not ==, and give a new state the next power of two, 1024.
enum State {
    City_Safe = 1,
    Res_Safe = 2,
    Break_Safe = 4,
    Conquered = 8,
    Beat_Back = 16,
    Fire = 32,
    Recover = 64,
    Enemy_lv1 = 128,
    Enemy_lv2 = 256,
    Other_State_Enemy = 512
};
}

enum WorldEffect {
    // The five resources follow RESOURCE_TYPE, so an effect is 2000 + type: IRON, 4, has 2004.
    // Reordering either enum breaks this.
    WOOD_EFFECTID = 2001,
    FOOD_EFFECTID,
    STONE_EFFECTID,
    IRON_EFFECTID,
    GOLD_EFFECTID,
    SAFE_EFFECTID = 2106,
    RES_SAFE_EFFECTID = 1233,
    BREAK_SAFE_EFFECTID = 2422,
    CITY_FIRE_EFFECTID = 2104,
    RECOVER_EFFECTID = 2105,
    BEAT_BACK_EFFECTID = 2102,
    ENEMY_LV1_EFFECTID = 2103,
    ENEMY_LV2_EFFECTID = 2112,
    BORDER_X_FIRE_EFFECTID = 2017,
    BORDER_Y_FIRE_EFFECTID = 2013,
    SPY_EFFECTID = 35002
};

// Soldiers on a march are the kinds of the barracks that train them.
enum TroopKind {
    // Taken from BUILD_TYPE rather than numbered here, so that a troop's kind and its barracks'
    // type stay equal if the building numbers change.
    INFANTRY = BUILD_TYPE::FootArmy,
    CAVALRY = BUILD_TYPE::Cavalry,
    ARCHER = BUILD_TYPE::Archer,
    BATTLECAR = BUILD_TYPE::Chariot,
    // No barracks trains it, so its number is not taken from BUILD_TYPE.
    LEADER = 999
};
struct TroopEffect {
    TroopKind kind;
    std::array<int, 3> effects;  // the first one walks
};
// Search it by kind, not by position: archers stand before cavalry here but after them in
// TroopKind, and the kinds are building numbers, not indices.
inline constexpr std::array<TroopEffect, 5> TROOP_EFFECT{{{INFANTRY, {31001, 31002, 31003}},
                                                          {ARCHER, {30001, 30002, 30003}},
                                                          {CAVALRY, {32001, 31002, 32003}},
                                                          {BATTLECAR, {33001, 33002, 33003}},
                                                          {LEADER, {34001, 34002, 34001}}}};
enum FigureState { MARCH_MOVE = 1, MARCH_ATT, MARCH_IDLE };

enum MarchPathColor {
    SELF_MARCH_PATH_COLOR = 1,
    ALLIANCE_MARCH_PATH_COLOR,
    ENEMY_MARCH_PATH_COLOR,
    OTHER_MARCH_PATH_COLOR,
    ENEMY_SPY_PATH_COLOR
};

// Whether one more march may be drawn when so many are: beyond the limit only the player's own and his alliance's.
constexpr bool checkMarchNeedShow(int shown, bool related) { return shown <= MAX_MARCH_SHOW || related; }

}  // namespace SceneDefine
}  // namespace corvanth
