// Where a player stands in the story. A chapter can be claimed when all its tasks are, and the next one follows.
#pragma once

#include <set>

#include "server/Told.h"

namespace corvanth {

class Player;
struct SC_STORY_TASK_INFO;

class Story {
public:
    explicit Story(Player& player) : _player(player) {}

    void claim(int id);  // a task, or the chapter
    void refresh();
    void tellAll() const;

private:
    SC_STORY_TASK_INFO describe() const;  // chapter 0 after the last

    Player& _player;
    int _chapter = 1;
    std::set<int> _claimed;
    Told _told;
    SAVED(_chapter, _claimed, _told)
};

}  // namespace corvanth
