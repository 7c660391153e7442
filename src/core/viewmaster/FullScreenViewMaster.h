// The frame of a full-screen panel: title and close button below the money bar, over a background. Its layout names
// ui/fullScreenViewMasterUI.ui as master.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

class FullScreenViewMaster : public BaseView {
protected:
    void bindAllEvents() override;
    void initUI() override;
    virtual void setFramSize() {}  // for a panel that arranges itself by the screen's size

    // Pictures by name.
    void setTitle(std::string_view name);  // "" hides the band behind it too
    void setTitleDes(std::string_view name);
    void setTitleDesHeight(float height);  // stretches the banner: the design height is its own
    void setPanelBg(std::string_view name);
};

}  // namespace corvanth
