/*
 * Loads layouts written as strings and checks where their widgets come to lie, which errors broken
 * ones raise, and how masters, definitions and numbered texts are resolved. Content goes into the
 * fixture's `layouts` map, from which the reader serves it under its file name. open() puts a page
 * on the screen and expects it to load, while manager.loadLayout() returns a page without a parent
 * and throws on an error.
 */
#include "Screen.h"
#include "platform/Log.h"

using namespace nx;

namespace {

class LayoutTest : public Screen {
protected:
    // Left, top, width and height within the page.
    Rect place(Widget& ui, std::string_view name) {
        const Widget& widget = get(ui, name);
        // Within a widget y grows upwards, so its upper left corner is {0, height}. Taking the
        // corner from the page's height turns it into a distance from the top.
        const Vec2 corner = ui.toLocal(widget.toWorld({0, widget.getHeight()}));
        return {std::round(corner.x), std::round(ui.getHeight() - corner.y), std::round(widget.getWidth()),
                std::round(widget.getHeight())};
    }
};

TEST_F(LayoutTest, ArrangesRowsColumnsGridsAndStacks) {
    UI& ui = open(R"(<UI>
      <Column size="fill" padding="10 20" gap="5" justify="start">
        <Row name="row" gap="10" height="100" padding="10">
          <Widget name="a" size="50"/>
          <Widget name="b" size="fill"/>
          <Widget name="c" width="fill" height="20" grow="2" margin="0 10"/>
          <Widget name="mark" size="30" at="top right" x="5" y="5"/>
        </Row>
        <Grid columns="3" gap="10 20" justify="start">
          <Widget name="g0" size="100 40"/><Widget size="100 40"/><Widget size="100 40"/><Widget name="g3" size="100 40"/>
        </Grid>
        <Stack name="rest" size="fill">
          <Widget name="corner" size="60" at="bottom right" margin="0 7 8 0"/>
          <Widget name="full" size="fill" margin="-5"/>
        </Stack>
      </Column></UI>)");
    EXPECT_EQ(place(ui, "row"), (Rect{20, 10, 680, 100}));
    // The row starts at 20, 10 and its padding adds 10, hence x is 30. A height of 50 is centred
    // in 100, hence y is 10 + 25.
    EXPECT_EQ(place(ui, "a"), (Rect{30, 35, 50, 50}));
    EXPECT_EQ(place(ui, "b"), (Rect{90, 20, 190, 80}));  // 680 - 20 - 50 - 20 - 20 margin, a third of it
    EXPECT_EQ(place(ui, "c"), (Rect{300, 50, 380, 20}));
    // A child with `at` takes no part in the row. The row's right edge is 700, so x is 700 - 30 +
    // 5; a positive y moves it up, from 10 to 5.
    EXPECT_EQ(place(ui, "mark"), (Rect{675, 5, 30, 30}));
    // The grid begins at 10 + 100 + 5 = 115, and its second line at 115 + 40 + 10. The first
    // number of `gap` is thus the one between lines.
    EXPECT_EQ(place(ui, "g3"), (Rect{20, 165, 100, 40}));
    EXPECT_EQ(place(ui, "rest"), (Rect{20, 210, 680, 1060}));
    // Four margins run top, right, bottom, left: x is 700 - 7 - 60 and y is 1270 - 8 - 60.
    EXPECT_EQ(place(ui, "corner"), (Rect{633, 1202, 60, 60}));
    EXPECT_EQ(place(ui, "full"), (Rect{15, 205, 690, 1070}));

    // Rows close the gap of what is hidden; what code has sized or moved stays as it is.
    get(ui, "a").setVisible(false);
    EXPECT_EQ(place(ui, "b").x, 30);
    get(ui, "b").setWidth(100);
    // With a hidden and b fixed at 100, c gets what is left: 660 - 100 - 10 - 20 = 530.
    EXPECT_EQ(place(ui, "c"), (Rect{150, 50, 530, 20}));
    get(ui, "corner").setPosition(get(ui, "corner").getPosition() + Vec2{0, 100});
    get(ui, "rest").relayout();
    // Moved up by 100, from 1202 to 1102, and the new layout does not put it back.
    EXPECT_EQ(place(ui, "corner"), (Rect{633, 1102, 60, 60}));
}

TEST_F(LayoutTest, ALongCaptionStaysWithinItsButton) {
    UI& ui = open(
        "<UI><Button name='fixed' width='120' text='一二三四五六七八九十'/>"
        "<Button name='free' at='top' text='一二三四五六七八九十'/></UI>");
    for (const char* name : {"fixed", "free"}) {
        Widget& button = get(ui, name);
        const auto& caption = get<Label>(button, "lab_caption");
        // The caption is measured within its button, so its x and width compare directly with the
        // button's width.
        const Rect around = place(ui, name), inside = {place(button, "lab_caption")};
        EXPECT_GE(inside.x, 0);
        EXPECT_LE(inside.x + inside.width, around.width);
        // In the button with a fixed width the label is narrower than its text; in the free one it
        // has room for the whole text.
        EXPECT_EQ(caption.getWidth() < caption.getTextSize().width, std::string_view(name) == "fixed");
    }
}

TEST_F(LayoutTest, AnErrorNamesFileLineAndWhatIsMeant) {
    // The loop stores each content as ui/bad.ui, so the case with that master names itself and
    // closes the circle.
    const std::pair<const char*, const char*> cases[] = {
        {"<UI>\n<Buton/></UI>", ":2: there is no element <Buton>; did you mean Button?"},
        {"<UI>\n\n<Label txt='a'/></UI>", ":3: Label has no attribute txt; did you mean text?"},
        {"<UI><Label font='big'/></UI>", ":1: font=\"big\": expected a number"},
        {"<UI><Row align='middle'/></UI>", ":1: align=\"middle\": expected one of start center end between fill"},
        {"<UI><Label text='@ok'/></UI>", ":1: text=\"@ok\": expected a number"},
        {"<UI><Label color='#12345'/></UI>", ":1: color=\"#12345\": expected a colour"},
        {"<UI>\n<Set name='a' text='b'/></UI>", ":2: there is no \"a\" to set"},
        {"<UI>\n<Row></UI>", ":2: "},
        {"<Row/>", ":1: the outermost element must be a UI"},
        {"<UI master='ui/none.ui'/>", "there is no layout file ui/none.ui"},
        {"<UI master='ui/bad.ui'/>", ":1: the masters go round in a circle"},
        {"<UI><Define><A is='B'/><B is='A'/></Define><A/></UI>", ":1: A is defined by itself"},
        {"<UI><Define><A is='Row'><A/></A></Define><A/></UI>", ":1: <A> holds itself"},
    };
    // The content changes under one file name, so the reader is set again before each load.
    for (auto [content, message] : cases) {
        layouts["ui/bad.ui"] = content;
        readAnew();
        try {
            manager.loadLayout("ui/bad.ui");
            ADD_FAILURE() << content;
        } catch (const std::runtime_error& error) {
            // The file name stands before the colon and a parser may add words of its own, so a
            // part of the message is enough.
            EXPECT_NE(std::string(error.what()).find(message), std::string::npos) << error.what();
        }
    }
    // A screen with an empty name gets an empty root; one with a broken file none.
    UI ui;
    // load() answers with true or false where loadLayout() throws. ui/bad.ui still holds the last
    // broken case.
    EXPECT_TRUE(ui.load(""));
    EXPECT_FALSE(ui.load("ui/bad.ui"));
}

TEST_F(LayoutTest, PagesAddToTheirMasterOrDoWithoutIt) {
    // `slot` names the widget of the master that takes in the page's own children, here the
    // Column.
    layouts["ui/master.ui"] = "<UI slot='body'><Label name='title'/><Column name='body' size='fill'/></UI>";
    layouts["ui/page.ui"] =
        "<UI master='ui/master.ui'><Set name='title' text='hello'/>"
        "<Define><Big is='Button' height='90'><Set name='lab_caption' font='40'/></Big></Define>"
        "<Big name='ok' text='yes'/></UI>";
    WidgetRef page = manager.loadLayout("ui/page.ui");
    EXPECT_EQ(get<Label>(*page, "title").getText(), "hello");
    EXPECT_EQ(get(*page, "ok").getParentWidget()->getName(), "body");
    EXPECT_FLOAT_EQ(get(*page, "ok").getHeight(), 90);
    EXPECT_EQ(get<Label>(get(*page, "ok"), "lab_caption").getText(), "yes");
    EXPECT_FLOAT_EQ(get<Label>(get(*page, "ok"), "lab_caption").getFontSize(), 40);

    // Loaded with false the master is left out. The Set then finds no title, which raises no error
    // here, and the button hangs directly on the root.
    layouts["ui/bare.ui"] = "<UI master='ui/master.ui'><Set name='title' text='a'/><Button name='ok'/></UI>";
    WidgetRef bare = manager.loadLayout("ui/bare.ui", false);
    EXPECT_EQ(bare->find("title"), nullptr);
    EXPECT_EQ(get(*bare, "ok").getParentWidget(), bare.get());
}

TEST_F(LayoutTest, CaptionsNameTextsThatMayChangeLater) {
    layouts["ui/texts.ui"] =
        "<UI><Button name='ok' text='@7 yes'/><Tab name='tab' text='@7 yes'/>"
        "<ListView name='list' param-empty='@8'/></UI>";
    // Loads the page afresh at each call, so it shows which texts are in force at that moment.
    const auto caption = [this] { return get<Label>(*manager.loadLayout("ui/texts.ui"), "ok/lab_caption").getText(); };
    EXPECT_EQ(caption(), "yes") << "without texts, the words for the reader stand in";

    std::map<int, std::string> texts{{7, "OK"}, {8, "Nothing"}};
    // The function looks into the local map by reference, which is why the change to texts[7]
    // below shows in the next page loaded.
    manager.layouts().setTexts([&texts](int id) { return texts.at(id); });
    const WidgetRef page = manager.loadLayout("ui/texts.ui");
    EXPECT_EQ(get<Label>(*page, "ok/lab_caption").getText(), "OK");
    // A Tab has one label for each of its two looks, and both must get the text.
    for (const char* look : {"tab/btn_up/lab_btnName", "tab/btn_down/lab_btnName"})
        EXPECT_EQ(get<Label>(*page, look).getText(), "OK");
    EXPECT_EQ(get(*page, "list").getParam("empty"), "Nothing");

    texts[7] = "Fine";
    EXPECT_EQ(caption(), "Fine");
}

struct TallScreen : Screen {
    TallScreen() : Screen({1080, 2280}) {}
};

TEST_F(TallScreen, APageCoversItWhateverThePageShows) {
    UI& ui = open("<UI><Picturebox name='img' size='720 1280'/><Label name='lab' text='版本' at='bottom'/></UI>");
    for (const bool visible : {false, true}) get(ui, "img").setVisible(visible);
    // The page stays 720 wide, so its height is 2280 * 720 / 1080 = 1520, whether or not the
    // picture of 1280 is visible.
    EXPECT_EQ(ui.getHeight(), 1520);
}

}  // namespace
