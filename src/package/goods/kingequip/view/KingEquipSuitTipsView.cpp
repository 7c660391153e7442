/*
 * Lists the suit lines the model gives for no particular piece, with a close button.
 */
#include "package/goods/kingequip/view/KingEquipSuitTipsView.h"

#include "package/goods/kingequip/view/EquipWidgets.h"

namespace corvanth {

void KingEquipSuitTipsView::active() {
    bindClick("btn_close", &KingEquipSuitTipsView::closeUI);
    showSuitLines(*this, equipment().getSuitAttrList(), "");
}

}  // namespace corvanth
