// The game posing as a phone, with the local server's web services beside it.
#pragma once

#include "core/managers/Timer.h"
#include "core/play/LocalServer.h"
#include "core/sdk/Sdk.h"
#include "core/sdk/StandInPlatform.h"
#include "server/web/WebServices.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {

// Runs the game and its web services in one test: the constructor points the settings at the
// services, and serve() lets a timer of the game poll them, so they answer while the game runs.
// Setting isWebStalled leaves requests without an answer.
class PhoneGame : public PlayedGame {
protected:
    PhoneGame() {
        game->Settings.PoseAs = "android";
        useWebServicesAt(game->Settings, web.address());
        serve();
    }

    void serve() {
        game->Timer.setTimer(0, [this] {
            if (!isWebStalled) web.http().poll();
        });
    }
    void untilServerShows() {
        until([&] { return isOpen("BulletinView") && shows("LoginView", "wt_server"); });
        run(0.5f);
        tap("BulletinView", "btn_close");
    }
    void start() {
        tap("LoginView", "btn_start");
        until([&] { return isOpen("MainUIBottomView") && !isOpen("LoadingView"); });
    }
    // Throws std::bad_cast if the bridge is another one, instead of handing out a wrong object.
    StandInPlatform& phone() { return dynamic_cast<StandInPlatform&>(*game->Sdk.bridge()); }
    bool traced(std::string_view words) { return game->logDebugMsg.find(words) != std::string::npos; }

    bool isWebStalled = false;
    TemporaryFolder webFolder;
    // Must stay below webFolder, whose path it is built with.
    WebServices web{server, {.folder = webFolder.path()}};
};

}  // namespace corvanth
