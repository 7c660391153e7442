// The game's named colours, and texts in them.
#pragma once

#include <string_view>

#include "config/Lang.h"
#include "platform/Types.h"

namespace corvanth::ColorUtil {

constexpr nx::ColourValue rgb(int red, int green, int blue) { return {red / 255.f, green / 255.f, blue / 255.f, 1}; }

inline constexpr nx::ColourValue BLACK = rgb(0, 0, 0), WHITE = rgb(255, 255, 255), GREEN = rgb(93, 213, 90),
                                 BLUE = rgb(132, 176, 223), YELLOW = rgb(248, 249, 147), RED = rgb(237, 47, 45),
                                 PURPLE = rgb(182, 122, 236), ORANGE = rgb(242, 192, 95), GRAY = rgb(170, 170, 170),
                                 GRAY2 = rgb(118, 118, 118);

// "#ff8000" or "255,128,0", anywhere in the text.
nx::ColourValue parseStr(std::string_view text);

// For rich labels. A player's text shows as typed.
Markup getColorTxt(const TextArg& text, std::string_view color);
inline Markup getGreenTxt(const TextArg& text) { return getColorTxt(text, "#5dd55a"); }
inline Markup getBlueTxt(const TextArg& text) { return getColorTxt(text, "#84b0df"); }
inline Markup getGrayTxt(const TextArg& text) { return getColorTxt(text, "#767676"); }
inline Markup getRedTxt(const TextArg& text) { return getColorTxt(text, "#ed2f2d"); }
inline Markup getWhiteTxt(const TextArg& text) { return getColorTxt(text, "#ffffff"); }
inline Markup getPurpleTxt(const TextArg& text) { return getColorTxt(text, "#b67aec"); }
inline Markup getOrangeTxt(const TextArg& text) { return getColorTxt(text, "#f2c05f"); }
inline Markup getYellowTxt(const TextArg& text) { return getColorTxt(text, "#f8f998"); }
inline Markup getNormalGrayTxt(const TextArg& text) { return getColorTxt(text, "#aaaaaa"); }

}  // namespace corvanth::ColorUtil
