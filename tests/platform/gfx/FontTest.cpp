/*
 * Checks text twice over: as a layout, through its size, lines and pieces, and as pixels in a
 * drawn frame. Both fixtures build the same chain, in which the fonts are made from a renderer and
 * a picture cache, and the cache from that renderer and a game thread. Layout tests open the
 * renderer without a display, while drawing tests pass the layout and a matrix to the fonts and
 * search the image read back for lit pixels. Where a line broke is found by comparing widths with
 * the expected longest line set alone.
 */
#include "platform/gfx/Font.h"

#include <chrono>

#include "platform/GameThread.h"
#include "platform/Log.h"
#include "platform/gfx/Atlas.h"
#include "tests/platform/gfx/Canvas.h"

using namespace nx;

namespace {

// Texts are set without a display.
class TextTest : public testing::Test {
protected:
    // A width of 0 sets no limit, so the text breaks just where it has line feeds.
    TextLayout plain(std::string_view text, float width = 0, TextStyle style = {.size = 20}) {
        return fonts->layout(text, style, width, Align::LEFT);
    }
    TextLayout rich(std::string_view text, float width = 0, Align align = Align::LEFT) {
        return fonts->layoutRich(text, {.size = 20}, width, align);
    }

    // The order counts: each member is built from those above it, and they are destroyed from the
    // last to the first, so the fonts go before the cache and the renderer they were given.
    std::unique_ptr<Renderer> renderer = openRenderer({});
    GameThread gameThread;
    std::unique_ptr<PictureCache> pictures = createPictureCache(*renderer, gameThread, 1);
    std::unique_ptr<Fonts> fonts = createFonts(*renderer, *pictures);
};

class TextPictureTest : public Canvas {
protected:
    TextPictureTest() : Canvas({300, 100}) {}

    // Where the signs begin and end, in pixels from the upper left.
    static Rect ink(const Image& image) {
        // The bounds start inside out and close in on the pixels found. Right and bottom lie one
        // past the last lit pixel, so that their differences are widths; one lit pixel gives a
        // width of 1, an empty image a negative one.
        int left = image.width, top = image.height, right = 0, bottom = 0;
        for (int y = 0; y < image.height; ++y)
            for (int x = 0; x < image.width; ++x)
                if (image.at(x, y).r > 100)
                    left = std::min(left, x), right = std::max(right, x + 1), top = std::min(top, y),
                    bottom = std::max(bottom, y + 1);
        return {float(left), float(top), float(right - left), float(bottom - top)};
    }

    // The renderer belongs to Canvas, the base class, so it exists before these members and
    // outlives them.
    GameThread gameThread;
    std::unique_ptr<PictureCache> pictures = createPictureCache(*renderer, gameThread, 1);
    std::unique_ptr<Fonts> fonts = createFonts(*renderer, *pictures);
};

}  // namespace

TEST_F(TextTest, IsMeasuredAtOnce) {
    const float one = plain("兵").size.width;
    EXPECT_FLOAT_EQ(one, 20);
    EXPECT_FLOAT_EQ(plain("兵营").size.width, 2 * one);
    EXPECT_GT(plain("兵  ").size.width, plain("兵").size.width) << "trailing blanks count";
    // Three signs have two gaps, hence 2 * -3 = -6: nothing is added after the last sign.
    EXPECT_FLOAT_EQ(plain("99+", 0, {.size = 20, .letterSpacing = -3}).size.width, plain("99+").size.width - 6);
    EXPECT_EQ(plain("升\n级\n").lines, 3);
    // The spacing comes once, between the two lines, and not below the second.
    EXPECT_FLOAT_EQ(plain("升\n级", 0, {.size = 20, .lineSpacing = 15}).size.height, 2 * plain("升").size.height + 15);
    EXPECT_EQ(plain("").size.width, 0);
    // An empty text still has the height of a line, so what is placed beneath it doesn't move up.
    EXPECT_GT(plain("").size.height, 0);
    // These are the first two of the three bytes that make 兵 in UTF-8; a text cut off there must
    // still be laid out.
    EXPECT_EQ(plain("\xe5\x85", 0).lines, 1) << "half a character";
}

TEST_F(TextTest, BreaksChineseAnywhereAndLatinByWords) {
    // At size 20 a width of 100 takes five signs. Ten signs would fill two lines, but in the third
    // case the comma would begin the second one, so 的 goes down with it and the rest no longer
    // fits without a third line.
    const struct {
        const char* text;
        float width;
        int lines;
    } cases[] = {
        {"攻守兼备的重步兵", 100, 2},     {"攻守兼备的重步兵", 0, 1},
        {"攻守兼备的，重步兵力", 100, 3},                                        // no line begins with a comma
        {"attack and defence", 110, 2},   {"unbreakablewordwithoutend", 90, 3},  // longer than any line
        {"攻守兼备的     ", 100, 1},                                             // blanks hang over the edge
        {"攻守兼备的", 100, 1},                                                  // as wide as the line
    };
    for (const auto& c : cases) {
        const TextLayout text = plain(c.text, c.width);
        EXPECT_EQ(text.lines, c.lines) << c.text;
        if (c.width > 0) {
            EXPECT_LE(text.size.width, c.width) << c.text;
        }
    }
}

TEST_F(TextTest, NoSignStandsAloneOnTheLastLineAndNoFigureIsTornApart) {
    // Six signs at five to a line would leave 重 alone, so the break comes one sign earlier, four
    // and two. A full stop is no company for it either. A line feed in the text is kept even if
    // one sign is left over.
    const struct {
        const char *text, *longestLine;
    } cases[] = {{"攻守兼备的重", "攻守兼备"},  // where five would fit
                 {"攻守兼备的重。", "攻守兼备"},
                 {"攻守兼备的\n重", "攻守兼备的"},  // as it was written
                 {"训练 (200/20)", "(200/20)"}};
    for (const auto& [text, longestLine] : cases) {
        EXPECT_EQ(plain(text, 100).lines, 2) << text;
        // The width of a layout is that of its widest line, so this tells where the text was
        // broken, which the number of lines alone would not.
        EXPECT_FLOAT_EQ(plain(text, 100).size.width, plain(longestLine).size.width) << text;
    }
}

TEST_F(TextTest, CentredTextBreaksBetweenItsLastClauses) {
    // A width of 140 takes seven signs. The first text breaks after its comma into five and four.
    // In the second that would make two above seven, so the line is filled instead. In the third
    // nine signs would follow the comma, too many for a line, so it is filled with seven as well.
    const struct {
        const char *text, *longestLine;
    } cases[] = {{"攻守兼备，确定吗？", "攻守兼备，"},                 // where seven would fit
                 {"攻，守兼备的重步兵", "攻，守兼备的重"},             // a short line above looks worse
                 {"攻守兼备，重步兵重步兵重步兵", "攻守兼备，重步"}};  // too much for one line
    for (const auto& [text, longestLine] : cases) {
        const TextLayout centred = fonts->layout(text, {.size = 20}, 140, Align::CENTER);
        EXPECT_EQ(centred.lines, 2) << text;
        EXPECT_FLOAT_EQ(centred.size.width, plain(longestLine).size.width) << text;
    }
}

TEST_F(TextTest, MarkupGivesColoursSizesPicturesAndLinks) {
    // Added before the text is laid out, because the markup gives just a height: 20 of 40 is half,
    // so the picture becomes 15 wide.
    pictures->add("com_icon_money_6.png", Image(30, 40), {30, 40});
    const TextLayout text = rich(
        "<text align = center>前<font color='#5dd55a' font-size = 30>大</font>"
        "<image valign=center height = 20 src=com_icon_money_6.png></image>"
        "<font touch='true' value='120|45' underline=1>链接</font>后</text>");
    // The pieces are 前, 大, the picture, the link and 后. The test ends here if the count differs,
    // as the lines below use them by index.
    ASSERT_EQ(text.pieces().size(), 5u);
    EXPECT_EQ(text.align, Align::CENTER);
    EXPECT_EQ(text.pieces()[1].style.color, (Color{0x5d, 0xd5, 0x5a, 255}));
    EXPECT_EQ(text.pieces()[1].style.size, 30);
    EXPECT_EQ(text.pieces()[2].box.width, 15);
    // The picture is 20 high, so y + 10 is its middle, which must be the middle of the line that
    // the larger 大 has made higher.
    EXPECT_FLOAT_EQ(text.pieces()[2].box.y + 10, text.size.height / 2);
    EXPECT_TRUE(text.pieces()[3].style.underline);
    // The last piece has the default colour again: closing a font tag brings back the style from
    // before it.
    EXPECT_EQ(text.pieces()[4].style.color, Color{});
    const Rect link = text.pieces()[3].box;
    ASSERT_TRUE(text.linkAt({link.x + 1, link.y + 1}));
    EXPECT_EQ(text.linkAt({link.x + 1, link.y + 1})->link, "120|45");
    // One unit left of the link lies the picture, which carries no link.
    EXPECT_FALSE(text.linkAt({link.x - 1, link.y + 1}));
}

TEST_F(TextTest, LinesAskForTheirOwnAlignmentWithinTheFrame) {
    const TextLayout text =
        rich("<text align=left>兵营兵营<br/><font align=right>右</font></text>", 200, Align::CENTER);
    // The tag in the text outweighs the alignment given in the call, and the font tag outweighs it
    // in turn for the second line: 右 is 20 wide and ends at 200, so it begins at 180.
    EXPECT_EQ(text.align, Align::LEFT);
    EXPECT_FLOAT_EQ(text.pieces()[0].box.x, 0);
    EXPECT_FLOAT_EQ(text.pieces()[1].box.x, 180);
}

TEST_F(TextTest, BrokenMarkupNeverFailsAndTheRestStillShows) {
    // The right column is set as plain text and must be just as wide. Unknown entities and single
    // signs such as < before a blank are shown as written, while a tag or entity cut off by the
    // end of the text disappears.
    const struct {
        const char *markup, *shown;
    } cases[] = {
        {"a &lt;b&gt; c", "a <b> c"},
        {"&nbsp; q&a", "&nbsp; q&a"},
        {"1 < 2 & 3 > 2", "1 < 2 & 3 > 2"},
        {"<b>a</b><nix x=>b", "ab"},
        {"a</font></text>b", "ab"},
        {"<font color='#ff0000>a</font> it's", "a it's"},
        {"<font color=#12>a", "a"},
        {"a<font col", "a"},
        {"a<", "a"},
        {"a<font color='#ffff", "a"},
        {"a&l", "a"},
        {"a<image src=></image><image>b", "ab"},
        {"<font font-size=-5>a</font>", "a"},
    };
    for (const auto& c : cases) EXPECT_FLOAT_EQ(rich(c.markup).size.width, plain(c.shown).size.width) << c.markup;
    // Two forms of the tag, in small and capital letters, and one line feed make three breaks and
    // so four lines.
    EXPECT_EQ(rich("a<br/>b\nc<BR>d").lines, 4);
}

// Who copies a text with pictures pastes one of these for each.
TEST_F(TextTest, TheSignForAPictureShowsNothing) {
    for (const TextLayout& text : {plain("\uFFFC兵\uFFFC营"), rich("\uFFFC兵\uFFFC营")}) {
        // With the placeholders gone the signs on either side join into one piece, without a gap
        // between them.
        EXPECT_EQ(text.pieces().size(), 1u);
        EXPECT_FLOAT_EQ(text.size.width, plain("兵营").size.width);
    }
}

TEST_F(TextPictureTest, SignsStandInTheMiddleOfTheirLineAndInsideIt) {
    for (const char* text : {"国家", "国1H", "HE10"}) {
        const TextLayout layout = fonts->layout(text, {.size = 40}, 0, Align::LEFT);
        const Rect seen = ink(frame([&] {
            fonts->draw(*renderer, layout, {1, 0, 0, 1, 20, 90}, 1, Shader::TYPE_NONE);
        }));
        // The text hangs down from y = 90 in a frame 100 high, so its upper edge is in row 10 of
        // the image and its middle half its height below that.
        EXPECT_NEAR(seen.y + seen.height / 2, 10 + layout.size.height / 2, 1.5) << text;
        EXPECT_GE(seen.x, 20);
        EXPECT_LE(seen.x + seen.width, 20 + layout.size.width);
    }
}

TEST_F(TextPictureTest, OutlinesGrowTheSignsEvenly) {
    auto show = [&](float outline) {
        const TextLayout layout =
            fonts->layout("国", {.size = 40, .outline = outline, .outlineColor = {255, 255, 255, 255}}, 0, Align::LEFT);
        return ink(frame([&] { fonts->draw(*renderer, layout, {1, 0, 0, 1, 20, 90}, 1, Shader::TYPE_NONE); }));
    };
    // An outline of 3 goes outwards on all sides: the corner moves by 3, and width and height grow
    // by twice that.
    const Rect bare = show(0), outlined = show(3);
    EXPECT_NEAR(bare.x - outlined.x, 3, 1);
    EXPECT_NEAR(bare.y - outlined.y, 3, 1);
    EXPECT_NEAR(outlined.width - bare.width, 6, 1);
    EXPECT_NEAR(outlined.height - bare.height, 6, 1);
}

TEST_F(TextPictureTest, SignsThatMoveToAnotherPageLookTheSame) {
    constexpr int ON_A_PAGE = 72;
    const auto iconOf = [](int i) { return "icon " + std::to_string(i); };
    // One icon more than the constant, so that the signs set afterwards land on a later page.
    // Removing the second half of the icons then leaves room for them on an earlier one.
    for (int i = 0; i <= ON_A_PAGE; ++i) pictures->add(iconOf(i), nx::plain(120, 110, {90, 0, 0, 255}), {60, 55});
    const TextLayout layout = fonts->layout("国家HE10", {.size = 40, .outline = 2}, 0, Align::LEFT);
    const auto look = [&] {
        return frame([&] { fonts->draw(*renderer, layout, {1, 0, 0, 1, 20, 90}, 1, Shader::TYPE_NONE); }).rgba;
    };
    const auto before = look();
    for (int i = ON_A_PAGE / 2; i <= ON_A_PAGE; ++i) pictures->remove(iconOf(i));
    // The test stops if nothing was moved, since equal frames would then prove nothing.
    ASSERT_TRUE(pictures->atlas().closeUp());
    EXPECT_EQ(look(), before);
}

TEST_F(TextPictureTest, TextIsSharpAgainOnceItsSizeSettles) {
    auto grey = [&](float scale) {  // pixels that are neither sign nor ground
        const TextLayout layout = fonts->layout("亘", {.size = 20}, 0, Align::LEFT);
        const Image image = frame([&] {
            fonts->draw(*renderer, layout, {scale, 0, 0, scale, 20, 95}, 1, Shader::TYPE_NONE);
        });
        int count = 0;
        for (int y = 0; y < image.height; ++y)
            for (int x = 0; x < image.width; ++x) count += image.at(x, y).r > 20 && image.at(x, y).r < 235;
        return count;
    };
    // Draws the signs small first, so that the next frame, at four times the size, has just the
    // small ones to stretch. Stretched edges spread over many grey pixels.
    grey(1);
    const int stretched = grey(4);
    // Holds the size for some frames before counting again; by then the signs must have been made
    // anew, with less than two thirds of the grey.
    for (int i = 0; i < 3; ++i) grey(4);
    EXPECT_LT(grey(4), stretched * 2 / 3);
}
