// What is built of research.
#include "core/FeatureRegistry.h"
#include "package/science/ScienceController.h"

namespace corvanth {

void scienceFeature(FeatureRegistry& game) { game.controller<ScienceController>(); }

}  // namespace corvanth
