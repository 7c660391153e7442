/*
 * Checks free helpers with literal inputs and expected outputs: text cutting and masking, number
 * and time formats, colours, the fit of the design to a screen, and attribute ids. Nothing is
 * carried from one test to the next, and the amounts test alone runs on the TestGame fixture.
 * Where a helper takes several kinds of input, a loop walks a small table of pairs, so a further
 * case is one more entry.
 */
#include "core/utils/Utility.h"

#include <gtest/gtest.h>

#include <stdexcept>

#include "config/defines/AttributeDefine.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/Common.h"
#include "core/utils/ScreenAdapter.h"
#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

using Texts = std::vector<std::string>;

TEST(Common, CutsAndJoinsTexts) {
    // Empty pieces stay here, even the one after the last comma, whereas utility::splitstring
    // below drops them.
    EXPECT_EQ(Common::split("a,b,,c,", ","), (Texts{"a", "b", "", "c", ""}));
    // With a limit the rest is dropped, not joined to the last piece: "c" is gone.
    EXPECT_EQ(Common::split("a,b,c", ",", 2), (Texts{"a", "b"}));
    EXPECT_EQ(Common::split("a|b|c", "|", 9), (Texts{"a", "b", "c"}));
    EXPECT_EQ(Common::split("", "|"), Texts{""});
    EXPECT_EQ(Common::stringInsert("三国志", "\n"), "三\n国\n志");
    EXPECT_EQ(Common::delExt("a.b/c.png"), "a.b/c");
    EXPECT_EQ(Common::getExt("a.b/c.png"), "png");
    // A dot in a folder name, at the start or at the very end begins no extension, so the path
    // stays whole.
    for (const char* plain : {"a.b/c", ".png", "c."}) EXPECT_EQ(Common::delExt(plain), plain);
    EXPECT_EQ(Common::getChineseNum(15), "十五");
    EXPECT_EQ(Common::getChineseNum(16), "");
}

TEST(Common, WritesNumbersAsPlayersReadThem) {
    // Halves go up, not away from zero, so -2.5 gives -2 where std::round would give -3.
    EXPECT_EQ(Common::rounding(-2.5), -2);
    EXPECT_EQ(Common::rounding(2.5), 3);
    for (auto [number, text] : {std::pair{2.5, "2.5"}, {2.04, "2"}, {2.96, "3"}, {-3.0, "0"}})
        EXPECT_EQ(Common::toChangeNumberFloat(number), text);
    // It goes down even below zero: -1.25 lies between -1.3 and -1.2 and becomes -1.3.
    EXPECT_DOUBLE_EQ(Common::numberToFloatNoRounding(-1.25, 1), -1.3);
    EXPECT_EQ(Common::getMoneyUnit2(1000000), "1,000,000");
    EXPECT_EQ(Common::getMoneyUnit2(-999), "-999");
    EXPECT_EQ(Common::getMoneyUnit2(-12005300), "-12005300");
}

using Amounts = TestGame;

TEST_F(Amounts, AreShortAndNeverRoundedUp) {
    // Digits are cut, so nobody reads more than he owns: 19999 is 1.9999万 and shows as 1.9万, not
    // 2万.
    for (const auto& [amount, text] : {std::pair{999.5, "999.5"},
                                       {1982.7, "1982"},
                                       {9999.9, "9999"},
                                       {19'999, "1.9万"},
                                       {12'345'678, "1234万"},
                                       {250'000'000, "2.5亿"}})
        EXPECT_EQ(Common::getMoneyUnit(amount), text);
}

TEST(Utility, FillsPlaceholders) {
    // Numbers count from 1. {0}, an index past the arguments and an unclosed brace stay as
    // written, and inserted text is not searched again, so the "{1}" put in for {2} survives.
    EXPECT_EQ(utility::format("{1}-{2}-{3}-{0}{", {"x", "{1}"}), "x-{1}-{3}-{0}{");
    EXPECT_EQ(utility::format_t("{name} has {n}", {{"name", "Li"}}), "Li has {n}");
    EXPECT_EQ(utility::splitstring("a,,b,", ","), (Texts{"a", "b"}));
    EXPECT_EQ(utility::urlEncode("a b&c_d"), "a+b%26c%5Fd");
    const std::string uuid = utility::gen_uuid();
    EXPECT_EQ(uuid.size(), 36u);
    // Position 14 follows 8 digits, a hyphen, 4 digits and a hyphen; it holds the UUID's version,
    // 4 for a random one.
    EXPECT_EQ(uuid[14], '4');
}

TEST(Utility, CountsAndCutsCharacters) {
    // A Chinese character is 3 bytes but two columns wide. Width 3 ends inside 中, which is still
    // taken whole: 1 + 1 + 3 = 5 bytes. Zero still gives one character, and -1 gives the full
    // length.
    for (auto [width, bytes] : {std::pair{3, 5u}, {4, 5u}, {0, 1u}, {-1, 8u}})
        EXPECT_EQ(utility::GetUTFLenWithCount("ab中文", width), bytes) << width;
    EXPECT_EQ(utility::GetStringWordNum("a1中"), (utility::WordNum{3, 1, 1}));
    EXPECT_EQ(utility::GetMaxLenStrWithDot("一二三四", 3), "一二三...");
    EXPECT_EQ(utility::GetMaxLenStrWithDot("一二三", 3), "一二三");
    EXPECT_EQ(utility::convertCNStrVertical("一二三"), "一\n二\n三");
    // One shared character is enough, here the "a". The dot in the next case is no wildcard.
    EXPECT_TRUE(utility::findStrIsIncludeStr("Zhang", "xa"));
    EXPECT_FALSE(utility::findStrIsIncludeStr("Li", "."));
    EXPECT_EQ(utility::filter_spec_chars("A©中한😀\xE4"), "A中");
}

TEST(Utility, MasksListedWords) {
    EXPECT_EQ(utility::filterSensitiveWords("xaby ab", {"ab"}).text, "x***y ***");
    EXPECT_EQ(utility::filterSensitiveWords("xaby ab", {"ab"}).count, 2);
    // Once "a" is masked, "ab" is no longer found, so its b stays.
    EXPECT_EQ(utility::filterSensitiveWords("xaby ab", {"a", "ab"}).text, "x***by ***b");
    EXPECT_TRUE(utility::hasSensitiveWords("xaby", {"ab"}));
    EXPECT_FALSE(utility::hasSensitiveWords("xaby", {}));
}

TEST(Utility, WritesTimes) {
    for (auto [seconds, text] : {std::pair{90000.0, "1天"}, {3599.0, "59分"}, {59.9, "59秒"}, {7200.0, "2小时"}})
        EXPECT_EQ(utility::formatAboutTime(seconds), text);
    EXPECT_EQ(utility::turnSecondToString(3725), "01:02:05");
    EXPECT_EQ(utility::turnSecondToString(3725.9, true), "02:05");
    // The date is read as UTC+8: 08:00:30 there is second 30 of the epoch, and 10 less leaves 20.
    EXPECT_EQ(utility::formatTimeFromConfig({1970, 1, 1}, {8, 0, 30}, 10), 20);
    for (auto [number, decimals, rounded] :
         {std::tuple{2.5, 0, 3.0}, {-2.7, 0, -2.0}, {1.005, 2, 1.0}, {2.675, 2, 2.67}})
        EXPECT_DOUBLE_EQ(utility::getRounding(number, decimals), rounded);
}

TEST(ColorUtil, ReadsColoursAndKeepsPlayersTextsPlain) {
    EXPECT_EQ(ColorUtil::parseStr("#ff8000"), ColorUtil::rgb(255, 128, 0));
    EXPECT_EQ(ColorUtil::parseStr("c: 255,128,0"), ColorUtil::rgb(255, 128, 0));
    for (const char* wrong : {"abc", "#ff80", "12,3"}) EXPECT_THROW(ColorUtil::parseStr(wrong), std::exception);
    // Plain text is escaped, so markup typed by a player shows as text; the result of another
    // colour helper stays markup and can be nested.
    EXPECT_EQ(ColorUtil::getRedTxt("<b>"), "<font color='#ed2f2d'>&lt;b&gt;</font>");
    EXPECT_EQ(ColorUtil::getRedTxt(ColorUtil::getBlueTxt(3)),
              "<font color='#ed2f2d'><font color='#84b0df'>3</font></font>");
}

TEST(ScreenAdapter, FitsTheDesignToTheScreen) {
    const ScreenAdapter tall({1080, 2280}), wide({768, 1024});
    // The design is 720 x 1280. 1080 / 720 = 1.5 is the smaller ratio, the height becomes 2280 /
    // 1.5 = 1520, and 1520 / 1280 = 1.1875.
    EXPECT_FLOAT_EQ(tall.UIScale, 1.5f);
    EXPECT_EQ(tall.adjustDesignSize, (nx::Size{720, 1520}));
    EXPECT_FLOAT_EQ(tall.heightScale, 1.1875f);
    EXPECT_FLOAT_EQ(tall.noborderScale, 1.1875f);
    EXPECT_FLOAT_EQ(tall.moneyBarHeight, 50);
    // Here the height decides: 1024 / 1280 = 0.8, so the width is 768 / 0.8 = 960 units, 4/3 of
    // 720.
    EXPECT_FLOAT_EQ(wide.widthScale, 4 / 3.f);
    EXPECT_FLOAT_EQ(wide.moneyBarHeight, 200 / 3.f);
}

TEST(AttributeDefine, NumbersFollowTheSoldierClasses) {
    EXPECT_EQ(KING_BOW_SOWER_MELEE_DAM_ADD, 2262);
    EXPECT_EQ(KING_STONE_CAR_DAMAGE_DEC + 1, KING_STONE_HIT_RATE);
    EXPECT_EQ(ofSoldierClass(KING_SHIELD_HP, SOLDIER_CLASSES), KING_STONE_CAR_HP);
    int base = 0;
    // Counting over a range of ids notices a base attribute that was added or lost by accident.
    for (int id = 0; id < 3000; ++id) base += isBaseAttribute(id);
    EXPECT_EQ(base, 24);
    EXPECT_EQ(spreadAttribute(KING_DAM_REDUCE), KING_SHIELD_DAMAGE_DEC);
    EXPECT_EQ(spreadAttribute(KING_CITY_DEFENSE), std::nullopt);
}

}  // namespace
}  // namespace corvanth
