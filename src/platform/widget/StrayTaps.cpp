#include "platform/widget/StrayTaps.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "platform/widget/ListView.h"
#include "platform/widget/WidgetManager.h"
#include "platform/widget/Widgets.h"

namespace nx {
namespace {

constexpr float DOUBLE_TAP_REACH = 30;  // design units
// Seconds in which a finger taps on before its owner sees that another screen, button, or text or row lies there.
constexpr float SCREEN_SIGHT = 0.4f, BUTTON_SIGHT = 1, TEXT_SIGHT = WidgetManager::DOUBLE_TAP;

bool isSame(const std::weak_ptr<const Node>& one, const std::weak_ptr<const Node>& other) {  // even when both are gone
    return !one.owner_before(other) && !other.owner_before(one);
}

bool points(const Widget& screen) { return !screen.getParam("points").empty(); }

// They are Chinese: all else there are numbers, signs and markup.
std::string wordsOn(const Widget& button) {
    std::string words;
    for (const NodeRef& child : button.getChildren())
        if (const auto* label = dynamic_cast<const Label*>(child.get()); label && label->isVisible())
            words += label->getText();
    std::erase_if(words, [](unsigned char sign) { return sign < 0x80; });
    return words;
}

int rowsAround(const Widget& button) {
    int rows = 0;
    for (const Widget* around = &button; around; around = around->getParentWidget())
        if (const auto* list = dynamic_cast<const ListView*>(around)) rows += list->getItemCount();
    return rows;
}

}  // namespace

const Widget* StrayTaps::screenOf(const Widget* target) const {
    while (target && target->getParent() != &_root) target = target->getParentWidget();
    return target;
}

// What a screen points at stands for it: the guide's finger hides nothing.
StrayTaps::Face StrayTaps::faceOf(const Widget* target, Vec2 point) const {
    if (const Widget* pointer = screenOf(target); pointer && points(*pointer)) {
        target = nullptr;
        for (const NodeRef& child : _root.getChildren() | std::views::reverse)
            if (auto* screen = dynamic_cast<Widget*>(child.get()); screen && !target && !points(*screen))
                target = _hitOn(*screen, point);
    }
    const Widget* screen = screenOf(target);
    if (!screen) return {};
    return {screen->weak_from_this(), target->getName(), wordsOn(*target) + target->getParam("about"),
            rowsAround(*target)};
}

bool StrayTaps::isNear(Vec2 point, float reach) const {
    const Vec2 way = (point - _at) / _root.getScaleX();
    return std::hypot(way.x, way.y) <= reach;
}

// Seconds that it takes to see that one has taken the other's place; none when they look alike.
float StrayTaps::sight(const Face& now, const Face& before) {
    if (!isSame(now.screen, before.screen)) return SCREEN_SIGHT;
    if (now.name != before.name) return BUTTON_SIGHT;
    return now.words != before.words || now.rows < before.rows ? TEXT_SIGHT : 0;
}

// Screens open and close by themselves as well, and buttons change once the server has answered.
void StrayTaps::pass(float seconds) {
    _sinceTap += seconds;
    _sinceChange += seconds;
    Face now = faceOf(_hit(_at), _at);
    const bool isNewScreen = !isSame(now.screen, _there.screen);
    if (isNewScreen || (_sinceTap < WATCHED && sight(now, _there) > 0)) _sinceChange = 0;
    // What he tapped before is as new as anything else once a blind tap has brought it back.
    if (isNewScreen && _isBlind && isSame(now.screen, _tapped.screen)) _tapped = _there;
    _there = std::move(now);
}

StrayTaps::Tap StrayTaps::begin(const Widget* target, Vec2 point) const {
    const Widget* screen = screenOf(target);
    const bool isPointedAt = screen && points(*screen);
    const bool isSeen = isPointedAt || !isNear(point, REACH) || _sinceChange >= sight(_there, _tapped);
    return {point, faceOf(target, point), !isSeen};
}

// What it lies on may have changed beneath the finger.
void StrayTaps::end(const Tap& tap, const Widget* target, bool answers) {
    const bool goesOn = isNear(tap.at, REACH);
    _isBlind = tap.isBlind || (goesOn && sight(faceOf(target, tap.at), tap.on) > 0);
    if (_isBlind)
        _sinceChange = 0;
    else if (answers || !goesOn)
        _tapped = tap.on;
    _there = tap.on;
    _at = tap.at;
    _sinceTap = 0;
}

// He has watched the screen that he scrolled, and none that has opened over it meanwhile.
void StrayTaps::endScroll(const Tap& begun) {
    if (!isSame(begun.on.screen, _there.screen)) return;
    _sinceTap = _sinceChange = WATCHED;
    _tapped = _there;
}

bool StrayTaps::isSecondHalf(Vec2 point) const {
    const bool isOther = !isSame(_there.screen, _tapped.screen) || _there.name != _tapped.name;
    return isOther && _sinceChange < _sinceTap && _sinceTap < WidgetManager::DOUBLE_TAP &&
           isNear(point, DOUBLE_TAP_REACH);
}

bool StrayTaps::misses(const Widget& button, Vec2 point) const {
    const Widget* screen = screenOf(&button);
    return isNear(point, REACH) && screen && !points(*screen) && !isSame(screen->weak_from_this(), _tapped.screen) &&
           !button.getName().ends_with("_close");
}

}  // namespace nx
