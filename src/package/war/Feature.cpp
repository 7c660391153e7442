// What is built of the alliance's wars.
#include "core/FeatureRegistry.h"
#include "package/war/WarController.h"

namespace corvanth {

void warFeature(FeatureRegistry& game) { game.controller<WarController>(); }

}  // namespace corvanth
