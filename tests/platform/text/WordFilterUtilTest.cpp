/*
 * Fills a filter from a list or a file and checks which characters turn into stars and how many
 * finds are counted.
 */
#include "platform/text/WordFilterUtil.h"

#include <gtest/gtest.h>

#include "platform/io/Files.h"
#include "tests/platform/LogCatcher.h"
#include "tests/platform/TemporaryFolder.h"

TEST(WordFilterUtil, MasksEachCharacterOfAListedWord) {
    nx::WordFilterUtil filter;
    filter.setKeywords({"外挂", "lt", "admin", "he", "she", "hers", "abcd", "bc", "官方客服", "客服", "他", "hers"});
    struct Case {
        std::string_view text, masked;
        int found;
    };
    // The lt inside a complete &lt; is left alone, but without the semicolon it is masked.
    // Overlapping words count as one find, so ushers gets five stars and a count of 1.
    for (const Case& c : {Case{"今天天气好", "今天天气好", 0},
                          {"卖外挂，外挂！", "卖**，**！", 2},
                          {"AdMiN", "*****", 1},
                          {"&lt;b&gt; lt 你&lt;好", "&lt;b&gt; ** 你&lt;好", 1},
                          {"l&lt;t &ltx", "l&lt;t &**x", 1},
                          {"ushers", "u*****", 1},  // she and hers overlap
                          {"abce", "a**e", 1},      // a longer word that breaks off hides the shorter one
                          {"官方客服", "****", 1},
                          {"官方官方客", "官方官方客", 0},
                          {"", "", 0}}) {
        const auto result = filter.filter(c.text);
        EXPECT_EQ(result.text, c.masked);
        EXPECT_EQ(result.found, c.found) << c.text;
    }
}

TEST(WordFilterUtil, ReadsOneWordALine) {
    TemporaryFolder folder;
    // The file mixes a byte order mark, both kinds of line end, blank lines and a last line
    // without an end; none of these may become part of a word.
    folder.put("filterWord.txt", "\xEF\xBB\xBF代充\r\n\r\n  \n外挂\r\n\n私服");
    const nx::Files files(folder.path() + "home", folder.path());
    nx::WordFilterUtil filter;
    EXPECT_EQ(filter.filter("代充").found, 0);
    EXPECT_TRUE(filter.loadKeywordsFromFile(files, "filterWord.txt"));
    EXPECT_EQ(filter.filter("代充 外挂 私服\r\n").text, "** ** **\r\n");
    LogCatcher log;
    EXPECT_FALSE(filter.loadKeywordsFromFile(files, "missing.txt"));
    // A failed load leaves the earlier words in force.
    EXPECT_EQ(filter.filter("代充").found, 1);
}
