/*
 * Finds where on the screen panels block touches, and the shortest move that brings a box into a
 * given room clear of them. takenByPanels walks the widget trees of open panels and turns each
 * blocking part into a ScreenBox; wayToRoom takes such boxes as obstacles. Its tests, overlaps and
 * holds, share one small tolerance, so a box resting flush against an edge counts as both clear
 * and inside.
 */
#include "core/utils/ScreenRoom.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "core/mvc/BaseView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

// In pixels. Moving a box flush against an edge can miss it by a float's rounding error, and
// without this slack such a place would be refused.
constexpr float ROUNDING = 0.01f;

// With what hangs out of it, as a button's caption does.
ScreenBox boxAround(const nx::Widget& widget) {
    // The corners are sorted per axis, so low stays below high even where toWorld turns them
    // around.
    const nx::Vec2 a = widget.toWorld({0, 0}), b = widget.toWorld({widget.getWidth(), widget.getHeight()});
    ScreenBox box{glm::min(a, b), glm::max(a, b)};
    // The children of a clip area don't widen the box.
    if (dynamic_cast<const nx::ClipArea*>(&widget)) return box;
    for (const nx::NodeRef& child : widget.getChildren()) {
        const auto* inner = dynamic_cast<const nx::Widget*>(child.get());
        if (inner && inner->isVisible()) box = box.with(boxAround(*inner));
    }
    return box;
}

// Goes down only through widgets that let touches pass. One that stops them ends the descent, as
// its box already takes in its visible children. `except` is left out with everything below it.
void collect(const nx::Widget& widget, const nx::Widget* except, std::vector<ScreenBox>& boxes) {
    if (!widget.isVisible() || &widget == except) return;
    if (widget.isTouchEnabled() && !widget.isTouchThrough()) return boxes.push_back(boxAround(widget));
    for (const nx::NodeRef& child : widget.getChildren())
        if (const auto* inner = dynamic_cast<const nx::Widget*>(child.get())) collect(*inner, except, boxes);
}

}  // namespace

ScreenBox ScreenBox::with(const ScreenBox& other) const {
    return {glm::min(low, other.low), glm::max(high, other.high)};
}
ScreenBox ScreenBox::within(const ScreenBox& other) const {
    return {glm::max(low, other.low), glm::min(high, other.high)};
}
bool ScreenBox::overlaps(const ScreenBox& other) const {
    // Negative on an axis where the boxes lie apart. Boxes from 0 to 10 and from 10 to 20 share 0,
    // which is no overlap.
    const nx::Vec2 shared = glm::min(high, other.high) - glm::max(low, other.low);
    return shared.x > ROUNDING && shared.y > ROUNDING;
}
bool ScreenBox::holds(const ScreenBox& other) const {
    const nx::Vec2 out = glm::max(low - other.low, other.high - high);
    return out.x <= ROUNDING && out.y <= ROUNDING;
}

ScreenBox wholeScreen() { return {{0, 0}, {Game->Settings.width, Game->Settings.height}}; }

std::vector<ScreenBox> takenByPanels(const nx::Widget* except) {
    std::vector<ScreenBox> boxes;
    for (const ScreenRow& row : UI_LIST()) {
        // Rows from UI_ORDER_MAIN up to, but not including, UI_ORDER_DIALOG count.
        if (row.order < UI_ORDER_MAIN || row.order >= UI_ORDER_DIALOG) continue;
        if (const BaseView* panel = Game->UI.getOpenUI(row.name)) collect(panel->getUI(), except, boxes);
    }
    return boxes;
}

// Tries each pairing of the sideways and upward moves that leave the box in place or flush with an
// edge. With two taken boxes that makes 7 times 7 ways.
std::optional<nx::Vec2> wayToRoom(const ScreenBox& box, const ScreenBox& room, const std::vector<ScreenBox>& taken) {
    // A box that has to move comes to rest against an edge.
    std::vector<float> across{0, room.low.x - box.low.x, room.high.x - box.high.x};
    std::vector<float> upwards{0, room.low.y - box.low.y, room.high.y - box.high.y};
    for (const ScreenBox& other : taken) {
        across.insert(across.end(), {other.low.x - box.high.x, other.high.x - box.low.x});
        upwards.insert(upwards.end(), {other.low.y - box.high.y, other.high.y - box.low.y});
    }
    std::optional<nx::Vec2> shortest;
    for (const float x : across) {
        for (const float y : upwards) {
            const nx::Vec2 way{x, y};
            // Cheaper than the test against the boxes, so it comes first. No move at all is tried
            // first, so a box that already fits stays put.
            if (shortest && glm::length(way) >= glm::length(*shortest)) continue;
            const ScreenBox there = box + way;
            const auto isInTheWay = [&](const ScreenBox& other) { return there.overlaps(other); };
            if (room.holds(there) && std::ranges::none_of(taken, isInTheWay)) shortest = way;
        }
    }
    return shortest;
}

}  // namespace corvanth
