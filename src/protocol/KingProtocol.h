// The monarch: attributes, talents and skills, name, black list and city skins.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

// Messages here are plain structs whose bytes come from MessageCodec.h, which walks the fields in
// the order they are declared and skips the static members. Both ends must therefore agree on
// field order, and moving or inserting a field changes what is sent. Structs starting with CS_ are
// requests, and their KIND is read by requestKind from the type alone; a request that declares
// none counts as PAYS. Structs starting with SC_ carry the answers and updates, and some of them
// serve several requests at once.
struct CS_REQUEST_KING_ATTR {
    static constexpr PacketID ID{12001};
    static constexpr auto KIND = RequestKind::FREE;
};

// With no fields the head is (0 + 3) / 4 = 0 bytes long, so the body is empty and the ID is the
// whole message.
struct SC_KING_ENDDATA {
    static constexpr PacketID ID{12010};
};

// A list holds items of one type, so attributes are split by value type into three lists. The
// three update messages below each carry one of these lists alone.
struct SC_KING_BASEDATA {
    static constexpr PacketID ID{12011};
    Id64 king_id;
    std::vector<pt_attr> attr_list;
    std::vector<pt_string_attr> string_attr_list;
    std::vector<pt_int64_attr> int64_attr_list;
};

struct SC_KING_UPDATEATTR_INT {
    static constexpr PacketID ID{12012};
    std::vector<pt_attr> attr_list;  // whole-number attributes that changed
};

struct SC_KING_UPDATE_STRING_ATTR {
    static constexpr PacketID ID{12013};
    std::vector<pt_string_attr> attr_list;  // text attributes that changed
};

struct SC_KING_UPDATE_64_ATTR {
    static constexpr PacketID ID{12014};
    std::vector<pt_int64_attr> attr_list;  // 64-bit attributes that changed
};

struct SC_PLAYER_TALENT_PANEL {
    static constexpr PacketID ID{12015};
    std::vector<pt_talent_page_data> talent_page_list;
    std::vector<pt_king_skill_info> cd_list;
};

struct CS_PLAYER_TALENT_UPGRADE {
    static constexpr PacketID ID{12016};
    static constexpr auto KIND = RequestKind::REPEATS;
    int8 page_id;
    int32 id;             // skill id
    int8 operation_type;  // 1 one level, 2 as many levels as possible
};

// No KIND is declared, so requestKind answers PAYS without looking at page_id.
struct CS_ACTIVATE_TALENT_PAGE {
    static constexpr PacketID ID{12017};
    int8 page_id;
};

struct CS_RESET_TALENT_PAGE {
    static constexpr PacketID ID{12018};
    int8 page_id;
};

// One answer serves all three talent requests, and type tells which was meant. It names neither
// the page nor the skill.
struct SC_TALENT_OPERATION {
    static constexpr PacketID ID{12019};
    int8 type;  // 1 upgrade, 2 activate, 3 reset
    int8 res;
};

struct CS_BUY_MANUAL_PANEL {
    static constexpr PacketID ID{12020};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_BUY_MANUAL_PANEL {
    static constexpr PacketID ID{12021};
    // A price that does not fit in 16 bits is refused when the message is written, not cut short.
    int16 price;
};

struct CS_BUY_MANUAL {
    static constexpr PacketID ID{12022};
};

struct SC_BUY_MANUAL {
    static constexpr PacketID ID{12023};
    int8 res;
};

struct SC_KING_ADD_ATTR {
    static constexpr PacketID ID{12024};
    std::vector<pt_attr> attr_list;  // attributes added
};

struct CS_CHANGE_NAME {
    static constexpr PacketID ID{12025};
    std::string name;
    // Not a yes/no value: keeping the flag is 2, not 0.
    int32 is_flag;  // 1 change the flag too, 2 keep the flag
    int32 shop_id;
};

struct SC_CHANGE_NAME {
    static constexpr PacketID ID{12026};
    std::string name;
    int8 res;  // 0 success, 1 name too long, 2 sensitive word, 3 special characters, 4 name taken, 5 name too short, 6
               // taking the item failed, 7 feature not open, 8 not enough coins
};

struct CS_CHECK_NAME {
    static constexpr PacketID ID{12027};
    static constexpr auto KIND = RequestKind::FREE;
    std::string name;
};

struct SC_CHECK_NAME {
    static constexpr PacketID ID{12028};
    std::string name;
    // Success is 1 here but 0 in SC_CHANGE_NAME, so the two res fields cannot share one test.
    int8 res;  // 1 success (name usable), 2 failure
};

struct CS_GET_PLAYER_KING_INFO {
    static constexpr PacketID ID{12029};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 player_id;
};

// These 22 fields need a head of (22 + 3) / 4 = 6 bytes. A record may have at most 32 fields, so
// ten more fit before some must move into a record of their own.
struct SC_GET_PLAYER_KING_INFO {
    static constexpr PacketID ID{12030};
    Id64 player_id;
    std::string name;
    int32 fight;  // power
    int16 king_lvl;
    int16 city_lvl;
    int8 head_id;
    int8 image_id;
    int8 sex;  // 1 male, 2 female
    Id64 guild_id;
    std::string guild_name;
    std::string guild_name_other;  // alliance tag
    int32 server_id;
    int32 win_count;
    int32 lose_count;
    int32 atk_win_count;   // attacks won
    int32 atk_lose_count;  // attacks lost
    int32 def_win_count;
    int32 win_rate;
    int32 spy_count;
    int32 kill_num;
    int32 loss_num;
    int32 cure_num;
};

struct CS_GET_PLAYER_BLACK_LIST {
    static constexpr PacketID ID{12031};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_GET_PLAYER_BLACK_LIST {
    static constexpr PacketID ID{12032};
    // Ids are packed in groups of four. Five nonzero ids below 2^32 take 1 byte of record head, 1
    // of count, 2 group heads and 5 * 4 bytes, 24 in all.
    std::vector<Id64> player_list;
};

struct CS_CHANGE_PLAYER_BLACK_LIST {
    static constexpr PacketID ID{12033};
    static constexpr auto KIND = RequestKind::FREE;
    int8 type;  // 1 add, 2 remove
    Id64 player_id;
};

// The type and player come back with the result, so the receiver can update its list without
// remembering the request.
struct SC_CHANGE_PLAYER_BLACK_LIST {
    static constexpr PacketID ID{12034};
    int8 result;
    int8 type;  // 1 add, 2 remove
    Id64 player_id;
};

struct SC_UPDATE_KING_SKILL_CD {
    static constexpr PacketID ID{12035};
    std::vector<pt_king_skill_info> cd_list;
};

struct CS_USER_KING_SKILL {
    static constexpr PacketID ID{12036};
    static constexpr auto KIND = RequestKind::CLAIMS;
    int32 skill_id;
};

struct SC_GET_AWARD {
    static constexpr PacketID ID{12037};
    std::vector<pt_award_data> award_list;
};

struct CS_UPDATE_CITY_SIGN {
    static constexpr PacketID ID{12038};
    static constexpr auto KIND = RequestKind::FREE;
    std::string sign_name;
};

struct CS_GET_CITY_DRESS {
    static constexpr PacketID ID{12045};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_GET_CITY_DRESS {
    static constexpr PacketID ID{12046};
    std::vector<pt_dress_info> dress_list;
};

struct CS_SET_CITY_DRESS {
    static constexpr PacketID ID{12047};
    static constexpr auto KIND = RequestKind::FREE;
    int32 dress_id;
};

struct SC_SET_CITY_DRESS {
    static constexpr PacketID ID{12048};
    // Here 0 is failure, the reverse of res in SC_CHANGE_NAME.
    int16 result;  // 0 failure, 1 success
    int32 dress_id;
};

}  // namespace corvanth
