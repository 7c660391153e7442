// The war flag: where the player's army is, in the city and on the march.
#pragma once

#include "core/viewmaster/FullScreenViewMaster.h"

namespace corvanth {

class WarFlagView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/warflag_armyinfo.ui";

    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void refresh();
    void showMarches();
    void showFigures();
};

}  // namespace corvanth
