// An older map. Its numbers belong to WorldProtocol now, so it is in no catalogue and nobody may register it.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

struct CS_MAP_MAINCITY {
    static constexpr PacketID ID{15000};
};

struct SC_MAP_MAINCITY {
    static constexpr PacketID ID{15001};
    int16 city_lev;
    int16 wall_lev;
};

struct CS_MAP_SCREEN_POS {
    static constexpr PacketID ID{15010};
    int32 pos_x;
    int32 pos_y;
};

struct SC_MAP_SEECITY {
    static constexpr PacketID ID{15021};
    Id64 city;  // player
};

struct SC_MAP_REMOVECITY {
    static constexpr PacketID ID{15022};
    Id64 city_id;
};

}  // namespace corvanth
