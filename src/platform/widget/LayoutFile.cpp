#include "platform/widget/LayoutFile.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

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
        const std::size_t end = std::min(text.find_first_of(" \t\r\n,"), text.size());
        found.push_back(text.substr(0, end));
        text.remove_prefix(end);
    }
}

float number(std::string_view text) {
    float value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) wrong("a number");
    return value;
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
        std::string_view name;
        unsigned rgb;
    } NAMES[] = {{"text", 0xf3e7cb},   {"title", 0xf5dc9c}, {"caption", 0xffeec6}, {"white", 0xffffff},
                 {"black", 0x000000},  {"green", 0x5dd55a}, {"blue", 0x84b0df},    {"yellow", 0xf8f993},
                 {"red", 0xed2f2d},    {"purple", 0xb67aec}, {"orange", 0xf2c05f}, {"gray", 0xaaaaaa},
                 {"gray2", 0x767676}};
    unsigned value = 0;
    bool alpha = false;
    const auto* named = std::find_if(std::begin(NAMES), std::end(NAMES), [&](auto& n) { return n.name == text; });
    if (named != std::end(NAMES)) {
        value = named->rgb;
    } else {
        alpha = text.size() == 9;
        const char* end = text.data() + text.size();
        if ((text.size() != 7 && !alpha) || text[0] != '#' ||
            std::from_chars(text.data() + 1, end, value, 16).ptr != end)
            wrong("a colour: #rrggbb, #rrggbbaa or a name such as text, title, gray, green, red");
    }
    if (!alpha) value = value << 8 | 0xff;
    return {(value >> 24) / 255.f, (value >> 16 & 255) / 255.f, (value >> 8 & 255) / 255.f, (value & 255) / 255.f};
}

}  // namespace layout

}  // namespace nx
