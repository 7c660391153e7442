// The player's soldiers.
#include "core/FeatureRegistry.h"
#include "package/army/ArmyController.h"
#include "package/army/view/ArmyDelDialogView.h"
#include "package/army/view/ArmyDetailView.h"
#include "package/army/view/ArmyUpgradeView.h"
#include "package/army/view/ArmyView.h"

namespace corvanth {

// Enters the army controller and its four screens in the registry. No links are added, so the
// screens are opened from code.
void armyFeature(FeatureRegistry& game) {
    game.controller<ArmyController>();
    game.screens<ArmyDelDialogView, ArmyDetailView, ArmyUpgradeView, ArmyView>();
}

}  // namespace corvanth
