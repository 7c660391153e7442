// The level pass: the day's tasks give points, each level pays at once on the tracks that the player has, and tickets
// draw lots.
#pragma once

#include <algorithm>

#include "server/Saved.h"
#include "server/features/bag/Awards.h"
#include "server/features/events/Target.h"

namespace corvanth {

class Pass : public Activity {
public:
    Pass(Player& player, const ActivityRow& row);

    Awards unclaimed() const override;  // with the levels that finished tasks would have reached
    void tell() const override;
    void tellAwards() const;
    void claim(int task) override;
    void buy(int kind, int amount);
    void refreshTasks();
    void draw();

    void onCounted(const Deed::Counted& deed) override;
    void onRecharged(const Deed::Recharged& deed) override;
    void onNewDay() override;

private:
    static constexpr int HIGHEST_LEVEL = 999;

    int redCount() const override;
    int level() const { return _points / _rules.level_points; }
    Awards awardsOf(int level, ActivityDefine::PASS_TRACK track) const;
    int pointsWaiting() const;  // of finished tasks
    int pointsWith(int more) const { return std::min(_points + more, HIGHEST_LEVEL * _rules.level_points); }
    Awards awardsFor(int points) const;  // of the levels that so many more reach
    void gainPoints(int points);
    void drawTasks(const Targets& except);

    const PassRow& _rules;
    Targets _tasks;
    int _points = 0, _refreshes = 0;
    bool _isPremium = false;
    SAVED_KIND(Activity, _tasks, _points, _refreshes, _isPremium)
};

}  // namespace corvanth
