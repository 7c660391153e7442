#include "platform/scene/Scheduler.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <stdexcept>

#include "platform/ProtectedCall.h"

namespace nx {

Scheduler::Id Scheduler::schedule(float interval, Callback callback) {
    return add({0, std::max(interval, 0.f), std::move(callback), false});
}

Scheduler::Id Scheduler::scheduleOnce(float delay, std::function<void()> callback) {
    return add({0, std::max(delay, 0.f), [call = std::move(callback)](float) { call(); }, true});
}

Scheduler::Id Scheduler::add(Entry entry) {
    entry.id = ++_lastId;
    _entries.push_back(std::make_unique<Entry>(std::move(entry)));
    return _lastId;
}

void Scheduler::unschedule(Id id) {
    auto at = std::lower_bound(_entries.begin(), _entries.end(), id, [](const auto& e, Id i) { return e->id < i; });
    if (at == _entries.end() || (*at)->id != id) return;
    (*at)->ended = _ended = true;
    if (!_stepping) sweep();
}

void Scheduler::step(float seconds) {
    if (_stepping) throw std::logic_error("a frame cannot run inside another");
    _stepping = true;
    const std::size_t count = _entries.size();  // what is added meanwhile waits for the next frame
    for (std::size_t i = 0; i < count; ++i) {
        Entry& entry = *_entries[i];
        if (entry.ended) continue;
        entry.waited += seconds;
        if (entry.waited < entry.interval) continue;
        const float sinceLast = entry.waited - entry.carried;
        if (entry.once) entry.ended = _ended = true;
        // The rest counts towards the next run; after a long frame one run stands for all that were missed.
        entry.waited = entry.carried = entry.interval > 0 ? std::fmod(entry.waited, entry.interval) : 0;
        protectedCall(entry.callback, sinceLast);
    }
    _stepping = false;
    if (_ended) sweep();
}

void Scheduler::sweep() {
    _ended = false;
    // Callbacks may own objects that unschedule others as they go, so they go last.
    std::vector<std::unique_ptr<Entry>> ended;
    auto live = std::stable_partition(_entries.begin(), _entries.end(), [](const auto& e) { return !e->ended; });
    std::move(live, _entries.end(), std::back_inserter(ended));
    _entries.erase(live, _entries.end());
}

}  // namespace nx
