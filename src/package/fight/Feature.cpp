// Scouting.
#include "core/FeatureRegistry.h"
#include "package/fight/FightController.h"
#include "package/fight/view/FightSpyView.h"

namespace corvanth {

// Enters the controller and the one screen of scouting; no link leads to it.
void fightFeature(FeatureRegistry& game) {
    game.controller<FightController>();
    game.screens<FightSpyView>();
}

}  // namespace corvanth
