#include "package/wars/mapmenus/view/places/FamousCityTipView.h"

#include "core/mvc/FixedTexts.h"

namespace corvanth {

void FamousCityTipView::bindAllEvents() { bindClick("btn_close", &FamousCityTipView::closeUI); }

void FamousCityTipView::initUI() {
    setTexts(*this, {{"lab_title", 10333}, {"lab_heading", 10335}, {"rlab_des", 10334}});
}

}  // namespace corvanth
