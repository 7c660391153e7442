#include "platform/widget/StrayTaps.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "platform/widget/WidgetManager.h"

namespace nx {
namespace {

// Design units: the taps of one gesture lie so near each other, and a finger that taps on in one place strays so far.
constexpr float DOUBLE_TAP_REACH = 30, TAPS_REACH = 50;
// Seconds in which a finger taps on before its owner sees that another screen, or another part of it, lies there.
constexpr float SIGHT = 0.4f, SLIDE_SIGHT = 1;

bool isSame(const std::weak_ptr<const Node>& one, const std::weak_ptr<const Node>& other) {  // even when both are gone
    return !one.owner_before(other) && !other.owner_before(one);
}

bool points(const Widget& screen) { return !screen.getParam("points").empty(); }

}  // namespace

const Widget* StrayTaps::screenOf(const Widget* target) const {
    while (target && target->getParent() != &_root) target = target->getParentWidget();
    return target;
}

// What a screen points at stands for it: the guide's finger hides nothing.
StrayTaps::Tap StrayTaps::tapOn(const Widget* target, Vec2 point) const {
    if (const Widget* pointer = screenOf(target); pointer && points(*pointer)) {
        target = nullptr;
        for (const NodeRef& child : _root.getChildren() | std::views::reverse)
            if (auto* screen = dynamic_cast<Widget*>(child.get()); screen && !target && !points(*screen))
                target = _hitOn(*screen, point);
    }
    if (!target) return {{}, {}, {}, point};
    const Widget* screen = screenOf(target);
    return {target->weak_from_this(), screen ? screen->weak_from_this() : Place(), target->getName(), point};
}

bool StrayTaps::areNear(Vec2 one, Vec2 other, float reach) const {
    const Vec2 way = (one - other) / _root.getScaleX();
    return std::hypot(way.x, way.y) <= reach;
}

// What was only redrawn still has its name.
bool StrayTaps::strays(Vec2 point) const {
    if (!_last || _last->age >= WidgetManager::DOUBLE_TAP) return false;
    if (!areNear(point, _last->at, DOUBLE_TAP_REACH)) return false;
    const Tap now = tapOn(_hit(_last->at), _last->at);
    return !isSame(now.on, _last->on) && (!isSame(now.screen, _last->screen) || now.name != _last->name);
}

bool StrayTaps::hasClosedAt(Vec2 point) const {
    if (!_last || isSame(_last->screen, {}) || !areNear(point, _last->at, TAPS_REACH)) return false;
    const auto screen = _last->screen.lock();
    return !screen || screen->getParent() != &_root || !screen->isVisible();
}

// Pages that lie over each other have their crosses nearly in one place.
bool StrayTaps::goesPast(const Widget& button, Vec2 point) const {
    constexpr const char* CROSS = "btn_close";
    return hasClosedAt(point) && (_last->name != CROSS || button.getName() != CROSS);
}

// Later, a tap there may be meant for a button that it hits, but not for one that it only nearly hits.
bool StrayTaps::isUnseen(const Widget& target, Vec2 point, bool missed) const {
    const Widget* screen = screenOf(&target);
    if (!_last || !screen || points(*screen)) return false;
    if (!_last->isBlind && isSame(screen->weak_from_this(), _last->screen)) return false;
    return (_changed < SIGHT || missed) && areNear(point, _last->at, TAPS_REACH);
}

void StrayTaps::noteTap(const Widget* target, Vec2 point, bool answers, bool missed) {
    const bool isBlind = target && isUnseen(*target, point, missed);
    if (isBlind) _changed = 0;
    if (target && !answers && hasClosedAt(point)) return;
    _last = tapOn(target, point);
    _last->isBlind = isBlind;
    _last->missed = missed;
    _under = _last->screen;
    _open.clear();
}

// Something has slid to where the last tap was.
void StrayTaps::noteSlide() {
    if (!_last) return;
    _last->screen.reset();
    _changed = SIGHT - SLIDE_SIGHT;
}

// Screens open and close by themselves as well.
void StrayTaps::pass(float seconds) {
    _changed += seconds;
    if (!_last) return;
    _last->age += seconds;
    const auto shows = [](const NodeRef& screen) { return screen->isVisible(); };
    auto now = _root.getChildren() | std::views::filter(shows);
    if (std::ranges::equal(now, _open, [](const NodeRef& one, auto& other) { return isSame(one, other); })) return;
    _open.assign(now.begin(), now.end());
    const auto screen = tapOn(_hit(_last->at), _last->at).screen;
    if (!isSame(std::exchange(_under, screen), screen)) _changed = 0;
}

}  // namespace nx
