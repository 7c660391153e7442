// What is built of the alliance's wars.
#include "core/FeatureRegistry.h"
#include "package/war/WarController.h"
#include "package/war/view/BattleResultView.h"
#include "package/war/view/TeamLaunchView.h"

namespace corvanth {

void warFeature(FeatureRegistry& game) {
    game.controller<WarController>();
    game.screens<BattleResultView, TeamLaunchView>();
}

}  // namespace corvanth
