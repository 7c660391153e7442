// Where every march of the player's soldiers is set up: heroes, a formation or counts by hand, and the order to go.
#pragma once

#include <optional>

#include "core/viewmaster/FullScreenViewMaster.h"
#include "package/wars/mapmenus/model/MarchPlan.h"

namespace corvanth {

class TroopSelectSoldierView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/selectSoldier.ui";

    void active(SceneBaseVo* target, int rallyChoice);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void showTarget();
    void showFormations();
    void showHeroes();
    void showSoldiers();
    void showSoldier(Cell row, const ArmySoldierBaseVo& soldier);
    void showFigures();
    void showEnergy();
    void showOdds();
    void showAll();

    void chooseHero(int slot);
    void chooseFormation(int number);
    void applyFormation(int number, bool takeDefenders);
    void markFormation(int number);
    void autoSelectByRule(int rule);
    void onRuleChange(int rule);
    void onClickClear();
    void offerStart();
    bool hasEnergy() const;
    void setOut(bool asksIfWeak);
    void order();
    void send();
    void onArmyChange();

    std::optional<MarchPlan> _plan;
    int _formation = 0;  // that the troop still is as it was saved
    bool _mayEndShield = false;
};

}  // namespace corvanth
