// Which of the two scenes shows.
#include "core/FeatureRegistry.h"
#include "package/common/global/Homecoming.h"
#include "package/land/scene/SceneController.h"

namespace corvanth {

// The controller is looked up when beforeMove is called, not while registering; the caller's next
// step is handed on to askToMoveCity, which decides when it runs.
void sceneFeature(FeatureRegistry& game) {
    game.controller<SceneController>({.id = 6, .protocol = {"WorldProtocol"}});
    game.answers(Homecoming{
        .beforeMove = [](std::function<void()> goOn) { ctrl<SceneController>().askToMoveCity(std::move(goOn)); }});
}

}  // namespace corvanth
