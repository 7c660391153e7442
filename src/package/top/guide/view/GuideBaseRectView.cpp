/*
 * Leaves a hole in a dark screen around a target widget by laying four boxes about it, and sets a
 * text with a pointer beside the hole. active keeps the target and the callback; from then on
 * onUpdate measures the target anew and lays everything out again, so the hole follows it. A tap
 * hands the callback to the timer and closes the view.
 */
#include "package/top/guide/view/GuideBaseRectView.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "config/Numbers.h"
#include "config/Sounds.h"
#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/managers/Timer.h"

namespace corvanth {
namespace {

constexpr float MARGIN = 6, POINTER_ROOM = 34, EDGE = 10;

}  // namespace

void GuideBaseRectView::bindAllEvents() { bindClick("wt1", &GuideBaseRectView::onTap); }

void GuideBaseRectView::active(const nx::Widget* widget, const std::string& textDesc, std::function<void()> callback) {
    // Held weakly, as the target may go while this view is open; onUpdate then leaves the layout
    // as it last was.
    _widget = widget->weak_from_this();
    _callback = std::move(callback);
    Game->Audio.play(Sounds::CLICK);
    setText("rlab_desc", textDesc);
    enableUpdate(true);
    onUpdate(0);
}

// The widget's screen may still be coming in.
void GuideBaseRectView::onUpdate(float) {
    const auto widget = _widget.lock();
    if (!widget) return;
    const float width = root().getWidth(), height = root().getHeight();
    const auto corner = [&](nx::Vec2 local) {
        // Rounded so that the boxes meet on whole units, and clamped so that a target partly off
        // the screen gives none of them a negative size.
        const nx::Vec2 at = root().toLocal(widget->toWorld(local));
        return nx::Vec2{std::clamp(std::round(at.x), 0.f, width), std::clamp(std::round(at.y), 0.f, height)};
    };
    const float right = widget->getContentSize().width, top = widget->getContentSize().height;
    const nx::Vec2 low = corner({-MARGIN, -MARGIN}), high = corner({right + MARGIN, top + MARGIN});
    const nx::Rect hole{low.x, low.y, high.x - low.x, high.y - low.y};
    // For a root of 1000 by 600 and a hole from (200,100) to (300,150): below is 1000x100, above
    // 1000x450 from y 150, left 200x50, right 700x50 from x 300.
    place("img_below", {0, 0, width, low.y});
    place("img_above", {0, high.y, width, height - high.y});
    place("img_left", {0, low.y, low.x, hole.height});
    place("img_right", {high.x, low.y, width - high.x, hole.height});
    place("img_rect", hole);
    placeText(hole);
}

void GuideBaseRectView::place(Name name, nx::Rect box) {
    get(name).setSize({box.width, box.height});
    get(name).setPosition(nx::Vec2{box.x, box.y});
}

// Below the hole where there is room, else above it.
void GuideBaseRectView::placeText(nx::Rect hole) {
    nx::Widget &box = get("img_textContent"), &pointer = get("img2");
    const float middle = hole.x + hole.width / 2;
    // A text box 120 high needs the hole to start at 164 or more: 120, 34 for the pointer and 10
    // for the edge.
    const bool isBelow = hole.y >= box.getHeight() + POINTER_ROOM + EDGE;
    const float edge = isBelow ? hole.y : hole.y + hole.height;
    const float y = isBelow ? edge - POINTER_ROOM - box.getHeight() : edge + POINTER_ROOM;
    box.setPosition(nx::Vec2{within(middle - box.getWidth() / 2, EDGE, root().getWidth() - box.getWidth() - EDGE),
                             std::min(y, root().getHeight() - box.getHeight() - EDGE)});
    pointer.setPosition(nx::Vec2{middle, edge + (isBelow ? -POINTER_ROOM : POINTER_ROOM) / 2});
    pointer.setRotation(isBelow ? 0 : 180);
}

void GuideBaseRectView::onTap() {
    // Taken out of the member, so that a second tap finds nothing to run.
    if (auto callback = std::exchange(_callback, {})) Game->Timer.delayCallback(0, std::move(callback));
    closeUI();
}

}  // namespace corvanth
