// The server's notices, running across the top of the screen: one lane for events, one for the system.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/mvc/BaseView.h"

namespace corvanth {

struct RunningMsg;

class MainUIRunningView : public BaseView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/mainui_running.ui";
    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    static constexpr int LANES = 2;

    Cell laneOf(int lane) const;
    bool isRunning(int lane) const { return laneOf(lane).root().isVisible(); }
    void place();
    void onRunningMsg(const RunningMsg& notice);
    void showNext(int lane);
    void closeLane(int lane);

    std::array<std::vector<std::string>, LANES> _waiting;  // the newest is last, and comes first
};

}  // namespace corvanth
