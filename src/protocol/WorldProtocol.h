// The world map: its objects, marches, aid, the watchtower, rallies and alliance wars.
// Places are tiles. CS_GET_WORLD_MAP_INFO_BY_POS with 999, 999 asks for the player's own city.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

struct SC_SEND_PLAYER_CITY_POS {
    static constexpr PacketID ID{15000};
    int16 x;
    int16 y;
};

struct CS_GET_WORLD_MAP_INFO_BY_POS {
    static constexpr PacketID ID{15001};
    static constexpr auto KIND = RequestKind::ASKS;
    int32 x;
    int32 y;
};

struct SC_WORLD_MAP_INFO {
    static constexpr PacketID ID{15002};
    std::vector<pt_map_player_main_info> map_player_main_list;
    std::vector<pt_map_resources_info> map_resources_list;
    std::vector<pt_map_monster_info> map_monster_list;
    std::vector<pt_map_strong_hold_info> map_strong_hold_list;
    std::vector<pt_map_guild_build_info> map_guild_build_list;
    std::vector<pt_map_imperial_build_info> map_imperial_build_list;
};

struct SC_REMOVE_WORLD_MAP_INFO {
    static constexpr PacketID ID{15003};
    std::vector<int32> ids;
};

struct CS_PLAYER_LEAVE_WORLD_MAP {
    static constexpr PacketID ID{15004};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_UPDATE_MAP_PLAYER_MAIN_INFO {
    static constexpr PacketID ID{15005};
    pt_map_player_main_info map_player_main_info;
};

struct SC_UPDATE_MAP_RESOURCES_INFO {
    static constexpr PacketID ID{15006};
    pt_map_resources_info map_resources_info;
};

struct SC_UPDATE_MAP_MONSTER_INFO {
    static constexpr PacketID ID{15007};
    pt_map_monster_info map_monster_info;
};

struct SC_UPDATE_WORLD_MARCH_INFO {
    static constexpr PacketID ID{15008};
    std::vector<pt_march_info> map_march_info_list;
};

struct SC_REMOVE_WORLD_MARCH_INFO {
    static constexpr PacketID ID{15009};
    std::vector<Id64> ids;
};

struct CS_WORLD_MARCH {
    static constexpr PacketID ID{15010};
    int32 id;        // target object id
    int8 type;       // march type (1 gather, 2 fight a monster, and others)
    int32 hero_id1;  // main hero id
    int32 hero_id2;  // second hero id
    std::vector<pt_army_data> army_list;
    Id64 value;                        // march parameter
    std::vector<pt_attr> extra_param;  // further parameters
};

struct CS_WORLD_MARCH_QUICKEN {
    static constexpr PacketID ID{15011};
    RequestKind kind() const { return type == 1 ? RequestKind::REPEATS : RequestKind::PAYS; }
    Id64 march_id;
    int32 shop_id;  // shop goods id of the speed-up item
    int8 type;      // buy the item when missing: 1 no, 2 yes
};

struct CS_WORLD_MARCH_RECALL {
    static constexpr PacketID ID{15012};
    Id64 march_id;
    int32 shop_id;  // shop goods id of the recall item
    int8 type;      // buy the item when missing: 1 no, 2 yes
};

// Commands to the player's own marches and city.

struct SC_WORLD_MARCH {
    static constexpr PacketID ID{15013};
    int8 res;  // 1 the march could not start
};

struct SC_WORLD_MARCH_QUICKEN {
    static constexpr PacketID ID{15014};
    int32 tid;  // speed-up item used
};

struct SC_WORLD_MARCH_RECALL {
    static constexpr PacketID ID{15015};
    int32 tid;  // recall item used
};

struct CS_WORLD_MARCH_RETREAT {
    static constexpr PacketID ID{15016};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 march_id;
};

struct CS_WORLD_MOVE_MAIN_CITY {
    static constexpr PacketID ID{15017};
    int16 x;
    int16 y;
    int32 tid;  // move item
    int8 type;  // buy the item when missing: 1 no, 2 yes
};

struct SC_WORLD_MOVE_MAIN_CITY {
    static constexpr PacketID ID{15018};
    int8 type;  // 1 with an item
    int8 res;
};

struct SC_MAIN_CITY_CHANGE {
    static constexpr PacketID ID{15019};
    int16 x;
    int16 y;
};

struct CS_WORLD_SEARCH {
    static constexpr PacketID ID{15020};
    static constexpr auto KIND = RequestKind::ASKS;
    int8 type;  // what to look for
    int16 level;
    int32 count;     // how often in a row this was looked for, so that the next match can be given
    int32 guide_id;  // new player's guide step, 0 none
};

struct SC_WORLD_SEARCH {
    static constexpr PacketID ID{15021};
    int8 res;  // 1 found, 2 and 3 nothing found
    int32 id;  // the object found
    int16 x;
    int16 y;
};

struct CS_HIT_MONSTER {
    static constexpr PacketID ID{15022};
    int32 id;  // world object id
};

struct CS_BUILD_MONSTER {
    static constexpr PacketID ID{15023};
    int32 tid;  // alliance building template
    int16 x;
    int16 y;
};

struct CS_TROOP_ATTR {
    static constexpr PacketID ID{15024};
    static constexpr auto KIND = RequestKind::FREE;
    int8 type;       // 1 gathering, 2 monster, 3 battle
    int32 hero_id1;  // 0 none
    int32 hero_id2;
    std::vector<pt_army_data> army_list;
};

// Bonuses in hundredths of a percent.
struct SC_TROOP_ATTR {
    static constexpr PacketID ID{15025};
    std::vector<pt_attr32> attr_list;
    std::vector<pt_attr32> assist_list;
};

struct CS_GET_PLAYER_MARCH_INFO {
    static constexpr PacketID ID{15026};
    static constexpr auto KIND = RequestKind::ASKS;
};

// The player's own marches; an empty list clears them.
struct SC_GET_PLAYER_MARCH_INFO {
    static constexpr PacketID ID{15027};
    std::vector<pt_march_info> march_list;
};

struct SC_REMOVE_PLAYER_MARCH {
    static constexpr PacketID ID{15028};
    Id64 march_id;
};

// What a tap on a map object shows. One of the five answers comes, as fits the object.

struct CS_GET_GRID_INFO_BY_ID {
    static constexpr PacketID ID{15029};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;  // world object id
};

struct SC_GET_COLLECT_INFO_BY_ID {
    static constexpr PacketID ID{15030};
    int32 id;
    Id64 owner_id;
    std::string owner_name;
    int32 resNum;  // resources left
    int32 speed;   // in millionths of a unit a second
    int32 start_time;
    std::string guild_title;
};

struct SC_GET_STRONG_HOLD_INFO_BY_ID {
    static constexpr PacketID ID{15031};
    int32 id;
    Id64 owner_id;
    std::string owner_name;
    int32 count;  // tribute
    int32 remain_time;
    int32 already_count;  // tribute already taken
    std::string guild_title;
};

struct SC_GET_MAIN_CITY_INFO {
    static constexpr PacketID ID{15032};
    int32 id;
    int32 power;
};

struct SC_GET_GUILD_BUILD_INFO {
    static constexpr PacketID ID{15033};
    int32 id;  // building template
    std::vector<pt_attr> info_list;
};

struct SC_MAP_GRID_SUMMON_INFO {
    static constexpr PacketID ID{15034};
    int32 id;
    int32 max_hp;
    int32 cur_hp;
    int32 power;
};

struct CS_GET_SPY_INFO_BY_ID {
    static constexpr PacketID ID{15035};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;  // world object id
};

struct SC_GET_SPY_INFO_BY_ID {
    static constexpr PacketID ID{15036};
    int32 cost;
    int32 time;  // seconds
};

// Aid: allies' soldiers that stay in a city.

struct CS_GET_MAP_HELP_INFO {
    static constexpr PacketID ID{15037};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;  // world object id
};

struct CS_GET_GUILD_MEMBER_HELP_INFO {
    static constexpr PacketID ID{15038};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 player_id;
};

// Answers both.
struct SC_GET_MAP_HELP_INFO {
    static constexpr PacketID ID{15039};
    int32 id;  // world object id
    int32 num;
    int32 max_num;
};

struct CS_GET_PLAYER_HELP_MARCH {
    static constexpr PacketID ID{15040};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 player_id;
};

struct SC_GET_PLAYER_HELP_MARCH {
    static constexpr PacketID ID{15041};
    Id64 player_id;
    std::vector<pt_march_info> march_list;
};

struct SC_UPDATE_PLAYER_HELP_MARCH {
    static constexpr PacketID ID{15042};
    pt_march_info march;
};

struct SC_REMOVE_PLAYER_HELP_MARCH {
    static constexpr PacketID ID{15043};
    std::vector<Id64> ids;
};

struct CS_REPATRIATE_HELP_MARCH {
    static constexpr PacketID ID{15044};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 march_id;
};

struct pt_help_record_data {
    Id64 player_id;
    int32 head_id;
    std::string player_name;
    int32 army_num;
    int32 timestamp;
};

struct CS_GET_HELP_INFO {
    static constexpr PacketID ID{15045};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_GET_HELP_INFO {
    static constexpr PacketID ID{15046};
    std::vector<pt_help_record_data> help_list;
};

// The watchtower: marches on their way to the player. What it can't see yet is 0 or empty.

struct pt_military_member_data {
    std::string player_name;
    int32 head_id;
    int16 city_lvl;
    int32 soldier_num;
    std::vector<pt_troop_hero_data> hero_list;
    std::vector<pt_troop_army_data> army_list;
};

struct pt_military_info {
    Id64 march_id;
    int8 march_type;
    std::string guild_name;
    std::string player_name;
    int32 soldier_num;
    int32 member_num;
    int16 city_lvl;
    int16 city_x;
    int16 city_y;
    int16 target_x;
    int16 target_y;
    int32 start_time;
    int32 end_time;
    int8 target_build_type;
    int8 target_build_sub_type;
    int32 player_icon;
    int8 ignore;  // 1 the player has seen enough of it
    std::vector<pt_troop_data> troops_list;
    std::vector<pt_military_member_data> team_member_list;
    std::vector<pt_attr32> science_list;
    std::vector<pt_attr32> skill_list;
    std::vector<pt_attr32> resource_list;
};

struct CS_MILITARY_LIST {
    static constexpr PacketID ID{15047};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_MILITARY_LIST {
    static constexpr PacketID ID{15048};
    std::vector<pt_military_info> military_list;
};

struct SC_MILITARY_INFO_UPDATE {
    static constexpr PacketID ID{15049};
    pt_military_info military;
};

struct SC_MILITARY_INFO_DELETE {
    static constexpr PacketID ID{15050};
    std::vector<Id64> ids;
};

struct CS_MILITARY_IGNORE {
    static constexpr PacketID ID{15051};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 march_id;
};

// Alliance wars and rallies.

struct pt_war_member_data {
    Id64 player_id;
    int32 head_id;
};

struct pt_guild_build_war_info {
    int32 target_obj_id;
    int8 target_build_type;
    int8 target_build_sub_type;
    Id64 target_guild_id;
    int16 target_x;
    int16 target_y;
    int32 head;  // of the attackers' leader, like the next two
    std::string name;
    std::string guild_title;
    std::string target_guild_title;
    std::string target_build_name;
    std::vector<pt_war_member_data> team_list;
    int32 time;  // when the building falls
};

struct pt_war_info {
    Id64 march_id;
    int8 march_type;
    Id64 owner_id;
    std::string owner_name;
    std::string owner_guild_title;
    int8 state;
    int32 actor_obj_id;
    int8 actor_build_type;
    int16 actor_x;
    int16 actor_y;
    int32 actor_head;
    int32 target_obj_id;
    std::string target_name;
    std::string target_guild_title;
    Id64 target_owner_id;
    int8 target_build_type;
    int8 target_build_sub_type;
    int16 target_build_lvl;
    int32 target_head;
    int16 target_x;
    int16 target_y;
    int32 start_time;
    int32 end_time;
    Id64 team_id;  // none for a single march
    int32 create_time;
    int32 target_tid;
    Id64 target_guild_id;
    std::vector<pt_war_member_data> team_list;  // without the leader
    std::vector<pt_war_member_data> help_list;
};

struct CS_GET_GUILD_WAR_INFO {
    static constexpr PacketID ID{15052};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_GET_GUILD_WAR_INFO {
    static constexpr PacketID ID{15053};
    std::vector<pt_guild_build_war_info> build_war_list;
    std::vector<pt_war_info> war_list;
};

struct CS_GET_GUILD_WAR_INFO_BY_ID {
    static constexpr PacketID ID{15054};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 march_id;
};

struct SC_GET_GUILD_WAR_INFO_BY_ID {
    static constexpr PacketID ID{15055};
    Id64 march_id;
    std::vector<pt_war_info> war_list;  // empty when the war is over
};

struct SC_SEND_GUILD_WAR_NUM {
    static constexpr PacketID ID{15056};
    int32 num;
};

struct CS_GET_TEAM_MARCH_INFO {
    static constexpr PacketID ID{15057};
    static constexpr auto KIND = RequestKind::FREE;
    int8 type{2};  // 1 the id is a war's, 2 a march's
    Id64 id;
    int32 create_time;
};

struct SC_GET_TEAM_MARCH_INFO {
    static constexpr PacketID ID{15058};
    Id64 march_id;  // the leader's
    int16 object_lvl;
    std::string guild_title;
    std::string owner_name;
    int32 max_limit;  // the most soldiers
    Id64 targetPlayerId;
    std::vector<pt_march_info> marchList;
    int32 maxMember;
    std::string buildName;
};

struct CS_TEAM_MARCH_REMOVE {
    static constexpr PacketID ID{15059};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 march_id;  // the leader's dissolves the rally
};

struct CS_TEAM_MARCH_REPATRIATE {
    static constexpr PacketID ID{15060};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 march_id;
};

struct SC_TEAM_QUICKEN_CHANGE {
    static constexpr PacketID ID{15061};
    Id64 march_id;
    int32 end_time;
};

struct SC_GUILD_TEAM_RESULT {
    static constexpr PacketID ID{15062};
    int8 res;  // 1 refused
};

// Single changes of the map.

struct SC_UPDATE_MAP_BUFF {
    static constexpr PacketID ID{15063};
    int32 id;  // city object id
    pt_map_buff_data buff;
};

struct SC_REMOVE_MAP_BUFF {
    static constexpr PacketID ID{15064};
    int32 id;  // city object id
    int32 buff_id;
};

struct SC_UPDATE_MAP_GUILD_BUILD_INFO {
    static constexpr PacketID ID{15065};
    pt_map_guild_build_info map_guild_build_info;
};

struct SC_UPDATE_MAP_STRONG_HOLD_INFO {
    static constexpr PacketID ID{15066};
    pt_map_strong_hold_info map_strong_hold_info;
};

struct pt_map_point_data {
    int16 x;
    int16 y;
};

struct pt_map_line_info {
    int32 object_id;
    Id64 guild_id;
    int16 x;
    int16 y;
    std::vector<pt_map_point_data> point_list;  // each two are the ends of a line
};

struct SC_UPDATE_MAP_LINE {
    static constexpr PacketID ID{15067};
    std::vector<pt_map_line_info> line_list;
};

struct SC_ENTER_MAP_SUCCESS {
    static constexpr PacketID ID{15068};
    int8 res;
};

struct SC_UPDATE_MAP_IMPERIAL_BUILD_INFO {
    static constexpr PacketID ID{15170};
    pt_map_imperial_build_info map_imperial_build_info;
};

}  // namespace corvanth
