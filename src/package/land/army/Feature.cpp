// The player's soldiers.
#include "config/defines/BuildDefine.h"
#include "core/FeatureRegistry.h"
#include "package/land/army/ArmyController.h"
#include "package/land/army/view/ArmyDelDialogView.h"
#include "package/land/army/view/ArmyDetailView.h"
#include "package/land/army/view/ArmyUpgradeView.h"
#include "package/land/army/view/ArmyView.h"

namespace corvanth {

void armyFeature(FeatureRegistry& game) {
    game.controller<ArmyController>({.id = 13});
    game.screens<ArmyDelDialogView, ArmyDetailView, ArmyUpgradeView>(DIALOG);
    game.screens<ArmyView>(PANEL);
    // Both build options lead to the same training screen, so one callback is registered under
    // each of the two types. It captures nothing and looks the controller up when it is called, so
    // it holds no reference of its own.
    for (const int trains : {BUILD_OPT_TYPE::Train, BUILD_OPT_TYPE::Build})
        game.buildOption(trains, [](CityBuildBaseVo& building) { ctrl<ArmyController>().openView(building); });
}

}  // namespace corvanth
