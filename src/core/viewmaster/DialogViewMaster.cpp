/*
 * Binds a dialog's close button and, when the panel's height changes, moves the title to the
 * panel's y plus half the new height.
 */
#include "core/viewmaster/DialogViewMaster.h"

#include "platform/widget/Widgets.h"

namespace corvanth {

void DialogViewMaster::bindAllEvents() {
    BaseView::bindAllEvents();
    bindClick("btn_close", &DialogViewMaster::closeUI);
}

void DialogViewMaster::setTitle(std::string_view text) { setText("lab_title", text); }

void DialogViewMaster::setPanelHeight(float height) {
    nx::Widget& panel = get("img_bg");
    panel.setHeight(height);
    get("wt_title").setY(panel.getPosition().y + height / 2);
}

}  // namespace corvanth
