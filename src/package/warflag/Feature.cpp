// What is built of the formations.
#include "core/FeatureRegistry.h"
#include "package/warflag/WarFlagController.h"

namespace corvanth {

void warflagFeature(FeatureRegistry& game) { game.controller<WarFlagController>(); }

}  // namespace corvanth
