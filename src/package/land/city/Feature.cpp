// The picture of the player's city.
#include "core/FeatureRegistry.h"
#include "package/land/city/view/MainCityUIView.h"

namespace corvanth {

void cityFeature(FeatureRegistry& game) { game.screens<MainCityUIView>(); }

}  // namespace corvanth
