#include "platform/widget/StrayTaps.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "platform/widget/ListView.h"
#include "platform/widget/WidgetManager.h"
#include "platform/widget/Widgets.h"

namespace nx {
namespace {

// Design units: the taps of one gesture lie so near each other, and a finger that taps on in one place strays so far.
constexpr float DOUBLE_TAP_REACH = 30, TAPS_REACH = 50;
// Seconds in which a finger taps on before its owner sees that another screen, button or row lies there.
constexpr float SIGHT = 0.4f, BUTTON_SIGHT = 1, ROW_SIGHT = 1.5f;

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
StrayTaps::Tap StrayTaps::tapOn(const Widget* target, Vec2 point) const {
    if (const Widget* pointer = screenOf(target); pointer && points(*pointer)) {
        target = nullptr;
        for (const NodeRef& child : _root.getChildren() | std::views::reverse)
            if (auto* screen = dynamic_cast<Widget*>(child.get()); screen && !target && !points(*screen))
                target = _hitOn(*screen, point);
    }
    if (!target) return {{}, {}, {}, point};
    const Widget* screen = screenOf(target);
    return {target->weak_from_this(), screen ? screen->weak_from_this() : Place(),
            target->getName(),        point,
            wordsOn(*target),         rowsAround(*target)};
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
    constexpr const char* CROSS = "btn_close";  // that of a full-screen page has a longer name
    return hasClosedAt(point) && !(_last->name.ends_with(CROSS) && button.getName().ends_with(CROSS));
}

// Later, a tap there may be meant for a button that it hits, but not for one that it only nearly hits.
bool StrayTaps::isUnseen(const Widget& target, Vec2 point, bool missed) const {
    const Widget* screen = screenOf(&target);
    if (!_last || !screen || points(*screen)) return false;
    const bool isKnown = !_last->isBlind && isSame(screen->weak_from_this(), _last->screen);
    if (isKnown && (_sight == SIGHT || _last->age >= WATCHED)) return false;
    const bool isOtherScreen = !isKnown && _sight == SIGHT;
    return (_changed < _sight || (missed && isOtherScreen)) && areNear(point, _last->at, TAPS_REACH);
}

void StrayTaps::noteTap(const Widget* target, Vec2 point, bool answers, bool missed) {
    const bool isBlind = target && isUnseen(*target, point, missed);
    if (isBlind)
        _changed = 0;
    else
        _sight = SIGHT;
    if (target && !answers && hasClosedAt(point)) return;
    Tap tap = tapOn(target, point);
    if (isBlind && tap.name == _last->name && isSame(tap.screen, _last->screen))  // he still taps on what was there
        tap.words = _last->words, tap.rows = _last->rows;
    _last = std::move(tap);
    _last->isBlind = isBlind;
    _last->missed = missed;
    _under = _last->screen;
    _open.clear();
}

// Screens open and close by themselves as well, and buttons change once the server has answered.
void StrayTaps::pass(float seconds) {
    _changed += seconds;
    if (!_last) return;
    _last->age += seconds;
    const auto shows = [](const NodeRef& screen) { return screen->isVisible(); };
    auto now = _root.getChildren() | std::views::filter(shows);
    const auto isOne = [](const NodeRef& one, const Place& other) { return isSame(one, other); };
    if (_last->age >= WATCHED && std::ranges::equal(now, _open, isOne)) return;
    _open.assign(now.begin(), now.end());
    const Tap there = tapOn(_hit(_last->at), _last->at);
    const bool isElsewhere = !isSame(std::exchange(_under, there.screen), there.screen);
    const bool hasLostRow = there.name == _last->name && there.rows < _last->rows;
    const float before = std::exchange(_sight, SIGHT);
    if (isSame(there.screen, _last->screen) && (hasLostRow || there.words != _last->words))
        _sight = hasLostRow && !_last->isBlind ? ROW_SIGHT : BUTTON_SIGHT;
    if (isElsewhere || _sight > before) _changed = 0;
}

}  // namespace nx
