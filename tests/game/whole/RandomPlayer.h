// A played game whose player does anything, in a world with lords. The same CORVANTH_SEED gives the same play;
// CORVANTH_TRACE=1 prints each move, for finding what has led to a crash.
#pragma once

#include <deque>
#include <optional>
#include <set>

#include "tests/game/scene/PlayedWorldMap.h"
#include "tests/game/whole/Curiosity.h"
#include "tests/game/whole/Happenings.h"

namespace corvanth {

class RandomPlayer : public PlayedWorldMap {
protected:
    static constexpr const char *MAIN_ACCOUNT = "tester", *OTHER_ACCOUNT = "another";

    struct Message {
        PacketID id;
        std::string payload;
    };

    explicit RandomPlayer(const std::string& saveFile = {}, nx::Engine::Options options = {});

    void beginAs(Standing standing);
    Player& own();           // of the account, whatever the game believes
    void playOn(int steps);  // an error fails the test, with the moves that came before it
    void step();
    bool returnToMainScreen();
    void logIn(const char* account = nullptr);  // afresh, from anywhere; without one as the same player
    std::vector<nx::WidgetRef> reachableWidgets();
    std::string_view topDialog() const;  // the one that the back key would close

    // The game notices nothing until `meanwhile` is over. Returns when it is back.
    void outage(const std::function<void()>& meanwhile);
    void skipUnseen(double seconds);  // the date, without a frame
    void repeatARequest();            // one of his, as if it had been on its way

    void note(const std::string& move);
    std::string latestMoves() const;
    void reportErrors();
    void reportScreens() const;
    const Curiosity& curiosity() const { return _curiosity; }
    virtual void onHeard(const Message&) {}

    Random random;
    std::set<std::string_view> opened;
    int lostAnswers = 400;  // in ten thousand moves: the line drops once the server has the move's request
    bool changesAccount = true;

private:
    struct Option {
        Curiosity::Move move;
        std::function<void()> make;
    };
    using Options = std::vector<Option>;

    void onOpen(const ScreenEvent& screen);
    void expectAnswers();
    void onMessage(PacketID id, std::string_view payload);

    bool isOnScreen(nx::Vec2 pixels) const;
    bool isReachable(nx::Widget& widget);
    bool isAtMainScreen();
    bool followGuide();
    void tryToLeave(bool byKey);

    void explore();
    void offerWidgets(Options& options);
    void offerCity(Options& options);
    void offerItems(Options& options);
    void offerMap(Options& options);
    void tapPlot(int land);
    void tapMap(Point point);
    void touch(nx::Widget& widget);
    void holdAt(nx::Vec2 pixels);
    nx::Vec2 anywhere();
    void disturb();
    void moveOtherFinger();
    void liftOtherFinger();

    Curiosity _curiosity;
    std::string _account = MAIN_ACCOUNT;
    std::vector<TilePos> _landmarks;
    std::deque<std::string> _latest;
    std::deque<Message> _requests;
    bool _losesAnswer = false;
    std::optional<nx::Vec2> _otherFinger;  // where it lies
    std::set<std::string> _reported;
};

}  // namespace corvanth
