/*
 * Fills placeholders in texts. strArgSub and valuesNeeded both walk the text with findPlaceholder,
 * so they agree on what counts as a placeholder. Values arrive as TextArg, whose constructors have
 * already escaped plain text, and are therefore inserted as they are. replaceRegTag serves the
 * older-looking "%d" and "%s" marks by a search of its own.
 */
#include "config/Lang.h"

#include <algorithm>
#include <charconv>
#include <cstdio>

namespace corvanth {
namespace {

struct Placeholder {
    std::size_t begin, end, number;
};

std::optional<Placeholder> findPlaceholder(std::string_view text, std::size_t from, int mostDigits) {
    for (std::size_t open = text.find('{', from); open != text.npos; open = text.find('{', open + 1)) {
        std::size_t number = 0;
        const char* first = text.data() + open + 1;
        const char* last = text.data() + text.size();
        const auto [end, failed] = std::from_chars(first, last, number);
        // Anything but digits closed by a brace is ordinary text, and the search goes on from the
        // next opening brace.
        if (failed != std::errc() || end == last || *end != '}') continue;
        const auto digits = end - first;
        // "{0}" counts and "{01}" does not. With mostDigits 1, "{10}" stays as text.
        if (digits <= mostDigits && (*first != '0' || digits == 1))
            return Placeholder{open, open + static_cast<std::size_t>(digits) + 2, number};
    }
    return std::nullopt;
}

}  // namespace

std::string escapeMarkup(std::string_view text) {
    std::string safe;
    safe.reserve(text.size());
    // An ampersand is left alone, so a second pass finds nothing to change.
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
    // Fourteen digits hide the rounding of doubles: 0.1 + 0.2 prints as 0.3.
    std::snprintf(digits, sizeof digits, "%.14g", number);
    _text = digits;
}

Markup strArgSub(std::string_view text, std::span<const TextArg> values, int mostDigits) {
    // Values after the first missing one are not used, even when they are present.
    std::size_t count = 0;
    while (count < values.size() && !values[count].missing()) ++count;
    Markup filled;
    std::size_t copied = 0;
    for (auto next = findPlaceholder(text, 0, mostDigits); next; next = findPlaceholder(text, next->end, mostDigits)) {
        // `copied` stays put, so the unfilled placeholder goes out with the next piece: "{0} of
        // {5}" with the one value "a" gives "a of {5}". The search runs over the original text, so
        // braces within a value are not filled.
        if (next->number >= count) continue;
        filled.append(text.substr(copied, next->begin - copied)).append(values[next->number].text());
        copied = next->end;
    }
    filled.append(text.substr(copied));
    return filled;
}

std::size_t valuesNeeded(std::string_view text, int mostDigits) {
    std::size_t needed = 0;
    for (auto next = findPlaceholder(text, 0, mostDigits); next; next = findPlaceholder(text, next->end, mostDigits))
        needed = std::max(needed, next->number + 1);
    return needed;
}

Markup replaceRegTag(std::string_view text, std::initializer_list<TextArg> values) {
    Markup filled{std::string(text)};
    for (const TextArg& value : values) {
        if (value.missing()) break;
        // Numbers and texts are matched apart: "%s has %d" with 3 and then "a" gives "a has 3".
        const std::size_t at = filled.find(value.isNumber() ? "%d" : "%s");
        if (at != filled.npos) filled.replace(at, 2, value.text());
    }
    return filled;
}

}  // namespace corvanth
