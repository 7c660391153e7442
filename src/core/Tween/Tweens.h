// What tweens can move on a widget:
//
//     _fold = TweenHeight::begin(list, 0, 340, 0.3f);     stands at its start until it is played
//     _fold->playForward();                               opens; playReverse() closes, also half-way
//     _fold->dispose();                                   when the screen ends; one whose widget is gone ends by itself
#pragma once

#include <memory>
#include <stdexcept>

#include "core/Tween/TweenBase.h"
#include "platform/widget/Widgets.h"

namespace corvanth {

void logTween(const nx::Widget* widget, double from, double to, float duration);
void logTween(const nx::Widget* widget, nx::Vec2 from, nx::Vec2 to, float duration);

template <class Kind, class Target, class Value>
class TweenOf : public TweenBase {
public:
    static std::shared_ptr<Kind> begin(Target* widget, Value from, Value to, float duration, Callback finished = {},
                                       float delay = 0) {
        auto tween = std::make_shared<Kind>();
        tween->setData(widget, from, to, duration, std::move(finished), delay);
        tween->createTween();
        return tween;
    }
    void setData(Target* widget, Value from, Value to, float duration, Callback finished = {}, float delay = 0) {
        if (!widget) throw std::logic_error("a tween without a widget");
        _node = std::static_pointer_cast<Target>(widget->shared_from_this());
        setValue(from, to);
        setDuration(duration);
        setDelay(delay);
        setFinish(std::move(finished));
        static_cast<Kind&>(*this).onData(*widget);
    }
    void setValue(Value from, Value to) { _from = from, _to = to; }  // shows with the next step
    void setNewData(Value from, Value to) {                          // shows at once, in the state that it is in
        setValue(from, to);
        resetToBeginning();
    }
    bool hasTarget() const override { return !_node.expired(); }
    void debugLogInfo() const override { logTween(_node.lock().get(), _from, _to, duration()); }

protected:
    void onData(Target&) {}
    void onUpdate(double eased) override {
        if (const auto widget = _node.lock()) static_cast<Kind&>(*this).apply(*widget, eased);
    }
    Value between(double eased) const { return _from + (_to - _from) * eased; }

    std::weak_ptr<Target> _node;
    Value _from{}, _to{};
};

class TweenAlpha : public TweenOf<TweenAlpha, nx::Widget, double> {
    friend TweenOf;
    void apply(nx::Widget& widget, double eased);
};

class TweenHeight : public TweenOf<TweenHeight, nx::Widget, double> {
    friend TweenOf;
    void apply(nx::Widget& widget, double eased);
};

// The widget's upper edge stays where it is.
class TweenHeightAndPosY : public TweenOf<TweenHeightAndPosY, nx::Widget, double> {
public:
    void setNewStartPos(double y) { _startPos = y; }

private:
    friend TweenOf;
    void onData(nx::Widget& widget);
    void apply(nx::Widget& widget, double eased);
    double _startPos = 0;
};

// Counts in whole numbers.
class TweenNumber : public TweenOf<TweenNumber, nx::Label, double> {
public:
    std::int64_t getCurValue() const { return _curValue; }

private:
    friend TweenOf;
    void onData(nx::Label&) { _curValue = static_cast<std::int64_t>(_from); }
    void apply(nx::Label& label, double eased);
    std::int64_t _curValue = 0;
};

class TweenPosition : public TweenOf<TweenPosition, nx::Widget, nx::Vec2> {
    friend TweenOf;
    void apply(nx::Widget& widget, double eased);
};

class TweenRotate : public TweenOf<TweenRotate, nx::Widget, double> {
    friend TweenOf;
    void apply(nx::Widget& widget, double eased);
};

}  // namespace corvanth
