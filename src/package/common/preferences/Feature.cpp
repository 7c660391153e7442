// The things that the server keeps for the player.
#include "core/FeatureRegistry.h"
#include "package/common/preferences/MiniProgramController.h"

namespace corvanth {

void preferencesFeature(FeatureRegistry& game) {
    game.controller<MiniProgramController>({.id = 30, .protocol = {"MiniProgramProtocol"}});
}

}  // namespace corvanth
