// The player's formations, as far as the march setup needs them.
#pragma once

#include "core/mvc/BaseController.h"
#include "package/warflag/model/WarFlagModel.h"

namespace corvanth {

class WarFlagController : public ControllerOf<WarFlagModel> {
public:
    int getTeamNum() const;                  // that his VIP level lets him use
    void reqGetFormation(int number) const;  // for one beyond those, offers the level that gives more
    void openSetTeamerView(int number) const;

protected:
    void registerSocketHandler() override { listen(&WarFlagController::updateFormation); }

private:
    void updateFormation(const SC_GET_FORMATION& msg);
};

}  // namespace corvanth
