// The mini map.
#include "core/FeatureRegistry.h"
#include "package/wars/map/MapController.h"
#include "package/wars/map/view/MapView.h"

namespace corvanth {

// Registers the controller under id 28 and the map's screen under CITY_PANEL.
void mapFeature(FeatureRegistry& game) {
    game.controller<MapController>({.id = 28});
    game.screens<MapView>(CITY_PANEL);
}

}  // namespace corvanth
