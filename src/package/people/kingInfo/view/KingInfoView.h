// The own monarch, and the ways to all that is his.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class KingInfoView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/king_info.ui";
    void active();
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void showEnergyTip();
    void bindSetting(Name button, std::function<void()> action);
};

}  // namespace corvanth
