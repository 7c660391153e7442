// The storehouse.
#include "core/FeatureRegistry.h"
#include "package/land/storehouse/StoreHouseController.h"
#include "package/land/storehouse/view/StoreHouseContentView.h"
#include "package/land/storehouse/view/StoreHouseView.h"

namespace corvanth {

void storehouseFeature(FeatureRegistry& game) {
    game.controller<StoreHouseController>({.id = 19});
    game.screens<StoreHouseView>(PANEL);
    game.screens<StoreHouseContentView>(PAGE);
}

}  // namespace corvanth
