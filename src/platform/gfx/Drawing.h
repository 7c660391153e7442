// Draws outlines, gradients, signs and soft shadows into an image: how art gets its pixels without artwork. Lengths are
// in the picture's own units with y downwards. Any thread may draw, each its own picture.
#pragma once

#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

#include "platform/Types.h"
#include "platform/gfx/Image.h"
#include "platform/gfx/Renderer.h"

namespace nx {

class Path {
public:
    Path() = default;
    Path(std::initializer_list<Vec2> corners);  // closed
    explicit Path(std::span<const Vec2> corners, bool closed = true);
    static Path line(Vec2 from, Vec2 to);
    static Path box(Rect rect, float radius = 0);
    static Path ellipse(Vec2 middle, float width, float height);  // radii
    static Path star(Vec2 middle, int points, float outer, float inner, float turn = 0);

    Path& moveTo(Vec2 to);
    Path& lineTo(Vec2 to);
    Path& curveTo(Vec2 control, Vec2 to);
    Path& curveTo(Vec2 first, Vec2 second, Vec2 to);
    Path& close();

private:
    friend class Drawing;
    enum Kind : std::uint8_t { ON, CONIC, CUBIC };
    struct Part {
        std::size_t end;  // of its points
        bool closed;
    };
    void add(Vec2 point, Kind kind);
    std::vector<Vec2> _points;
    std::vector<Kind> _kinds;
    std::vector<Part> _parts;
};

// One colour, or colours that change along a line or from a middle outwards.
struct Paint {
    enum Kind : std::uint8_t { PLAIN, LINE, GLOW } kind = PLAIN;
    Color from, to;
    Vec2 start{0, 0}, end{0, 0};  // GLOW: the middle, and the radii
    Paint(Color color) : from(color), to(color) {}
    static Paint line(Vec2 start, Color from, Vec2 end, Color to);
    static Paint glow(Vec2 middle, float radius, Color from, Color to);
    static Paint glow(Vec2 middle, Vec2 radii, Color from, Color to);
};

Color hexColor(std::string_view hex);  // "#rrggbb" or "#rrggbbaa"; throws std::invalid_argument
Color shade(Color color, float by);    // -1 black, 0 as it is, 1 white
Color mix(Color from, Color to, float share);
Color withAlpha(Color color, float alpha);  // 0 to 1 of what it has

class Drawing {
public:
    // `origin`: where the point (0, 0) stands, from the upper left corner.
    Drawing(Size size, float density, Vec2 origin = {0, 0});

    void fill(const Path& path, const Paint& paint);
    void stroke(const Path& path, float width, const Paint& paint);  // round ends and corners
    // The outline's shape as a shadow or glow with soft edges.
    void soft(const Path& path, float blur, Color color);
    // Around its middle, in the game's bold face; `outline` is its width on each side.
    void text(std::string_view text, Vec2 middle, float size, const Paint& paint, float outline = 0,
              Color outlineColor = {0, 0, 0, 255});
    void textShadow(std::string_view text, Vec2 middle, float size, float blur, Color color);
    void image(const Image& image, int left = 0, int top = 0);  // pixel by pixel, from that pixel on

    // What follows is drawn moved, turned and scaled; nests by scope.
    class Placed {
    public:
        Placed(Drawing& drawing, Vec2 at, Vec2 scale = {1, 1}, float degrees = 0);
        ~Placed() { _drawing._map = _before; }
        Placed(const Placed&) = delete;
        Placed& operator=(const Placed&) = delete;

    private:
        Drawing& _drawing;
        Affine _before;
    };

    Size pixels() const { return {static_cast<float>(_image.width), static_cast<float>(_image.height)}; }
    Image take() { return std::move(_image); }

    static float textWidth(std::string_view text, float size);

private:
    struct Mask;
    struct Ink;
    template <class Render>
    void rasterize(const Path& path, Render&& render) const;
    template <class Each>
    void eachSign(std::string_view text, Vec2 middle, float size, float outline, Each&& each) const;
    void cover(const Mask& mask, const Paint& paint);

    Image _image;
    Affine _map;
};

}  // namespace nx
