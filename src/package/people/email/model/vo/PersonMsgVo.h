// One message of a private conversation or of the alliance's board.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/utils/ChatUtil.h"

namespace corvanth {

struct pt_msg_chat_data;

struct PersonMsgVo {
    int id = 0;
    Id64 sender_id;
    std::string sender_name;
    int sender_vip = 0, sender_head = 0;
    std::int64_t send_time = 0;
    Markup content;  // as it is shown: escaped and filtered
    std::optional<ChatLink> code;
    int source = 1;

    void parseServerData(const pt_msg_chat_data& record);
    bool isOwn() const;
};

}  // namespace corvanth
