// The alliance's wars and rallies: their screens and the server's replies. The scene's and the alliance's controllers
// carry the requests.
#pragma once

#include "core/events/GuildEvents.h"
#include "core/events/MailEvents.h"
#include "core/events/WarEvents.h"
#include "core/managers/OwnedTimer.h"
#include "core/mvc/BaseController.h"
#include "package/wars/war/model/BattleBanner.h"
#include "package/wars/war/model/WarModel.h"

namespace corvanth {

class SceneBaseVo;

class WarController : public ControllerOf<WarModel> {
public:
    void openLaunchTeamView(SceneBaseVo& target) const;  // unless the player leads a rally against it already
    void openTeamInfoView(const TeamDataVo& rally) const;
    void openWarView() const;
    void openWantedView() const;
    void openWantedDetailView(const WantedDetail& detail) const;

    int getTeamTroopArmyNum() const { return getModel().getResidueArmyNum(); }
    void updateWarNum(int wars);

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
        addGlobalEventHandler(Event::GuildQuitSuccess, &WarController::onGuildQuit);
    }
    void registerSocketHandler() override;  // WarReplies.cpp

private:
    void noteLoginTime();
    void onGuildQuit();
    void onUpdateNewMailFight(const MailChange& added);

    OwnedTimer _reportTimer;
};

}  // namespace corvanth
