/*
 * Counts the player's kills in a rescue event and lets him open boxes at set numbers of kills. A
 * box's state is not stored but worked out from _kills and the set of opened boxes, and the
 * messages, the red count and the unclaimed awards all rest on it. Boxes are numbered from 1,
 * while the config holds them from 0.
 */
#include "server/features/events/Rescue.h"

#include "config/defines/ItemDefine.h"
#include "server/Content.h"
#include "server/Saving.h"
#include "server/features/bag/Trade.h"

namespace corvanth {

using namespace ActivityDefine;

namespace {

std::vector<pt_rescue_rank_reward_info> describeRanges(const std::vector<RankRange>& ranges) {
    std::vector<pt_rescue_rank_reward_info> told;
    for (const RankRange& range : ranges)
        told.push_back(
            {static_cast<int>(told.size() + 1), range.first, range.last, toItems<pt_item_num>(range.awards)});
    return told;
}

}  // namespace

Rescue::Rescue(Player& player, const ActivityRow& row)
    : Activity(player, row), _rules(content(player.world).getConfig<RescueRow>(row.key)) {}

// Kills are not used up by a claim. With boxes at 10 and 30 kills, 12 kills make box 1 claimable
// and leave box 2 open; once opened, box 1 stays claimed.
CLAIM_STATE Rescue::stateOf(int box) const {
    if (_opened.contains(box)) return CLAIMED;
    return _kills >= _rules.boxes.at(box - 1).kills ? CLAIMABLE : OPEN;
}

int Rescue::redCount() const {
    int count = 0;
    for (int box = 1; box <= boxCount(); ++box) count += stateOf(box) == CLAIMABLE;
    return count;
}

Awards Rescue::unclaimed() const {
    Awards awards;
    for (int box = 1; box <= boxCount(); ++box)
        if (stateOf(box) == CLAIMABLE) append(awards, _rules.boxes[box - 1].awards);
    return awards;
}

void Rescue::tell() const {
    SC_RESCUE_INFO info{_row.key, _kills};
    for (int box = 1; box <= boxCount(); ++box) info.list.push_back({box, _rules.boxes[box - 1].kills, stateOf(box)});
    _player.send(info);
}

void Rescue::tellBoxAwards() const {
    SC_RESCUE_GAIN_REWARD_LIST awards{_row.key};
    for (int box = 1; box <= boxCount(); ++box)
        awards.list.push_back({.id = box, .item_list = toItems<pt_item_num>(_rules.boxes[box - 1].awards)});
    _player.send(awards);
}

void Rescue::tellRankAwards() const {
    _player.send(SC_RESCUE_RANK_REWARD{_row.key, describeRanges(_rules.ranks), describeRanges(_rules.guild_ranks)});
}

void Rescue::claim(int box) {
    // Comes first, because stateOf looks the box up in the config and needs a number within range.
    refuseUnless(box >= 1 && box <= boxCount());
    refuseUnless(stateOf(box) != CLAIMED, REFUSED::ALREADY_CLAIMED);
    refuseUnless(stateOf(box) == CLAIMABLE, REFUSED::NOT_YET_EARNED);
    // Marked before the award and the message, so that tell() shows the box as claimed.
    _opened.insert(box);
    award(_player, _rules.boxes[box - 1].awards, SOURCE_RESCUE_BOX);
    tell();
}

void Rescue::onCounted(const Deed::Counted& deed) {
    // Monsters below the least level do not count. Any other adds one kill, however high its
    // level.
    if (deed.feat != TaskDefine::FEAT::MONSTERS_BEATEN || deed.grade < _rules.least_level) return;
    ++_kills;
    tell();
}

KEPT_KIND(Rescue)

}  // namespace corvanth
