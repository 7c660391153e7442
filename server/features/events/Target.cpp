/*
 * Measures one target by the player's lifetime feats, less what he had done when it was set. The
 * result is kept in _count, which is refreshed only when a deed of the same feat comes in. The
 * state follows from that count, the lock and the claim. The functions at the end build and search
 * lists of targets for the activities that own them.
 */
#include "server/features/events/Target.h"

#include "server/Content.h"
#include "server/Numbers.h"
#include "server/features/bag/Trade.h"

namespace corvanth {

using namespace ActivityDefine;

// _start must be set before _count, since progress() subtracts it. With 40 done before, an
// ordinary goal starts at 0 and shows 15 when the total is 55. A height goal starts from 0
// instead, so what was reached earlier counts at once.
Target::Target(Player& player, const ActivityTargetRow& row)
    : _player(&player), _row(&row), _start(TaskDefine::FEAT::isHeight(row.goal) ? 0 : done()), _count(progress()) {}

std::int64_t Target::done() const { return _player->state<Feats>().get(Feats::EVER, _row->goal, _row->subject); }

int Target::progress() const { return std::min(fitted(done() - _start), _row->num); }

CLAIM_STATE Target::state() const {
    if (_isClaimed) return CLAIMED;
    // Equality is enough, because progress() stops at num. A full but locked target still shows as
    // open.
    return _count == _row->num && !_isLocked ? CLAIMABLE : OPEN;
}

pt_yunying_progress_common Target::describe() const {
    const bool isReached = _count == _row->num;
    pt_yunying_progress_common told{.id = _row->key,
                                    .name = _row->name.id,
                                    .cur_progress = _count,
                                    .max_progress = _row->secret && !isReached ? HIDDEN_TARGET : _row->num,
                                    .state = state(),
                                    .award_list = toItems(_row->awards)};
    if (_row->jump && !isReached) told.jump.push_back({_row->jump, _row->parameter});
    return told;
}

// The deed only prompts a new reading of the feats, so they must have been updated before it
// arrives here.
bool Target::count(const Deed::Counted& deed) {
    if (deed.feat != _row->goal) return false;
    const int before = std::exchange(_count, progress());
    return _count != before;
}

void Target::claim(Player& player, int source) {
    refuseUnless(!_isClaimed, REFUSED::ALREADY_CLAIMED);
    refuseUnless(isClaimable(), REFUSED::NOT_YET_EARNED);
    // Set before the award is paid, so a further claim is refused.
    _isClaimed = true;
    award(player, _row->awards, source);
}

Targets targetsOf(Player& player, int activity) {
    Targets targets;
    for (const ActivityTargetRow& row : content(player.world).getConfig<ActivityTargetRow>())
        if (row.activity == activity) targets.emplace_back(player, row);
    return targets;
}

// Refers into the list itself, so it holds only until the list is changed.
Target& targetAsked(Targets& targets, int id) {
    const auto found = std::ranges::find_if(targets, [id](const Target& target) { return target.row().key == id; });
    refuseUnless(found != targets.end());
    return *found;
}

int countClaimable(const Targets& targets) {
    return static_cast<int>(std::ranges::count_if(targets, &Target::isClaimable));
}

Awards awardsWaiting(const Targets& targets) {
    Awards awards;
    for (const Target& target : targets)
        if (target.isClaimable()) append(awards, target.row().awards);
    return awards;
}

}  // namespace corvanth
