// Puts a picture together from the drawings of assets/art, from people, and from the city's halls.
#pragma once

#include <map>
#include <span>
#include <string>
#include <vector>

#include "core/art/Piece.h"
#include "platform/gfx/Image.h"

namespace nx {
class Files;
}

namespace corvanth {

class Figures;
class PictureRecipes;

class Composer {
public:
    // Only notes where the drawings lie. The recipes and the figures must outlive it.
    Composer(const nx::Files& files, const PictureRecipes& recipes, const Figures& figures);

    // The first name among the pieces that nothing answers; empty when all can be drawn.
    std::string unknownIn(std::span<const Piece> pieces) const;
    // Any thread. Throws for a drawing that cannot be read.
    nx::Image paint(std::span<const Piece> pieces, nx::Size size, float density) const;

    std::vector<std::string> drawingsIn(std::string_view folder) const;  // "things", "marks" or "backdrops"

private:
    struct File {
        std::string path, folder;
    };
    class Page;
    bool knows(const Piece& piece) const;
    // Their paths; none when a part is unknown.
    std::vector<std::string> layersOf(const Person& person, const Piece& piece) const;

    const PictureRecipes& _recipes;
    const Figures& _figures;
    std::map<std::string, File, std::less<>> _drawings;      // by the file's name alone
    std::map<std::string, std::string, std::less<>> _parts;  // "hat/helmet" to its path
};

}  // namespace corvanth
