/*
 * Takes over the two server messages of a pass and works out from them the price of a purchase,
 * the level it leads to and the way to the next extra award.
 */
#include "package/top/activity/model/vo/ActivityHeroRiseVo.h"

#include "package/goods/bag/model/InBag.h"

namespace corvanth {

using namespace ActivityDefine;

void ActivityHeroRiseVo::updateAwardInfo(const SC_RISING_AWARD& info) {
    _id = info.id;
    _info = info;
    _hasParsedAwardInfo = true;
    // Emptied first, or levels that the new message leaves out would keep their old awards.
    _awardList.clear();
    _hightAwardList.clear();
    for (const auto& [level, award] : info.common_award) _awardList[level] = award;
    for (const auto& [level, award] : info.high_award) _hightAwardList[level] = award;
}

void ActivityHeroRiseVo::updateTaskData(const SC_RISING_DATA& data) {
    _id = data.id;
    _data = data;
    ProgressList tasks;
    for (const auto& [task, points] : data.today_task) tasks.emplace_back(task, points);
    _taskList = sortedForShow(std::move(tasks));
}

std::optional<int> ActivityHeroRiseVo::getLevelsToExtraAward() const {
    if (getTotalLv() < getTopLv()) return {};
    // At the top level itself the remainder is 0, so a full LEVELS_AN_EXTRA_AWARD is left.
    return LEVELS_AN_EXTRA_AWARD - (getTotalLv() - getTopLv()) % LEVELS_AN_EXTRA_AWARD;
}

int ActivityHeroRiseVo::getPrice(PASS_PURCHASE kind, int value) const {
    return kind == BUY_LEVELS ? value * _info.buy_level_cost : value / POINTS_A_STEP * _info.buy_exp_cost;
}

int ActivityHeroRiseVo::getLvAfter(PASS_PURCHASE kind, int value) const {
    // At level 4 with 30 of 100 points, 180 more make 210 / 100 = 2 levels, so 6. Without max, a
    // need of 0 would divide by zero.
    return getTotalLv() + (kind == BUY_LEVELS ? value : (value + getCurPoint()) / std::max(getMaxPoint(), 1));
}

int ActivityHeroRiseVo::getLuckAwardMaterialBagNum() const { return inBag(getLuckAwardMaterialTid()); }

}  // namespace corvanth
