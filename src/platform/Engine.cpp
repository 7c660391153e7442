#include "platform/Engine.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <stdexcept>
#include <thread>

#include "platform/DesignSize.h"
#include "platform/GameThread.h"
#include "platform/Listeners.h"
#include "platform/ProtectedCall.h"
#include "platform/device/Clock.h"
#include "platform/gfx/FilePictures.h"
#include "platform/gfx/Font.h"
#include "platform/gfx/Picture.h"
#include "platform/gfx/Renderer.h"
#include "platform/gfx/Window.h"
#include "platform/io/Files.h"
#include "platform/scene/Cameras.h"
#include "platform/scene/FrameAnimationDataCache.h"
#include "platform/scene/Node.h"
#include "platform/scene/NodePool.h"
#include "platform/scene/Scheduler.h"
#include "platform/scene/Stage.h"
#include "platform/scene/Touches.h"
#include "platform/widget/WidgetManager.h"
#include "platform/widget/Widgets.h"

namespace nx {

namespace {

using Steady = std::chrono::steady_clock;

constexpr Touches::Finger FIRST_SIMULATED = -1000;  // simulated fingers count down from here, apart from real ones

Engine* current = nullptr;

Key keyOf(SDL_Keycode code) {
    switch (code) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            return Key::BACK;
        case SDLK_F11:
            return Key::F11;
        case SDLK_UP:
            return Key::UP;
        case SDLK_DOWN:
            return Key::DOWN;
        case SDLK_LEFT:
            return Key::LEFT;
        case SDLK_RIGHT:
            return Key::RIGHT;
        default:
            break;
    }
    if (code >= SDLK_F1 && code <= SDLK_F9) return static_cast<Key>(static_cast<int>(Key::F1) + (code - SDLK_F1));
    return Key::OTHER;
}

}  // namespace

struct Engine::Parts {
    explicit Parts(Options o)
        : options(std::move(o)),
          renderer(openRenderer(options)),
          flat(Camera::flat(options.frame)),
          ground(Camera::ground(options.frame)),
          touches([this](TouchPhase phase, std::span<const Touch> group) { hand(phase, group); }) {}

    void hand(TouchPhase phase, std::span<const Touch> group) {
        std::vector<Touch> left;
        if (protectedCall([&] { left = widgets->dispatch(phase, group); }) && !left.empty())
            touchListeners(phase, left);
    }
    float uiScale() const { return uiScaleOf(options.frame); }
    float windowZoom() const { return options.display == Display::WINDOW ? options.windowZoom : 1; }
    void frame(float seconds);
    void rest();
    void draw();
    void handle(const SDL_Event& event);
    void handleKey(const SDL_KeyboardEvent& event);
    void followTyping();
    void handlePointer(TouchPhase phase, Touches::Finger finger, float x, float y);  // 0 to 1, y downwards
    void handleMouse(TouchPhase phase, int x, int y);

    Options options;
    GameThread gameThread;
    Clock clock;
    Scheduler scheduler;
    Files files{Files::defaultWritableFolder(), Files::defaultShippedFolder(), options.hidesUpdates};
    std::unique_ptr<Renderer> renderer;
    std::unique_ptr<PictureCache> pictures;
    std::unique_ptr<Fonts> fonts;
    std::unique_ptr<FrameAnimationDataCache> animations;
    NodePool nodes;
    Stage stage;
    NodeRef scene;
    std::unique_ptr<WidgetManager> widgets;
    const EditBox* typing = nullptr;
    Camera flat, ground;
    bool tilted = false;

    Touches touches;
    Listeners<TouchPhase, std::span<const Touch>> touchListeners;
    Listeners<Key> keyListeners;
    Listeners<Life> lifeListeners;

    bool quit = false, paused = false, inFrame = false, unseen = false;
    float frameSeconds = 0;
};

Engine::Engine(Options options) {
    if (current) throw std::logic_error("one engine at a time");
    _parts = std::make_unique<Parts>(std::move(options));
    current = this;
    try {
        Parts& p = *_parts;
        p.pictures = createPictureCache(*p.renderer, p.gameThread, p.uiScale() * p.windowZoom());
        p.pictures->addSource(std::make_shared<FilePictures>(p.files));
        p.animations = std::make_unique<FrameAnimationDataCache>(*p.pictures, p.scheduler);
        p.scene = std::make_shared<Node>();
        p.scene->setContentSize(p.options.frame);
        p.stage.attach(p.scene);
        p.widgets = std::make_unique<WidgetManager>(p.options.frame);
        p.stage.attach(p.widgets->getRootWidget().shared_from_this());
    } catch (...) {
        current = nullptr;
        throw;
    }
}

Engine::~Engine() {
    // Nodes may still ask for the engine as they go, so it stays reachable until they have gone.
    Parts& p = *_parts;
    p.stage.clear();
    p.widgets.reset();
    p.scene.reset();
    p.nodes.clear();
    _parts.reset();
    current = nullptr;
}

Engine& Engine::get() {
    if (!current) throw std::logic_error("no engine runs");
    return *current;
}

void Engine::run() {
    Parts& p = *_parts;
    const std::chrono::duration<float> frame(1.f / static_cast<float>(std::max(p.options.fps, 1)));
    auto last = Steady::now();
    auto due = last;
    bool woken = true;
    while (!p.quit) {
        if (p.paused) {
            p.rest();
            woken = true;
            continue;
        }
        const auto now = Steady::now();
        // After a pause time goes on as if there had been none.
        p.frame((woken ? frame : std::chrono::duration<float>(now - last)).count());
        last = now;
        woken = false;
        due = std::max(due + std::chrono::duration_cast<Steady::duration>(frame), Steady::now());
        std::this_thread::sleep_until(due);
    }
}

void Engine::quit() { _parts->quit = true; }

bool Engine::step(float seconds) {
    Parts& p = *_parts;
    if (p.inFrame) throw std::logic_error("a frame cannot run inside another");
    if (p.quit) return false;
    p.clock.advance(seconds);
    p.frame(p.paused ? 0 : seconds);
    return !p.quit;
}

bool Engine::stepUnseen(float seconds) {
    _parts->unseen = true;
    const bool goesOn = step(seconds);
    _parts->unseen = false;
    return goesOn;
}

void Engine::pause() { _parts->paused = true; }
void Engine::resume() { _parts->paused = false; }

void Engine::Parts::frame(float seconds) {
    inFrame = true;
    frameSeconds = seconds;
    if (!paused) {
        stage.beginFrame();
        scheduler.step(seconds);
        stage.step(seconds);
        widgets->step(seconds);
    }
    // After the steps: a delay that a tap asks for cannot end in the tap's own frame.
    if (renderer->window()) {
        SDL_Event event;
        while (SDL_PollEvent(&event)) handle(event);
    }
    touches.flush();
    if (renderer->window()) followTyping();
    gameThread.pump();
    if (!unseen) protectedCall([this] { draw(); });
    inFrame = false;
}

// In the background: answers the device and the other threads, a few times a second.
void Engine::Parts::rest() {
    constexpr int MILLISECONDS = 100;
    SDL_Event event;
    if (!renderer->window())
        gameThread.wait(std::chrono::milliseconds(MILLISECONDS));
    else if (SDL_WaitEventTimeout(&event, MILLISECONDS))
        handle(event);
    gameThread.pump();
}

void Engine::Parts::draw() {
    renderer->beginFrame(options.frame, options.clear);
    auto show = [this](const Camera& camera, CameraMask mask, Node& root) {
        renderer->setCamera(camera.viewProjection);
        DrawContext context{.renderer = *renderer, .world = {}, .camera = mask, .visible = camera.visible};
        context.search = stage.asksFor(mask);
        root.visit(context);
    };
    if (stage.asksFor(CameraMask::GROUND)) show(tilted ? ground : flat, CameraMask::GROUND, *scene);
    show(flat, CameraMask::DEFAULT, *scene);
    show(flat, CameraMask::DEFAULT, widgets->getRootWidget());
    renderer->endFrame();
}

// Phones show their keyboard for it.
void Engine::Parts::followTyping() {
    const EditBox* box = widgets->edited();
    if (box == typing) return;
    typing = box;
    if (!box) return SDL_StopTextInput();
    const float zoom = windowZoom();  // the input method's candidates stand by the window's own pixels
    const Vec2 low = box->toWorld({0, 0}) * zoom, high = box->toWorld({box->getWidth(), box->getHeight()}) * zoom;
    const SDL_Rect area{static_cast<int>(low.x), static_cast<int>(options.frame.height * zoom - high.y),
                        static_cast<int>(high.x - low.x), static_cast<int>(high.y - low.y)};
    SDL_SetTextInputRect(&area);
    SDL_StartTextInput();
}

void Engine::Parts::handle(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
            lifeListeners(Life::QUIT);
            quit = true;
            break;
        case SDL_APP_WILLENTERBACKGROUND:
            lifeListeners(Life::BACKGROUND);
            break;
        case SDL_APP_DIDENTERFOREGROUND:
            renderer->showAgain();
            lifeListeners(Life::FOREGROUND);
            break;
        case SDL_DISPLAYEVENT:
            if (event.display.event == SDL_DISPLAYEVENT_ORIENTATION) lifeListeners(Life::ORIENTATION);
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) lifeListeners(Life::BACKGROUND);
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) lifeListeners(Life::FOREGROUND);
            if (event.window.event == SDL_WINDOWEVENT_EXPOSED) renderer->showAgain();
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) touches.endAll();
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            handlePointer(event.type == SDL_FINGERDOWN     ? TouchPhase::BEGAN
                          : event.type == SDL_FINGERMOTION ? TouchPhase::MOVED
                                                           : TouchPhase::ENDED,
                          event.tfinger.fingerId, event.tfinger.x, event.tfinger.y);
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT && event.button.which != SDL_TOUCH_MOUSEID)
                handleMouse(event.type == SDL_MOUSEBUTTONDOWN ? TouchPhase::BEGAN : TouchPhase::ENDED, event.button.x,
                            event.button.y);
            break;
        case SDL_MOUSEMOTION:
            if (event.motion.which != SDL_TOUCH_MOUSEID) handleMouse(TouchPhase::MOVED, event.motion.x, event.motion.y);
            break;
        case SDL_TEXTINPUT:
            protectedCall([&] { widgets->type(event.text.text); });
            break;
        case SDL_TEXTEDITING:
            widgets->compose(event.edit.text);
            break;
        case SDL_TEXTEDITING_EXT:
            widgets->compose(event.editExt.text);
            SDL_free(event.editExt.text);
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            handleKey(event.key);
            break;
        default:
            break;
    }
}

void Engine::Parts::handleKey(const SDL_KeyboardEvent& event) {
    const SDL_Keycode code = event.keysym.sym;
    if (event.type == SDL_KEYUP) return keyListeners(keyOf(code));
    protectedCall([&] {
        if (code == SDLK_BACKSPACE) widgets->eraseTyped();
        if (code == SDLK_RETURN || code == SDLK_KP_ENTER) widgets->type("\n");
        if (code == SDLK_v && (event.keysym.mod & KMOD_CTRL)) {
            std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
            if (text) widgets->type(text.get());
        }
    });
}

void Engine::Parts::handlePointer(TouchPhase phase, Touches::Finger finger, float x, float y) {
    touches.report(phase, finger, {x * options.frame.width, (1 - y) * options.frame.height});
}

void Engine::Parts::handleMouse(TouchPhase phase, int x, int y) {
    int width = 1, height = 1;
    SDL_GetWindowSize(renderer->window(), &width, &height);
    handlePointer(phase, Touches::MOUSE, static_cast<float>(x) / width, static_cast<float>(y) / height);
}

Size Engine::frameSize() const { return _parts->options.frame; }
void Engine::setClearColor(Color color) { _parts->options.clear = color; }
Engine::Display Engine::display() const { return _parts->options.display; }
Engine::Stats Engine::stats() const {
    const Renderer::Stats drawn = _parts->renderer->stats();
    return {_parts->stage.nodeCount(), _parts->stage.actionCount(), drawn.batches, drawn.quads, _parts->frameSeconds};
}

Files& Engine::files() { return _parts->files; }
Renderer& Engine::renderer() { return *_parts->renderer; }
PictureCache& Engine::pictures() { return *_parts->pictures; }
Fonts& Engine::fonts() {
    if (!_parts->fonts) _parts->fonts = createFonts(*_parts->renderer, *_parts->pictures);
    return *_parts->fonts;
}
FrameAnimationDataCache& Engine::animations() { return *_parts->animations; }
NodePool& Engine::nodes() { return _parts->nodes; }
Scheduler& Engine::scheduler() { return _parts->scheduler; }
GameThread& Engine::gameThread() { return _parts->gameThread; }
Clock& Engine::clock() { return _parts->clock; }
WidgetManager& Engine::widgets() { return *_parts->widgets; }
Node& Engine::scene() { return *_parts->scene; }

void Engine::setGroundCamera(bool on) { _parts->tilted = on; }
void Engine::setHitBorder(float pixels) { _parts->widgets->setHitBorder(pixels / _parts->uiScale()); }

std::shared_ptr<void> Engine::listenTouches(TouchListener listener) {
    return _parts->touchListeners.add(std::move(listener));
}
std::shared_ptr<void> Engine::listenKeys(std::function<void(Key)> released) {
    return _parts->keyListeners.add(std::move(released));
}
std::shared_ptr<void> Engine::listenLife(std::function<void(Life)> happened) {
    return _parts->lifeListeners.add(std::move(happened));
}

void Engine::touch(TouchPhase phase, std::vector<std::pair<int, Vec2>> fingers) {
    for (auto [finger, at] : fingers) _parts->touches.report(phase, FIRST_SIMULATED - finger, at);
    _parts->touches.flush();
}

void Engine::tap(Vec2 at) {
    touch(TouchPhase::BEGAN, {{0, at}});
    touch(TouchPhase::ENDED, {{0, at}});
}

void Engine::type(std::string_view text) { _parts->widgets->type(text); }
void Engine::key(Key released) { _parts->keyListeners(released); }

bool Engine::savePicture(const std::string& path) { return writePng(_parts->renderer->readFrame(), path); }

}  // namespace nx
