// Calls that come back frame after frame, or every so many seconds.
#pragma once

#include <cstddef>
#include <functional>
#include <memory>
#include <vector>

namespace nx {

class Scheduler {
public:
    using Id = unsigned;
    using Callback = std::function<void(float)>;     // gets the time since its last run
    Id schedule(float interval, Callback callback);  // 0: every frame
    // Once, on a later frame than the one that asks, however short the delay.
    Id scheduleOnce(float delay, std::function<void()> callback);
    void unschedule(Id id);  // unknown ids are ignored, also from inside a callback
    void step(float seconds);
    std::size_t size() const { return _entries.size(); }

private:
    struct Entry {
        Id id;
        float interval;
        Callback callback;
        bool once;
        float waited = 0, carried = 0;
        bool ended = false;
    };
    Id add(Entry entry);
    void sweep();

    std::vector<std::unique_ptr<Entry>> _entries;  // by id; callbacks add some while others run
    Id _lastId = 0;
    bool _stepping = false, _ended = false;
};

}  // namespace nx
