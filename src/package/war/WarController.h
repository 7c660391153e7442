// The alliance's wars, as far as the world map needs them.
#pragma once

#include "core/events/MailEvents.h"
#include "core/events/WarEvents.h"
#include "core/managers/OwnedTimer.h"
#include "core/mvc/BaseController.h"
#include "package/war/model/BattleBanner.h"
#include "package/war/model/WarModel.h"

namespace corvanth {

class SceneBaseVo;

class WarController : public ControllerOf<WarModel> {
public:
    void openLaunchTeamView(SceneBaseVo& target) const;  // unless the player leads a rally against it already
    int getTeamTroopArmyNum() const { return getModel().getResidueArmyNum(); }
    void updateWarNum(int wars) {
        getModel().warNum = wars;
        fireGlobalEvent(Event::UPDATE_GUILD_WAR_REDDOC);
    }

    void gameStartCallback() override {
        BaseController::gameStartCallback();
        noteLoginTime();
    }
    void reconnect() override { noteLoginTime(); }
    void backLogin() override { _reportTimer.stop(); }

    // The banner of a new report (WarBanner.cpp)
    void openBattleResultView(const BattleBanner& banner) const;
    void openBannerReport(int kind, int id);

protected:
    void addAllGlobalEventHandler() override {
        addGlobalEventHandler(Event::UpdateNewMailFight, &WarController::onUpdateNewMailFight);
    }

private:
    void noteLoginTime();
    void onUpdateNewMailFight(const MailChange& added);

    OwnedTimer _reportTimer;
};

}  // namespace corvanth
