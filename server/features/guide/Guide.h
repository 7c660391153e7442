// How far a player has come in the guide.
#pragma once

#include <set>

#include "server/Saved.h"

namespace corvanth {

class Player;

// Of the world. Unless it is switched on before the world opens, everybody begins past the guide.
struct GuideRules {
    using MadeAnew = void;
    bool leadsNewcomers = false;
};

class Guide {
public:
    explicit Guide(Player& player) : _player(player) {}

    void begin();
    void end();
    void complete(int entry);
    bool isLed() const;  // along the forced chain
    void tellAll() const;

private:
    void setMarchBonus() const;

    Player& _player;
    bool _isOver = true;
    std::set<int> _finished;
    SAVED(_isOver, _finished)
};

}  // namespace corvanth
