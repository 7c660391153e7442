/*
 * Reads shape recipes from XML and paints them as RGBA images. The constructor turns the Shape
 * elements into Shape values kept by lower-cased name, and describing, loading and painting all
 * start by looking a shape up there. Painting makes one Painter per image and asks it for the
 * colour at the centre of each pixel. The Painter measures how far that point is from the outline,
 * turns distances into soft-edged coverage and lays the layers over one another in an Ink, which
 * is then stored as four bytes.
 */
#include "platform/widget/ShapePictures.h"

#include <algorithm>
#include <cmath>
#include <pugixml.hpp>
#include <stdexcept>

#include "platform/text/Utf8.h"
#include "platform/widget/LayoutFile.h"

namespace nx {
namespace {

// Straight colours with their alpha, 0 to 1, while layers are laid over each other.
struct Ink {
    float r = 0, g = 0, b = 0, a = 0;

    explicit Ink(Color c = {0, 0, 0, 0}) : r(c.r / 255.f), g(c.g / 255.f), b(c.b / 255.f), a(c.a / 255.f) {}
    // Lays top over this colour, with share as a further factor on its alpha. At half share an
    // opaque colour over nothing gives over 0.5, sum 0.5 and part 1, so the colour is taken whole
    // at alpha 0.5; over an opaque ground part is 0.5 and the two blend evenly.
    void cover(const Ink& top, float share) {
        const float over = top.a * share, sum = over + a * (1 - over);
        // Both are clear here, and the division below would be by zero.
        if (sum <= 0) return;
        const float part = over / sum;
        r += (top.r - r) * part;
        g += (top.g - g) * part;
        b += (top.b - b) * part;
        a = sum;
    }
    void store(std::uint8_t* to) const {
        const float parts[] = {r, g, b, a};
        for (int i = 0; i < 4; ++i) to[i] = static_cast<std::uint8_t>(std::clamp(parts[i], 0.f, 1.f) * 255 + 0.5f);
    }
};

// Alpha is blended on its own, so a run towards a clear colour still passes through that colour's
// red, green and blue.
Ink mix(const Ink& from, const Ink& to, float share) {
    Ink ink;
    ink.r = from.r + (to.r - from.r) * share;
    ink.g = from.g + (to.g - from.g) * share;
    ink.b = from.b + (to.b - from.b) * share;
    ink.a = from.a + (to.a - from.a) * share;
    return ink;
}

float length(Vec2 v) { return std::hypot(v.x, v.y); }

// The nearest point is held between the ends, which makes strokes round there. From (0, 0) to (10,
// 0) the point (13, 4) gives t = 1.3, held to 1, and so the distance 5. When both ends coincide t
// is 0 and the distance is that to a.
float toSegment(Vec2 p, Vec2 a, Vec2 b) {
    const Vec2 way = b - a, to = p - a;
    const float square = way.x * way.x + way.y * way.y;
    const float t = square > 0 ? std::clamp((to.x * way.x + to.y * way.y) / square, 0.f, 1.f) : 0;
    return length(to - way * t);
}

}  // namespace

// How much at each side has to keep its form when the picture is stretched: the largest radius or
// the stacked rings, and one unit more. A width of 20 with radius 12 would want 13 but gets 9.5,
// which leaves one unit in the middle.
Vec2 ShapePictures::Shape::frame() const {
    float rings = std::max(border.width + shine.width, floor.width);
    for (const Ring& ring : inner) rings += ring.width;
    const float edge = std::max({radius[0], radius[1], radius[2], radius[3], rings}) + 1;
    return {std::min(edge, size.width / 2 - 0.5f),
            std::min(edge, size.height / 2 - 0.5f)};  // something stays to stretch
}

// Everything is told by distances to the outline, in design units: below 0 inside.
class ShapePictures::Painter {
public:
    // Keeps a reference, so the shape must outlive the painter. For a whole shape the frame stays
    // 0 and the colours run from edge to edge.
    Painter(const Shape& shape, float pixelsPerUnit) : _s(shape), _scale(pixelsPerUnit) {
        if (!shape.whole) _frame = shape.frame();
        _solid = !shape.fill.empty() &&
                 std::all_of(shape.fill.begin(), shape.fill.end(), [](Color c) { return c.a == 255; });
    }

    // Takes a point in design units from the upper left corner of the shape; in the bleed it is
    // negative or beyond the size. The order of the layers matters, as later ones cover earlier
    // ones.
    Ink at(Vec2 p) const {
        Ink ink;
        const float d = box(p);
        // What shines through keeps its layers apart; the rest is painted over them, which leaves no seams.
        const float under = _solid ? 0 : covered(d), inside = _solid ? 0 : covered(d + _s.border.width);
        if (_s.shadow > 0) {
            const float far = box({p.x, p.y - _s.shadowDrop});
            // With a softness of 8, t is 0 at 8 units outside the dropped outline, 0.5 on it and 1
            // at 8 units inside; the curve below eases both ends.
            const float t = std::clamp((_s.shadow - far) / (2 * _s.shadow), 0.f, 1.f);
            ink.cover(Ink(_s.shadowColor), t * t * (3 - 2 * t) * (1 - under));
        }
        if (_s.outer.width > 0) ink.cover(Ink(_s.outer.color), covered(d - _s.outer.width) - under);
        if (_s.border.width > 0) ink.cover(Ink(_s.border.color), covered(d) - inside);
        // How far inside the outline the next layer begins. The border and the inner rings move it
        // on, the shine does not.
        float depth = _s.border.width;
        if (!_s.fill.empty()) ink.cover(fillAt(p), covered(d + depth));
        if (_s.shine.width > 0) {
            // A line of light along the upper edge only.
            const float lower = box({p.x, p.y - _s.shine.width});
            // The same outline moved down by the width of the shine leaves a strip free at the
            // top. At the bottom the difference turns negative, hence the limit at 0.
            ink.cover(Ink(_s.shine.color), std::max(0.f, covered(d + depth) - covered(lower + depth)));
        }
        for (const Ring& ring : _s.inner) {
            ink.cover(Ink(ring.color), std::max(0.f, covered(d + depth) - covered(d + depth + ring.width)));
            depth += ring.width;
        }
        // With a height of 40 and a floor of 4 this covers from y = 36 down; the second factor
        // keeps it within the rounded outline.
        if (_s.floor.width > 0)
            ink.cover(Ink(_s.floor.color), covered(_s.size.height - _s.floor.width - p.y) * covered(d));
        if (!_s.polygon.empty()) ink.cover(Ink(_s.stroke.color), covered(polygon(p)));
        // Segments are laid on one by one, and a line of a single point paints nothing.
        for (const auto& line : _s.strokes)
            for (std::size_t i = 1; i < line.size(); ++i)
                ink.cover(Ink(_s.stroke.color), covered(toSegment(p, line[i - 1], line[i]) - _s.stroke.width / 2));
        return ink;
    }

private:
    // The share of a pixel that is inside: half on the outline, running from full to none over the
    // width of one pixel. At 2 pixels per unit it is 1 at -0.25 and 0 at 0.25.
    float covered(float distance) const { return std::clamp(0.5f - distance * _scale, 0.f, 1.f); }

    float box(Vec2 p) const {
        // An open shape goes on below its lower edge.
        const float height = _s.size.height + (_s.open ? _s.border.width + 1 : 0);
        const Vec2 half{_s.size.width / 2, height / 2}, at = p - half;
        // The radii go clockwise from the upper left corner, and the quarter that the point lies
        // in picks one.
        const float radius = _s.radius[at.y < 0 ? (at.x < 0 ? 0 : 1) : (at.x < 0 ? 3 : 2)];
        const Vec2 q{std::abs(at.x) - half.x + radius, std::abs(at.y) - half.y + radius};
        // The first part counts inside, the second outside. For a box of 20 by 10 without radius,
        // (23, 14) gives q = (3, 4) and the distance 5, while the centre gives -5.
        return std::min(std::max(q.x, q.y), 0.f) + length({std::max(q.x, 0.f), std::max(q.y, 0.f)}) - radius;
    }

    // 0 to 1 across the part that is stretched, so that a frame of any size shows the whole way of its colours.
    static float along(float at, float size, float frame) {
        // With size 40 and frame 10, the point 20 comes to 0.5. The lower limit of 1 avoids a
        // division by zero when the frames take up everything.
        return std::clamp((at - frame) / std::max(1.f, size - 2 * frame), 0.f, 1.f);
    }

    // Needs at least one colour, which the caller has checked.
    Ink fillAt(Vec2 p) const {
        // A light spot takes in the edges too, or it would look pinched on small tiles.
        const Vec2 frame = _s.radial ? Vec2{0, 0} : _frame;
        const float x = along(p.x, _s.size.width, frame.x), y = along(p.y, _s.size.height, frame.y);
        // The spot is centred at 40% of the width and 30% of the height. It is measured in shares
        // of the size, so it becomes an ellipse on an oblong shape; reach is where the last colour
        // is arrived at.
        const float way = _s.radial ? std::min(1.f, length({x - 0.4f, y - 0.3f}) / _s.reach) : _s.sideways ? x : y;
        // Of three colours, a way of 0.75 gives place 1.5: halfway from the second to the third.
        // At 1 both indices are held at the last one.
        const float place = way * static_cast<float>(_s.fill.size() - 1);
        const auto index = std::min(static_cast<std::size_t>(place), _s.fill.size() - 1);
        const auto next = std::min(index + 1, _s.fill.size() - 1);
        return mix(Ink(_s.fill[index]), Ink(_s.fill[next]), place - static_cast<float>(index));
    }

    float polygon(Vec2 p) const {
        float nearest = 1e9f;
        bool inside = false;
        const auto& corners = _s.polygon;
        // Starting j at the last corner closes the outline without repeating the first.
        for (std::size_t i = 0, j = corners.size() - 1; i < corners.size(); j = i++) {
            const Vec2 a = corners[i], b = corners[j];
            nearest = std::min(nearest, toSegment(p, a, b));
            // Counts the edges crossed by a ray to the right; an odd number means inside. The
            // first test also rules out level edges, for which the division would be by zero.
            if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
        }
        return inside ? -nearest : nearest;
    }

    const Shape& _s;
    const float _scale;
    Vec2 _frame{0, 0};
    bool _solid;
};

ShapePictures::ShapePictures(std::string_view file, std::string_view recipes) {
    const LayoutFile source{std::string(file), std::string(recipes)};
    auto points = [](std::string_view text) {
        const std::vector<float> numbers = layout::numbers(text);
        if (numbers.size() % 2) throw std::invalid_argument("expected pairs of numbers");
        std::vector<Vec2> points;
        for (std::size_t i = 0; i < numbers.size(); i += 2) points.push_back({numbers[i], numbers[i + 1]});
        return points;
    };
    auto ring = [](std::string_view text) {
        const auto parts = layout::words(text);
        if (parts.size() != 2) throw std::invalid_argument("expected a width and a colour");
        return Ring{layout::number(parts[0]), layout::color(parts[1]).color()};
    };
    auto apply = [&](Shape& s, std::string_view name, std::string_view value) {
        if (name == "size") {
            const auto size = layout::numbers(value);
            if (size.empty()) throw std::invalid_argument("expected one number or two");
            // A single number makes a square.
            s.size = {size.front(), size.back()};
        } else if (name == "radius") {
            const auto radius = layout::numbers(value);
            if (radius.size() != 1 && radius.size() != 4) throw std::invalid_argument("expected 1 or 4 numbers");
            for (std::size_t i = 0; i < 4; ++i) s.radius[i] = radius[radius.size() == 1 ? 0 : i];
        } else if (name == "fill" || name == "radial" || name == "sideways") {
            // The three names share one list, so the last one given decides both colours and
            // direction, also over what was taken from a former shape.
            s.fill.clear();
            for (auto word : layout::words(value)) s.fill.push_back(layout::color(word).color());
            s.radial = name == "radial";
            s.sideways = name == "sideways";
        } else if (name == "reach") {
            s.reach = layout::number(value);
        } else if (name == "border") {
            s.border = ring(value);
        } else if (name == "outer") {
            s.outer = ring(value);
        } else if (name == "shine") {
            s.shine = ring(value);
        } else if (name == "inner") {
            s.inner.clear();
            const auto parts = layout::words(value);
            for (std::size_t i = 0; i + 1 < parts.size(); i += 2)
                s.inner.push_back({layout::number(parts[i]), layout::color(parts[i + 1]).color()});
        } else if (name == "shadow") {
            const auto parts = layout::words(value);
            if (parts.size() != 3) throw std::invalid_argument("expected a drop, a softness and a colour");
            s.shadowDrop = layout::number(parts[0]);
            s.shadow = layout::number(parts[1]);
            s.shadowColor = layout::color(parts[2]).color();
        } else if (name == "floor") {
            s.floor = ring(value);
        } else if (name == "open") {
            s.open = layout::yes(value);
        } else if (name == "whole") {
            s.whole = layout::yes(value);
        } else if (name == "stroke") {
            s.stroke = ring(value);
        } else if (name == "lines") {
            s.strokes.clear();
            for (std::string_view rest = value; !rest.empty();) {
                // Without a further semicolon find returns npos, which is cut to the length; that
                // also keeps end + 1 from overflowing.
                const std::size_t end = std::min(rest.find(';'), rest.size());
                s.strokes.push_back(points(rest.substr(0, end)));
                rest.remove_prefix(std::min(end + 1, rest.size()));
            }
        } else if (name == "polygon") {
            // Unlike lines, this is one closed outline, filled with the stroke's colour.
            s.polygon = points(value);
        } else if (name != "name" && name != "like") {
            // A misspelt attribute stops the loading. The two names let through are dealt with
            // outside apply.
            throw std::invalid_argument("no such part of a shape");
        }
    };
    for (pugi::xml_node node : source.root().children("Shape")) {
        Shape shape;
        if (const std::string_view like = node.attribute("like").value(); !like.empty()) {
            // Only shapes stored so far are found, so the order in the recipes matters. The copy
            // comes before the attributes, which then override it part by part.
            const Shape* former = find(like);
            if (!former)
                throw std::runtime_error(source.at(node) + "no shape " + std::string(like) + " before this one");
            shape = *former;
        }
        for (pugi::xml_attribute attribute : node.attributes()) {
            try {
                apply(shape, attribute.name(), attribute.value());
            } catch (const std::invalid_argument& error) {
                // Adds the place and the attribute to the bare message from the parsers.
                throw std::runtime_error(source.at(node) + attribute.name() + ": " + error.what());
            }
        }
        // Room around the shape for what is painted outside it, worked out after all attributes.
        // An outer ring of 2 with a shadow of 6 and a drop of -3 needs 9.
        shape.bleed = std::max(shape.outer.width, shape.shadow > 0 ? shape.shadow + std::abs(shape.shadowDrop) : 0.f);
        // Several names may share one shape, and a later shape replaces an earlier one of the same
        // name.
        for (std::string_view name : layout::words(node.attribute("name").value())) _shapes[lowerCase(name)] = shape;
    }
}

const ShapePictures::Shape* ShapePictures::find(std::string_view name) const {
    auto found = _shapes.find(lowerCase(name));
    return found == _shapes.end() ? nullptr : &found->second;
}

std::optional<PictureSource::Info> ShapePictures::describe(std::string_view name) {
    const Shape* shape = find(name);
    if (!shape) return {};
    Info info;
    info.size = shape->size;
    info.bleed = shape->bleed;
    if (!shape->whole) {
        const Vec2 frame = shape->frame();
        // The middle that may be stretched, as place and size without the bleed: for 40 by 40 with
        // a frame of 10 it is 10, 10, 20, 20.
        info.cap = {frame.x, frame.y, shape->size.width - 2 * frame.x, shape->size.height - 2 * frame.y};
    }
    return info;
}

Image ShapePictures::load(std::string_view name, float density) {
    const Shape* shape = find(name);
    return shape ? paint(*shape, density) : Image();
}

Image ShapePictures::paint(std::string_view name, Size size, float density) const {
    const Shape* shape = find(name);
    if (!shape) return {};
    // A whole shape keeps its proportions: only the width asked for counts, and twice the width
    // means twice the density.
    if (shape->whole) return paint(*shape, density * size.width / shape->size.width);
    // Others are laid out anew at the size asked for, so borders and corners keep their thickness.
    Shape fitted = *shape;
    fitted.size = size;
    fitted.whole = true;  // nothing of it is stretched any more
    return paint(fitted, density);
}

Image ShapePictures::paint(const Shape& shape, float density) {
    const float width = shape.size.width + 2 * shape.bleed, height = shape.size.height + 2 * shape.bleed;
    Image image(std::max(1, static_cast<int>(std::ceil(width * density))),
                std::max(1, static_cast<int>(std::ceil(height * density))));
    // Pixel counts are rounded up, so a pixel may be slightly smaller than the density says, and
    // differently in each direction. Measuring with these units makes the picture fill the image
    // exactly.
    const Vec2 unit{width / static_cast<float>(image.width), height / static_cast<float>(image.height)};
    const Painter painter(shape, 1 / std::min(unit.x, unit.y));  // or the outermost pixels would shine through
    std::uint8_t* pixel = image.rgba.data();
    for (int y = 0; y < image.height; ++y)
        for (int x = 0; x < image.width; ++x, pixel += 4)
            painter.at({(x + 0.5f) * unit.x - shape.bleed, (y + 0.5f) * unit.y - shape.bleed}).store(pixel);
    return image;
}

}  // namespace nx
