// What a frame costs with the graphics driver, in processor time of all threads. The yardstick draws the same quads
// with the plainest shader there is; a city frame may cost 1.3 times that (`to_plainest`).
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <ctime>
#include <glm/gtc/type_ptr.hpp>

#include "bench/game/Frames.h"
#include "bench/game/ShownCity.h"
#include "core/managers/UIManager.h"
#include "package/land/scene/SceneController.h"
#include "package/top/login/view/LoginView.h"
#include "platform/gfx/GlRenderer.h"
#include "platform/widget/WidgetManager.h"
#include "platform/widget/Widgets.h"

using namespace corvanth;

namespace {

// Also the divisor that turns painted pixels into a share of the screen.
constexpr nx::Size WINDOW{720, 1280};

constexpr const char* PLAINEST_VERTEX = R"(
layout(location = 0) in vec2 a_position;
layout(location = 1) in vec2 a_uv;
uniform mat4 u_camera;
out vec2 v_uv;
void main() { gl_Position = u_camera * vec4(a_position, 0.0, 1.0); v_uv = a_uv; })";
// One texture read and nothing else: no tint, no branches, so what remains is about the least that
// textured quads can cost.
constexpr const char* PLAINEST_FRAGMENT = R"(
precision highp float;
uniform lowp sampler2D u_texture;
in vec2 v_uv;
out vec4 o_color;
void main() { o_color = texture(u_texture, v_uv); })";

class Plainest {
public:
    // A sampler bound to a texture unit overrules the settings of each texture there, so all are
    // read with the same linear filter, without mipmaps.
    Plainest() {
        glGenSamplers(1, &_sampler);
        glSamplerParameteri(_sampler, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        for (GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glSamplerParameteri(_sampler, axis, GL_CLAMP_TO_EDGE);
    }
    void draw(const nx::Batches& frame) {
        glClear(GL_COLOR_BUFFER_BIT);
        glEnable(GL_BLEND);
        glUseProgram(_program);
        glBindSampler(0, _sampler);
        // The quads of the whole frame go up once; each batch then draws its own range of them, in
        // the frame's order.
        _buffers.upload(frame.quads());
        for (const nx::Batches::Batch& batch : frame.batches()) {
            glUniformMatrix4fv(_camera, 1, false, glm::value_ptr(batch.setting->camera));
            // A batch without a texture is still drawn, with the one bound before, so that the
            // number of quads stays the same.
            if (batch.material.texture) glBindTexture(GL_TEXTURE_2D, batch.material.texture);
            nx::GlPainter::drawQuads(batch.first, batch.count);
        }
    }

private:
    nx::GlPainter _buffers;
    unsigned _program = nx::GlPainter::link(PLAINEST_VERTEX, PLAINEST_FRAGMENT), _sampler = 0;
    // Has to stay below the program: members are initialised in the order of their declaration,
    // and the location is asked of the linked program.
    int _camera = glGetUniformLocation(_program, "u_camera");
};

// std::clock adds up the processor time of all threads of the process, so the result can exceed
// the time on the wall. glFinish makes the driver complete its work before the clock is read
// again.
template <class Work>
double millisecondsOf(Work work) {
    const std::clock_t start = std::clock();
    work();
    glFinish();
    return 1e3 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
}

// Each frame is followed by its yardstick, so that a busy machine slows both alike.
void measure(benchmark::State& state, ShownCity& city, const std::function<void(int)>& change = nullptr) {
    city.settle();
    // The cast to a reference throws if the engine has another kind of renderer, so no other one
    // is measured by mistake.
    auto& renderer = dynamic_cast<nx::GlRenderer&>(city.engine->renderer());
    if (renderer.stats().quads == 0) return state.SkipWithError("nothing is on show");
    Plainest plainest;
    renderer.paint();  // the driver compiles its shaders
    // The yardstick is drawn once untimed as well, so that its first use does not count against it
    // either.
    plainest.draw(renderer.wholeFrame());
    glFinish();
    double ours = 0, theirs = 0, painted = 0;
    int frame = 0;
    for (auto _ : state) {
        const double spent = millisecondsOf([&] {
            if (change) change(frame++);
            city.run(1);
            renderer.paint();
        });
        // Only the game's share becomes the benchmark's time; the yardstick shows in the counters
        // alone.
        state.SetIterationTime(spent * 1e-3);
        ours += spent;
        // Taken between the two timings, so that fetching the frame is charged to neither side.
        const nx::Batches shown = renderer.wholeFrame();
        theirs += millisecondsOf([&] { plainest.draw(shown); });
        // With 720 by 1280 there are 921,600 pixels; a frame that repaints 460,800 of them adds
        // 0.5.
        painted += renderer.stats().painted / (WINDOW.width * WINDOW.height);
    }
    state.counters["plainest_ms"] = {theirs, benchmark::Counter::kAvgIterations};
    // Sums are divided, not single frames, so one odd frame weighs little: 130 ms against 100 ms
    // gives 1.3.
    state.counters["to_plainest"] = ours / theirs;
    state.counters["share_painted"] = {painted, benchmark::Counter::kAvgIterations};
    state.counters["quads"] = renderer.stats().quads;
    state.counters["batches"] = renderer.stats().batches;
}

void paintCityAtRest(benchmark::State& state) {
    ShownCity city(nx::Engine::Display::OFFSCREEN, WINDOW);
    city.enter();
    measure(state, city);
}

void paintCityZoomed(benchmark::State& state) {
    ShownCity city(nx::Engine::Display::OFFSCREEN, WINDOW);
    city.enter();
    // Frames 0 to 9 zoom by -0.01 each and 10 to 19 by +0.01, so the change turns round every ten
    // frames.
    measure(state, city,
            [](int frame) { ctrl<SceneController>().setMainCityScaleDelta(frame / 10 % 2 ? 0.01f : -0.01f); });
}

void paintPageOverTheCity(benchmark::State& state) {
    ShownCity city(nx::Engine::Display::OFFSCREEN, WINDOW);
    city.enter();
    // The city is settled before the page is opened, so its own pictures have had their time to
    // load and the page comes on top of a finished scene.
    city.settle();
    nx::WidgetManager& widgets = city.engine->widgets();
    auto& page = static_cast<nx::UI&>(*widgets.createChild(widgets.getRootWidget(), "page", "UI"));
    page.load("ui/fullScreenViewMasterUI.ui");
    page.adapScreenSize();
    page.setOrder(9999999);
    measure(state, city);
}

void paintLoginAtRest(benchmark::State& state) {
    ShownCity city(nx::Engine::Display::OFFSCREEN, WINDOW);
    // No city data is given here: the login view is opened straight after the start.
    city.game->UI.openUI<LoginView>();
    measure(state, city);
}

BENCHMARK(paintCityAtRest)->Apply(asFrames)->Iterations(80);
BENCHMARK(paintCityZoomed)->Apply(asFrames)->Iterations(80);
BENCHMARK(paintPageOverTheCity)->Apply(asFrames)->Iterations(80);
BENCHMARK(paintLoginAtRest)->Apply(asFrames)->Iterations(80);

}  // namespace
