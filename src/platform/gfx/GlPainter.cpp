/*
 * Draws a list of quads with OpenGL ES 3 into one box of the bound frame. The caller gives the
 * frame's size to begin, then calls paint for each box: the list is formed into batches, the box
 * is cleared, the quads go to the card in one buffer, and each batch is drawn with the clip,
 * program and texture it asks for. Programs are linked from the two sources below when a material
 * first needs them, with defines that cut away unused work. The shaders put out colours already
 * multiplied by their alpha, which the blending set in the constructor expects.
 */
#include "platform/gfx/GlPainter.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <bit>
#include <cstddef>
#include <glm/gtc/type_ptr.hpp>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

namespace nx {
namespace {

using Vertex = DrawList::Vertex;

// An alpha of 0 for a_kind.y == 3 makes the blending keep all of what lies below, so that the quad
// just adds its light. Turning y over puts the uppermost row first in the frame, which scissor and
// the readers of the frame count on.
constexpr const char* VERTEX_SHADER = R"(
layout(location = 0) in vec2 a_position;
layout(location = 1) in vec2 a_uv;
layout(location = 2) in vec4 a_color;
layout(location = 3) in uvec4 a_kind;  // look, blending
uniform mat4 u_camera;
#ifdef TEXTURE
out vec2 v_uv;
flat out vec4 v_multiply;
#else
out vec4 v_multiply;                   // smooth edges fade it out
#endif
#ifdef LOOKS
flat out vec4 v_look;                  // light to add, how grey
#endif
void main() {
    gl_Position = u_camera * vec4(a_position, 0.0, 1.0);
    gl_Position.y = -gl_Position.y;
    vec3 multiply = a_color.rgb, add = vec3(0.0);
    if (a_kind.x == 1u) {              // light on top of the picture
        multiply = vec3(1.0);
        add = a_color.rgb;
    } else if (a_kind.x == 3u) {       // red
        multiply *= vec3(1.0, 0.45, 0.4);
        add = vec3(0.22, 0.0, 0.0);
    } else if (a_kind.x == 4u) {       // the picture's own colours shine
        multiply = vec3(1.0) + 1.5 * a_color.rgb;
    }
    v_multiply = vec4(multiply * a_color.a, a_kind.y == 3u ? 0.0 : a_color.a);
#ifdef TEXTURE
    v_uv = a_uv;
#endif
#ifdef LOOKS
    v_look = vec4(add * a_color.a, a_kind.x == 2u ? 1.0 : 0.0);
#endif
}
)";

// A picture shrunk to exactly half has mipmap level 1; the bias makes it 0.5, which still rounds
// to the full picture. The added light is multiplied by t.a, so that it keeps to the picture's
// shape.
constexpr const char* FRAGMENT_SHADER = R"(
precision highp float;
out vec4 o_color;
#ifndef TEXTURE
in vec4 v_multiply;
void main() { o_color = v_multiply; }
#else
uniform lowp sampler2D u_texture;
in vec2 v_uv;
flat in vec4 v_multiply;
#ifdef LOOKS
flat in vec4 v_look;
#endif
void main() {
#ifdef MIPMAP
    vec4 t = texture(u_texture, v_uv, -0.5);  // the halved picture only below half the size, so that all stays crisp
#else
    vec4 t = texture(u_texture, v_uv);
#endif
#ifdef LOOKS
    t.rgb = mix(t.rgb, vec3(dot(t.rgb, vec3(0.299, 0.587, 0.114))), v_look.w);
    o_color = t * v_multiply + vec4(v_look.rgb * t.a, 0.0);
#else
    o_color = t * v_multiply;
#endif
}
#endif
)";

unsigned compile(unsigned kind, const char* defines, const char* source) {
    const unsigned shader = glCreateShader(kind);
    // GLSL wants the version line before everything else, so the defines go between it and the
    // source.
    const char* parts[] = {"#version 300 es\n", defines, source};
    glShaderSource(shader, std::size(parts), parts, nullptr);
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

// With a buffer bound, OpenGL takes this pointer argument as a distance in bytes from the buffer's
// start.
const void* offset(std::size_t bytes) { return reinterpret_cast<const void*>(bytes); }

}  // namespace

unsigned GlPainter::link(const char* vertexShader, const char* fragmentShader, const char* defines) {
    const unsigned program = glCreateProgram();
    for (unsigned shader :
         {compile(GL_VERTEX_SHADER, defines, vertexShader), compile(GL_FRAGMENT_SHADER, defines, fragmentShader)}) {
        glAttachShader(program, shader);
        // An attached shader is just marked by this and goes together with its program.
        glDeleteShader(shader);
    }
    glLinkProgram(program);
    int done = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &done);
    if (!done) throw std::runtime_error("the graphics driver cannot link the game's shaders");
    return program;
}

GlPainter::GlPainter() {
    glGenVertexArrays(1, &_vertexArray);
    glBindVertexArray(_vertexArray);
    glGenBuffers(1, &_vertices);
    glBindBuffer(GL_ARRAY_BUFFER, _vertices);
    glGenBuffers(1, &_indices);
    // The vertex array stores this binding, so binding the array later brings the index buffer
    // back. It does not store GL_ARRAY_BUFFER, which upload therefore binds again.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indices);
    glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Vertex), offset(offsetof(Vertex, x)));
    glVertexAttribPointer(1, 2, GL_FLOAT, false, sizeof(Vertex), offset(offsetof(Vertex, u)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), offset(offsetof(Vertex, color)));
    glVertexAttribIPointer(3, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), offset(offsetof(Vertex, kind)));
    for (unsigned i = 0; i < 4; ++i) glEnableVertexAttribArray(i);

    glGenSamplers(static_cast<GLsizei>(_samplers.size()), _samplers.data());
    for (std::size_t i = 0; i < _samplers.size(); ++i) {
        glSamplerParameteri(_samplers[i], GL_TEXTURE_MIN_FILTER, i & 1 ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
        for (GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glSamplerParameteri(_samplers[i], axis, i & 2 ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    }
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

void GlPainter::upload(std::span<const DrawList::Quad> quads) {
    glBindVertexArray(_vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, _vertices);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(quads.size_bytes()), quads.data(), GL_STREAM_DRAW);
    // The pattern of indices does not depend on the quads, so the buffer is filled anew only when
    // it is too short. Five quads round up to 8, which makes 48 indices; quad 1 gets 4, 5, 6, 4,
    // 6, 7.
    if (quads.size() <= _indexedQuads) return;
    _indexedQuads = std::bit_ceil(quads.size());
    std::vector<std::uint32_t> indices;
    indices.reserve(_indexedQuads * 6);
    for (std::uint32_t quad = 0; quad < _indexedQuads; ++quad)
        for (std::uint32_t corner : {0, 1, 2, 0, 2, 3}) indices.push_back(quad * 4 + corner);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(std::span(indices).size_bytes()), indices.data(),
                 GL_STATIC_DRAW);
}

void GlPainter::drawQuads(int first, int count) {
    // Six indices of four bytes for each quad: first = 3 starts at byte 72.
    glDrawElements(GL_TRIANGLES, count * 6, GL_UNSIGNED_INT, offset(first * 6 * sizeof(std::uint32_t)));
}

void GlPainter::scissor(PixelBox box) const {
    // Boxes count rows from the bottom, the frame from the top: at a height of 100, a box from 20
    // to 30 starts at row 70.
    glScissor(box.left, _height - box.top, box.right - box.left, box.top - box.bottom);
}

void GlPainter::begin(int width, int height) {
    _height = height;
    glViewport(0, 0, width, height);
}

void GlPainter::paint(const DrawList& list, PixelBox area, Color clear) {
    _batches.form(list, area);
    const bool stencils = std::ranges::any_of(_batches.batches(), [](const Batches::Batch& batch) {
        return batch.setting->stencil != DrawList::Setting::DRAW || batch.setting->depth > 0;
    });
    glEnable(GL_SCISSOR_TEST);
    scissor(area);
    glClearColor(clear.r / 255.f, clear.g / 255.f, clear.b / 255.f, 1);
    // glClear keeps to the scissor box, so what was painted elsewhere in the frame stays.
    glClear(GL_COLOR_BUFFER_BIT | (stencils ? GL_STENCIL_BUFFER_BIT | GL_DEPTH_BUFFER_BIT : 0));
    upload(_batches.quads());
    const DrawList::Setting* setting = nullptr;
    for (const Batches::Batch& batch : _batches.batches()) {
        // Settings are compared by address, and the null at the start makes the first batch apply
        // its own.
        if (std::exchange(setting, batch.setting) != batch.setting) apply(*setting, area);
        use(batch.material, setting->camera);
        drawQuads(batch.first, batch.count);
    }
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_STENCIL_TEST);
    // glClear obeys the colour mask too. Left off by a last batch that writes to the stencil, it
    // would keep the next paint from clearing.
    glColorMask(true, true, true, true);
}

void GlPainter::apply(const DrawList::Setting& setting, PixelBox area) const {
    using enum DrawList::Setting::Stencil;
    // Indexed by the value of the enumerator, so both must stay in the same order.
    constexpr GLenum OPERATIONS[] = {GL_KEEP, GL_INCR, GL_DECR, GL_REPLACE};
    scissor(setting.scissor.within(area));
    const bool draws = setting.stencil == DRAW;
    glColorMask(draws, draws, draws, draws);
    if (draws && setting.depth == 0) return glDisable(GL_STENCIL_TEST);
    glEnable(GL_STENCIL_TEST);
    // With depth 1, drawing and RAISE touch the pixels whose stencil is exactly 1, and RAISE makes
    // them 2. LEVEL reaches those above 1 and sets them back to 1.
    glStencilFunc(setting.stencil == LEVEL ? GL_LESS : GL_EQUAL, setting.depth, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP, OPERATIONS[setting.stencil]);
}

void GlPainter::use(const DrawList::Material& material, const glm::mat4& camera) {
    const bool mipmap = material.needs & DrawList::MIPMAP;
    // The needs of a material serve as the index; the last place is for plain colour, whatever the
    // needs.
    Program& program = material.texture ? _programs[material.needs] : _programs.back();
    if (!program.id) {
        std::string defines = material.texture ? "#define TEXTURE\n" : "";
        if (mipmap) defines += "#define MIPMAP\n";
        if (material.needs & DrawList::LOOKS) defines += "#define LOOKS\n";
        program.id = link(VERTEX_SHADER, FRAGMENT_SHADER, defines.c_str());
        program.camera = glGetUniformLocation(program.id, "u_camera");
    }
    glUseProgram(program.id);
    glUniformMatrix4fv(program.camera, 1, false, glm::value_ptr(camera));
    material.blends ? glEnable(GL_BLEND) : glDisable(GL_BLEND);
    if (!material.texture) return;
    glBindTexture(GL_TEXTURE_2D, material.texture);
    // A bound sampler overrides the texture's own filter and wrapping, so one texture can be drawn
    // with or without its half.
    glBindSampler(0, _samplers[mipmap + 2 * material.repeats]);
}

}  // namespace nx
