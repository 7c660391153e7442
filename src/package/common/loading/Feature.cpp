// The loading screens.
#include "core/FeatureRegistry.h"
#include "package/common/loading/LoadingController.h"
#include "package/common/loading/view/LoadingView.h"

namespace corvanth {
namespace {

// Above the guide, which begins beneath it.
constexpr ScreenKind LOADING{
    .style = UIStyle::MODAL, .order = UI_ORDER_MAX + 100, .disableCache = true, .audio = 0, .undisturbed = true};

}  // namespace

void loadingFeature(FeatureRegistry& game) {
    game.controller<LoadingController>({.id = 4});
    game.screens<LoadingView>(LOADING);
}

}  // namespace corvanth
