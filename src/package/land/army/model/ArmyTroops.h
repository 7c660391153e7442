// How many soldiers and traps the player has, in his city and on his marches. ArmyController tells it too.
#pragma once

#include <optional>
#include <vector>

#include "config/defines/ArmyDefine.h"
#include "package/goods/hero/model/vo/HeroVo.h"
#include "package/land/army/model/ArmyModel.h"

namespace corvanth {

struct SoldierCount {
    int id = 0, num = 0;
    bool operator==(const SoldierCount&) const = default;
};

// The soldiers of one training building, the highest id first.
struct SoldierGroup {
    int buildType = 0;
    std::vector<SoldierCount> list;
    bool operator==(const SoldierGroup&) const = default;
};
std::vector<SoldierGroup> groupByBuilding(std::vector<SoldierCount> soldiers);

struct TroopOut {
    int marchId = 0;  // its place in the list, from 1
    std::vector<HeroVo> heroList;
    std::vector<SoldierGroup> army_list;  // with the wounded
    int allNum = 0;
};

class ArmyTroops {
public:
    static ArmySoldierBaseVo getArmyVoById(int soldier);  // from the catalogue when he has none
    static int getRecruiteMaxNum(int soldier) { return getArmyVoById(soldier).getFullOrder().count; }
    static int getArmyInNum(int soldier) { return model<ArmyModel>().getArmyInNum(soldier); }
    static int getArmyOutNum(int soldier);  // unhurt, in his marches
    static int getArmyNum(int soldier);     // both
    static int getArmyAllNumInCity();       // without traps
    static int getArmyAllNumOut();          // with the wounded
    static int getTrapAllNum();
    static std::vector<ArmySoldierBaseVo> getArmyListInCity(int rule);  // who can march, by SELECT_SOLDIER_TYPE
    enum WarFlagList { SOLDIERS_IN_CITY = 1, TRAPS = 2 };
    static std::vector<SoldierGroup> getArmyListShowInWarFlag(int kind);
    static std::vector<TroopOut> getTroopsOut();  // the war flag's third list: his own share of each of his marches
    static std::optional<int> getArmyUnlockLv(int soldier);  // none for whom the catalogue lacks
    static bool isSoldierType(int type) { return ArmyDefine::isSoldierType(type); }
    static bool isTrapType(int type) { return ArmyDefine::isTrapType(type); }

private:
    static std::vector<SoldierCount> countInCity(bool (*isOfKind)(int type));
};

}  // namespace corvanth
