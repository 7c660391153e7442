// The loading screens.
#include "core/FeatureRegistry.h"
#include "package/common/loading/LoadingController.h"
#include "package/common/loading/view/LoadingView.h"

namespace corvanth {
namespace {

constexpr ScreenKind LOADING{.style = UIStyle::MODAL, .order = UI_ORDER_MAX, .disableCache = true, .audio = 0};

}  // namespace

void loadingFeature(FeatureRegistry& game) {
    game.controller<LoadingController>({.id = 4});
    game.screens<LoadingView>(LOADING);
}

}  // namespace corvanth
