// The things that the server keeps for the player.
#include "core/FeatureRegistry.h"
#include "package/miniprogram/MiniProgramController.h"

namespace corvanth {

void miniprogramFeature(FeatureRegistry& game) { game.controller<MiniProgramController>(); }

}  // namespace corvanth
