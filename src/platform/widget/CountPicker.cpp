/*
 * Keeps one number within its limits and the same on all parts. `show` connects the parts; what
 * the player does with them goes through `choose`, which calls `setCount` to write the number back
 * to the parts, and then tells listeners if it changed.
 */
#include "platform/widget/CountPicker.h"

#include <algorithm>
#include <cstdlib>

#include "platform/widget/Widgets.h"

namespace nx {

// Binds its parts here, since clones and reused cells come without handlers.
void CountPicker::show(int count, int least, int most) {
    _most = std::max(0, most);
    // With a least of 5 and a most of 3, both become 3.
    _least = std::clamp(least, 0, _most);
    unbind();
    for (const NodeRef& child : _children)
        if (auto* part = dynamic_cast<Widget*>(child.get())) bind(*part);
    setCount(count);
}

void CountPicker::bind(Widget& part) {
    if (auto* slider = dynamic_cast<Slider*>(&part)) {
        _bound.push_back(slider->ValueChanged.connect([this](Slider& moved) { choose(moved.getValue()); }));
    } else if (auto* box = dynamic_cast<EditBox*>(&part)) {
        // Read only when editing ends. Text without a number counts as 0 and is then raised to the
        // least.
        _bound.push_back(
            box->DetachWithIme.connect([this](EditBox& typed) { choose(std::atoll(typed.getText().c_str())); }));
    } else if (const std::int64_t step = part.getIntParam("step")) {
        for (auto* signal : {&part.Clicked, &part.HoldRepeated})
            _bound.push_back(signal->connect([this, step](Widget&) { choose(_count + step, step); }));
    }
}

void CountPicker::unbind() {
    for (Connection& connection : _bound) connection.disconnect();
    _bound.clear();
}

void CountPicker::setCount(int count) {
    _count = std::clamp(count, _least, _most);
    _step = 0;
    // Stops a slider set here from coming back through `choose`; the old value is restored for
    // nested calls.
    const bool showing = std::exchange(_showing, true);
    for (const NodeRef& child : _children) {
        if (auto* slider = dynamic_cast<Slider*>(child.get())) {
            slider->setMaximum(_most);
            slider->setValue(_count);
        } else if (auto* box = dynamic_cast<EditBox*>(child.get()); box && !box->isEditing()) {
            box->setText(std::to_string(_count));
        }
    }
    _showing = showing;
}

void CountPicker::choose(std::int64_t count, std::int64_t step) {
    if (_showing) return;
    const int before = _count;
    setCount(static_cast<int>(std::clamp<std::int64_t>(count, _least, _most)));
    // After setCount, which clears it, and before the signal, whose listeners may ask for it.
    _step = step;
    if (_count != before) CountChanged(_count);
}

void CountPicker::removeAllEvents() {
    Widget::removeAllEvents();
    CountChanged.disconnectAll();
}

}  // namespace nx
