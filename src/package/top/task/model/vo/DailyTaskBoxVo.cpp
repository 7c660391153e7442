/*
 * Looks up a box's awards in the gift table, builds its picture's name, and takes over the state
 * the server reports.
 */
#include "package/top/task/model/vo/DailyTaskBoxVo.h"

#include "config/ConfigManager.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

const std::vector<AwardLine>& DailyTaskBoxVo::getAwardList() const {
    return Game->Config.getConfig<GiftRow>(getBoxTid()).fix_award;
}

// Two boxes share a look.
std::string DailyTaskBoxVo::getPicture() const {
    // Integer division pairs the ids: 3 and 4 both give 2, so box 3 once claimed shows
    // task_daily_box2_1.png.
    return "task_daily_box" + std::to_string((getId() + 1) / 2) + (isGeted() ? "_1.png" : ".png");
}

void DailyTaskBoxVo::updateServerData(const pt_activeness_award& entry) { _state = entry.state; }

}  // namespace corvanth
