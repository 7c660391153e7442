/*
 * Draws shapes, text and images into a premultiplied picture in memory. A Path collects outlines
 * in units; rasterize takes them through _map into pixels and hands them to FreeType, whose spans
 * tell how much of each pixel is covered. Ink gives the tone of a paint at a pixel, and lay blends
 * it in by that share. Signs and blurred shapes first become a Mask, which cover then lays on the
 * picture. FreeType's state and the font face exist once per thread and are created at first use.
 */
#include "platform/gfx/Drawing.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>

#include "platform/gfx/FontFace.h"
#include "platform/text/Utf8.h"

#include "platform/text/HexColor.h"

namespace nx {
namespace {

constexpr float CIRCLE = 0.5522847f;  // how far a quarter circle's control points stand out

// FreeType's smooth rasterizer fills any outline; each thread has its own.
struct Rasterizer {
    FT_Library library = nullptr;
    FT_Stroker stroker = nullptr;
    Rasterizer() {
        if (FT_Init_FreeType(&library) || FT_Stroker_New(library, &stroker))
            throw std::runtime_error("cannot start FreeType");
    }
    ~Rasterizer() {
        // The stroker was made from the library, so it has to go first.
        FT_Stroker_Done(stroker);
        FT_Done_FreeType(library);
    }
};
Rasterizer& rasterizer() {
    thread_local Rasterizer own;
    return own;
}

// Each thread finds and opens the font for itself, on its first use of text.
FontFace& gameFace() {
    thread_local FontFace own(FontFace::findGameFont());
    return own;
}

// The square root of how much the map enlarges areas, for things that take a single factor, such
// as line widths, blurs and letter sizes. A map that stretches by 2 and by 8 gives 4. A mirroring
// one has a negative determinant, hence the abs.
float scaleOf(const Affine& map) { return std::sqrt(std::abs(map.a * map.d - map.b * map.c)); }

// Clamped before the half is added, so that 255 can't become 256 and wrap around to 0.
std::uint8_t byte(float v) { return static_cast<std::uint8_t>(std::clamp(v, 0.f, 255.f) + 0.5f); }

// Premultiplied, 0 to 255.
struct Tone {
    float r, g, b, a;
};
// Half transparent red, 255, 0, 0 with alpha 128, becomes 128, 0, 0, 128.
Tone toneOf(Color c) {
    const float a = c.a / 255.f;
    return {c.r * a, c.g * a, c.b * a, static_cast<float>(c.a)};
}

// Puts the tone over what is there, which keeps 1 - alpha * share of itself. White at a share of
// 0.5 over opaque black gives 128 in each colour, while alpha stays 255. This holds only because
// both sides are premultiplied.
void lay(std::uint8_t* to, const Tone& tone, float share) {
    const float rest = 1 - tone.a / 255 * share;
    to[0] = byte(tone.r * share + to[0] * rest);
    to[1] = byte(tone.g * share + to[1] * rest);
    to[2] = byte(tone.b * share + to[2] * rest);
    to[3] = byte(tone.a * share + to[3] * rest);
}

// Three passes of a running mean come close to a Gaussian.
void blurLine(std::uint8_t* line, int count, int stride, int radius, std::vector<std::uint8_t>& copy) {
    // The means are written back into the line, so they must be taken from a copy. The caller
    // lends the buffer, to save an allocation for each line.
    copy.resize(static_cast<std::size_t>(count));
    for (int i = 0; i < count; ++i) copy[static_cast<std::size_t>(i)] = line[i * stride];
    // Beyond the ends counts as uncovered, so a shape fades out there.
    auto at = [&](int i) { return i < 0 || i >= count ? 0 : static_cast<int>(copy[static_cast<std::size_t>(i)]); };
    int sum = 0;
    for (int i = -radius; i <= radius; ++i) sum += at(i);
    for (int i = 0; i < count; ++i) {
        line[i * stride] = static_cast<std::uint8_t>(sum / (2 * radius + 1));
        // Moves the window on by one: the next value comes in and the oldest goes out, so the time
        // needed doesn't depend on the radius. With radius 1, a lone 255 becomes 85, 85, 85.
        sum += at(i + radius + 1) - at(i - radius);
    }
}

}  // namespace

Path::Path(std::initializer_list<Vec2> corners) : Path(std::span(corners.begin(), corners.size())) {}

Path::Path(std::span<const Vec2> corners, bool closed) {
    for (std::size_t i = 0; i < corners.size(); ++i) i ? lineTo(corners[i]) : moveTo(corners[i]);
    if (closed) close();
}

Path Path::line(Vec2 from, Vec2 to) {
    Path path;
    path.moveTo(from).lineTo(to);
    return path;
}

// The radius is held to half the shorter side: a box of 100 x 20 with radius 50 gets 10, and its
// ends become half circles. Without a radius it is four plain corners.
Path Path::box(Rect r, float radius) {
    radius = std::min({radius, r.width / 2, r.height / 2});
    const float right = r.x + r.width, bottom = r.y + r.height;
    if (radius <= 0) return {{r.x, r.y}, {right, r.y}, {right, bottom}, {r.x, bottom}};
    // How far the control points stay from the corner: about 4.48 for a radius of 10.
    const float k = radius * (1 - CIRCLE);
    Path path;
    path.moveTo({r.x + radius, r.y}).lineTo({right - radius, r.y});
    path.curveTo({right - k, r.y}, {right, r.y + k}, {right, r.y + radius}).lineTo({right, bottom - radius});
    path.curveTo({right, bottom - k}, {right - k, bottom}, {right - radius, bottom}).lineTo({r.x + radius, bottom});
    path.curveTo({r.x + k, bottom}, {r.x, bottom - k}, {r.x, bottom - radius}).lineTo({r.x, r.y + radius});
    path.curveTo({r.x, r.y + k}, {r.x + k, r.y}, {r.x + radius, r.y}).close();
    return path;
}

// `w` and `h` reach from the middle to the rim, so they are half the size. Four curves, one for
// each quarter, start and end at the right.
Path Path::ellipse(Vec2 m, float w, float h) {
    const float x = w * CIRCLE, y = h * CIRCLE;
    Path path;
    path.moveTo({m.x + w, m.y}).curveTo({m.x + w, m.y + y}, {m.x + x, m.y + h}, {m.x, m.y + h});
    path.curveTo({m.x - x, m.y + h}, {m.x - w, m.y + y}, {m.x - w, m.y});
    path.curveTo({m.x - w, m.y - y}, {m.x - x, m.y - h}, {m.x, m.y - h});
    path.curveTo({m.x + x, m.y - h}, {m.x + w, m.y - y}, {m.x + w, m.y}).close();
    return path;
}

Path Path::star(Vec2 middle, int points, float outer, float inner, float turn) {
    std::vector<Vec2> corners;
    for (int i = 0; i < points * 2; ++i) {
        // The first corner points up, as y grows downwards, and `turn` adds degrees to that. Five
        // points give ten corners, 36 degrees apart, far and near by turns.
        const float angle = (turn - 90) * std::numbers::pi_v<float> / 180 +
                            std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(points);
        const float radius = i % 2 ? inner : outer;
        corners.push_back(middle + Vec2{std::cos(angle), std::sin(angle)} * radius);
    }
    return Path(corners);
}

void Path::add(Vec2 point, Kind kind) {
    // After close, too, a new part has to be started with moveTo.
    if (_parts.empty() || _parts.back().closed) throw std::logic_error("an outline starts with moveTo");
    _points.push_back(point);
    _kinds.push_back(kind);
    // The parts follow each other without gaps, so each begins where the one before ends; stroke
    // counts on that.
    _parts.back().end = _points.size();
}

Path& Path::moveTo(Vec2 to) {
    // The part has to exist before add, which refuses points without an open one and then sets the
    // right end.
    _parts.push_back({_points.size(), false});
    add(to, ON);
    return *this;
}
Path& Path::lineTo(Vec2 to) {
    add(to, ON);
    return *this;
}
Path& Path::curveTo(Vec2 control, Vec2 to) {
    add(control, CONIC);
    add(to, ON);
    return *this;
}
Path& Path::curveTo(Vec2 first, Vec2 second, Vec2 to) {
    add(first, CUBIC);
    add(second, CUBIC);
    add(to, ON);
    return *this;
}
Path& Path::close() {
    // Only a mark for stroke, which joins the ends of a closed part and rounds those of an open
    // one. For filling, FreeType closes every outline anyway.
    if (!_parts.empty()) _parts.back().closed = true;
    return *this;
}

Paint Paint::line(Vec2 start, Color from, Vec2 end, Color to) {
    Paint paint(from);
    paint.kind = LINE;
    paint.to = to;
    paint.start = start;
    paint.end = end;
    return paint;
}
Paint Paint::glow(Vec2 middle, float radius, Color from, Color to) { return glow(middle, {radius, radius}, from, to); }
// Here `end` holds the two radii and not a point; Ink::at reads it that way for GLOW.
Paint Paint::glow(Vec2 middle, Vec2 radii, Color from, Color to) {
    Paint paint = line(middle, from, radii, to);
    paint.kind = GLOW;
    return paint;
}

Color hexColor(std::string_view hex) {
    if (const auto color = readHexColor(hex)) return *color;
    throw std::invalid_argument("no colour: " + std::string(hex));
}

// Above 0 goes towards white, below towards black: 100 becomes 178 with 0.5 and 50 with -0.5.
// Alpha stays.
Color shade(Color c, float by) {
    auto part = [by](std::uint8_t v) { return byte(by > 0 ? v + (255 - v) * by : v * (1 + by)); };
    return {part(c.r), part(c.g), part(c.b), c.a};
}

Color mix(Color from, Color to, float share) {
    auto part = [share](std::uint8_t a, std::uint8_t b) { return byte(a + (b - a) * share); };
    return {part(from.r, to.r), part(from.g, to.g), part(from.b, to.b), part(from.a, to.a)};
}

// Multiplies the alpha that is there instead of replacing it: 128 with 0.5 gives 64.
Color withAlpha(Color color, float alpha) {
    color.a = byte(color.a * alpha);
    return color;
}

// How much of each pixel a shape covers, for the part of the picture that it touches.
struct Drawing::Mask {
    // The place is in pixels of the picture and may be negative or reach beyond it; cover cuts off
    // what lies outside.
    int x = 0, y = 0, width = 0, height = 0;
    std::vector<std::uint8_t> cover;

    Mask() = default;
    Mask(int left, int top, int right, int bottom)
        : x(left),
          y(top),
          width(std::max(0, right - left)),
          height(std::max(0, bottom - top)),
          cover(static_cast<std::size_t>(width) * height) {}
    void blur(float pixels) {
        // Each of the three passes spreads the shape by the radius: 8 pixels give a radius of 4
        // and a reach of 12. At least 1, or nothing would be blurred.
        const int radius = std::max(1, static_cast<int>(std::lround(pixels / 2)));
        std::vector<std::uint8_t> copy;
        for (int pass = 0; pass < 3; ++pass) {
            // Rows first and then columns, which together give the mean over a square.
            for (int i = 0; i < height; ++i)
                blurLine(&cover[static_cast<std::size_t>(i) * width], width, 1, radius, copy);
            for (int i = 0; i < width; ++i) blurLine(&cover[static_cast<std::size_t>(i)], height, width, radius, copy);
        }
    }
};

// What a paint gives at each pixel of the picture.
struct Drawing::Ink {
    // Only referred to, so the paint must outlive the ink.
    const Paint& paint;
    // Paints are laid out in units, so each pixel is taken back through the map. A plain one needs
    // no place and saves the inverse.
    const Affine toUnits;
    const Tone from, to;
    const Vec2 way;
    // The squared length of `way`, held above zero so that a line whose ends coincide doesn't
    // divide by it.
    const float square;

    Ink(const Paint& p, const Affine& map)
        : paint(p),
          toUnits(p.kind == Paint::PLAIN ? Affine{} : map.inverse()),
          from(toneOf(p.from)),
          to(toneOf(p.to)),
          way(p.end - p.start),
          square(std::max(1e-6f, way.x * way.x + way.y * way.y)) {}
    Tone at(int x, int y) const {
        if (paint.kind == Paint::PLAIN) return from;
        // Measured at the middle of the pixel, from the start of the paint.
        const Vec2 p = toUnits.apply({static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f}) - paint.start;
        // For a line, how far along it the point lies: from 0, 0 to 100, 0 the point 25, 40 gives
        // 2500 / 10000 = 0.25. For a glow, the distance in radii, 1 being the rim. Beyond either
        // end the last tone goes on.
        const float t = std::clamp(paint.kind == Paint::LINE ? (p.x * way.x + p.y * way.y) / square
                                                             : std::hypot(p.x / paint.end.x, p.y / paint.end.y),
                                   0.f, 1.f);
        // The tones are premultiplied, so towards a transparent end the colour fades without that
        // end's hidden colour showing through.
        return {from.r + (to.r - from.r) * t, from.g + (to.g - from.g) * t, from.b + (to.b - from.b) * t,
                from.a + (to.a - from.a) * t};
    }
};

// A part of a pixel gets a whole one, but the 0.01 keeps a rounding error, such as 150.00001, from
// adding another. Neither side is ever less than 1.
Drawing::Drawing(Size size, float density, Vec2 origin)
    : _image(std::max(1, static_cast<int>(std::ceil(size.width * density - 0.01f))),
             std::max(1, static_cast<int>(std::ceil(size.height * density - 0.01f)))) {
    _image.premultiplied = true;
    // The picture is stretched to its size, so the pixels must fill it exactly.
    const float x = static_cast<float>(_image.width) / size.width, y = static_cast<float>(_image.height) / size.height;
    // With a width of 33.3 at density 1 there are 34 pixels, so a unit is 34 / 33.3 of a pixel.
    // `origin` is in units: the point at minus origin falls on the first pixel.
    _map = {x, 0, 0, y, origin.x * x, origin.y * y};
}

Drawing::Placed::Placed(Drawing& drawing, Vec2 at, Vec2 scale, float degrees)
    : _drawing(drawing), _before(drawing._map) {
    const float angle = degrees * std::numbers::pi_v<float> / 180, c = std::cos(angle), s = std::sin(angle);
    // Multiplied from the right, so a point is scaled first, then turned, moved to `at`, and only
    // then goes through the former map. Placings inside one another add up.
    drawing._map = drawing._map * Affine{c * scale.x, s * scale.x, -s * scale.y, c * scale.y, at.x, at.y};
}

// Hands FreeType's outline of the path in pixels to `render`.
template <class Render>
void Drawing::rasterize(const Path& path, Render&& render) const {
    if (path._points.empty()) return;
    std::vector<FT_Vector> points;
    std::vector<char> tags;
    std::vector<short> ends;
    points.reserve(path._points.size());
    for (std::size_t i = 0; i < path._points.size(); ++i) {
        const Vec2 at = _map.apply(path._points[i]);
        // FreeType counts in 64ths of a pixel, as integers. Points far outside are pulled in to
        // 8000 pixels, or 512000 such steps, to keep the numbers in bounds.
        points.push_back(
            {std::lround(std::clamp(at.x, -8000.f, 8000.f) * 64), std::lround(std::clamp(at.y, -8000.f, 8000.f) * 64)});
        tags.push_back(path._kinds[i] == Path::ON      ? FT_CURVE_TAG_ON
                       : path._kinds[i] == Path::CONIC ? FT_CURVE_TAG_CONIC
                                                       : FT_CURVE_TAG_CUBIC);
    }
    // FreeType wants the index of the last point, while `end` is one past it.
    for (const Path::Part& part : path._parts) ends.push_back(static_cast<short>(part.end - 1));
    FT_Outline outline{};
    outline.n_contours = static_cast<short>(ends.size());
    outline.n_points = static_cast<short>(points.size());
    // The outline only borrows these arrays, so `render` must not keep it.
    outline.points = points.data();
    outline.tags = tags.data();
    outline.contours = ends.data();
    render(outline);
}

namespace {

template <class Each>
void render(FT_Outline& outline, int width, int height, Each&& each) {
    FT_Raster_Params params{};
    // DIRECT sends the spans to the callback instead of a bitmap, and CLIP holds them to the box,
    // so the callers can write without checking bounds.
    params.flags = FT_RASTER_FLAG_AA | FT_RASTER_FLAG_DIRECT | FT_RASTER_FLAG_CLIP;
    params.clip_box = {0, 0, width, height};
    // FreeType takes a plain function, which can't capture anything, so the callable travels as
    // the user pointer.
    params.user = &each;
    params.gray_spans = [](int y, int count, const FT_Span* spans, void* user) {
        auto& call = *static_cast<std::remove_reference_t<Each>*>(user);
        for (int i = 0; i < count; ++i)  // a shape cut by the right edge may end in an empty span beyond it
            if (spans[i].len > 0) call(spans[i].x, y, spans[i].len, spans[i].coverage);
    };
    FT_Outline_Render(rasterizer().library, &outline, &params);
}

}  // namespace

void Drawing::fill(const Path& path, const Paint& paint) {
    const Ink ink(paint, _map);
    rasterize(path, [&](FT_Outline& outline) {
        render(outline, _image.width, _image.height, [&](int x, int y, int length, int coverage) {
            std::uint8_t* pixel = &_image.rgba[(static_cast<std::size_t>(y) * _image.width + x) * 4];
            const float share = static_cast<float>(coverage) / 255;
            for (int i = 0; i < length; ++i, pixel += 4) lay(pixel, ink.at(x + i, y), share);
        });
    });
}

void Drawing::stroke(const Path& path, float width, const Paint& paint) {
    const Ink ink(paint, _map);
    FT_Stroker stroker = rasterizer().stroker;
    // FreeType takes half the width, in 64ths of a pixel: 3 units at scale 2 are 6 pixels and give
    // 192. The path is already in pixels when the stroker gets it, so the width has to be scaled
    // here.
    FT_Stroker_Set(stroker, std::lround(width / 2 * scaleOf(_map) * 64), FT_STROKER_LINECAP_ROUND,
                   FT_STROKER_LINEJOIN_ROUND, 0);
    rasterize(path, [&](FT_Outline& whole) {
        // Open and closed parts go apart, since the stroker takes one answer for all.
        std::size_t start = 0;
        for (const Path::Part& part : path._parts) {
            FT_Outline outline{};
            // Counted from the part's own start, since the outline sees only its slice: points 4
            // to 8 have their end at 4.
            short end = static_cast<short>(part.end - start - 1);
            outline.n_contours = 1;
            outline.n_points = static_cast<short>(part.end - start);
            outline.points = whole.points + start;
            outline.tags = whole.tags + start;
            outline.contours = &end;
            // Moved on before anything can skip the part, or the next one would begin at the wrong
            // point.
            start = part.end;
            FT_UInt points = 0, contours = 0;
            // A part that the stroker can't handle is left out, and the others are still drawn.
            if (FT_Stroker_ParseOutline(stroker, &outline, !part.closed)) continue;
            if (FT_Stroker_GetCounts(stroker, &points, &contours) || !points) continue;
            FT_Outline border{};
            if (FT_Outline_New(rasterizer().library, points, static_cast<FT_Int>(contours), &border)) continue;
            // The export appends after the counts it finds, but FT_Outline_New has set them to the
            // full size.
            border.n_points = border.n_contours = 0;
            FT_Stroker_Export(stroker, &border);
            render(border, _image.width, _image.height, [&](int x, int y, int length, int coverage) {
                std::uint8_t* pixel = &_image.rgba[(static_cast<std::size_t>(y) * _image.width + x) * 4];
                for (int i = 0; i < length; ++i, pixel += 4)
                    lay(pixel, ink.at(x + i, y), static_cast<float>(coverage) / 255);
            });
            FT_Outline_Done(rasterizer().library, &border);
        }
    });
}

void Drawing::cover(const Mask& mask, const Paint& paint) {
    const Ink ink(paint, _map);
    // Both in columns of the mask, cut to where it lies on the picture: a mask at x = -5 starts
    // with its column 5.
    const int left = std::max(0, -mask.x), right = std::min(mask.width, _image.width - mask.x);
    for (int y = std::max(0, -mask.y); y < std::min(mask.height, _image.height - mask.y); ++y) {
        const std::uint8_t* cover = &mask.cover[static_cast<std::size_t>(y) * mask.width];
        std::uint8_t* row = &_image.rgba[static_cast<std::size_t>(mask.y + y) * _image.width * 4];
        for (int x = left; x < right; ++x)
            if (cover[x])
                lay(row + (mask.x + x) * 4, ink.at(mask.x + x, mask.y + y), static_cast<float>(cover[x]) / 255);
    }
}

void Drawing::soft(const Path& path, float blur, Color color) {
    const float pixels = blur * scaleOf(_map);
    // Room around the shape for the blur to run out: 17 pixels for a blur of 8, which reaches 12.
    const int margin = static_cast<int>(std::ceil(pixels * 2)) + 1;
    rasterize(path, [&](FT_Outline& outline) {
        FT_BBox box;
        // The box around all points, control points included. It is quick to get and may be larger
        // than the shape.
        FT_Outline_Get_CBox(&outline, &box);
        // Shifting rounds down for negative places too, hence the 1 added on the far sides.
        auto pixel = [](FT_Pos at) { return static_cast<int>(at >> 6); };
        // The shape is first cut to the picture and a margin around it, so that one reaching far
        // out doesn't need a huge mask. The outer margin is for the blur.
        Mask mask(std::max(pixel(box.xMin), -margin) - margin, std::max(pixel(box.yMin), -margin) - margin,
                  std::min(pixel(box.xMax) + 1, _image.width + margin) + margin,
                  std::min(pixel(box.yMax) + 1, _image.height + margin) + margin);
        if (mask.cover.empty()) return;
        // render clips to a box that starts at 0, 0, so the outline moves to where the mask has
        // its corner.
        FT_Outline_Translate(&outline, -mask.x * 64L, -mask.y * 64L);
        render(outline, mask.width, mask.height, [&](int x, int y, int length, int coverage) {
            std::fill_n(&mask.cover[static_cast<std::size_t>(y) * mask.width + x], length,
                        static_cast<std::uint8_t>(coverage));
        });
        mask.blur(pixels);
        cover(mask, color);
    });
}

// The sum of the single advances, in units. eachSign centres the text by it and moves its pen by
// the same advances, so the two have to agree.
float Drawing::textWidth(std::string_view text, float size) {
    float width = 0;
    while (!text.empty()) width += gameFace().advance(codeOf(takeCharacter(text))) * size;
    return width;
}

template <class Each>
void Drawing::eachSign(std::string_view text, Vec2 middle, float size, float outline, Each&& each) const {
    // Only the scale of the map reaches the signs. A turn moves the place where the text starts,
    // but the signs stay upright and follow each other along the row.
    const float scale = scaleOf(_map);
    Vec2 pen = _map.apply({middle.x - textWidth(text, size) / 2, middle.y + size * FontFace::BASELINE_BELOW_MIDDLE});
    while (!text.empty()) {
        const char32_t sign = codeOf(takeCharacter(text));
        // The whole pixels place the mask, and the rest goes into the glyph: at 10.3 the mask
        // counts from 10 and the glyph is rendered 0.3 further right. This keeps the spacing even
        // at small sizes.
        const float x = std::floor(pen.x);
        FontFace::Glyph glyph = gameFace().render(sign, size * scale, pen.x - x, outline * scale);
        Mask mask;
        mask.x = static_cast<int>(x) + glyph.left;
        mask.y = static_cast<int>(std::lround(pen.y)) - glyph.top;
        mask.width = glyph.width;
        mask.height = glyph.height;
        mask.cover = std::move(glyph.coverage);
        each(mask);
        // The pen isn't rounded, so no error builds up along the text.
        pen.x += gameFace().advance(sign) * size * scale;
    }
}

void Drawing::text(std::string_view text, Vec2 middle, float size, const Paint& paint, float outline,
                   Color outlineColor) {
    // All outlines come before the first sign, or the outline of one would lie over its neighbour.
    if (outline > 0) eachSign(text, middle, size, outline, [&](const Mask& mask) { cover(mask, outlineColor); });
    eachSign(text, middle, size, 0, [&](const Mask& mask) { cover(mask, paint); });
}

void Drawing::textShadow(std::string_view text, Vec2 middle, float size, float blur, Color color) {
    const float pixels = blur * scaleOf(_map);
    const int margin = static_cast<int>(std::ceil(pixels * 2)) + 1;
    eachSign(text, middle, size, 0, [&](const Mask& sign) {
        // A glyph's mask ends close around it, so it is copied into a wider one, row by row
        // because the widths differ.
        Mask wide(sign.x - margin, sign.y - margin, sign.x + sign.width + margin, sign.y + sign.height + margin);
        for (int y = 0; y < sign.height; ++y)
            std::copy_n(sign.cover.data() + static_cast<std::ptrdiff_t>(y) * sign.width, sign.width,
                        wide.cover.data() + static_cast<std::ptrdiff_t>(y + margin) * wide.width + margin);
        wide.blur(pixels);
        cover(wide, color);
    });
}

void Drawing::image(const Image& image, int left, int top) {
    // The place is in pixels and doesn't go through the map, so the image is neither scaled nor
    // turned. What lies outside the picture is skipped.
    for (int y = std::max(0, top); y < std::min(top + image.height, _image.height); ++y)
        for (int x = std::max(0, left); x < std::min(left + image.width, _image.width); ++x) {
            const Color c = image.at(x - left, y - top);
            if (c.a == 0) continue;
            // lay needs premultiplied tones, so an image that isn't premultiplied is converted
            // pixel by pixel.
            const Tone tone = image.premultiplied ? Tone{float(c.r), float(c.g), float(c.b), float(c.a)} : toneOf(c);
            lay(&_image.rgba[(static_cast<std::size_t>(y) * _image.width + x) * 4], tone, 1);
        }
}

}  // namespace nx
