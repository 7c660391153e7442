// The renderer on OpenGL ES 3. It writes a frame down, and paints only the part in which it differs from the last one:
// nothing while nothing moves.
#pragma once

#include <memory>
#include <vector>

#include "platform/gfx/DrawList.h"
#include "platform/gfx/GlPainter.h"
#include "platform/gfx/Renderer.h"

struct SDL_Window;

namespace nx {

class TexturePart;

class GlRenderer : public Renderer {
public:
    // Takes the window over. An offscreen one never shows its frames, and paints only those that are read.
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
    void showAgain() override { _lost = true; }
    Image readFrame() override;
    Stats stats() const override;

    bool beginLayer() override;
    bool lacksLayers() const override { return _covered < _leftOut; }
    void setDrawsCovered(bool draws) override { _drawsCovered = draws; }

    int maxTextureSize() const override { return _maxTextureSize; }
    using Renderer::createTexture;
    std::shared_ptr<Texture> createTexture(int width, int height, bool repeat) override;
    void updateTexture(Texture& texture, int x, int y, const Image& image) override;
    void copyPixels(const Texture& from, int x, int y, int width, int height, Texture& to, int toX, int toY) override;
    std::size_t textureBytes() const override;
    const Texture& white() const override;
    const Affine* pixelMap() const override { return _flat ? &_pixelMap : nullptr; }
    float pixelsPerUnit() const override { return _pixelsPerUnit; }
    SDL_Window* window() const override { return _window; }

    void paint();                                           // what has changed since the last time
    Batches wholeFrame() const;                             // as it would be painted anew
    const PixelBoxes& changed() const { return _changed; }  // since the frame before the last

private:
    struct Corner {
        Vec2 at;
        Color color;
    };
    struct Clip {
        PixelBox scissor;  // with all the clips around it
        int depth = 0;     // stencil value of what may be drawn
    };
    struct OnCard;
    struct Context;  // outlives the renderer as long as a texture does
    class GlTexture;

    const Texture* findPage(const TexturePart& part, Rect& local, Rect& uv) const;

    PixelBox whole() const { return {0, 0, _width, _height}; }
    PixelBox boxAround(const DrawList::Quad& quad) const;
    PixelBox pixelsOf(Vec2 corner, Vec2 opposite) const;
    bool upright(const Affine& at) const;
    bool isHalved(const Texture& texture, Rect uv, Vec2 along, Vec2 up) const;
    void plainQuad(const Corner& a, const Corner& b, const Corner& c, const Corner& d);
    void resizeTarget(int width, int height);
    void applyClip();
    void stencil(const Vec2* corners, DrawList::Setting::Stencil operation, int depth);
    void show();
    void dropSpares();
    void noteNewTexels(const GlTexture& texture, int x, int y, int width, int height);

    SDL_Window* _window;
    bool _offscreen;
    std::shared_ptr<Context> _context;
    std::shared_ptr<GlTexture> _white;
    std::vector<OnCard> _spares;  // textures that nobody holds, the oldest first
    GlPainter _painter;
    unsigned _frame = 0, _framePicture = 0, _frameStencil = 0, _copied = 0;
    int _width = 0, _height = 0, _maxTextureSize = 0;
    Size _windowSize;
    int _left = 0, _bottom = 0;  // of the frame, which keeps its shape in a window of any other

    DrawList _list, _last;
    std::size_t _covered = 0, _leftOut = 0;  // layers
    bool _drawsCovered = false;
    Color _clear;
    bool _allNew = true;  // the same quads give another picture now
    bool _lost = false;
    std::vector<DrawList::Texels> _newTexels;  // since the last frame
    PixelBoxes _changed, _unpainted;

    Size _pixels;
    glm::mat4 _camera{1};
    Affine _pixelMap;
    bool _flat = true;
    float _pixelsPerUnit = 1;
    std::vector<Clip> _clips;
};

}  // namespace nx
