/*
 * Keeps one flat sequence of rows, messages with date rows between them, in step with a ListView.
 * fill() rebuilds it from the model; add() takes ids the model already holds and puts them in as
 * one block, or falls back to fill(). The ListView calls back by index into _rows, so _rows is
 * changed before the list hears of new items. Pulling past the start asks the controller for older
 * messages.
 */
#include "package/people/chat/view/ChatList.h"

#include <algorithm>

#include "package/common/global/model/GameData.h"
#include "package/people/chat/ChatController.h"
#include "package/people/chat/view/ChatCells.h"
#include "package/people/chat/widgets/Speech.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr std::int64_t SHOWTIMELINE = 60, REQUEST_PAUSE = 1;  // seconds

}  // namespace

ChatList::ChatList(Cell screen, Cell page, int channel)
    : _screen(screen), _page(page), _list(page.get<nx::ListView>("item_lv")), _channel(channel) {
    _list.setItemKinds(
        [this](int index) { return _rows.at(index).isTime ? "item_time" : chatCellKind(messageOf(_rows[index])); });
    _list.ContainerMoved.bind([screen](float) { hideCopyTip(screen); });
    _list.PulledPastStart.bind([this] { onPulled(); });
}

const ChatVo& ChatList::messageOf(const Row& row) const { return model<ChatModel>().getMsgList(_channel).at(row.id); }

// lastTimeShown is read and written, so a later call can carry on from the last date. Starting
// from 0, times 1000, 1060 and 1061 give dates before 1000 and 1061: 1060 is exactly 60 after
// 1000, which is not more than the limit.
std::vector<ChatList::Row> ChatList::rowsOf(const std::vector<int>& ids, std::int64_t& lastTimeShown) const {
    std::vector<Row> rows;
    for (const int id : ids) {
        const std::int64_t time = messageOf({id, false}).data.send_time;
        if (time - lastTimeShown > SHOWTIMELINE) {
            rows.push_back({id, true});
            lastTimeShown = time;
        }
        rows.push_back({id, false});
    }
    return rows;
}

void ChatList::showRow(Cell cell, const Row& row) const {
    if (row.isTime) return showSpeechTime(cell, messageOf(row).data.send_time);
    showChatCell(_screen, cell, messageOf(row), _channel);
}

void ChatList::fill() {
    std::vector<int> ids;
    for (const auto& [id, message] : model<ChatModel>().getMsgList(_channel)) ids.push_back(id);
    // The list is emptied first, because the rows its callbacks look up are about to be replaced.
    _list.setItemCount(0);
    _endTime = 0;
    _timeflag = gameData().getServerTime();
    const std::vector<Row> rows = rowsOf(ids, _endTime);
    _rows.assign(rows.begin(), rows.end());
    _page.showCells("item_lv", static_cast<int>(_rows.size()),
                    [this](Cell cell, int index) { showRow(cell, _rows.at(index)); });
    _list.jumpToBottom();
}

bool ChatList::add(const std::vector<int>& ids) {
    if (ids.empty()) return true;
    // Needs ids and _rows in ascending order. With rows 10, 11, 12, the ids 5, 6 go in front of 10
    // as a block; 9, 15 straddle row 10 and cause a refill.
    const auto next = std::ranges::upper_bound(_rows, ids.front(), {}, &Row::id);
    if (_rows.empty() || (next != _rows.end() && next->id < ids.back())) {  // the first, or some here and some there
        fill();
        return true;
    }
    if (next != _rows.end()) {  // older ones, or what was said while the line was down
        // Starting from 0 gives the inserted block a date of its own. _endTime stays as it is,
        // since the lowest date row has not changed.
        std::int64_t noTimeYet = 0;
        const std::vector<Row> older = rowsOf(ids, noTimeYet);
        // Taken before the insert, which invalidates the iterator.
        const auto place = static_cast<int>(next - _rows.begin());
        _rows.insert(next, older.begin(), older.end());
        _list.itemsInserted(place, static_cast<int>(older.size()));
        return true;
    }
    // Asked before the rows go in, while the list's position still tells whether the player was at
    // the bottom. A message of his own scrolls down in either case.
    const bool follows = _list.isAtBottom() || std::ranges::any_of(ids, [&](int id) {
                             return messageOf({id, false}).isOwn();
                         });
    const std::vector<Row> newer = rowsOf(ids, _endTime);
    _rows.insert(_rows.end(), newer.begin(), newer.end());
    _list.itemsInserted(static_cast<int>(_rows.size() - newer.size()), static_cast<int>(newer.size()));
    if (follows) _list.jumpToBottom();
    return follows;
}

void ChatList::onPulled() {
    const std::int64_t now = gameData().getServerTime();
    // After a request or a fill at second 100, a pull at 101 is still ignored and one at 102 goes
    // out.
    if (now - _timeflag <= REQUEST_PAUSE) return;
    _timeflag = now;
    ctrl<ChatController>().requestMore(_channel);
}

}  // namespace corvanth
