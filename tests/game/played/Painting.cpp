/*
 * Finds widgets that are painted anew again and again while a screen is left alone. findPainting
 * first lets the pictures load, then draws 60 frames and asks the renderer which places changed.
 * findMover assigns each place to a widget, and the areas are summed by path. Paths that come up
 * often and large enough, and that mayMove does not know, are logged as errors. Apart from that,
 * flatLand supplies plain ground pictures that cost little to paint.
 */
#include "tests/game/played/Painting.h"

#include <algorithm>
#include <cmath>
#include <iomanip>
#include <map>
#include <ranges>
#include <sstream>
#include <utility>
#include <vector>

#include "package/land/city/view/citymap/CityGroundPictures.h"
#include "package/land/world/view/worldLand/WorldPictures.h"
#include "platform/Log.h"
#include "platform/gfx/GlRenderer.h"
#include "platform/gfx/Picture.h"
#include "platform/scene/Shapes.h"
#include "platform/widget/WidgetManager.h"
#include "tests/game/played/WidgetTree.h"

namespace corvanth {
namespace {

// The edges are cut to whole pixels and then moved out by 2, so a box from 10.6 to 30.6 becomes 8
// to 32.
nx::PixelBox pixelsOf(const nx::Widget& widget) {
    const nx::Rect box = onScreen(widget);
    constexpr int EDGE = 2;
    return {static_cast<int>(box.x) - EDGE, static_cast<int>(box.y) - EDGE, static_cast<int>(box.x + box.width) + EDGE,
            static_cast<int>(box.y + box.height) + EDGE};
}

// Moves in place of the city or the world, whose own pictures would take long to paint. A page should hide it.
class Backdrop {
public:
    explicit Backdrop(nx::Engine& engine) : _scene(engine.scene()) {
        // Only children visible now are remembered, so the destructor does not show one that was
        // hidden before.
        for (const nx::NodeRef& child : _scene.getChildren())
            if (child->isVisible()) _hidden.push_back(child);
        for (const nx::NodeRef& child : _hidden) child->setVisible(false);
        const nx::Size window = engine.frameSize();
        // Twice the window's size, so that the window stays covered while the picture moves left
        // by a pixel a frame.
        _picture->fill({0, 0, 2 * window.width, 2 * window.height}, {90, 120, 60, 255});
        _scene.addChild(_picture);
    }
    ~Backdrop() {
        _picture->removeFromParent();
        for (const nx::NodeRef& child : _hidden) child->setVisible(true);
    }
    // A copy would take the picture away and show the hidden nodes as soon as it died.
    Backdrop(const Backdrop&) = delete;

    void move() { _picture->setPosition(_picture->getPosition() - nx::Vec2{1, 0}); }

private:
    nx::Node& _scene;
    std::vector<nx::NodeRef> _hidden;
    std::shared_ptr<nx::Shapes> _picture = std::make_shared<nx::Shapes>();
};

// Whoever lies there and may move; else the smallest widget around it.
const nx::Widget* findMover(const nx::Widget& in, const nx::PixelBox& place) {
    const nx::Widget* around = nullptr;
    const auto children = shownChildren(in);
    // The last child is asked first. One that may move ends the search at once; any other find is
    // only kept as a fallback while its siblings are asked.
    for (const nx::Widget* child : children | std::views::reverse) {
        const nx::Widget* inside = findMover(*child, place);
        if (inside && mayMove(pathOf(*inside))) return inside;
        if (!around) around = inside;
    }
    constexpr int SPREAD = 100;  // its effects and what moves beside it are part of the place, but no whole page
    const nx::PixelBox own = pixelsOf(in);
    // Touching the place is enough here, if the widget is not tiny beside it. One of 20 by 20
    // pixels has an area of 400 and can answer for a place below 40000, but not for a whole page.
    if (!own.within(place).empty() && own.area() * SPREAD > place.area() && mayMove(pathOf(in))) return &in;
    // A widget that may not move is blamed only if it holds the whole place and nothing inside it
    // was found.
    return around || !own.holds(place) ? around : &in;
}

void report(std::string_view screen, std::string_view path, double percent) {
    std::ostringstream text;
    text << screen << ": " << path << " paints " << std::setprecision(2) << percent
         << "% of the window anew for every frame";
    nx::logEvent(nx::LogLevel::LL_ERROR, text.str());
}

// Gives the pictures' real sizes, so the layout stays as it is, but fills them with one colour at
// a low density.
class FlatLand : public nx::PictureSource {
public:
    std::optional<Info> describe(std::string_view name) override {
        std::optional<Info> info = _city.describe(name);
        // For these two prefixes the world's answer replaces the city's, even when it is empty.
        if (name.starts_with("world/ground/") || name.starts_with("world/scenery/")) info = _world.describe(name);
        if (info) info->density = 1.f / 16;
        return info;
    }
    nx::Image load(std::string_view name, float density) override {
        // The name must be one that describe knows, as the result is used unchecked.
        const Info info = *describe(name);
        const auto pixels = [&](float length) {
            // Rounded up so that no part is lost: at a density of 1/16 a length of 300 with a
            // bleed of 4 takes 308 / 16 = 19.25, so 20 pixels.
            return static_cast<int>(std::ceil((length + 2 * info.bleed) * density));
        };
        nx::Image image(pixels(info.size.width), pixels(info.size.height));
        std::ranges::fill(image.rgba, 128);
        return image;
    }

private:
    CityGroundPictures _city{"", {}};
    WorldPictures _world{nullptr};
};

}  // namespace

std::shared_ptr<nx::PictureSource> flatLand() { return std::make_shared<FlatLand>(); }

void findPainting(const BaseView& view, const std::function<void()>& drawFrame) {
    constexpr int ROUNDS = 3, FRAMES = 60;  // some pictures are asked for only when others have come
    constexpr int OFTEN = 5;                // frames; a countdown has one a second
    constexpr double SEEN = 0.1;            // percent of the window, by a frame on average
    nx::Engine& engine = nx::Engine::get();
    // Only this renderer tells what it changed; with another one nothing is measured or reported.
    const auto* card = dynamic_cast<const nx::GlRenderer*>(&engine.renderer());
    if (!card) return;
    const std::string name(view.getName());
    const BaseView* page = &view;
    while (page->getParent()) page = page->getParent();
    const ScreenRow& kind = page->getUIDefineData();
    // The backdrop moves only behind a page that should hide it. Behind a smaller window it would
    // be seen moving and be reported itself.
    const bool hidesAll = kind.style == UIStyle::FULLSCREEN && !kind.hidesSigns;
    Backdrop backdrop(engine);
    for (int round = 0; round < ROUNDS; ++round) {
        for (int frame = 0; frame < FRAMES / ROUNDS; ++frame) drawFrame();
        engine.pictures().finishLoading();
    }
    // One more frame for pictures that came in the last round, or their first painting would count
    // below.
    drawFrame();
    struct Painted {
        double pixels = 0;
        int frames = 0, last = -1;
    };
    std::map<std::string, Painted> painted;
    for (int frame = 0; frame < FRAMES; ++frame) {
        if (hidesAll) backdrop.move();
        drawFrame();
        for (const nx::PixelBox& place : card->changed()) {
            const nx::Widget* mover = findMover(engine.widgets().getRootWidget(), place);
            Painted& all = painted[mover ? pathOf(*mover) : "the scene"];
            all.pixels += place.area();
            // Several places in one frame count once: places in frames 4, 4 and 7 add 1, 0 and 1.
            // Starting from -1 lets frame 0 count.
            all.frames += std::exchange(all.last, frame) != frame;
        }
    }
    for (const auto& [path, all] : painted) {
        // Averaged over all 60 frames, also those in which the widget rested. In a window of 1000
        // by 500, five frames of 12000 pixels make 1000 a frame, or 0.2 percent, which is
        // reported; four such frames are too few.
        const double percent = all.pixels / FRAMES / (engine.frameSize().width * engine.frameSize().height) * 100;
        if (all.frames >= OFTEN && percent >= SEEN && !mayMove(path)) report(name, path, percent);
    }
}

}  // namespace corvanth
