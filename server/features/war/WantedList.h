// Who has attacked an alliance's members, and what the alliance offers for his defeat: guild.state<WantedList>().
//
// Each attack of his calls for one victory over him. When those are won, the bounty goes to the victors; when he has
// kept the peace for long enough, it goes back to those who paid it. No gold is made or lost here.
#pragma once

#include <map>
#include <set>
#include <vector>

#include "config/rules/TilePos.h"
#include "protocol/GuildProtocol.h"
#include "server/Saved.h"
#include "server/WorldClock.h"

namespace corvanth {

class Guild;
class Player;

class WantedList {
public:
    static constexpr int TEXT_NOT_WANTED = 515000;

    explicit WantedList(Guild& guild) : _guild(guild) {}

    bool holds(const Player& lord) const;

    void noteAttack(Player& attacker, Player& victim);
    void noteVictory(const std::vector<Player*>& victors, Player& outlaw);
    void pardon(Id64 outlaw);  // nothing for one who is not wanted
    void forgetActor(Id64 member);

    // Requests; they refuse for one who is not wanted.
    void tellDetail(Player& member, Id64 outlaw);
    void raiseBounty(Player& member, Id64 outlaw);
    void tellWhereabouts(Player& member, Id64 outlaw);

    void tellAll(Player& member) const;

private:
    struct Outlaw {
        Player* player = nullptr;
        TilePos lair;  // from which he last came
        std::set<Id64> victims;
        int attacks = 0, defeats = 0;
        std::map<Id64, int> paid, victories;  // by member
        WorldClock::Entry expiry;

        int bounty() const;
        int defeatsNeeded() const;
        pt_wanted_data describe() const;
    };
    struct Actor {
        int victories = 0;
        WorldClock::Entry expiry;
    };

    Outlaw& asked(Id64 outlaw);
    void markActor(Player& member);
    void payOut(const Outlaw& outlaw) const;
    void strikeOff(Id64 outlaw);
    void restart(WorldClock::Entry& expiry, WorldClock::Work work) const;

    Guild& _guild;
    std::map<Id64, Outlaw> _outlaws;
    std::map<Id64, Actor> _actors;  // members who have fought back
    SAVED(_outlaws, _actors)
};

}  // namespace corvanth
