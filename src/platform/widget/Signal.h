// Typed events of widgets. A listener may connect, disconnect or destroy anything, the sender included.
#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "platform/ProtectedCall.h"

namespace nx {

// Ends one subscription; copies end the same one. Dropping it does not.
class Connection {
public:
    Connection() = default;
    explicit Connection(std::weak_ptr<bool> live) : _live(std::move(live)) {}
    void disconnect() {
        if (auto live = _live.lock()) *live = false;
    }
    bool connected() const {
        auto live = _live.lock();
        return live && *live;
    }

private:
    std::weak_ptr<bool> _live;
};

template <class... Args>
class Signal {
public:
    using Handler = std::function<void(Args...)>;

    Connection connect(Handler handler) {
        if (!_list) _list = std::make_shared<List>();
        if (_list->running == 0) std::erase_if(_list->slots, [](const Slot& slot) { return !slot->live; });
        auto slot = std::make_shared<Entry>(Entry{std::move(handler), true});
        _list->slots.push_back(slot);
        return Connection(std::shared_ptr<bool>(slot, &slot->live));
    }
    // Takes the place of the handler that was bound before; those that were connected stay.
    Connection bind(Handler handler) {
        _bound.disconnect();
        return _bound = connect(std::move(handler));
    }
    void disconnectAll() {
        if (!_list) return;
        for (auto& slot : _list->slots) slot->live = false;
        _list.reset();
    }
    bool connected() const {
        return _list && std::any_of(_list->slots.begin(), _list->slots.end(), [](const Slot& s) { return s->live; });
    }
    void operator()(Args... args) const {
        if (!_list) return;
        auto list = _list;                             // a listener may destroy the sender
        const std::size_t count = list->slots.size();  // listeners added meanwhile wait for the next time
        ++list->running;
        for (std::size_t i = 0; i < count; ++i) {
            auto slot = list->slots[i];
            if (!slot->live) continue;
            protectedCall(slot->handler, args...);  // one failing listener does not silence the others
        }
        --list->running;
    }

private:
    struct Entry {
        Handler handler;
        bool live;
    };
    using Slot = std::shared_ptr<Entry>;
    struct List {
        std::vector<Slot> slots;
        int running = 0;
    };
    std::shared_ptr<List> _list;
    Connection _bound;
};

}  // namespace nx
