// How far a player is with one row of activity_target.
#pragma once

#include "server/Saved.h"
#include "server/features/bag/Awards.h"
#include "server/features/events/Activity.h"

namespace corvanth {

class Target {
public:
    Target() = default;
    Target(Player& player, const ActivityTargetRow& row);

    const ActivityTargetRow& row() const { return *_row; }
    ActivityDefine::CLAIM_STATE state() const;
    bool isClaimable() const { return state() == ActivityDefine::CLAIMABLE; }
    pt_yunying_progress_common describe() const;

    void setLocked(bool isLocked) { _isLocked = isLocked; }  // it counts, but cannot be claimed yet
    bool count(const Deed::Counted& deed);                   // true when that has moved it
    void claim(Player& player, int source);

private:
    std::int64_t done() const;
    int progress() const;

    Player* _player = nullptr;
    const ActivityTargetRow* _row = nullptr;
    std::int64_t _start = 0;  // what he had done before it was set
    int _count = 0;
    bool _isClaimed = false, _isLocked = false;
    SAVED(_player, _row, _start, _count, _isClaimed, _isLocked)
};

using Targets = std::vector<Target>;

Targets targetsOf(Player& player, int activity);
Target& targetAsked(Targets& targets, int id);
int countClaimable(const Targets& targets);
Awards awardsWaiting(const Targets& targets);

}  // namespace corvanth
