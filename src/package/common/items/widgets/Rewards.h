// Shows what a task, mail, event or pack gives, in a RewardRow, RewardGrid or RewardList of the kit.
//
//     <RewardRow name="lv_awards"/>
//     showRewards(*this, "lv_awards", row.awards);   // any list of things with `tid` and `num`; a list's Cell will do
//
// A list of your own does as well: its cell has an `img_icon`, and may have `lab_rewardName` and `lab_rewardNum`.
#pragma once

#include "core/mvc/Cell.h"
#include "package/common/items/model/vo/ItemGain.h"

namespace corvanth {

void showReward(Cell cell, const ItemGain& reward);
void showRewardBriefly(Cell cell, const ItemGain& reward);  // 20000 of it are "2万"

void showRewards(Cell in, Cell::Name list, const auto& lines, void (*show)(Cell, const ItemGain&) = showReward) {
    in.showList(list, toItemGains(lines), show);
}

}  // namespace corvanth
