// The whole game against the local server, over a real socket and without a window.
//
//     struct BagTest : PlayedGame {
//         BagTest() { enterGame(); }
//     };
//     TEST_F(BagTest, WoodComesOutOfItsPack) {
//         gm("item 110101 5");
//         tap("MainUIBottomView", "btn_bag");
//         tap(row("BagView", "lv_items", "木材"), "btn_use");
//         confirm();
//         EXPECT_EQ(lastToast(), "获得木材1000");
//     }
//
// The date stands at SERVER_TIME for both sides until `pass` moves it; `run` only plays frames. Every verb returns when
// the server has answered all that it caused, so a test goes the same way on any machine.
//
// A player's line is slower than that, and another server does no more than it must. With
//
//     slowLine(0.4f);  // seconds each way, in frames
//     plainServer();   // what a request causes is told in any order, and nothing is told without need
//
// the finger no longer waits for answers: `tap`, `run` and `pass` play on while they travel. `until` waits for what the
// test expects, `settle` until nothing travels any more. `gm` and `enterGame` settle too. Both hold until they are set
// anew, through logins and dropped lines; `chanceSeed` draws the order. CORVANTH_PLAIN=1 makes the server plain in
// every test.
//
// With no line in the test, it fails on a logged error (see `claimError`), on a failure in the server, on a picture
// name without a picture, and on what played/ScreenCheck.h finds in a screen that it opens.
// CORVANTH_SAVE_FRAMES=folder saves each screen under its name; CORVANTH_WINDOW=ipai takes that window preset.
#pragma once

#include <functional>
#include <memory>
#include <source_location>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "core/events/SessionEvents.h"
#include "core/managers/UIManager.h"
#include "core/mvc/BaseView.h"
#include "platform/widget/Widgets.h"
#include "server/GameServer.h"
#include "tests/core/TestGame.h"
#include "tests/game/played/MessageLog.h"
#include "tests/game/played/OtherPlayer.h"

namespace corvanth {

class PlayedGame : public TestGame, public EventListener {
protected:
    static constexpr double SERVER_TIME = 1'800'000'000;

    explicit PlayedGame(nx::Engine::Options options = {}, ServerSettings settings = {.startTime = SERVER_TIME});
    ~PlayedGame() override;
    void TearDown() override;

    // ---- The session
    void startGame();                                       // up to the login screen
    void enterGame(const std::string& account = "tester");  // into the city, without a tap
    void leaveGame();                                       // back to the login screen
    // Returns when the game is back by itself, and has missed what happened meanwhile.
    void dropLine(const std::function<void()>& meanwhile = {});
    void untilGameStart();
    OtherPlayer& join(const std::string& name);  // a further player
    Player& player();                            // the game's own, as the server knows him
    std::string gm(const std::string& command);  // "money 5 1000"; gives the server's reply

    // ---- The line
    void slowLine(float eachWay) { slowLine(eachWay, eachWay); }
    void slowLine(float there, float back);
    void plainServer();

    // ---- Time
    void settle();              // until both sides have heard all; needed after `player()` was changed by hand
    void run(float seconds);    // frames: animations and timers
    void pass(double seconds);  // the date, on both sides; then a second of frames, so that countdowns show it
    // Frames, as many as it takes. One that waits in vain names its line.
    void until(const std::function<bool()>& done, const std::source_location& where = std::source_location::current());

    // ---- Reading. A widget is "name" or "outer/inner"; of several with one name, the one that shows.
    bool isOpen(std::string_view name);
    BaseView& screen(std::string_view name);
    template <class W = nx::Widget>
    W& widget(const nx::Widget& in, std::string_view path) {
        if (W* found = dynamic_cast<W*>(&anyWidget(in, path))) return *found;
        throw std::runtime_error(std::string(path) + " is of another kind");
    }
    template <class W = nx::Widget>
    W& widget(std::string_view in, std::string_view path) {
        return widget<W>(screen(in).getUI(), path);
    }
    bool shows(std::string_view in, std::string_view path);
    bool shows(const nx::Widget& in, std::string_view path);
    // Without markup. Of a button, a row or a panel: all texts that show in it, with blanks between.
    std::string text(const nx::Widget& of);
    std::string text(const nx::Widget& in, std::string_view path);
    std::string text(std::string_view in, std::string_view path);
    // A list's row, scrolled into sight: by number from 0, or the first that shows these words. Scrolling on ends it.
    nx::Widget& row(std::string_view in, std::string_view list, int index);
    nx::Widget& row(std::string_view in, std::string_view list, std::string_view words);
    int rowCount(std::string_view in, std::string_view list);
    std::vector<std::string> rowTexts(std::string_view in, std::string_view list);  // of all rows
    std::string question();   // of the box that asks; empty when there is none
    std::string lastToast();  // since the last touch; empty when there was none

    // ---- The finger. It waits until loading is over and screens have come in, and throws at what is hidden or
    // covered.
    void tap(const nx::Widget& target);
    void tap(const nx::Widget& in, std::string_view path);
    void tap(std::string_view in, std::string_view path);
    void tapText(std::string_view in, std::string_view words);  // a tab or a button by its caption
    void tapAt(nx::Vec2 pixels);                                // whatever lies there; y upwards
    void tapBeside();                                           // near the window's left edge
    void hold(const nx::Widget& target, float seconds, const std::function<void()>& beforeLifting = {});
    void drag(const nx::Widget& target, nx::Vec2 by, float seconds = 0.3f);  // from its middle, in design units
    void dragAt(nx::Vec2 from, nx::Vec2 to, float seconds = 0.3f);           // window pixels
    void slide(const nx::Widget& slider, float share);                       // 0 to 1
    void type(const nx::Widget& box, std::string_view words);                // in place of what it holds
    void type(std::string_view in, std::string_view box, std::string_view words);
    void confirm();  // the open question
    void decline();
    void back();  // the key

    // ---- The city
    int landOf(int buildType);
    void tapBuilding(int land);              // the camera goes there first
    void tapBuilding(int land, int option);  // and then BUILD_OPT_TYPE::... in its ring

    // Checks all that shows now and, with CORVANTH_SAVE_FRAMES, saves it as STATE-WIDTH.png.
    void look(const std::string& state);

    GameServer server;
    MessageLog messages;  // of the game: messages.count<CS_USE_ITEM>(), messages.last<SC_SYS_ERROR>()
    int entries = 0;      // into the game, after a dropped line too
    int gameStarts = 0;   // a plain server says so only after a login

private:
    struct Parts;

    nx::Widget& anyWidget(const nx::Widget& in, std::string_view path);
    nx::Vec2 reach(const nx::Widget& target);
    void finishGesture();
    BaseView* asking();
    std::string situation();  // for the message of a test that does not get on
    void answer(std::string_view button);

    void frame();
    void hear();
    void exchange(const std::function<bool()>& enough);
    void listen(const std::function<bool()>& enough);
    void keepDate();
    void watch(std::string_view name, bool save);
    void watchAllScreens();
    void checkRestingScreens();
    void saveRestingScreens();
    void untilScreensRest();
    void save(const std::string& name);

    void onEntry(const GameEntry&);
    void onGameStart();
    void onScreenOpen(const ScreenEvent& opened);
    void onToast(const std::string& markup);
    void onMessage(PacketID id, std::string_view payload);

    std::unique_ptr<Parts> _parts;
};

}  // namespace corvanth
