// The rebellion: sends the player out against monsters, or to his items that call a boss.
#pragma once

#include "package/top/activity/view/ActivityTopMasterView.h"

namespace corvanth {

class ActivityArmyRebellionView : public ActivityTopMasterView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/armyRebellion.ui";

    void active(const ActivityPage& page);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void onActivityUpdate() override {}

private:
    void showCost();
};

}  // namespace corvanth
