#include "core/utils/Common.h"

#include <cctype>
#include <cmath>
#include <cstdio>

#include "config/Lang.h"
#include "config/Texts.h"
#include "platform/text/Utf8.h"

namespace corvanth::Common {
namespace {

std::size_t extensionStart(std::string_view path) {
    std::size_t start = path.size();
    while (start > 0 && std::isalnum(static_cast<unsigned char>(path[start - 1]))) --start;
    const bool found = start > 1 && start < path.size() && path[start - 1] == '.';
    return found ? start : std::string_view::npos;
}

}  // namespace

std::vector<std::string> split(std::string_view text, std::string_view separator, int maximum) {
    std::vector<std::string> pieces;
    std::size_t from = 0;
    for (std::size_t at = text.find(separator); at != text.npos && !separator.empty();
         at = text.find(separator, from)) {
        pieces.emplace_back(text.substr(from, at - from));
        from = at + separator.size();
        if (static_cast<int>(pieces.size()) == maximum) return pieces;
    }
    pieces.emplace_back(text.substr(from));
    return pieces;
}

std::string stringInsert(std::string_view text, std::string_view separator) {
    std::string result;
    while (!text.empty()) {
        result += nx::takeCharacter(text);
        if (!text.empty()) result += separator;
    }
    return result;
}

std::string_view delExt(std::string_view path) {
    const std::size_t start = extensionStart(path);
    return start == path.npos ? path : path.substr(0, start - 1);
}

std::string_view getExt(std::string_view path) {
    const std::size_t start = extensionStart(path);
    return start == path.npos ? std::string_view() : path.substr(start);
}

std::string_view getChineseNum(int number) {
    static constexpr std::string_view NUMERALS[] = {"零", "一", "二", "三",   "四",   "五",   "六",   "七",
                                                    "八", "九", "十", "十一", "十二", "十三", "十四", "十五"};
    return number >= 0 && number < 16 ? NUMERALS[number] : std::string_view();
}

std::vector<int> converIntToBin(unsigned number) {
    std::vector<int> digits;
    for (; number > 0; number /= 2) digits.push_back(number % 2);
    return digits;
}

std::string toText(double number) {
    char text[32];
    // Amounts up to 10^14 are whole numbers for players; beyond that only their size matters.
    std::snprintf(text, sizeof text, "%.14g", number);
    return text;
}

std::int64_t rounding(double number) { return static_cast<std::int64_t>(std::floor(number + 0.5)); }

std::string toChangeNumberFloat(double number) {
    if (number <= 0) return "0";
    char text[400];
    std::snprintf(text, sizeof text, "%.1f", number);
    std::string result = text;
    if (result.ends_with(".0")) result.resize(result.size() - 2);
    return result;
}

double numberToFloatNoRounding(double number, int decimals) {
    const double scale = std::pow(10.0, std::max(decimals, 0));
    return std::floor(number * scale) / scale;
}

std::string getMoneyUnit(double amount) {
    double unitSize = 1;
    int unitText = 0;
    if (amount >= 1e8) {
        unitSize = 1e8;
        unitText = Texts::HUNDRED_MILLION;
    } else if (amount >= 1e4) {
        unitSize = 1e4;
        unitText = Texts::TEN_THOUSAND;
    }
    // Cut, never rounded up: a player must not read more than he has.
    double value = unitText ? std::floor(amount / unitSize * 10) / 10 : amount;
    if (value >= 1000) value = std::floor(value);
    return unitText ? toText(value) + lang(unitText) : toText(value);
}

std::string getMoneyUnit2(std::int64_t amount) {
    std::string digits = std::to_string(amount);
    if (amount < 0) return digits;
    for (std::size_t at = digits.size(); at > 3;) digits.insert(at -= 3, ",");
    return digits;
}

}  // namespace corvanth::Common
