/*
 * Presses one finger on a widget whose hold delay and interval are both 0.2 seconds and checks
 * which events follow, and in what order. The fixture adds one sign per event to `heard`: c for a
 * click, L for a long press, r for a repeat, a dot for the end and ! for leaving. The seconds
 * passed to run() between press and lift decide the string.
 */
#include "Screen.h"

using namespace nx;

namespace {

class HoldTest : public Screen {
protected:
    HoldTest() : ui(open("<UI><Stack name='icon' size='200' holdDelay='0.2' holdInterval='0.2'/></UI>")) {
        listen(get(ui, "icon"));
    }
    void listen(Widget& icon) {
        icon.Clicked.connect([this](Widget&) { heard += 'c'; });
        icon.LongPressed.connect([this](Widget&) { heard += 'L'; });
        icon.HoldRepeated.connect([this](Widget&) { heard += 'r'; });
        icon.TouchEnded.connect([this](const TouchEvent&) { heard += '.'; });
        icon.TouchLeaved.connect([this](const TouchEvent&) { heard += '!'; });
    }
    UI& ui;
    const Vec2 at{360, 640};
    std::string heard;
};

TEST_F(HoldTest, AFingerThatStaysRepeatsAndDoesNotClick) {
    const struct {
        float seconds, strays;
        // L and the first r come at 0.2, further ones at 0.4, 0.6, 0.8 and 1.0, which makes five
        // within 1.05 seconds. Straying by 15 keeps the hold; straying by 25 ends it, and the lift
        // clicks again.
        const char* expected;
    } cases[] = {{0.15f, 0, ".c"}, {0.25f, 0, "Lr."}, {1.05f, 15, "Lrrrrr."}, {1, 25, ".c"}};
    for (const auto& c : cases) {
        heard.clear();
        press(at);
        touch(TouchPhase::MOVED, at + Vec2{c.strays, 0});
        run(c.seconds);
        lift(at);
        run(0.5f);
        EXPECT_EQ(heard, c.expected);
    }
}

TEST_F(HoldTest, GoesOnOverARedrawAndKeepsItsRelease) {
    press(at);
    run(0.25f);
    const WidgetRef anew = get(ui, "icon").clone("icon");
    get(ui, "icon").removeSelf();
    ui.addChild(anew);
    listen(*anew);
    // That makes 0.65 seconds since the press, so the repeats due at 0.4 and 0.6 reach the clone.
    run(0.4f);
    lift(at);
    EXPECT_EQ(heard, "Lrrr.");
}

TEST_F(HoldTest, EndsWhenItsWidgetGoesOrIsCovered) {
    press(at);
    run(0.25f);
    UI& dialog = open("<UI touch='true'/>");
    run(0.5f);
    dialog.removeSelf();
    // Uncovering the icon does not resume the hold, though the finger is still down.
    run(0.5f);
    EXPECT_EQ(heard, "Lr");
    get(ui, "icon").removeSelf();
    run(0.5f);
    EXPECT_EQ(heard, "Lr!");
}

}  // namespace
