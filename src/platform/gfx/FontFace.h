// One font file: widths of its characters, and their pictures at any size.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace nx {

// One thread at a time. Sizes are those of the em square, lengths in its fractions.
class FontFace {
public:
    // Around the middle of the line, where Chinese signs, capitals and digits have their own middle.
    static constexpr float LINE_HEIGHT = 1.2f, BASELINE_BELOW_MIDDLE = 0.352f;

    struct Glyph {
        int width = 0, height = 0;
        int left = 0, top = 0;               // of the upper left pixel from the pen, y upwards
        std::vector<std::uint8_t> coverage;  // rows from the top
    };

    explicit FontFace(const std::string& path);  // throws
    ~FontFace();
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    static std::string findGameFont();  // throws when it is not installed

    float advance(char32_t character);
    // `shift` moves the sign right by a part of a pixel. With an outline, the sign grown by that many pixels.
    Glyph render(char32_t character, float pixels, float shift = 0, float outline = 0);

private:
    struct Handle;
    std::unique_ptr<Handle> _handle;
    std::vector<float> _advances;  // of the characters up to 0xffff, as they are asked for
};

}  // namespace nx
