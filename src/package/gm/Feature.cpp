// The developers' commands.
#include "core/FeatureRegistry.h"
#include "package/gm/GMController.h"

namespace corvanth {

void gmFeature(FeatureRegistry& game) { game.controller<GMController>(); }

}  // namespace corvanth
