// The scenes.
#include "core/FeatureRegistry.h"
#include "package/scene/SceneController.h"
#include "package/scene/view/MainCityUIView.h"

namespace corvanth {

// Registers the scene controller and MainCityUIView, which it opens for a tapped building.
void sceneFeature(FeatureRegistry& game) {
    game.controller<SceneController>();
    game.screens<MainCityUIView>();
}

}  // namespace corvanth
