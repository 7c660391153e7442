// What every picture name looks like, read from the files of assets/art/recipes.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "core/art/Piece.h"
#include "platform/Types.h"

namespace pugi {
class xml_node;
}

namespace corvanth {

struct PictureRecipe {
    enum class Kind { SIGN, TEXT, SURFACE, DRAWING, FIGURE } kind = Kind::SIGN;
    nx::Size size;       // of a text only its height counts; 0 is the surface's own
    std::string value;   // the sign, the text, the surface's name, the line of pieces or the figure's place
    std::string ground;  // a surface of the interface under it; none when empty
    nx::Color ink{255, 242, 207, 255}, second{255, 242, 207, 255};
    float font = 0;    // 0 takes what fits
    Piece each;        // what the pieces of a drawing begin with
    float corner = 0;  // a drawing stays within a frame with corners this round
};

// The last number in a name: 120401 of "icons/items/120401".
std::optional<int> numberIn(std::string_view name);

class PictureRecipes {
public:
    void read(std::string_view file, std::string_view text);  // throws with the line of what it cannot read

    // Without case and ending: "com_icon_red", "icons/items/120401". An exact name goes before all patterns, a longer
    // pattern before a shorter one; one whose list lacks the name's number is passed over.
    std::optional<PictureRecipe> find(std::string_view name) const;
    const Person* person(std::string_view id) const;
    // The sign that stands for a word; its last character when no other is given.
    std::string signOf(std::string_view word) const;

    // For whoever checks them all.
    std::vector<std::string> names() const;  // a pattern gives one for each line of its list, or one as an example
    std::vector<std::string> people() const;
    const std::vector<std::string>& doubled() const { return _doubled; }

private:
    void readGroup(pugi::xml_node group);
    void add(std::string_view names, const PictureRecipe& recipe);
    const std::map<int, std::string>* listOf(const PictureRecipe& recipe) const;
    std::optional<PictureRecipe> filledIn(const PictureRecipe& recipe, std::string_view name) const;

    std::unordered_map<std::string, PictureRecipe> _exact;
    std::vector<std::pair<std::string, PictureRecipe>> _patterns;
    std::unordered_map<std::string, std::map<int, std::string>> _lists;
    std::map<std::string, Person, std::less<>> _people;
    std::unordered_map<std::string, std::string> _signs;
    std::vector<std::string> _doubled;
};

}  // namespace corvanth
