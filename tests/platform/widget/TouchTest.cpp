// Who hears of a finger.
#include "Screen.h"

using namespace nx;

namespace {

class TouchTest : public Screen {
protected:
    // Writes down what a widget hears.
    void hear(Widget& widget) {
        // The listener takes `auto&` because some events pass a widget and others a touch. It
        // copies its text, as it is called long after hear() has returned.
        auto note = [this](std::string what) { return [this, what](auto&) { log += what + ' '; }; };
        const std::string& name = widget.getName();
        widget.TouchBegan.connect(note(name + ":began"));
        widget.TouchEnded.connect(note(name + ":ended"));
        widget.TouchLeaved.connect(note(name + ":leaved"));
        widget.Clicked.connect(note(name + ":clicked"));
        widget.DisabledClicked.connect(note(name + ":disabled"));
    }
    // Returns the log and empties it, so each check covers what has happened since the one before.
    std::string taken() { return std::exchange(log, {}); }
    std::string log;
};

TEST_F(TouchTest, TheTopWidgetTakesTheTouchAndTheSceneTheRest) {
    UI& ui = open("<UI><Widget name='low' size='200' at='center'/><Widget name='top' size='100' at='center'/></UI>");
    Widget& low = get(ui, "low");
    Widget& top = get(ui, "top");
    hear(low);
    hear(top);
    int scene = 0;
    auto listening = engine.listenTouches([&](TouchPhase, std::span<const Touch>) { ++scene; });
    tap(top);
    EXPECT_EQ(taken(), "top:began top:ended top:clicked ");
    EXPECT_EQ(scene, 0);

    top.setTouchThrough(true);
    tap(top);
    // With touch-through the widget beneath hears the same touch, after the upper one at each
    // phase.
    EXPECT_EQ(taken(), "top:began low:began top:ended top:clicked low:ended low:clicked ");
    low.setTouchThrough(true);
    tap(top);
    // One call for the beginning and one for the end.
    EXPECT_EQ(scene, 2);  // see-through to the ground
    taken();

    top.setTouchThrough(false);
    top.setOrder(-1);  // behind the sibling now
    low.setTouchThrough(false);
    tap(top);
    // Both take touches again, so the changed order alone decides who hears.
    EXPECT_EQ(taken(), "low:began low:ended low:clicked ");
    low.setVisible(false);
    tap(top);
    EXPECT_EQ(taken(), "top:began top:ended top:clicked ");
}

TEST_F(TouchTest, AGestureEndsOnceAndOnlyInsideWithAClick) {
    UI& ui = open("<UI><Widget name='w' size='100' at='center'/></UI>");
    Widget& widget = get(ui, "w");
    hear(widget);
    const Vec2 inside = middle(widget), outside = inside + Vec2{90, 0};
    press(inside);
    drag(inside, outside);
    lift(outside);
    // The point is 90 from the middle of a widget that reaches 50. Leaving is told once, and the
    // lift outside adds neither an end nor a click.
    EXPECT_EQ(taken(), "w:began w:leaved ");

    // A finger whose end got lost, and a widget that goes in the middle.
    press(inside);
    widget.TouchBegan.connect([&](auto&) { widget.setVisible(true); });
    // Removal under the finger counts as leaving. The later lift finds nobody and adds nothing to
    // the log.
    widget.removeFromParent(false);
    lift(inside);
    EXPECT_EQ(taken(), "w:began w:leaved ");
}

// Enabled, touchable, grey and see-through are four switches.
TEST_F(TouchTest, GreyButtonsAnswerAndDisabledOnesSaySo) {
    UI& ui = open("<UI><Widget name='row' size='400 100' at='center'><Button name='btn' text='a'/></Widget></UI>");
    Widget& button = get(ui, "btn");
    hear(get(ui, "row"));
    hear(button);
    button.setGray(true);
    tap(button);
    EXPECT_EQ(taken(), "btn:began btn:ended btn:clicked ");
    // A disabled button still takes the tap and tells DisabledClicked, so nothing reaches the row.
    button.setEnabled(false);
    tap(button);
    EXPECT_EQ(taken(), "btn:disabled ");
    // Without touch it is passed over altogether, and the row around it is clicked instead.
    button.setTouchEnabled(false);
    tap(button);
    EXPECT_EQ(taken(), "row:began row:ended row:clicked ");
}

TEST_F(TouchTest, AMissedButtonWithinTheBorderIsMeantUnlessSomethingElseAnswers) {
    manager.setHitBorder(50);
    UI& ui = open(
        "<UI><Widget name='panel' size='600' at='center' touch='true'>"
        "<Button name='a' size='100 50' at='left'/><Button name='b' size='100 50' at='left' x='120'/>"
        "<Widget name='row' size='200 50' at='right'/></Widget><Button name='far' at='bottom'/></UI>");
    Widget& a = get(ui, "a");
    for (const char* name : {"a", "b", "row", "far"}) hear(get(ui, name));
    auto at = [&](float x, float y) { return a.toWorld({x, y}); };
    // In the coordinates of a, that button spans 0 to 100 and b 120 to 220. The point 105 is 5
    // from a and 15 from b; at 115 it is the other way round.
    engine.tap(at(105, 25));  // between both, nearer to a
    engine.tap(at(115, 25));
    engine.tap(at(121, 25));  // on b
    // 40 above the button's upper edge and so within the border of 50; the next point is 90 above
    // it.
    engine.tap(at(50, 90));
    engine.tap(at(50, 140));  // too far from all
    std::string clicks;
    // The letter before ":clicked" is the last one of the name. Moving on by one keeps find() from
    // meeting the same place again.
    for (std::size_t i = 0; (i = log.find(":clicked", i)) != log.npos; ++i) clicks += log[i - 1];
    EXPECT_EQ(clicks, "abba");
    taken();
    tap(get(ui, "row"));
    EXPECT_EQ(taken(), "row:began row:ended row:clicked ");
}

// On a page as well as over the scene, where no button takes taps from close by.
TEST_F(TouchTest, AButtonAnswersOnItsOwnWordsWhereverTheyLie) {
    manager.setHitBorder(50);
    const std::string parts = R"(
        <Picturebox name='menu' at='center' size='84'><Label name='below' text='侦察' at='bottom' y='-80'/></Picturebox>
        <Picturebox name='mute' at='center' size='84' x='200'>
          <Label name='hidden' text='侦察' at='bottom' y='-80' visible='false'/>
          <Label name='empty' at='bottom' y='-80' size='80 30'/>
        </Picturebox>
        <Picturebox name='far' at='center' size='84' x='200' y='-300'><Label name='over' text='侦察' y='300'/></Picturebox>
        <StateContainer name='talent' at='center' size='84' x='-200' state='1'>
          <Widget size='84'><Label name='other' text='君主技君主技' at='bottom' y='-80'/></Widget>
          <Widget size='84'><Label name='state' text='统率' at='bottom' y='-80'/></Widget>
        </StateContainer>
        <Column at='top' width='400' height='200'>
          <Row><Checkbox name='box'/><Label name='behind' text='今日不再提示今日不再提示'/><Space height='1'/></Row>
          <Row><Checkbox name='wide'/><Text name='start' text='绿色' height='44'/></Row>
          <Row><Label name='before' text='今日不再提示今日不再提示'/><Checkbox name='last'/></Row>
        </Column></UI>)";
    // `along` tells how far along the label the tap falls, from 0 at its left end to 1 at its
    // right.
    const struct {
        const char *words, *hears;
        float along = 0.5f;
    } taps[] = {{"below", "menu"},        {"hidden", ""},       {"empty", ""},     {"over", "mute"},
                {"state", "talent"},      {"other", "", 0.05f}, {"behind", "box"}, {"behind", "box", 0.98f},
                {"start", "wide", 0.05f}, {"start", "", 0.95f}, {"before", ""}};
    for (const bool isOverScene : {true, false}) {
        UI& ui = open((isOverScene ? "<UI>" : "<UI touch='true'>") + parts);
        for (const char* name : {"menu", "mute", "far", "talent", "box", "wide", "last"})
            get(ui, name).Clicked.connect([this](Widget& button) { log += button.getName(); });
        for (const auto& [words, hears, along] : taps) {
            const Widget& label = get(ui, words);
            // The pause keeps a tap from counting together with the one before it, as "behind" and
            // "start" are tapped twice.
            run(3);
            engine.tap(label.toWorld({label.getWidth() * along, label.getHeight() / 2}));
            EXPECT_EQ(taken(), hears) << words << ' ' << along << (isOverScene ? " over the scene" : " on a page");
        }
        // One of the taps was meant for `wide`, so it must have been switched just once.
        EXPECT_TRUE(get<Checkbox>(ui, "wide").isSelected());
        ui.removeFromParent();
    }
}

TEST_F(TouchTest, WhoDragsOrTurnsTheWheelOnWordsOverTheSceneMovesTheScene) {
    manager.setHitBorder(50);
    UI& ui = open(
        "<UI><Picturebox name='b' at='center' size='84'><Label name='words' text='侦察' at='bottom' y='-25'/>"
        "</Picturebox></UI>");
    hear(get(ui, "b"));
    std::string scene;
    auto touching = engine.listenTouches([&](TouchPhase phase, std::span<const Touch>) {
        // Relies on the phases being numbered began, moved, ended.
        const char sign = "bme"[static_cast<int>(phase)];
        // Repeated moves shrink to one sign, so the string does not depend on the number of steps.
        if (scene.empty() || scene.back() != sign) scene += sign;
    });
    auto turning = engine.listenWheel([&](const Wheel&) { scene = "wheel"; });
    const Vec2 words = middle(get(ui, "words"));
    for (const float way : {15.f, 40.f}) {
        press(words);
        drag(words, words + Vec2{way, 0});
        lift(words + Vec2{way, 0});
        // Within a short way the tap still belongs to the button. After 40 the button is left, and
        // the scene gets the whole gesture including its beginning.
        EXPECT_EQ(taken(), way < 20 ? "b:began b:ended b:clicked " : "b:began b:leaved ");
        EXPECT_EQ(scene, way < 20 ? "" : "bme");
    }
    get(ui, "b").setEnabled(false);
    press(words);
    drag(words, words + Vec2{40, 0});
    lift(words + Vec2{40, 0});
    // A drag is no tap, so the disabled button does not even tell DisabledClicked.
    EXPECT_EQ(taken(), "");
    engine.turnWheel({words, {0, 1}});
    run(0.6f);
    EXPECT_EQ(scene, "wheel");
}

TEST_F(TouchTest, AFingerThatRestsOnWordsOverTheSceneZoomsItWithAnother) {
    UI& ui = open(
        "<UI><Picturebox name='b' at='center' size='84'><Label name='words' text='侦察' at='bottom' y='-25'/>"
        "</Picturebox></UI>");
    hear(get(ui, "b"));
    std::vector<int> fingers;
    auto touching = engine.listenTouches([&](TouchPhase phase, std::span<const Touch> touches) {
        for (const Touch& touch : touches)
            if (phase == TouchPhase::BEGAN) fingers.push_back(touch.id);
    });
    const Vec2 words = middle(get(ui, "words")), beside = words - Vec2{0, 200};
    for (const bool isFirst : {true, false}) {
        press(isFirst ? words : beside, 0);
        press(isFirst ? beside : words, 1);
        // The scene must learn of both fingers in the order of their press, even though the one on
        // the words was first the button's.
        EXPECT_EQ(std::exchange(fingers, {}), (std::vector{0, 1})) << isFirst;
        lift(isFirst ? words : beside, 0);
        lift(isFirst ? beside : words, 1);
        // The button gives its finger up without a click when the second one comes.
        EXPECT_EQ(taken(), "b:began b:leaved ") << isFirst;
    }
}

// The tile tells what it is to whoever holds it, and lets touches through to its row.
TEST_F(TouchTest, AFingerOnAnItemsTileMeansNoButtonBesideIt) {
    manager.setHitBorder(50);
    UI& ui = open(
        "<UI touch='true'><Stack name='layer' through='true'/><Row at='center' width='content' gap='10'>"
        "<Widget name='tile' size='60' through='true'/><Button name='draw'/></Row></UI>");
    // The listener marks the tile as something that answers by itself, although it lets the touch
    // through.
    for (const char* name : {"tile", "layer"}) get(ui, name).TouchBegan.connect([](const TouchEvent&) {});
    get(ui, "draw").Clicked.connect([this](Widget&) { log += "drawn"; });
    // The button is 10 away, well within the border, and still must not take this tap.
    tap(get(ui, "tile"));
    EXPECT_EQ(taken(), "");
    // The tile is 60 high, so this point is 10 above it and no longer on it; now the border
    // counts.
    engine.tap(get(ui, "tile").toWorld({30, 70}));
    EXPECT_EQ(taken(), "drawn");
}

// A screen closed by its own button: everything in the event still finds its widgets.
TEST_F(TouchTest, AWidgetMayDestroyItsScreenInItsOwnEvent) {
    UI& ui = open("<UI><Button name='btn' at='center'/></UI>");
    Widget& button = get(ui, "btn");
    // A weak pointer, so that the test itself does not keep the screen alive.
    std::weak_ptr<Node> screen = ui.weak_from_this();
    std::string heard;
    manager.globalEvents().Clicked.connect([&](Widget& sender) { heard += sender.getName() + ' '; });
    ui.Destroy.connect([&](Widget&) { heard += "destroyed "; });
    button.Clicked.connect([&](Widget& sender) {
        ui.removeFromParent();
        // The destruction is put off until the event is over, so the second listener below may
        // still use the sender.
        ui.destroyLater();
        sender.destroyLater();
    });
    button.Clicked.connect([&](Widget& sender) { heard += sender.getName() + " again "; });
    tap(button);
    // The global listener comes first, then both of the button, and the destruction last.
    EXPECT_EQ(heard, "btn btn again destroyed ");
    EXPECT_TRUE(screen.expired());
}

// A tap in one place, and what has become of it there when the next one comes: lost as the second half of a double tap,
// missed beside a button, blind, so that it may close a page but pays for nothing, or seen.
class TapsInOnePlace : public TouchTest {
protected:
    TapsInOnePlace() {
        manager.globalEvents().Missed.connect([this] { heard += "missed "; });
    }

    // The expected strings in the tests below have one word for each pace, in this order. The
    // first three are too quick after a change of page, the others leave time to look.
    static constexpr float PACES[] = {0.15f, 0.3f, 0.4f, 0.7f, 1.2f, 2};
    std::string heard;

    UI& openPage(const std::string& content) { return open("<UI touch='true'>" + content + "</UI>"); }
    Widget& listen(Widget& button) {
        // Asked within the click itself, since the answer belongs to the click being told.
        button.Clicked.connect([this](Widget&) { heard += manager.isClickBlind() ? "blind " : "seen "; });
        return button;
    }
    void tapOn(float pause, Vec2 at) {
        run(pause);
        engine.tap(at);
    }
};

TEST_F(TapsInOnePlace, CountWhereNothingHasChangedAndElseOnceThereWasTimeToLook) {
    constexpr const char* BUTTON = "<Button name='pay' size='300 200' at='center'/>";
    const std::function<void(UI&)> close = [](UI& page) { page.removeFromParent(); };
    const auto redraw = [](UI& page, const std::string& name) {
        // Holds the old button while it is replaced from within its own click. The clone is added
        // first, so the former is still there to be copied.
        const WidgetRef former = std::static_pointer_cast<Widget>(page.get("pay").shared_from_this());
        page.addChild(former->clone(name));
        former->removeFromParent();
    };
    for (const bool isFar : {false, true}) {  // the finger strays a little
        for (const std::string happens : {"closes", "opens", "is replaced", "is redrawn", "stays"}) {
            const bool isNew = happens == "closes" || happens == "opens", isReplaced = happens == "is replaced";
            const std::string next = isReplaced ? "sell" : "pay";
            std::string all;
            for (const float pace : PACES) {
                UI& below = openPage(BUTTON);
                // Where nothing closes, `page` and `below` are the same page.
                UI& page = happens == "closes" ? openPage("<Button name='pay' at='center'/>") : below;
                const Vec2 at = middle(get(page, "pay"));
                get(page, "pay").Clicked.connect([&](Widget&) {
                    if (happens == "closes") page.removeFromParent();
                    if (happens == "opens") openPage(BUTTON);
                    if (isReplaced || happens == "is redrawn") redraw(page, next);
                });
                engine.tap(at);
                auto& screens = manager.getRootWidget().getChildren();
                // Connected after the first tap, so only the second one is written down. The last
                // child of the root is the page on top.
                listen(get(static_cast<Widget&>(*screens.back()), next));
                // The button is 300 wide, so 50 to the side is still on it, but too far off to be
                // half of a double tap.
                tapOn(pace, at + Vec2{isFar ? 50.f : 0, 0});
                // No click at all means that the tap was swallowed.
                all += heard.empty() ? "lost " : std::exchange(heard, {});
                while (!screens.empty()) screens.back()->removeFromParent();
                // A late tap in the corner moves the place of the last tap away, so the next round
                // starts afresh.
                tapOn(2, {1, 1});
            }
            const std::string early = isFar ? "blind blind blind " : "lost lost lost ";
            // A replaced button on the same page takes longer to count than a new page: it is
            // still blind at 0.7. A clone with the same name and words counts as the same button,
            // at any of the paces.
            EXPECT_EQ(all, isNew        ? early + "seen seen seen "
                           : isReplaced ? early + "blind seen seen "
                                        : "seen seen seen seen seen seen ")
                << happens << (isFar ? " farther off" : "");
        }
    }
}

TEST_F(TapsInOnePlace, CloseOnePageAfterAnotherAtAnyPaceAndPayForNothing) {
    for (const float pace : PACES) {
        UI& shop = openPage("<Button name='buy' at='center'/>");
        // The button of the shop lies at the same point as the five that will cover it, so a tap
        // too many would buy.
        const Vec2 at = middle(listen(get(shop, "buy")));
        int pages = 5;
        for (int i = 0; i < pages; ++i) {
            UI& results = openPage("<Button name='ok' at='center'/>");
            get(results, "ok").Clicked.connect([&](Widget&) {
                results.removeFromParent();
                --pages;
            });
        }
        while (pages > 0) tapOn(pace, at);
        // Goes on after the last page has closed, as somebody does who taps along without looking.
        for (int i = 0; i < 4; ++i) tapOn(pace, at);
        // At 0.15 and 0.3 none of the four taps on the shop is seen; from 0.4 on at least one is.
        EXPECT_EQ(heard.find("seen") == heard.npos, pace < 0.4f) << pace;
        heard.clear();
        tapOn(0.5f, at);
        // Once the tapping pauses for half a second, the button counts again at each of the paces.
        EXPECT_EQ(std::exchange(heard, {}), "seen ") << pace;
        shop.removeFromParent();
    }
}

TEST_F(TapsInOnePlace, PressNoButtonNearbyWhereAPageHasClosed) {
    manager.setHitBorder(50);
    UI& shop = openPage("<Button name='buy' size='200 80' at='center'/><Button name='other' at='top'/>");
    listen(get(shop, "buy"));
    UI& results = openPage("<Button name='ok' size='200 80' at='center' y='-70'/>");
    get(results, "ok").Clicked.connect([&](Widget&) { results.removeFromParent(); });
    // The point is 570 high and the button of the shop begins at 600, so after the page has closed
    // it is 30 away and within the border.
    const Vec2 ok = middle(get(results, "ok"));
    engine.tap(ok);
    // 35 lower makes 65 to the button, which is beyond the border, so that tap tells nothing. The
    // first and third are told as missed.
    for (const float lower : {0, 35, 0}) tapOn(1.2f, ok - Vec2{0, lower});  // the second is too far from any button
    EXPECT_EQ(heard, "missed missed ");
    press(ok);  // and thinks better of it
    drag(ok, ok - Vec2{0, 200});
    lift(ok - Vec2{0, 200});
    // A press that is dragged away is not a tap, so it is not told as missed.
    EXPECT_EQ(heard, "missed missed ");
    tapOn(1.2f, middle(get(shop, "other")));
    // A tap in another place has come between, so a near hit here is meant again.
    tapOn(1.2f, ok);
    EXPECT_EQ(heard, "missed missed seen ");
}

// A finger that taps on where it was may hit the next screen's button, but does not nearly hit it on purpose.
TEST_F(TapsInOnePlace, PayForNothingThatTheyOnlyNearlyHitOnAnotherPage) {
    manager.setHitBorder(50);
    for (const float pace : {0.7f, 1.2f, 5.f}) {
        UI& shop = openPage("<Button name='buy' size='200 80' at='center'/>");
        // This is 60 above the middle of the button to come and thus 20 outside it, near enough to
        // be taken for it otherwise.
        const Vec2 at = middle(get(shop, "buy"));
        get(shop, "buy").Clicked.connect([&](Widget&) {
            openPage("<Button name='pay' size='200 80' at='center' y='-60'><Label text='x' y='-50'/></Button>");
        });
        engine.tap(at);
        auto& screens = manager.getRootWidget().getChildren();
        Widget& pay = listen(get(static_cast<Widget&>(*screens.back()), "pay"));
        tapOn(pace, at);
        tapOn(pace, at);
        // 38 above the middle is still 2 inside the button. This true hit shows that he knows the
        // page, and the next near one counts.
        tapOn(pace, middle(pay) + Vec2{0, 38});
        tapOn(pace, at);
        // Even five seconds do not make the near hits count; the true hit does.
        EXPECT_EQ(std::exchange(heard, {}), "missed missed seen seen ") << pace;
        while (!screens.empty()) screens.back()->removeFromParent();
        tapOn(2, {1, 1});
    }
}

TEST_F(TapsInOnePlace, CloseTheNextPageFromBesideItsCross) {
    manager.setHitBorder(50);
    // Buttons with these names close pages, so a near hit on them is accepted where others are
    // told as missed.
    for (const std::string cross : {"btn_close", "fullScreen_btn_close", "img_close"}) {
        int pages = 0;
        for (const int y : {0, 30}) {
            UI& page = openPage("<Button name='" + cross + "' size='60' at='center' y='" + std::to_string(y) + "'/>");
            get(page, cross).Clicked.connect([&](Widget&) {
                page.removeFromParent();
                --pages;
            });
            ++pages;
        }
        // The upper cross ends at 700 and the lower one at 670, so this point is 5 above the first
        // and 35 above the second.
        const Vec2 above{360, 640 + 65};
        tapOn(0.7f, above);
        tapOn(0.7f, above);
        EXPECT_EQ(pages, 0) << cross;
    }
}

// What opens by itself, or once the server has answered, is as new as what a tap opens.
TEST_F(TapsInOnePlace, AreBlindWhereAPageHasOpenedLateAndWhereOneHasClosedByItself) {
    UI& shop = openPage("<Button name='buy' at='center'/>");
    const Vec2 at = middle(listen(get(shop, "buy")));
    engine.tap(at);
    run(3);
    UI& late = openPage("<Button name='pay' at='center'/>");
    listen(get(late, "pay"));
    // The last tap was over three seconds ago, so the time since the page opened is what makes
    // this one blind.
    tapOn(0.2f, at);
    // 0.7 seconds after the opening there was time to look.
    tapOn(0.5f, at);
    late.removeFromParent();
    // 40 to the side, so that it is not lost as half of a double tap and its blindness can be
    // heard.
    tapOn(0.2f, at + Vec2{40, 0});
    EXPECT_EQ(heard, "seen blind seen blind ");
}

TEST_F(TapsInOnePlace, PayForNothingThatATapInTheSameFrameHasUncovered) {
    for (const auto& [aside, hears] : {std::pair{0.f, ""}, {40.f, "blind "}}) {  // at 0 it is half of a double tap
        Widget& buy = listen(get(openPage("<Button name='buy' size='200' at='center'/>"), "buy"));
        UI& page = openPage("<Button name='ok' at='center'/>");
        get(page, "ok").Clicked.connect([&](Widget&) { page.removeFromParent(); });
        run(1);
        engine.tap(middle(buy));
        // No frame passes between the two taps, so the second meets what the first has just
        // uncovered.
        engine.tap(middle(buy) + Vec2{aside, 0});
        EXPECT_EQ(std::exchange(heard, ""), hears) << aside;
    }
}

TEST_F(TapsInOnePlace, BuyNothingAgainWhereABlindTapHasClosedAPage) {
    Widget& buy = listen(get(openPage("<Button name='buy' at='center'/>"), "buy"));
    const Vec2 at = middle(buy);
    engine.tap(at);
    run(1);  // the answer is slow
    UI& bought = openPage("<Button name='ok' at='center'/>");
    // The tap is written down before the page closes, as its listener was connected first.
    listen(get(bought, "ok")).Clicked.connect([&](Widget&) { bought.removeFromParent(); });
    // The first closes the page blindly, the second falls on the shop 0.3 later and is lost, and
    // the third comes after a pause of 0.55 and counts.
    for (const float pause : {0.2f, 0.3f, 0.55f}) tapOn(pause, at);
    EXPECT_EQ(heard, "seen blind seen ");  // the second half of a double tap is lost
}

// Each tap below comes a moment after the change.
TEST_F(TapsInOnePlace, AreBlindWhereTheButtonHasOtherWordsOrTheNextRowHasMovedUp) {
    const struct {
        std::string_view what;
        const char* words;
        int rows;
        // A number may change and rows may be added below without harm. Other words, or a row
        // less, mean that the button under the finger is for something else.
        std::string taps, tapsOn;  // at each pace, and four in a row
    } changes[] = {{"only its number", "升级 12", 3, "seen seen seen seen seen seen ", "seen seen seen seen "},
                   {"other words", "突破", 3, "blind blind blind seen seen seen ", "blind blind blind blind "},
                   {"a row more", "升级 9", 4, "seen seen seen seen seen seen ", "seen seen seen seen "},
                   {"a row less", "升级 9", 2, "blind blind blind seen seen seen ", "blind blind blind blind "}};
    for (const auto& change : changes) {
        std::string all;
        // A pace of 0 stands for the round with four taps in a row.
        for (const float pace : {0.15f, 0.3f, 0.4f, 0.7f, 1.2f, 2.f, 0.f}) {
            UI& page = openPage(
                "<ListView name='list' size='300 600' at='center'><Stack template='true' height='150'>"
                "<Button name='use' text='升级 9' size='200 100' at='center'/></Stack></ListView>");
            auto& list = get<ListView>(page, "list");
            const char* words = "升级 9";
            list.ItemAdd.connect([&](Widget& cell, int) {
                get<Button>(cell, "use").setCaption(words);
                listen(get(cell, "use"));
            });
            list.setItemCount(3);
            const Vec2 at = middle(get(*list.getItem(0), "use"));
            engine.tap(at);
            // Drops the word of the first tap, which only sets the place.
            heard.clear();
            run(1.2f);  // the answer is slow
            // Must be changed before the count is updated, as the refill reads it through the
            // reference.
            words = change.words;
            list.updateItemCount(change.rows);
            // The four taps are 0.45 apart. The last comes 1.8 seconds after the change and is
            // still blind, because no pause among them was long enough.
            for (int i = 0; i < (pace > 0 ? 1 : 4); ++i) tapOn(pace > 0 ? pace : 0.45f, at);
            if (pace > 0) all += std::exchange(heard, {});
            page.removeFromParent();
            tapOn(2, {1, 1});
        }
        EXPECT_EQ(all, change.taps) << change.what;
        EXPECT_EQ(std::exchange(heard, {}), change.tapsOn) << change.what;
    }
}

// It is the button that he has tapped all along, from where it takes taps. Much later he has seen the words change.
TEST_F(TapsInOnePlace, BesideAButtonWithOtherWordsAreMeantForItOnceTheFingerHasPaused) {
    manager.setHitBorder(50);
    auto& button = static_cast<Button&>(get(openPage("<Button name='b' text='升级' size='200 80' at='center'/>"), "b"));
    // The button reaches 40 from its middle, so this point is 20 above it and counts through the
    // border.
    const Vec2 beside = middle(listen(button)) + Vec2{0, 60};
    engine.tap(beside);
    button.setCaption("突破");
    // Two pauses of 0.4 are too short after the new words. The 0.6 is enough, and from then on
    // even a tap 0.1 later counts.
    for (const float pause : {0.4f, 0.4f, 0.6f, 0.1f}) tapOn(pause, beside);
    EXPECT_EQ(std::exchange(heard, {}), "seen blind blind seen seen ");
    // More than three seconds after the last tap the finger no longer counts as still tapping, so
    // the new words do not make it blind.
    run(3.1f);
    button.setCaption("升级");
    tapOn(0.1f, beside);
    EXPECT_EQ(heard, "seen ");
}

TEST_F(TapsInOnePlace, AreMeantForWhatHeHasScrolledThere) {
    std::string rows;
    for (const char* words : {"使用", "购买", "使用", "购买", "使用"})
        rows += "<Stack height='150'><Button text='" + std::string(words) + "' size='200 100' at='center'/></Stack>";
    UI& page = openPage("<ListView name='list' size='300 300' at='center'>" + rows + "</ListView>");
    auto& list = get<ListView>(page, "list");
    for (int i = 0; i < 5; ++i)
        listen(static_cast<Widget&>(*static_cast<Widget&>(*list.getItem(i)).getChildren().at(0)));
    const Vec2 at = middle(*list.getItem(0));
    engine.tap(at);
    press(at);
    drag(at, at + Vec2{0, 160}, 40);
    // The finger rests before it lifts, so the list does not fling on and the second row stays
    // where the first was.
    run(0.2f);
    lift(at + Vec2{0, 160});
    EXPECT_NEAR(list.getOffset(), 150, 20);
    // The row that came under the finger has other words, yet 0.1 seconds are enough because he
    // moved it there himself.
    tapOn(0.1f, at);
    engine.turnWheel({at, {0, -1}});
    tapOn(0.7f, at);
    EXPECT_EQ(heard, "seen seen seen ");
}

TEST_F(TapsInOnePlace, MayNearlyHitAButtonOnAPageThatHeHasScrolled) {
    manager.setHitBorder(50);
    // The button on the next page ends 30 to the left of this point, so tapping here hits it only
    // through the border.
    const Vec2 at = middle(get(openPage("<Button name='open' at='center'/>"), "open"));
    engine.tap(at);
    UI& page = openPage(
        "<ListView name='list' size='600 300' at='center'><Stack height='900'><Button name='b' size='200 900' "
        "at='center' "
        "x='-130'/></Stack></ListView>");
    listen(get(page, "b"));
    tapOn(1.2f, at);
    engine.turnWheel({at, {0, -1}});
    // The pointer has not moved and the button is as far away as before. Turning the wheel is what
    // makes the near hit count.
    tapOn(1.2f, at);
    EXPECT_EQ(heard, "missed seen ");
}

TEST_F(TapsInOnePlace, AreBlindWhereAPageHasOpenedWhileHeScrolledAnother) {
    UI& page = openPage(
        "<ListView name='list' size='300 300' at='center'><Stack height='900'><Button name='b' size='200 900' "
        "at='center'/></Stack></ListView>");
    const Vec2 at = middle(get(page, "list"));
    engine.tap(at);
    press(at);
    drag(at, at + Vec2{0, 160});
    // Opens while the finger is still dragging. Scrolling speaks for the scrolled page and not for
    // this one.
    UI& news = openPage("<Button name='pay' at='center'/>");
    listen(get(news, "pay"));
    run(0.2f);
    lift(at + Vec2{0, 160});
    tapOn(0.1f, at);
    EXPECT_EQ(heard, "blind ");
}

TEST_F(TapsInOnePlace, AreStillBlindAfterASlip) {
    UI& page = openPage(
        "<ListView name='list' size='300 300' at='center'><Stack height='600'><Button name='b' text='使用' "
        "size='200 500' at='center'/></Stack></ListView>");
    auto& button = static_cast<Button&>(listen(get(page, "b")));
    const Vec2 at = middle(get(page, "list"));
    engine.tap(at);
    button.setCaption("购买");
    press(at);
    // 40 moves the list, but the same button, 500 high, stays under the finger. Such a slip does
    // not show that he has seen its new words.
    drag(at, at + Vec2{0, 40}, 5);
    run(0.1f);
    lift(at + Vec2{0, 40});
    EXPECT_GT(get<ListView>(page, "list").getOffset(), 0);
    tapOn(0.1f, at);
    EXPECT_EQ(heard, "seen blind ");
}

// A pressed button shrinks, so that another one may lie under the finger for a moment.
TEST_F(TapsInOnePlace, OnAButtonsEdgeAreMeantForItUnlessItsWordsChangeBeneathTheFinger) {
    manager.setHitBorder(50);
    UI& page = openPage(
        "<Widget name='row' size='600 300' at='center'><Button name='b' text='使用' size='200 100' at='center'/>"
        "</Widget>");
    listen(get(page, "row"));
    auto& button = static_cast<Button&>(listen(get(page, "b")));
    button.TouchBegan.connect([&](auto&) { button.setScale(0.9f); });
    button.TouchEnded.connect([&](auto&) { button.setScale(1); });
    // 3 inside the left edge. At a scale of 0.9 the button is 20 narrower, so the pressed point
    // can come to lie outside it.
    const Vec2 edge = button.toWorld({3, 50});
    for (const char* words : {"使用", "使用", "购买"}) {
        press(edge);
        run(0.1f);
        // Changed between press and lift. The same words again do no harm in the first two rounds;
        // the third brings others.
        button.setCaption(words);
        lift(edge);
        run(0.2f);
    }
    EXPECT_EQ(heard, "seen seen blind ");
}

TEST_F(TapsInOnePlace, AreMeantForWhatTheGuidesFingerHasPointedAt) {
    UI& shop = openPage("<Button name='buy' at='center'/>");
    const Vec2 at = middle(listen(get(shop, "buy")));
    // With this parameter a page only points at what lies beneath, so what it uncovers is not new
    // to him.
    UI& finger = open("<UI touch='true' param-points='true'><Button name='ok' size='160' at='center'/></UI>");
    get(finger, "ok").Clicked.connect([&](Widget&) { finger.removeFromParent(); });
    engine.tap(at);
    // After an ordinary page this tap, 0.3 later on the same point, would be lost.
    tapOn(0.3f, at);
    EXPECT_EQ(heard, "seen ");
}

TEST_F(TouchTest, TwoFingersPressTwoButtonsAndAPinchReachesTheScene) {
    UI& ui = open("<UI><Button name='a' at='left'/><Button name='b' at='right'/></UI>");
    hear(get(ui, "a"));
    hear(get(ui, "b"));
    const Vec2 a = middle(get(ui, "a")), b = middle(get(ui, "b"));
    engine.touch(TouchPhase::BEGAN, {{0, a}, {1, b}});
    engine.touch(TouchPhase::ENDED, {{1, b}});
    engine.touch(TouchPhase::ENDED, {{0, a}});
    // Each button follows its own finger, so b is clicked while a is still held.
    EXPECT_EQ(taken(), "a:began b:began b:ended b:clicked a:ended a:clicked ");

    std::vector<std::size_t> groups;
    auto listening =
        engine.listenTouches([&](TouchPhase, std::span<const Touch> group) { groups.push_back(group.size()); });
    engine.touch(TouchPhase::BEGAN, {{0, {300, 1000}}, {1, {400, 1000}}});
    engine.touch(TouchPhase::MOVED, {{0, {250, 1000}}, {1, {450, 1000}}});
    // Both fingers arrive in one call, as a pinch needs them together.
    EXPECT_EQ(groups, (std::vector<std::size_t>{2, 2}));
}

TEST_F(TouchTest, TheWheelScrollsTheInnermostListThatCanAndElseReachesTheScene) {
    const std::string row = "<Widget size='100'/>";
    std::string rows;
    for (int i = 0; i < 6; ++i) rows += row;
    // The two inner lists are rows of the outer one, followed by six plain rows, so all three
    // lists have something to scroll.
    UI& ui = open("<UI><ListView name='outer' size='300 400' at='center'><ListView name='inner' size='300 200'>" +
                  rows + "</ListView><ListView name='across' size='300 100' horizontal='true'>" + rows + "</ListView>" +
                  rows + "</ListView><Widget name='mask' size='fill' visible='false' touch='true'/></UI>");
    auto &outer = get<ListView>(ui, "outer"), &inner = get<ListView>(ui, "inner"),
         &across = get<ListView>(ui, "across");
    float zoomed = 0;
    auto listening = engine.listenWheel([&](const Wheel& wheel) { zoomed += wheel.notches.y; });
    const auto turn = [&](const Widget& over, Vec2 notches) {
        engine.turnWheel({middle(over), notches});
        // Gives the list time to finish the way that the wheel has set.
        run(0.6f);
    };
    turn(inner, {0, -1});
    // One notch, measured once; the other ways are compared with it.
    const float notch = inner.getOffset();
    EXPECT_GT(notch, 50);
    turn(inner, {0, -0.25f});  // a touchpad
    EXPECT_NEAR(inner.getOffset(), notch * 1.25f, 0.5f);
    turn(inner, {0, -20});
    EXPECT_EQ(inner.getOffset(), inner.getInnerSize().height - 200);
    // The inner list stops at its end and the rest of the 20 notches moves the outer one.
    EXPECT_GT(outer.getOffset(), 0);
    turn(outer, {0, 30});
    EXPECT_EQ(outer.getOffset(), 0);
    turn(across, {1, 0});
    EXPECT_NEAR(across.getOffset(), notch, 0.5f);
    EXPECT_EQ(outer.getOffset(), 0);
    get(ui, "mask").setVisible(true);
    turn(across, {-1, 0});
    // The mask covers the lists, so they stay where they are, and nothing is passed on to the
    // scene either.
    EXPECT_NEAR(across.getOffset(), notch, 0.5f);
    EXPECT_EQ(zoomed, 0);
    get(ui, "mask").setVisible(false);
    engine.turnWheel({{10, 10}, {0, 1.5f}});
    run(0.6f);
    EXPECT_NEAR(zoomed, 1.5f, 0.001f);
    press({10, 10});
    engine.turnWheel({{10, 10}, {0, 1}});
    run(0.6f);
    EXPECT_NEAR(zoomed, 1.5f, 0.001f) << "a finger is at it";
}

TEST_F(TouchTest, TheWheelMayMoveALaterRowInPlaceOfTheOneUnderThePointer) {
    UI& ui = open(
        "<UI><ListView name='list' size='300 400' at='center'><Widget template='true' size='300'/></ListView></UI>");
    auto& list = get<ListView>(ui, "list");
    int gone = 0;
    list.ItemAdd.connect([&](Widget& row, int) {
        // A reused row still has the tile of its former record, so that is destroyed and a new one
        // made.
        row.removeAllChildren();
        const WidgetRef tile = manager.createChild(row, "tile", "Widget");
        tile->setAnchorPoint({0, 0});
        tile->setSize(row.getSize());
        tile->setTouchEnabled(true);
        tile->Destroy.connect([&](Widget&) { ++gone; });
    });
    list.setItemCount(9);
    // Goes straight to the manager and runs no frame, so the tile under the pointer may be
    // destroyed within this very call.
    manager.turnWheel({middle(list), {0, -9}});
    // Rows are 300 high, so the first two have gone out of sight.
    EXPECT_GT(list.getOffset(), 600);
    EXPECT_GT(gone, 0);
}

TEST_F(TouchTest, ANotchOfTheWheelTurnsOnePage) {
    UI& ui = open(
        "<UI><PageView name='pages' size='300 400' at='center'><Stack template='true' size='fill'/></PageView></UI>");
    auto& pages = get<PageView>(ui, "pages");
    pages.setItemCount(3);
    // The third turn stays on the last page, and the last one shows that a vertical notch does not
    // turn pages sideways.
    const std::pair<Vec2, int> turns[] = {{{1, 0}, 1}, {{1, 0}, 2}, {{1, 0}, 2}, {{-1, 0}, 1}, {{0, 1}, 1}};
    for (const auto& [notches, page] : turns) {
        engine.turnWheel({middle(pages), notches});
        run(0.6f);
        EXPECT_EQ(pages.getOffset(), 300 * page);
    }
}

TEST_F(TouchTest, OnlyTheLinkOfATextTakesTouches) {
    // The markup within the attribute is escaped, since the layout itself is XML.
    UI& ui = open(
        "<UI><Widget name='below' size='600 100' at='center'/>"
        "<RichLabel name='lab' at='center' font='24' text=\"坐标&lt;font touch='true' value='120|45'&gt;（120,45）"
        "&lt;/font&gt;&lt;br/&gt;一二三四五六\"/></UI>");
    auto& label = get<RichLabel>(ui, "lab");
    hear(get(ui, "below"));
    std::string link;
    label.ElementClicked.connect([&](const std::string& value) { link = value; });
    // Half a line of size 24 below the upper edge is the first line; at 10 the finger is on the
    // plain words, so the widget beneath gets the tap.
    engine.tap(label.toWorld({10, label.getHeight() - 12}));
    EXPECT_EQ(link, "");
    EXPECT_EQ(taken(), "below:began below:ended below:clicked ");
    engine.tap(label.toWorld({90, label.getHeight() - 12}));
    EXPECT_EQ(link, "120|45");
    EXPECT_EQ(taken(), "");
}

TEST_F(TouchTest, ASliderFollowsTheFingerInWholeSteps) {
    UI& ui = open("<UI><Slider name='s' width='444' at='center' max='4'/></UI>");
    auto& slider = get<Slider>(ui, "s");
    std::vector<int> values;
    slider.ValueChanged.connect([&](Slider& s) {
        values.push_back(s.getValue());
        // Sets the value from within its own event. This tells 1 in turn, and the call then
        // changes nothing more, so it ends there.
        s.setValue(std::max(1, s.getValue()));  // a screen that wants at least one
    });
    const Vec2 start = slider.toWorld({222, 22});
    press(start);
    // Goes 200 above the slider as well; once pressed, it follows the finger there too.
    drag(start, start + Vec2{300, 200});
    drag(start + Vec2{300, 200}, start - Vec2{300, 0});
    lift(start - Vec2{300, 0});
    EXPECT_EQ(slider.getValue(), 1);
    // Starts with 2 in the middle. On the way back 0 is told once, though more than one move falls
    // beyond the left end, and the 1 after it comes from the listener.
    EXPECT_EQ(values, (std::vector<int>{2, 3, 4, 3, 2, 1, 0, 1}));
}

}  // namespace
