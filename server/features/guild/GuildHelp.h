// The work that an alliance's members have asked help for. Each other member helps once; the embassy says how many
// helps count, and how much time each takes off.
#pragma once

#include <set>
#include <vector>

#include "protocol/GuildProtocol.h"
#include "server/Saved.h"

namespace corvanth {

class Guild;
class Player;

class GuildHelp {
public:
    explicit GuildHelp(Guild& guild) : _guild(guild) {}

    void ask(Player& player, int land);
    void help(Player& helper, Id64 player, int land);
    void helpAll(Player& helper);
    int countFor(Player& helper) const;  // requests that he can help

    void tidy();                                 // after work has ended
    void follow(Player& player, bool isMember);  // who has come or gone
    void tellCount(Player& member) const;
    void tellList(Player& member) const;

private:
    struct Request {
        Player* player;
        int job;  // not the plot, as buildings move
        pt_guild_help_data shown;
        std::set<Id64> helpers;

        int land() const;
        bool isRunning() const;
        bool takes(Player& helper) const;
    };
    void give(Player& helper, const std::vector<Request*>& requests);
    void tellCounts() const;

    Guild& _guild;
    std::vector<Request> _requests;
    SAVED(_requests)
};

std::vector<int> landsThatMayAskForHelp(Player& player);

}  // namespace corvanth
