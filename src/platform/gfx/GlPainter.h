// Hands a frame's batches to OpenGL ES 3, each with one texture and the plainest shader that will do: without a
// graphics card every line of a fragment shader costs milliseconds.
#pragma once

#include <array>

#include "platform/Types.h"
#include "platform/gfx/Batches.h"

namespace nx {

// Lives and ends with the context that is current when it is made.
class GlPainter {
public:
    GlPainter();
    // Into the bound frame, upside down: the first row is the uppermost one, as in a window.
    void begin(int width, int height);
    void paint(const DrawList& list, PixelBox area, Color clear);  // only in that area

    static unsigned link(const char* vertexShader, const char* fragmentShader, const char* defines = "");
    void upload(std::span<const DrawList::Quad> quads);  // attributes 0 to 3 are the parts of a vertex
    static void drawQuads(int first, int count);

private:
    struct Program {
        unsigned id = 0;
        int camera = -1;
    };
    void scissor(PixelBox box) const;
    void apply(const DrawList::Setting& setting, PixelBox area) const;
    void use(const DrawList::Material& material, const glm::mat4& camera);

    Batches _batches;
    std::array<Program, 5> _programs;     // by needs, then plain colour; made when first used
    std::array<unsigned, 4> _samplers{};  // with a mipmap: +1, repeating: +2
    unsigned _vertexArray = 0, _vertices = 0, _indices = 0;
    std::size_t _indexedQuads = 0;
    int _height = 0;
};

}  // namespace nx
