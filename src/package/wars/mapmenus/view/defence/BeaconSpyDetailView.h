// A scout on his way to the player.
#pragma once

#include "package/wars/mapmenus/view/defence/BeaconTroopDialog.h"

namespace corvanth {

class BeaconSpyDetailView : public BeaconTroopDialog {
public:
    static constexpr std::string_view UI_FILENAME = "ui/beaconSpyInfo.ui";

    void active(Id64 march) { showTroop(march); }
};

}  // namespace corvanth
