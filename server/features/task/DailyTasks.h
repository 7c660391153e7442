// A player's tasks of the day, the points they earn, and the boxes he has opened with them.
#pragma once

#include <set>

#include "server/Told.h"

namespace corvanth {

class Player;
struct SC_DAILY_TASK_INFO;

class DailyTasks {
public:
    explicit DailyTasks(Player& player) : _player(player) {}

    void openBox(int id);
    void endDay();
    void newDay();
    void refresh();
    void tellAll() const;

private:
    SC_DAILY_TASK_INFO describe() const;

    Player& _player;
    std::set<int> _opened;
    Told _told;
    SAVED(_opened, _told)
};

}  // namespace corvanth
