// The player's timed buffs.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

struct SC_BUFF_LIST {
    static constexpr PacketID ID{19001};
    std::vector<pt_buff_data> buff_list;
};

struct SC_BUFF_UPDATE {
    static constexpr PacketID ID{19002};
    std::vector<pt_buff_data> buff_list;
};

// Unlike the list and the update, which carry whole records, a removal carries a bare number for
// each buff it names.
struct SC_BUFF_REMOVE {
    static constexpr PacketID ID{19003};
    std::vector<int32> buff_list;
};

}  // namespace corvanth
