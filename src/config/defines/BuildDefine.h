// The city's buildings by number: types, states, queues, options, and the rules that go with them. The game and its
// server both read them.
//
//     if (record.getBuildType() == BUILD_TYPE::King) ...
#pragma once

#include <algorithm>
#include <array>
#include <initializer_list>
#include <string_view>

#include "config/defines/GameDefine.h"

namespace corvanth {

namespace BUILD_TYPE {
enum Type : int {
    Empty = 0,  // a free plot
    King = 1,   // its level is the city's
    WarHall = 2,
    Embassy = 3,
    WelfareHouse = 4,
    Academy = 5,
    Alter = 6,
    Recruit = 7,
    Trader = 8,
    Market = 9,
    Wall = 10,
    BeaconTower = 11,
    Dock = 12,
    WarFlag = 13,
    ArrowTower = 14,
    WaterWheel = 15,
    FootArmy = 16,
    Cavalry = 17,
    Archer = 18,
    Chariot = 19,
    Trap = 20,
    Hospital = 21,
    Conscription = 22,
    Farm = 23,
    Wood = 24,
    Gem = 25,  // yields stone
    Iron = 26,
    WorkShop = 27,
    Campaign = 28,
    GodMonster = 29,
    Fate = 30,
    SpiritHall = 31,
    Prision = 32,
    Shield = 33,
    NobleShop = 34,
    Rank = 35,
    Achieve = 36,
    FriendShip = 100,
    LandBlock = 101  // covers ground that is not opened yet
};
}

namespace BUILD_STATE {
enum State : int {
    Normal = 0,
    Locked = 1,
    Levup = 2,    // being built or upgraded
    Produce = 3,  // training, researching, treating or producing
    Removing = 4,
    Building = 6
};
}

namespace BUILD_QUEUE_STATE {
enum State : int { NORMAL = 0, BUILDING = 1, REMOVE = 2, LOCK = 3 };
}

// What a building operation asks for.
namespace BUILD_OPERATION {
enum Operation : int { Build = 1, LevelUp = 2, Unlock = 3, Move = 4, Remove = 5, Cancel = 6 };
}

// The buttons of the option ring.
namespace BUILD_OPT_TYPE {
enum Option : int {
    Detail = 1,
    LevelUp,
    Train,
    SetHero,
    CoinSpeedUp,
    ItemSpeedUp,
    ResItemIncrease,
    ResCoinIncrease,
    Cure,
    HeroRecruit,
    SkillResearch,
    Help,
    KingHomeBody,
    CityBuff,
    GuildWar,
    SoldierHelp,
    NeiZhengGe,
    GuildTreasure,
    WearhouseRes,
    Search,
    Fete,
    ResHelp,
    WallDefend,
    SetCityDefender,
    WarDetailInfo,
    ArmyDetail,
    ChangeFlag,
    ArmyWatch,
    Build,
    ProduceDetail
};
}

// Each is the item sub-type of the speed-ups that it takes.
namespace SPEEDUP_TYPE {
enum Kind : int { Remove = -1, Tech = 1, Train = 2, Levup = 3, All = 5, Wounded = 16, TRAP = 17 };
}

// What the alliance can help with.
namespace HELP_TYPE {
enum Kind : int { None = 0, Levup = 1, Create = 2, Tec = 3, Treat = 4 };
}

namespace BUILD_COIN_COST_TYPE {
enum Kind : int { Wood = 1, Food, Stone, Iron, Time };
}

namespace BuildDefine {

inline constexpr int QUEUE_ITEM = 142501;  // rents the second builder
inline constexpr int SECOND_QUEUE = 2;
inline constexpr std::array BUILD_LEVUP_ITEM_DIC{142201, 142301};  // items that upgrades ask for

constexpr bool isOneOf(int value, std::initializer_list<int> list) {
    return std::find(list.begin(), list.end(), value) != list.end();
}

constexpr bool isArmyBuildType(int type) { return type >= BUILD_TYPE::FootArmy && type <= BUILD_TYPE::Trap; }
constexpr bool isResBuildType(int type) { return type >= BUILD_TYPE::Farm && type <= BUILD_TYPE::Iron; }
// Effects whose value is what the level unlocks.
constexpr bool isArmyEffecType(int effect) { return effect > 23 && effect < 37; }
constexpr bool isBuildHeadIconIsAction(int type) { return !isResBuildType(type); }

// Those among which the lowest building is looked for.
constexpr bool isCommonUseBuildType(int type) {
    return (type >= BUILD_TYPE::King && type <= BUILD_TYPE::Academy) ||
           (type >= BUILD_TYPE::FootArmy && type <= BUILD_TYPE::Iron) ||
           isOneOf(type, {BUILD_TYPE::Wall, BUILD_TYPE::BeaconTower, BUILD_TYPE::WarFlag});
}

// What a resource building yields, and the item that makes it yield more.
struct ResBuildInfo {
    int type;
    MoneyType money;
    int increaseItem;
    int outputEffect;
};
inline constexpr std::array<ResBuildInfo, 4> RES_BUILDTYPE{{
    {BUILD_TYPE::Farm, MoneyType::Food, 121101, 16},
    {BUILD_TYPE::Wood, MoneyType::Wood, 121001, 18},
    {BUILD_TYPE::Iron, MoneyType::Iron, 121301, 22},
    {BUILD_TYPE::Gem, MoneyType::Stone, 121201, 20},
}};
constexpr const ResBuildInfo* findResBuild(int type) {
    for (const ResBuildInfo& info : RES_BUILDTYPE)
        if (info.type == type) return &info;
    return nullptr;
}

// Effects with a role of their own.
enum Effect : int {
    BUILD_HOSPITAL_TOTAL = 14,
    BUILD_FARM_OUTPUT = 16,
    BUILD_WOOD_OUTPUT = 18,
    BUILD_GEM_OUTPUT = 20,
    BUILD_IRON_OUTPUT = 22,
    BUILD_HOSPITAL_ONE = 47,
    BUILD_RECRUIT_ONE = 49,
    BUILD_RECRUIT_TOTAL = 50,
    // Columns of the level table that are no effects
    BUILD_EFFECT_LEV = 1000,
    BUILD_EFFECT_FIGHT = 1001,
    BUILD_EFFECT_EFF = 1002
};
// The effect of one building that a city-wide total adds up; 0 for an effect that is no total.
constexpr int totalEffectPart(int effect) {
    return effect == BUILD_RECRUIT_TOTAL ? BUILD_RECRUIT_ONE : effect == BUILD_HOSPITAL_TOTAL ? BUILD_HOSPITAL_ONE : 0;
}

constexpr int optionName(int option) { return 4349 + option; }  // text

struct Point {
    int x, y;
};
// Where the ring's buttons stand, left to right: the n-th list is for n buttons.
inline constexpr int MOST_OPTIONS = 6;
inline constexpr std::array<std::array<Point, MOST_OPTIONS>, MOST_OPTIONS + 1> BUILD_OPT_POSLIST{{
    {},
    {{{275, 55}}},
    {{{200, 113}, {348, 113}}},
    {{{146, 154}, {270, 110}, {390, 154}}},
    {{{100, 165}, {205, 110}, {330, 110}, {435, 165}}},
    {{{85, 210}, {170, 135}, {280, 110}, {390, 135}, {470, 210}}},
    {{{55, 220}, {126, 150}, {220, 110}, {330, 110}, {420, 150}, {495, 220}}},
}};

inline constexpr int BUILD_HEAD_ICON_OFFSET_Y = 20;
inline constexpr int JumpToBuildOffsetY = -150;        // of the camera, from the building it shows
inline constexpr double JumpToBuildDefaultTime = 0.3;  // seconds

// What covers ground that is not opened yet.
struct LockLand {
    int landId, effect, order;
};
inline constexpr std::array<LockLand, 4> LOCK_LAND_RESIDS{
    {{101, 2604, 0}, {102, 2603, 0}, {103, 2602, 1}, {104, 2601, 0}}};

// The rows of the production overview, in its order, with the looks of each resource's own screen.
struct ProductionDetail {
    int type, outputEffect;
    int name, title, costTitle;  // texts
    std::string_view icon, topBackground;
};
inline constexpr std::array<ProductionDetail, 4> PRODUCTION_DETAILS{{
    {BUILD_TYPE::Wood, BUILD_WOOD_OUTPUT, 4024, 13579, 0, "production_wood.png", "production_woodBg"},
    {BUILD_TYPE::Farm, BUILD_FARM_OUTPUT, 4023, 13581, 13593, "production_farm.png", "production_farmBg"},
    {BUILD_TYPE::Gem, BUILD_GEM_OUTPUT, 4025, 13583, 0, "production_stone.png", "production_stoneBg"},
    {BUILD_TYPE::Iron, BUILD_IRON_OUTPUT, 4026, 13585, 0, "production_iron.png", "production_ironBg"},
}};

// Buildings with posts for heroes: the parameter that a posted hero's attribute counts by, and the post screen's title.
struct AppointInfo {
    int type, effId;
    std::string_view pic;
};
inline constexpr std::array<AppointInfo, 9> APPOINT_DATA{{
    {BUILD_TYPE::Academy, 189, "appoint_science_pictxt.png"},
    {BUILD_TYPE::WaterWheel, 181, ""},
    {BUILD_TYPE::WelfareHouse, 190, ""},
    {BUILD_TYPE::Hospital, 184, "appoint_curing_pictxt.png"},
    {BUILD_TYPE::FootArmy, 183, "appoint_train_pictxt.png"},
    {BUILD_TYPE::Cavalry, 183, "appoint_train_pictxt.png"},
    {BUILD_TYPE::Archer, 183, "appoint_train_pictxt.png"},
    {BUILD_TYPE::Chariot, 183, "appoint_train_pictxt.png"},
    {BUILD_TYPE::Trap, 183, "appoint_train_pictxt.png"},
}};

// How the skin screen shows each city skin: inside the walls and on the world map.
struct MainCityDress {
    Point cityOffset, worldOffset;
    double cityScale = 0.4, worldScale = 1;
};
inline constexpr std::array<MainCityDress, 5> MAIN_CITY_DRESS_DATA{
    {{{36, 38}, {0, -10}}, {{-10, 10}, {0, 0}}, {{28, 10}, {0, 0}}, {{5, -15}, {0, 0}}, {{6, 0}, {0, 0}}}};

}  // namespace BuildDefine
}  // namespace corvanth
