/*
 * Records a frame as a list of quads, finds what differs from the frame before, and repaints just
 * those boxes in a picture that is kept between frames and then copied to the window. Between
 * beginFrame and endFrame the drawing calls turn shapes into quads and work out which pixels each
 * may touch, using the camera and clip in force at that moment, so setCamera must come before what
 * it shall affect. endFrame swaps the new list with the last one and collects the changed boxes
 * until paint uses them up. Textures share a small record with the renderer, through which
 * released ones come back for reuse. New texels are noted as well, because they change the look of
 * quads that are themselves unchanged.
 */
#include "platform/gfx/GlRenderer.h"

#include <GLES2/gl2.h>
#include <GLES2/gl2ext.h>
#include <GLES3/gl3.h>
#include <SDL.h>

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstddef>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/vec4.hpp>
#include <stdexcept>
#include <string>
#include <utility>

#include "platform/DesignSize.h"
#include "platform/gfx/Picture.h"
#include "platform/gfx/TexturePart.h"

namespace nx {
namespace {

using Stencil = DrawList::Setting::Stencil;

constexpr float FAR_OUT = 1e6f;  // pixels; keeps what lies anywhere within the reach of an int

// Rounds down without a call to the library, which every quad would pay for four times.
int wholePixel(float value) {
    // Casting a float that is too large for an int is undefined, hence the limits. fmax also turns
    // a NaN into -FAR_OUT.
    const float near = std::fmin(std::fmax(value, -FAR_OUT), FAR_OUT);
    const int towardsZero = static_cast<int>(near);
    // The cast cuts towards zero: -1.5 becomes -1, which is greater than -1.5, so 1 is taken off
    // and -2 comes out.
    return towardsZero - (static_cast<float>(towardsZero) > near);
}

// What of a stretch from `start`, in parts of a picture, is filled: in parts of the stretch, which may run backwards.
std::pair<float, float> filledShare(float start, float length, float filledStart, float filledLength) {
    if (start == 0 && length == 1) return {filledStart, filledStart + filledLength};
    // For a stretch from 0.5 with length 0.5 and a filling from 0.25 to 0.75, a is -0.5 and b is
    // 0.5, which gives 0 to 0.5. Backwards from 1 with length -1, a filling from 0 to 0.25 gives
    // 0.75 to 1. Where nothing overlaps, the first number is not below the second, which findPage
    // checks.
    const float shares = 1 / length, a = (filledStart - start) * shares, b = a + filledLength * shares;
    return {std::max(0.f, std::min(a, b)), std::min(1.f, std::max(a, b))};
}

// The two that are left out are drawn with the multiplier alone; the others need the variant that
// can add light and turn texels grey.
bool needsLooks(Shader shader) { return shader != Shader::TYPE_NONE && shader != Shader::TYPE_HIGHLIGHT_2; }

}  // namespace

// A texture on the card, whether somebody holds it or not.
struct GlRenderer::OnCard {
    unsigned id = 0;
    int width = 0, height = 0;
    // Four bytes a texel, and a quarter of that again for the half: 256 by 256 makes 327680.
    // Starting with a size_t keeps the product from overflowing an int.
    std::size_t bytes() const { return std::size_t{5} * width * height; }  // with its half
};

// Shared with each texture, since textures may outlive the renderer and then have to learn that
// their context is gone.
struct GlRenderer::Context {
    bool alive = true;
    std::vector<OnCard> dropped;  // that the frame last written down may still need
    std::size_t bytes = 0;        // of those that somebody holds
};

class GlRenderer::GlTexture : public Texture {
public:
    GlTexture(std::shared_ptr<Context> context, const OnCard& onCard, bool repeat)
        : Texture(onCard.width, onCard.height, repeat), id(onCard.id), _context(std::move(context)) {
        _context->bytes += onCard.bytes();
    }
    // Does not delete the texture on the card but hands its name back, because the last list may
    // still refer to it. Once the renderer is gone, the name means nothing and is forgotten.
    ~GlTexture() override {
        const OnCard onCard{id, width(), height()};
        _context->bytes -= onCard.bytes();
        if (_context->alive) _context->dropped.push_back(onCard);
    }

    const unsigned id;

private:
    std::shared_ptr<Context> _context;
};

// Needs a current OpenGL context, as it asks for limits and makes a texture at once. The white
// pixel stands for plain colour: quad recognises it by its address and takes the cheaper program
// without a texture.
GlRenderer::GlRenderer(SDL_Window* window, bool offscreen)
    : _window(window), _offscreen(offscreen), _context(std::make_shared<Context>()) {
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &_maxTextureSize);
    Image white(1, 1);
    std::fill(white.rgba.begin(), white.rgba.end(), 255);
    _white = std::static_pointer_cast<GlTexture>(createTexture(white));
}

// alive must be false before the context goes: _white and textures held elsewhere are destroyed
// later and would otherwise list themselves for reuse.
GlRenderer::~GlRenderer() {
    // The context takes everything in it along.
    _context->alive = false;
    SDL_GL_DeleteContext(SDL_GL_GetCurrentContext());
    SDL_DestroyWindow(_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void GlRenderer::resizeTarget(int width, int height) {
    if (width == _width && height == _height) return;
    _width = width;
    _height = height;
    // The new storage below has no defined content, so there is nothing to keep of the earlier
    // picture.
    _allNew = true;
    if (!_frame) {
        glGenFramebuffers(1, &_frame);
        glGenTextures(1, &_framePicture);
        glGenRenderbuffers(1, &_frameStencil);
    }
    // With the order of a window's bytes and rows, a driver without a card shows the frame by copying memory. Turning
    // either takes it longer than painting most frames does.
    const GLenum format = SDL_GL_ExtensionSupported("GL_EXT_texture_format_BGRA8888") ? GL_BGRA_EXT : GL_RGBA;
    glBindTexture(GL_TEXTURE_2D, _framePicture);
    glTexImage2D(GL_TEXTURE_2D, 0, static_cast<GLint>(format), width, height, 0, format, GL_UNSIGNED_BYTE, nullptr);
    glBindRenderbuffer(GL_RENDERBUFFER, _frameStencil);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _framePicture, 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, _frameStencil);
    // Thrown with _width and _height already set, so another call with the same size would return
    // early and not try again.
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
        throw std::runtime_error("the graphics driver refuses a frame of this size");
}

void GlRenderer::beginFrame(Size pixels, Color clear) {
    countFrame();
    _pixels = pixels;
    int width = static_cast<int>(pixels.width), height = static_cast<int>(pixels.height);
    if (!_offscreen) SDL_GL_GetDrawableSize(_window, &width, &height);
    const Size window{static_cast<float>(width), static_cast<float>(height)};
    // The window may change while the fitted frame keeps its size, and then has to be shown
    // without any change in the list.
    if (std::exchange(_windowSize, window) != window) showAgain();
    const Rect place = fittedInto(window, pixels);
    _left = static_cast<int>(place.x);
    _bottom = static_cast<int>(place.y);
    // Adding a half before rounding down gives the nearest whole size, 799.6 becoming 800. A size
    // of 0 could not make a complete frame, hence at least 1.
    resizeTarget(std::max(wholePixel(place.width + 0.5f), 1), std::max(wholePixel(place.height + 0.5f), 1));
    if (std::exchange(_clear, clear) != clear) _allNew = true;
    dropSpares();
    _list.clear();
    _leftOut = 0;
    // Covered layers are left out on the strength of the last finished frame. From time to time
    // all are recorded again, so that coveredLayers can judge afresh.
    if (_drawsCovered || frame() % COVERED_PACE == 0) _covered = 0;
    // The lowest clip is the whole frame; popClip refuses to take it away, so _clips.back() is
    // valid throughout a frame.
    _clips.assign(1, Clip{whole(), 0});
    applyClip();
}

// Tells whether the caller should draw this layer. With _covered at 2, the first two calls return
// false and the later ones true. The list learns of the layer either way, so its count stays in
// step.
bool GlRenderer::beginLayer() {
    _list.beginLayer();
    if (_leftOut == _covered) return true;
    ++_leftOut;
    return false;
}

void GlRenderer::setCamera(const glm::mat4& viewProjection) {
    _camera = viewProjection;
    applyClip();
    const glm::mat4& m = viewProjection;
    // glm counts columns first, so these are the parts of w that come from x, y and the constant.
    // If w is 1 for all points with z = 0, no division is needed and the affine _pixelMap gives
    // the exact place.
    _flat = m[0][3] == 0 && m[1][3] == 0 && m[3][3] == 1;
    const float halfWidth = static_cast<float>(_width) / 2, halfHeight = static_cast<float>(_height) / 2;
    // Takes -1..1 to pixels: with a width of 800, 0.5 becomes 0.5 * 400 + 400 = 600.
    _pixelMap = {m[0][0] * halfWidth,  m[0][1] * halfHeight,      m[1][0] * halfWidth,
                 m[1][1] * halfHeight, (m[3][0] + 1) * halfWidth, (m[3][1] + 1) * halfHeight};
    const glm::vec4 middle = m * glm::vec4(_pixels.width / 2, _pixels.height / 2, 0, 1);
    // With perspective the scale differs from place to place, so the one in the middle of the
    // frame stands for all. The lower limit avoids a division by zero.
    _pixelsPerUnit = std::hypot(_pixelMap.a, _pixelMap.b) / std::max(std::abs(middle.w), 1e-6f);
}

// The smallest box of whole pixels around the corners, used to tell which pixels a quad may touch.
// It may be too large but must not be too small, or changes would go unpainted.
PixelBox GlRenderer::boxAround(const DrawList::Quad& quad) const {
    Vec2 low{FAR_OUT}, high{-FAR_OUT};
    for (const DrawList::Vertex& corner : quad) {
        Vec2 pixel = _pixelMap.apply({corner.x, corner.y});
        if (!_flat) {
            const glm::vec4 seen = _camera * glm::vec4(corner.x, corner.y, 0, 1);
            if (seen.w <= 0) return whole();  // behind the eye
            pixel = (Vec2(seen) / seen.w + 1.f) * Vec2(_width, _height) / 2.f;
        }
        low = glm::min(low, pixel);
        high = glm::max(high, pixel);
    }
    // The upper edges round up by rounding the negative down: 3.2 becomes -(-4) = 4.
    return {wholePixel(low.x), wholePixel(low.y), -wholePixel(-high.x), -wholePixel(-high.y)};
}

// Those whose middle lies in an upright rectangle.
PixelBox GlRenderer::pixelsOf(Vec2 corner, Vec2 opposite) const {
    // An edge from 10.3 to 12.6 becomes 10.8 to 13.1 and so 10 to 13: the pixels 10, 11 and 12,
    // whose middles lie between. Rectangles that share an edge neither overlap nor leave a gap.
    const Vec2 a = _pixelMap.apply(corner) + 0.5f, b = _pixelMap.apply(opposite) + 0.5f;
    const Vec2 low = glm::min(a, b), high = glm::max(a, b);
    return {wholePixel(low.x), wholePixel(low.y), wholePixel(high.x), wholePixel(high.y)};
}

bool GlRenderer::upright(const Affine& at) const {
    // Quarter turns count as well, since they too leave the sides parallel to the axes.
    return _flat && ((at.b == 0 && at.c == 0) || (at.a == 0 && at.d == 0));
}

// Whether it may be shown at less than half its size.
bool GlRenderer::isHalved(const Texture& texture, Rect uv, Vec2 along, Vec2 up) const {
    const auto shrinks = [this](float texels, Vec2 side) {
        // Compares squares to save a root: 300 texels on 100 pixels give 90000 > 40000, while 200
        // texels, exactly half the size, do not pass.
        return texels * texels > 4 * _pixelsPerUnit * _pixelsPerUnit * glm::dot(side, side);
    };
    // Under perspective the scale varies within a quad, so the half is allowed for without
    // measuring.
    return !_flat || shrinks(uv.width * static_cast<float>(texture.width()), along) ||
           shrinks(uv.height * static_cast<float>(texture.height()), up);
}

// Narrows a quad to what is there of its picture, without the empty edges, and gives the page that it lies on.
inline const Texture* GlRenderer::findPage(const TexturePart& part, Rect& local, Rect& uv) const {
    // Stamped even when the page is away, so that a part being asked for also counts as in use.
    part.lastShown = frame();
    if (!part.page) {
        leaveUnfinished();
        if (part.recall) part.recall();
        return nullptr;
    }
    if (part.isTrimmed) {
        const auto [left, right] = filledShare(uv.x, uv.width, part.filled.x, part.filled.width);
        const auto [top, bottom] = filledShare(uv.y, uv.height, part.filled.y, part.filled.height);
        // Nothing of the filled area is in the quad, so there is nothing to draw.
        if (!(left < right && top < bottom)) return nullptr;
        // uv counts downwards and local upwards, so the lower edge of the filling sets the new y.
        // With only the top quarter filled, bottom is 0.25 and the quad starts at three quarters
        // of its height.
        local = {local.x + left * local.width, local.y + (1 - bottom) * local.height, (right - left) * local.width,
                 (bottom - top) * local.height};
        uv = {uv.x + left * uv.width, uv.y + top * uv.height, (right - left) * uv.width, (bottom - top) * uv.height};
    }
    const Rect& whole = part.whole;
    // From shares of the part to shares of the page: for a part at 0.5 with width 0.25, 0.5
    // becomes 0.625.
    uv = {whole.x + uv.x * whole.width, whole.y + uv.y * whole.height, uv.width * whole.width,
          uv.height * whole.height};
    return part.page.get();
}

void GlRenderer::quad(const Texture& picture, const Affine& at, Rect local, Rect uv, const Brush& brush) {
    // The shader multiplies by this alpha, so a blended quad would add nothing. Without blending
    // it would still overwrite what is below and has to be drawn.
    if (brush.color.a == 0 && brush.blend != Blend::NONE) return;
    const TexturePart* part = asPart(picture);
    const Texture* page = part ? findPage(*part, local, uv) : &picture;
    if (!page) return;
    const Texture& texture = *page;
    // Just whole numbers are taken off, which a repeating picture does not show: 1000.25 becomes
    // 0.25.
    if (texture.repeats()) {  // far from 0 the card has no digits left for the place within the picture
        uv.x -= std::floor(uv.x);
        uv.y -= std::floor(uv.y);
    }
    const Vec2 start = at.apply({local.x, local.y});
    const Vec2 along{at.a * local.width, at.b * local.width}, up{at.c * local.height, at.d * local.height};
    const auto color = std::bit_cast<std::uint32_t>(brush.color);
    // The shader reads these as separate bytes: the look in the lowest, the blending in the next.
    const auto kind = static_cast<std::uint32_t>(brush.shader) | static_cast<std::uint32_t>(brush.blend) << 8;
    const auto vertex = [&](Vec2 place, float u, float v) {
        return DrawList::Vertex{place.x, place.y, u, v, color, kind};
    };
    const float right = uv.x + uv.width, bottom = uv.y + uv.height;
    // The corners go round from where local starts, matching the painter's indices 0, 1, 2, 0, 2,
    // 3. The first gets the lower edge of the picture, as v runs against local y.
    const DrawList::Quad corners{vertex(start, uv.x, bottom), vertex(start + along, right, bottom),
                                 vertex(start + along + up, right, uv.y), vertex(start + up, uv.x, uv.y)};

    DrawList::Material material{.repeats = texture.repeats(), .blends = brush.blend != Blend::NONE};
    if (needsLooks(brush.shader)) material.needs |= DrawList::LOOKS;
    // White multiplied by a colour is that colour, so plain white needs no texture. With LOOKS it
    // keeps one, because that code exists just in the textured shader.
    if (&texture != _white.get() || material.needs) {
        material.texture = static_cast<const GlTexture&>(texture).id;
        if (isHalved(texture, uv, along, up)) material.needs |= DrawList::MIPMAP;
    }
    // An upright quad without blending replaces each pixel whose middle it holds. That box is
    // passed on as fully covered; an empty one makes no such promise.
    const bool solid = !material.blends && upright(at);
    _list.add(corners, material, boxAround(corners), solid ? pixelsOf(start, start + along + up) : PixelBox{});
}

// Each corner has its own colour, which the plain shader blends across the quad; polygon fades its
// edges that way.
void GlRenderer::plainQuad(const Corner& a, const Corner& b, const Corner& c, const Corner& d) {
    const auto vertex = [](const Corner& corner) {
        return DrawList::Vertex{corner.at.x, corner.at.y, 0, 0, std::bit_cast<std::uint32_t>(corner.color), 0};
    };
    const DrawList::Quad corners{vertex(a), vertex(b), vertex(c), vertex(d)};
    _list.add(corners, {}, boxAround(corners));
}

void GlRenderer::triangles(const Vec2* points, std::size_t count, const Affine& at, Color color) {
    for (std::size_t i = 0; i + 2 < count; i += 3) {
        const Corner last{at.apply(points[i + 2]), color};
        // The doubled corner makes the second triangle of the quad empty. One or two points left
        // over at the end are ignored.
        plainQuad({at.apply(points[i]), color}, {at.apply(points[i + 1]), color}, last, last);
    }
}

void GlRenderer::polygon(const Vec2* outline, std::size_t count, const Affine& at, Color color) {
    if (count < 3) return;
    auto point = [&](std::size_t i) { return at.apply(outline[i % count]); };
    float area = 0;
    for (std::size_t i = 0; i < count; ++i) {
        const Vec2 a = point(i), b = point(i + 1);
        // Twice the signed area, whose sign tells which way the outline runs. It sets the sign of
        // half, so that outwards points away from the inside in both directions, also when the
        // transform mirrors the shape.
        area += a.x * b.y - b.x * a.y;
    }
    // The colour fades out over one pixel, half of it inside the outline.
    const float half = (area < 0 ? -0.5f : 0.5f) / _pixelsPerUnit;
    Color clear = color;
    clear.a = 0;
    auto outwards = [&](std::size_t i) {
        auto normal = [](Vec2 from, Vec2 to) {
            const Vec2 d = to - from;
            const float length = std::hypot(d.x, d.y);
            return length > 0 ? Vec2{d.y / length, -d.x / length} : Vec2{0, 0};
        };
        const Vec2 here = point(i);
        const Vec2 before = normal(point(i + count - 1), here), after = normal(here, point(i + 1));
        const float turn = 1 + before.x * after.x + before.y * after.y;
        // Moves the corner so that both its edges shift by half. At a square corner with normals
        // (1, 0) and (0, 1), turn is 1 and the move is (half, half). The limit of 0.25 keeps sharp
        // tips from shooting far out.
        return (before + after) * (half / std::max(turn, 0.25f));
    };
    const Vec2 start = point(0), startOut = outwards(0);
    const Corner first{start - startOut, color};
    Corner inside = first, outside{start + startOut, clear};
    // Goes on to count, where point wraps round to the first corner and closes the edge.
    for (std::size_t i = 1; i <= count; ++i) {
        const Vec2 here = point(i), out = outwards(i);
        const Corner nextInside{here - out, color}, nextOutside{here + out, clear};
        plainQuad(inside, nextInside, nextOutside, outside);
        // A fan from the first corner fills the inside, so the outline should be one that this
        // corner sees whole, as in convex shapes. A square takes two such triangles and four edge
        // quads.
        if (i >= 2 && i < count) plainQuad(first, inside, nextInside, nextInside);
        inside = nextInside;
        outside = nextOutside;
    }
}

void GlRenderer::applyClip() { _list.set({_clips.back().scissor, _camera, _clips.back().depth}); }

// Without corners the whole frame.
void GlRenderer::stencil(const Vec2* corners, Stencil operation, int depth) {
    // Leaves the list with a setting that writes to the stencil, so callers must end with
    // applyClip before anything visible is added.
    _list.set({_clips.back().scissor, corners ? _camera : glm::mat4(1), depth, operation});
    if (corners) return plainQuad({corners[0], {}}, {corners[1], {}}, {corners[2], {}}, {corners[3], {}});
    // With the identity as camera, -1..1 spans the frame whatever the current camera is.
    _list.add({{{-1, -1}, {1, -1}, {1, 1}, {-1, 1}}}, {}, whole());
}

void GlRenderer::pushClip(const Affine& at, Rect local, bool inverted) {
    Clip clip = _clips.back();
    // An upright rectangle is a matter of the scissor box alone, which costs no stencil; the depth
    // stays as it is.
    if (upright(at) && !inverted) {
        const Vec2 opposite{local.x + local.width, local.y + local.height};
        clip.scissor = clip.scissor.within(pixelsOf(at.apply({local.x, local.y}), at.apply(opposite)));
    } else {
        const Vec2 corners[] = {at.apply({local.x, local.y}), at.apply({local.x + local.width, local.y}),
                                at.apply({local.x + local.width, local.y + local.height}),
                                at.apply({local.x, local.y + local.height})};
        if (inverted) {
            // To keep the outside, everything inside the enclosing clip goes up one level and the
            // rectangle comes down again. From depth 0, the outside ends at 1 and the rectangle at
            // 0, and drawing then happens at 1.
            stencil(nullptr, Stencil::RAISE, clip.depth);
            stencil(corners, Stencil::LOWER, clip.depth + 1);
        } else {
            stencil(corners, Stencil::RAISE, clip.depth);
        }
        ++clip.depth;
    }
    _clips.push_back(clip);
    applyClip();
}

void GlRenderer::popClip() {
    if (_clips.size() < 2) throw std::logic_error("popClip without pushClip");
    const int depth = _clips.back().depth;
    _clips.pop_back();
    // Brings the deeper pixels back to the outer depth, so that the next clip at this level starts
    // clean. It comes after pop_back to use the outer scissor box. Clips made by scissor alone did
    // not raise the depth and skip it.
    if (depth > _clips.back().depth) stencil(nullptr, Stencil::LEVEL, _clips.back().depth);
    applyClip();
}

void GlRenderer::endFrame() {
    _list.finish(whole());
    _covered = _list.coveredLayers();
    // Returns before the swap, so _last, the noted texels and _allNew stay for the next attempt.
    if (lacksLayers()) return;
    _changed.clear();
    if (std::exchange(_allNew, false)) {
        _unpainted.clear();  // the frame may have been larger
        _changed.add(whole());
    } else {
        _list.findChanges(_last, {static_cast<float>(_width), static_cast<float>(_height)}, _changed);
        // A quad may be the same in both lists and yet look different, because its texture was
        // written to.
        for (const DrawList::Texels& texels : _newTexels) _list.findTexels(texels, _changed);
    }
    _newTexels.clear();
    // The finished list becomes _last, from which paint draws; the older one is emptied by
    // beginFrame.
    std::swap(_list, _last);
    // Added up rather than replaced, since offscreen frames are not painted until readFrame asks
    // for them.
    for (const PixelBox& box : _changed) _unpainted.add(box);
    if (!_offscreen && (std::exchange(_lost, false) || !_changed.empty())) show();
}

// Painting forms batches for each changed box, which says little about the whole frame, so stats
// forms them again here.
Batches GlRenderer::wholeFrame() const {
    Batches all;
    all.form(_last, whole());
    return all;
}

Renderer::Stats GlRenderer::stats() const {
    return {static_cast<int>(wholeFrame().batches().size()), static_cast<int>(_last.quads().size()), _changed.area()};
}

void GlRenderer::paint() {
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    _painter.begin(_width, _height);
    // Must follow the swap in endFrame, as the boxes belong to _last. What lies outside them is
    // still right from earlier paintings.
    for (const PixelBox& box : _unpainted) _painter.paint(_last, box, _clear);
    _unpainted.clear();
}

void GlRenderer::show() {
    paint();
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    if (_left > 0 || _bottom > 0) {
        glClearColor(0, 0, 0, 1);
        // After a swap the window's buffer has no defined content, so the bars beside the frame
        // are painted anew each time.
        glClear(GL_COLOR_BUFFER_BIT);
    }
    // The frame is still bound for reading by paint. Its first row is the uppermost, so the
    // target's rows are given from top to bottom to turn it over.
    glBlitFramebuffer(0, 0, _width, _height, _left, _bottom + _height, _left + _width, _bottom, GL_COLOR_BUFFER_BIT,
                      GL_NEAREST);
    SDL_GL_SwapWindow(_window);
}

Image GlRenderer::readFrame() {
    if (!_frame) return {};
    Image image(_width, _height);
    paint();
    // The frame is stored with its uppermost row first, so the rows arrive in the order of an
    // image.
    glReadPixels(0, 0, _width, _height, GL_RGBA, GL_UNSIGNED_BYTE, image.rgba.data());
    // Blending leaves all kinds of alpha in the frame, while the finished picture is to be opaque.
    for (std::size_t i = 3; i < image.rgba.size(); i += 4) image.rgba[i] = 255;
    return image;
}

// The content is undefined until updateTexture fills it, and a spare still holds its former
// picture. Storage made by glTexStorage2D cannot change its size, so a spare has to match exactly.
std::shared_ptr<Texture> GlRenderer::createTexture(int width, int height, bool repeat) {
    if (width < 1 || height < 1 || width > _maxTextureSize || height > _maxTextureSize)
        throw std::runtime_error("no texture can be " + std::to_string(width) + " by " + std::to_string(height));
    OnCard onCard{0, width, height};
    const auto spare = std::ranges::find_if(
        _spares, [&](const OnCard& other) { return other.width == width && other.height == height; });
    if (spare != _spares.end()) {
        onCard = *spare;
        _spares.erase(spare);
    } else {
        glGenTextures(1, &onCard.id);
        glBindTexture(GL_TEXTURE_2D, onCard.id);
        glTexStorage2D(GL_TEXTURE_2D, width > 1 && height > 1 ? 2 : 1, GL_RGBA8, width, height);
    }
    return std::make_shared<GlTexture>(_context, onCard, repeat);
}

// When pictures make room for others, those soon need textures of the same size, and a driver may take long to clear
// the memory of new ones. To give it back takes time too, so half of the rest go in each frame.
void GlRenderer::dropSpares() {
    // Of five spares the first three go and two stay; a single one goes. Those just dropped join
    // afterwards, so each can be reused for at least this frame.
    const auto kept = _spares.begin() + (std::ssize(_spares) + 1) / 2;
    for (auto spare = _spares.begin(); spare != kept; ++spare) glDeleteTextures(1, &spare->id);
    _spares.erase(_spares.begin(), kept);
    _spares.insert(_spares.end(), _context->dropped.begin(), _context->dropped.end());
    _context->dropped.clear();
}

void GlRenderer::updateTexture(Texture& texture, int x, int y, const Image& image) {
    const bool halved = texture.width() > 1 && texture.height() > 1;
    // Works on a copy, as the caller's image is const, and calls itself with it. This relies on
    // prepareForCard to leave the copy premultiplied; otherwise the calls would not end.
    if (!image.premultiplied || (halved && image.half.empty())) {
        Image copy = image;
        prepareForCard(copy);
        if (halved && copy.half.empty()) copy.half.push_back(copy);  // one pixel wide: nothing to halve
        return updateTexture(texture, x, y, copy);
    }
    const auto& onCard = static_cast<const GlTexture&>(texture);
    glBindTexture(GL_TEXTURE_2D, onCard.id);
    auto upload = [](int level, int left, int top, const Image& pixels) {
        glTexSubImage2D(GL_TEXTURE_2D, level, left, top, pixels.width, pixels.height, GL_RGBA, GL_UNSIGNED_BYTE,
                        pixels.rgba.data());
    };
    noteNewTexels(onCard, x, y, image.width, image.height);
    upload(0, x, y, image);
    // The half has to follow each change, or the picture would look outdated when shown small.
    // Place 10 becomes 5.
    if (halved) upload(1, x / 2, y / 2, image.half[0]);
}

void GlRenderer::copyPixels(const Texture& from, int x, int y, int width, int height, Texture& to, int toX, int toY) {
    if (!_copied) glGenFramebuffers(1, &_copied);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _copied);
    const auto& target = static_cast<const GlTexture&>(to);
    glBindTexture(GL_TEXTURE_2D, target.id);
    const auto attach = [](unsigned texture, int level) {
        glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, level);
    };
    // Copies the picture and its half, so both textures need two levels, that is, more than one
    // pixel each way. With x = 8 and width = 6, level 1 takes 3 texels from 4.
    for (int level : {0, 1}) {
        attach(static_cast<const GlTexture&>(from).id, level);
        glCopyTexSubImage2D(GL_TEXTURE_2D, level, toX >> level, toY >> level, x >> level, y >> level, width >> level,
                            height >> level);
    }
    // A texture that stays attached would keep its memory even after it is deleted.
    attach(0, 0);
    noteNewTexels(target, toX, toY, width, height);
}

void GlRenderer::noteNewTexels(const GlTexture& texture, int x, int y, int width, int height) {
    constexpr std::size_t MANY = 64;  // a screen opens: to look for each would take longer than to paint it all
    // From here on the whole frame gets painted, so further notes would be of no use until
    // endFrame clears them.
    if (_newTexels.size() == MANY) _allNew = true;
    if (_allNew) return;
    const auto across = static_cast<float>(texture.width()), down = static_cast<float>(texture.height());
    // Stored as shares of the texture, like the uv of the quads they are compared with: 32 of 128
    // texels is 0.25.
    _newTexels.push_back({texture.id,
                          {static_cast<float>(x) / across, static_cast<float>(y) / down,
                           static_cast<float>(width) / across, static_cast<float>(height) / down}});
}

// Dropped and spare textures still take memory on the card but are not counted.
std::size_t GlRenderer::textureBytes() const { return _context->bytes; }

const Texture& GlRenderer::white() const { return *_white; }

}  // namespace nx
