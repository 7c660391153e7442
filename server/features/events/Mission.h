// The mission of a player's first days: each opens more targets, and each claim adds to the box of the end.
#pragma once

#include "server/Saved.h"
#include "server/features/bag/Awards.h"
#include "server/features/events/Target.h"

namespace corvanth {

class Mission : public Activity {
public:
    Mission(Player& player, const ActivityRow& row);

    bool isListed() const override { return !_isOver; }
    bool isDueAnew() const override { return false; }
    Awards unclaimed() const override;
    void tell() const override;
    void claimTask(int day, int page, int task);
    void claimBox();
    void onCounted(const Deed::Counted& deed) override;
    void onNewDay() override;

private:
    int redCount() const override { return countClaimable(_targets) + isBoxWaiting(); }
    int today() const;  // 1 on the first day
    int points() const;
    bool isBoxWaiting() const;
    void openDays();
    void tellChange(const Target& target) const;

    const MissionRow& _rules;
    Targets _targets;
    bool _isBoxTaken = false, _isOver = false;
    SAVED_KIND(Activity, _targets, _isBoxTaken, _isOver)
};

}  // namespace corvanth
