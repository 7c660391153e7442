// What is built of the bag.
#include "core/FeatureRegistry.h"
#include "package/bag/BagBatchUseItemTips.h"
#include "package/bag/BagController.h"

namespace corvanth {

void bagFeature(FeatureRegistry& game) {
    game.controller<BagController>();
    game.screens<BagBatchUseItemTips>();
}

}  // namespace corvanth
