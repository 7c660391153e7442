/*
 * Keeps each channel's messages sorted by id and answers what is newest, what is missing after a
 * lost connection and what the main screen shows. A channel's record comes into being at the first
 * access, so asking about a new one finds it empty.
 */
#include "package/people/chat/model/ChatModel.h"

#include <algorithm>

namespace corvanth {

const ChatVo* ChatModel::getNewestMsg(int channel) {
    const Messages& messages = getMsgList(channel);
    return messages.empty() ? nullptr : &messages.rbegin()->second;
}

std::vector<int> ChatModel::addMsg(int channel, const std::vector<pt_chat_data>& entries) {
    std::vector<int> added;
    // An id already held is skipped without building its text again, and the stored message stays
    // as it was.
    for (const pt_chat_data& entry : entries)
        if (_channels[channel].messages.try_emplace(entry.id, entry).second) added.push_back(entry.id);
    std::ranges::sort(added);
    return added;
}

std::vector<int> ChatModel::openGaps() {
    std::vector<int> channels;
    for (auto& [id, channel] : _channels) {
        if (channel.messages.empty()) continue;
        // A gap that is still open keeps its older bound.
        if (!channel.gapAfter) channel.gapAfter = channel.messages.rbegin()->first;
        channels.push_back(id);
    }
    return channels;
}

int ChatModel::countNewest(int channel) {
    const Channel& held = _channels[channel];
    // With gapAfter 100 and 121 to 140 held this gives 20; with 0 it counts the whole channel.
    return static_cast<int>(std::distance(held.messages.upper_bound(held.gapAfter), held.messages.end()));
}

Markup ChatModel::getLastMsg() {
    constexpr int SHORTMSGCOUNT = 52;
    const ChatVo* last = getNewestMsg(curChannel);
    const ChatVo* notice = curChannel == ChatDefine::Union ? getNewestMsg(ChatDefine::Union_Sys) : nullptr;
    // On equal times the message from Union wins over the notice.
    if (notice && (!last || notice->data.send_time > last->data.send_time)) last = notice;
    if (!last) return {};
    return ChatUtil::GetShortName(Markup(escapeMarkup(last->data.sender_name) + "：" + last->content), SHORTMSGCOUNT);
}

}  // namespace corvanth
