// Draws the surfaces of the interface (panels, buttons, tiles, marks) from the recipes in assets/ui/kit.shapes, at the
// density of the screen. Most are 9-slice frames, so one small picture serves every size.
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/gfx/Picture.h"

namespace nx {

class ShapePictures : public PictureSource {
public:
    // Throws with file and line for a recipe that it cannot read.
    ShapePictures(std::string_view file, std::string_view recipes);

    std::optional<Info> describe(std::string_view name) override;
    Image load(std::string_view name, float density) override;
    // A surface at another size, as the ground of an icon. Any thread.
    Image paint(std::string_view name, Size size, float density) const;

private:
    struct Ring {
        float width;
        Color color;
    };
    // From the back to the front, like the layers of a box on a page.
    struct Shape {
        Size size;
        float radius[4] = {};  // upper left, upper right, lower right, lower left
        bool whole = false;    // scales as one, as circles do
        bool open = false;     // without a lower edge
        float shadow = 0, shadowDrop = 0;
        Color shadowColor{0, 0, 0, 0};
        Ring outer{}, border{};
        Ring shine{}, floor{};  // a line of light below the upper edge; a line along the lower one
        std::vector<Ring> inner;
        std::vector<Color> fill;  // along the way down, or from the light spot outwards
        bool radial = false, sideways = false;
        float reach = 0.92f;        // of the light, in widths of the shape
        std::vector<Vec2> polygon;  // filled with the stroke's colour
        std::vector<std::vector<Vec2>> strokes;
        Ring stroke{};
        float bleed = 0;  // how far it reaches beyond its box

        Vec2 frame() const;  // the part of its edges that must not be stretched
    };
    class Painter;
    const Shape* find(std::string_view name) const;
    static Image paint(const Shape& shape, float density);

    std::unordered_map<std::string, Shape> _shapes;
};

}  // namespace nx
