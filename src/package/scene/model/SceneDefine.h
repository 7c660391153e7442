// The numbers that the city, the world map and the server share: sizes, layers, kinds of objects, events, marches.
#pragma once

#include <array>

#include "config/BuildDefine.h"

namespace corvanth {

namespace SceneDefine {

inline constexpr int CITY_SCENE_TYPE = 0, WORLD_SCENE_TYPE = 1;

// The city's picture, in its own pixels; (0, 0) is the lower left corner. How far it zooms stands in GameScene.h.
inline constexpr int CITY_WIDTH = 6144, CITY_HEIGHT = 5820;
inline constexpr int CITY_BLOCK_WIDTH = 512, CITY_BLOCK_HEIGHT = 512;
inline constexpr int CITY_ARMYSQUARE_NUM = 8;

enum MapLayer {
    CITY_MAP_LAYER_FAR1 = 1,
    CITY_MAP_LAYER_FAR2,
    CITY_MAP_LAYER_FAR3,
    CITY_MAP_LAYER_MAP,
    CITY_MAP_LAYER_SURFACE1,
    CITY_MAP_LAYER_SURFACE2
};
struct CityMapLayer {
    MapLayer layer;
    int zOrder, resId;
};
inline constexpr std::array<CityMapLayer, 4> CITY_MAP_LAYER{{{CITY_MAP_LAYER_FAR1, 10, 50},
                                                             {CITY_MAP_LAYER_MAP, 101, 101},
                                                             {CITY_MAP_LAYER_SURFACE1, 103, 102},
                                                             {CITY_MAP_LAYER_SURFACE2, 102, 103}}};

// What lies over what in a scene, and within its layers of buildings and of labels
namespace SceneZOrders {
enum Order {
    Map = 0,
    BackEffect = 100,
    SceneRenderObjects = 200,
    FrontEffect = 300,
    SkyLayer = 400,
    SeneUILayer = 500
};
}
namespace CITY_BUILD_ZORDER {
enum Order { Back = 100, Body = 200, Front = 300, UI = 400 };
}
namespace MoveEffectType {
enum Type { GoBackRepeat = 0, GoOver = 1, GoStop = 2 };
}

// The world map
inline constexpr int TILE_COUNT_X = 381, TILE_COUNT_Y = 381;
inline constexpr int TILE_WIDTH = 254, TILE_HEIGHT = 128, HALF_TILE_SIZE_X = 127, HALF_TILE_SIZE_Y = 64;
inline constexpr float SCENE_CITY_MODEL_SCALE = 0.7f, SCENE_STRONGHOLD_SCALAE = 0.7f, SCENE_MODEL_SCALE = 0.5f;
inline constexpr int World_Build_Zorder = 20;
inline constexpr int ROLE_ANIMATION_RES_DIR_AMOUNT = 5;
inline constexpr float BATTLE_ANIMATION_TIME = 5;  // seconds after a march arrives
inline constexpr int COLLECT_BASE_RATIO = 1000000;
inline constexpr int MAX_MARCH_SHOW = 30;

namespace World_SCENE_OBJ_TYPE {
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
inline constexpr std::array<WorldObjectKind, 9> World_Obj_Info{{{World_SCENE_OBJ_TYPE::PLAYER_CITY, 3, 2, 10028},
                                                                {World_SCENE_OBJ_TYPE::RES_TYPE, 2, 1, 10042},
                                                                {World_SCENE_OBJ_TYPE::MONSTER_TYPE, 1, 0, 0},
                                                                {World_SCENE_OBJ_TYPE::ALLIANCE_BUILD_TYPE, 2, 0, 0},
                                                                {World_SCENE_OBJ_TYPE::KING_BUILD_TPYE, 3, 0, 0},
                                                                {World_SCENE_OBJ_TYPE::MARCH_TYPE, 6, 0, 0},
                                                                {World_SCENE_OBJ_TYPE::MARCH_PATH_TYPE, 6, 0, 0},
                                                                {World_SCENE_OBJ_TYPE::AREA_LINE_TYPE, 10, 12, 0},
                                                                {World_SCENE_OBJ_TYPE::STRONGHOLD_TYPE, 5, 0, 10125}}};

namespace RESOURCE_TYPE {
enum Type { WOOD = 1, FOOD, STONE, IRON, GOLD };
}
namespace GUILD_BUILD_SUB_TYPE {
enum Type { FORTRESS = 1, FOOD, WOOD, STONE, IRON, CANNON, TOWER, STOREHOUSE };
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
enum Type { MONSTER = 1, STRONGHOLD, FOOD, WOOD, STONE, IRON, ACITIVITY_MONSTER, ALL_MONSTER };
}
namespace Beacon_Troop_Type {
enum Type { ATTACK = 1, HELP, PVE };
}

// From the store of world objects to the map
namespace SCENE_EVENT {
enum Type {
    ADD_RES = 1,
    ADD_PLAYER_CITY,
    ADD_MONSTER,
    ADD_CAMP,
    REMOVE_OBJ,
    ADD_MARCH,
    REMOVE_MARCH,
    ADD_MARCH_PATH,
    REMOVE_MARCH_PATH,
    ADD_STRONGHOLD,
    ADD_GUILD_BUILD,
    ADD_AREA_LINE,
    REMOVE_AREA_LINE,
    ADD_PALACE_OBJ,
    LOAD_OVER = 1000
};
}
// From one world object to what draws it
namespace EVENT {
enum Type {
    SELECT = 1,
    ATTACK,
    CHANGE_SPPED,
    CHANGE_TROOP,
    ChANGE_STATE,
    SELECT_MARCH_PATH,
    REFRESH_RES,
    REFRESH_MONSTER,
    SEARCH,
    ChANGE_Lv,
    MARCH_POSITION_UPTATE,
    GUILD_CHANGE,
    FLAG_WORD_CHANGE,
    SOLDIER_AID_CHANGE,
    GUILD_BUILD_STATE,
    GUILD_BUILD_NAME,
    GUILD_BUILD_TROOPS_STATE,
    AREA_LINE_CHANGE,
    DRESS_CHANGE,
    MODIFY_SIGN,
    UPDATE_MARCH_STATE,
    CHANGE_GARRISON,
    UPDATE_TEAM_MARCH_NUM
};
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
// A city can be in several of these at once.
namespace PLAYER_STATE {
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
    INFANTRY = BUILD_TYPE::FootArmy,
    CAVALRY = BUILD_TYPE::Cavalry,
    ARCHER = BUILD_TYPE::Archer,
    BATTLECAR = BUILD_TYPE::Chariot,
    LEADER = 999
};
struct TroopEffect {
    TroopKind kind;
    std::array<int, 3> effects;  // the first one walks
};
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
