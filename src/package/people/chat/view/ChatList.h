// One channel in one list of the chat screen: its messages with dates between, growing at both ends.
#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <vector>

#include "core/mvc/Cell.h"

namespace nx {
class ListView;
}

namespace corvanth {

struct ChatVo;

class ChatList {
public:
    ChatList(Cell screen, Cell page, int channel);
    ChatList(const ChatList&) = delete;

    void fill();  // anew, and at the bottom
    // Of messages that the channel has gained. False when they came in below what the player is reading.
    bool add(const std::vector<int>& ids);

private:
    struct Row {
        int id;
        bool isTime;
    };

    const ChatVo& messageOf(const Row& row) const;
    std::vector<Row> rowsOf(const std::vector<int>& ids, std::int64_t& lastTimeShown) const;
    void showRow(Cell cell, const Row& row) const;
    void onPulled();

    Cell _screen, _page;
    nx::ListView& _list;
    int _channel;
    std::deque<Row> _rows;
    std::int64_t _endTime = 0;   // of the lowest date row
    std::int64_t _timeflag = 0;  // of the last request for older messages
};

}  // namespace corvanth
