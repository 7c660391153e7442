// What is built of the city's buildings.
#include "core/FeatureRegistry.h"
#include "package/build/BuildController.h"

namespace corvanth {

void buildFeature(FeatureRegistry& game) { game.controller<BuildController>(); }

}  // namespace corvanth
