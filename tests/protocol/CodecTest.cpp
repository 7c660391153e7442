/*
 * Sends messages through encode and decode and compares what comes out, then feeds the codec
 * values and bytes that it has to refuse. The small templates below turn both directions into
 * expressions and a CodecError into its text, so that a case fits into one line of a table.
 * Refusals are compared word for word, so a change to the wording of an error breaks these tests
 * too.
 */
#include "protocol/Codec.h"

#include <gmock/gmock.h>

#include <limits>

#include "protocol/AccountProtocol.h"
#include "protocol/ItemProtocol.h"
#include "protocol/KingProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/SysProtocol.h"

namespace corvanth {
namespace {

using testing::HasSubstr;

template <class M>
std::string encoded(const M& message) {
    std::string bytes;
    encode(message, bytes);
    return bytes;
}

// The bytes are only borrowed. Passing the result of encoded() straight in works because that
// temporary lives until the end of the full expression, after decode has run.
template <class M>
M decoded(std::string_view bytes) {
    M message;
    decode(bytes, message);
    return message;
}

// What `action` complains about, or nothing.
template <class F>
std::string complaint(F action) {
    // Only a CodecError becomes text; an exception of another kind goes through and fails the
    // test.
    try {
        action();
    } catch (const CodecError& error) {
        return error.what();
    }
    return "";
}

TEST(CodecTest, KeepsRecordsInRecords) {
    const SC_BUILD_DATA sent{.type = 1,
                             .build_list = {{.id = 3,
                                             .type = 23,
                                             .lvl = 12,
                                             .left_time = 1790000000,
                                             .detail = {{1001, 70000}, {1002, -5}},
                                             .is_help = 1},
                                            {.id = 4}}};
    const auto got = decoded<SC_BUILD_DATA>(encoded(sent));
    ASSERT_EQ(got.build_list.size(), 2u);
    EXPECT_EQ(got.build_list[0].left_time, 1790000000);
    EXPECT_EQ(got.build_list[0].detail[1].value, -5);
    // Comparing the texts covers the printed fields of both records at once, also those that the
    // second one leaves at their defaults.
    EXPECT_EQ(toText(got), toText(sent));
    EXPECT_THAT(toText(got), HasSubstr("detail=[{type=1001 value=70000} {type=1002 value=-5}] is_help=1}"));
}

TEST(CodecTest, KeepsTheWidestValues) {
    constexpr auto MOST = std::numeric_limits<std::int64_t>::max();
    // Besides zero and the extremes, these ids need more than 32 and 48 bits, where a narrower
    // number on the way would cut them off.
    for (const std::int64_t id :
         {std::int64_t{0}, std::int64_t{1}, std::int64_t{1} << 32, std::int64_t{1} << 48, MOST, std::int64_t{-1}})
        EXPECT_EQ(decoded<CS_ACCOUNT_SELECT_PLAYER>(encoded(CS_ACCOUNT_SELECT_PLAYER{Id64{id}})).player_id, Id64{id});
    // The values lie on both sides of what one and two bytes hold, signed and unsigned: 255 must
    // not come back as -1, nor 65536 as 0.
    for (const int value :
         {0, -1, 127, -128, 255, 256, 65535, 65536, std::numeric_limits<int>::max(), std::numeric_limits<int>::min()})
        EXPECT_EQ(decoded<SC_SYS_PING>(encoded(SC_SYS_PING{value})).time, value);
    // The lowest value of an int8 field; one less would be refused.
    EXPECT_EQ(decoded<SC_BUILD_REMOVE>(encoded(SC_BUILD_REMOVE{-128})).landId, -128);
    // Not even a head is written for this message, so an empty payload is a valid one.
    EXPECT_EQ(encoded(CS_SYS_PING{}), "");
}

TEST(CodecTest, KeepsListsOfPlainValues) {
    SC_DELETE_BUILD_KEY keys{.landId = 7};
    SC_GET_PLAYER_BLACK_LIST players;
    for (int i = 0; i < 9; ++i) {
        keys.key.push_back(i * 4000);
        // The ids grow by seven bits a step, from 1 to 2 to the power of 56, and the keys from 0
        // to 32000, so one list mixes very different widths.
        players.player_list.push_back(Id64{std::int64_t{1} << (i * 7)});
    }
    EXPECT_EQ(toText(decoded<SC_DELETE_BUILD_KEY>(encoded(keys))), toText(keys));
    EXPECT_EQ(decoded<SC_GET_PLAYER_BLACK_LIST>(encoded(players)).player_list, players.player_list);
}

TEST(CodecTest, DecodingReplacesWhatWasThere) {
    // The old message has a type, a sum_detail and a detail inside its record, and the new one has
    // none of them. Whatever decode left alone, instead of resetting it, would show up in the
    // text.
    SC_BUILD_DATA message{.type = 2, .sum_detail = {{1, 1}}, .build_list = {{.id = 9, .detail = {{5, 5}}}}};
    decode(encoded(SC_BUILD_DATA{.build_list = {{.id = 1}}}), message);
    EXPECT_EQ(toText(message), toText(SC_BUILD_DATA{.build_list = {{.id = 1}}}));
}

TEST(CodecTest, RefusesWhatDoesNotFitAndSendsNothing) {
    std::string out = "header";
    // With a 64-bit size_t this is 2 to the power of 64 less 1. Turned into a signed number it
    // would wrap to -1, which fits into int32 and would go out unnoticed; the error therefore
    // names the largest int64 instead.
    const std::size_t tooMany = std::numeric_limits<std::size_t>::max();
    const std::pair<std::string, std::string> cases[] = {
        {complaint([&] { encode(CS_BUILD_OPERATION{.id = 3, .build_type = 128}, out); }),
         "CS_BUILD_OPERATION.build_type: 128 does not fit into int8"},
        {complaint([&] { encode(CS_EXCHANGE{.num = -40000}, out); }),
         "CS_EXCHANGE.num: -40000 does not fit into int16"},
        {complaint([&] { encode(CS_ARMY_RECRUIT{.num = std::int64_t{1} << 31}, out); }),
         "CS_ARMY_RECRUIT.num: 2147483648 does not fit into int32"},
        {complaint([&] { encode(CS_ARMY_RECRUIT{.num = tooMany}, out); }),
         "CS_ARMY_RECRUIT.num: 9223372036854775807 does not fit into int32"},
        {complaint([&] { encode(SC_BUILD_DATA{.build_list = {{.lvl = 300}}}, out); }),
         "SC_BUILD_DATA: pt_build_info.lvl: 300 does not fit into int8"},
        {complaint([&] { encode(CS_CHECK_NAME{std::string(MAX_TEXT_BYTES + 1, 'x')}, out); }),
         "CS_CHECK_NAME.name: the text is too long"},
        {complaint([&] {
             encode(CS_CURE_WOUND{1, std::vector<pt_army_data>(MAX_LIST_ITEMS + 1)}, out);
         }),
         "CS_CURE_WOUND.army_list: the list is too long"},
    };
    for (const auto& [got, wanted] : cases) EXPECT_EQ(got, wanted);
    // No refused message may leave a part of itself behind, for the caller may already have other
    // bytes in the same string.
    EXPECT_EQ(out, "header");
}

TEST(CodecTest, RefusesBytesThatAreNoSuchMessage) {
    const std::string whole = encoded(SC_BUILD_DATA{.type = 1, .build_list = {{.id = 3, .detail = {{1001, 70000}}}}});
    // Cuts the message at each possible place, the empty string included, so the end falls once
    // within every part of it.
    for (std::size_t length = 0; length < whole.size(); ++length)
        EXPECT_THAT(complaint([&] { decoded<SC_BUILD_DATA>(whole.substr(0, length)); }), HasSubstr("ends too early"));
    using namespace std::string_literals;
    // The suffix s keeps the zero byte in "\x02\x00\x01", where a plain literal would end. There
    // the two bytes after the head, low one first, make 256. The last two cases announce a huge
    // length with nothing behind it: the complaint is about the length and not about missing
    // bytes, so the limit is checked before the content is read.
    const std::pair<std::string, std::string> cases[] = {
        {complaint([&] { decoded<SC_BUILD_DATA>(whole + 'x'); }), "SC_BUILD_DATA: there are more bytes than fields"},
        {complaint([&] { decoded<SC_BUILD_REMOVE>("\x02\x00\x01"s); }),
         "SC_BUILD_REMOVE.landId: 256 does not fit into int8"},
        {complaint([&] { decoded<CS_CHECK_NAME>("\x03\xff\xff\xff\xff"s); }),
         "CS_CHECK_NAME.name: the text is too long"},
        {complaint([&] { decoded<SC_WOUND_LIST>("\x03\xff\xff\xff\x7f"s); }),
         "SC_WOUND_LIST.army_list: the list is too long"},
    };
    for (const auto& [got, wanted] : cases) EXPECT_EQ(got, wanted);
}

TEST(CodecTest, TextForTheLogHidesSecretsAndStaysOnOneLine) {
    EXPECT_EQ(toText(CS_ACCOUNT_RELOGIN{"li\n\"bai\"", Id64{5}, Id64{6}, "token"}),
              R"(CS_ACCOUNT_RELOGIN {user_name="li\x0a\"bai\"" user_id=5 player_id=6 session=***})");
}

TEST(Id64Test, ReadsWholeDecimalTextOnly) {
    // This is 2 to the power of 53 plus 1, the first whole number that a double cannot hold; a
    // detour through one would end in 992.
    EXPECT_EQ(Id64::parse("9007199254740993"), (Id64{9007199254740993}));
    EXPECT_EQ(Id64{9007199254740993}.text(), "9007199254740993");
    // Zero is valid text, so the optional holds a value, but the id in it counts as false.
    EXPECT_FALSE(*Id64::parse("0"));
    // The last text has twenty digits, more than an int64 can take, and must be refused rather
    // than clamped.
    for (const char* text : {"", "12a", " 1", "99999999999999999999"})
        EXPECT_EQ(Id64::parse(text), std::nullopt) << text;
}

}  // namespace
}  // namespace corvanth
