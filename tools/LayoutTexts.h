// The captions of layouts. "@12026 确定" shows text 12026; the words behind the number tell the reader what that says.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "config/ConfigManager.h"

namespace corvanth {

struct LayoutCaption {
    int text = 0;       // none for a caption that only the layout has
    std::string words;  // as written
    std::size_t begin = 0, end = 0;
};

std::vector<LayoutCaption> captionsOf(std::string_view layout);

// The layout with the words of its texts as the table has them: on one line, without markup, and cut when long.
std::string withWords(std::string layout, const ConfigManager& config);

}  // namespace corvanth
