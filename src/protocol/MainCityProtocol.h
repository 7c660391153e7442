// Inside the city walls: buildings and their queues, soldiers, sciences, the wall and appointed heroes.
// Building ids are land ids: the number of the plot that the building stands on.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

struct SC_BUILD_DATA {
    static constexpr PacketID ID{13001};
    int8 type;  // 1 full list, 2 update
    std::vector<pt_attr> sum_detail;
    std::vector<pt_build_info> build_list;
};

struct CS_BUILD_OPERATION {
    static constexpr PacketID ID{13002};
    int8 id;              // land id
    int8 operation_type;  // 1 build, 2 upgrade, 3 unlock, 4 move, 5 remove, 6 cancel the queue
    int8 build_type;
    int8 move_id;  // target land id of a move
};

struct SC_BUILD_OPERATION {
    static constexpr PacketID ID{13003};
    int8 res;
    int8 operation_type;
    int8 operation_id;  // id of the land operated on
};

struct SC_ARMY_PANEL {
    static constexpr PacketID ID{13004};
    int8 type;                            // 1 full list, 2 update
    std::vector<pt_army_info> army_list;  // barracks data per soldier kind
};

struct CS_ARMY_RECRUIT {
    static constexpr PacketID ID{13005};
    int32 army_id;  // soldier id
    int32 num;
};

struct SC_ARMY_RECRUIT {
    static constexpr PacketID ID{13006};
    int8 res;
};

struct CS_ARMY_PROMOTE {
    static constexpr PacketID ID{13007};
    int32 army_id;  // soldier id
    int32 num;
};

struct SC_ARMY_PROMOTE {
    static constexpr PacketID ID{13008};
    int8 res;
};

struct CS_GET_BUILD_AWARD {
    static constexpr PacketID ID{13009};
    static constexpr auto KIND = RequestKind::CLAIMS;
    int8 build_id;
};

struct SC_GET_BUILD_AWARD {
    static constexpr PacketID ID{13010};
    int8 build_id;
    int8 res;
};

struct CS_ARMY_DISMISSAL {
    static constexpr PacketID ID{13011};
    int32 army_id;  // soldier id
    int32 num;
    int8 type;  // 1 barracks, 2 hospital (wounded)
};

struct SC_ARMY_DISMISSAL {
    static constexpr PacketID ID{13012};
    int8 res;
};

struct CS_QUEUE_SPEED_ITEM {
    static constexpr PacketID ID{13015};
    int8 build_id;
    int32 tid;
    int32 num;
};

struct CS_QUEUE_SPEED_COIN {
    static constexpr PacketID ID{13016};
    int8 build_id;
    int8 build_type;
};

struct CS_QUEUE_SPEED_FREE {
    static constexpr PacketID ID{13017};
    int8 build_id;
};

struct CS_ARMY_PROMOTE_PANEL {
    static constexpr PacketID ID{13018};
    static constexpr auto KIND = RequestKind::ASKS;
    int32 army_id;  // soldier id
};

struct SC_ARMY_PROMOTE_PANEL {
    static constexpr PacketID ID{13019};
    int32 army_id;    // soldier id
    int32 target_id;  // soldier id after promotion
    int32 coin_num;   // coins needed to finish at once
    std::vector<pt_assets_list> assets;
    int32 time;
    int32 max_promote;  // largest number that can be promoted
};

struct SC_BUILD_QUEUE {
    static constexpr PacketID ID{13020};
    std::vector<pt_build_queue_info> queue_list;
};

struct CS_COIN_RECRUIT {
    static constexpr PacketID ID{13022};
    int32 army_id;  // soldier id
    int32 num;
};

struct CS_COIN_PROMOTE {
    static constexpr PacketID ID{13023};
    int32 army_id;  // soldier id
    int32 num;
};

struct SC_BUILD_REMOVE {
    static constexpr PacketID ID{13024};
    int8 landId;  // land id
};

struct SC_DELETE_BUILD_KEY {
    static constexpr PacketID ID{13025};
    int8 landId;             // land id
    std::vector<int16> key;  // keys to delete
};

struct CS_UNLOCK_QUEUE_COIN {
    static constexpr PacketID ID{13026};
};

struct CS_PRODUCE_INCREASE_ITEM {
    static constexpr PacketID ID{13027};
    int8 landId;  // land id
    int32 tid;
};

struct CS_PRODUCE_INCREASE_COIN {
    static constexpr PacketID ID{13028};
    int8 landId;  // land id
    int32 shop_id;
};

struct SC_PRODUCE_INCREASE {
    static constexpr PacketID ID{13029};
    int8 landId;  // land id
    int8 res;
};

struct CS_WALL_DEFENSE {
    static constexpr PacketID ID{13030};
    static constexpr auto KIND = RequestKind::FREE;
    int8 pos;  // position
    int32 hero_id;
};

struct CS_CURE_WOUND {
    static constexpr PacketID ID{13031};
    int8 type;  // 1 ordinary healing, 2 healing for coins
    std::vector<pt_army_data> army_list;
};

struct SC_WOUND_LIST {
    static constexpr PacketID ID{13032};
    std::vector<pt_army_data> army_list;  // wounded soldiers
};

struct SC_SCIENCE_INFO {
    static constexpr PacketID ID{13033};
    std::vector<pt_science_data> science_list;
};

struct CS_RESEARCH_SCIENCE {
    static constexpr PacketID ID{13034};
    int32 id;
};

struct SC_RESEARCH_SCIENCE {
    static constexpr PacketID ID{13035};
    int8 res;
};

struct CS_COIN_SCIENCE {
    static constexpr PacketID ID{13036};
    int32 id;
};

struct CS_CITY_WALL_INFO {
    static constexpr PacketID ID{13037};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_CITY_WALL_INFO {
    static constexpr PacketID ID{13038};
    int32 recover_time;  // time of the next recovery of the wall's defence
    int32 consume_coin;  // coins needed to put out the fire
};

struct CS_RECOVER_CITY_DEFENCE {
    static constexpr PacketID ID{13039};
};

struct CS_STOP_BY_COIN {
    static constexpr PacketID ID{13040};
};

struct CS_PRODUCE_ADD_INFO {
    static constexpr PacketID ID{13041};
    static constexpr auto KIND = RequestKind::FREE;
    int8 type;  // building type: 23 farm, 24 lumber mill, 25 quarry, 26 iron mine
};

struct SC_PRODUCE_ADD_INFO {
    static constexpr PacketID ID{13042};
    int8 type;  // building type: 23 farm, 24 lumber mill, 25 quarry, 26 iron mine
    int32 vip_add;
    int32 science_add;
    int32 hero_add;
    int32 platform_add;
    int32 item_add;
    int32 guild_manor_add;
    int32 other_add;
};

struct CS_ONE_KEY_ADD {
    static constexpr PacketID ID{13043};
    int8 type;  // building type to boost: 23 farm, 24 lumber mill, 25 quarry, 26 iron mine
    int32 item_id;
};

struct SC_ONE_KEY_ADD {
    static constexpr PacketID ID{13044};
    int8 res;
    int8 type;  // building type boosted (23 to 26 as in the request)
};

struct CS_CLICK_DRILL_GROUND {
    static constexpr PacketID ID{13045};
    static constexpr auto KIND = RequestKind::FREE;
};

struct CS_APPOINT_INFO {
    static constexpr PacketID ID{13046};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_APPOINT_INFO {
    static constexpr PacketID ID{13047};
    std::vector<pt_appoint_data> appoint_list;  // appointments
};

struct CS_APPOINT_HERO {
    static constexpr PacketID ID{13048};
    static constexpr auto KIND = RequestKind::FREE;
    int32 type;
    int8 place;  // post (position)
    int32 hero_id;
};

struct SC_APPOINT_HERO {
    static constexpr PacketID ID{13049};
    int8 res;
    std::vector<pt_appoint_data> update_appoint_list;
};

struct CS_CANCEL_APPOINT_HERO {
    static constexpr PacketID ID{13050};
    static constexpr auto KIND = RequestKind::FREE;
    int32 type;
    int8 place;  // post (position)
};

struct CS_ONE_KEY_APPOINT {
    static constexpr PacketID ID{13051};
    static constexpr auto KIND = RequestKind::FREE;
    int32 type;  // 0 appoint directly; otherwise the building type whose posts are filled at once
};

struct SC_ATTR_CHANGE {
    static constexpr PacketID ID{13052};
    std::vector<pt_attr_change> change_list;
};

struct CS_SCIENCE_TIME {
    static constexpr PacketID ID{13053};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;
};

struct SC_SCIENCE_TIME {
    static constexpr PacketID ID{13054};
    int32 id;
    int32 need_time;      // research time needed
    int32 source_reduce;  // resource cost reduction factor
};

}  // namespace corvanth
