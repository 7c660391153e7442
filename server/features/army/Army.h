// A player's soldiers and traps: those at home and those on the march. Power, upkeep and the client follow by
// themselves.
//
//     army.sendOut(soldiers);                                  // a march leaves; refuses
//     army.loseAway(fallen);                                   // its dead and its wounded
//     const Soldiers dead = player.state<Hospital>().admit(wounded);
//     army.bringHome(survivors);
#pragma once

#include <map>
#include <vector>

#include "config/rules/ArmyTables.h"
#include "protocol/ProtocolType.h"
#include "server/Told.h"

namespace corvanth {

class Player;
class World;

using Soldiers = std::map<int, int>;  // how many of each kind

Soldiers soldiersAsked(World& world, const std::vector<pt_army_data>& list);  // refuses strange kinds and counts
std::int64_t countOf(const Soldiers& soldiers);

class Army {
public:
    static constexpr int MOST = 10'000'000;  // of a kind

    explicit Army(Player& player) : _player(player) {}

    int atHome(int soldier) const;
    Soldiers defenders() const;  // the soldiers at home
    Soldiers traps() const;
    const Soldiers& away() const { return _away; }

    void gain(const Soldiers& soldiers);               // new or healed
    void checkAtHome(const Soldiers& soldiers) const;  // refuses unless all of them are
    void sendOut(const Soldiers& soldiers);            // refuses the same, and traps
    // These take no more than there are.
    void bringHome(const Soldiers& soldiers);
    void loseAway(const Soldiers& soldiers);
    void loseAtHome(const Soldiers& soldiers);  // killed, wounded, dismissed; traps that are spent

    void recount();  // what their number and the tables decide
    void countUpkeep();
    void tellChanges();  // of counts, and of what training costs
    void tellAll();
    void tidyAfterLoading();

private:
    void countPower();
    void watchMeal();
    void eat();
    pt_army_info describe(int soldier) const;

    Player& _player;
    Soldiers _home, _away;
    std::map<int, Told> _told;  // by soldier
    bool _isMealDue = false;
    SAVED(_home, _away, _told, _isMealDue)
};

}  // namespace corvanth
