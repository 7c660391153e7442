// The contest for the strongest monarch: five stages, a day of notice, and so on for ever. Stages end at midnight; what
// points and ranks win comes by mail. The lords take part with what they do anyway.
#pragma once

#include <array>
#include <map>

#include "server/World.h"
#include "server/features/events/Activity.h"
#include "server/features/events/Standings.h"

namespace corvanth {

class Contest {
public:
    explicit Contest(World& world);

    bool isRunning() const { return _stage != NOTICE; }
    int firstDay() const { return _firstDay; }
    int endDay() const;  // of the whole contest, or of the notice

    void onCounted(const Deed::Counted& deed);
    void onDayChanged();
    void nextStage();

    void tellStage(Player& player) const;
    void tellStageRanks(Player& player) const;
    void tellRanks(Player& player) const;
    void tellOwnRanks(Player& player) const;
    void tellHistory(Player& player) const { player.send(_history); }

private:
    static constexpr int NOTICE = 0;

    int daysOf(int stage) const;
    int shownStage() const { return std::max(_stage, 1); }
    int classOf(Player& player) const;
    const std::vector<MonarchTarget>& targetsFor(Player& player) const;
    std::vector<int32> stageRanksOf(Player& player) const;
    void score(Player& player, std::int64_t points);
    void payStage() const;
    void finish();

    World& _world;
    int _round = 1, _stage = 1;
    int _firstDay, _stageEndDay;
    std::array<Standings, ActivityDefine::CONTEST_STAGES> _stages;
    Standings _total;
    std::map<Id64, int> _classes;  // as they were at a player's first points of the stage
    SC_MONARCH_RANK_HISTORY _history;
    SAVED(_round, _stage, _firstDay, _stageEndDay, _stages, _total, _classes, _history)
};

// Its line in a player's list of events.
class ContestPage : public Activity {
public:
    using Activity::Activity;

    pt_yunying_info describe() const override;
    void tell() const override;
    SAVED_KIND(Activity)
};

}  // namespace corvanth
