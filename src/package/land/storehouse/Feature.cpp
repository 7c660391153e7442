// The storehouse.
#include "core/FeatureRegistry.h"
#include "package/land/storehouse/StoreHouseController.h"
#include "package/land/storehouse/view/StoreHouseContentView.h"
#include "package/land/storehouse/view/StoreHouseView.h"

namespace corvanth {

void storehouseFeature(FeatureRegistry& game) {
    game.controller<StoreHouseController>();
    game.screens<StoreHouseView, StoreHouseContentView>();
}

}  // namespace corvanth
