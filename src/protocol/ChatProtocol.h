// Kingdom and alliance chat, and running announcements.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

struct SC_CHAT_LIST {
    static constexpr PacketID ID{20001};
    int8 channel;  // 1 kingdom, 2 alliance, 3 anchor, 4 the alliance's notices
    int8 type;     // 1 new messages, 2 older messages
    std::vector<pt_chat_data> chat_list;
};

struct CS_CHAT_SEND {
    static constexpr PacketID ID{20002};
    static constexpr auto KIND = RequestKind::FREE;
    int8 channel;  // 1 kingdom, 2 alliance, 3 anchor, 4 the alliance's notices
    std::string content;
};

struct CS_CHAT_REQUEST {
    static constexpr PacketID ID{20003};
    static constexpr auto KIND = RequestKind::FREE;
    int8 channel;        // 1 kingdom, 2 alliance, 3 anchor, 4 the alliance's notices
    int16 has_send_num;  // number of messages already received
};

struct SC_HEARSAY {
    static constexpr PacketID ID{20005};
    int32 tid;
    int8 type;
    std::vector<pt_language_params> params;
    std::string content;
};

}  // namespace corvanth
