// The task window: the main tasks on one tab, those of the day on the other.
#pragma once

#include "core/viewmaster/FullScreenTabViewMaster.h"

namespace corvanth {

class TaskView : public FullScreenTabViewMaster {
protected:
    std::vector<TabData> getTabList() override;
    std::string getTitle() override;
    float getTabPositionY() override { return -BANNER_HEIGHT; }
    void addAllGlobalEventHandler() override;

private:
    static constexpr float BANNER_HEIGHT = 130;

    void onTaskChange() { showRed(); }
};

}  // namespace corvanth
