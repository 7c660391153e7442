/*
 * Chooses what an engine draws with. It tries to open an SDL window with an OpenGL ES 3 context,
 * and where that is not wanted or fails it hands out a renderer that takes every call and draws
 * nothing. Callers thus get a renderer either way and can ask draws() which kind it is.
 */
#include "platform/gfx/Window.h"

#include <SDL.h>

#include <algorithm>
#include <cstdlib>
#include <stdexcept>
#include <string>
#include <string_view>

#include "platform/DesignSize.h"
#include "platform/Log.h"
#include "platform/gfx/GlRenderer.h"
#include "platform/gfx/WindowSize.h"

namespace nx {
namespace {

constexpr float READABLE = 0.4f;  // pixels to a design unit

// Textures made here have their size but no pixels. Because draws() is false, hasPixels does not
// mark frames as unfinished for pictures that lack a texture.
class NullRenderer : public Renderer {
public:
    void beginFrame(Size, Color) override {}
    void setCamera(const glm::mat4&) override {}
    void quad(const Texture&, const Affine&, Rect, Rect, const Brush&) override {}
    void triangles(const Vec2*, std::size_t, const Affine&, Color) override {}
    void polygon(const Vec2*, std::size_t, const Affine&, Color) override {}
    void pushClip(const Affine&, Rect, bool) override {}
    void popClip() override {}
    void endFrame() override {}
    Image readFrame() override { return {}; }
    Stats stats() const override { return {}; }
    int maxTextureSize() const override { return 4096; }
    using Renderer::createTexture;
    std::shared_ptr<Texture> createTexture(int width, int height, bool repeat) override {
        return std::make_shared<Texture>(width, height, repeat);
    }
    void updateTexture(Texture&, int, int, const Image&) override {}
    void copyPixels(const Texture&, int, int, int, int, Texture&, int, int) override {}
    std::size_t textureBytes() const override { return 0; }
    const Texture& white() const override { return _white; }
    const Affine* pixelMap() const override { return nullptr; }
    // Not 0, since line divides by it.
    float pixelsPerUnit() const override { return 1; }
    bool draws() const override { return false; }

private:
    Texture _white{1, 1, false};
};

// Throws when there is nothing to draw on. Each check made here shuts the video subsystem down
// again before it throws, once that has been started.
std::unique_ptr<Renderer> openGl(const Engine::Options& options) {
    const bool offscreen = options.display == Engine::Display::OFFSCREEN;
    // Clears what an earlier offscreen start may have set. The hint has to stand before the
    // subsystem starts, and the override priority beats the environment variable.
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    if (offscreen) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    // The input method shows its own candidates; the edit box shows the unfinished text, however long.
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw std::runtime_error(SDL_GetError());
    // Without a display SDL may fall back on a driver that draws for nobody.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    // A driver named in the environment was chosen on purpose and is accepted.
    if (!offscreen && !std::getenv("SDL_VIDEODRIVER") && (driver == "offscreen" || driver == "dummy")) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw std::runtime_error("there is no display");
    }
    // SDL reads these attributes when it creates the window and the context, so they come first.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    const Size frame = options.frame;
    WindowPlace place{{0, 0, static_cast<int>(frame.width), static_cast<int>(frame.height)}};
    if (!offscreen) place = placeWindow(frame, {frame.width * options.windowZoom, frame.height * options.windowZoom});
    SDL_Window* window = SDL_CreateWindow(options.title.c_str(), place.box.x, place.box.y, place.box.w, place.box.h,
                                          SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_RESIZABLE |
                                              (place.isMaximized ? SDL_WINDOW_MAXIMIZED : 0));
    if (!window || !SDL_GL_CreateContext(window)) {
        // Copied before the cleanup, whose own calls may replace SDL's message.
        const std::string why = SDL_GetError();
        if (window) SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw std::runtime_error(why);
    }
    if (!offscreen) {
        const Size opened{static_cast<float>(place.box.w), static_cast<float>(place.box.h)};
        // The minimum is the smaller of two factors, so that it does not ask for more than the
        // window just opened can show. A factor of 0.4 with a frame of 1280 by 720 gives 512 by
        // 288.
        const float smallest = std::min(READABLE / uiScaleOf(frame), fittedInto(opened, frame).width / frame.width);
        SDL_SetWindowMinimumSize(window, static_cast<int>(frame.width * smallest),
                                 static_cast<int>(frame.height * smallest));
        // Frames wait for the screen's refresh. This applies to the current context, which its
        // creation has made current.
        SDL_GL_SetSwapInterval(1);
    }
    return std::make_unique<GlRenderer>(window, offscreen);
}

}  // namespace

std::unique_ptr<Renderer> openRenderer(const Engine::Options& options) {
    if (options.display != Engine::Display::NONE) {
        try {
            // A failure ends in a warning and the renderer below, so a machine without a display
            // can still run the rest.
            return openGl(options);
        } catch (const std::exception& e) {
            logEvent(LogLevel::LL_WARN, std::string("Nothing can be drawn here: ") + e.what());
        }
    }
    return std::make_unique<NullRenderer>();
}

}  // namespace nx
