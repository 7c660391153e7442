// The storehouse.
#include "core/FeatureRegistry.h"
#include "package/storehouse/StoreHouseController.h"
#include "package/storehouse/view/StoreHouseContentView.h"
#include "package/storehouse/view/StoreHouseView.h"

namespace corvanth {

// Both screens are named as types, so a further one needs its header above and its place in this
// list.
void storehouseFeature(FeatureRegistry& game) {
    game.controller<StoreHouseController>();
    game.screens<StoreHouseView, StoreHouseContentView>();
}

}  // namespace corvanth
