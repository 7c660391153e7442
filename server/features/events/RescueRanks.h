// The world's ranks in the rescue events, lords among them. A monster scores by its level, and an alliance has the
// points of those who are its members now. The prizes are mailed when a run ends.
#pragma once

#include <map>

#include "server/Saved.h"
#include "server/features/events/Activity.h"
#include "server/features/events/Standings.h"

namespace corvanth {

class RescueRanks {
public:
    explicit RescueRanks(World& world) : _world(world) {}

    void onCounted(const Deed::Counted& deed);
    void onDayChanged();
    void tidyAfterLoading();

    void tellPlayers(Player& player, int activity);
    void tellGuilds(Player& player, int activity);

private:
    struct Run {
        int firstDay = 0;
        Standings players;
    };

    Run& runOf(int activity);
    Standings guildsOf(const Standings& players) const;
    void payPrizes(int activity, const Standings& players) const;

    World& _world;
    std::map<int, Run> _runs;
    SAVED(_runs)
};

}  // namespace corvanth
