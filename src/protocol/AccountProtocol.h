// From the login to the entry into the game, and back in after a lost connection.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

struct CS_ACCOUNT_LOGIN {
    static constexpr PacketID ID{11000};
    static constexpr auto KIND = RequestKind::FREE;
    int32 time;  // time stamp of the login (seconds)
    int32 server_id;
    std::string user_name;
    std::string platform_id;
    std::string channel_id;
    std::string sub_channel_id;
    int32 infant;  // 0 not verified, 1 verified minor, 2 verified adult
    std::string device_imei;
    std::string device_id;
    std::string device_type;  // device model (maker and model name)
    int8 system_type;         // 1 Android, 2 iOS, 3 PC
    std::string sign;         // MD5 sign text that proves the login
};

struct SC_ACCOUNT_LOGIN {
    static constexpr PacketID ID{11001};
    Id64 user_id;
    int8 code;  // 0 success, 1 failure, 4 IP banned, 5 login timed out, 6 wrong server id, 7 count limit reached, 10
                // account name too long, from 11 on a WorldTrouble
};

struct CS_ACCOUNT_PLAYER_LIST {
    static constexpr PacketID ID{11010};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_ACCOUNT_PLAYER_LIST {
    static constexpr PacketID ID{11011};
    std::vector<pt_player_info_data> player_list;  // the account's players on this server
};

struct CS_CREATE_PLAYER {
    static constexpr PacketID ID{11012};
    static constexpr auto KIND = RequestKind::FREE;
    std::string player_name;
};

struct SC_CREATE_PLAYER {
    static constexpr PacketID ID{11013};
    int8 code;  // 0 created, 1 name too long, 2 name taken, 3 no free player slot, 4 name holds a sensitive word, 5
                // name holds special characters
    Id64 player_id;
};

struct CS_ACCOUNT_SELECT_PLAYER {
    static constexpr PacketID ID{11016};
    static constexpr auto KIND = RequestKind::FREE;
    Id64 player_id;
};

struct SC_ENTER_GAME {
    static constexpr PacketID ID{11017};
    int8 code;            // 0 success, anything else failure
    std::string session;  // login token, kept for relogin
    int8 state;           // 1 normal login, 2 reconnect after a drop
};

struct CS_ACCOUNT_RELOGIN {
    static constexpr PacketID ID{11018};
    static constexpr auto KIND = RequestKind::FREE;
    std::string user_name;
    Id64 user_id;
    Id64 player_id;
    std::string session;  // login token, kept for relogin
};

}  // namespace corvanth
