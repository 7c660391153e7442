// The chat's channels.
#pragma once

#include "config/Row.h"

namespace corvanth {

struct ChatRow {
    static constexpr std::string_view TABLE = "chat_config";
    int key = 0;  // the channel
    std::string name;
    int cd = 0;  // seconds between two messages of a player
    int chat_limit_level = 0;
    int cache_num = 0, num_limit = 0;  // messages that the server keeps, and sends at a time
};
BOOST_DESCRIBE_STRUCT(ChatRow, (), (name, cd, chat_limit_level, cache_num, num_limit))

}  // namespace corvanth
