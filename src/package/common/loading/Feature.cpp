// The loading screens.
#include "core/FeatureRegistry.h"
#include "package/common/loading/LoadingController.h"
#include "package/common/loading/view/LoadingView.h"

namespace corvanth {

void loadingFeature(FeatureRegistry& game) {
    game.controller<LoadingController>();
    game.screens<LoadingView>();
}

}  // namespace corvanth
