// The skills that a player owns and no hero has learned. The client hears of every change.
#pragma once

#include <map>

#include "server/Saved.h"

namespace corvanth {

class Player;

class SkillBank {
public:
    explicit SkillBank(Player& player) : _player(player) {}

    const std::map<int, int>& all() const { return _skills; }  // count by skill
    void gain(int skill, int num, int source);                 // SkillDefine::HERO_SKILL_SOURCE
    void take(int skill, int num);                             // or refuses
    void tellAll() const;
    void tidyAfterLoading();

private:
    Player& _player;
    std::map<int, int> _skills;
    SAVED(_skills)
};

}  // namespace corvanth
