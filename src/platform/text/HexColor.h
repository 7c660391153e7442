// Colours as layouts, markup and art write them.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "platform/Types.h"

namespace nx {

std::optional<Color> readHexColor(std::string_view text);  // "#rrggbb" or "#rrggbbaa", and nothing else
std::string hexOf(Color color);                            // "#rrggbb"

}  // namespace nx
