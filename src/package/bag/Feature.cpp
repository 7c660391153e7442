// What is built of the bag.
#include "core/FeatureRegistry.h"
#include "package/bag/BagController.h"
#include "package/bag/view/BagBatchUseItemTips.h"

namespace corvanth {

void bagFeature(FeatureRegistry& game) {
    game.controller<BagController>();
    game.screens<BagBatchUseItemTips>();
}

}  // namespace corvanth
