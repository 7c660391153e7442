// The mini map.
#include "core/FeatureRegistry.h"
#include "package/map/MapController.h"
#include "package/map/view/MapView.h"

namespace corvanth {

// Enters the map's controller and its screen into the registry that it is given.
void mapFeature(FeatureRegistry& game) {
    game.controller<MapController>();
    game.screens<MapView>();
}

}  // namespace corvanth
