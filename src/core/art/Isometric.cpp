/*
 * Turns ground coordinates into filled screen shapes: outline sends each corner through at, and
 * block and shadow build their faces on it.
 */
#include "core/art/Isometric.h"

#include <algorithm>

namespace corvanth {

namespace {
constexpr nx::Color SHADOW{38, 34, 14, 92};
}

nx::Path Isometric::outline(std::initializer_list<Spot> corners) {
    std::vector<nx::Vec2> points;
    for (const Spot& corner : corners) points.push_back(at(corner));
    return nx::Path(points);
}

void Isometric::block(Spot m, float w, float depth, float h, nx::Color color) {
    const float l = m.x - w / 2, r = m.x + w / 2, b = m.y - depth / 2, f = m.y + depth / 2, top = m.z + h;
    face({{l, f, m.z}, {r, f, m.z}, {r, f, top}, {l, f, top}},
         nx::Paint::line(at({m.x, f, top}), nx::shade(color, -.22f), at({m.x, f, m.z}), nx::shade(color, -.36f)));
    face({{r, b, m.z}, {r, f, m.z}, {r, f, top}, {r, b, top}},
         nx::Paint::line(at({r, m.y, top}), nx::shade(color, -.05f), at({r, m.y, m.z}), nx::shade(color, -.2f)));
    face({{l, b, top}, {r, b, top}, {r, f, top}, {l, f, top}}, nx::shade(color, .12f));
}

void Isometric::shadow(float x, float y, float w, float depth, float height) {
    // A height of 100 casts 30: the far edge moves by (30, -15) on the ground, which at turns into
    // 45 pixels right and 7.5 down. From a height of about 133 the cast stays at 40.
    const float l = x - w / 2, r = x + w / 2, b = y - depth / 2, f = y + depth / 2, cast = std::min(height * .3f, 40.f);
    d.soft(outline({{l, b}, {r, b}, {r + cast, b - cast * .5f}, {r + cast, f - cast * .5f}, {r, f}, {l, f}}), 7,
           SHADOW);
}

// Works in screen pixels, not in Spots; here the parameter at hides the function of that name.
void Isometric::roundShadow(nx::Vec2 at, float radius) {
    d.soft(nx::Path::ellipse(at + nx::Vec2{radius * .3f, 0}, radius, radius * .42f), radius * .25f, SHADOW);
}

}  // namespace corvanth
