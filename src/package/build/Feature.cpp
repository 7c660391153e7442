// What is built of the city's buildings.
#include "core/FeatureRegistry.h"
#include "package/build/BuildController.h"
#include "package/build/view/BuildCreateView.h"
#include "package/build/view/BuildDesTipView.h"
#include "package/build/view/BuildDetailView.h"
#include "package/build/view/BuildLevUpView.h"
#include "package/build/view/BuildMoveView.h"
#include "package/build/view/BuildSpeedupView.h"
#include "package/build/view/BuildView.h"

namespace corvanth {

// Enters the building controller and the seven screens for creating, viewing, upgrading, moving
// and speeding up buildings in the registry. Each screen type listed needs its header included
// above, and no links are added here.
void buildFeature(FeatureRegistry& game) {
    game.controller<BuildController>();
    game.screens<BuildCreateView, BuildDesTipView, BuildDetailView, BuildLevUpView, BuildMoveView, BuildSpeedupView,
                 BuildView>();
}

}  // namespace corvanth
