// The update.
#include "core/FeatureRegistry.h"
#include "package/top/hotupdate/HotUpdateController.h"

namespace corvanth {

// Registers the update's controller under id 3, without naming any protocol.
void hotupdateFeature(FeatureRegistry& game) { game.controller<HotUpdateController>({.id = 3}); }

}  // namespace corvanth
