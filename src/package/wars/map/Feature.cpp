// The mini map.
#include "core/FeatureRegistry.h"
#include "package/wars/map/MapController.h"
#include "package/wars/map/view/MapView.h"

namespace corvanth {

void mapFeature(FeatureRegistry& game) {
    game.controller<MapController>();
    game.screens<MapView>();
}

}  // namespace corvanth
