// The player's soldiers for the rest of the game: which there are, how many he has at home and on the march, and the
// requests to train, promote and dismiss them.
//
//     ctrl<ArmyController>().getArmyVoById(1001).getInCityNum()
#pragma once

#include <optional>
#include <vector>

#include "config/defines/ArmyDefine.h"
#include "core/mvc/BaseController.h"
#include "package/goods/hero/model/vo/HeroVo.h"
#include "package/land/army/model/ArmyModel.h"

namespace corvanth {

struct CityBuildBaseVo;
struct SC_ARMY_PANEL;
struct SC_ARMY_PROMOTE_PANEL;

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

class ArmyController : public ControllerOf<ArmyModel> {
public:
    void disconnect() override { forgetTroops(); }

    // The catalogue
    const std::vector<int>& getBuildArmyList(int buildType) const {
        return getModel().getTables().getSoldiers(buildType);
    }
    std::optional<int> getRecommonArmyId(int landId) const;  // the newest that the building trains
    std::optional<int> getArmyIndex(int soldier) const;      // in his building's list, from 1
    std::optional<int> getArmyUnlockLv(int soldier) const;
    std::optional<int> getNextArmyId(int soldier) const { return getModel().getTables().getPromotion(soldier); }
    Markup getArmyTypeName(int type) const;
    const ArmyTables::Maxima& getMaxima() const { return getModel().getTables().getMaxima(); }
    static bool isSoldierType(int type) { return ArmyDefine::isSoldierType(type); }
    static bool isTrapType(int type) { return ArmyDefine::isTrapType(type); }

    // The player's troops
    ArmySoldierBaseVo getArmyVoById(int soldier) const;  // from the catalogue when he has none
    int getRecruiteMaxNum(int soldier) const { return getArmyVoById(soldier).getFullOrder().count; }
    int getArmyInNum(int soldier) const { return getModel().getArmyInNum(soldier); }
    int getArmyOutNum(int soldier) const;  // unhurt, in his marches
    int getArmyNum(int soldier) const;     // both
    int getArmyAllNumInCity() const;       // without traps
    int getArmyAllNumOut() const;          // with the wounded
    int getTrapAllNum() const;
    std::vector<ArmySoldierBaseVo> getArmyListInCity(int rule) const;  // who can march, by SELECT_SOLDIER_TYPE
    enum WarFlagList { SOLDIERS_IN_CITY = 1, TRAPS = 2 };
    std::vector<SoldierGroup> getArmyListShowInWarFlag(int kind) const;
    std::vector<TroopOut> getTroopsOut() const;  // the war flag's third list: his own share of each of his marches

    void openView(const CityBuildBaseVo& building);  // the training screen
    void openDetailView(int soldier, int source) const;
    void openDismissalView(int soldier, int kind) const;  // DELTYPE

    // Requests
    void reqArmyRecruit(int soldier, int count);
    void reqArmyCoinRecruit(int soldier, int count);
    std::optional<int> getLastRecruitNum(int soldier) const;  // as last ordered on this device
    void reqArmyPromotePanel(int soldier);                    // the answer opens the promotion screen
    void reqArmyPromote(int soldier, int count);
    void reqArmyCoinPromote(int soldier, int count);
    void reqArmyDismissal(int soldier, int count, int kind);  // DELTYPE

    // Answers, which the city's controller hands on
    void parseSCArmyPanel(const SC_ARMY_PANEL& msg);
    void parseSCArmyRecruit(int res);
    void parseSCArmyPromotePanel(const SC_ARMY_PROMOTE_PANEL& msg);
    void parseSCArmyPromote(int res);
    void parseSCArmyDismissal(int res);

protected:
    void addAllGlobalEventHandler() override;

private:
    void forgetTroops() { getModel().initData(); }
    std::vector<SoldierCount> countInCity(bool (*isOfKind)(int type)) const;
};

}  // namespace corvanth
