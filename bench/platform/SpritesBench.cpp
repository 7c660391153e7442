// 5,000 moving sprites from mixed pictures: what the game thread pays, beside a bare loop that fills and submits the
// same vertices with the same shader.
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <cstring>
#include <glm/gtc/matrix_transform.hpp>

#include "platform/GameThread.h"
#include "platform/gfx/Picture.h"
#include "platform/gfx/Renderer.h"
#include "platform/gfx/Window.h"

using namespace nx;

namespace {

// Draws the same moving icons twice, once through drawPicture() and once with vertices written
// straight into a mapped buffer. Both benchmarks set up a Screen, which opens a renderer and its
// pictures without an Engine, and call begin() for each frame before they draw and endFrame()
// after. FillTime measures the loop over the sprites alone, while the benchmark's own time covers
// the whole frame.
constexpr int SPRITES = 5000, PICTURES = 40;
constexpr Size FRAME{720, 1280};

// The order of the members matters: the picture cache is made from the renderer and the game
// thread, so it has to be declared after them, and it is destroyed before them.
struct Screen {
    std::unique_ptr<Renderer> renderer = openRenderer({.frame = FRAME, .display = Engine::Display::OFFSCREEN});
    GameThread gameThread;
    std::unique_ptr<PictureCache> pictures = createPictureCache(*renderer, gameThread, 1);
    std::array<PictureRef, PICTURES> icons;

    Screen() {
        for (int i = 0; i < PICTURES; ++i) {
            Image image(24, 24);
            // Runs from 80 to 236 for 40 icons and so fits a byte.
            std::memset(image.rgba.data(), 80 + i * 4, image.rgba.size());
            icons[i] = pictures->add("icon" + std::to_string(i), std::move(image), {24, 24});
        }
    }
    void begin() {
        renderer->beginFrame(FRAME, {0, 0, 0, 255});
        renderer->setCamera(glm::ortho(0.f, FRAME.width, 0.f, FRAME.height));
    }
};

Vec2 place(int sprite, int frame) {
    return {static_cast<float>((sprite * 37 + frame) % 700), static_cast<float>((sprite * 91 + frame * 2) % 1250)};
}

// The best time of the loop alone: a software driver spends many times as long on the vertices afterwards.
class FillTime {
public:
    void start() { _start = Clock::now(); }
    // Each pair of start() and stop() is a measurement of its own, and only the shortest is kept.
    void stop() { _best = std::min(_best, std::chrono::duration<double, std::micro>(Clock::now() - _start).count()); }
    void report(benchmark::State& state) const { state.counters["fill_us"] = _best; }

private:
    using Clock = std::chrono::steady_clock;
    Clock::time_point _start;
    double _best = 1e9;
};

void Sprites_BareLoop(benchmark::State& state) {
    Screen screen;
    // Has to match the layout that the renderer has set for its own vertices, because the draw
    // call below uses that layout as it is bound: 24 bytes each.
    struct Vertex {
        float x, y, u, v;
        std::uint32_t color, kind;
    };
    FillTime fill;
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        screen.begin();
        // One quad of the renderer's leaves its shader, textures and buffers bound for the loop.
        drawPicture(*screen.renderer, *screen.icons[0], {}, {0, 0, 1, 1}, {});
        screen.renderer->setCamera(glm::ortho(0.f, FRAME.width, 0.f, FRAME.height));
        // Fresh storage spares the driver from waiting until the last frame's vertices have been
        // drawn. It has room for 65,536 vertices, as many as 16-bit indices can reach; the loop
        // needs 20,000 of them.
        glBufferData(GL_ARRAY_BUFFER, 16384 * 4 * sizeof(Vertex), nullptr, GL_STREAM_DRAW);
        auto* v = static_cast<Vertex*>(glMapBufferRange(GL_ARRAY_BUFFER, 0, SPRITES * 4 * sizeof(Vertex),
                                                        GL_MAP_WRITE_BIT | GL_MAP_INVALIDATE_BUFFER_BIT));
        fill.start();
        for (int i = 0; i < SPRITES; ++i, v += 4) {
            const Vec2 at = place(i, frame);
            // One draw call covers all icons, so they must all lie in the textures that the quad
            // above has bound.
            const Rect& uv = screen.icons[i % PICTURES]->uv;
            v[0] = {at.x, at.y, uv.x, uv.y + uv.height, ~0u, 0};
            v[1] = {at.x + 24, at.y, uv.x + uv.width, uv.y + uv.height, ~0u, 0};
            v[2] = {at.x + 24, at.y + 24, uv.x + uv.width, uv.y, ~0u, 0};
            v[3] = {at.x, at.y + 24, uv.x, uv.y, ~0u, 0};
        }
        fill.stop();
        // A buffer must not be drawn from while it is mapped, so this comes before the draw call.
        // The indices come from the renderer's bound index buffer, six for each sprite.
        glUnmapBuffer(GL_ARRAY_BUFFER);
        glDrawElements(GL_TRIANGLES, SPRITES * 6, GL_UNSIGNED_SHORT, nullptr);
        screen.renderer->endFrame();
    }
    fill.report(state);
}
BENCHMARK(Sprites_BareLoop)->Unit(benchmark::kMillisecond);

void Sprites_Renderer(benchmark::State& state) {
    Screen screen;
    FillTime fill;
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        screen.begin();
        fill.start();
        for (int i = 0; i < SPRITES; ++i) {
            const Vec2 at = place(i, frame);
            // The matrix only shifts the picture to its place. The time of this loop holds
            // whatever drawPicture() does at once; what is left for endFrame() is not in it.
            drawPicture(*screen.renderer, *screen.icons[i % PICTURES], {1, 0, 0, 1, at.x, at.y}, {0, 0, 24, 24}, {});
        }
        fill.stop();
        screen.renderer->endFrame();
    }
    fill.report(state);
    state.counters["batches"] = screen.renderer->stats().batches;
}
BENCHMARK(Sprites_Renderer)->Unit(benchmark::kMillisecond);

}  // namespace
