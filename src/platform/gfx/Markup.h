// Rich text: what the tags in a text ask for.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/gfx/Font.h"

namespace nx {

// A stretch of text in one style, or a picture. Line breaks are part of the text.
struct TextRun {
    std::string text;
    std::string image;  // a picture's name; then `text` is empty
    Size imageSize;     // what is 0 follows from the picture's own size
    TextStyle style;
    std::string link;
    std::optional<Align> align;  // of the line that it stands in
    bool middle = false;         // centred on the line instead of standing on the common baseline
};

struct Markup {
    std::vector<TextRun> runs;
    std::optional<Align> align;  // of the whole text
};

// Never fails: unknown and cut off tags are left out, and a sign that begins no tag is shown.
Markup parseMarkup(std::string_view text, const TextStyle& style);
// "&lt;" and "&gt;" as the signs they stand for.
std::string withoutEscapes(std::string_view text);

}  // namespace nx
