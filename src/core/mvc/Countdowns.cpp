/*
 * Keeps the running countdowns in one vector, with a timer that runs only while there are some.
 * start shows the time left at once and adds an entry; step writes the others' new values each
 * second and drops what has ended or left the screen. Entries hold their widgets weakly, so a
 * countdown never keeps a closed screen alive.
 */
#include "core/mvc/Countdowns.h"

#include <algorithm>

#include "core/GameMode.h"
#include "core/base/ServerClock.h"
#include "core/utils/TimeUtil.h"
#include "platform/ProtectedCall.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

template <class W>
std::weak_ptr<W> weak(W* widget) {
    // The widget must already be held by a shared_ptr, or shared_from_this throws.
    return widget ? std::static_pointer_cast<W>(widget->shared_from_this()) : nullptr;
}

// A widget lies in itself; null lies in nothing.
bool liesIn(const nx::Widget* widget, const nx::Widget& outer) {
    while (widget && widget != &outer) widget = widget->getParentWidget();
    return widget != nullptr;
}

}  // namespace

struct Countdowns::Entry {
    std::weak_ptr<nx::Label> label;
    std::weak_ptr<nx::ProgressBar> bar;
    std::int64_t end;
    Countdown how;

    bool isOnScreen() const {
        // The label decides where there is one; the bar is asked only without it.
        const nx::WidgetRef widget = label.expired() ? nx::WidgetRef(bar.lock()) : label.lock();
        return widget && widget->isRunning();
    }

    void show(std::int64_t now) const {
        const std::int64_t left = std::max<std::int64_t>(end - now, 0);
        if (const auto shown = bar.lock()) {
            const std::int64_t total = std::max<std::int64_t>(how.total, 1);
            shown->setMaximum(static_cast<double>(total));
            // With a total of 60 and 45 left, a filling bar stands at 15 and an emptying one at
            // 45.
            shown->setValue(static_cast<double>(how.barEmpties ? left : total - left));
        }
        if (const auto shown = label.lock())
            shown->setText(how.text ? how.text(left) : TimeUtil::getBuildRemainTime(left));
    }
};

void Countdowns::start(nx::Label* label, nx::ProgressBar* bar, std::int64_t end, Countdown how) {
    if (label) stopWithin(*label);
    if (bar) std::erase_if(_running, [bar](const auto& entry) { return entry->bar.lock().get() == bar; });
    const std::int64_t now = Game->ServerClock.now();
    const auto entry = std::make_shared<Entry>(Entry{weak(label), weak(bar), end, std::move(how)});
    entry->show(now);
    _running.push_back(entry);
    if (_timer.isRunning()) return;
    _shownSecond = now;
    _timer.everyFrame([this] { step(); });
}

// A bar with a living label goes by the label: a panel around the bar alone doesn't stop the pair,
// though naming the bar itself does.
void Countdowns::stopWithin(const nx::Widget& widget) {
    std::erase_if(_running, [&](const auto& entry) {
        return liesIn(entry->label.lock().get(), widget) || entry->bar.lock().get() == &widget ||
               (entry->label.expired() && liesIn(entry->bar.lock().get(), widget));
    });
}

void Countdowns::step() {
    const std::int64_t now = Game->ServerClock.now();
    if (now == _shownSecond) return;
    _shownSecond = now;
    // These go without their onEnd.
    std::erase_if(_running, [](const auto& entry) { return !entry->isOnScreen(); });
    // Whoever hears of an end may start and stop any of them.
    for (const auto& waiting : std::vector<std::weak_ptr<Entry>>(_running.begin(), _running.end())) {
        // _running is the lasting owner, so an entry that an earlier handler stopped is gone here.
        // One started by a handler isn't in this copy and waits for the next second.
        const auto entry = waiting.lock();
        if (!entry) continue;
        // An entry whose show fails is dropped too, but its onEnd is called only if its time is
        // over.
        if (nx::protectedCall([&] { entry->show(now); }) && now < entry->end) continue;
        std::erase(_running, entry);
        if (now >= entry->end && entry->how.onEnd) nx::protectedCall(entry->how.onEnd);
    }
    if (_running.empty()) _timer.stop();
}

}  // namespace corvanth
