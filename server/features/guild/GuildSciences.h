// An alliance's sciences: donations fill a level, research ends it, and every member has the bonus.
#pragma once

#include <map>
#include <vector>

#include "config/rules/GuildScienceTables.h"
#include "protocol/GuildProtocol.h"
#include "server/Saved.h"
#include "server/WorldClock.h"

namespace corvanth {

class Guild;
class Player;

class GuildSciences {
public:
    explicit GuildSciences(Guild& guild);

    void donate(Player& player, int id, int type);
    void research(Player& player, int id);

    void tidyAfterLoading();
    int totalLevel() const;
    std::vector<int> open() const;         // that can still rise, the lowest first
    std::vector<int> recommended() const;  // the first that take donations
    bool isFull(int id) const;             // of experience
    void set(int id, int level, int exp);  // for the lords' alliances, and for developers

    void giveBonuses(Player& member) const;  // of the sciences, and of his position
    void tellAll(Player& member) const;

private:
    struct Science {
        int level = 0, exp = 0;
    };
    const GuildScienceRow& rowOf(int id) const { return _tables.require(id, _sciences.at(id).level); }
    const GuildScienceRow& openRowAsked(int id) const;
    void payDonation(Player& player, const GuildScienceRow& row, int type) const;
    pt_guild_science_data describe(int id) const;

    Guild& _guild;
    const GuildScienceTables& _tables;
    std::map<int, Science> _sciences;
    int _researched = 0, _researchEnd = 0;
    WorldClock::Entry _due;
    SAVED(_sciences, _researched, _researchEnd, _due)
};

}  // namespace corvanth
