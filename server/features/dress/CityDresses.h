// The skins of a player's city: which he owns, for how long, and which one it wears.
#pragma once

#include <cstdint>
#include <map>

#include "server/Saved.h"

namespace corvanth {

class Player;

namespace Deed {
struct DressChanged {  // his city may wear another one
    Player& player;
};
}  // namespace Deed

class CityDresses {
public:
    explicit CityDresses(Player& player) : _player(player) {}

    bool gain(int dress, std::int64_t seconds);  // 0: for good; false when he has it for good already
    bool wear(int dress);
    void tellAll() const;
    void countBonuses() const;
    void tidyAfterLoading();

private:
    void expire(int dress);

    Player& _player;
    std::map<int, std::int64_t> _limits{{0, 0}};  // until when; everybody has the plain one
    SAVED(_limits)
};

}  // namespace corvanth
