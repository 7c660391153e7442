/*
 * Shows a page that the player can only close.
 */
#include "package/wars/mapmenus/view/places/FamousCityTipView.h"

namespace corvanth {

void FamousCityTipView::bindAllEvents() { bindClick("btn_close", &FamousCityTipView::closeUI); }

}  // namespace corvanth
