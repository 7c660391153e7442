// What is built of the player's soldiers.
#include "core/FeatureRegistry.h"
#include "package/army/ArmyController.h"

namespace corvanth {

void armyFeature(FeatureRegistry& game) { game.controller<ArmyController>(); }

}  // namespace corvanth
