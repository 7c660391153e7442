// The boxes of a rescue event, and how far the player's kills have filled them.
#pragma once

#include <vector>

#include "protocol/ActivityProtocol.h"

namespace corvanth {

using ActivityJoeTaskVo = pt_rescue_award_info;
using ActivityJoeRewardVo = pt_rescue_rank_reward_info;  // of a box, or of a range of ranks
using ActivityJoeRankRewardVo = SC_RESCUE_RANK_REWARD;

struct JoeData {
    int id = 0, count = 0;
    std::vector<ActivityJoeTaskVo> list = {};  // by id

    double getBarPercent() const;  // the bar runs from the first box to the last
    int getKillPercent() const;    // of the largest need
};

}  // namespace corvanth
