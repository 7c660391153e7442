// The developers' commands and editors.
#include "core/FeatureRegistry.h"
#include "package/gm/GMController.h"
#include "package/gm/view/GMView.h"
#include "package/gm/view/editors/EditView.h"
#include "package/gm/view/editors/MainUIBuildPosView.h"
#include "package/gm/view/editors/MainUIMoveEffView.h"
#include "package/gm/view/editors/MainUISceneEffectSetView.h"

namespace corvanth {

// The controller is registered without options, and GMController declares no socket handlers, so
// its onSC methods wait for another class to call them. The screens name no kind either.
void gmFeature(FeatureRegistry& game) {
    game.controller<GMController>();
    game.screens<GMView, MainUIBuildPosView, MainUISceneEffectSetView, MainUIMoveEffView, EditView>();
}

}  // namespace corvanth
