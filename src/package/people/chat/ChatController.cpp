/*
 * Sends the player's messages by the channel's rules, takes in what the server delivers and
 * fetches what was missed while the connection was lost. On entering the game it opens a gap in
 * each channel that holds messages and asks for history until a page meets the old messages.
 * Incoming messages go into ChatModel first and are then announced by an event that carries their
 * ids, not their texts; hearsay is passed on as a running notice.
 */
#include "package/people/chat/ChatController.h"

#include "config/Texts.h"
#include "config/rows/ChatRows.h"
#include "core/GameMode.h"
#include "core/events/ChatEvents.h"
#include "core/events/GuildEvents.h"
#include "core/events/MainUIEvents.h"
#include "core/events/SessionEvents.h"
#include "core/managers/UIManager.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/people/chat/view/ChatView.h"
#include "protocol/ChatProtocol.h"

namespace corvanth {
namespace {

using namespace ChatDefine;

// The text that says why not; 0 when it may go.
int refusalOf(const std::string& text, const ChatRow& rules, const ChatModel::Channel& channel) {
    constexpr int TEXT_SAID_ALREADY = 14401;
    constexpr int REPEAT_PAUSE = 60;  // seconds
    const std::int64_t since = gameData().getServerTime() - channel.lastSendTime;
    if (text.find_first_not_of(' ') == text.npos) return Texts::MESSAGE_IS_BLANK;
    if (kingData().level < rules.chat_limit_level) return Texts::LEVEL_TOO_LOW_TO_SPEAK;
    if (since < rules.cd) return Texts::SPEAKS_TOO_FAST;
    // The same text is refused 45 seconds after it went and may go again at 60. In a channel not
    // yet used lastSendTime is 0, so neither pause applies.
    return text == channel.lastSent && since < REPEAT_PAUSE ? TEXT_SAID_ALREADY : 0;
}

}  // namespace

void ChatController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::GuildJoinSuccess, &ChatController::onGuildChange);
    addGlobalEventHandler(Event::GuildQuitSuccess, &ChatController::onGuildChange);
    addGlobalEventHandler(Event::EnterGameScene, &ChatController::onEnterGame);
}

void ChatController::registerSocketHandler() {
    listen(&ChatController::onSCChatList);
    listen(&ChatController::onSCHearsay);
}

void ChatController::gameStartCallback() {
    ControllerOf::gameStartCallback();
    getModel().curChannel = kingData().getHasGuild() ? Union : Country;
    fireGlobalEvent(Event::ChatFreshMainUI);
}

// Only the repeat rule is lifted here; the cooldown still holds, since lastSendTime is kept.
void ChatController::onEnterGame() {
    // What he said as the line died may be lost, so he may say it again at once.
    for (const CHANNEL channel : {Country, Union}) getModel().channel(channel).lastSent.clear();
    for (const int channel : getModel().openGaps()) requestMore(channel);
}

// Page by page, from the newest message back to those that were held when the line was lost.
void ChatController::closeGap(const SC_CHAT_LIST& page) {
    ChatModel::Channel& channel = getModel().channel(page.channel);
    if (!channel.gapAfter) return;
    // With gapAfter 100, a page of 121 to 140 does not join, so the next request goes out behind
    // 20 messages. A page of 101 to 120 holds 101, the direct successor, and closes the gap.
    const bool joins = std::ranges::any_of(
        page.chat_list, [&channel](const pt_chat_data& entry) { return entry.id <= channel.gapAfter + 1; });
    // A page that brought nothing new ends the search, for asking again would bring the same page.
    const bool hasNews = getModel().countNewest(page.channel) > channel.askedBehind;
    if (!joins && hasNews) return requestMore(page.channel);
    channel.gapAfter = 0;
}

void ChatController::onGuildChange() {
    // The whole record goes, with its gap, last text and sending time, so pointers from
    // getNewestMsg into these channels are void afterwards.
    for (const CHANNEL channel : {Union, Union_Sys}) getModel().channel(channel) = {};
}

void ChatController::openEnter() const { Game->UI.openUI<ChatView>(nullptr, getModel().curChannel == Country ? 1 : 2); }

bool ChatController::sendContent(int channel, const std::string& text) {
    ChatModel::Channel& record = getModel().channel(channel);
    if (const int refusal = refusalOf(text, Game->Config.getConfig<ChatRow>(channel), record)) {
        showTips(lang(refusal));
        return false;
    }
    record.lastSent = text;
    record.lastSendTime = gameData().getServerTime();
    sendMsg(CS_CHAT_SEND{channel, text});
    return true;
}

void ChatController::requestMore(int channel) {
    constexpr int MOST_COUNTED = 32767;
    ChatModel::Channel& held = getModel().channel(channel);
    // With message 1 held there is nothing older to ask for, unless a gap further up is still
    // open.
    if (held.messages.contains(1) && !held.gapAfter) return;
    held.askedBehind = std::min(getModel().countNewest(channel), MOST_COUNTED);
    sendMsg(CS_CHAT_REQUEST{channel, held.askedBehind});
}

void ChatController::onSCChatList(const SC_CHAT_LIST& msg) {
    // Stored before closeGap runs, because that counts the held messages.
    const std::vector<int> added = getModel().addMsg(msg.channel, msg.chat_list);
    // Only a history page answers requestMore; a live message would send a further request while
    // one is under way.
    if (msg.type == HISTORY) closeGap(msg);
    fireGlobalEvent(Event::ChatNewMsg, {msg.channel, msg.type, added});
}

void ChatController::onSCHearsay(const SC_HEARSAY& msg) {
    RunningMsg notice{.langID = msg.tid, .msgType = msg.type, .strMsg = msg.content};
    for (const pt_language_params& value : msg.params) notice.params.push_back(value.param);
    fireGlobalEvent(Event::AddRunningMsg, notice);
}

}  // namespace corvanth
