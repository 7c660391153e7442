// One thing, person or hall in a drawn picture, as a line of a recipe names it: "hourglass badge=hammer, guan-yu 80 50
// 90".
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Types.h"

namespace corvanth {

// What a drawing's `var(--name, #rrggbb)` stands for.
using Palette = std::map<std::string, nx::Color, std::less<>>;

// The part of a person that is shown.
enum class Cut { HEAD, BUST, CARD, FIGURE };

struct Piece {
    std::string name;
    std::optional<nx::Vec2> at;  // its middle, in parts of the picture
    float size = 1;              // in parts of the picture's height
    Cut cut = Cut::BUST;
    Palette colors;
    std::string badge;  // a second, small drawing
    std::string sign;   // written in a corner
    std::string mark;   // written on its middle
    int amount = 1;
    bool flip = false;
    bool unarmed = false;  // in a group, where his weapon would stick out of a neighbour
    float turn = 0, opacity = 1;
};

struct Person {
    std::string name;                                       // as the players know it
    std::map<std::string, std::string, std::less<>> parts;  // "hat" to "helmet"
    Palette colors;
};

// Each throws std::invalid_argument for what it cannot read.
Cut cutNamed(std::string_view name);
std::vector<Piece> readPieces(std::string_view line, const Piece& defaults);
Person readPerson(std::string_view line);

}  // namespace corvanth
