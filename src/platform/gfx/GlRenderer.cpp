#include "platform/gfx/GlRenderer.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstddef>
#include <glm/gtc/type_ptr.hpp>
#include <glm/vec4.hpp>
#include <stdexcept>
#include <string>

namespace nx {
namespace {

constexpr int BUFFER_QUADS = 16384;  // as many as 16-bit indices reach
constexpr int SLOTS = 8;
constexpr int WHITE_SLOT = 255;

constexpr const char* VERTEX_SHADER = R"(
layout(location = 0) in vec2 a_position;
layout(location = 1) in vec2 a_uv;
layout(location = 2) in vec4 a_color;
layout(location = 3) in uvec4 a_kind;  // texture slot, look, blending
uniform mat4 u_camera;
out vec4 v_uv;                         // place in the texture, how grey, how solid
out vec4 v_multiply;
out vec3 v_add;
flat out int v_slot;
void main() {
    gl_Position = u_camera * vec4(a_position, 0.0, 1.0);
    vec3 multiply = a_color.rgb, add = vec3(0.0);
    float grey = 0.0;
    if (a_kind.y == 1u) {         // light on top of the picture
        multiply = vec3(1.0);
        add = a_color.rgb;
    } else if (a_kind.y == 2u) {
        grey = 1.0;
    } else if (a_kind.y == 3u) {  // red
        multiply *= vec3(1.0, 0.45, 0.4);
        add = vec3(0.22, 0.0, 0.0);
    } else if (a_kind.y == 4u) {  // the picture's own colours shine
        multiply = vec3(1.0) + 1.5 * a_color.rgb;
    }
    float alpha = a_color.a;
    v_uv = vec4(a_uv, grey, a_kind.z == 1u ? 1.0 : 0.0);
    v_multiply = vec4(multiply * alpha, a_kind.z == 3u ? 0.0 : alpha);
    v_add = add * alpha;
    v_slot = int(a_kind.x);
}
)";

constexpr const char* FRAGMENT_SHADER = R"(
precision highp float;
precision lowp sampler2D;
uniform sampler2D u_textures[TEXTURES];
in vec4 v_uv;
in vec4 v_multiply;
in vec3 v_add;
flat in int v_slot;
out vec4 o_color;
const float SHARPER = -0.5;  // smaller pictures stay crisp, and still do not flicker when they move
vec4 texel() {
    if (v_slot == 255) return vec4(1.0);
#if TEXTURES > 4
    if (v_slot == 7) return texture(u_textures[7], v_uv.xy, SHARPER);
    if (v_slot == 6) return texture(u_textures[6], v_uv.xy, SHARPER);
    if (v_slot == 5) return texture(u_textures[5], v_uv.xy, SHARPER);
    if (v_slot == 4) return texture(u_textures[4], v_uv.xy, SHARPER);
#endif
#if TEXTURES > 2
    if (v_slot == 3) return texture(u_textures[3], v_uv.xy, SHARPER);
    if (v_slot == 2) return texture(u_textures[2], v_uv.xy, SHARPER);
#endif
#if TEXTURES > 1
    if (v_slot == 1) return texture(u_textures[1], v_uv.xy, SHARPER);
#endif
    return texture(u_textures[0], v_uv.xy, SHARPER);
}
void main() {
    vec4 t = texel();
    vec3 color = mix(t.rgb, vec3(dot(t.rgb, vec3(0.299, 0.587, 0.114))), v_uv.z);
    o_color = vec4(color * v_multiply.rgb + v_add * t.a, max(t.a * v_multiply.a, v_uv.w));
}
)";

unsigned compile(unsigned kind, const std::string& source) {
    const unsigned shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    int done = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &done);
    if (!done) {
        char log[1024] = "";
        glGetShaderInfoLog(shader, sizeof log, nullptr, log);
        throw std::runtime_error(std::string("shader: ") + log);
    }
    return shader;
}

unsigned link(int textures) {
    const std::string head = "#version 300 es\n#define TEXTURES " + std::to_string(textures) + "\n";
    const unsigned program = glCreateProgram();
    const unsigned vertex = compile(GL_VERTEX_SHADER, head + VERTEX_SHADER);
    const unsigned fragment = compile(GL_FRAGMENT_SHADER, head + FRAGMENT_SHADER);
    glAttachShader(program, vertex);
    glAttachShader(program, fragment);
    glLinkProgram(program);
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    int done = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &done);
    if (!done) throw std::runtime_error("the graphics driver cannot link the game's shaders");
    glUseProgram(program);
    for (int i = 0; i < textures; ++i)
        glUniform1i(glGetUniformLocation(program, ("u_textures[" + std::to_string(i) + "]").c_str()), i);
    return program;
}

}  // namespace

struct GlRenderer::Context {
    bool alive = true;
    std::vector<unsigned> dropped;  // textures that the present batch may still need
};

class GlRenderer::GlTexture : public Texture {
public:
    GlTexture(std::shared_ptr<Context> context, int width, int height, bool repeat)
        : Texture(width, height, repeat), _context(std::move(context)) {
        glGenTextures(1, &id);
    }
    ~GlTexture() override {
        if (_context->alive) _context->dropped.push_back(id);
    }

    unsigned id = 0;
    mutable unsigned batch = 0;  // the one in which `slot` holds
    mutable std::uint8_t slot = 0;

private:
    std::shared_ptr<Context> _context;
};

GlRenderer::GlRenderer(SDL_Window* window, bool offscreen)
    : _window(window), _offscreen(offscreen), _context(std::make_shared<Context>()) {
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &_maxTextureSize);
    for (int textures = 1; textures <= SLOTS; textures *= 2) {
        Program program{link(textures)};
        program.camera = glGetUniformLocation(program.id, "u_camera");
        _programs.push_back(program);
    }
    _bound.reserve(SLOTS);

    glGenVertexArrays(1, &_vertexArray);
    glBindVertexArray(_vertexArray);
    glGenBuffers(1, &_vertices);
    glBindBuffer(GL_ARRAY_BUFFER, _vertices);
    glBufferData(GL_ARRAY_BUFFER, BUFFER_QUADS * 4 * sizeof(Vertex), nullptr, GL_STREAM_DRAW);
    auto offset = [](std::size_t bytes) { return reinterpret_cast<const void*>(bytes); };
    glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Vertex), offset(offsetof(Vertex, x)));
    glVertexAttribPointer(1, 2, GL_FLOAT, false, sizeof(Vertex), offset(offsetof(Vertex, u)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), offset(offsetof(Vertex, color)));
    glVertexAttribIPointer(3, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), offset(offsetof(Vertex, kind)));
    for (unsigned i = 0; i < 4; ++i) glEnableVertexAttribArray(i);

    std::vector<std::uint16_t> indices;
    indices.reserve(BUFFER_QUADS * 6);
    for (int quad = 0; quad < BUFFER_QUADS; ++quad)
        for (int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(static_cast<std::uint16_t>(quad * 4 + corner));
    glGenBuffers(1, &_indices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * 2), indices.data(), GL_STATIC_DRAW);

    Image white(1, 1);
    std::fill(white.rgba.begin(), white.rgba.end(), 255);
    _white = std::static_pointer_cast<GlTexture>(createTexture(white));
}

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
    if (!_frame) {
        glGenFramebuffers(1, &_frame);
        glGenRenderbuffers(1, &_framePicture);
        glGenRenderbuffers(1, &_frameStencil);
    }
    glBindRenderbuffer(GL_RENDERBUFFER, _framePicture);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, width, height);
    glBindRenderbuffer(GL_RENDERBUFFER, _frameStencil);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, _framePicture);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, _frameStencil);
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
        throw std::runtime_error("the graphics driver refuses a frame of this size");
}

void GlRenderer::beginFrame(Size pixels, Color clear) {
    _pixels = pixels;
    int width = static_cast<int>(pixels.width), height = static_cast<int>(pixels.height);
    if (!_offscreen) SDL_GL_GetDrawableSize(_window, &width, &height);
    resizeTarget(std::max(width, 1), std::max(height, 1));
    _counting = {};
    _clips.assign(1, Clip{{0, 0, _width, _height}, 0});

    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glBindVertexArray(_vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, _vertices);
    glViewport(0, 0, _width, _height);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_STENCIL_TEST);
    glClearColor(clear.r / 255.f, clear.g / 255.f, clear.b / 255.f, 1);
    glClearStencil(0);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void GlRenderer::setCamera(const glm::mat4& viewProjection) {
    flush();
    _camera = viewProjection;
    const glm::mat4& m = viewProjection;
    _flat = m[0][3] == 0 && m[1][3] == 0 && m[3][3] == 1;
    const float halfWidth = static_cast<float>(_width) / 2, halfHeight = static_cast<float>(_height) / 2;
    _pixelMap = {m[0][0] * halfWidth,       m[0][1] * halfHeight,       m[1][0] * halfWidth,
                 m[1][1] * halfHeight,      (m[3][0] + 1) * halfWidth,  (m[3][1] + 1) * halfHeight};
    const glm::vec4 middle = m * glm::vec4(_pixels.width / 2, _pixels.height / 2, 0, 1);
    _pixelsPerUnit = std::hypot(_pixelMap.a, _pixelMap.b) / std::max(std::abs(middle.w), 1e-6f);
}

void GlRenderer::openBuffer() {
    if (_firstQuad + _quads >= BUFFER_QUADS) {  // a fresh buffer, while the card still reads the old one
        glBufferData(GL_ARRAY_BUFFER, BUFFER_QUADS * 4 * sizeof(Vertex), nullptr, GL_STREAM_DRAW);
        _firstQuad = 0;
    }
    const int left = BUFFER_QUADS - _firstQuad;
    constexpr std::size_t QUAD = 4 * sizeof(Vertex);
    _next = static_cast<Vertex*>(glMapBufferRange(
        GL_ARRAY_BUFFER, static_cast<GLintptr>(_firstQuad * QUAD), static_cast<GLsizeiptr>(left * QUAD),
        GL_MAP_WRITE_BIT | GL_MAP_UNSYNCHRONIZED_BIT | GL_MAP_INVALIDATE_RANGE_BIT));
    if (!_next) throw std::runtime_error("the graphics driver gives no memory for drawing");
    _end = _next + static_cast<std::ptrdiff_t>(left) * 4;
}

GlRenderer::Vertex* GlRenderer::room() {
    if (_next == _end) {
        flush();
        openBuffer();
    }
    Vertex* v = _next;
    _next += 4;
    ++_quads;
    return v;
}

void GlRenderer::flush() {
    if (!_next) return;
    glUnmapBuffer(GL_ARRAY_BUFFER);
    _next = _end = nullptr;
    ++_batch;
    if (_quads) {
        std::size_t program = 0;
        while ((1u << program) < _bound.size()) ++program;
        glUseProgram(_programs[program].id);
        glUniformMatrix4fv(_programs[program].camera, 1, false, glm::value_ptr(_camera));
        for (std::size_t i = 0; i < _bound.size(); ++i) {
            glActiveTexture(static_cast<GLenum>(GL_TEXTURE0 + i));
            glBindTexture(GL_TEXTURE_2D, _bound[i]);
        }
        glDrawElements(GL_TRIANGLES, _quads * 6, GL_UNSIGNED_SHORT,
                       reinterpret_cast<const void*>(static_cast<std::size_t>(_firstQuad) * 12));
        ++_counting.batches;
        _counting.quads += _quads;
        _firstQuad += _quads;
        _quads = 0;
    }
    _bound.clear();
}

void GlRenderer::useTexture(const GlTexture& texture) {
    if (&texture == _white.get()) {
        texture.slot = WHITE_SLOT;
    } else {
        texture.slot = static_cast<std::uint8_t>(_bound.size());
        _bound.push_back(texture.id);
    }
    texture.batch = _batch;
}

void GlRenderer::quad(const Texture& texture, const Affine& at, Rect local, Rect uv, const Brush& brush) {
    const auto& own = static_cast<const GlTexture&>(texture);
    Vertex* v = room();
    if (own.batch != _batch) {
        // Binding a ninth texture ends the batch, and this quad with it.
        if (_bound.size() == SLOTS && &own != _white.get()) {
            _next -= 4;
            --_quads;
            flush();
            v = room();
        }
        useTexture(own);
    }
    if (texture.repeats()) {  // far from 0 the card has no digits left for the place within the picture
        uv.x -= std::floor(uv.x);
        uv.y -= std::floor(uv.y);
    }
    const float x = at.a * local.x + at.c * local.y + at.tx, y = at.b * local.x + at.d * local.y + at.ty;
    const float alongX = at.a * local.width, alongY = at.b * local.width;
    const float upX = at.c * local.height, upY = at.d * local.height;
    const float right = uv.x + uv.width, bottom = uv.y + uv.height;
    const auto color = std::bit_cast<std::uint32_t>(brush.color);
    const std::uint32_t kind =
        own.slot | static_cast<std::uint32_t>(brush.shader) << 8 | static_cast<std::uint32_t>(brush.blend) << 16;
    v[0] = {x, y, uv.x, bottom, color, kind};
    v[1] = {x + alongX, y + alongY, right, bottom, color, kind};
    v[2] = {x + alongX + upX, y + alongY + upY, right, uv.y, color, kind};
    v[3] = {x + upX, y + upY, uv.x, uv.y, color, kind};
}

void GlRenderer::plainQuad(const Corner& a, const Corner& b, const Corner& c, const Corner& d) {
    Vertex* v = room();
    for (const Corner* corner : {&a, &b, &c, &d})
        *v++ = {corner->at.x, corner->at.y, 0, 0, std::bit_cast<std::uint32_t>(corner->color), WHITE_SLOT};
}

void GlRenderer::triangles(const Vec2* points, std::size_t count, const Affine& at, Color color) {
    for (std::size_t i = 0; i + 2 < count; i += 3) {
        const Corner last{at.apply(points[i + 2]), color};
        plainQuad({at.apply(points[i]), color}, {at.apply(points[i + 1]), color}, last, last);
    }
}

void GlRenderer::polygon(const Vec2* outline, std::size_t count, const Affine& at, Color color) {
    if (count < 3) return;
    auto point = [&](std::size_t i) { return at.apply(outline[i % count]); };
    float area = 0;
    for (std::size_t i = 0; i < count; ++i) {
        const Vec2 a = point(i), b = point(i + 1);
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
        return (before + after) * (half / std::max(turn, 0.25f));
    };
    const Vec2 start = point(0), startOut = outwards(0);
    const Corner first{start - startOut, color};
    Corner inside = first, outside{start + startOut, clear};
    for (std::size_t i = 1; i <= count; ++i) {
        const Vec2 here = point(i), out = outwards(i);
        const Corner nextInside{here - out, color}, nextOutside{here + out, clear};
        plainQuad(inside, nextInside, nextOutside, outside);
        if (i >= 2 && i < count) plainQuad(first, inside, nextInside, nextInside);
        inside = nextInside;
        outside = nextOutside;
    }
}

void GlRenderer::applyClip() {
    const Clip& clip = _clips.back();
    if (clip.scissor == _clips.front().scissor) {
        glDisable(GL_SCISSOR_TEST);
    } else {
        glEnable(GL_SCISSOR_TEST);
        glScissor(clip.scissor.x, clip.scissor.y, clip.scissor.width, clip.scissor.height);
    }
    if (clip.depth == 0) {
        glDisable(GL_STENCIL_TEST);
    } else {
        glEnable(GL_STENCIL_TEST);
        glStencilFunc(GL_EQUAL, clip.depth, 0xff);
        glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
    }
}

// Without corners the whole frame.
void GlRenderer::stencil(const Vec2* corners, unsigned function, int reference, unsigned operation) {
    flush();
    glEnable(GL_STENCIL_TEST);
    glColorMask(false, false, false, false);
    glStencilFunc(function, reference, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP, operation);
    static constexpr Vec2 ALL[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
    const glm::mat4 camera = _camera;
    if (!corners) {
        _camera = glm::mat4(1);
        corners = ALL;
    }
    plainQuad({corners[0], {}}, {corners[1], {}}, {corners[2], {}}, {corners[3], {}});
    flush();
    _camera = camera;
    glColorMask(true, true, true, true);
}

void GlRenderer::pushClip(const Affine& at, Rect local, bool inverted) {
    flush();
    Clip clip = _clips.back();
    const bool upright = _flat && ((at.b == 0 && at.c == 0) || (at.a == 0 && at.d == 0));
    if (upright && !inverted) {
        const Vec2 a = _pixelMap.apply(at.apply({local.x, local.y}));
        const Vec2 b = _pixelMap.apply(at.apply({local.x + local.width, local.y + local.height}));
        auto pixel = [](float v) { return static_cast<int>(std::lround(std::clamp(v, -1e6f, 1e6f))); };
        Scissor& s = clip.scissor;
        const int left = std::max(s.x, pixel(std::min(a.x, b.x))), bottom = std::max(s.y, pixel(std::min(a.y, b.y)));
        const int right = std::min(s.x + s.width, pixel(std::max(a.x, b.x)));
        const int top = std::min(s.y + s.height, pixel(std::max(a.y, b.y)));
        s = {left, bottom, std::max(0, right - left), std::max(0, top - bottom)};
    } else {
        const Vec2 corners[] = {at.apply({local.x, local.y}), at.apply({local.x + local.width, local.y}),
                                at.apply({local.x + local.width, local.y + local.height}),
                                at.apply({local.x, local.y + local.height})};
        if (inverted) {
            stencil(nullptr, GL_EQUAL, clip.depth, GL_INCR);
            stencil(corners, GL_EQUAL, clip.depth + 1, GL_DECR);
        } else {
            stencil(corners, GL_EQUAL, clip.depth, GL_INCR);
        }
        ++clip.depth;
    }
    _clips.push_back(clip);
    applyClip();
}

void GlRenderer::popClip() {
    if (_clips.size() < 2) throw std::logic_error("popClip without pushClip");
    flush();
    const int depth = _clips.back().depth;
    _clips.pop_back();
    if (depth > _clips.back().depth) stencil(nullptr, GL_LESS, _clips.back().depth, GL_REPLACE);
    applyClip();
}

void GlRenderer::endFrame() {
    flush();
    if (!_context->dropped.empty()) {
        glDeleteTextures(static_cast<GLsizei>(_context->dropped.size()), _context->dropped.data());
        _context->dropped.clear();
    }
    _stats = _counting;
    if (_offscreen) {
        glFlush();
        return;
    }
    glDisable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, _width, _height, 0, 0, _width, _height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    SDL_GL_SwapWindow(_window);
}

Image GlRenderer::readFrame() {
    if (!_frame) return {};
    Image image(_width, _height);
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glReadPixels(0, 0, _width, _height, GL_RGBA, GL_UNSIGNED_BYTE, image.rgba.data());
    const std::size_t row = static_cast<std::size_t>(_width) * 4;
    for (int y = 0; y < _height / 2; ++y)
        std::swap_ranges(&image.rgba[y * row], &image.rgba[y * row] + row, &image.rgba[(_height - 1 - y) * row]);
    for (std::size_t i = 3; i < image.rgba.size(); i += 4) image.rgba[i] = 255;
    return image;
}

std::shared_ptr<Texture> GlRenderer::createTexture(int width, int height, bool repeat) {
    if (width < 1 || height < 1 || width > _maxTextureSize || height > _maxTextureSize)
        throw std::runtime_error("no texture can be " + std::to_string(width) + " by " + std::to_string(height));
    auto texture = std::make_shared<GlTexture>(_context, width, height, repeat);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, texture->id);
    glTexStorage2D(GL_TEXTURE_2D, width > 1 && height > 1 ? 2 : 1, GL_RGBA8, width, height);
    const int wrap = repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    return texture;
}

void GlRenderer::updateTexture(Texture& texture, int x, int y, const Image& image) {
    const bool halved = texture.width() > 1 && texture.height() > 1;
    if (!image.premultiplied || (halved && image.half.empty())) {
        Image copy = image;
        prepareForCard(copy);
        if (halved && copy.half.empty()) copy.half.push_back(copy);  // one pixel wide: nothing to halve
        return updateTexture(texture, x, y, copy);
    }
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, static_cast<GlTexture&>(texture).id);
    auto upload = [](int level, int left, int top, const Image& pixels) {
        glTexSubImage2D(GL_TEXTURE_2D, level, left, top, pixels.width, pixels.height, GL_RGBA, GL_UNSIGNED_BYTE,
                        pixels.rgba.data());
    };
    upload(0, x, y, image);
    if (halved) upload(1, x / 2, y / 2, image.half[0]);
}

const Texture& GlRenderer::white() const { return *_white; }

}  // namespace nx
