/*
 * Checks the counting of UTF-8 characters, the taking of one visible sign and the cutting after a
 * number of characters, with broken bytes among the input.
 */
#include "platform/text/Utf8.h"

#include <gtest/gtest.h>

TEST(Utf8, CountsCharacters) {
    struct Case {
        std::string_view text;
        std::size_t characters;
    };
    // A sequence that is cut short counts as one character. The last literal is split because
    // "\xE5a" would be read as a single hex escape.
    for (const Case& c : {Case{"", 0},
                          {"abc", 3},
                          {"刘备liu", 5},
                          {"é😀", 2},
                          {"\x80\xFFz", 3},  // bytes that begin no character
                          {"a\xE5\x88", 2},  // cut inside a character
                          {"\xE5"
                           "a",
                           2}}) {
        EXPECT_EQ(nx::countCharacters(c.text), c.characters) << c.text;
    }
}

TEST(Utf8, TakesWhatAReaderSeesAsOneSign) {
    for (std::string_view sign : {"关", "e\u0301", "👨‍👩‍👧", "👍🏽", "🇨🇳", "❤️", "\x80"}) {
        // The flag that follows shows that a flag takes just its own pair of code points and not
        // the next pair too.
        const std::string text = std::string(sign) + "🇫🇷a";
        std::string_view rest = text;
        EXPECT_EQ(nx::takeSign(rest), sign);
    }
    std::string_view none;
    EXPECT_EQ(nx::takeSign(none), "");
}

TEST(Utf8, CutsBetweenCharacters) {
    EXPECT_EQ(nx::firstCharacters("关羽yu", 3), "关羽y");
    EXPECT_EQ(nx::firstCharacters("关羽", 9), "关羽");
    EXPECT_EQ(nx::firstCharacters("关羽", 0), "");
}
