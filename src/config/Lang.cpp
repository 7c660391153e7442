#include "config/Lang.h"

#include <charconv>
#include <cstdio>

namespace corvanth {

std::string escapeMarkup(std::string_view text) {
    std::string safe;
    safe.reserve(text.size());
    for (char c : text) {
        if (c == '<')
            safe += "&lt;";
        else if (c == '>')
            safe += "&gt;";
        else
            safe += c;
    }
    return safe;
}

TextArg::TextArg(double number) : _isNumber(true) {
    char digits[32];
    std::snprintf(digits, sizeof digits, "%.14g", number);
    _text = digits;
}

Markup strArgSub(std::string_view text, std::span<const TextArg> values, int mostDigits) {
    std::size_t count = 0;
    while (count < values.size() && !values[count].missing()) ++count;
    Markup filled;
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t open = text.find('{', at);
        if (open == text.npos || count == 0) {
            filled.append(text.substr(at));
            break;
        }
        filled.append(text.substr(at, open - at));
        std::size_t number = 0;
        const char* first = text.data() + open + 1;
        const char* last = text.data() + text.size();
        const auto [end, failed] = std::from_chars(first, last, number);
        const bool plain = failed == std::errc() && end != last && *end == '}' && end - first <= mostDigits &&
                           (*first != '0' || end - first == 1);
        if (plain && number < count) {
            filled.append(values[number].text());
            at = open + static_cast<std::size_t>(end - first) + 2;
        } else {
            filled += '{';
            at = open + 1;
        }
    }
    return filled;
}

Markup replaceRegTag(std::string_view text, std::initializer_list<TextArg> values) {
    Markup filled{std::string(text)};
    for (const TextArg& value : values) {
        if (value.missing()) break;
        const std::size_t at = filled.find(value.isNumber() ? "%d" : "%s");
        if (at != filled.npos) filled.replace(at, 2, value.text());
    }
    return filled;
}

}  // namespace corvanth
