// What the server keeps for the player: bookmarks, troop formations and settings.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

// Declares requests and replies as plain structs whose fields travel in declaration order, so
// moving or inserting a field changes what is sent. The CS_ structs state FREE because a request
// with neither a KIND nor a kind() counts as PAYS; the SC_ structs carry no kind. Adding,
// changing, deleting and sharing bookmarks are separate requests, which SC_FAVORITE_RESULT tells
// apart by its type.
struct CS_FAVORITE_INFO {
    static constexpr PacketID ID{22001};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_FAVORITE {
    static constexpr PacketID ID{22002};
    std::vector<pt_favorite_info> favorite_list;
};

struct CS_FAVORITE {
    static constexpr PacketID ID{22003};
    static constexpr auto KIND = RequestKind::FREE;
    int32 type;  // 1 mark, 2 friend, 3 enemy
    // Wider than the int16 coordinates of pt_favorite_info: 40000 fits this field but not the
    // record's.
    int32 x;
    int32 y;
    std::string favorite_name;
};

struct CS_UPDATE_FAVORITE {
    static constexpr PacketID ID{22004};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;    // bookmark id
    int32 type;  // 1 mark, 2 friend, 3 enemy
    int32 x;
    int32 y;
    std::string favorite_name;
};

struct CS_DELETE_FAVORITE {
    static constexpr PacketID ID{22005};
    static constexpr auto KIND = RequestKind::FREE;
    int32 id;  // bookmark id
};

struct CS_BATCH_DELETE_FAVORITE {
    static constexpr PacketID ID{22006};
    static constexpr auto KIND = RequestKind::FREE;
    std::vector<int32> location_list;  // bookmark ids
};

struct SC_FAVORITE_RESULT {
    static constexpr PacketID ID{22007};
    int32 type;  // 1 add, 2 change, 3 delete, 4 delete several, 5 share
    // Follows the general rule for res: 1 success, 2 failure.
    int8 res;
    std::vector<pt_favorite_info> add_list;  // bookmarks added
    std::vector<pt_favorite_info> update_list;
    std::vector<int32> delete_list;
};

struct CS_SHARE_FAVORITE {
    static constexpr PacketID ID{22008};
    static constexpr auto KIND = RequestKind::FREE;
    int32 x;
    int32 y;
    std::string favorite_name;
};

struct CS_GET_FORMATION {
    static constexpr PacketID ID{22009};
    static constexpr auto KIND = RequestKind::FREE;
    int8 id;
};

struct SC_GET_FORMATION {
    static constexpr PacketID ID{22010};
    int8 id;
    int8 is_select;  // 0 no, 1 yes
    std::vector<int32> hero_list;
    std::vector<pt_army_data> army_list;
};

struct CS_SAVE_FORMATION {
    static constexpr PacketID ID{22011};
    static constexpr auto KIND = RequestKind::FREE;
    int8 id;
    int8 is_select;  // 0 no, 1 yes
    std::vector<int32> hero_list;
    std::vector<pt_army_data> army_list;
};

struct SC_SAVE_FORMATION {
    static constexpr PacketID ID{22012};
    // Differs from the usual res: failure is 0 here, so a comparison with FAILURE, which is 2,
    // would miss it.
    int8 result;  // 0 failure, 1 success
};

struct CS_GAME_SETTING {
    static constexpr PacketID ID{22013};
    static constexpr auto KIND = RequestKind::FREE;
    // One pair per request, while the reply holds a list. The key is an int16, so 32768 would not
    // fit.
    pt_attr set;  // setting (key and value)
};

struct SC_GAME_SETTING {
    static constexpr PacketID ID{22014};
    std::vector<pt_attr> set_list;
};

}  // namespace corvanth
