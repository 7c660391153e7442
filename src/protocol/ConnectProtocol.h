// What the game and its own socket client say to each other; none of it goes over the network.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

struct SC_DISCONNECT {
    static constexpr PacketID ID{9000};
    int8 reason;
    std::vector<int32> lost_payments;  // numbers of the requests whose answers are missing
};

struct SC_DELAY {
    static constexpr PacketID ID{9001};
    int32 time;  // delay in milliseconds
};

struct CS_CONNECT {
    static constexpr PacketID ID{9002};
    std::string ip;
    int32 port;
};

struct SC_CONNECT {
    static constexpr PacketID ID{9003};
    int8 ret;  // 0 success
};

}  // namespace corvanth
