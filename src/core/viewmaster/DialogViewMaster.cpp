#include "core/viewmaster/DialogViewMaster.h"

#include "platform/widget/Widgets.h"

namespace corvanth {

void DialogViewMaster::bindAllEvents() {
    BaseView::bindAllEvents();
    bindClick("btn_close", &DialogViewMaster::closeUI);
}

void DialogViewMaster::setTitle(std::string_view text) { widget<nx::Label>("lab_title").setText(text); }

void DialogViewMaster::setPanelHeight(float height) {
    nx::Widget& panel = widget("img_bg");
    panel.setHeight(height);
    widget("wt_title").setY(panel.getPosition().y + height / 2);
}

}  // namespace corvanth
