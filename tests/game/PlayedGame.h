// The whole game against the local server, over a real socket and without a window. A feature's test derives from it
// and stands in the game at once:
//
//     struct BagTest : PlayedGame {
//         BagTest() { enterGame(); }
//     };
//
// `run` lets game time pass, `until` waits for the server, `server.advance` lets its world's time pass.
#pragma once

#include <chrono>
#include <functional>
#include <string>
#include <thread>

#include "core/events/SessionEvents.h"
#include "core/managers/UIManager.h"
#include "core/mvc/BaseView.h"
#include "package/login/LoginController.h"
#include "platform/widget/Widgets.h"
#include "server/GameServer.h"
#include "tests/core/TestGame.h"

namespace corvanth {

class PlayedGame : public TestGame, public EventListener {
protected:
    static constexpr double SERVER_TIME = 1'800'000'000;

    explicit PlayedGame(nx::Engine::Options options = {}, ServerSettings settings = {.startTime = SERVER_TIME})
        : TestGame(builtFeatures(), options), server(std::move(settings)) {
        addFeatures(server);
        game->Settings.SvrList.front().port = server.port();
        addGlobalEventHandler(Event::GAME_START, &PlayedGame::onGameStart);
    }
    ~PlayedGame() override { stopListening(); }

    // Up to the login screen.
    void startGame() {
        const auto isStartedUp = [] { return findCtrl<LoginController>() && ctrl<LoginController>().isStartedUp(); };
        if (isStartedUp()) return;
        game->showLogo();
        until(isStartedUp);
        run(0.1f);
    }
    // All the way, without a tap.
    void enterGame(const std::string& account = "tester") {
        startGame();
        auto& login = model<LoginModel>();
        login.setServerId(login.getRecommondServerVo()->sid);
        login.user_name = account;
        ctrl<LoginController>().doConnect();
        untilGameStart();
        run(3);  // the loading screen
    }
    void untilGameStart() {
        const int before = gameStarts;
        until([&] { return gameStarts > before; });
    }

    void run(float seconds) {  // with a server that stays awake
        for (; seconds > 0; seconds -= FRAME) {
            server.poll();
            engine->step(FRAME);
        }
    }

    // Lets client and server work until something has happened. Hardly any game time passes meanwhile.
    void until(const std::function<bool()>& done) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!done()) {
            if (std::chrono::steady_clock::now() > end) throw std::runtime_error("waited in vain; the log:\n" + errors);
            server.poll();
            engine->step(game->findController(ModuleID::Loading) ? 0.0001f : FRAME);
            std::this_thread::yield();
        }
    }

    // As the server knows the first who came.
    Player& player() { return *server.world().players().begin()->second; }
    BaseView& screen(std::string_view name) {
        if (BaseView* view = game->UI.getOpenUI(name)) return *view;
        throw std::runtime_error(std::string(name) + " is not open; the log:\n" + errors);
    }
    template <class W = nx::Widget>
    W& widget(std::string_view in, std::string_view name) {
        if (W* found = screen(in).getUI().find<W>(name)) return *found;
        throw std::runtime_error("no " + std::string(name) + " in " + std::string(in));
    }
    void tap(std::string_view in, std::string_view name) {
        TestGame::tap(widget(in, name));
        run(0.05f);
    }

    GameServer server;
    int gameStarts = 0;

private:
    void onGameStart() { ++gameStarts; }
};

}  // namespace corvanth
