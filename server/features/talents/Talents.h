// The monarch's pages of talents, and his skills. The page in use and the skills that last count among his bonuses.
#pragma once

#include <map>

#include "config/rules/KingTables.h"
#include "server/Saved.h"

namespace corvanth {

class Player;

class Talents {
public:
    explicit Talents(Player& player);

    int pointsLeft(int page) const;

    void learn(int page, int talent, bool allLevels);
    void activate(int page);  // buys it, the first time
    void reset(int page);
    void useSkill(int skill);

    void unlockPages();  // after the city's or the VIP's level has changed
    void tellAll() const;
    void countBonuses();
    void tidyAfterLoading();

private:
    struct Page {
        KingSkillDefine::PageState state;
        TalentLevels levels;
    };
    struct Use {
        int cooldownEnd = 0, effectEnd = 0;
    };

    Page& asked(int page);
    void act(const KingSkillRow& skill);

    Player& _player;
    std::map<int, Page> _pages;
    int _inUse = 0;
    std::map<int, Use> _uses;  // the latest, by skill; no change of page resets them
    SAVED(_pages, _inUse, _uses)
};

}  // namespace corvanth
