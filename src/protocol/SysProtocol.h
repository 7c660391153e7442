// The server's clock, its errors and notices, and the developer commands.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

struct CS_SYS_PING {
    static constexpr PacketID ID{10000};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_SYS_PING {
    static constexpr PacketID ID{10001};
    int32 time;
};

struct CS_SYS_DATE {
    static constexpr PacketID ID{10002};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_SYS_DATE {
    static constexpr PacketID ID{10003};
    int32 time;
    int32 open_date;  // time stamp of the server's opening
};

struct SC_SYS_KICK {
    static constexpr PacketID ID{10004};
    int8 reason;  // 0 unspecified, 1 logged in elsewhere
};

struct SC_LOGIN_LOST {
    static constexpr PacketID ID{10005};
    int8 reason;
};

struct CS_CHECK_VERSION {
    static constexpr PacketID ID{10006};
    static constexpr auto KIND = RequestKind::FREE;
    std::string md5;  // MD5 of the client version
};

struct SC_CHECK_VERSION {
    static constexpr PacketID ID{10007};
    int8 is_same;  // 1 same, 0 different
};

struct CS_GM_COMMAND {
    static constexpr PacketID ID{10101};
    static constexpr auto KIND = RequestKind::FREE;
    std::string command;
};

struct SC_GM_COMMAND {
    static constexpr PacketID ID{10102};
    std::string result;
};

struct CS_GM_LIST {
    static constexpr PacketID ID{10103};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_GM_LIST {
    static constexpr PacketID ID{10104};
    std::vector<pt_gm> gm_list;
};

struct SC_SYS_ERROR {
    static constexpr PacketID ID{10105};
    int32 cmd;  // id of the message the error belongs to (0 when none)
    int32 lan_id;
    std::vector<pt_language_params> params;
};

struct CS_UPDATE_BULLETIN {
    static constexpr PacketID ID{10106};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_UPDATE_BULLETIN {
    static constexpr PacketID ID{10107};
    int32 version;
    std::string title;
    std::string content;
};

}  // namespace corvanth
