// The timed buffs.
#include "core/FeatureRegistry.h"
#include "package/goods/buff/BuffController.h"
#include "package/goods/buff/view/BuffView.h"

namespace corvanth {

void buffFeature(FeatureRegistry& game) {
    game.controller<BuffController>({.id = 24, .protocol = {"BuffProtocol"}});
    game.screens<BuffView>(PANEL);
}

}  // namespace corvanth
