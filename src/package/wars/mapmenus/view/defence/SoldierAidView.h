// The allies' troops that stand in the player's city; one of them at a time shows its heroes and soldiers.
#pragma once

#include <vector>

#include "core/viewmaster/FullScreenViewMaster.h"
#include "protocol/Protocol.h"

namespace corvanth {

class SoldierAidView : public FullScreenViewMaster {
public:
    static constexpr std::string_view UI_FILENAME = "ui/soldier_aid.ui";

    void active();

protected:
    void bindAllEvents() override;
    void addAllGlobalEventHandler() override;
    void initUI() override;

private:
    void refresh();
    void showRow(Cell row, const Id64& id);

    std::vector<Id64> _rows;  // newcomers go to the end
    Id64 _expanded;
};

}  // namespace corvanth
