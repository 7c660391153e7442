// Colours as layouts, markup and art write them.
#pragma once

#include <optional>
#include <string_view>

#include "platform/Types.h"

namespace nx {

std::optional<Color> readHexColor(std::string_view text);  // "#rrggbb" or "#rrggbbaa", and nothing else

}  // namespace nx
