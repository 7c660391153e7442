// A player's sciences, and the research of the next level. What they give counts among his bonuses.
#pragma once

#include <map>

#include "server/Numbers.h"
#include "server/Saved.h"
#include "server/features/city/Work.h"

namespace corvanth {

class ScienceTables;
struct ScienceRow;

class Sciences {
public:
    explicit Sciences(Player& player);

    int level(int science) const { return valueIn(_levels, science); }

    Work nextLevel(int science);  // with his bonuses; refuses at the top
    void research(int science);
    void buy(int science);
    void learnUpTo(int academyLevel);  // all that such an academy allows, for nothing

    void tellAll() const;
    void countEffects();
    void tidyAfterLoading();

private:
    const ScienceRow& step(int science) const;
    bool meetsSciences(const ScienceRow& step) const;
    int academyFor(int science) const;  // its plot; refuses while anything is missing
    void raise(int science, int land);

    Player& _player;
    const ScienceTables& _tables;
    std::map<int, int> _levels;
    SAVED(_levels)
};

}  // namespace corvanth
