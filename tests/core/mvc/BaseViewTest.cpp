/*
 * Runs screens made from a small bag layout inside a test game and drives them with touches, keys
 * and passing frames. The tests follow clicks in list cells, a panel that is laid over its page
 * and taken away again, buttons under a finger, what is still heard after a screen closes, and the
 * way of an error to the upload hook. Animations and removals need time, so a run of a fraction of
 * a second often comes before the state is read.
 */
#include "core/mvc/BaseView.h"

#include <thread>

#include "config/Sounds.h"
#include "core/managers/Audio.h"
#include "core/managers/UIManager.h"
#include "platform/ProtectedCall.h"
#include "platform/widget/ListView.h"
#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

struct BagView : BaseView {
    static constexpr std::string_view UI_FILENAME = "ui/bag.ui";
    void bindAllEvents() override { bindClick("btn_more", &BagView::onMore); }
    void active() { showList("lst", std::vector{0, 1}, &BagView::showRow); }
    // Runs each time a cell is filled, so bindClick has to replace the former handler. The row is
    // copied because the click comes after this call has returned.
    void showRow(Cell c, int row) {
        c.bindClick("btn_use", [this, row] { said += std::to_string(row); });
    }
    void onMore() {
        showPropPanel(get("panel"), {.keepOnClick = keep, .onHide = [this] { said += "hidden "; }});
    }
    using BaseView::hidePropPanel;
    bool keep = false;
    std::string said;
};

// A second class with the same behaviour, because screens are registered by class and the back key
// test needs two open at once.
struct BagTabView : BagView {};

struct BaseViewTest : TestGame {
    static FeatureRegistry features() {
        FeatureRegistry registry;
        registry.screens<BagView, BagTabView>(PANEL);
        return registry;
    }
    BaseViewTest() : TestGame(features()) {
        layouts["ui/bag.ui"] = R"(<UI>
            <ListView name='lst' at='top' height='300'>
              <Widget name='cell' template='true' width='fill' height='80'><Button name='btn_use' text='用'/></Widget>
            </ListView>
            <Button name='btn_more' at='bottom' text='更多'/>
            <EditBox name='box' at='center' width='300'/>
            <Panel name='panel' at='center' width='200' height='100' visible='false'/>
          </UI>)";
        // The layout has to be in place first, since opening loads it. The pointer is good until a
        // test closes the page.
        bag = game->UI.openUI<BagView>();
    }
    BagView* bag;
};

TEST_F(BaseViewTest, ARefilledCellAnswersOnceForWhatItShowsNow) {
    auto& list = bag->get<nx::ListView>("lst");
    // Each refresh fills the cells anew. Were handlers added instead of replaced, the tap would
    // log 1 several times.
    for (int i = 0; i < 3; ++i) list.refreshVisible();
    tap(*list.getItem(1)->find("btn_use"));
    EXPECT_EQ(bag->said, "1");
    EXPECT_THROW(bag->get("no such widget"), std::runtime_error);
}

TEST_F(BaseViewTest, APropPanelLiesOverEverythingUntilATapBesideIt) {
    nx::Widget& panel = bag->get("panel");
    // Taken before the panel is shown, to prove that lying on top does not shift it on the screen.
    const nx::Vec2 place = panel.getScreenPosition();
    tap(bag->get("btn_more"));
    run(0.1f);
    EXPECT_TRUE(panel.isVisible());
    EXPECT_EQ(panel.getScreenPosition(), place);
    tap(panel);
    EXPECT_TRUE(panel.isVisible());
    tap(bag->get("btn_more"));  // covered: counts as a tap beside
    run(0.1f);
    EXPECT_FALSE(panel.isVisible());
    EXPECT_EQ(bag->said, "hidden ");
    EXPECT_EQ(panel.getScreenPosition(), place);
    // The widget PropPanel must be gone as well, not just hidden.
    EXPECT_EQ(bag->getUI().find("PropPanel"), nullptr);

    bag->keep = true;
    tap(bag->get("btn_more"));
    run(0.3f);
    // With keepOnClick set, a tap beside the panel leaves it open; hidePropPanel then hides it
    // without waiting for a frame.
    engine->tap({5, 5});
    EXPECT_TRUE(panel.isVisible());
    bag->hidePropPanel();
    EXPECT_FALSE(panel.isVisible());
}

TEST_F(BaseViewTest, TheBackKeyClosesAPropPanelBeforeItsPage) {
    // The whole list is built before the first pass, so the tab page is already open inside the
    // bag when the bag's own panel meets the key. Each press must take just the panel and leave
    // the pages.
    for (BagView* in : {bag, static_cast<BagView*>(game->UI.openUI<BagTabView>(bag))}) {
        SCOPED_TRACE(in->getName());
        in->onMore();
        engine->key(nx::Key::BACK);
        run(0.1f);
        EXPECT_FALSE(in->get("panel").isVisible());
        EXPECT_EQ(in->said, "hidden ");
        ASSERT_TRUE(bag->isShow());
    }
    // With no panel left, one press closes the bag although a page is open inside it.
    engine->key(nx::Key::BACK);
    EXPECT_FALSE(game->UI.getIsOpenUI<BagView>());
}

TEST_F(BaseViewTest, ButtonsShrinkUnderTheFingerAndBounceBack) {
    nx::Widget &plain = bag->get("btn_more"), &still = *bag->get<nx::ListView>("lst").getItem(0)->find("btn_use");
    // Set on a button that exists already, so the switch has to work after loading.
    still.setParam("scale_disabled", "true");
    for (nx::Widget* button : {&plain, &still}) {
        const nx::Vec2 at = button->toWorld({button->getWidth() / 2, button->getHeight() / 2});
        engine->touch(nx::TouchPhase::BEGAN, {{0, at}});
        // Time for the shrinking to end: 0.9 is the final scale, not a stage on the way.
        run(0.2f);
        EXPECT_FLOAT_EQ(button->getScaleX(), button == &plain ? 0.9f : 1);
        engine->touch(nx::TouchPhase::ENDED, {{0, at}});
        run(0.4f);
        EXPECT_FLOAT_EQ(button->getScaleX(), 1);
    }
}

// Whatever it is made of: the kit names a sound for it, be it silence.
TEST_F(BaseViewTest, WhatNamesASoundShrinksAndClicksLikeAButton) {
    layouts["ui/buttons.ui"] = R"(<UI><Column at="center" size="600 900">
        <Stack name="plain" size="80"/> <KingButton name="column"/> <CloseButton name="picture"/>
        <Tab/> <Stack name="silent" size="80" param-audio_id="0"/></Column></UI>)";
    const nx::WidgetRef page = engine->widgets().loadLayout("ui/buttons.ui");
    bag->getUI().addChild(page, 99);
    run(0.1f);
    // The scale under the finger and the sounds per click. An audio_id of 0 still makes a button:
    // silent shrinks but plays nothing, whereas plain names no sound and does neither.
    const struct {
        const char* name;
        float pressed;
        unsigned sounds;
    } CASES[] = {{"plain", 1, 0}, {"column", 0.9f, 1}, {"picture", 0.9f, 1}, {"btn_up", 0.9f, 1}, {"silent", 0.9f, 0}};
    for (const auto& part : CASES) {
        SCOPED_TRACE(part.name);
        nx::Widget& button = page->get(part.name);
        // The plain part gets a listener too, so having one is not what makes a widget shrink.
        button.Clicked.connect([](nx::Widget&) {});
        const nx::Vec2 at = button.toWorld({button.getWidth() / 2, button.getHeight() / 2});
        // The number that play returns grows by one with each sound, so two probes count the
        // sounds between them. A click that sounds gives before + 2 and a silent one before + 1,
        // the last step being the second probe itself.
        const auto before = game->Audio.play(Sounds::CLICK);
        engine->touch(nx::TouchPhase::BEGAN, {{0, at}});
        run(0.2f);
        EXPECT_FLOAT_EQ(button.getScaleX(), part.pressed);
        engine->touch(nx::TouchPhase::ENDED, {{0, at}});
        run(0.4f);
        EXPECT_FLOAT_EQ(button.getScaleX(), 1);
        EXPECT_EQ(game->Audio.play(Sounds::CLICK) - before, part.sounds + 1);
    }
    EXPECT_EQ(page->get("btn_up").getIntParam("audio_id"), Sounds::TAB);
}

TEST_F(BaseViewTest, AButtonThatIsDisabledUnderTheFingerDoesNotStaySmall) {
    nx::Widget& button = bag->get("btn_more");
    const nx::Vec2 at = button.toWorld({button.getWidth() / 2, button.getHeight() / 2});
    engine->touch(nx::TouchPhase::BEGAN, {{0, at}});
    run(0.2f);
    // The release now meets a disabled button, and the scale must return to 1 all the same.
    button.setEnabled(false);
    engine->touch(nx::TouchPhase::ENDED, {{0, at}});
    run(0.4f);
    EXPECT_FLOAT_EQ(button.getScaleX(), 1);
}

// Who listens to the box itself, as a picker of numbers does, may lead to the screen that is no more.
TEST_F(BaseViewTest, AScreenThatClosesHearsNothingOfTypingAndMovesButFingersOnItAreHeardToTheirEnd) {
    std::string said;
    nx::Widget& button = bag->get("btn_more");
    auto& box = bag->get<nx::EditBox>("box");
    // Worked out while the page is open, as the touches after its closing still need the place.
    const nx::Vec2 at = button.toWorld({button.getWidth() / 2, button.getHeight() / 2});
    // These listeners sit on the widgets, not on the screen, so closing has to silence them: after
    // it, moves and typing add nothing, and neither does the end of editing.
    button.TouchLeaved.connect([&](const nx::TouchEvent&) { said += "lifted"; });
    button.TouchMoved.connect([&](const nx::TouchEvent&) { said += "moved "; });
    box.TextChanged.connect([&](nx::EditBox&) { said += "typed "; });
    box.DetachWithIme.connect([&](nx::EditBox&) { said += "typed to the end "; });
    engine->touch(nx::TouchPhase::BEGAN, {{0, at}});
    box.startEditing();
    game->UI.closeUI<BagView>();
    engine->touch(nx::TouchPhase::MOVED, {{0, at + nx::Vec2{5, 0}}});
    engine->widgets().type("a");
    run(0.1f);
    EXPECT_EQ(engine->widgets().edited(), nullptr);
    // The finger went down before the closing, so its lift is still delivered and is the one word
    // in the log.
    engine->touch(nx::TouchPhase::ENDED, {{0, at}});
    EXPECT_EQ(said, "lifted");
}

TEST_F(BaseViewTest, AnErrorOfAnotherThreadIsShownByTheGameThread) {
    // A default id belongs to no thread, so the comparison also fails when no upload takes place.
    std::thread::id uploader;
    game->uploadError = [&](const std::string&) { uploader = std::this_thread::get_id(); };
    // Joined before the frames run: the error has to wait until the game thread picks it up.
    std::thread([] { nx::protectedCall([] { throw std::runtime_error("while painting"); }); }).join();
    run(0.1f);
    EXPECT_EQ(uploader, std::this_thread::get_id());
    claimError("while painting");
}

TEST_F(BaseViewTest, DevelopersSeeTheFirstErrorAndCloseIt) {
    int uploads = 0;
    game->uploadError = [&](const std::string&) { ++uploads; };
    game->Settings.Debug = true;
    // The second error causes no upload of its own, and the overlay still has to show the first.
    for (const char* what : {"first", "second"}) nx::protectedCall([what] { throw std::runtime_error(what); });
    run(0.1f);
    nx::Widget& root = engine->widgets().getRootWidget();
    nx::Widget* overlay = root.find("debugLayout");
    ASSERT_NE(overlay, nullptr);
    EXPECT_NE(overlay->find<nx::Label>("lab_report")->getText().find("first"), std::string::npos);
    claimError("first");
    claimError("second");
    EXPECT_EQ(uploads, 1);
    tap(*overlay->find("btn_close"));
    run(0.1f);
    EXPECT_EQ(root.find("debugLayout"), nullptr);
}

}  // namespace
}  // namespace corvanth
