// VIP level and packs.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

struct CS_VIP_INFO {
    static constexpr PacketID ID{18001};
    static constexpr auto KIND = RequestKind::FREE;
};

struct SC_VIP_INFO {
    static constexpr PacketID ID{18002};
    int8 lv;
    int32 exp;
    std::vector<int8> already_buy_list;  // VIP levels whose exclusive pack was bought
    int8 buy_day;                        // daily pack claimed
};

struct CS_VIP_GIFT_BUY {
    static constexpr PacketID ID{18003};
    int8 lv;
    int8 type;  // pack kind
};

struct SC_VIP_GIFT_BUY {
    static constexpr PacketID ID{18004};
    int8 lv;
    int8 type;  // pack kind
    int8 res;
};

}  // namespace corvanth
