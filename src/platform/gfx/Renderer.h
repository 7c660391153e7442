// Draws textured quads in as few batches as their order allows. One per window; OpenGL ES 3 behind it.
#pragma once

#include <array>
#include <cstdint>
#include <glm/mat4x4.hpp>
#include <memory>

#include "platform/Types.h"
#include "platform/gfx/Image.h"

namespace nx {

class Texture;

enum class Blend : std::uint8_t { NORMAL, NONE, PREMULTIPLIED, ADD };

// TYPE_HIGHLIGHT adds the colour as light: (0, 0, 0) is the plain picture.
enum class Shader : std::uint8_t { TYPE_NONE, TYPE_HIGHLIGHT, TYPE_GRAY, TYPE_RED, TYPE_HIGHLIGHT_2 };

// An affine map from a node's own space to its camera's: cheaper to join and to apply than a 4x4 matrix.
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;
    Vec2 apply(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    Affine operator*(const Affine& o) const {
        return {a * o.a + c * o.b, b * o.a + d * o.b, a * o.c + c * o.d, b * o.c + d * o.d,
                a * o.tx + c * o.ty + tx, b * o.tx + d * o.ty + ty};
    }
    Affine inverse() const;
};

struct Brush {
    Color color;
    Shader shader = Shader::TYPE_NONE;
    Blend blend = Blend::NORMAL;
};

class Renderer {
public:
    struct Stats {
        int batches = 0, quads = 0;
    };
    virtual ~Renderer() = default;
    virtual void beginFrame(Size pixels, Color clear) = 0;
    virtual void setCamera(const glm::mat4& viewProjection) = 0;
    // uv: 0 to 1 in the texture, y downwards; beyond that range the texture repeats if it was made to.
    virtual void quad(const Texture& texture, const Affine& at, Rect local, Rect uv, const Brush& brush) = 0;
    virtual void triangles(const Vec2* points, std::size_t count, const Affine& at, Color color) = 0;
    virtual void pushClip(const Affine& at, Rect local, bool inverted = false) = 0;  // nests
    virtual void popClip() = 0;
    virtual void endFrame() = 0;
    virtual Image readFrame() = 0;                                       // the frame last drawn
    virtual Stats stats() const = 0;

    virtual std::shared_ptr<Texture> createTexture(const Image& image, bool repeat = false) = 0;
    virtual const Texture& white() const = 0;
};

}  // namespace nx
