/*
 * Writes tiles and numbers as text; tileLink wraps what tile returns, so both look alike, and
 * twoDecimals turns 3.14159 into 3.14.
 */
#include "package/wars/mapmenus/widgets/MapTexts.h"

#include <cstdio>

namespace corvanth::MapTexts {

std::string tile(TilePos pos) { return "(" + std::to_string(pos.x) + "," + std::to_string(pos.y) + ")"; }
Markup tileLink(TilePos pos) { return Markup("<font underline=1>" + tile(pos) + "</font>"); }

std::string twoDecimals(double number) {
    char text[32];
    std::snprintf(text, sizeof text, "%.2f", number);
    return text;
}

}  // namespace corvanth::MapTexts
