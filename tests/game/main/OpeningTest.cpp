// What belongs to one opening of a screen ends with it: late calls, listeners and questions.
#include "core/managers/OwnedTimer.h"
#include "core/managers/UIManager.h"
#include "package/common/global/GlobalController.h"
#include "package/common/global/model/KingData.h"
#include "package/common/tips/TipsController.h"
#include "package/common/tips/view/TipsRemindMessageView.h"
#include "package/goods/shop/ShopController.h"
#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

// Checks that timers, listeners and questions begun in one opening of a screen neither outlive it
// nor reach the next. TrialView writes a word into a shared log whenever one of its callbacks
// runs. OpeningTest opens it, sets events off and compares the log, whose words and their order
// tell which callbacks were still alive.
constexpr EventName<> RECORD_CHANGE{"RECORD_CHANGE"}, NEWS{"NEWS"};

struct TrialView : BaseView {
    static constexpr std::string_view UI_FILENAME = "";
    void active(std::string* log, bool fails = false) {
        said = log;
        if (fails) throw std::runtime_error("half filled");
    }
    void addAllGlobalEventHandler() override { addGlobalEventHandler(NEWS, &TrialView::onNews); }
    void onNews() { *said += "news "; }
    void onRecord() { *said += "record "; }
    std::function<void()> say(const char* word) {
        // Holds the log and the word but not the view, so a callback that wrongly survives still
        // shows up in the log instead of reaching into a closed screen.
        return [log = said, word] { *log += word; };
    }
    void beginAll(EventDispatcher& record) {
        nextFrame(say("frame "));
        after(0.5f, say("later "));
        watch(record, RECORD_CHANGE, &TrialView::onRecord);
    }
    using BaseView::confirm, BaseView::confirmCoins;
    std::string* said = nullptr;
};

struct OpeningTest : TestGame {
    static FeatureRegistry features() {
        FeatureRegistry registry = builtFeatures();
        registry.screens<TrialView>(PANEL);
        return registry;
    }
    OpeningTest() : TestGame(features()) {
        game->initController<GlobalController>();
        game->initController<TipsController>();
        game->initController<ShopController>();
    }
    TrialView& open() { return *game->UI.openUI<TrialView>(nullptr, &said); }
    template <class Box = TipsMessageView>
    void agree() {
        ASSERT_NE(game->UI.getOpenUI<Box>(), nullptr);
        // Waits out the time of a double tap, within which the button would not yet agree. The
        // answer arrives a little after the tap, so callers run on before they look.
        run(nx::WidgetManager::DOUBLE_TAP);
        tap(game->UI.getOpenUI<Box>()->get("btn_ok"));
    }
    // The events are heard at once and the timers after that, hence "record news frame later ".
    // The 1.2 seconds outlast the 0.5 of the later call, and the log is emptied for the next
    // check.
    std::string heard() {
        record.dispatchEvent(RECORD_CHANGE);
        fireGlobalEvent(NEWS);
        run(1.2f);
        return std::exchange(said, {});
    }
    EventDispatcher record;
    std::string said;
};

TEST_F(OpeningTest, LateCallsAndListenersEndWithIt) {
    open().beginAll(record);
    EXPECT_EQ(heard(), "record news frame later ");
    open().beginAll(record);
    // Opened again without being closed: what the first opening began is dropped, and news is
    // heard once, not twice.
    open();
    EXPECT_EQ(heard(), "news ");
    TrialView& view = open();
    view.beginAll(record);
    view.closeUI();
    // Nothing may start on a screen that is already closed, either.
    view.beginAll(record);
    EXPECT_EQ(heard(), "");
}

TEST_F(OpeningTest, AQuestionGoesWithItsScreen) {
    TrialView* view = &open();
    view->confirm("?", view->say("yes "));
    agree();
    run(0.2f);
    EXPECT_EQ(std::exchange(said, {}), "yes ");

    view->confirm("?", view->say("too late "));
    agree();
    view->closeUI();  // before the answer arrives
    view = &open();
    view->confirm("?", view->say("never "));
    view->closeUI();
    run(0.2f);
    EXPECT_EQ(said, "");
    EXPECT_FALSE(game->UI.getIsOpenUI("TipsMessageView"));
}

// A price of 0 asks nothing. At 100, the 10 coins leave 90 to be found, just the gold at hand, so
// each round answers two boxes. The second round closes the screen before the last answer arrives,
// and "paid " stays single.
TEST_F(OpeningTest, APriceIsConfirmedThenMissingCoinsAreOfferedInGold) {
    kingData().coin = 10;
    kingData().gold = 90;
    TrialView& view = open();
    view.confirmCoins("key", 0, "?", view.say("free "));
    for (const bool staysOpen : {true, false}) {
        view.confirmCoins("key", 100, "?", view.say("paid "));
        agree();
        run(0.2f);
        agree<TipsRemindMessageView>();
        if (!staysOpen) view.closeUI();
        run(0.2f);
    }
    EXPECT_EQ(said, "free paid ");
}

TEST_F(OpeningTest, AScreenThatFailsToOpenIsClosed) {
    // The second round fails on a screen already open, which must then be closed too.
    for (const bool wasOpen : {false, true}) {
        if (wasOpen) open();
        EXPECT_EQ(game->UI.openUI<TrialView>(nullptr, &said, true), nullptr);
        EXPECT_FALSE(game->UI.getIsOpenUI("TrialView"));
        EXPECT_NE(std::exchange(errors, {}).find("half filled"), std::string::npos);
    }
}

TEST_F(OpeningTest, AnOwnedTimerEndsWithItsHandleAndWithItsNextStart) {
    OwnedTimer kept;
    kept.every(0.1f, [this] { said += "replaced "; });
    // Takes over the handle before the first 0.1 seconds are up, so "replaced " is never written.
    // Inside its own callback the timer already counts as stopped.
    kept.after(0.2f, [&] { said += kept.isRunning() ? "still running" : "once"; });
    OwnedTimer().every(0.1f, [this] { said += "dropped "; });
    run(1);
    EXPECT_EQ(said, "once");
}

}  // namespace
}  // namespace corvanth
