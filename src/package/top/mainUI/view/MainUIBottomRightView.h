// What stands at the bottom right in both scenes: the monarch's skills, the warning of troops that come, the fire.
#pragma once

#include "core/mvc/BaseView.h"

namespace corvanth {

struct BuffChange;

class MainUIBottomRightView : public BaseView {
public:
    void active();
    void deactive() override;

protected:
    explicit MainUIBottomRightView(Name warningButton) : _warningButton(warningButton) {}

    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void refreshTalentPropState();
    void onBeaconTroopChange();
    void onWallStateChange(const BuffChange& change);
    void refreshFireState();

    Name _warningButton;
};

}  // namespace corvanth
