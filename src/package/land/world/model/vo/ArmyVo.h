// The soldiers of one kind in a troop.
#pragma once

#include <string>

namespace corvanth {

struct SoldierRow;

class ArmyVo {
public:
    ArmyVo(int soldierId, int num, int wounded = 0);

    int getId() const { return _typeId; }
    int getType() const;
    int getLv() const;
    int getSpeed() const;
    std::string getName() const;  // with its level
    std::string getShortName() const;
    std::string getIconPath() const;

    int getHealNum() const { return _num; }
    int getWoundedNum() const { return _woundedNum; }
    int getTatalNum() const { return _num + _woundedNum; }
    double getPower() const;  // of those who can fight

private:
    int _typeId, _num, _woundedNum;
    const SoldierRow* _cfg;  // none for a soldier that our tables do not know
};

}  // namespace corvanth
