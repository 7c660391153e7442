/*
 * Wraps one FreeType face: advance() measures in fractions of the em without choosing a size,
 * while render() sets a size and returns a coverage picture of one sign. Both work on the same
 * face, and render() also reconfigures the shared stroker, so calls must not overlap.
 */
#include "platform/gfx/FontFace.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <cmath>
#include <cstring>
#include <filesystem>
#include <stdexcept>

namespace nx {

struct FontFace::Handle {
    FT_Library library = nullptr;
    FT_Face face = nullptr;
    FT_Stroker stroker = nullptr;
    // The stroker and the face belong to the library and must go before it. The tests for null let
    // a constructor that failed halfway clean up through this same path.
    ~Handle() {
        if (stroker) FT_Stroker_Done(stroker);
        if (face) FT_Done_Face(face);
        if (library) FT_Done_FreeType(library);
    }
};

FontFace::FontFace(const std::string& path) : _handle(std::make_unique<Handle>()) {
    Handle& h = *_handle;
    if (FT_Init_FreeType(&h.library) || FT_New_Face(h.library, path.c_str(), 0, &h.face) ||
        FT_Stroker_New(h.library, &h.stroker))
        throw std::runtime_error("cannot read the font " + path);
}

// Stands here because Handle is incomplete in the header, and unique_ptr needs the whole type to
// delete it.
FontFace::~FontFace() = default;

// The regular weight is too thin for light writing on dark ground, and drowns in an outline.
std::string FontFace::findGameFont() {
    for (const char* folder : {"/usr/share/fonts/truetype/lxgw-wenkai/", "/usr/local/share/fonts/", "assets/fonts/"}) {
        const std::string path = std::string(folder) + "LXGWWenKai-Bold.ttf";
        if (std::filesystem::exists(path)) return path;
    }
    throw std::runtime_error("the font LXGW WenKai is not installed (Debian: fonts-lxgw-wenkai)");
}

// Font units over the em: 500 of 1000 give 0.5. The table starts at -1 for "not asked yet"; a
// failed lookup is kept as 0. Characters above 0xffff are measured anew each time.
float FontFace::advance(char32_t character) {
    if (character < _advances.size() && _advances[character] >= 0) return _advances[character];
    const FT_Face face = _handle->face;
    FT_Fixed units = 0;
    float advance = 0;
    if (FT_Get_Advance(face, FT_Get_Char_Index(face, character), FT_LOAD_NO_SCALE, &units) == 0)
        advance = static_cast<float>(units) / static_cast<float>(face->units_per_EM);
    if (character <= 0xffff) {
        if (_advances.empty()) _advances.assign(0x10000, -1);
        _advances[character] = advance;
    }
    return advance;
}

FontFace::Glyph FontFace::render(char32_t character, float pixels, float shift, float outline) {
    const FT_Face face = _handle->face;
    // FreeType counts in 64ths, and at 72 dots per inch a point is a pixel: 24 pixels become 1536.
    const auto size = static_cast<FT_F26Dot6>(std::lround(pixels * 64));
    if (FT_Set_Char_Size(face, 0, size, 72, 72) ||
        FT_Load_Char(face, character, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP))
        return {};
    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(face->glyph, &glyph)) return {};
    if (outline > 0) {
        FT_Stroker_Set(_handle->stroker, std::lround(outline * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND,
                       0);
        // Takes the outer border, filled inside, and replaces the glyph, freeing the former one.
        FT_Glyph_StrokeBorder(&glyph, _handle->stroker, false, true);
    }
    FT_Vector origin{std::lround(shift * 64), 0};
    Glyph result;
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &origin, true) == 0) {
        const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const FT_Bitmap& bitmap = drawn->bitmap;
        result = {static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows), drawn->left, drawn->top, {}};
        result.coverage.resize(static_cast<std::size_t>(result.width) * result.height);
        // Row by row, since the bitmap's pitch may be larger than its width.
        for (int y = 0; y < result.height; ++y)
            std::memcpy(&result.coverage[static_cast<std::size_t>(y) * result.width], bitmap.buffer + y * bitmap.pitch,
                        bitmap.width);
    }
    // Frees the bitmap glyph, or the outline if the conversion failed.
    FT_Done_Glyph(glyph);
    return result;
}

}  // namespace nx
