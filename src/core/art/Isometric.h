// Draws solid things on the ground of the city and the world: x runs to the lower right, y to the lower left, z up. One
// unit of either is one pixel to the side and half a pixel down. The point (0, 0, 0) is where the figure stands.
#pragma once

#include <initializer_list>
#include <vector>

#include "platform/gfx/Drawing.h"

namespace corvanth {

// What things are made of.
namespace material {
inline constexpr nx::Color WOOD{138, 94, 58, 255}, DARK_WOOD{88, 58, 38, 255}, GOLD{226, 184, 92, 255},
    IRON{92, 104, 114, 255};
}  // namespace material

struct Spot {
    float x = 0, y = 0, z = 0;
};

class Isometric {
public:
    explicit Isometric(nx::Drawing& drawing) : d(drawing) {}

    nx::Drawing& d;

    static nx::Vec2 at(Spot s) { return {s.x - s.y, (s.x + s.y) / 2 - s.z}; }
    static nx::Path outline(std::initializer_list<Spot> corners);

    void face(std::initializer_list<Spot> corners, const nx::Paint& paint) { d.fill(outline(corners), paint); }
    void edge(Spot from, Spot to, float width, nx::Color color) {
        d.stroke(nx::Path::line(at(from), at(to)), width, color);
    }
    // A block standing on `middle`: its left, right and upper face in three tones of one colour.
    void block(Spot middle, float w, float d, float h, nx::Color color);
    // A soft shadow on the ground, falling to the right.
    void shadow(float x, float y, float w, float d, float height);
    void roundShadow(nx::Vec2 at, float radius);
};

}  // namespace corvanth
