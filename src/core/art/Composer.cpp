/*
 * Composes a picture from pieces, each painted over the ones before it. The constructor sorts the
 * SVG files under art/ into parts of people and single drawings, by which names are looked up
 * later. For each paint() a Page is made, and its add() sends a piece, by its name, to be written,
 * built, dressed as a person or drawn. unknownIn() must have come back empty first, since painting
 * relies on every name being found.
 */
#include "core/art/Composer.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <numbers>

#include "core/art/Figures.h"
#include "core/art/Finish.h"
#include "core/art/PictureRecipes.h"
#include "core/art/Scenery.h"
#include "core/art/SvgDrawing.h"
#include "platform/io/Files.h"
#include "platform/text/Utf8.h"

namespace corvanth {
namespace {

using nx::Vec2;

constexpr std::string_view ART = "art/", ENDING = ".svg", PEOPLE = "people", THINGS = "things";
constexpr std::string_view HALL = "hall:", PROP = "prop:", TEXT = "text:";
constexpr nx::Color PALE{255, 246, 216, 255}, DEEP{240, 200, 110, 255}, TEXT_EDGE{36, 18, 12, 255};
constexpr float THING_EDGE = .019f, PERSON_EDGE = 1.8f;  // of a thing's size; in a person's own units
constexpr float THINNEST_EDGE = .7f, THICKEST_EDGE = 4;  // in pixels

// From the back to the front. A part may bring a second file, "-back", for what hangs behind the body.
constexpr struct {
    std::string_view part, ending;
} LAYERS[] = {{"dress", "-back"}, {"weapon", "-back"}, {"hat", "-back"}, {"dress", ""}, {"face", ""},
              {"eyes", ""},       {"beard", ""},       {"hat", ""},      {"extra", ""}, {"weapon", ""}};

// Where each cut begins and ends, from the top of a person's drawing.
constexpr struct { float top, bottom; } CUTS[] = {{14, 196}, {-6, 262}, {-14, 330}, {-14, 570}};

// A place within a thing's square, and a size, in parts of its side.
struct Slot {
    Vec2 at;
    float size;
};
// Row n - 1 holds the places for an amount of n, measured from the centre of the square. Within a
// row the later ones are painted over the earlier.
const std::vector<Slot> PILES[] = {{{{0, 0}, 1}},
                                   {{{.14f, -.12f}, .72f}, {{-.12f, .12f}, .76f}},
                                   {{{0, -.18f}, .62f}, {{-.19f, .16f}, .62f}, {{.19f, .18f}, .62f}}};
// The lower right corner stays free for a tile's count.
constexpr Slot BESIDE_BADGE{{.06f, -.04f}, .9f}, BADGE{{-.24f, .23f}, .54f}, SIGN{{-.48f, -.33f}, .3f},
    MARK{{0, 0}, .36f};

// The name must begin with HALL, since the offset isn't checked here. "hall:1072" gives 1072; text
// that isn't a number gives 0.
int figureOf(const Piece& piece) { return std::atoi(piece.name.c_str() + HALL.size()); }

}  // namespace

class Composer::Page {
public:
    Page(const Composer& composer, nx::Size size, float density)
        : _composer(composer), _size(size), _drawing(size, density), _pixels(_drawing.pixels()) {}

    void add(const Piece& piece) {
        // Places and sizes are shares of the page: on 200 by 100 a place of {.5, .25} is the point
        // {100, 25}, and a size of .5 is 50 high. A piece without a place goes to the middle.
        const Vec2 at = piece.at.value_or(Vec2{.5f, .5f});
        const Vec2 middle{at.x * _size.width, at.y * _size.height};
        const float height = piece.size * _size.height;
        // knows() tries the kinds in this same order. If the two drift apart, a piece can pass
        // there and fail here. A person hides a drawing of the same name.
        if (piece.name.starts_with(TEXT))
            write(piece.name.substr(TEXT.size()), middle, height);
        else if (piece.name.starts_with(HALL) || piece.name.starts_with(PROP))
            addBuilt(piece, middle, height);
        else if (const Person* person = _composer._recipes.person(piece.name))
            addPerson(piece, *person, middle, height);
        else
            addDrawing(piece, middle, height);
    }

    nx::Image take() { return _drawing.take(); }

private:
    struct Touch {
        float edge = 0;  // in the drawing's own units
        bool light = false;
    };

    void write(std::string_view text, Vec2 middle, float font) {
        const Vec2 up{0, font * .45f};
        // Small text gets an edge that is thicker for its size: a font of 30 has 3, as much as one
        // of 50.
        _drawing.text(text, middle, font, nx::Paint::line(middle - up, PALE, middle + up, DEEP),
                      font * (font < 40 ? .1f : .06f), TEXT_EDGE);
    }

    // These stand on their place.
    void addBuilt(const Piece& piece, Vec2 foot, float height) {
        const bool hall = piece.name.starts_with(HALL);
        // For a hall this is its number and isn't used. Both prefixes are five characters long, so
        // the offset lies within the name either way.
        const std::string_view prop = std::string_view(piece.name).substr(PROP.size());
        // A hall's size is measured by half of its figure's height: a figure 300 high that is
        // asked for at 75 is scaled by 75 / 150 = 0.5. Its size is dereferenced unchecked, which
        // is why knows() asks for it.
        const float scale =
            height / (hall ? _composer._figures.sizeOf(figureOf(piece))->height / 2 : propReach(prop).height);
        const nx::Drawing::Placed placed(_drawing, foot, {piece.flip ? -scale : scale, scale});
        Isometric pen(_drawing);
        hall ? _composer._figures.draw(_drawing, figureOf(piece), {}) : drawProp(pen, prop);
    }

    void addPerson(const Piece& piece, const Person& person, Vec2 middle, float height) {
        const std::vector<std::string> layers = _composer.layersOf(person, piece);
        Palette colors = person.colors;
        // One tint recolours these three together; the person's other colours stay.
        if (const auto tint = piece.colors.find("tint"); tint != piece.colors.end())
            colors["cloth"] = colors["cap"] = colors["cape"] = tint->second;
        // The layers come from back to front and must be added in that order. With no layers at(0)
        // throws.
        SvgDrawing whole(layers.at(0), colors);
        for (std::size_t i = 1; i < layers.size(); ++i) whole.add({layers[i], colors});
        // The cut's value is the index, so the rows of CUTS must keep the order of the enum. The
        // first row fits 196 - 14 = 182 units into the height.
        const auto [top, bottom] = CUTS[static_cast<int>(piece.cut)];
        const float scale = height / (bottom - top);
        lay(whole, piece, {0, (top + bottom) / 2}, middle, {scale, scale}, {PERSON_EDGE});
    }

    void addDrawing(const Piece& piece, Vec2 middle, float height) {
        const File& file = _composer._drawings.at(piece.name);
        const SvgDrawing drawing(file.path, piece.colors);
        const nx::Rect& box = drawing.box();
        // Turned by 90, -90 or 270 degrees, a drawing lies across the page, so it is fitted to one
        // with the sides swapped: 200 by 100 counts as 100 by 200.
        const bool quarter = std::abs(std::fmod(piece.turn, 180.f)) == 90;
        const nx::Size page = quarter ? nx::Size{_size.height, _size.width} : _size;
        Vec2 scale{height / box.height, height / box.height};
        // Only a piece without a place is fitted to the page. A box of 50 by 50 on 200 by 100
        // would be stretched by {4, 2}; WHOLE takes the 2, times the piece's size, and COVER takes
        // the 4 and ignores the size.
        if (!piece.at) {
            scale = {page.width / box.width, page.height / box.height};
            const float whole = std::min(scale.x, scale.y) * piece.size, cover = std::max(scale.x, scale.y);
            if (drawing.fit() == SvgDrawing::Fit::WHOLE) scale = {whole, whole};
            if (drawing.fit() == SvgDrawing::Fit::COVER) scale = {cover, cover};
        }
        const float side = box.height * scale.y;
        const Slot main = piece.badge.empty() ? Slot{{0, 0}, 1} : BESIDE_BADGE;
        const Vec2 centre = middle + main.at * side;
        // The amount must be from 1 to 3, the rows that PILES has.
        for (const Slot& one : PILES[piece.amount - 1]) {
            const float share = one.size * main.size;
            // Divided by the share because lay() multiplies by it again, so all things in a pile
            // have equal edges. A box 100 high at a share of .5 asks for 1.9 / .5 = 3.8 units,
            // which shrink back to 1.9.
            const Touch touch = file.folder == THINGS ? Touch{THING_EDGE * box.height / share, true} : Touch{};
            lay(drawing, piece, {box.x + box.width / 2, box.y + box.height / 2}, centre + one.at * (side * main.size),
                scale * share, touch);
        }
        if (!piece.mark.empty()) {
            // The font shrinks with the root of the number of signs, so four signs are half as
            // large as one.
            const float room = std::sqrt(static_cast<float>(nx::countCharacters(piece.mark)));
            write(piece.mark, centre, MARK.size * side * main.size / room);
        }
        // The badge is a piece with no badge of its own, so this goes only one level deep. Its
        // place is set to keep it from being fitted to the page.
        if (!piece.badge.empty())
            addDrawing({.name = piece.badge, .at = middle}, middle + BADGE.at * side, BADGE.size * side);
        if (!piece.sign.empty()) {
            // write() centres its text, so half the width is added to make every sign begin at the
            // same left edge, however long it is.
            const float font = SIGN.size * side;
            write(piece.sign, middle + SIGN.at * side + Vec2{nx::Drawing::textWidth(piece.sign, font) / 2, 0}, font);
        }
    }

    // Puts the drawing's point `from` on the page's point `to`; only the pixels that it can touch are painted.
    void lay(const SvgDrawing& drawing, const Piece& piece, Vec2 from, Vec2 to, Vec2 scale, Touch touch) {
        const float angle = piece.turn * std::numbers::pi_v<float> / 180, c = std::cos(angle), s = std::sin(angle);
        if (piece.flip) scale.x = -scale.x;
        // Works from the last factor to the first: moves `from` to the origin, scales and turns,
        // moves to the place on the page, then goes from page units to pixels.
        nx::Affine map = nx::Affine{_pixels.width / _size.width, 0, 0, _pixels.height / _size.height, 0, 0} *
                         nx::Affine{c * scale.x, s * scale.x, -s * scale.y, c * scale.y, to.x, to.y} *
                         nx::Affine{1, 0, 0, 1, -from.x, -from.y};
        // A drawing with an edge gets 8 pixels more on each side, so that the edge isn't cut off.
        const nx::Rect area = touchedBy(drawing.box(), map, touch.edge > 0 ? 2 * THICKEST_EDGE : 0);
        if (area.width <= 0 || area.height <= 0) return;
        // The map leads to the whole page, but the image begins at the area's corner, so the
        // corner is taken off again.
        map.tx -= area.x;
        map.ty -= area.y;
        nx::Image image = drawing.paint(static_cast<int>(area.width), static_cast<int>(area.height), map);
        if (touch.light) finish::light(image);
        // hypot(c, d) is the number of pixels that one unit of the drawing's height takes, also
        // when it is turned. An edge of 1.8 units at 0.2 pixels each would be .36 and is raised to
        // .7.
        if (touch.edge > 0)
            finish::edge(image, std::clamp(touch.edge * std::hypot(map.c, map.d), THINNEST_EDGE, THICKEST_EDGE));
        // Comes last, so that the light and the edge fade with the drawing.
        if (piece.opacity < 1) finish::fade(image, piece.opacity);
        _drawing.image(image, static_cast<int>(area.x), static_cast<int>(area.y));
    }

    nx::Rect touchedBy(const nx::Rect& box, const nx::Affine& map, float margin) const {
        const Vec2 middle = map.apply({box.x + box.width / 2, box.y + box.height / 2});
        // Half the extent of the upright box around the turned one: 100 by 20, turned by 90
        // degrees at a scale of 1, reaches 10 sideways and 50 up and down.
        const float wide = (std::abs(map.a) * box.width + std::abs(map.c) * box.height) / 2 + margin;
        const float high = (std::abs(map.b) * box.width + std::abs(map.d) * box.height) / 2 + margin;
        const float left = std::max(0.f, std::floor(middle.x - wide)), top = std::max(0.f, std::floor(middle.y - high));
        // Cut to the page, which can leave a width or height of 0 or less for a drawing outside
        // it; lay() then paints nothing.
        return {left, top, std::min(_pixels.width, std::ceil(middle.x + wide)) - left,
                std::min(_pixels.height, std::ceil(middle.y + high)) - top};
    }

    const Composer& _composer;
    const nx::Size _size;
    nx::Drawing _drawing;
    // Must stay declared after _drawing, from which the constructor reads it.
    const nx::Size _pixels;
};

Composer::Composer(const nx::Files& files, const PictureRecipes& recipes, const Figures& figures)
    : _recipes(recipes), _figures(figures) {
    for (const std::string& file : files.list(ART)) {
        if (!file.ends_with(ENDING)) continue;
        const std::string name = file.substr(ART.size(), file.size() - ART.size() - ENDING.size());
        const std::string folder = name.substr(0, name.find('/'));
        // "art/people/hat/straw.svg" is kept as the part "hat/straw". Any other drawing goes by
        // the last piece of its path alone, and emplace keeps the first if two folders hold the
        // same name.
        if (folder == PEOPLE)
            _parts.emplace(name.substr(PEOPLE.size() + 1), files.find(file));
        else
            _drawings.emplace(name.substr(name.rfind('/') + 1), File{files.find(file), folder});
    }
}

std::vector<std::string> Composer::layersOf(const Person& person, const Piece& piece) const {
    std::vector<std::string> paths;
    for (const auto& [part, ending] : LAYERS) {
        const auto chosen = person.parts.find(part);
        const bool inHand = part == "weapon" || part == "extra";  // would only stick into a head's frame
        if (chosen == person.parts.end() || (inHand && piece.cut == Cut::HEAD)) continue;
        if (part == "weapon" && piece.unarmed) continue;
        const std::string name = chosen->first + "/" + chosen->second;
        // A missing "-back" file is simply left out. If a part's front file is missing, the whole
        // list comes back empty, and knows() takes the person for unknown.
        if (const auto file = _parts.find(name + std::string(ending)); file != _parts.end())
            paths.push_back(file->second);
        else if (ending.empty())
            return {};
    }
    return paths;
}

bool Composer::knows(const Piece& piece) const {
    if (piece.name.starts_with(TEXT)) return true;
    if (piece.name.starts_with(HALL)) return _figures.sizeOf(figureOf(piece)).has_value();
    // The height must be above 0 also because addBuilt() divides by it.
    if (piece.name.starts_with(PROP)) return propReach(piece.name.substr(PROP.size())).height > 0;
    if (const Person* person = _recipes.person(piece.name)) return !layersOf(*person, piece).empty();
    return _drawings.contains(piece.name);
}

std::string Composer::unknownIn(std::span<const Piece> pieces) const {
    for (const Piece& piece : pieces) {
        if (!knows(piece)) return piece.name;
        // A badge is painted by addDrawing(), so it must be a single drawing; a person or a text
        // won't do.
        if (!piece.badge.empty() && !_drawings.contains(piece.badge)) return piece.badge;
    }
    return {};
}

nx::Image Composer::paint(std::span<const Piece> pieces, nx::Size size, float density) const {
    Page page(*this, size, density);
    for (const Piece& piece : pieces) page.add(piece);
    return page.take();
}

// Compares only the first folder below art/. Parts of people aren't found here, since they are
// kept apart in _parts.
std::vector<std::string> Composer::drawingsIn(std::string_view folder) const {
    std::vector<std::string> names;
    for (const auto& [name, file] : _drawings)
        if (file.folder == folder) names.push_back(name);
    return names;
}

}  // namespace corvanth
