// The player's soldiers and traps in the city, as the server sends them.
#pragma once

#include <map>
#include <vector>

#include "core/mvc/BaseModel.h"
#include "package/land/army/model/vo/ArmySoldierBaseVo.h"

namespace corvanth {

class ArmyModel : public BaseModel {
public:
    ArmyModel();

    void initData() { _armyList.clear(); }
    void parseServerData(const std::vector<pt_army_info>& troops);  // kinds that it leaves out stay as they are

    const std::map<int, ArmySoldierBaseVo>& getArmyList() const { return _armyList; }  // by soldier
    int getArmyInNum(int soldier) const;                                               // in the city
    std::map<int, int> getArmyTypeNumDic() const;  // how many are in the city, by training building
    int getMaxInNumArmyId() const;                 // the most numerous in the city; 0 without any

    const ArmyTables& getTables() const { return _tables; }  // the catalogue

private:
    ArmyTables _tables;
    std::map<int, ArmySoldierBaseVo> _armyList;
};

}  // namespace corvanth
