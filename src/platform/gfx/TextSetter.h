// Sets text: breaks it into lines and gives every sign and picture its place.
#pragma once

#include <span>
#include <vector>

#include "platform/gfx/Font.h"
#include "platform/gfx/Markup.h"

namespace nx {

class FontFace;
class TexturePart;

struct PlacedGlyph {
    char32_t character;
    float x, baseline;    // from the text's upper left corner, y downwards
    std::uint16_t piece;  // gives its style
};

// The glyphs as they lie in the atlas, for one size on the screen. In pixels of that size.
struct GlyphRaster {
    struct Quad {
        std::shared_ptr<TexturePart> glyph;
        const Texture* page;  // that the glyph lies on, and where, as long as `moves` is that of the atlas
        Rect place;
        Rect box;  // y upwards from the text's upper left corner
        std::uint16_t piece;
        bool outline;
    };
    float scale = 0;  // pixels to a design unit
    int asked = 0;
    bool ready = false;
    unsigned moves = 0;
    std::uint64_t lastUse = 0;
    std::vector<Quad> quads;
};

struct TextBody {
    std::vector<TextPiece> pieces;
    std::vector<PlacedGlyph> glyphs;
    mutable std::vector<GlyphRaster> rasters;
};

class TextSetter {
public:
    TextSetter(FontFace& face, PictureCache& pictures) : _face(face), _pictures(pictures) {}
    TextLayout set(std::span<const TextRun> runs, const TextStyle& base, float maxWidth, Align align);
    std::vector<TextStop> stops(const TextRun& run, float maxWidth);

private:
    struct Unit {
        char32_t character;
        float advance;
        std::uint16_t run;
        std::size_t byte = 0;  // where it begins in its run
    };
    struct Line {
        std::size_t first, last;  // units, the end excluded
        float width;
    };
    struct Extent {
        float height = 0, textSize = 0;
        std::optional<Align> align;
    };
    void measure(std::span<const TextRun> runs);
    void breakLines(std::span<const TextRun> runs, float maxWidth, Align align);
    void addLine(std::span<const TextRun> runs, std::size_t first, std::size_t last);
    void addLastLine(std::span<const TextRun> runs, std::size_t first, std::size_t last, float maxWidth, Align align);
    std::size_t startOfLastLine(std::size_t first, std::size_t last, float maxWidth, Align align) const;
    Extent extentOf(std::span<const TextRun> runs, const Line& line, float emptySize) const;
    void placeLine(std::span<const TextRun> runs, const Line& line, Vec2 start, float textSize, TextBody& body) const;

    FontFace& _face;
    PictureCache& _pictures;
    // Kept between calls for their memory.
    std::vector<Unit> _units;
    std::vector<Line> _lines;
    std::vector<std::pair<PictureRef, Size>> _images;  // by run
};

}  // namespace nx
