// What is built of the map's menus and dialogs.
#include "core/FeatureRegistry.h"
#include "package/popup/PopupController.h"
#include "package/popup/view/HeroDefenseView.h"
#include "package/popup/view/WallDefenseView.h"
#include "package/popup/view/WarningView.h"

namespace corvanth {

void popupFeature(FeatureRegistry& game) {
    game.controller<PopupController>();
    game.screens<HeroDefenseView, WallDefenseView, WarningView>();
}

}  // namespace corvanth
