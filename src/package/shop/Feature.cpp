// What is built of the shops.
#include "core/FeatureRegistry.h"
#include "package/shop/ShopController.h"

namespace corvanth {

void shopFeature(FeatureRegistry& game) { game.controller<ShopController>(); }

}  // namespace corvanth
