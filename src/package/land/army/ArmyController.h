// The player's soldiers for the rest of the game: which there are, how many he has (ArmyTroops.h), and the requests to
// train, promote and dismiss them.
//
//     ctrl<ArmyController>().getArmyVoById(1001).getInCityNum()
#pragma once

#include <optional>
#include <vector>

#include "config/defines/ArmyDefine.h"
#include "core/mvc/BaseController.h"
#include "package/land/army/model/ArmyModel.h"
#include "package/land/army/model/ArmyTroops.h"

namespace corvanth {

struct CityBuildBaseVo;
struct SC_ARMY_PANEL;
struct SC_ARMY_PROMOTE_PANEL;

class ArmyController : public ControllerOf<ArmyModel>, public ArmyTroops {
public:
    void disconnect() override { forgetTroops(); }

    // The catalogue
    const std::vector<int>& getBuildArmyList(int buildType) const {
        return getModel().getTables().getSoldiers(buildType);
    }
    std::optional<int> getRecommonArmyId(int landId) const;  // the newest that the building trains
    std::optional<int> getArmyIndex(int soldier) const;      // in his building's list, from 1
    std::optional<int> getNextArmyId(int soldier) const { return getModel().getTables().getPromotion(soldier); }
    Markup getArmyTypeName(int type) const;
    const ArmyTables::Maxima& getMaxima() const { return getModel().getTables().getMaxima(); }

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

    int _promotion = 0;  // of which soldier he wants to see the page
};

}  // namespace corvanth
