/*
 * Keeps chat messages by channel and id, and picks the newest as a short preview line.
 */
#include "package/chat/model/ChatModel.h"

#include <algorithm>

namespace corvanth {

const ChatVo* ChatModel::getNewestMsg(int channel) {
    const Messages& messages = getMsgList(channel);
    // Messages are ordered by id, so the last entry has the highest.
    return messages.empty() ? nullptr : &messages.rbegin()->second;
}

std::vector<int> ChatModel::addMsg(int channel, const std::vector<pt_chat_data>& entries) {
    std::vector<int> added;
    for (const pt_chat_data& entry : entries)
        if (_channels[channel].messages.try_emplace(entry.id, entry).second) added.push_back(entry.id);
    std::ranges::sort(added);
    // Holds just the ids that were new; a repeated id leaves the stored message unchanged.
    return added;
}

void ChatModel::forgetMessages() {
    for (auto& [id, channel] : _channels) channel.messages.clear();
}

Markup ChatModel::getLastMsg() {
    constexpr int SHORTMSGCOUNT = 52;
    const ChatVo* last = getNewestMsg(curChannel);
    const ChatVo* notice = curChannel == ChatDefine::Union ? getNewestMsg(ChatDefine::Union_Sys) : nullptr;
    // In the union channel a system notice wins if it was sent later; at equal times the message
    // stays.
    if (notice && (!last || notice->data.send_time > last->data.send_time)) last = notice;
    if (!last) return {};
    return ChatUtil::GetShortName(Markup(escapeMarkup(last->data.sender_name) + "：" + last->content), SHORTMSGCOUNT);
}

}  // namespace corvanth
