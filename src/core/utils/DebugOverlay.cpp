/*
 * Puts debugging aids on top of the running game: an error report in a window, a label with engine
 * figures in the lower right corner, and dots on a scene node. The window and the label hang from
 * the root widget and are found there again by name, so no pointers are kept here between calls.
 * Both need the engine's widgets, and the label also reads the Game object.
 */
#include "core/utils/DebugOverlay.h"

#include <cstdio>
#include <string>

#include "config/Lang.h"
#include "core/GameMode.h"
#include "core/utils/ColorUtil.h"
#include "platform/Engine.h"
#include "platform/device/Device.h"
#include "platform/gfx/Picture.h"
#include "platform/scene/Shapes.h"
#include "platform/widget/ListView.h"
#include "platform/widget/WidgetManager.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr std::string_view ERROR_LAYOUT = "debugLayout", MEMORY = "memory";
constexpr int OVER_ALL = 9999999;
constexpr double MEGABYTE = 1048576;

template <class Widget>
std::shared_ptr<Widget> create(nx::Widget& parent, std::string_view name, std::string_view kind) {
    return std::dynamic_pointer_cast<Widget>(nx::Engine::get().widgets().createChild(parent, name, kind));
}

}  // namespace

void DebugOverlay::showError(std::string_view report) {
    nx::Widget& root = nx::Engine::get().widgets().getRootWidget();
    // While a report is open, a further one is dropped and the first stays readable.
    if (root.find(ERROR_LAYOUT)) return;
    const auto layout = create<nx::UI>(root, ERROR_LAYOUT, "UI");
    layout->setOrder(OVER_ALL);
    layout->load("ui/debugLayout.ui");
    layout->adapScreenSize();
    layout->setTouchEnabled(true);
    layout->get<nx::Label>("lab_report").setText(report);
    layout->get<nx::ListView>("lst_report").relayoutItems();
    // Held weakly, as the button belongs to the layout: a shared pointer here would let the layout
    // keep itself alive.
    layout->get("btn_close").Clicked.connect([overlay = std::weak_ptr<nx::UI>(layout)](nx::Widget&) {
        if (auto shown = overlay.lock()) shown->destroyLater();
    });
}

void DebugOverlay::showMemory() {
    nx::Engine& engine = nx::Engine::get();
    nx::Widget& root = engine.widgets().getRootWidget();
    auto* label = root.find<nx::Label>(MEMORY);
    if (!label) {
        label = create<nx::Label>(root, MEMORY, "Label").get();
        label->setOrder(OVER_ALL);
        label->setFontSize(22);
        label->setTextAlign(nx::Align::RIGHT);
        label->setTextColor(ColorUtil::RED);
        label->setAlignment(nx::HAlign::RIGHT, nx::VAlign::BOTTOM);
        label->setAnchorPoint({1, 0});
    }
    const nx::Engine::Stats stats = engine.stats();
    char text[200];
    // Frame time turns into a rate, so 0.02 seconds show as 50.0, and 3145728 bytes show as 3.000.
    // Text beyond 199 characters is cut.
    std::snprintf(text, sizeof text, "fps:%.1f\naction:%zu\nnode:%zu\ndraw:%d|%d\ngmen:%.3f\nmem:%.3f",
                  1 / stats.frameSeconds, stats.actions, stats.nodes, stats.batches, stats.quads,
                  engine.pictures().textureBytes() / MEGABYTE, Game->Device.usedMemory() / MEGABYTE);
    label->setText(text);
    label->sizeToText();
}

void DebugOverlay::showPoint(nx::Node& node, nx::Vec2 point, float size) {
    const auto mark = std::make_shared<nx::Shapes>();
    mark->circle(point, size, {255, 0, 0, 255});
    // Drawn second and half as wide, so a red ring stays visible around it.
    mark->circle(point, size / 2, {0, 0, 255, 255});
    node.addChild(mark);
}

}  // namespace corvanth
