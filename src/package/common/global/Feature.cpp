// The player's records.
#include "core/FeatureRegistry.h"
#include "package/common/global/GlobalController.h"

namespace corvanth {

void globalFeature(FeatureRegistry& game) {
    game.controller<GlobalController>({.id = 7, .protocol = {"KingProtocol"}});
}

}  // namespace corvanth
