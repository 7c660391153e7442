/*
 * Opens the scouting dialog for a target, by direct call or on SET_UP_SPY; both ways end in
 * openFightSpyView, which passes the target's address.
 */
#include "package/wars/scouting/FightController.h"

#include "core/GameMode.h"
#include "core/events/WorldEvents.h"
#include "core/managers/UIManager.h"
#include "package/wars/scouting/view/FightSpyView.h"

namespace corvanth {

void FightController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::SET_UP_SPY, &FightController::onSetUpSpy);
}

void FightController::openFightSpyView(const SceneBaseVo& target) const {
    Game->UI.openUI<FightSpyView>(nullptr, &target);
}

}  // namespace corvanth
