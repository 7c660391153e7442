// The messages of the four channels, and what the player last sent to each.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/mvc/BaseModel.h"
#include "package/people/chat/model/vo/ChatVo.h"

namespace corvanth {

class ChatModel : public BaseModel {
public:
    using Messages = std::map<int, ChatVo>;  // by id, which grows with time
    struct Channel {
        Messages messages;
        int gapAfter = 0;  // the newest from before a lost connection, until those that were said meanwhile have come
        int askedBehind = 0;  // how many of the newest were held at the last request for older ones
        std::string lastSent;
        std::int64_t lastSendTime = 0;
    };

    int curChannel = ChatDefine::Country;  // the one that the main screen shows

    Channel& channel(int channel) { return _channels[channel]; }
    const Messages& getMsgList(int channel) { return _channels[channel].messages; }
    const ChatVo* getNewestMsg(int channel);                                         // nothing in an empty one
    std::vector<int> addMsg(int channel, const std::vector<pt_chat_data>& entries);  // gives the new ids, ascending
    std::vector<int> openGaps();   // after a lost connection; gives the channels that have one
    int countNewest(int channel);  // those held above the gap, or all

    Markup getLastMsg();  // for the main screen's line; empty when there is none

private:
    std::map<int, Channel> _channels;
};

}  // namespace corvanth
