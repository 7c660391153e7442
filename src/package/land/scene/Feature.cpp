// Which of the two scenes shows.
#include "core/FeatureRegistry.h"
#include "package/land/scene/SceneController.h"

namespace corvanth {

void sceneFeature(FeatureRegistry& game) { game.controller<SceneController>(); }

}  // namespace corvanth
