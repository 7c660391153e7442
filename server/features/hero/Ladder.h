// The levels that a hero or one of his skills can climb at his rank, and the items that feed them.
#pragma once

#include <cstdint>
#include <vector>

#include "server/features/bag/Awards.h"
#include "server/features/hero/Heroes.h"

namespace corvanth {

class Ladder {
public:
    static Ladder ofHero(Player& player, int hero);
    static Ladder ofSkill(Player& player, int hero, int skill);

    // What is gained beyond the limit is kept for the next star, up to one item's worth.
    Progress climb(Progress from, std::int64_t exp) const;

    struct Meal {
        Awards items;
        Progress reached;
    };
    // Both refuse at the limit; neither takes anything.
    Meal eatOne(Progress from, int tid) const;
    Meal eatAll(Progress from) const;  // of the bag, as much as the limit needs
    // The items that hold all this experience, as far as it comes out even.
    Awards itemsWorth(Progress progress) const;

private:
    Ladder(Player& player, int itemSubType);
    std::int64_t total(Progress progress) const;
    void checkRoom(Progress from) const;

    Player& _player;
    std::vector<const ItemRow*> _items;  // the largest first
    std::vector<int> _steps;             // experience from level 1, 2 ... to the next, up to the limit
    bool _isTop = false;                 // no star raises the limit
};

}  // namespace corvanth
