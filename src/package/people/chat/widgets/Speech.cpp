/*
 * Turns messages into list rows and fills the row templates with speaker, bubble or time.
 * showSpeeches() does a whole conversation, while the smaller functions serve lists that manage
 * their own rows. A long press on a bubble places the screen's one shared copy tip beside it, and
 * scrolling, a tap on a bubble or the copying itself hides it. The tip is positioned in screen
 * coordinates, so it would not travel with a scrolling list.
 */
#include "package/people/chat/widgets/Speech.h"

#include <algorithm>
#include <cstdio>

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/PlayerEvents.h"
#include "core/mvc/TipsMessage.h"
#include "core/sdk/Sdk.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/model/KingData.h"
#include "platform/gfx/Markup.h"
#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr std::int64_t SHOWTIMELINE = 60;  // seconds
constexpr std::string_view COPY_TIP = "item_clicktip";

// A time row carries the message it stands before, since it needs that message's send_time.
struct SpeechRow {
    PersonMsgVo message;
    bool isTime = false;
};

std::vector<SpeechRow> withTimes(std::span<const PersonMsgVo> messages) {
    std::vector<SpeechRow> rows;
    // Empty until a time has been shown, so the first message gets one whatever its value. After a
    // time at 100, a message at 160 gets none and one at 161 does.
    std::optional<std::int64_t> lastShown;
    for (const PersonMsgVo& message : messages) {
        if (!lastShown || message.send_time - *lastShown > SHOWTIMELINE) {
            rows.push_back({message, true});
            lastShown = message.send_time;
        }
        rows.push_back({message});
    }
    return rows;
}

// Joins the text of the parsed runs, so the clipboard receives what the player reads and not the
// markup.
std::string asShown(const Markup& text) {
    std::string plain;
    for (const nx::TextRun& run : nx::parseMarkup(text, {}).runs) plain += run.text;
    return plain;
}

// Five past nine gives "09:05" today and the form "2024-03-07  09:05" for another day.
std::string momentOf(std::int64_t time) {
    const TimeUtil::Date date = TimeUtil::getTimeYMDHM(time);
    char text[48];
    if (TimeUtil::isToday(time))
        std::snprintf(text, sizeof text, "%02d:%02d", date.hour, date.min);
    else
        std::snprintf(text, sizeof text, "%d-%02d-%02d  %02d:%02d", date.year, date.month, date.day, date.hour,
                      date.min);
    return text;
}

// Below the bubble, or above it where the list ends; beside the speaker it stays clear of his head.
void showCopyTip(Cell screen, const nx::Widget& bubble, const Markup& text) {
    nx::Widget& tip = screen.get(COPY_TIP);
    tip.setVisible(true);
    // Climbs to the list that holds the bubble. The loop ends nowhere else, so the bubble must sit
    // inside a ListView.
    const nx::Widget* list = &bubble;
    while (!dynamic_cast<const nx::ListView*>(list)) list = list->getParentWidget();
    // The length of one local unit in world units. Widget sizes are local and positions are not,
    // so sizes are multiplied by it before they are added.
    const float scale = bubble.toWorld({1, 0}).x - bubble.toWorld({0, 0}).x;
    const nx::Vec2 corner = bubble.getScreenPosition(), end = list->getScreenPosition();
    const float height = tip.getHeight() * scale, spare = (bubble.getWidth() - tip.getWidth()) * scale;
    const bool isOnTheRight = corner.x > end.x + list->getWidth() * scale / 2;
    // At scale 1, a bubble 200 wide and a tip 160 wide leave 40, and the tip is centred 20 in. A
    // bubble 100 wide leaves -60: on the right half the tip moves 60 left so the right edges meet,
    // on the left half it starts at the bubble's left edge.
    const float aside = spare > 0 ? spare / 2 : spare * isOnTheRight;
    // With a tip 40 high, a bubble 50 above the list's lower edge has the tip below it; one 30
    // above it has the tip over its top.
    const float up = corner.y - end.y >= height ? -height : bubble.getHeight() * scale;
    tip.setScreenPosition({corner.x + aside, corner.y + up});
    Cell(tip).bindClick("btn1", [screen, words = asShown(text)] {
        Game->Sdk.Util.setClipboard(words);
        hideCopyTip(screen);
    });
}

}  // namespace

void hideCopyTip(Cell screen) { screen.setVisible(COPY_TIP, false); }

void showSpeeches(Cell screen, Cell::Name name, std::span<const PersonMsgVo> messages) {
    const std::vector<SpeechRow> rows = withTimes(messages);
    std::vector<std::string> kinds;
    for (const SpeechRow& row : rows)
        kinds.emplace_back(row.isTime ? "item_time" : row.message.isOwn() ? "item_me" : "item_other");

    auto& list = screen.get<nx::ListView>(name);
    list.setItemCount(0);
    // The callback owns the kinds, because the list goes on asking for them after this function
    // returns. They match rows index by index.
    list.setItemKinds([kinds = std::move(kinds)](int index) { return kinds.at(index); });
    list.ContainerMoved.bind([screen](float) { hideCopyTip(screen); });
    screen.showList(name, rows, [screen](Cell cell, const SpeechRow& row) {
        const PersonMsgVo& message = row.message;
        if (row.isTime) return showSpeechTime(cell, message.send_time);
        // The name is escaped so that markup characters in it appear as typed.
        showSpeaker(cell, message.sender_id, Markup(escapeMarkup(message.sender_name)), message.sender_vip);
        showBubble(screen, cell, message.content, message.code);
    });
    list.jumpToBottom();
}

void showSpeaker(Cell row, Id64 player, const Markup& name, int vip) {
    row.setText("rlab_name", name);
    row.setImage("img_icon", PathUtil::getHeadIcon(1));
    row.setImage("img_outline", vip > 0 ? "chat_head_outline_vip.png" : "chat_head_outline_normal.png");
    row.setTextOrHide("lab_vip", vip > 0 ? lang(Texts::VIP_LEVEL, vip) : Markup());
    row.bindClick("wt_head", [player] { fireGlobalEvent(Event::OPEN_OTHER_INFO, player); });
}

void showBubble(Cell screen, Cell row, const Markup& text, const std::optional<ChatLink>& link) {
    row.setText("rlab_msg", text);
    row.bindClick("img_msg", [screen, link] {
        // A tap also dismisses the tip of another bubble. handleMsg() receives the link even when
        // it is empty.
        hideCopyTip(screen);
        Game->ChatUtil.handleMsg(link);
    });
    row.get("img_msg").LongPressed.bind([screen, text](nx::Widget& bubble) { showCopyTip(screen, bubble, text); });
}

void showSpeechTime(Cell row, std::int64_t time) {
    // A time that is not today's keeps its text, so it needs no countdown.
    if (!TimeUtil::isToday(time)) return row.setText("lab_date", momentOf(time));
    const std::int64_t midnight = TimeUtil::getNextDayZeroTime(time);  // from then on it needs its date
    // The text callback ignores the remaining time and asks momentOf() afresh, which switches to
    // the long form once the day has changed.
    row.countdown("lab_date", midnight, {.text = [time](std::int64_t) { return momentOf(time); }});
}

}  // namespace corvanth
