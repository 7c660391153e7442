// The words under an object of the world map: its level in a badge, and pieces of text side by side on a plate.
#pragma once

#include <initializer_list>
#include <list>
#include <optional>
#include <string>
#include <vector>

#include "core/renderobject/LabelRo.h"
#include "core/renderobject/SpriteRo.h"

namespace corvanth {

class NamePlate : public BaseRo {
public:
    struct Words {
        std::string text;
        nx::Color color;
        bool operator==(const Words&) const = default;
    };
    struct Style {
        const char* plate = "com_icon_bg_3.png";
        float fontSize = 20, leastWidth = 0, padding = 10;
    };

    NamePlate(nx::Node& parent, nx::Vec2 at, Style style);
    NamePlate(nx::Node& parent, nx::Vec2 at) : NamePlate(parent, at, Style{}) {}

    void setWords(std::initializer_list<Words> pieces);  // without any text there is no plate
    void setLevel(int level, nx::Color color);
    void setIcon(std::string_view picture);  // in the badge's place
    std::string getText() const;             // the level, a blank, and the words

private:
    void arrange();

    Style _style;
    std::optional<Sprite9Ro> _plate;
    std::optional<SpriteRo> _badge;
    std::optional<LabelRo> _level;
    std::vector<Words> _pieces;
    std::list<LabelRo> _words;
};

}  // namespace corvanth
