/*
 * Checks that parsing keeps whole numbers and empty containers intact, that typed lookups fall
 * back to the default on a mismatch, and that errors name the place.
 */
#include "platform/io/Json.h"

#include <gmock/gmock.h>

using testing::HasSubstr;
using testing::ThrowsMessage;

TEST(Json, KeepsWholeNumbersAndEmptyRecords) {
    // 9007199254740993 is 2^53 + 1, which a double would round to 9007199254740992, so the round
    // trip shows that it stays an integer.
    const std::string text = R"({"packageVersion":105,"id":9007199254740993,"extList":{},"files":[]})";
    const auto value = nx::parseJson(text);
    EXPECT_EQ(boost::json::serialize(value), text);
    EXPECT_TRUE(value.at("extList").is_object());
}

TEST(Json, ReadsMembersOfTheKindAskedForOrTheDefault) {
    const auto value = nx::parseJson(R"({"status":1,"rate":0.5,"msg":"好","ok":true,"none":null})");
    const auto& object = value.as_object();
    EXPECT_EQ(nx::jsonMember(object, "status", 0), 1);
    EXPECT_EQ(nx::jsonMember(object, "status", 0.0), 1.0);
    // The default's type chooses the kind: 1 may be read as 1.0, but 0.5 asked for as an int gives
    // 7, not a truncated 0.
    EXPECT_EQ(nx::jsonMember(object, "rate", 7), 7);
    EXPECT_EQ(nx::jsonMember(object, "msg", std::string()), "好");
    EXPECT_EQ(nx::jsonMember(object, "msg", 3), 3);
    EXPECT_EQ(nx::jsonMember(object, "ok", false), true);
    EXPECT_EQ(nx::jsonMember(object, "none", std::string("x")), "x");
    EXPECT_EQ(nx::jsonMember(object, "missing", 4), 4);
}

TEST(Json, SaysWhereATextIsInvalid) {
    // Lines and columns count from 1, and a text that stops early is reported just behind its end:
    // {"a": has five characters, hence column 6.
    for (const auto& [text, place] : {std::pair{"{\"a\":1,\n  b}", "line 2, column 3"},
                                      {"", "line 1, column 1"},
                                      {"{\"a\":", "line 1, column 6"},
                                      {"{} x", "line 1, column 4"}}) {
        EXPECT_THAT([text = text] { nx::parseJson(text); }, ThrowsMessage<std::runtime_error>(HasSubstr(place)))
            << text;
    }
}
