/*
 * Opens and closes the research screens by name and passes requests for research on to
 * BuildController. The number given to an open method travels as ScreenArgs to the screen, which
 * is a tree for ScienceInfoView and a science for the others that take one.
 */
#include "package/science/ScienceController.h"

#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/building/BuildController.h"

namespace corvanth {

void ScienceController::openScienceView() { Game->UI.openUI("ScienceView"); }
void ScienceController::closeScienceView() { Game->UI.closeUI("ScienceView"); }
void ScienceController::openScienceInfoView(int tree) { Game->UI.openUI("ScienceInfoView", nullptr, ScreenArgs(tree)); }
void ScienceController::closeScienceInfoView() { Game->UI.closeUI("ScienceInfoView"); }
void ScienceController::openScienceUpLevel(int science) {
    Game->UI.openUI("ScienceUplevel", nullptr, ScreenArgs(science));
}
void ScienceController::closeScienceUplevel() { Game->UI.closeUI("ScienceUplevel"); }
void ScienceController::openScienceSpeedup(int science) {
    Game->UI.openUI("ScienceSpeedup", nullptr, ScreenArgs(science));
}
void ScienceController::openScienceLevInfo(int science) {
    Game->UI.openUI("ScienceLevInfo", nullptr, ScreenArgs(science));
}

// The upgrade screen is only for a science that can still rise and is not rising now. One at its
// highest level goes to ScienceSpeedup too, just like the one whose id is getUpgradingId().
void ScienceController::openScienceUpLevelOrSpeedup(int science) {
    if (getModel().requireScience(science).getIsMaxLv() || getModel().getUpgradingId() == science)
        openScienceSpeedup(science);
    else
        openScienceUpLevel(science);
}

void ScienceController::reqResearchScience(int science) { ctrl<BuildController>().reqResearchScience(science); }
void ScienceController::reqCoinScience(int science) { ctrl<BuildController>().reqCoinScience(science); }

}  // namespace corvanth
