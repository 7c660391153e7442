// A player's draws at the inn: free ones, paid ones, and what the pools give.
#pragma once

#include <map>
#include <set>

#include "protocol/ProtocolType.h"
#include "server/Saved.h"

namespace corvanth {

class Player;
struct RecruitEntry;

class Draws {
public:
    explicit Draws(Player& player) : _player(player) {}

    // By RECRUIT_TYPE and RECRUIT_EXTRACT_TYPE. Tickets that he lacks cost the shop's price in coins.
    void draw(int type, int extractType);
    void beginDay();
    void tellAll() const;

private:
    struct FreeDraws {
        int used = 0, nextAt = 0;
    };

    bool isFree(int type) const;
    void takeFreeDraw(int type);
    void markInn() const;
    const RecruitEntry& pick(int type, bool isSure);
    pt_recruit_data resultOf(const RecruitEntry& entry, std::set<int>& drawnHeroes);
    void give(int type, const pt_recruit_data& result);

    Player& _player;
    std::map<int, FreeDraws> _free;
    std::map<int, int> _inVain;  // draws of each type since the last that brought what ten promise
    SAVED(_free, _inVain)
};

}  // namespace corvanth
