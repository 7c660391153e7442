// The frame of a dialog: a panel with a title and a close button. Its layout names ui/dialogViewMaster.ui as master.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class DialogViewMaster : public BaseView {
protected:
    void bindAllEvents() override;

    void setTitle(std::string_view text);
    void setPanelHeight(float height);  // the title stays on the panel's upper edge
};

}  // namespace corvanth
