// The watchtower: a page of those who come to attack, and one of those who come to help.
#pragma once

#include <vector>

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class BeaconVo;

class BeaconTroopView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/beaconInfo.ui";

    void active(int page);

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void refresh();
    void showPage(Name list, const std::vector<BeaconVo*>& troops);
    void showRow(Cell row, const BeaconVo& troop);
};

}  // namespace corvanth
