/*
 * Lays out texts through a cache and draws them as quads from a glyph atlas. A layout is set once
 * and shared; on drawing, its body gets rasters, lists of quads for one scale on the screen, whose
 * glyphs are rendered on first use and shared between texts. Each draw picks a raster, brings its
 * quads up to date with the atlas and maps them back into the text's units. The caches, the
 * scratch run and the font face have no lock, so calls must come one at a time.
 */
#include <algorithm>
#include <cmath>
#include <tuple>
#include <unordered_map>
#include <utility>

#include "platform/gfx/Atlas.h"
#include "platform/gfx/Font.h"
#include "platform/gfx/FontFace.h"
#include "platform/gfx/Markup.h"
#include "platform/gfx/TextSetter.h"
#include "platform/gfx/TexturePart.h"

namespace nx {
namespace {

constexpr std::size_t LAYOUTS = 1000;   // kept for texts that are set again and again
constexpr std::size_t GLYPHS = 6000;    // in the atlas before those that no text holds make room
constexpr std::size_t RASTERS = 4;      // sizes on the screen that one text is kept in
constexpr float LARGEST_GLYPH = 300;    // pixels; beyond it they are stretched
constexpr float TILTED_DENSITY = 1.6f;  // signs that fall between the pixels of a tilted camera need more of their own
constexpr int SHIFTS = 4;               // places within a pixel that a sign can begin at

// For a lookup the text points at the caller's string; a key that is stored points at the copy in
// its Kept.
struct TextKey {
    std::string_view text;
    TextStyle style;
    float maxWidth;
    Align align;
    bool rich;
    bool operator==(const TextKey&) const = default;
};
struct TextKeyHash {
    // Outline, spacing, alignment and the rich flag are left out of the hash. Texts that differ in
    // these alone share a bucket, and the comparison of whole keys tells them apart.
    std::size_t operator()(const TextKey& key) const {
        std::size_t hash = std::hash<std::string_view>()(key.text);
        const Color& c = key.style.color;
        const std::uint32_t color = c.r | c.g << 8 | c.b << 16 | static_cast<std::uint32_t>(c.a) << 24;
        for (float part : {key.style.size, key.maxWidth}) hash = hash * 31 + std::hash<float>()(part);
        return hash * 31 + color;
    }
};

// Where a pen stands in whole pixels, and how far into the next it reaches.
struct Pen {
    int pixel, shift;
    explicit Pen(float at) {
        // Rounds to the nearest quarter pixel, then splits with floor so that shift stays within 0
        // to 3 left of zero too: 10.3 gives pixel 10, shift 1; 10.9 gives 11 and 0; -0.3 gives -1
        // and 3.
        const int steps = static_cast<int>(std::floor(at * SHIFTS + 0.5f));
        pixel = static_cast<int>(std::floor(static_cast<float>(steps) / SHIFTS));
        shift = steps - pixel * SHIFTS;
    }
};

// Signs of one colour may be drawn in any order, and those of one page make one batch.
void sortByPage(GlyphRaster& raster) {
    // Outlines sort before faces across the whole text, or the outline of one sign would cover the
    // face of its neighbour. The piece comes next, as it decides the colour, and then the page.
    std::ranges::stable_sort(raster.quads, {}, [](const GlyphRaster::Quad& quad) {
        return std::tuple(!quad.outline, quad.piece, quad.page);
    });
}

class GameFonts : public Fonts {
public:
    GameFonts(Renderer& renderer, PictureCache& pictures)
        : _renderer(renderer), _pictures(pictures), _face(FontFace::findGameFont()), _setter(_face, pictures) {}

    TextLayout layout(std::string_view text, const TextStyle& style, float maxWidth, Align align) override {
        return cached({text, style, maxWidth, align, false}, [&] {
            _plain.text = text;
            _plain.style = style;
            return _setter.set({&_plain, 1}, style, maxWidth, align);
        });
    }

    TextLayout layoutRich(std::string_view text, const TextStyle& style, float maxWidth, Align align) override {
        // The key holds the alignment asked for, not the one found in the markup. That is enough,
        // because the same markup yields the same answer.
        return cached({text, style, maxWidth, align, true}, [&] {
            const Markup markup = parseMarkup(text, style);
            return _setter.set(markup.runs, style, maxWidth, markup.align.value_or(align));
        });
    }

    std::vector<TextStop> stops(std::string_view text, const TextStyle& style, float maxWidth) override {
        _plain.text = text;
        _plain.style = style;
        return _setter.stops(_plain, maxWidth);
    }

    void draw(Renderer& renderer, const TextLayout& layout, const Affine& at, float opacity, Shader look) override;

private:
    template <class Make>
    TextLayout cached(const TextKey& key, Make&& make) {
        // Two generations stand in for a record of each use. When the current one reaches LAYOUTS
        // it becomes the former one, and what was left in the older one is dropped. A hit in the
        // former moves back to the current, so a text is set again only after a whole generation
        // without being asked for.
        if (auto found = _layouts.find(key); found != _layouts.end()) return found->second.layout;
        if (_layouts.size() >= LAYOUTS) {
            // Those asked for since the last time live on, the others go.
            _formerLayouts = std::exchange(_layouts, {});
        }
        auto former = _formerLayouts.extract(key);
        // The node moves as it is, so its key still points at the text it owns.
        if (!former.empty()) return _layouts.insert(std::move(former)).position->second.layout;
        Kept kept{std::make_unique<std::string>(key.text), make()};
        // The key must look at the kept copy before it is stored, since the caller's text may be
        // gone after this call.
        TextKey own = key;
        own.text = *kept.text;
        return _layouts.emplace(own, std::move(kept)).first->second.layout;
    }

    struct Glyph {
        std::shared_ptr<TexturePart> texture;
        int left = 0, top = 0;
    };
    // The reference holds until the next call, which may clear out glyphs; whoever needs the
    // texture longer copies its shared pointer.
    const Glyph& glyph(char32_t character, float pixels, int shift, float outline);
    GlyphRaster& rasterFor(const TextBody& body, float scale);
    void fill(GlyphRaster& raster, const TextBody& body);
    void followGlyphs(GlyphRaster& raster) const;
    void drawUnderlines(const TextBody& body, const Affine& at, float scale, float opacity, Shader look);

    struct Kept {
        // Held by pointer because a short string keeps its signs inside itself: moving the Kept
        // would otherwise leave the key's view dangling.
        std::unique_ptr<std::string> text;  // what the key looks at
        TextLayout layout;
    };
    using Layouts = std::unordered_map<TextKey, Kept, TextKeyHash>;

    Renderer& _renderer;
    PictureCache& _pictures;
    // Must stay above _setter, which is built with a reference to it.
    FontFace _face;
    TextSetter _setter;
    TextRun _plain;
    Layouts _layouts, _formerLayouts;
    std::unordered_map<std::uint64_t, Glyph> _glyphs;
    std::uint64_t _draws = 0;
};

const GameFonts::Glyph& GameFonts::glyph(char32_t character, float pixels, int shift, float outline) {
    const auto size = static_cast<std::uint64_t>(std::lround(pixels * 16));
    const auto border = static_cast<std::uint64_t>(std::lround(outline * 8));
    // Bits 0 to 20 hold the character, then come the size in 16ths of a pixel, the shift in two
    // bits from 40 and the outline in 8ths from 42. Sizes of 24 and 24.02 both give 384 and share
    // one picture.
    const std::uint64_t key = character | size << 21 | static_cast<std::uint64_t>(shift) << 40 | border << 42;
    if (auto found = _glyphs.find(key); found != _glyphs.end()) return found->second;
    // A count of 1 means that just this table holds the texture; blank signs have none and count
    // 0. If texts hold all the glyphs, the table grows beyond GLYPHS.
    if (_glyphs.size() >= GLYPHS)
        std::erase_if(_glyphs, [](const auto& entry) { return entry.second.texture.use_count() <= 1; });

    const FontFace::Glyph drawn = _face.render(character, pixels, static_cast<float>(shift) / SHIFTS, outline);
    Glyph glyph{{}, drawn.left - 1, drawn.top + 1};
    if (drawn.width > 0 && drawn.height > 0) {
        // One clear pixel around it is drawn along, so that turned and stretched signs have soft edges.
        Image image(drawn.width + 2, drawn.height + 2);
        image.premultiplied = true;
        for (int y = 0; y < drawn.height; ++y) {
            std::uint8_t* to = &image.rgba[(static_cast<std::size_t>(y + 1) * image.width + 1) * 4];
            const std::uint8_t* from = &drawn.coverage[static_cast<std::size_t>(y) * drawn.width];
            // White times coverage, the same value in all four channels, as premultiplied pixels
            // need it; the brush brings the colour.
            for (int x = 0; x < drawn.width; ++x, to += 4) std::fill_n(to, 4, from[x]);
        }
        glyph.texture = std::make_shared<TexturePart>(image.width, image.height);
        _pictures.atlas().add(Atlas::pack(image), *glyph.texture);
    }
    // Blank signs are kept as well, without a texture, so they are not rendered again.
    return _glyphs.emplace(key, std::move(glyph)).first->second;
}

void GameFonts::fill(GlyphRaster& raster, const TextBody& body) {
    float scale = raster.scale;
    for (bool outline : {true, false}) {
        for (const PlacedGlyph& placed : body.glyphs) {
            const TextStyle& style = body.pieces[placed.piece].style;
            if (outline && style.outline <= 0) continue;
            // At size 200 and scale 2 the sign would need 400 pixels: it is rendered at 300 and
            // stretched by 4/3. An outline of 3 is then rendered as 4.5 pixels and stretched to
            // the 6 it should have.
            const float pixels = std::min(style.size * scale, LARGEST_GLYPH), stretch = style.size * scale / pixels;
            const Pen pen(placed.x * scale);
            const Glyph& drawn =
                glyph(placed.character, pixels, pen.shift, outline ? style.outline * scale / stretch : 0);
            if (!drawn.texture) continue;
            const auto width = static_cast<float>(drawn.texture->width());
            const auto height = static_cast<float>(drawn.texture->height());
            const float left = static_cast<float>(pen.pixel) + static_cast<float>(drawn.left) * stretch;
            // The baseline is rounded to a whole pixel, so the signs of a line stand level and
            // need no shifts in height. The y axis turns upwards here: a top of 20 over a baseline
            // at 30 gives -10.
            const float top = static_cast<float>(drawn.top) * stretch - std::round(placed.baseline * scale);
            raster.quads.push_back({drawn.texture,
                                    drawn.texture->page.get(),
                                    drawn.texture->place,
                                    {left, top - height * stretch, width * stretch, height * stretch},
                                    placed.piece,
                                    outline});
        }
    }
    raster.moves = _pictures.atlas().moves();
    raster.ready = true;
    sortByPage(raster);
}

// Glyphs never leave the atlas while a text holds them, but they move on it.
void GameFonts::followGlyphs(GlyphRaster& raster) const {
    const unsigned moves = _pictures.atlas().moves();
    // The atlas counts its moves, so a raster that is up to date costs one comparison. After a
    // move the pages may differ, and the quads are sorted anew.
    if (raster.moves == moves) return;
    raster.moves = moves;
    for (GlyphRaster::Quad& quad : raster.quads) {
        quad.page = quad.glyph->page.get();
        quad.place = quad.glyph->place;
    }
    sortByPage(raster);
}

// A text that grows or shrinks keeps the glyphs it has until its new size has lasted a few frames.
GlyphRaster& GameFonts::rasterFor(const TextBody& body, float scale) {
    constexpr int PATIENCE = 3;
    auto& rasters = body.rasters;
    // The logarithm measures ratios, so twice and half the size are equally far. Below 0.002,
    // about 0.2 percent, two scales count as the same.
    auto distance = [&](const GlyphRaster& raster) { return std::abs(std::log(raster.scale / scale)); };
    auto found = std::find_if(rasters.begin(), rasters.end(), [&](auto& raster) { return distance(raster) < 0.002f; });
    if (found == rasters.end()) {
        if (rasters.size() >= RASTERS) {
            rasters.erase(std::min_element(rasters.begin(), rasters.end(),
                                           [](auto& a, auto& b) { return a.lastUse < b.lastUse; }));
        }
        rasters.push_back({.scale = scale});
        // Taken anew because push_back may have moved the rasters.
        found = rasters.end() - 1;
    }
    found->lastUse = ++_draws;
    if (found->ready) return *found;
    GlyphRaster* nearest = nullptr;
    for (GlyphRaster& raster : rasters)
        if (raster.ready && (!nearest || distance(raster) < distance(*nearest))) nearest = &raster;
    // Without a finished raster there is nothing to show in the meantime, so the new one is filled
    // at once.
    if (nearest && ++found->asked < PATIENCE) {
        nearest->lastUse = _draws;
        return *nearest;
    }
    fill(*found, body);
    return *found;
}

void GameFonts::drawUnderlines(const TextBody& body, const Affine& at, float scale, float opacity, Shader look) {
    const float thinnest = 1.05f / scale;  // one less than a pixel high falls between two
    for (const TextPiece& piece : body.pieces) {
        if (!piece.style.underline || piece.kind != TextPiece::GLYPHS) continue;
        const float size = piece.style.size, thick = std::max(thinnest, size * 0.05f);
        // The line hangs half the text's size below the middle of the box. With size 24, scale 1
        // and a middle at 20, it is 1.2 thick and reaches from -32 down to -33.2.
        const float middle = piece.box.y + piece.box.height / 2;
        Brush brush{piece.style.color, look};
        brush.color.a = static_cast<std::uint8_t>(static_cast<float>(brush.color.a) * opacity);
        _renderer.quad(_renderer.white(), at, {piece.box.x, -(middle + size * 0.5f) - thick, piece.box.width, thick},
                       {0, 0, 1, 1}, brush);
    }
}

void GameFonts::draw(Renderer& renderer, const TextLayout& layout, const Affine& at, float opacity, Shader look) {
    if (!renderer.draws() || !layout.body || opacity <= 0) return;
    const TextBody& body = *layout.body;
    // The root of the area's growth, a single scale even for uneven stretching: 2 across and 0.5
    // down give 1.
    const float stretched = std::sqrt(std::abs(at.a * at.d - at.b * at.c));
    const float scale = stretched * renderer.pixelsPerUnit();
    // Written as a negation so that a scale that is not a number ends here too.
    if (!(scale > 0.001f)) return;
    // These looks read the colour as light, but a text's colour is its own.
    if (look == Shader::TYPE_HIGHLIGHT || look == Shader::TYPE_HIGHLIGHT_2) look = Shader::TYPE_NONE;

    for (const TextPiece& piece : body.pieces) {
        if (piece.kind != TextPiece::PICTURE) continue;
        Brush brush{{255, 255, 255, static_cast<std::uint8_t>(255 * opacity)}, look};
        drawPicture(renderer, *piece.picture, at,
                    {piece.box.x, -piece.box.y - piece.box.height, piece.box.width, piece.box.height}, brush);
    }
    if (body.glyphs.empty()) return;
    const Affine* pixels = renderer.pixelMap();
    GlyphRaster& raster = rasterFor(body, pixels ? scale : scale * TILTED_DENSITY);
    followGlyphs(raster);
    // The quads are measured in pixels of their raster, which may be a neighbouring size or a
    // denser one; dividing by its own scale brings them back to the text's units.
    Affine place = at * Affine{1 / raster.scale, 0, 0, 1 / raster.scale, 0, 0};
    // Snapping suits a text that is neither turned, mirrored nor unevenly scaled. The raster must
    // also be of the present size, since one borrowed while the text grows still has to be
    // stretched.
    const bool upright = pixels && at.b == 0 && at.c == 0 && at.a > 0 && std::abs(at.a - at.d) < 1e-4f * at.a;
    if (upright && std::abs(raster.scale / scale - 1) < 0.002f) {
        // Pixel on pixel: as sharp as it can be.
        const Vec2 corner = pixels->apply({at.tx, at.ty});
        const Vec2 snapped = pixels->inverse().apply({std::round(corner.x), std::round(corner.y)});
        // One raster pixel becomes one screen pixel, and the text's corner moves to the nearest
        // whole one: (100.4, 50.7) goes to (100, 51).
        place = {1 / pixels->a, 0, 0, 1 / pixels->d, snapped.x, snapped.y};
    }
    for (const GlyphRaster::Quad& quad : raster.quads) {
        const TextStyle& style = body.pieces[quad.piece].style;
        Brush brush{quad.outline ? style.outlineColor : style.color, look};
        brush.color.a = static_cast<std::uint8_t>(static_cast<float>(brush.color.a) * opacity + 0.5f);
        renderer.quad(*quad.page, place, quad.box, quad.place, brush);
    }
    drawUnderlines(body, at, scale, opacity, look);
}

}  // namespace

const std::vector<TextPiece>& TextLayout::pieces() const {
    // Static, so that the reference returned for a layout without a body stays valid.
    static const std::vector<TextPiece> NONE;
    return body ? body->pieces : NONE;
}

const TextPiece* TextLayout::linkAt(Vec2 point) const {
    // The first matching piece wins. The pointer leads into the shared body and lasts as long as
    // that does.
    for (const TextPiece& piece : pieces())
        if (!piece.link.empty() && piece.box.contains(point)) return &piece;
    return nullptr;
}

std::unique_ptr<Fonts> createFonts(Renderer& renderer, PictureCache& pictures) {
    // The fonts keep references to the renderer and the picture cache, so both must outlive them.
    return std::make_unique<GameFonts>(renderer, pictures);
}

}  // namespace nx
