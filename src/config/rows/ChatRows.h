// The chat's channels, and what the other lords say there.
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

struct LordsLine {
    std::string lord;   // empty: whoever is there
    std::string words;  // {0} is the player whom they are for
};
BOOST_DESCRIBE_STRUCT(LordsLine, (), (lord, words))

struct LordsTalkRow {
    static constexpr std::string_view TABLE = "lords_talk";
    int key = 0;
    // 1 talk among lords, 2 a remark to allies, 3 an answer, 4 one to an ally, 5 a welcome, 6 a lament
    int occasion = 1;
    std::vector<LordsLine> lines;  // one after the other
};
BOOST_DESCRIBE_STRUCT(LordsTalkRow, (), (occasion, lines))

}  // namespace corvanth
