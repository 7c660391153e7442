#include "core/utils/ColorUtil.h"

#include <charconv>
#include <stdexcept>
#include <string>

#include "platform/text/HexColor.h"

namespace corvanth::ColorUtil {
namespace {

// "12,34,56" at the start of the text.
bool readNumbers(std::string_view text, int (&numbers)[3]) {
    constexpr std::size_t DIGITS = 3;
    for (int i = 0; i < 3; ++i) {
        if (i > 0) {
            if (!text.starts_with(',')) return false;
            text.remove_prefix(1);
        }
        const char* last = text.data() + std::min(DIGITS, text.size());
        const auto [end, error] = std::from_chars(text.data(), last, numbers[i]);
        if (error != std::errc() || numbers[i] < 0) return false;
        text.remove_prefix(end - text.data());
    }
    return true;
}

}  // namespace

nx::ColourValue parseStr(std::string_view text) {
    for (std::size_t at = text.find('#'); at != text.npos; at = text.find('#', at + 1))
        if (const auto color = nx::readHexColor(text.substr(at, 7))) return rgb(color->r, color->g, color->b);
    int numbers[3];
    for (std::size_t at = 0; at < text.size(); ++at)
        if (readNumbers(text.substr(at), numbers)) return rgb(numbers[0], numbers[1], numbers[2]);
    throw std::invalid_argument("parse color str fail: " + std::string(text));
}

Markup getColorTxt(const TextArg& text, std::string_view color) {
    return Markup("<font color='" + std::string(color) + "'>" + (text.missing() ? "" : text.text()) + "</font>");
}

}  // namespace corvanth::ColorUtil
