/*
 * Puts a tween's eased share onto its widget: each apply() blends the start and end values and
 * hands the result to the widget's setters. TweenOf calls apply() on the concrete kind while it
 * holds a locked pointer, so the widget lives through the call.
 */
#include "core/Tween/Tweens.h"

#include <cmath>

#include "core/utils/Common.h"
#include "core/utils/LogUtil.h"

namespace corvanth {
namespace {

std::string pointText(nx::Vec2 point) { return "(" + Common::toText(point.x) + "," + Common::toText(point.y) + ",0)"; }

}  // namespace

void logTween(const nx::Widget* widget, double from, double to, float duration) {
    logInfo("node = " + (widget ? widget->getName() : "") + " , from = " + Common::toText(from) +
            " , to = " + Common::toText(to) + " , duration = " + Common::toText(duration));
}

void logTween(const nx::Widget*, nx::Vec2 from, nx::Vec2 to, float) {
    logInfo("from = " + pointText(from) + " | to = " + pointText(to));
}

void TweenAlpha::apply(nx::Widget& widget, double eased) { widget.setAlpha(static_cast<float>(between(eased))); }

void TweenHeight::apply(nx::Widget& widget, double eased) {
    widget.setHeight(static_cast<float>(std::floor(between(eased))));
}

// Runs at the end of setData(). The y found here is the base of later steps until setNewStartPos()
// replaces it.
void TweenHeightAndPosY::onData(nx::Widget& widget) { _startPos = widget.getY(); }

void TweenHeightAndPosY::apply(nx::Widget& widget, double eased) {
    widget.setHeight(static_cast<float>(std::floor(between(eased))));
    // From 100 to 200 with a start at 50, a share of 0.5 gives a height of 150 and a y of 0.
    widget.setY(static_cast<float>(std::floor(_startPos - std::floor((_to - _from) * eased))));
}

void TweenNumber::apply(nx::Label& label, double eased) {
    _curValue = static_cast<std::int64_t>(std::floor(between(eased)));
    label.setText(_curValue);
}

void TweenPosition::apply(nx::Widget& widget, double eased) {
    const auto part = static_cast<float>(eased);
    widget.setPosition(_from * (1 - part) + _to * part);
}

void TweenRotate::apply(nx::Widget& widget, double eased) { widget.setRotation(static_cast<float>(between(eased))); }

}  // namespace corvanth
