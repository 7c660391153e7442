// Which of the two scenes shows.
#include "core/FeatureRegistry.h"
#include "package/land/scene/SceneController.h"

namespace corvanth {

void sceneFeature(FeatureRegistry& game) { game.controller<SceneController>({.id = 6, .protocol = {"WorldProtocol"}}); }

}  // namespace corvanth
