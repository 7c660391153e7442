// Items, and the way to follow a go-to link.
#include "core/FeatureRegistry.h"
#include "package/common/items/PropsController.h"

namespace corvanth {

void itemsFeature(FeatureRegistry& game) { game.controller<PropsController>({.id = 11}); }

}  // namespace corvanth
