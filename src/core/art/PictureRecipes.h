// What every picture name looks like, read from assets/art/pictures.xml.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/Types.h"

namespace corvanth {

struct PictureRecipe {
    enum class Kind { SIGN, TEXT, SURFACE, DRAWING, FIGURE } kind = Kind::SIGN;
    nx::Size size;       // of a text only its height counts; 0 is the surface's own
    std::string value;   // the sign, the text, the surface's name, the drawing's or the figure's
    std::string ground;  // a surface of the interface under the sign; none when empty
    nx::Color ink{255, 242, 207, 255}, second{255, 242, 207, 255};
    float font = 0;  // 0 takes what fits
};

class PictureRecipes {
public:
    PictureRecipes(std::string_view file, std::string_view text);  // throws with the line of what it cannot read

    // Without folder case and ending: "com_icon_red", "icons/items/120401". An exact name goes before a pattern.
    const PictureRecipe* find(std::string_view name) const;
    // The sign that stands for a word; its last character when no other is given.
    std::string signOf(std::string_view word) const;

private:
    std::unordered_map<std::string, PictureRecipe> _exact;
    std::vector<std::pair<std::string, PictureRecipe>> _patterns;
    std::unordered_map<std::string, std::string> _signs;
};

}  // namespace corvanth
