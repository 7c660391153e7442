/*
 * Turns calls from the rest of the game into research screens and requests. Screens are opened and
 * closed by type through the UI manager, and a tree or science id given here ends up as the
 * argument of the screen's active(). Requests for research go on to the city's BuildController,
 * because the work belongs to the academy.
 */
#include "package/land/science/ScienceController.h"

#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "package/land/building/BuildController.h"
#include "package/land/science/view/ScienceInfoView.h"
#include "package/land/science/view/ScienceLevInfo.h"
#include "package/land/science/view/ScienceSpeedup.h"
#include "package/land/science/view/ScienceUplevel.h"
#include "package/land/science/view/ScienceView.h"

namespace corvanth {

void ScienceController::openScienceView() { Game->UI.openUI<ScienceView>(); }
void ScienceController::closeScienceView() { Game->UI.closeUI<ScienceView>(); }
void ScienceController::openScienceInfoView(int tree) { Game->UI.openUI<ScienceInfoView>(nullptr, tree); }
void ScienceController::closeScienceInfoView() { Game->UI.closeUI<ScienceInfoView>(); }
void ScienceController::openScienceUpLevel(int science) { Game->UI.openUI<ScienceUplevel>(nullptr, science); }
void ScienceController::closeScienceUplevel() { Game->UI.closeUI<ScienceUplevel>(); }
void ScienceController::openScienceSpeedup(int science) { Game->UI.openUI<ScienceSpeedup>(nullptr, science); }
void ScienceController::openScienceLevInfo(int science) { Game->UI.openUI<ScienceLevInfo>(nullptr, science); }

// Neither a science at its top nor the one under research has a next step to offer, so both go to
// the speedup dialog, which can show either state. An id that the table lacks throws in
// requireScience.
void ScienceController::openScienceUpLevelOrSpeedup(int science) {
    if (getModel().requireScience(science).getIsMaxLv() || getModel().getUpgradingId() == science)
        openScienceSpeedup(science);
    else
        openScienceUpLevel(science);
}

void ScienceController::reqResearchScience(int science) { ctrl<BuildController>().reqResearchScience(science); }
void ScienceController::reqCoinScience(int science) { ctrl<BuildController>().reqCoinScience(science); }

}  // namespace corvanth
