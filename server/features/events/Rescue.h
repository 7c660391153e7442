// A rescue event as one player has it: his kills open its boxes. The ranks stand in RescueRanks.h.
#pragma once

#include <set>

#include "server/Saved.h"
#include "server/features/bag/Awards.h"
#include "server/features/events/Activity.h"

namespace corvanth {

class Rescue : public Activity {
public:
    Rescue(Player& player, const ActivityRow& row);

    Awards unclaimed() const override;
    void tell() const override;
    void tellBoxAwards() const;
    void tellRankAwards() const;
    void claim(int box) override;
    void onCounted(const Deed::Counted& deed) override;

private:
    int redCount() const override;
    int boxCount() const { return static_cast<int>(_rules.boxes.size()); }
    ActivityDefine::CLAIM_STATE stateOf(int box) const;  // from 1

    const RescueRow& _rules;
    int _kills = 0;
    std::set<int> _opened;
    SAVED_KIND(Activity, _kills, _opened)
};

}  // namespace corvanth
