// Small helpers for the numbers and texts that screens show.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace corvanth::Common {

// Empty pieces count. With a maximum, the rest of the text after that many pieces is dropped.
std::vector<std::string> split(std::string_view text, std::string_view separator, int maximum = 0);
// The separator between every two characters: with a line break, a label's characters stand below each other.
std::string stringInsert(std::string_view text, std::string_view separator);

std::string_view delExt(std::string_view path);  // "a/b.png" gives "a/b"
std::string_view getExt(std::string_view path);  // and "png"

std::string_view getChineseNum(int number);        // 0 to 15; empty for any other
std::vector<int> converIntToBin(unsigned number);  // lowest digit first

// A number in plain decimal form: whole numbers without a decimal point.
std::string toText(double number);
std::int64_t rounding(double number);                             // halves upwards: -2.5 gives -2
std::string toChangeNumberFloat(double number);                   // 2.5, 2 for 2.04; 0 for anything below 0
double numberToFloatNoRounding(double number, int decimals = 0);  // cut, not rounded

std::string getMoneyUnit(double amount);         // 12345 gives "1.2万"
std::string getMoneyUnit2(std::int64_t amount);  // 1000000 gives "1,000,000"

}  // namespace corvanth::Common
