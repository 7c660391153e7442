/*
 * Drives the game frame by frame: run() paces itself by the steady clock, step() is called from
 * outside, and both end in Parts::frame(). A frame moves the scheduler, the stage and the widgets,
 * then takes the window's events, passes on touches and wheel turns, runs what other threads have
 * handed over, and draws. Touches and wheel turns go to the widgets first, and the listeners get
 * what is left. Parts holds the whole state, and only one Engine can exist at a time, which get()
 * finds.
 */
#include "platform/Engine.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <glm/geometric.hpp>
#include <optional>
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
#include "platform/gfx/PictureDensity.h"
#include "platform/gfx/Renderer.h"
#include "platform/gfx/Window.h"
#include "platform/gfx/WindowSize.h"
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
    // Counts on F1 to F9 standing in a row in Key as they do in SDL: F3 becomes Key::F1 + 2. F10
    // falls through to OTHER.
    if (code >= SDLK_F1 && code <= SDLK_F9) return static_cast<Key>(static_cast<int>(Key::F1) + (code - SDLK_F1));
    return Key::OTHER;
}

bool isReturn(SDL_Keycode code) { return code == SDLK_RETURN || code == SDLK_KP_ENTER; }

}  // namespace

struct Engine::Parts {
    explicit Parts(Options o)
        : options(std::move(o)),
          renderer(openRenderer(options)),
          flat(Camera::flat(options.frame)),
          ground(Camera::ground(options.frame)),
          touches([this](TouchPhase phase, std::span<const Touch> group) { hand(phase, group); }) {}

    // Gets each group of touches from `touches`. A new touch stops a wheel turn that is still
    // running out. What dispatch() puts into `late` is told to the listeners as begun before the
    // phase itself, so that they need not follow a touch whose beginning they never heard of. If
    // the protected call fails, they hear nothing of the group.
    void hand(TouchPhase phase, std::span<const Touch> group) {
        if (phase == TouchPhase::BEGAN) wheel.notches = {0, 0};
        std::vector<Touch> late, left;
        if (!protectedCall([&] { left = widgets->dispatch(phase, group, late); })) return;
        if (!late.empty()) touchListeners(TouchPhase::BEGAN, late);
        if (!left.empty()) touchListeners(phase, left);
    }
    float uiScale() const { return uiScaleOf(options.frame); }
    Size windowPixels() const;
    // The design's scale in the frame, times the frame's scale in the window. A 720x1280 frame in
    // a 1440x2560 window gives 1 * 1440 / 720 = 2 pixels to a design unit.
    float densityIn(Size window) const {
        return uiScale() * fittedInto(window, options.frame).width / options.frame.width;
    }
    void frame(float seconds);
    void rest();
    bool isLeftAlone() const;
    void draw();
    void drawLayers();
    void handle(const SDL_Event& event);
    void handleKey(const SDL_KeyboardEvent& event);
    bool typeKey(const SDL_KeyboardEvent& event);
    void followTyping();
    void followWindow(float seconds);
    void handlePointer(TouchPhase phase, Touches::Finger finger, Vec2 at);
    void turnWheel(float seconds);
    Size windowSize() const;
    Vec2 fromWindow(Vec2 at) const;  // the window's own units, y downwards
    Vec2 toWindow(Vec2 at) const;

    // The order of the members matters, since they are built from top to bottom: files, renderer
    // and cameras need the options, and seenWindow and density further down need the renderer.
    // They go in reverse, so the renderer outlives the pictures, fonts and nodes declared after
    // it.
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
    // Only compared with the box edited now, never followed, so it may outlive its box.
    const EditBox* typing = nullptr;
    Rect typingArea;
    std::vector<SDL_Keycode> typedKeys;  // that are down; the game does not hear of them
    Camera flat, ground;
    bool tilted = false;

    Touches touches;
    Listeners<TouchPhase, std::span<const Touch>> touchListeners;
    Wheel wheel;  // what is left of its turn
    Listeners<const Wheel&> wheelListeners;
    Listeners<Key> keyListeners;
    Listeners<Life> lifeListeners;

    Size seenWindow = windowPixels();
    std::optional<Size> restingWindow;      // what the player has let go of
    float density = densityIn(seenWindow);  // of the pictures, in pixels to a design unit
    float sinceResize = 0;                  // seconds

    bool quit = false, paused = false, inFrame = false, unseen = false;
    float frameSeconds = 0, sinceInput = 0;
};

Engine::Engine(Options options) {
    if (current) throw std::logic_error("one engine at a time");
    _parts = std::make_unique<Parts>(std::move(options));
    // Set before the rest is built, so that nodes and widgets can already call get() in their
    // constructors. If one of the steps throws, the destructor will not run, so the catch block
    // clears it and another engine can be made.
    current = this;
    try {
        Parts& p = *_parts;
        p.pictures = createPictureCache(*p.renderer, p.gameThread, p.density);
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
    // The lower bound of 1 keeps an fps of 0 from dividing by zero.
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
        // Counting on from the last due time keeps small oversleeps from adding up. The lower
        // bound of now keeps a slow frame from being followed by a burst of hurried ones: at 60
        // fps a frame is due after about 17 ms, and if one took 50, the next starts at once
        // without making up for the two that were missed.
        due = std::max(due + std::chrono::duration_cast<Steady::duration>(frame), Steady::now());
        std::this_thread::sleep_until(due);
        // Sleeps through a second frame, which makes 60 fps into 30. The check comes after the
        // first sleep, so input that arrived during it is answered at the full rate.
        if (p.isLeftAlone()) std::this_thread::sleep_until(due += std::chrono::duration_cast<Steady::duration>(frame));
    }
}

// What moves by itself needs half as many frames as what follows a finger. A tap waits no longer for it, and pictures
// that are still to come need every frame.
bool Engine::Parts::isLeftAlone() const {
    constexpr float SHOW = 5;  // seconds that what a tap has begun may take
    if (options.display != Display::WINDOW || !renderer->window()) return false;
    if (sinceInput < SHOW || renderer->isUnfinished()) return false;
    // Pumping only fills SDL's queue; the events stay there until frame() polls them.
    SDL_PumpEvents();
    return !SDL_HasEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
}

// Only sets a flag, so it can be called from within a frame, which then runs to its end. run() and
// step() look at the flag between frames.
void Engine::quit() { _parts->quit = true; }

bool Engine::step(float seconds) {
    Parts& p = *_parts;
    // Catches a handler or timer that calls step() from inside the frame that is calling it.
    if (p.inFrame) throw std::logic_error("a frame cannot run inside another");
    if (p.quit) return false;
    p.clock.advance(seconds);
    // While paused the clock still advances, but the frame gets 0 seconds and skips scheduler,
    // stage and widgets. Events, touches and drawing go on.
    p.frame(p.paused ? 0 : seconds);
    return !p.quit;
}

bool Engine::stepUnseen(float seconds) {
    _parts->unseen = true;
    const bool goesOn = step(seconds);
    _parts->unseen = false;
    return goesOn;
}

// Restarts the wait after which isLeftAlone() lets run() halve its rate.
void Engine::keepPace() { _parts->sinceInput = 0; }

void Engine::pause() { _parts->paused = true; }
void Engine::resume() { _parts->paused = false; }

void Engine::Parts::frame(float seconds) {
    inFrame = true;
    frameSeconds = seconds;
    sinceInput += seconds;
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
    if (wheel.notches != Vec2{0, 0}) turnWheel(seconds);
    if (renderer->window()) {
        followTyping();
        if (options.display == Display::WINDOW) followWindow(seconds);
    }
    // Comes before drawing, so that what other threads have handed over already shows in this
    // frame.
    gameThread.pump();
    if (!unseen) protectedCall([this] { draw(); });
    inFrame = false;
}

// In the background: answers the device and the other threads, a few times a second.
void Engine::Parts::rest() {
    constexpr int MILLISECONDS = 100;
    SDL_Event event;
    // Without a window there are no events to wait for, so the wait is on the other threads' work.
    // With one, an event ends the wait early, and handed over work may lie for up to 100 ms until
    // the pump below. A listener that hears of the foreground in handle() can call resume(), which
    // ends the resting.
    if (!renderer->window())
        gameThread.wait(std::chrono::milliseconds(MILLISECONDS));
    else if (SDL_WaitEventTimeout(&event, MILLISECONDS))
        handle(event);
    gameThread.pump();
}

// Repeats the whole frame for as long as the renderer reports that it lacks layers. In each round
// beginLayer() decides whether the scene is visited, while the widgets are drawn every time.
void Engine::Parts::draw() {
    do {
        renderer->beginFrame(options.frame, options.clear);
        drawLayers();
        renderer->endFrame();
    } while (renderer->lacksLayers());
}

void Engine::Parts::drawLayers() {
    auto show = [this](const Camera& camera, CameraMask mask, Node& root) {
        renderer->setCamera(camera.viewProjection);
        DrawContext context{.renderer = *renderer, .world = {}, .camera = mask, .visible = camera.visible};
        context.search = stage.asksFor(mask);
        root.visit(context);
    };
    if (renderer->beginLayer()) {
        // The scene is visited once for each camera, the ground first, so that what belongs to the
        // default camera is drawn over it. The ground pass is left out when nothing on the stage
        // asks for it. setGroundCamera() changes only this pass; the other one is flat either way.
        if (stage.asksFor(CameraMask::GROUND)) show(tilted ? ground : flat, CameraMask::GROUND, *scene);
        show(flat, CameraMask::DEFAULT, *scene);
    }
    show(flat, CameraMask::DEFAULT, widgets->getRootWidget());
}

// Phones show their keyboard for it, and an input method its candidates below the caret.
void Engine::Parts::followTyping() {
    EditBox* box = widgets->edited();
    const bool isNew = std::exchange(typing, box) != box;
    if (!box) {
        if (isNew) SDL_StopTextInput();
        return;
    }
    const Rect caret = box->getCaretBox();
    const Vec2 low = toWindow(box->toWorld({caret.x, caret.y}));
    const Vec2 high = toWindow(box->toWorld({caret.x + caret.width, caret.y + caret.height}));
    // Window coordinates grow downwards, so the caret's upper edge has the smaller y and the area
    // starts at high.y.
    const Rect area{low.x, high.y, high.x - low.x, low.y - high.y};
    // Rounded up, so that a caret narrower than a pixel does not end up with a width of 0.
    const SDL_Rect pixels{static_cast<int>(area.x), static_cast<int>(area.y), static_cast<int>(std::ceil(area.width)),
                          static_cast<int>(std::ceil(area.height))};
    // Told only when the caret has moved, and before text input starts, so that the keyboard or
    // candidate list knows its place from the beginning.
    if (std::exchange(typingArea, area) != area) SDL_SetTextInputRect(&pixels);
    if (isNew) SDL_StartTextInput();
}

// Counts the pixels of the drawing surface, which on dense displays are more than the window units
// that windowSize() gives. Without a shown window it is the frame itself, and the density comes
// out as uiScale().
Size Engine::Parts::windowPixels() const {
    if (options.display != Display::WINDOW || !renderer->window()) return options.frame;
    int width = 1, height = 1;
    SDL_GL_GetDrawableSize(renderer->window(), &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

// Once the player has let go of its edge, its new size is kept for the next start, and pictures are painted for it.
void Engine::Parts::followWindow(float seconds) {
    constexpr float REST = 0.3f, BLUR = 0.02f;
    const Size window = windowPixels();
    if (std::exchange(seenWindow, window) != window) sinceResize = 0;
    sinceResize += seconds;
    // Each change of size sets the count back to 0, so this passes only after 0.3 seconds at one
    // size, and once for each size that comes to rest.
    if (sinceResize < REST || restingWindow == window) return;
    // The first size to come to rest is the one that the window opened with, so it is only
    // remembered, not kept.
    if (restingWindow) keepWindowSize(renderer->window(), options.frame);
    restingWindow = window;
    const float seen = densityIn(window);
    // Painting pictures anew is left out for changes under 2 percent: from 2.0 to 2.03 is 1.5
    // percent and is ignored, to 2.1 is 5 and is not. The old density stays the measure, so
    // several small changes still add up to a repaint.
    if (std::abs(seen / density - 1) < BLUR) return;
    density = seen;
    paintFor(*pictures, density);
}

void Engine::Parts::handle(const SDL_Event& event) {
    if (event.type < SDL_CLIPBOARDUPDATE) sinceInput = 0;  // from the player, or from what he does with the window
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
            // A release outside the window may never be reported, which would leave a finger or
            // button down for good.
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) touches.endAll();
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            // SDL gives fingers as fractions of the window, so 0.5 in a window 400 units wide is
            // 200.
            handlePointer(event.type == SDL_FINGERDOWN     ? TouchPhase::BEGAN
                          : event.type == SDL_FINGERMOTION ? TouchPhase::MOVED
                                                           : TouchPhase::ENDED,
                          event.tfinger.fingerId,
                          fromWindow({event.tfinger.x * windowSize().width, event.tfinger.y * windowSize().height}));
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            // SDL also makes mouse events out of touches. They are left out here and for motion,
            // or each finger would count a second time as the mouse.
            if (event.button.button == SDL_BUTTON_LEFT && event.button.which != SDL_TOUCH_MOUSEID)
                handlePointer(event.type == SDL_MOUSEBUTTONDOWN ? TouchPhase::BEGAN : TouchPhase::ENDED, Touches::MOUSE,
                              fromWindow({event.button.x, event.button.y}));
            break;
        case SDL_MOUSEMOTION:
            if (event.motion.which != SDL_TOUCH_MOUSEID)
                handlePointer(TouchPhase::MOVED, Touches::MOUSE, fromWindow({event.motion.x, event.motion.y}));
            break;
        case SDL_MOUSEWHEEL: {
            const Vec2 at = fromWindow({event.wheel.mouseX, event.wheel.mouseY});
            const Vec2 notches{event.wheel.preciseX, event.wheel.preciseY};
            // With shift held, a plain wheel turns sideways: a notch of y = 1 becomes x = -1. A
            // device that already reports x keeps what it reports.
            const bool sideways = notches.x == 0 && (SDL_GetModState() & KMOD_SHIFT);
            // Only adds to what is left of the turn. frame() hands out the first part right after
            // polling.
            Engine::get().turnWheel({at, sideways ? Vec2{-notches.y, 0} : notches});
            break;
        }
        case SDL_TEXTINPUT:
            protectedCall([&] { widgets->type(event.text.text); });
            break;
        case SDL_TEXTEDITING:
            widgets->compose(event.edit.text);
            break;
        case SDL_TEXTEDITING_EXT:
            widgets->compose(event.editExt.text);
            // The text of the extended event is allocated for its receiver, who has to free it.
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

// Listeners hear of a key when it is released, and only if no edit box took the press. Taken keys
// wait in typedKeys until their release, even if the box has closed by then: the Escape that
// closes a box does not reach the listeners as BACK afterwards.
void Engine::Parts::handleKey(const SDL_KeyboardEvent& event) {
    const SDL_Keycode code = event.keysym.sym;
    if (event.type == SDL_KEYUP) {
        if (!std::erase(typedKeys, code)) keyListeners(keyOf(code));
        return;
    }
    bool typed = false;
    protectedCall([&] { typed = (widgets->edited() || isReturn(code)) && typeKey(event); });
    if (typed && !event.repeat) typedKeys.push_back(code);
}

// Whether the key is one that an edit box knows. The return key may come without one.
bool Engine::Parts::typeKey(const SDL_KeyboardEvent& event) {
    const SDL_Keysym& key = event.keysym;
    static constexpr std::pair<SDL_Keycode, TextKey> KEYS[] = {
        {SDLK_LEFT, TextKey::LEFT},           {SDLK_RIGHT, TextKey::RIGHT},  {SDLK_UP, TextKey::UP},
        {SDLK_DOWN, TextKey::DOWN},           {SDLK_HOME, TextKey::HOME},    {SDLK_END, TextKey::END},
        {SDLK_BACKSPACE, TextKey::BACKSPACE}, {SDLK_DELETE, TextKey::DELETE}};
    // Null is possible only for the return key, because handleKey() lets other keys in only while
    // a box is edited. The code below the return key's branch relies on that and uses the box
    // unchecked.
    const EditBox* box = widgets->edited();
    if (isReturn(key.sym)) {
        // Held down, the key repeats line breaks only in a box with several lines. Elsewhere the
        // repeats are swallowed, so that one press confirms once.
        if (!event.repeat || (box && box->isMultiline())) widgets->type("\n");
        return true;
    }
    const bool control = key.mod & KMOD_CTRL;
    for (const auto& [code, meaning] : KEYS) {
        if (code != key.sym) continue;
        widgets->press(meaning, key.mod & KMOD_SHIFT, control);
        return true;
    }
    if (key.sym == SDLK_TAB) {
        widgets->type("\t");
        return true;
    }
    if (key.sym == SDLK_ESCAPE || key.sym == SDLK_AC_BACK) {  // as a phone's keyboard, it goes before the page does
        // While an input method is composing, Escape is meant for that, so the key counts as taken
        // but the box stays open.
        if (!box->isComposing()) widgets->edit(nullptr);
        return true;
    }
    // Plain characters arrive as SDL_TEXTINPUT, so their keys are not taken here. With Ctrl held,
    // every key counts as taken, known or not.
    if (!control) return false;
    const std::string selected(box->getSelectedText());
    if (key.sym == SDLK_a) widgets->press(TextKey::ALL);
    if ((key.sym == SDLK_c || key.sym == SDLK_x) && !selected.empty()) SDL_SetClipboardText(selected.c_str());
    // Cutting copies first and deletes afterwards. With nothing selected it does neither, since
    // DELETE also stands for the plain Delete key.
    if (key.sym == SDLK_x && !selected.empty()) widgets->press(TextKey::DELETE);
    if (key.sym == SDLK_v) {
        // SDL allocates the clipboard's text for the caller, so it is released with SDL_free.
        std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
        if (text) widgets->type(text.get());
    }
    return true;
}

Size Engine::Parts::windowSize() const {
    int width = 1, height = 1;
    SDL_GetWindowSize(renderer->window(), &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

// Takes away the stripes beside the picture, scales to the frame and turns y upwards. With a
// 720x1280 frame in an 800x640 window, the picture is 360x640 and starts at x = 220, so (400, 160)
// becomes (360, 960). A point on the left stripe gets a negative x.
Vec2 Engine::Parts::fromWindow(Vec2 at) const {
    const Rect picture = fittedInto(windowSize(), options.frame);
    return {(at.x - picture.x) / picture.width * options.frame.width,
            (1 - (at.y - picture.y) / picture.height) * options.frame.height};
}

// The inverse of fromWindow(): in the same window (360, 960) becomes (400, 160) again.
Vec2 Engine::Parts::toWindow(Vec2 at) const {
    const Rect picture = fittedInto(windowSize(), options.frame);
    return {picture.x + at.x / options.frame.width * picture.width,
            picture.y + (1 - at.y / options.frame.height) * picture.height};
}

void Engine::Parts::handlePointer(TouchPhase phase, Touches::Finger finger, Vec2 at) {
    const Size frame = options.frame;
    // A touch cannot begin on the stripes beside the picture, but moves and ends there are passed
    // on, so that a drag which leaves the picture still gets its end.
    const bool isBeside = at.x < 0 || at.y < 0 || at.x > frame.width || at.y > frame.height;
    if (phase != TouchPhase::BEGAN || !isBeside) touches.report(phase, finger, at);
}

// A notch is spread over some frames, or lists and maps would jump.
void Engine::Parts::turnWheel(float seconds) {
    constexpr float SPEED = 18, LEAST = 0.02f;
    Wheel part = wheel;
    const float length = std::hypot(wheel.notches.x, wheel.notches.y);
    // The share depends on the time passed, so the turn runs out alike at any frame rate: at 60
    // fps it is 1 - exp(-0.3), about 0.26 of what is left. At least 0.02 notches go each time, or
    // the rest would shrink without end. The condition keeps that lower bound below 1, as
    // std::clamp requires, and a smaller rest goes out whole, which leaves exactly 0 and lets
    // frame() stop calling.
    if (length > LEAST) part.notches *= std::clamp(1 - std::exp(-SPEED * seconds), LEAST / length, 1.f);
    wheel.notches -= part.notches;
    // Starts as true, so that the listeners do not get the turn when the widgets fail over it.
    bool taken = true;
    protectedCall([&] { taken = widgets->turnWheel(part); });
    if (!taken) wheelListeners(part);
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
    // Made at the first request, so an engine that never asks for fonts does without them.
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
// Widgets measure in design units: with a 1440x2560 frame the scale is 2, and 10 pixels become 5
// units.
void Engine::setHitBorder(float pixels) { _parts->widgets->setHitBorder(pixels / _parts->uiScale()); }

std::shared_ptr<void> Engine::listenTouches(TouchListener listener) {
    return _parts->touchListeners.add(std::move(listener));
}
std::shared_ptr<void> Engine::listenWheel(std::function<void(const Wheel&)> turned) {
    return _parts->wheelListeners.add(std::move(turned));
}
std::shared_ptr<void> Engine::listenKeys(std::function<void(Key)> released) {
    return _parts->keyListeners.add(std::move(released));
}
std::shared_ptr<void> Engine::listenLife(std::function<void(Life)> happened) {
    return _parts->lifeListeners.add(std::move(happened));
}

void Engine::touch(TouchPhase phase, std::vector<std::pair<int, Vec2>> fingers) {
    // Finger 0 becomes -1000 and finger 1 becomes -1001. All are reported before the one flush,
    // which hands them on at once instead of in the next frame.
    for (auto [finger, at] : fingers) _parts->touches.report(phase, FIRST_SIMULATED - finger, at);
    _parts->touches.flush();
}

// Both phases go out within this call, with no frame between them.
void Engine::tap(Vec2 at) {
    touch(TouchPhase::BEGAN, {{0, at}});
    touch(TouchPhase::ENDED, {{0, at}});
}

void Engine::turnWheel(Wheel turned) {
    Wheel& wheel = _parts->wheel;
    const bool turnsBack = glm::dot(wheel.notches, turned.notches) < 0;
    // Turns the same way add up, but a turn back drops what was left: with 2 notches up still to
    // go, one down gives 1 down and not 1 up. The latest place counts for all of it.
    wheel = {turned.at, turnsBack ? turned.notches : wheel.notches + turned.notches};
}

void Engine::type(std::string_view text) { _parts->widgets->type(text); }
// Goes straight to the listeners, even while a box is being edited, unlike a real key in
// handleKey().
void Engine::key(Key released) { _parts->keyListeners(released); }

bool Engine::savePicture(const std::string& path) { return writePng(_parts->renderer->readFrame(), path); }

}  // namespace nx
