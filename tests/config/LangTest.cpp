/*
 * Checks how lang, langLoose, langTable and replaceRegTag put values into texts. The two functions
 * that the library calls are defined here: storedText hands out the small table below, and
 * reportUnfitValues counts complaints. A test therefore needs no real text table, and an unknown
 * id gives an empty text.
 */
#include "config/Lang.h"

#include <gtest/gtest.h>

#include <map>

namespace corvanth {
namespace {
const std::map<int, std::string> TEXTS = {
    {1, "{0}攻打了{1}"}, {2, "{10}{0}{01}"}, {3, "<font color='#f5dc9c'>曹操</font>"}, {4, "{0}{0} {x} {"}};
int complaints = 0;
}  // namespace

void reportUnfitValues(int, std::size_t, std::size_t) { ++complaints; }

// Returns a reference, so the empty text must outlive the call and is static.
const std::string& storedText(int id) {
    static const std::string NONE;
    auto found = TEXTS.find(id);
    return found == TEXTS.end() ? NONE : found->second;
}

TEST(Lang, FillsPlaceholders) {
    EXPECT_EQ(lang(1), "{0}攻打了{1}");
    EXPECT_EQ(lang(1, "刘备", 5), "刘备攻打了5");
    EXPECT_EQ(lang(1, "刘备"), "刘备攻打了{1}");
    EXPECT_EQ(lang(1, "{1}", 2.5), "{1}攻打了2.5") << "a value is not filled again";
    EXPECT_EQ(lang(1, std::nullopt, 5), "{0}攻打了{1}") << "values after a gap are not used";
    // {10} takes the eleventh value, "X", while {01} is no placeholder and stays.
    EXPECT_EQ(lang(2, 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, "X"), "X0{01}");
    EXPECT_EQ(lang(4, 7), "77 {x} {");
    EXPECT_EQ(lang(99, 7), "");
}

TEST(Lang, ComplainsOfValuesThatDoNotFit) {
    // Sets the count back first, so that earlier calls do not show in the answer.
    const auto complains = [](auto fill) {
        complaints = 0;
        fill();
        return complaints > 0;
    };
    EXPECT_FALSE(complains([] { lang(1, "a", "b"), lang(3), lang(4, 7); }));
    EXPECT_TRUE(complains([] { lang(1); }));
    EXPECT_TRUE(complains([] { lang(1, "a", std::nullopt); }));
    EXPECT_TRUE(complains([] { lang(3, "spare"); }));
    // The loose form puts up with spare values, yet still complains of missing ones.
    EXPECT_FALSE(complains([] { langLoose(3, "spare"); }));
    EXPECT_TRUE(complains([] { langLoose(1, "a"); }));
}

TEST(Lang, OnlyOurOwnTextsBringMarkup) {
    EXPECT_EQ(lang(1, "<b>", std::string("a>b")), "&lt;b&gt;攻打了a&gt;b");
    EXPECT_EQ(lang(1, lang(3), Markup("<br/>")), "<font color='#f5dc9c'>曹操</font>攻打了<br/>");
    EXPECT_EQ(escapeMarkup(escapeMarkup("<")), "&lt;");
}

TEST(Lang, ServerValuesFillOneDigitOnly) {
    struct Entry {
        std::string param;
    };
    // Eleven entries would reach {10}, but here it stays as it is.
    EXPECT_EQ(langTable(2, std::vector<Entry>(11, Entry{"<i>"})), "{10}&lt;i&gt;{01}");
    EXPECT_EQ(langTable(1, std::vector<Entry>{}), "{0}攻打了{1}");
}

TEST(Lang, FillsMarkersByKind) {
    // Values go to markers by kind, not by place: "a" fills %s, then 1 and 2 fill the two %d.
    EXPECT_EQ(replaceRegTag("%s %d %d", {1, "a", 2}), "a 1 2");
    EXPECT_EQ(replaceRegTag("%s %d", {std::nullopt, 2}), "%s %d");
}
}  // namespace corvanth
