// The developers' commands and editors.
#include "core/FeatureRegistry.h"
#include "package/top/gm/GMController.h"
#include "package/top/gm/view/GMView.h"
#include "package/top/gm/view/editors/EditView.h"
#include "package/top/gm/view/editors/MainUIBuildPosView.h"
#include "package/top/gm/view/editors/MainUIMoveEffView.h"
#include "package/top/gm/view/editors/MainUISceneEffectSetView.h"

namespace corvanth {

// The controller is registered under the fixed id 12. GMView goes in as a FORM and the four
// editors as OVERLAY, so another editor of that kind belongs in the last call.
void gmFeature(FeatureRegistry& game) {
    game.controller<GMController>({.id = 12});
    game.screens<GMView>(FORM);
    game.screens<MainUIBuildPosView, MainUISceneEffectSetView, MainUIMoveEffView, EditView>(OVERLAY);
}

}  // namespace corvanth
