// Heroes, their skills, and recruiting.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

struct CS_HERO_INFO {
    static constexpr PacketID ID{16001};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_HERO_INFO {
    static constexpr PacketID ID{16002};
    std::vector<pt_hero_info> hero_list;
};

struct CS_HERO_UP_STAR {
    static constexpr PacketID ID{16003};
    int32 id;
};

struct SC_HERO_UP_STAR {
    static constexpr PacketID ID{16004};
    std::vector<pt_hero_info> hero_list;
};

struct CS_HERO_UP_LEVEL {
    static constexpr PacketID ID{16005};
    static constexpr auto KIND = RequestKind::REPEATS;
    int32 id;
    int32 tid;   // item id
    int32 type;  // 1 one item, 2 as many levels as possible
};

struct SC_HERO_UP_LEVEL {
    static constexpr PacketID ID{16006};
    std::vector<pt_hero_info> hero_list;
};

struct CS_USE_ITEM_LIST {
    static constexpr PacketID ID{16007};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;    // hero id
    int32 type;  // 1 hero level, 2 skill level
    int32 skill_id;
};

struct SC_USE_ITEM_LIST {
    static constexpr PacketID ID{16008};
    int32 id;     // hero id
    int32 level;  // hero level
    std::vector<pt_item> item_list;
};

struct SC_INIT_SKILL_BANK_INFO {
    static constexpr PacketID ID{16009};
    std::vector<pt_skill_list> skill_bank_list;  // skills in the skill store
};

struct SC_UPDATE_SKILL_BANK_INFO {
    static constexpr PacketID ID{16010};
    std::vector<pt_skill_list> add_skill_bank_list;
    std::vector<pt_skill_list> update_skill_bank_list;
    std::vector<pt_skill_list> detele_skill_bank_list;  // skills removed
};

struct CS_SPLIT_SKILL_ONE {
    static constexpr PacketID ID{16011};
    int8 type;  // 0 dismantle one skill; otherwise the skill kind dismantled at once
    int32 skill_id;
    int32 num;
};

struct CS_STUDY_SKILL {
    static constexpr PacketID ID{16012};
    int32 hero_id;
    int32 position;  // skill slot
    int32 skill_id;
};

struct SC_HERO_UP_SKILL_INFO {
    static constexpr PacketID ID{16013};
    std::vector<pt_hero_info> hero_list;
};

struct CS_UP_SKILL_LEVEL {
    static constexpr PacketID ID{16014};
    static constexpr auto KIND = RequestKind::REPEATS;
    int32 hero_id;
    int32 skill_id;
    int32 tid;   // item id
    int32 type;  // 1 one item, 2 as many levels as possible
};

struct CS_FORGET_SKILL {
    static constexpr PacketID ID{16015};
    int32 hero_id;
    int32 skill_id;
};

struct CS_FORGET_SKILL_ITEM {
    static constexpr PacketID ID{16016};
    static constexpr auto KIND = RequestKind::FREE;
    int32 hero_id;
    int32 skill_id;
};

struct SC_FORGET_SKILL_ITEM {
    static constexpr PacketID ID{16017};
    int32 id;
    std::vector<pt_item> item_list;  // items returned
};

struct SC_RECRUIT_INFO {
    static constexpr PacketID ID{16018};
    std::vector<pt_recruit_info> recruit_info_list;  // recruiting state per kind
};

struct CS_RECRUIT_HERO {
    static constexpr PacketID ID{16019};
    int32 type;          // 1 ordinary hero recruiting, 2 advanced hero recruiting
    int32 extract_type;  // 1 single draw, 2 ten draws, 3 free draw
    int32 shop_id;       // shop goods id of the item used
};

struct CS_RECRUIT_SKILL {
    static constexpr PacketID ID{16020};
    int32 extract_type;  // 1 single draw, 2 ten draws, 3 free draw
    int32 shop_id;       // shop goods id of the item used
};

struct SC_RECRUIT_ITEM {
    static constexpr PacketID ID{16021};
    int32 type;  // 1 ordinary hero recruiting, 2 advanced hero recruiting, 3 skill draw
    std::vector<pt_recruit_data> recruit_data_list;
};

struct CS_COMPOUND_HERO {
    static constexpr PacketID ID{16022};
    int32 hero_id;
};

struct SC_COMPOUND_RESULT {
    static constexpr PacketID ID{16023};
    int32 hero_id;
    int8 res;
};

struct CS_HERO_DISPLAY {
    static constexpr PacketID ID{16024};
    static constexpr auto KIND = RequestKind::FREE;
    int32 hero_id;
};

}  // namespace corvanth
