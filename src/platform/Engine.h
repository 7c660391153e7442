// One run of the engine: window, frame loop, and the services that nodes and widgets share. A restart, and each test,
// destroys one and builds the next.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "platform/Types.h"
#include "platform/scene/Touch.h"

namespace nx {

class Clock;
class Files;
class Fonts;
class FrameAnimationDataCache;
class GameThread;
class Node;
class NodePool;
class PictureCache;
class Renderer;
class Scheduler;
class WidgetManager;

class Engine {
public:
    enum class Display {
        WINDOW,     // a real window
        OFFSCREEN,  // draws for real, shows nothing: saved pictures
        NONE        // no graphics card at all: same sizes, timers and touches
    };
    struct Options {
        Size frame{720, 1280};  // pixels
        Display display = Display::NONE;
        float windowZoom = 1;
        std::string title = "Corvanth";
        Color clear{0, 0, 0, 255};
        int fps = 60;
        bool hidesUpdates = false;  // see Files
    };
    // What the device does with the game.
    enum class Life { BACKGROUND, FOREGROUND, ORIENTATION, QUIT };
    struct Stats {
        std::size_t nodes, actions;
        int batches, quads;
        float frameSeconds;  // between the last two frames
    };

    explicit Engine(Options options);
    ~Engine();
    Engine(const Engine&) = delete;
    Engine& operator=(const Engine&) = delete;
    static Engine& get();  // the one that lives now

    void run();  // until quit()
    void quit();
    void keepPace();                 // for some seconds, as if the player had touched something: a film plays
    bool step(float seconds);        // one frame, for tests and saved pictures; false once it has quit
    bool stepUnseen(float seconds);  // the same without drawing it
    void pause();                    // background: time stands still
    void resume();

    Size frameSize() const;  // pixels
    void setClearColor(Color color);
    Display display() const;
    Stats stats() const;

    Files& files();
    Renderer& renderer();
    PictureCache& pictures();
    Fonts& fonts();
    FrameAnimationDataCache& animations();
    NodePool& nodes();
    Scheduler& scheduler();
    GameThread& gameThread();  // runs what other threads hand over
    Clock& clock();            // step() moves it too while a test holds it
    WidgetManager& widgets();  // the screens, above the scene

    Node& scene();                  // what the cameras see, below the widgets
    void setGroundCamera(bool on);  // tilts what is meant for it: the world map
    void setHitBorder(float pixels);

    // Touches that no widget took, and turns of the wheel where one would not be taken. Returns a handle; dropping it
    // ends the listening.
    [[nodiscard]] std::shared_ptr<void> listenTouches(TouchListener listener);
    [[nodiscard]] std::shared_ptr<void> listenWheel(std::function<void(const Wheel&)> turned);
    [[nodiscard]] std::shared_ptr<void> listenKeys(std::function<void(Key)> released);
    [[nodiscard]] std::shared_ptr<void> listenLife(std::function<void(Life)> happened);

    // What a player does, for tests and the guide. Window pixels, y upwards.
    void touch(TouchPhase phase, std::vector<std::pair<int, Vec2>> fingers);
    void tap(Vec2 at);
    void turnWheel(Wheel wheel);  // over the next frames
    void type(std::string_view text);
    void key(Key released);

    bool savePicture(const std::string& path);  // the frame last drawn, as PNG

private:
    struct Parts;
    std::unique_ptr<Parts> _parts;
};

}  // namespace nx
