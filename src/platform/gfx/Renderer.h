// Draws textured quads in as few batches as their order allows. One per window; OpenGL ES 3 behind it.
#pragma once

#include <array>
#include <cstdint>
#include <glm/mat4x4.hpp>
#include <memory>

#include "platform/Types.h"
#include "platform/gfx/Image.h"
#include "platform/gfx/Texture.h"

struct SDL_Window;

namespace nx {

struct Picture;

enum class Blend : std::uint8_t { NORMAL, NONE, PREMULTIPLIED, ADD };

// TYPE_HIGHLIGHT adds the colour as light: (0, 0, 0) is the plain picture.
enum class Shader : std::uint8_t { TYPE_NONE, TYPE_HIGHLIGHT, TYPE_GRAY, TYPE_RED, TYPE_HIGHLIGHT_2 };

// An affine map from a node's own space to its camera's: cheaper to join and to apply than a 4x4 matrix.
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;
    Vec2 apply(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    Affine operator*(const Affine& o) const {
        return {a * o.a + c * o.b, b * o.a + d * o.b,        a * o.c + c * o.d,
                b * o.c + d * o.d, a * o.tx + c * o.ty + tx, b * o.tx + d * o.ty + ty};
    }
    Affine inverse() const {  // of a map that squeezes everything flat: the origin
        const float det = a * d - b * c;
        if (det == 0) return {0, 0, 0, 0, 0, 0};
        const float i = 1 / det;
        return {d * i, -b * i, -c * i, a * i, (c * ty - d * tx) * i, (b * tx - a * ty) * i};
    }
};

struct Brush {
    Color color;
    Shader shader = Shader::TYPE_NONE;
    Blend blend = Blend::NORMAL;
};

class Renderer {
public:
    struct Stats {
        int batches = 0, quads = 0;  // that the picture on show is made of
        int painted = 0;             // pixels of it that the last frame drew anew
    };
    virtual ~Renderer() = default;
    virtual void beginFrame(Size pixels, Color clear) = 0;
    virtual void setCamera(const glm::mat4& viewProjection) = 0;
    // uv: 0 to 1 in the texture, y downwards; beyond that range the texture repeats if it was made to.
    virtual void quad(const Texture& texture, const Affine& at, Rect local, Rect uv, const Brush& brush) = 0;
    virtual void triangles(const Vec2* points, std::size_t count, const Affine& at, Color color) = 0;
    // Smooth edges, also when turned. The outline is convex, in either sense.
    virtual void polygon(const Vec2* outline, std::size_t count, const Affine& at, Color color) = 0;
    void line(Vec2 from, Vec2 to, float width, const Affine& at, Color color);
    void circle(Vec2 center, float radius, const Affine& at, Color color);
    virtual void pushClip(const Affine& at, Rect local, bool inverted = false) = 0;  // nests
    virtual void popClip() = 0;
    virtual void endFrame() = 0;

    // A frame is drawn in layers from the back, the scene and then one screen after the other. What is drawn from now
    // on lies before all that was drawn so far. False: it may be left out, since a page hid all of it in the last
    // frame.
    virtual bool beginLayer() { return true; }
    // Something that was left out would show now. So the frame that has just ended does not, and is to be drawn again.
    virtual bool lacksLayers() const { return false; }
    virtual void setDrawsCovered(bool) {}  // in each frame: somebody waits for their pictures
    // What is hidden is drawn in every so many frames nevertheless, or its pictures would be put away.
    static constexpr unsigned COVERED_PACE = 10;

    virtual void showAgain() {}     // the window has lost its picture
    virtual Image readFrame() = 0;  // the frame last drawn
    virtual Stats stats() const = 0;

    virtual int maxTextureSize() const = 0;                                                          // of one side
    virtual std::shared_ptr<Texture> createTexture(int width, int height, bool repeat = false) = 0;  // to be filled
    std::shared_ptr<Texture> createTexture(const Image& image, bool repeat = false);
    virtual void updateTexture(Texture& texture, int x, int y, const Image& image) = 0;
    // From one texture to another. All places and lengths are even, for the halves.
    virtual void copyPixels(const Texture& from, int x, int y, int width, int height, Texture& to, int toX,
                            int toY) = 0;
    virtual std::size_t textureBytes() const = 0;  // of all that somebody holds, with their halves
    virtual const Texture& white() const = 0;

    // From the camera's units to the pixels of the window, y upwards; nothing while the camera is a perspective one.
    virtual const Affine* pixelMap() const = 0;
    virtual float pixelsPerUnit() const = 0;     // in the middle of the picture, for any camera
    virtual bool draws() const { return true; }  // false: nobody will ever see anything, so spare the effort
    virtual SDL_Window* window() const { return nullptr; }

    unsigned frame() const { return _frameNumber; }      // the number of the one last begun
    bool isUnfinished() const { return _isUnfinished; }  // it shows something whose pixels have not come yet
    void leaveUnfinished() const { _isUnfinished = true; }

protected:
    void countFrame() {
        ++_frameNumber;
        _isUnfinished = false;
    }

private:
    unsigned _frameNumber = 0;
    mutable bool _isUnfinished = false;
};

// For whoever is about to draw a picture. The frame remembers that it lacks one.
bool hasPixels(const Renderer& renderer, const Picture& picture);

// `part`: what of the picture is shown, 0 to 1 with y downwards; a negative width or height mirrors it, and a repeating
// picture may go beyond. 9-slice frames keep their edges, which shrink when the target is smaller than they are.
void drawPicture(Renderer& renderer, const Picture& picture, const Affine& at, Rect target, const Brush& brush,
                 Rect part = {0, 0, 1, 1});
// The same for a 9-slice frame whose stretched middle is `cap` instead of the picture's own.
void drawSliced(Renderer& renderer, const Picture& picture, Rect cap, const Affine& at, Rect target, const Brush& brush,
                Rect part = {0, 0, 1, 1});
// What of the picture such a frame shows at a point; both count from the upper left.
Vec2 pointInPicture(const Picture& picture, Rect cap, Size target, Vec2 point);

}  // namespace nx
