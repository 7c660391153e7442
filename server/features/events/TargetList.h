// An event that is a list of targets, and the growth fund, whose list pays only those who have bought it.
#pragma once

#include "server/Saved.h"
#include "server/features/bag/Awards.h"
#include "server/features/events/Target.h"

namespace corvanth {

class TargetList : public Activity {
public:
    TargetList(Player& player, const ActivityRow& row);

    Awards unclaimed() const override { return awardsWaiting(_targets); }
    void tell() const override;
    void claim(int entry) override;
    void onCounted(const Deed::Counted& deed) override;

protected:
    int redCount() const override { return countClaimable(_targets); }

    Targets _targets;

private:
    void tellChange(const Target& target) const;
    SAVED_KIND(Activity, _targets)
};

class Fund : public TargetList {
public:
    Fund(Player& player, const ActivityRow& row);

    void tell() const override;
    void buy();

private:
    bool _isBought = false;
    SAVED_KIND(TargetList, _isBought)
};

}  // namespace corvanth
