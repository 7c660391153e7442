// The player's formations, and the war flag's overview of his troops.
#pragma once

#include "core/mvc/BaseController.h"
#include "package/wars/warflag/model/WarFlagModel.h"

namespace corvanth {

class WarFlagController : public ControllerOf<WarFlagModel> {
public:
    void init() override;

    int getTeamNum() const;                  // that his VIP level lets him use
    void reqGetFormation(int number) const;  // for one beyond those, offers the level that gives more
    void reqSaveFormation(const CS_SAVE_FORMATION& formation);

    void openArmyDetail() const;
    void openSetTeamerView(int number) const;

protected:
    void addAllGlobalEventHandler() override;
    void registerSocketHandler() override;

private:
    void onSCGetFormation(const SC_GET_FORMATION& msg);
    void onSCSaveFormation(const SC_SAVE_FORMATION& msg);
    void onEnterGameScene();
    void onVipUpdate();
    void fetchUsable();
};

}  // namespace corvanth
