/*
 * Draws a gain as an item tile and fills in the name and number labels where the cell has them.
 * The number goes either on the cell's own label or on the tile, never on both.
 */
#include "package/common/items/widgets/Rewards.h"

#include <algorithm>
#include <limits>

#include "core/utils/Common.h"
#include "package/common/items/model/PropsDefine.h"
#include "package/common/items/widgets/PropItem.h"

namespace corvanth {

void showReward(Cell cell, const ItemGain& reward) {
    const ItemVo item = createBaseItemVo(reward.tid);
    PropItem icon = PropItem::create(cell.get("img_icon"), item);
    if (cell.find("lab_rewardName")) cell.setText("lab_rewardName", item.getName(), qualityLook(item.getColor()).text);
    if (cell.find("lab_rewardNum"))
        cell.setText("lab_rewardNum", "X" + Common::getMoneyUnit2(reward.num));
    else
        icon.setCount(reward.num);
}

// Runs after showReward() on purpose: that call creates the tile with its lab_itemCount and shows
// the background, and only the text is replaced here.
void showRewardBriefly(Cell cell, const ItemGain& reward) {
    showReward(cell, reward);
    const std::string count = Common::getMoneyUnit(static_cast<double>(reward.num));
    if (cell.find("lab_rewardNum")) return cell.setText("lab_rewardNum", "X" + count);
    cell.setText("lab_itemCount", count);  // of the icon
}

}  // namespace corvanth
