// What clients last heard of something, so that they hear only of changes.
//
//     if (const SC_DAILY_TASK_INFO info = describe(); _told.isNews(info)) _player.send(info);
#pragma once

#include <string>
#include <utility>

#include "server/World.h"

namespace corvanth {

class Told {
public:
    template <class M>
    void note(const M& message) {
        _bytes = Player::bytesOf(message);
    }
    // Notes it too.
    template <class M>
    bool isNews(const M& message) {
        const std::string before = std::exchange(_bytes, Player::bytesOf(message));
        return before != _bytes;
    }

private:
    std::string _bytes;
    SAVED(_bytes)
};

}  // namespace corvanth
