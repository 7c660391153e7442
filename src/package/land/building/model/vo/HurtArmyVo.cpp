/*
 * Prices the healing of one kind of wounded soldier through costOf, which reads the king's cost
 * and speed attributes at each call, and works out how many of them a given stock can pay for.
 */
#include "package/land/building/model/vo/HurtArmyVo.h"

#include "config/ConfigManager.h"
#include "config/rows/ArmyRows.h"
#include "config/rules/ArmyTables.h"
#include "core/GameMode.h"
#include "package/common/global/model/KingData.h"

namespace corvanth {

// A negative count becomes 0, since the clamp in setChooseNum needs an upper bound that is not
// below its lower one.
HurtArmyVo::HurtArmyVo(int soldier, int wounded)
    : _row(&Game->Config.getConfig<SoldierRow>(soldier)), _wounded(std::max(wounded, 0)) {}

int HurtArmyVo::getArmyId() const { return _row->key; }
int HurtArmyVo::getArmyLev() const { return _row->lv; }
int HurtArmyVo::getArmyType() const { return _row->type; }

WorkCost HurtArmyVo::costOf(int count) const {
    const KingData& king = kingData();
    return healCost(*_row, count, static_cast<int>(king.getAttrValue(KING_CURE_COST)),
                    static_cast<int>(king.getAttrValue(KING_CURE_SPEED)));
}

WorkCost HurtArmyVo::setCanTreatMaxNum(WorkCost stock) {
    const WorkCost one = getOneNeedRes();
    double count = _wounded;
    // Free resources set no limit. At 30 each, a stock of 100 allows floor(100 / 30) = 3 of 10
    // wounded.
    for (const MoneyType type : WorkCost::RESOURCES)
        if (one[type] > 0) count = std::min(count, std::floor(stock[type] / one[type]));
    setChooseNum(static_cast<int>(count));
    // Must follow setChooseNum, which marks the number as his.
    _isHisChoice = false;
    return stock += getNeedRes().times(-1);
}

WorkCost treatmentCost(const std::vector<HurtArmyVo>& wounded) {
    WorkCost cost;
    for (const HurtArmyVo& kind : wounded) cost += kind.getNeedRes();
    return cost;
}

}  // namespace corvanth
