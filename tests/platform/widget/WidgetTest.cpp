/*
 * Checks widgets through a running UI manager: placement and scaling on several screen sizes,
 * cloning, reparenting, text measuring, out-of-range states and the end of play-once effects. Most
 * tests build a page from markup with open, fetch widgets by name, change them, and compare the
 * results straight away. The effect test instead has to let time pass with run before it can look.
 * Expected positions are in frame pixels, while sizes and positions given to widgets are in design
 * units, so the UI scale links the two.
 */
#include "Screen.h"
#include "platform/widget/SpriteWidget.h"

using namespace nx;

namespace {

// The parameter is the frame size handed to Screen, so each body below runs once per entry in the
// list of screens.
class WidgetPlace : public Screen, public testing::WithParamInterface<Size> {
protected:
    WidgetPlace() : Screen(GetParam()) {}
};

// A place counts from the alignment point to the anchor, whatever the screen.
TEST_P(WidgetPlace, CountsFromItsAlignmentPoint) {
    auto& root = manager.getRootWidget();
    const Size frame = engine.frameSize(), design = manager.getAdjustDesignSize();
    const float scale = manager.getUIScale();
    // The smaller ratio wins, so the 720 x 1280 design area fits in the frame and the other axis
    // gains room. A 768 x 1024 frame gives min(1.067, 0.8) = 0.8, and the design width grows to
    // 768 / 0.8 = 960.
    EXPECT_FLOAT_EQ(scale, std::min(frame.width / 720, frame.height / 1280));
    EXPECT_FLOAT_EQ(design.width * scale, frame.width);

    auto widget = manager.createChild(root, "w", "Widget");
    widget->setSize({100, 40});
    const struct {
        HAlign h;
        VAlign v;
        // Half the widget's size, 50 and 20, is taken off because the anchor is its centre.
        // Offsets are scaled, but the alignment point is already in pixels: CENTER/TOP on 1080 x
        // 2280 gives x = 540 - 40 * 1.5 = 480 and y = 2280 - 70 * 1.5 = 2175.
        Vec2 corner;  // lower left, in pixels, for position (10, -50)
    } cases[] = {
        {HAlign::LEFT, VAlign::BOTTOM, Vec2{10 - 50, -50 - 20} * scale},
        {HAlign::CENTER, VAlign::TOP, {frame.width / 2 + (10 - 50) * scale, frame.height + (-50 - 20) * scale}},
        {HAlign::RIGHT, VAlign::CENTER, {frame.width + (10 - 50) * scale, frame.height / 2 + (-50 - 20) * scale}},
    };
    for (const auto& c : cases) {
        widget->setAlignment(c.h, c.v);
        widget->setPosition(10, -50);
        EXPECT_NEAR(widget->getScreenPosition().x, c.corner.x, 0.1);
        EXPECT_NEAR(widget->getScreenPosition().y, c.corner.y, 0.1);
    }
    // Runs with the last case's RIGHT/CENTER alignment still set, so the setter has to convert
    // pixels back to an offset from that point.
    widget->setScreenPosition({30, 60});
    EXPECT_NEAR(widget->getScreenPosition().x, 30, 0.1);
    EXPECT_NEAR(widget->getScreenPosition().y, 60, 0.1);
}

TEST_P(WidgetPlace, APageFillsTheScreenHoweverOftenItIsFitted) {
    UI& ui = open("<UI><Panel name='bar' at='top' width='fill' height='50' padding='0'/></UI>");
    // The second pass catches a scale that is multiplied onto the previous one: at 1080 wide, 1.5
    // would become 2.25.
    for (int i = 0; i < 2; ++i) {
        ui.adapScreenSize();
        EXPECT_EQ(ui.getSize(), manager.getAdjustDesignSize());
        const Widget& bar = get(ui, "bar");
        EXPECT_NEAR(bar.getScreenPosition().x, 0, 0.1);
        // The bar's upper right corner must meet the frame's, because the bar fills the width and
        // sits at the top without padding.
        EXPECT_NEAR(bar.toWorld({bar.getWidth(), bar.getHeight()}).x, engine.frameSize().width, 0.1);
        EXPECT_NEAR(bar.toWorld({bar.getWidth(), bar.getHeight()}).y, engine.frameSize().height, 0.1);
    }
    // A page inside a page is not scaled a second time.
    auto child = std::static_pointer_cast<UI>(manager.createChild(ui, "child", "UI"));
    child->setInheritScale(false);
    child->adapScreenSize();
    EXPECT_NEAR(child->getScreenPosition().x, 0, 0.1);
    EXPECT_NEAR(child->toWorld({child->getWidth(), 0}).x, engine.frameSize().width, 0.1);
}

// The sizes give scales of 1, 1.5 (limited by width) and 0.8 (limited by height). The width
// becomes the test's name, and names must be unique, so a new screen needs a width not yet listed.
INSTANTIATE_TEST_SUITE_P(Screens, WidgetPlace, testing::Values(Size{720, 1280}, Size{1080, 2280}, Size{768, 1024}),
                         [](auto& info) { return std::to_string(int(info.param.width)); });

class WidgetTest : public Screen {};

TEST_F(WidgetTest, ACloneHasEverythingButHandlersAndIsItsOwn) {
    UI& ui = open(R"(<UI>
        <Row name='cell' template='true' param-kind='hero' height='80'>
          <Label name='lab' text='old'/><MainButton name='btn' text='go'/>
          <ListView name='inner' height='60'><Label name='item' template='true' text='x' height='20'/></ListView>
        </Row></UI>)");
    Widget& cell = get(ui, "cell");
    int clicks = 0;
    // Connected to the original's button before cloning, so a tap on the copy would raise the
    // count if handlers were copied.
    cell.find("btn")->Clicked.connect([&](Widget&) { ++clicks; });
    cell.setParam("id", std::int64_t{42});
    cell.find("btn")->setGray(true);

    WidgetRef copy = cell.clone("copy");
    // A clone starts hidden, so the test shows it, places it and adds it to the page before
    // tapping.
    EXPECT_FALSE(copy->isVisible());
    copy->setVisible(true);
    copy->setAlignment(HAlign::CENTER, VAlign::CENTER);
    copy->setPosition(0, 0);
    ui.addChild(copy);
    EXPECT_EQ(copy->getIntParam("id"), 42);
    EXPECT_EQ(copy->getParam("kind"), "hero");
    // An unknown parameter reads as an empty string.
    EXPECT_EQ(copy->getParam("nothing"), "");
    EXPECT_EQ(copy->find("btn")->getEffect(), Shader::TYPE_GRAY);
    copy->find<Label>("lab")->setText("new");
    EXPECT_EQ(cell.find<Label>("lab")->getText(), "old");
    tap(*copy->find("btn"));
    EXPECT_EQ(clicks, 0);

    // The list in the copy makes its items from the copy's own template.
    auto& list = get<ListView>(*copy, "inner");
    ASSERT_NE(list.getItemTemplate(), nullptr);
    EXPECT_NE(list.getItemTemplate(), get<ListView>(cell, "inner").getItemTemplate());
    list.setItemCount(2);
    EXPECT_NE(list.getItem(1), nullptr);
}

TEST_F(WidgetTest, MovesToAnotherParentAndBackWithoutChangingItsPlace) {
    UI& ui = open(
        "<UI><Widget name='a' size='300' at='bottom left'><Widget name='w' size='50' at='top right'/></Widget>"
        "<Widget name='b' size='200' scale='0.5' at='top'/></UI>");
    Widget& widget = get(ui, "w");
    const Vec2 place = widget.getScreenPosition();
    // The two parents differ in size, scale and alignment, so each move has to recompute the local
    // position. Both results are compared with the place read before the first move, so drift
    // cannot build up unnoticed.
    for (const char* parent : {"b", "a"}) {
        widget.moveTo(get(ui, parent));
        EXPECT_NEAR(widget.getScreenPosition().x, place.x, 0.1);
        EXPECT_NEAR(widget.getScreenPosition().y, place.y, 0.1);
    }
}

// Dialogs and bubbles size themselves in the call that sets their text.
TEST_F(WidgetTest, TextsAreMeasuredInTheSameCall) {
    UI& ui = open(R"(<UI>
        <Panel name='bubble' at='center' width='content' padding='10'><Label name='lab' text='a' font='20'/></Panel>
        <Panel name='box' at='top' width='300' padding='10'><Text name='long' text='字' font='20'/></Panel></UI>)");
    Widget& bubble = get(ui, "bubble");
    const float before = bubble.getWidth();
    get<Label>(ui, "lab").setText("一二三四五");
    // Five full-width characters at font size 20 take about 100, and the replaced "a" is taken as
    // half a character, 10, so growth is about 90. Padding cancels out in the difference.
    EXPECT_NEAR(bubble.getWidth() - before, 100 - 20 * 0.5, 8);
    EXPECT_NEAR(get<Label>(ui, "lab").getTextSize().width, 100, 2);

    Widget& box = get(ui, "box");
    const float line = box.getHeight();
    get<Label>(ui, "long").setText("一二三四五六七八九十一二三四五六七八九十");
    // Twenty characters need about 400, more than the fixed width of 300, so the text must wrap
    // and the box grow in height alone.
    EXPECT_GT(box.getHeight(), line + 20);
    EXPECT_FLOAT_EQ(box.getWidth(), 300);

    // A bubble that is used again may be wider than it was.
    Label bubbleText;
    bubbleText.setFontSize(20);
    // The order matters, as one label is reused: twelve characters would need 240, so they wrap at
    // 200 into two lines, and the shorter text after them must shrink the label back to 80 and one
    // line.
    for (auto [text, width, lines] :
         {std::tuple{"一二", 40, 1}, {"一二三四五六七八九十一二", 200, 2}, {"一二三四", 80, 1}}) {
        bubbleText.setText(text);
        bubbleText.sizeToText(200);
        EXPECT_NEAR(bubbleText.getWidth(), width, 3);
        EXPECT_NEAR(bubbleText.getTextSize().height, lines * 24, lines * 5);
    }
}

TEST_F(WidgetTest, StatesWithoutAPictureShowNothing) {
    UI& ui = open(
        "<UI><StateContainer name='s'><Label text='a' name='a'/><Label text='b' name='b'/></StateContainer>"
        "<StatePicture name='p' images='kit/star kit/star-off'/><ProgressBar name='bar'/></UI>");
    auto& states = get<StateContainer>(ui, "s");
    auto& picture = get<StatePicture>(ui, "p");
    // Ends on 0 to show that a valid state still works after two invalid ones.
    for (int state : {1, 100, -1, 0}) {
        states.setState(state);
        picture.setState(state);
        EXPECT_EQ(get(ui, "a").isVisible(), state == 0);
        EXPECT_EQ(get(ui, "b").isVisible(), state == 1);
        EXPECT_EQ(picture.getImage().empty(), state != 0 && state != 1);
    }
    std::vector<float> fills;
    auto& bar = get<ProgressBar>(ui, "bar");
    bar.ValueChanged.connect([&](ProgressBar&, float percent) { fills.push_back(percent); });
    for (double value : {50., 50., 500., -3.}) bar.setValue(value);
    bar.setMaximum(0);
    bar.setValue(5);
    // The repeated 50 reports nothing, 500 is held at 100 and -3 at 0. The two calls with a
    // maximum of 0 add a single 0 between them, not the result of a division by zero.
    EXPECT_EQ(fills, (std::vector<float>{50, 100, 0, 0}));
}

// Reward screens wait for the end of an effect, whether anybody can see it or not.
TEST_F(WidgetTest, APlayOnceAnimationEndsAlsoWhenMissingOrHidden) {
    UI& ui = open("<UI><SpriteWidget name='a' sprite='effect/0/0.csprite' size='50'/></UI>");
    auto& effect = get<SpriteWidget>(ui, "a");
    int ended = 0;
    effect.AnimPlayOnce.connect([&](SpriteWidget& sender) {
        ++ended;
        // The sender is still raising its signal here, so its destruction is put off; by the end
        // of run the page no longer finds it.
        sender.destroyLater();
    });
    effect.setVisible(false);
    effect.play(true);
    run(1);
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(ui.find("a"), nullptr);
}

}  // namespace
