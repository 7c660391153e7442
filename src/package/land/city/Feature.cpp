// The picture of the player's city.
#include "core/FeatureRegistry.h"
#include "package/land/city/view/MainCityUIView.h"
#include "package/land/scene/SceneController.h"

namespace corvanth {
namespace {

// Buttons around a building.
constexpr ScreenKind MENU{.style = UIStyle::NONE, .order = UI_ORDER_SCENE_UI, .disableCache = true, .audio = 0};

}  // namespace

void cityFeature(FeatureRegistry& game) {
    game.partOf<SceneController>();
    game.screens<MainCityUIView>(MENU);
}

}  // namespace corvanth
