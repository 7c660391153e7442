// The storehouse.
#include "config/defines/BuildDefine.h"
#include "core/FeatureRegistry.h"
#include "package/land/storehouse/StoreHouseController.h"
#include "package/land/storehouse/view/StoreHouseContentView.h"
#include "package/land/storehouse/view/StoreHouseView.h"

namespace corvanth {

// StoreHouseView is a panel of its own, while StoreHouseContentView is a page, because it is shown
// inside that panel's tabs.
void storehouseFeature(FeatureRegistry& game) {
    game.controller<StoreHouseController>({.id = 19});
    game.screens<StoreHouseView>(PANEL);
    game.screens<StoreHouseContentView>(PAGE);
    // No resource is named, so the storehouse opens on wood.
    game.buildOption(BUILD_OPT_TYPE::WearhouseRes,
                     [](CityBuildBaseVo&) { ctrl<StoreHouseController>().openStoreHouseView(); });
}

}  // namespace corvanth
