// PlayedGame: the session, and the time of game and server.
#include <cstdlib>
#include <fstream>
#include <limits>

#include "core/GameInit.h"
#include "core/net/Network.h"
#include "package/common/global/model/KingData.h"
#include "package/top/login/LoginController.h"
#include "platform/device/Clock.h"
#include "platform/gfx/Picture.h"
#include "platform/gfx/Renderer.h"
#include "protocol/Catalogue.h"
#include "protocol/ConnectProtocol.h"
#include "protocol/SysProtocol.h"
#include "tests/game/played/PlayedGameParts.h"
#include "tests/game/played/WidgetTree.h"
#include "tests/support/Patience.h"
#include "tests/support/Pictures.h"
#include "tests/support/WildMessages.h"

namespace corvanth {
namespace {

// until() plays this many frames before it turns to its Patience, and even then only while the
// slow line has nothing under way.
constexpr int UNHURRIED_FRAMES = 600;  // after that many, what is awaited must be another thread's work

// A test that asks for a window of its own keeps it, and leaves no pictures among those of another.
nx::Engine::Options fromEnvironment(nx::Engine::Options options) {
    // The preset goes through the game's own Config, which turns it into a width and a height.
    if (const char* preset = std::getenv("CORVANTH_WINDOW")) {
        Config config;
        config.curGLViewSizeIndex = preset;
        const GLViewData& window = config.getCurGLViewData();
        const nx::Size asked{static_cast<float>(window.width), static_cast<float>(window.height)};
        // A frame that is neither the default nor the asked size was chosen by the test. Returning
        // here also skips the switch to OFFSCREEN below.
        if (options.frame != nx::Engine::Options().frame && options.frame != asked) return options;
        options.frame = asked;
    }
    // Any one of the three is enough; otherwise the display given in the options stands.
    if (pictureFolder() || ScreenTimes::file() || findsPainting()) options.display = nx::Engine::Display::OFFSCREEN;
    return options;
}

// The message limit is lifted even for settings that bring a log of their own. Without one, lines
// with "failed" or "sent away" become errors of the test run and other lines are dropped.
ServerSettings forTests(ServerSettings settings) {
    settings.mostMessages = std::numeric_limits<int>::max();  // echoes come as fast as the machine plays frames
    if (settings.log) return settings;
    settings.log = [](std::string_view text) {
        const bool failed = text.find("failed") != text.npos || text.find("sent away") != text.npos;
        if (failed) nx::logEvent(nx::LogLevel::LL_ERROR, "server: " + std::string(text));
    };
    return settings;
}

// Given to exchange() as its condition, it lets the exchange run until nothing more can arrive
// now.
bool never() { return false; }

// Reads the source file up to the line, so that a message can quote the waiting code itself. If
// the file cannot be opened, the quote is empty and file name and number remain.
std::string lineAt(const std::source_location& where) {
    std::ifstream file(where.file_name());
    std::string line;
    for (unsigned number = 0; number < where.line(); ++number) std::getline(file, line);
    // On a blank line find_first_not_of() gives npos, and substr(npos) would throw. The smaller
    // value, the line's size, gives an empty text instead.
    return std::string(where.file_name()) + ":" + std::to_string(where.line()) + ": " +
           line.substr(std::min(line.find_first_not_of(' '), line.size()));
}

}  // namespace

// The options are settled before TestGame is constructed from them. The server exists by the time
// the body runs, so its port can go into the first entry of the game's server list, where the
// login finds it.
PlayedGame::PlayedGame(nx::Engine::Options options, ServerSettings settings)
    : TestGame(builtFeatures(), fromEnvironment(std::move(options))),
      server(forTests(std::move(settings))),
      _parts(std::make_unique<Parts>()) {
    picturesMustExist = true;
    engine->widgets().setHitBorder(HIT_BORDER);
    if (findsPainting()) engine->pictures().addSource(flatLand(), true);
    addFeatures(server);
    keepDate();
    game->Settings.SvrList.front().port = server.port();
    game->Network.observer = [this](PacketID id, std::string_view payload) { onMessage(id, payload); };
    addGlobalEventHandler(Event::EnterGameScene, &PlayedGame::onEntry);
    addGlobalEventHandler(Event::GAME_START, &PlayedGame::onGameStart);
    addGlobalEventHandler(Event::UI_OPEN, &PlayedGame::onScreenOpen);
    addGlobalEventHandler(Event::TIPS_SHOWN, &PlayedGame::onToast);
}

// The observer captures this object and reaches into _parts, so it has to go before the members
// do.
PlayedGame::~PlayedGame() {
    stopListening();
    game->Network.observer = {};
}

// Does nothing once the login has started up, so enterGame() can call it each time. The controller
// may not exist yet, which is why findCtrl() is asked before ctrl().
void PlayedGame::startGame() {
    const auto isStartedUp = [] { return findCtrl<LoginController>() && ctrl<LoginController>().isStartedUp(); };
    if (isStartedUp()) return;
    game->showLogo();
    until([&] { return isStartedUp() && !isOpen("LoadingView"); });
    run(0.1f);
}

void PlayedGame::enterGame(const std::string& account) {
    _parts->isEntering = true;
    startGame();
    // This comes before the login, so that the answers to the login are thinned out and mixed too.
    if (std::getenv("CORVANTH_PLAIN")) plainServer();
    auto& login = model<LoginModel>();
    login.setServerId(login.getRecommondServerVo()->sid);
    login.user_name = account;
    ctrl<LoginController>().doConnect();
    untilGameStart();
    run(3);  // the loading screen, and the camera's way into the city
    settle();
    _parts->isEntering = false;
}

// Waits for both sides: the game shows its login and the server has noticed that the player is
// gone. player() throws if no game was started before.
void PlayedGame::leaveGame() {
    ctrl<LoginController>().doBackLogin();
    until([&] { return isOpen("LoginView") && !player().isOnline(); });
    run(0.1f);
    engine->step(0);  // the textures of the city go only with a frame that is drawn without it
}

// The count of entries is taken before the line drops, so only an entry after the drop ends the
// wait. With two entries so far, the third is awaited. What `meanwhile` does happens before
// another frame is played.
void PlayedGame::dropLine(const std::function<void()>& meanwhile) {
    _parts->entriesAwaited = entries;
    player().dropLine();
    if (meanwhile) meanwhile();
    untilGameStart();
    until([&] { return !isOpen("LoadingView"); });
    run(0.1f);
}

// Compares counts instead of waiting for an event, so an entry that came before this call still
// counts. Remembering the new count keeps the next wait from ending on the same entry.
void PlayedGame::untilGameStart() {
    until([&] { return entries > _parts->entriesAwaited; });
    _parts->entriesAwaited = entries;
    hear();
}

OtherPlayer& PlayedGame::join(const std::string& name) {
    return _parts->others.emplace_back(server, name, [this] { hear(); });
}

// Looks the player up anew on each call, by the id that onGameStart() noted.
Player& PlayedGame::player() {
    if (Player* own = server.world().findPlayer(_parts->playerId)) return *own;
    throw std::runtime_error("the game has not been entered");
}

// The answer is recognised by the count of SC_GM_COMMAND messages, since an older answer may lie
// there from an earlier command. No answer and an unknown command both throw, so a misspelt
// command cannot pass unnoticed.
std::string PlayedGame::gm(const std::string& command) {
    const std::size_t before = messages.count<SC_GM_COMMAND>();
    game->Network.sendMsg(CS_GM_COMMAND{command});
    run(0.05f);
    settle();
    if (messages.count<SC_GM_COMMAND>() == before) throw std::runtime_error("no answer to " + command);
    std::string reply = messages.last<SC_GM_COMMAND>().result;
    if (reply.starts_with("没有这个命令")) throw std::runtime_error(reply);
    game->UI.closeUI("TipsOneMessageView");  // it shows the reply, and would hold up what the test is about
    _parts->toast.clear();
    return reply;
}

// First hears what is still to come over the line as it was; the new delay holds for what is sent
// from here on.
void PlayedGame::slowLine(float there, float back) {
    hear();
    _parts->line.delay(there, back);
}

void PlayedGame::plainServer() {
    hear();
    _parts->line.makePlain(static_cast<std::uint64_t>(chanceSeed()));
}

// Plays frames until the slow line is empty, because its messages fall due by frames. Without a
// slow line only hear() has an effect. The limit of 6000 frames is 100 seconds at 60 a second.
void PlayedGame::settle() {
    constexpr int LONGEST = 100 * 60;  // frames
    hear();
    for (int frames = 0; _parts->line.isBusy(); ++frames) {
        if (frames > LONGEST) throw std::runtime_error("game and server never stop talking");
        frame();
        exchange(never);
    }
}

// All that has arrived by now.
void PlayedGame::hear() {
    // Timing restarts here, so what the test did before is not charged to the next screen. Setting
    // hasAsked forces at least one echo, which also brings in what the server said unasked.
    _parts->times.restart();
    _parts->hasAsked = true;
    exchange(never);
}

// Rounds up to whole frames. With zero or less no frame is played, but what has arrived is still
// heard.
void PlayedGame::run(float seconds) {
    hear();
    for (; seconds > 0; seconds -= FRAME) {
        frame();
        exchange(never);
    }
}

// What was said before the jump is heard first. Then the engine's clock and the server jump by the
// same amount, and a little more than a second is played in frames.
void PlayedGame::pass(double seconds) {
    hear();
    engine->clock().advance(seconds);
    server.advance(seconds);
    run(1 + 2 * FRAME);
}

// The condition goes into exchange() as well, which stops at the message that fulfils it and
// leaves the rest for later. The check after it is needed because exchange() also returns when
// nothing more can arrive.
void PlayedGame::until(const std::function<bool()>& done, const std::source_location& where) {
    _parts->hasAsked = true;
    Patience patience;
    for (int frames = 0;; ++frames) {
        exchange(done);
        if (done()) return;
        if (frames > UNHURRIED_FRAMES && !_parts->line.isBusy() && !patience.goesOn())
            throw std::runtime_error("waited in vain at " + lineAt(where) + "\n" + situation());
        frame();
    }
}

// The order matters: the server works first, then the clock takes its date, and the game steps
// with both up to date. The slow line counts the frame after the step, so what becomes due with it
// is delivered by the next exchange(). The closing restart() keeps the checks before it out of the
// next measurement.
void PlayedGame::frame() {
    ScreenTimes& times = _parts->times;
    times.leaveOut([this] { server.poll(); });
    keepDate();
    // Loading screens stay while the last frame that was drawn lacks pictures.
    const bool isDrawn = ScreenTimes::file() || engine->renderer().isUnfinished();
    isDrawn ? engine->step(FRAME) : engine->stepUnseen(FRAME);
    times.frameEnded();
    times.leaveOut([this] { engine->pictures().finishLoading(); });  // or the painters' pace would decide what happens
    _parts->line.passFrame();
    _parts->sinceGesture += FRAME;
    checkRestingScreens();
    times.restart();
}

// The server answers in order. So once it has echoed a harmless request, all before that is answered too.
void PlayedGame::exchange(const std::function<bool()>& enough) {
    // Each round either waits for a connection, delivers one message of the slow line, or sends an
    // echo and listens until it is back. It ends when `enough` holds or when nothing is asked,
    // heard or due.
    Parts& p = *_parts;
    Network& network = game->Network;
    while (!enough()) {
        if (network.isConnecting()) {
            listen([&] { return !network.isConnecting(); });
            continue;
        }
        // An echo makes sense only on a connection to this test's own server.
        const bool canAsk = network.isConnected() && model<LoginModel>().getPort() == server.port();
        if (!canAsk || (!p.hasAsked && !p.line.hasNews())) {
            // Without a connection no echo will mark the end of the answers, so what was heard so
            // far is passed on as it is.
            if (!canAsk) p.line.allIsHeard();
            const SlowLine::Arrived arrived = p.line.moveOn();
            if (arrived == SlowLine::Arrived::NOTHING) return;
            // Only now has the delayed request reached the server, so the next round has to ask
            // for an echo behind it.
            p.hasAsked |= arrived == SlowLine::Arrived::REQUEST;
            continue;
        }
        ++p.echoesOwed;
        network.sendMsg(CS_CHECK_VERSION{});
        // Cleared after sending, because onMessage() takes a message of the game for a question,
        // and the echo request is one. Cleared before listening, because handling the answers may
        // ask something new.
        p.hasAsked = false;
        listen([&] { return p.echoesOwed == 0 || !network.isConnected() || enough(); });
        // Listening may end early with an echo still out. Then the next exchange() sends another,
        // owes two, and is not done until both are back.
        p.hasAsked |= p.echoesOwed > 0;
    }
}

// Turns server and network in alternation without playing a frame, so delays of the slow line do
// not run down here. The waiting and the server's work are left out of the screen times.
void PlayedGame::listen(const std::function<bool()>& enough) {
    for (Patience patience; !enough(); game->Network.update()) {
        _parts->times.leaveOut([&] {
            patience.wait("the server");
            server.poll();
        });
        keepDate();
    }
}

// Holds the game's clock at the time of the server's world, so that both agree on the date.
void PlayedGame::keepDate() { engine->clock().hold(server.world().clock.seconds()); }

void PlayedGame::onEntry(const GameEntry&) { ++entries; }

void PlayedGame::onGameStart() {
    ++gameStarts;
    const Id64 named = kingData().kingId;
    if (server.world().findPlayer(named)) _parts->playerId = named;  // wild messages may name nobody
}

void PlayedGame::onToast(const std::string& markup) { _parts->toast = withoutMarkup(markup); }

void PlayedGame::onMessage(PacketID id, std::string_view payload) {
    Parts& p = *_parts;
    if (id == SC_CONNECT::ID) p.echoesOwed = 0;  // they went with the connection before
    // The count is lowered only while something is owed, so an echo nobody waits for cannot make
    // it negative. When the last one is back, all answers before it have been heard.
    if (id == SC_CHECK_VERSION::ID && p.echoesOwed > 0 && --p.echoesOwed == 0) p.line.allIsHeard();
    const MessageInfo* message = findMessage(id);
    // On a slow line the request has not reached the server yet; there exchange() sets the flag
    // when moveOn() reports its arrival.
    if (message && !message->fromServer() && !p.line.isInUse()) p.hasAsked = true;
    messages.add(id, payload);
}

}  // namespace corvanth
