// The wounded of one kind of soldier, and how many of them the player has chosen to treat.
#pragma once

#include <vector>

#include "config/rules/WorkCost.h"

namespace corvanth {

struct SoldierRow;

class HurtArmyVo {
public:
    HurtArmyVo(int soldier, int wounded);  // throws for a soldier that the catalogue lacks

    int getArmyId() const;
    int getArmyLev() const;
    int getArmyType() const;
    int getHurtNum() const { return _wounded; }
    int getChooseNum() const { return _chosen; }
    void setChooseNum(int count) {  // as he wishes
        _chosen = std::clamp(count, 0, _wounded);
        _isHisChoice = true;
    }
    bool isHisChoice() const { return _isHisChoice; }

    WorkCost getOneNeedRes() const { return costOf(1); }
    WorkCost getNeedRes() const { return costOf(_chosen); }
    double getHealTime() const { return getNeedRes().seconds; }
    WorkCost setCanTreatMaxNum(WorkCost stock);  // chooses as many as it pays for, and gives what is left of it

private:
    WorkCost costOf(int count) const;

    const SoldierRow* _row;
    int _wounded, _chosen = 0;
    bool _isHisChoice = false;
};

WorkCost treatmentCost(const std::vector<HurtArmyVo>& wounded);  // of those chosen

}  // namespace corvanth
