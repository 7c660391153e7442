// The renderer on OpenGL ES 3. Everything is a quad in one vertex buffer; looks and blending travel in the vertices, so
// only a ninth texture, a new camera, a clip or a full buffer ends a batch.
#pragma once

#include <memory>
#include <vector>

#include "platform/gfx/Renderer.h"

struct SDL_Window;

namespace nx {

class GlRenderer : public Renderer {
public:
    // Takes the window over. An offscreen one never shows what is drawn.
    GlRenderer(SDL_Window* window, bool offscreen);
    ~GlRenderer() override;

    void beginFrame(Size pixels, Color clear) override;
    void setCamera(const glm::mat4& viewProjection) override;
    void quad(const Texture& texture, const Affine& at, Rect local, Rect uv, const Brush& brush) override;
    void triangles(const Vec2* points, std::size_t count, const Affine& at, Color color) override;
    void polygon(const Vec2* outline, std::size_t count, const Affine& at, Color color) override;
    void pushClip(const Affine& at, Rect local, bool inverted) override;
    void popClip() override;
    void endFrame() override;
    Image readFrame() override;
    Stats stats() const override { return _stats; }

    int maxTextureSize() const override { return _maxTextureSize; }
    using Renderer::createTexture;
    std::shared_ptr<Texture> createTexture(int width, int height, bool repeat) override;
    void updateTexture(Texture& texture, int x, int y, const Image& image) override;
    const Texture& white() const override;
    const Affine* pixelMap() const override { return _flat ? &_pixelMap : nullptr; }
    float pixelsPerUnit() const override { return _pixelsPerUnit; }
    SDL_Window* window() const override { return _window; }

private:
    struct Vertex {
        float x, y, u, v;
        std::uint32_t color;
        std::uint32_t kind;                       // bytes: texture slot, look, blending
    };
    struct Corner {
        Vec2 at;
        Color color;
    };
    struct Program {
        unsigned id = 0;
        int camera = -1;
    };
    struct Scissor {
        int x = 0, y = 0, width = 0, height = 0;
        bool operator==(const Scissor&) const = default;
    };
    struct Clip {
        Scissor scissor;  // with all the clips around it
        int depth = 0;    // stencil value of what may be drawn
    };
    struct Context;       // outlives the renderer as long as a texture does
    class GlTexture;

    void useTexture(const GlTexture& texture);
    Vertex* room();                               // for one more quad
    void plainQuad(const Corner& a, const Corner& b, const Corner& c, const Corner& d);
    void flush();
    void openBuffer();
    void resizeTarget(int width, int height);
    void applyClip();
    void stencil(const Vec2* corners, unsigned function, int reference, unsigned operation);

    SDL_Window* _window;
    bool _offscreen;
    std::shared_ptr<Context> _context;
    std::shared_ptr<GlTexture> _white;
    std::vector<Program> _programs;               // for 1, 2, 4 and 8 textures
    unsigned _vertexArray = 0, _vertices = 0, _indices = 0;
    unsigned _frame = 0, _framePicture = 0, _frameStencil = 0;
    int _width = 0, _height = 0, _maxTextureSize = 0;

    Vertex *_next = nullptr, *_end = nullptr;     // in the part of the buffer that is open for writing
    int _firstQuad = 0, _quads = 0;               // of the present batch
    unsigned _batch = 1;
    std::vector<unsigned> _bound;                  // textures of the present batch, by slot

    Size _pixels;
    glm::mat4 _camera{1};
    Affine _pixelMap;
    bool _flat = true;
    float _pixelsPerUnit = 1;
    std::vector<Clip> _clips;
    Stats _stats, _counting;
};

}  // namespace nx
