/*
 * Keeps the raw text of an XML file beside its parsed tree, so that a node can be traced back to
 * its line, and turns attribute texts into numbers, flags, lists and colours. The value functions
 * build on one another: words splits, number reads one piece, whole and numbers go through number,
 * and a text that does not fit ends in wrong.
 */
#include "platform/widget/LayoutFile.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

#include "platform/text/HexColor.h"

namespace nx {

LayoutFile::LayoutFile(std::string name, std::string text) : _name(std::move(name)), _text(std::move(text)) {
    const auto result = _document.load_buffer(_text.data(), _text.size());
    if (!result) throw std::runtime_error(at(result.offset) + result.description());
}

std::string LayoutFile::at(std::ptrdiff_t offset) const {
    const auto end = _text.begin() + std::clamp<std::ptrdiff_t>(offset, 0, _text.size());
    return _name + ":" + std::to_string(1 + std::count(_text.begin(), end, '\n')) + ": ";
}

namespace layout {

void wrong(const char* expected) { throw std::invalid_argument(std::string("expected ") + expected); }

std::vector<std::string_view> words(std::string_view text) {
    std::vector<std::string_view> found;
    while (true) {
        const std::size_t start = text.find_first_not_of(" \t\r\n,");
        if (start == std::string_view::npos) return found;
        text.remove_prefix(start);
        // The last word has no separator behind it, so npos is cut down to the length left: "4, 8"
        // gives "4" and "8". The pieces are views into the caller's text and live no longer than
        // it does.
        const std::size_t end = std::min(text.find_first_of(" \t\r\n,"), text.size());
        found.push_back(text.substr(0, end));
        text.remove_prefix(end);
    }
}

float number(std::string_view text) {
    float value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The whole text must be used up: "12px" stops at the p and is refused, as is an empty text.
    if (error != std::errc() || end != text.data() + text.size()) wrong("a number");
    return value;
}

int whole(std::string_view text) {
    const float value = number(text);
    // "2.0" passes as 2, "2.5" is refused.
    if (value != static_cast<int>(value)) wrong("a whole number");
    return static_cast<int>(value);
}

bool yes(std::string_view text) {
    if (text != "true" && text != "false") wrong("true or false");
    return text == "true";
}

std::vector<float> numbers(std::string_view text) {
    std::vector<float> values;
    for (std::string_view word : words(text)) values.push_back(number(word));
    return values;
}

ColourValue color(std::string_view text) {
    constexpr struct {
        std::string_view name, hex;
    } NAMES[] = {{"text", "#f3e7cb"},  {"title", "#f5dc9c"},  {"caption", "#ffeec6"}, {"white", "#ffffff"},
                 {"black", "#000000"}, {"green", "#5dd55a"},  {"blue", "#84b0df"},    {"yellow", "#f8f993"},
                 {"red", "#ed2f2d"},   {"purple", "#b67aec"}, {"orange", "#f2c05f"},  {"gray", "#aaaaaa"},
                 {"gray2", "#767676"}};
    const auto* named = std::find_if(std::begin(NAMES), std::end(NAMES), [&](auto& n) { return n.name == text; });
    const std::optional<Color> read = readHexColor(named == std::end(NAMES) ? text : named->hex);
    if (!read) wrong("a colour: #rrggbb, #rrggbbaa or a name such as text, title, gray, green, red");
    return {read->r / 255.f, read->g / 255.f, read->b / 255.f, read->a / 255.f};
}

}  // namespace layout

}  // namespace nx
