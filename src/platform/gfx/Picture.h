// A picture as the game names it: its size is known at once, its pixels may still be on their way.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Types.h"
#include "platform/gfx/Image.h"

namespace nx {

class Atlas;
class GameThread;
class Renderer;
class Texture;

enum class LoadState { NOT_LOAD = 0, LOADING = 1, LOADED = 2, LOAD_FAILED = 3 };

struct Picture {
    std::string name;
    Size size;             // in design units, never 0
    Rect cap;              // stretched middle part of a 9-slice frame, empty for a plain one
    float bleed = 0;       // how far shadows reach beyond that size, on all sides
    bool missing = false;  // the visible stand-in for a name that nothing answers
    bool opaque = false;   // nothing shines through; known once it is loaded
    LoadState state = LoadState::NOT_LOAD;
    std::shared_ptr<Texture> texture;  // set once the pixels are on the card; often shared with other pictures
    Rect uv;                           // where in the texture, 0 to 1, y downwards
};
using PictureRef = std::shared_ptr<const Picture>;

// Answers picture names. The cache asks its sources in turn: real files and sheets first, drawn art last.
class PictureSource {
public:
    struct Info {
        Size size;
        Rect cap;
        float bleed = 0;     // the image is larger by this much on all sides
        float density = 0;   // pixels to a design unit; 0: as many as the screen shows
        bool tiles = false;  // needs a texture of its own because it repeats
    };
    virtual ~PictureSource() = default;
    virtual std::optional<Info> describe(std::string_view name) = 0;  // game thread, quick
    virtual Image load(std::string_view name, float density) = 0;     // any thread; empty when it fails
};

// Every picture in use, by lower-case name. A name is loaded once, however many ask for it.
class PictureCache {
public:
    virtual ~PictureCache() = default;
    virtual void addSource(std::shared_ptr<PictureSource> source, bool first = false) = 0;
    // Never null: an unknown name gives the stand-in, logged once. Its pixels load in the background with that
    // priority (0 most urgent to 4; -5 to -1 the head of those queues).
    virtual PictureRef get(std::string_view name, int priority = 2) = 0;
    virtual PictureRef getNow(std::string_view name) = 0;                          // with its pixels
    virtual PictureRef getRepeating(std::string_view name, int priority = 2) = 0;  // may be drawn beyond its edges
    virtual bool exists(std::string_view name) = 0;
    virtual bool holds(std::string_view name) = 0;  // it was asked for, and has not been let go of since
    // Of a pixel, counted from the upper left in design units; transparent outside, and while nothing is loaded.
    virtual Color colorAt(std::string_view name, Vec2 point) = 0;
    // Calls back on the game thread once the pixels are there (at once when they are), also after a failure.
    virtual void whenLoaded(const PictureRef& picture, std::function<void()> done) = 0;
    virtual PictureRef add(std::string_view name, Image image, Size size) = 0;
    virtual void remove(std::string_view name) = 0;  // holders keep drawing it until they let go
    // Lets go of all that nobody holds, but for those named. Nobody then waits for what they were loading.
    virtual void removeUnused(const std::vector<std::string>& keep = {}) = 0;
    virtual void finishLoading() = 0;         // waits for all of them, as for saved pictures
    virtual void setFastMode(bool fast) = 0;  // loading screens may stutter
    // How many loaded pictures reach the card in a frame: so many for certain, and so many at most.
    virtual void setPerFrameCount(int least, int most) = 0;
    virtual std::size_t textureBytes() const = 0;
    virtual Atlas& atlas() = 0;  // also for glyphs
};

// `density`: pixels of the screen to a design unit. Loaded pixels reach the card a little each frame.
std::unique_ptr<PictureCache> createPictureCache(Renderer& renderer, GameThread& gameThread, float density);

}  // namespace nx
