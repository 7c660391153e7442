// Ranking lists of players, alliances and alliance members.
// Kinds: 11 power, 12 enemies destroyed, 13 main city, 14 monarch level; alliances 21 power, 22 enemies destroyed.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

struct CS_PLAYER_RANK_LIST {
    static constexpr PacketID ID{23000};
    static constexpr auto KIND = RequestKind::FREE;
    int8 type;  // 11 monarch power, 12 enemies destroyed, 13 main city, 14 monarch level
};

struct SC_PLAYER_RANK_LIST {
    static constexpr PacketID ID{23001};
    int8 type;                         // ranking kind
    std::vector<pt_rank_player> list;  // ranking (the player's own row is appended when not ranked)
};

struct CS_GUILD_RANK_LIST {
    static constexpr PacketID ID{23002};
    static constexpr auto KIND = RequestKind::FREE;
    int8 type;  // 21 alliance power, 22 enemies destroyed by the alliance
};

struct SC_GUILD_RANK_LIST {
    static constexpr PacketID ID{23003};
    int8 type;  // ranking kind
    std::vector<pt_rank_guild> list;
};

struct SC_RANK_UPDATE {
    static constexpr PacketID ID{23004};
    std::vector<int8> type_list;  // ranking kinds that changed
};

struct CS_RANK_PANEL {
    static constexpr PacketID ID{23005};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_RANK_PANEL {
    static constexpr PacketID ID{23006};
    std::vector<pt_attr> list;  // own rank per kind {type, rank}; rank 0 means not ranked
};

struct CS_GUILD_MEMBER_RANK_LIST {
    static constexpr PacketID ID{23007};
    static constexpr auto KIND = RequestKind::FREE;
    int8 type;  // ranking kind
};

struct SC_GUILD_MEMBER_RANK_LIST {
    static constexpr PacketID ID{23008};
    int8 type;                               // ranking kind
    std::vector<pt_rank_guild_member> list;  // ranking of the alliance's members
};

struct SC_MEMBER_RANK_UPDATE {
    static constexpr PacketID ID{23009};
};

}  // namespace corvanth
