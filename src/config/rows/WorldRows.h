// Who and what stands on the world map: monsters, strongholds, the palace and its cities, alliance buildings.
#pragma once

#include <array>

#include "config/Row.h"

namespace corvanth {

class ConfigManager;

struct TroopSoldiers {
    SoldierID id;
    int num = 0;
};
BOOST_DESCRIBE_STRUCT(TroopSoldiers, (), (id, num))

struct TroopHero {
    int id = 0, lvl = 0, star = 0;
    int type = 0;  // 1 leads
};
BOOST_DESCRIBE_STRUCT(TroopHero, (), (id, lvl, star, type))

// Whom a march meets at a monster or stronghold, by that one's id.
struct TroopsRow {
    static constexpr std::string_view TABLE = "troops_config";
    int key = 0;
    std::vector<TroopSoldiers> army;
    std::vector<TroopHero> hero;
};
BOOST_DESCRIBE_STRUCT(TroopsRow, (), (army, hero))

struct MonsterRow {
    static constexpr std::string_view TABLE = "monster_config";
    int key = 0;
    int type = 0, sub_type = 1;  // MONSTER_TYPE and MONSTER_CHILD_TYPE
    int level = 0;
    TextID name;
    std::string head;  // icons/monster/monster_<head>.png
    int fight = 0;
    int range = 1;     // tiles to a side
    int usePower = 0;  // energy for one attack
    EffectID monster_stand, monster_attack;
    GiftID fixed;                   // a monster's award, a stronghold's tribute
    GiftID random, reward;          // of a stronghold: what a tribute may add, and the award for taking it
    int count = 0, param_time = 0;  // tributes, and seconds between two
    Ref<TroopsRow> troops_id;
    int team = 0, tag = 0, mail_id = 0;
};
BOOST_DESCRIBE_STRUCT(MonsterRow, (),
                      (type, sub_type, level, name, head, fight, range, usePower, monster_stand, monster_attack, fixed,
                       random, reward, count, param_time, troops_id, team, tag, mail_id))

// Monsters grow with the age of the server.
struct MonsterFlushRow {
    static constexpr std::string_view TABLE = "monster_flush_config";
    int key = 0;
    int open_days_min = 0, open_days_max = 0, max_lvl = 0;
};
BOOST_DESCRIBE_STRUCT(MonsterFlushRow, (), (open_days_min, open_days_max, max_lvl))

int getMaxMonsterLv(const ConfigManager& config, int openDays);

// How much each bonus counts towards the power of a march, by soldier type: the attribute and its weight in percent.
struct MarchFightRow {
    static constexpr std::string_view TABLE = "march_fight_config";
    int key = 0;
    std::array<int, 2> attack{}, defent{}, hp{}, damage_add{}, damage_dec{};
};
BOOST_DESCRIBE_STRUCT(MarchFightRow, (), (attack, defent, hp, damage_add, damage_dec))

// The imperial palace and the famous cities.
struct MapBuildRow {
    static constexpr std::string_view TABLE = "map_build_config";
    int key = 0;
    int type = 0, sub_type = 0;  // World_SCENE_OBJ_TYPE and PALACE_BUILD_SUB_TYPE
    int range = 0;
    EffectID res;
    TextID name;
    int x = 0, y = 0;
};
BOOST_DESCRIBE_STRUCT(MapBuildRow, (), (type, sub_type, range, res, name, x, y))

// The same on the mini map.
struct MiniMapRow {
    static constexpr std::string_view TABLE = "mini_map";
    int key = 0;
    int coordinateX = 0, coordinateY = 0;
    std::string res;  // miniMap/<res>.png
    double scale = 1;
    std::string name, hero;
};
BOOST_DESCRIBE_STRUCT(MiniMapRow, (), (coordinateX, coordinateY, res, scale, name, hero))

// How many of a scout party's kinds of soldiers its victim is told of.
struct SpySoldierNumRow {
    static constexpr std::string_view TABLE = "spy_soldier_num_config";
    int key = 0;
    int min = 0, max = 0, num = 0;
};
BOOST_DESCRIBE_STRUCT(SpySoldierNumRow, (), (min, max, num))

// An overview of the map's menus for designers; the menus themselves are put together in code.
struct MenuButtonRow {
    static constexpr std::string_view TABLE = "button_config";
    int key = 0;
    int type = 0, type_id = 0;
    std::string type_name;
    std::vector<int> operation;
};
BOOST_DESCRIBE_STRUCT(MenuButtonRow, (), (type, type_id, type_name, operation))

struct GuildBuildCondition {
    int type = 0, value = 0;  // 1 members, 2 the alliance's power
};
BOOST_DESCRIBE_STRUCT(GuildBuildCondition, (), (type, value))

struct GuildBuildRow {
    static constexpr std::string_view TABLE = "guild_build_config";
    int key = 0;
    int subtype = 0;  // GUILD_BUILD_SUB_TYPE
    int type = 0;     // 1 for fortresses
    TextID name;
    int icon = 0, oder = 0;
    int range = 2;
    EffectID build_model;
    std::vector<GuildBuildCondition> pre_building;
    int build_broken = 0, cover_range = 0, initial_value = 0, total_value = 0;
    std::vector<GuildBuildCondition> build_list;
};
BOOST_DESCRIBE_STRUCT(GuildBuildRow, (),
                      (subtype, type, name, icon, oder, range, build_model, pre_building, build_broken, cover_range,
                       initial_value, total_value, build_list))

}  // namespace corvanth
