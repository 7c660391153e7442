// What is built of the map's menus and dialogs.
#include "core/FeatureRegistry.h"
#include "package/popup/PopupController.h"

namespace corvanth {

void popupFeature(FeatureRegistry& game) { game.controller<PopupController>(); }

}  // namespace corvanth
