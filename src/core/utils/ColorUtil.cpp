#include "core/utils/ColorUtil.h"

#include <charconv>
#include <stdexcept>
#include <string>

namespace corvanth::ColorUtil {
namespace {

// Three numbers from the start of the text, with `separator` between them; each at most `digits` long.
bool readNumbers(std::string_view text, int base, std::size_t digits, std::string_view separator, int (&numbers)[3]) {
    for (int i = 0; i < 3; ++i) {
        if (i > 0) {
            if (!text.starts_with(separator)) return false;
            text.remove_prefix(separator.size());
        }
        const char* last = text.data() + std::min(digits, text.size());
        const auto [end, error] = std::from_chars(text.data(), last, numbers[i], base);
        if (error != std::errc() || numbers[i] < 0 || (base == 16 && end != text.data() + digits)) return false;
        text.remove_prefix(end - text.data());
    }
    return true;
}

}  // namespace

nx::ColourValue parseStr(std::string_view text) {
    int numbers[3];
    for (std::size_t at = text.find('#'); at != text.npos; at = text.find('#', at + 1))
        if (readNumbers(text.substr(at + 1), 16, 2, "", numbers)) return rgb(numbers[0], numbers[1], numbers[2]);
    for (std::size_t at = 0; at < text.size(); ++at)
        if (readNumbers(text.substr(at), 10, 3, ",", numbers)) return rgb(numbers[0], numbers[1], numbers[2]);
    throw std::invalid_argument("parse color str fail: " + std::string(text));
}

Markup getColorTxt(const TextArg& text, std::string_view color) {
    return Markup("<font color='" + std::string(color) + "'>" + (text.missing() ? "" : text.text()) + "</font>");
}

}  // namespace corvanth::ColorUtil
