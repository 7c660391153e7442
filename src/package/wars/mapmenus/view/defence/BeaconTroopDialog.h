// What the two details of the watchtower share: who comes from where, when he arrives, and ignoring him.
#pragma once

#include "core/mvc/BaseView.h"
#include "package/land/world/model/BeaconVo.h"

namespace corvanth {

Markup beaconCityLevel(int level);                    // also for one that the watchtower cannot see
void showBeaconLord(Cell in, const BeaconVo& troop);  // his head, name and level, and the kind of his march

class BeaconTroopDialog : public BaseView {
protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

    const BeaconVo* showTroop(Id64 march);  // nothing when it has gone; the screen has closed then
    void goTo(TilePos tile, bool select);

private:
    void showArrival();
    void onClickOk();
    void onDelete(const Id64& march);

    Id64 _march;
};

}  // namespace corvanth
