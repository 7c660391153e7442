// What is built of the heroes.
#include "core/FeatureRegistry.h"
#include "package/hero/HeroController.h"

namespace corvanth {

void heroFeature(FeatureRegistry& game) { game.controller<HeroController>(); }

}  // namespace corvanth
