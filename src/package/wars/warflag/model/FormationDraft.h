// A formation while the player works on it. The saved one stays as it is.
#pragma once

#include <cstdint>
#include <vector>

#include "package/land/army/model/vo/ArmySoldierBaseVo.h"
#include "package/wars/warflag/model/vo/WarFlagTeamSettingVo.h"

namespace corvanth {

class FormationDraft {
public:
    struct Kind {
        ArmySoldierBaseVo soldier;
        int maxNum = 0;  // in the city and on the march
        int selectNum = 0;
    };

    FormationDraft(int number, const WarFlagTeamSettingVo& saved);  // cut to what he owns, but not to the limit

    int number;
    std::vector<int> heroes;  // by slot; 0: nobody

    const std::vector<Kind>& getKinds() const { return _kinds; }  // the highest level first
    int setCount(int index, int wanted);                          // gives what his stock and the limit allow of that

    int getTotal() const;
    int getLimit() const { return _limit; }
    std::int64_t getLoad() const;
    std::int64_t getHeroPower() const;
    std::int64_t getPower() const;
    std::vector<pt_army_data> getArmyList() const;

private:
    std::vector<Kind> _kinds;
    int _limit;
};

}  // namespace corvanth
