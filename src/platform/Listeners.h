// Callbacks that end with a handle: whoever drops it is not called again.
#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "platform/ProtectedCall.h"

namespace nx {

template <class... Args>
class Listeners {
public:
    using Callback = std::function<void(Args...)>;

    std::shared_ptr<void> add(Callback callback) {
        auto entry = std::make_shared<Callback>(std::move(callback));
        _entries.push_back(entry);
        return entry;
    }
    // Those added meanwhile wait for the next time.
    void operator()(Args... args) {
        const std::size_t count = _entries.size();
        ++_running;
        for (std::size_t i = 0; i < count; ++i)
            if (auto callback = _entries[i].lock()) protectedCall(*callback, args...);
        if (--_running == 0) std::erase_if(_entries, [](const auto& entry) { return entry.expired(); });
    }

private:
    std::vector<std::weak_ptr<Callback>> _entries;
    int _running = 0;
};

}  // namespace nx
