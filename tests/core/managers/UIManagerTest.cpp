/*
 * Opens, raises and closes small recording screens through the UI manager and compares what they
 * and a global listener wrote down. The registry built for the fixture decides how each kind of
 * screen closes, whether it is kept and in which range of orders it lies; panels, dialogs and
 * forms count in one common range, with questions above them. A closed screen counts as closed at
 * once, but the tests let frames pass before they look for its destruction.
 */
#include "core/managers/UIManager.h"

#include <string>

#include "core/events/PlayerEvents.h"
#include "core/events/SessionEvents.h"
#include "core/managers/Timer.h"
#include "core/mvc/BaseView.h"
#include "core/mvc/TipsMessage.h"
#include "package/common/tips/view/TipsMessageView.h"
#include "platform/scene/Touch.h"
#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

// Global because the screens are destroyed while a test still needs their notes; the fixture
// empties it for each test.
std::string heard;

// Writes down what happens to it.
template <int N>
struct Recorder : BaseView {
    static constexpr std::string_view UI_FILENAME = "ui/test.ui";
    // Just the first letter is written, so the three Build screens all leave ~B.
    ~Recorder() override { heard += "~" + std::string(1, getName()[0]) + " "; }
    void active(int value = 0) {
        heard += "open" + std::to_string(value) + " ";
        // An interval of 0 counts frames, which shows whether the timers of a screen still run.
        setTimer(0, [this] { ++ticks; });
        // A negative argument makes the screen close while openUI is still at work; openUI then
        // returns null.
        if (value < 0) closeUI();
    }
    void deactive() override {
        heard += "close ";
        BaseView::deactive();
    }
    void addAllGlobalEventHandler() override { addGlobalEventHandler(Event::UPDATE_COIN, &Recorder::onCoin); }
    void onCoin() { heard += "coin "; }
    int ticks = 0;
};

struct BuildDetailView : Recorder<0> {};   // a panel
struct BuildCreateView : Recorder<1> {};   // another
struct BuildSpeedupView : Recorder<2> {};  // a dialog that a tap beside it closes
struct KingRenameView : Recorder<3> {};    // one that only its buttons close
struct LoadingView : Recorder<4> {};       // kept for reuse
struct MainUIMoneyBarView : Recorder<5> {};
struct CityMenuView : Recorder<6> {};  // kept for reuse
struct LoginView : Recorder<7> {};

// Hears openings and closings from outside the screens, so that a screen raised again can be told
// from one newly opened.
struct Ear : EventListener {
    Ear() {
        addGlobalEventHandler(Event::UI_OPEN, &Ear::onOpen);
        addGlobalEventHandler(Event::UI_CLOSE, &Ear::onClose);
    }
    void onOpen(const ScreenEvent& screen) { said += "+" + std::string(screen.name) + " "; }
    void onClose(const ScreenEvent& screen) { said += "-" + std::string(screen.name) + " "; }
    std::string said;
};

struct UIManagerTest : TestGame {
    // Static because it is called for the base constructor's argument, before the fixture's own
    // members exist.
    static FeatureRegistry features() {
        FeatureRegistry registry;
        // With disableCache set, a closed screen is kept and the next opening gives back the same
        // object.
        constexpr ScreenKind KEPT{.disableCache = true, .audio = 0};
        registry.screens<BuildDetailView, BuildCreateView, LoginView>(PANEL);
        registry.screens<BuildSpeedupView>(DIALOG);
        registry.screens<KingRenameView>(FORM);
        registry.screens<LoadingView, CityMenuView>(KEPT);
        registry.screens<MainUIMoneyBarView>({.order = UI_ORDER_MONEY_BAR, .disableCache = true, .audio = 0});
        registry.screens<TipsMessageView>(QUESTION);
        registry.beginWith<LoginView>();
        return registry;
    }
    UIManagerTest() : TestGame(features()) {
        heard.clear();
        layouts["ui/test.ui"] = "<UI><Button name='btn' text='好'/></UI>";
    }
    UIManager& ui = game->UI;
};

TEST_F(UIManagerTest, OpensByClassAndByNameAndDestroysAfterClosing) {
    Ear ear;
    auto* view = ui.openUI<BuildSpeedupView>(nullptr, 3);
    ASSERT_NE(view, nullptr);
    EXPECT_EQ(ui.openUI("BuildSpeedupView", nullptr, ScreenArgs(4)), view);  // shows already: raised and opened anew
    run(0.1f);
    EXPECT_GT(view->ticks, 0);
    fireGlobalEvent(Event::UPDATE_COIN, {});
    ui.closeUI<BuildSpeedupView>();
    // Closing what is closed already must do nothing: one close is heard and one UI_CLOSE event.
    ui.closeUI<BuildSpeedupView>();
    EXPECT_FALSE(ui.getIsOpenUI("BuildSpeedupView"));
    run(0.1f);
    EXPECT_EQ(heard, "open3 close open4 coin close ~B ");
    EXPECT_EQ(ear.said, "+BuildSpeedupView -BuildSpeedupView ");

    EXPECT_EQ(ui.openUI("NoSuchView"), nullptr);
    claimError("ui is not exists UIDefine :NoSuchView");
}

TEST_F(UIManagerTest, OrdersCountUpUntilAllOfABaseHaveClosed) {
    BaseView* first = ui.openUI<BuildSpeedupView>();
    BaseView* second = ui.openUI<KingRenameView>();
    EXPECT_EQ(first->getOrder(), 2001);
    EXPECT_EQ(second->getOrder(), 2002);
    // Raising takes the next number, 2003, instead of swapping with 2002.
    ui.openUI<BuildSpeedupView>();
    EXPECT_EQ(first->getOrder(), 2003);
    EXPECT_EQ(ui.openUI<BuildSpeedupView>(nullptr, -1), nullptr);  // closes itself as it is opened anew
    // Empties the range, so the next opening counts from 2001 again instead of going on from
    // there.
    ui.closeAllDialogOpenUI();
    EXPECT_EQ(ui.openUI<KingRenameView>()->getOrder(), 2001);
}

TEST_F(UIManagerTest, OrdersStayWithinTheirBaseHoweverLongAScreenStaysOpen) {
    BaseView* bar = ui.openUI<MainUIMoneyBarView>();
    BaseView* lower = ui.openUI<BuildDetailView>();
    BaseView* upper = ui.openUI<BuildCreateView>();
    run(0.1f);
    // The open panels keep the count from restarting. At one number per opening, 200 rounds would
    // pass the limit of 100 above the base, so open screens must be renumbered with their sequence
    // kept.
    for (int i = 0; i < 200; ++i) {
        ASSERT_GT(ui.openUI<BuildSpeedupView>()->getOrder(), upper->getOrder());
        ui.closeUI<BuildSpeedupView>();
    }
    EXPECT_LT(ui.openUI<BuildSpeedupView>()->getOrder(), UI_ORDER_DIALOG + 100);
    EXPECT_LT(lower->getOrder(), upper->getOrder());
    EXPECT_EQ(bar->getOrder(), upper->getOrder() + 1);
}

TEST_F(UIManagerTest, TheMoneyBarStaysAboveTheNewestPanel) {
    BaseView* bar = ui.openUI<MainUIMoneyBarView>();
    BaseView* first = ui.openUI<BuildDetailView>();
    // The bar is looked at some frames after an opening, but right after a closing.
    run(0.1f);
    EXPECT_EQ(bar->getOrder(), first->getOrder() + 1);
    BaseView* second = ui.openUI<BuildCreateView>();
    run(0.1f);
    EXPECT_EQ(bar->getOrder(), second->getOrder() + 1);
    ui.closeUI<BuildCreateView>();
    EXPECT_EQ(bar->getOrder(), first->getOrder() + 1);
    ui.closeUI<BuildDetailView>();
    // Without a panel to follow, the bar returns to the order it was registered with.
    EXPECT_EQ(bar->getOrder(), UI_ORDER_MONEY_BAR);
}

TEST_F(UIManagerTest, AKeptScreenComesBackWithItsListenersButNeitherHearsNorTicksMeanwhile) {
    // The pointer stays usable after closing because this screen is kept; that of a panel would
    // not.
    auto* view = ui.openUI<CityMenuView>();
    ui.closeUI<CityMenuView>();
    run(0.1f);
    heard.clear();
    const int ticks = view->ticks;
    fireGlobalEvent(Event::UPDATE_COIN, {});
    run(0.1f);
    EXPECT_EQ(heard, "");
    EXPECT_EQ(view->ticks, ticks);
    EXPECT_FALSE(view->getUI().isRunning());

    auto* panel = ui.openUI<BuildDetailView>();
    EXPECT_EQ(ui.openUI<CityMenuView>(panel), view);  // now inside another screen
    fireGlobalEvent(Event::UPDATE_COIN, {});
    // Two coins for two open screens: had the kept one added its handlers a second time on
    // reopening, there would be three.
    EXPECT_EQ(heard, "open0 open0 coin coin ");
    EXPECT_EQ(view->getParent(), panel);
    heard.clear();
    ui.closeUI<BuildDetailView>();
    run(0.1f);
    EXPECT_EQ(heard, "close close ~B ");  // the kept one survives its parent
    EXPECT_EQ(ui.openUI<CityMenuView>(), view);
    EXPECT_TRUE(view->getUI().isRunning());
}

TEST_F(UIManagerTest, ChildrenCloseFirstAndClearingDestroysEverything) {
    Ear ear;
    auto* parent = ui.openUI<BuildDetailView>();
    ui.openUI<BuildSpeedupView>(parent);
    ui.openUI<LoadingView>();
    // Closed but kept, so clearing has to destroy it too, yet without a second UI_CLOSE for it.
    ui.closeUI<LoadingView>();
    ear.said.clear();
    heard.clear();
    ui.clearAllUI();
    run(0.1f);
    EXPECT_EQ(ear.said, "-BuildSpeedupView -BuildDetailView ");
    EXPECT_EQ(heard, "close close ~B ~B ~L ");
    EXPECT_EQ(ui.openUI<KingRenameView>()->getOrder(), 2001);
}

TEST_F(UIManagerTest, TheBackKeyAndTapsBesideCloseWhatMayGo) {
    ui.openUI<BuildDetailView>();
    ui.openUI<BuildSpeedupView>();
    engine->tap({5, 5});
    EXPECT_FALSE(ui.getIsOpenUI("BuildSpeedupView"));
    ui.openUI<KingRenameView>();
    engine->tap({5, 5});
    EXPECT_TRUE(ui.isTopingUI("KingRenameView"));
    engine->key(nx::Key::BACK);
    EXPECT_FALSE(ui.getIsOpenUI("KingRenameView"));

    // A question that must be answered withstands the tap, the back key and closeAllDialogOpenUI,
    // while the panel beneath it is gone afterwards.
    openTipsMessage({.msg = "断线", .mustAnswer = true});
    engine->tap({5, 5});
    engine->key(nx::Key::BACK);
    ui.closeAllDialogOpenUI();
    EXPECT_EQ(ui.getOpenUI<TipsMessageView>()->getText("rlab1_message"), "断线");
    EXPECT_FALSE(ui.getIsOpenUI("BuildDetailView"));
    ui.closeUI<TipsMessageView>();

    engine->key(nx::Key::BACK);  // nothing left: asks to quit
    EXPECT_EQ(ui.getOpenUI<TipsMessageView>()->getText("rlab1_message"), "您是否需要离开游戏？");
    run(0.6f);
    // Takes the quit question away, so closeLastOpenUI finds nothing to close and returns false.
    engine->tap({5, 5});
    EXPECT_FALSE(ui.closeLastOpenUI());

    ui.openUI<LoginView>();
    // The key does not close the login screen but asks to quit, as if nothing were open.
    engine->key(nx::Key::BACK);
    EXPECT_TRUE(ui.getIsOpenUI("LoginView"));
    EXPECT_TRUE(ui.getIsOpenUI("TipsMessageView"));
}

TEST_F(UIManagerTest, TheBackKeyClosesWhatLiesInFront) {
    ui.openUI<BuildDetailView>();
    ui.openUI<KingRenameView>();
    // Raising changes which screen the key closes first; by time of first opening it would have
    // been the form.
    ui.openUI<BuildDetailView>();  // raised
    engine->key(nx::Key::BACK);
    EXPECT_FALSE(ui.getIsOpenUI("BuildDetailView"));
    EXPECT_TRUE(ui.isTopingUI("KingRenameView"));

    openTipsMessage({.msg = "问"});
    // Opened last, yet the key takes the question first: what lies in front decides, not the time
    // of opening.
    ui.openUI<BuildCreateView>();  // below the question
    engine->key(nx::Key::BACK);
    EXPECT_FALSE(ui.getIsOpenUI("TipsMessageView"));
    EXPECT_TRUE(ui.isTopingUI("BuildCreateView"));
}

}  // namespace
}  // namespace corvanth
