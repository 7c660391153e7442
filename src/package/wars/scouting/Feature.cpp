// Scouting.
#include "core/FeatureRegistry.h"
#include "package/wars/scouting/FightController.h"
#include "package/wars/scouting/view/FightSpyView.h"

namespace corvanth {

// Registers the controller that opens the scouting dialog, and the dialog itself as a DIALOG
// screen.
void scoutingFeature(FeatureRegistry& game) {
    game.controller<FightController>({.id = 20});
    game.screens<FightSpyView>(DIALOG);
}

}  // namespace corvanth
