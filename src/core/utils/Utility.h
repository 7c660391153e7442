// Texts that players type, texts of times, and bit flags.
#pragma once

#include <cstdint>
#include <initializer_list>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace corvanth {

namespace utility {

// The runs between separator characters; empty ones never appear.
std::vector<std::string> splitstring(std::string_view text, std::string_view separators);

// "{1}" is the first value. A placeholder without a value stays.
std::string format(std::string_view text, std::initializer_list<std::string> values);
std::string format_t(std::string_view text, const std::map<std::string, std::string, std::less<>>& values);

std::string gen_uuid();
std::string urlEncode(std::string_view text);  // a space becomes "+"

// UTF-8
std::vector<std::string_view> StringToTable(std::string_view text);  // its characters
// Bytes of the first characters up to a display width: 1 for a one-byte character, 2 for any other. The first always
// counts; below 0 all do.
std::size_t GetUTFLenWithCount(std::string_view text, int width);
struct WordNum {
    int characters = 0, digits = 0, letters = 0;
    bool operator==(const WordNum&) const = default;
};
WordNum GetStringWordNum(std::string_view text);
std::string GetMaxLenString(std::string_view text, std::size_t characters);
std::string GetMaxLenStrWithDot(std::string_view text, std::size_t characters);  // "..." when it was cut
std::string convertCNStrVertical(std::string_view text);                         // one Chinese character a line
bool findStrIsIncludeStr(std::string_view text, std::string_view characters);    // holds any of them
// Without what names may not hold: signs, kana, hangul, anything beyond the common characters.
std::string filter_spec_chars(std::string_view text);

// Masks each listed word with "***". The shorter of two words that begin alike wins.
struct Masked {
    std::string text;
    int count = 0;
};
using WordSet = std::set<std::string, std::less<>>;
Masked filterSensitiveWords(std::string_view text, const WordSet& words);
bool hasSensitiveWords(std::string_view text, const WordSet& words);

double getRounding(double number, int decimals = 0);  // without decimals, what is below 0 is only cut

std::string formatStrTime(std::int64_t timestamp);  // "2026-3-9  8:5:0", on the device's clock
std::string formatAboutTime(double seconds);        // the largest unit only: "1天"
struct TimeDesc {
    int hours = 0, minutes = 0;
    double seconds = 0;
};
TimeDesc getTimedesc(double seconds);
std::string turnSecondToString(double seconds, bool isShort = false);  // "01:02:05", or "02:05"
// Seconds from the reference to a moment that the tables give in the game's own time zone, UTC+8.
std::int64_t formatTimeFromConfig(const int (&date)[3], const int (&time)[3], std::int64_t reference);

}  // namespace utility

// One bit of a number.
namespace flag {
constexpr bool test(std::int64_t value, std::int64_t bit) { return value & bit; }
constexpr std::int64_t set(std::int64_t value, std::int64_t bit) { return value | bit; }
constexpr std::int64_t clear(std::int64_t value, std::int64_t bit) { return value & ~bit; }
}  // namespace flag

}  // namespace corvanth
