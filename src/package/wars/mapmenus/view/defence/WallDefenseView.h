// The wall: how much it still bears, its repair, and the fire.
#pragma once

#include <optional>

#include "core/events/ArmyEvents.h"
#include "package/land/building/widgets/BuildPanelView.h"
#include "package/wars/mapmenus/model/WallState.h"

namespace corvanth {

// Declares the building panel for the wall, laid out by ui/wallDefence.ui. It holds an optional
// WallInfo beside a WallState, and has separate steps to draw the look, the durability and the
// fire.
class WallDefenseView : public BuildPanelView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/wallDefence.ui";
    void active();
    void deactive() override;
    void catchUp() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void load();
    void refresh();
    void showLook(bool isBroken);
    void showDurability();
    void showFire();
    void tick();

    void onWallInfo(const WallInfo& info);
    void onWallChange();
    void onFireOut();

    // Empty from construction until a WallInfo is stored, so test it before reading.
    std::optional<WallInfo> _info;
    WallState _wall;
    unsigned _timer = 0;
};

}  // namespace corvanth
