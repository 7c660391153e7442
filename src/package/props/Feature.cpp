// What is built of the items.
#include "core/FeatureRegistry.h"
#include "package/props/PropsController.h"

namespace corvanth {

void propsFeature(FeatureRegistry& game) { game.controller<PropsController>(); }

}  // namespace corvanth
