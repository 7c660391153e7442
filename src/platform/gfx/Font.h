// Text: measured at once without a graphics card, drawn from glyph pictures that are made as they are needed.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/gfx/Picture.h"
#include "platform/gfx/Renderer.h"

namespace nx {

enum class Align : std::uint8_t { LEFT, CENTER, RIGHT };

struct TextStyle {
    float size = 24;  // design units
    Color color;
    float outline = 0;
    Color outlineColor{0, 0, 0, 255};
    bool underline = false;
    float letterSpacing = 0, lineSpacing = 0;
    bool operator==(const TextStyle&) const = default;
};

// A run of glyphs or a picture inside a text, placed from the text's upper left corner, y downwards.
struct TextPiece {
    enum Kind : std::uint8_t { GLYPHS, PICTURE } kind = GLYPHS;
    PictureRef picture;  // PICTURE
    TextStyle style;
    Rect box;
    std::string link;  // value of a part that can be touched
};

struct TextBody;

// Cheap to copy: equal texts share their body.
struct TextLayout {
    Size size;  // trailing blanks count
    int lines = 0;
    Align align = Align::LEFT;  // where the whole stands in a wider frame; markup has its own say
    std::shared_ptr<const TextBody> body;
    const std::vector<TextPiece>& pieces() const;
    const TextPiece* linkAt(Vec2 point) const;
};

// Where a caret can stand: before the sign that begins at a byte, or behind the last one of a line. From the text's
// upper left corner, y downwards.
struct TextStop {
    std::size_t byte;
    float x, middle;  // of the line
};

class Fonts {
public:
    virtual ~Fonts() = default;
    // maxWidth 0: no wrapping. Line breaks in the text are honoured; Chinese breaks anywhere, Latin by words.
    virtual TextLayout layout(std::string_view text, const TextStyle& style, float maxWidth, Align align) = 0;
    // Understands <text>, <font>, <image>, <br/> and escaped signs; unknown or broken tags never fail. A line may ask
    // for an alignment of its own within maxWidth, and then stands outside `size`.
    virtual TextLayout layoutRich(std::string_view markup, const TextStyle& style, float maxWidth, Align align) = 0;
    // Of the same text laid out to the left, in the order of reading.
    virtual std::vector<TextStop> stops(std::string_view text, const TextStyle& style, float maxWidth) = 0;
    // `at` maps the text's upper left corner with y upwards. Opacity 0 to 1.
    virtual void draw(Renderer& renderer, const TextLayout& layout, const Affine& at, float opacity, Shader look) = 0;
};

// Finds the game's font by itself and throws when there is none.
std::unique_ptr<Fonts> createFonts(Renderer& renderer, PictureCache& pictures);

}  // namespace nx
