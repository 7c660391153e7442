// The timed buffs.
#include "core/FeatureRegistry.h"
#include "package/buff/BuffController.h"
#include "package/buff/view/BuffView.h"

namespace corvanth {

// Enters the buff controller and its one screen in the registry; no links.
void buffFeature(FeatureRegistry& game) {
    game.controller<BuffController>();
    game.screens<BuffView>();
}

}  // namespace corvanth
