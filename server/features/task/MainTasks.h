// A player's main tasks: those on offer and those he has claimed. The client hears of every change.
#pragma once

#include <map>
#include <set>

#include "protocol/ProtocolType.h"
#include "server/Saved.h"

namespace corvanth {

class Player;
struct MainTaskRow;
struct SC_UPDATE_MAIN_TASK;

class MainTasks {
public:
    explicit MainTasks(Player& player) : _player(player) {}

    void claim(int id);
    void refresh();
    void tellAll();
    void tidyAfterLoading();

private:
    SC_UPDATE_MAIN_TASK findChanges();
    pt_task_data describe(const MainTaskRow& row) const;

    Player& _player;
    std::map<int, int> _offered;  // the count that the client knows, by task
    std::set<int> _claimed;
    int _cityLevel = 0;  // for which the offers were made; 0 when they are to be made anew
    SAVED(_offered, _claimed, _cityLevel)
};

}  // namespace corvanth
