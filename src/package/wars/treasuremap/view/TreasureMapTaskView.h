// A treasure map: its floor, and either the button that starts it or its task with the time that is left.
#pragma once

#include "package/wars/treasuremap/view/TreasureItemView.h"

namespace corvanth {

class TreasureMapTaskView : public TreasureItemView {
public:
    static constexpr std::string_view UI_FILENAME = "ui/treasureMapTask.ui";

    void active(const ItemVo& map);
    void catchUp() override;
    void deactive() override;

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;

private:
    void refresh();
    void showFloors();
    void showTask();
    void showTimeLeft();
    void showTimeGathered();
    void onGo();

    std::int64_t _toldAt = 0;  // when the server last said how long the troop has gathered
};

}  // namespace corvanth
