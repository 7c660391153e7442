/*
 * Converts colours to and from hex notation. Alpha is read but not written, so a round trip loses
 * it.
 */
#include "platform/text/HexColor.h"

#include <charconv>
#include <cstdio>

namespace nx {

std::optional<Color> readHexColor(std::string_view text) {
    const bool alpha = text.size() == 9;
    if ((text.size() != 7 && !alpha) || text[0] != '#') return std::nullopt;
    std::uint32_t value = 0;
    const char* end = text.data() + text.size();
    // Stopping early means a character that is no hex digit. Eight digits just fit 32 bits.
    if (std::from_chars(text.data() + 1, end, value, 16).ptr != end) return std::nullopt;
    // Makes both forms alike: 0x102030 becomes 0x102030ff, fully opaque.
    if (!alpha) value = value << 8 | 0xff;
    const auto byte = [value](int shift) { return static_cast<std::uint8_t>(value >> shift); };
    return Color{byte(24), byte(16), byte(8), byte(0)};
}

std::string hexOf(Color color) {
    char text[8];
    std::snprintf(text, sizeof text, "#%02x%02x%02x", color.r, color.g, color.b);
    return text;
}

}  // namespace nx
