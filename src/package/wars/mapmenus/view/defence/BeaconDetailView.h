// A march on its way to the player, with as much of its troops as the watchtower sees.
#pragma once

#include "package/wars/mapmenus/view/defence/BeaconTroopDialog.h"

namespace corvanth {

class BeaconDetailView : public BeaconTroopDialog {
public:
    static constexpr std::string_view UI_FILENAME = "ui/beacon_troop_info.ui";

    void active(Id64 march);

private:
    void showTroops(const BeaconVo& troop);
    void showSciences(const BeaconVo& troop);
    void showSkills(const BeaconVo& troop);
};

}  // namespace corvanth
