/*
 * Follows a chat text from the player's hand to the screen. decodeMsg() makes markup of it and, if
 * it is a position, a link; handleMsg() takes that link and calls gotoTilePoint. GetShortName()
 * cuts finished markup to a width for previews.
 */
#include "core/utils/ChatUtil.h"

#include "platform/text/WordFilterUtil.h"
#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

using ChatUtilTest = TestGame;

TEST_F(ChatUtilTest, APositionAloneIsALink) {
    const struct {
        const char* text;
        int x, y;
    } LINKS[] = {{"123,45", 123, 45},  {"123:45", 123, 45},   {"123.45", 123, 45},
                 {"123，45", 123, 45}, {"760,760", 760, 760}, {"007,08", 7, 8}};
    for (const auto& [text, x, y] : LINKS) {
        const auto message = Game->ChatUtil.decodeMsg(text);
        ASSERT_TRUE(message.code) << text;
        EXPECT_EQ(message.code->x, x);
        EXPECT_EQ(message.code->y, y);
    }
    EXPECT_EQ(Game->ChatUtil.decodeMsg("007,08").content, "<font underline=1>(7,8)</font>");
    // Not a position: a coordinate above 760, a third number, anything before or behind it, a
    // missing or oversized number, another separator. Such text comes back unchanged.
    for (const char* text : {"761,5", "12,34,56", "12,34 ", "x12,34", "12,", "99999999999,1", "12;34", ""}) {
        const auto message = Game->ChatUtil.decodeMsg(text);
        EXPECT_FALSE(message.code) << text;
        EXPECT_EQ(message.content, text);
    }
}

TEST_F(ChatUtilTest, PlayersWriteNoMarkupAndNoForbiddenWords) {
    // The filter has to run before the escaping: "lt" is forbidden here, and the other way round
    // it would hit the "&lt;" that the escaping makes.
    Game->wordFilterUtil.setKeywords({"lt", "坏"});
    const auto message = Game->ChatUtil.decodeMsg("<b>坏");
    EXPECT_EQ(message.content, "&lt;b&gt;*");
}

TEST_F(ChatUtilTest, ATappedPositionIsGoneTo) {
    int went = 0;
    // One number holds both coordinates, so 12034 also shows that x and y were not swapped.
    Game->ChatUtil.gotoTilePoint = [&](int x, int y) { went = x * 1000 + y; };
    Game->ChatUtil.handleMsg(Game->ChatUtil.decodeMsg("12,34").code);
    EXPECT_EQ(went, 12034);
    Game->ChatUtil.handleMsg(std::nullopt);
    Game->ChatUtil.handleMsg(ChatLink{.type = MSGDATA::Email});
}

TEST_F(ChatUtilTest, PreviewsFitAndStayWhole) {
    const auto repeat = [](std::string_view piece, int times) {
        std::string text;
        while (times-- > 0) text += piece;
        return text;
    };
    // A Chinese character counts 2 and a Latin letter 1, so 26 of the former fill 52. Tags count
    // nothing, an entity such as "&lt;" counts 1 and is never cut apart, and the dots come on top.
    // Text of exactly 52 stays as it is.
    const std::pair<std::string, std::string> CASES[] = {
        {repeat("汉", 30), repeat("汉", 26) + "..."},
        {repeat("a", 52), repeat("a", 52)},
        {"<font color='#5dd55a'>" + repeat("a", 53) + "</font>", "<font color='#5dd55a'>" + repeat("a", 52) + "..."},
        {repeat("a", 51) + "&lt;b", repeat("a", 51) + "&lt;..."},
    };
    for (const auto& [text, fitted] : CASES) EXPECT_EQ(ChatUtil::GetShortName(Markup(text), 52), fitted);
}

}  // namespace
}  // namespace corvanth
