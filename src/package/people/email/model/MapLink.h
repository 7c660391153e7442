// A tile of the world as a link in rich text.
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "config/Lang.h"
#include "config/rules/TilePos.h"

namespace corvanth::MapLink {

Markup to(TilePos tile);                                // "(120,45)", underlined, with the value "120|45"
std::optional<TilePos> tileOf(std::string_view value);  // of such a link
std::vector<int> numbersOf(std::string_view value);     // between its bars; none unless all of them are numbers

}  // namespace corvanth::MapLink
