#include "core/base/EventDispatcher.h"

#include <algorithm>
#include <unordered_map>

#include "platform/ProtectedCall.h"

namespace corvanth {
namespace detail {

class ListenerTable {
public:
    bool add(const EventKey& event, const Listener& listener) {
        auto& listeners = _lists[&event].listeners;
        if (std::ranges::any_of(listeners, [&](const Listener& l) { return l.sameAs(listener); })) return false;
        listeners.push_back(listener);
        return true;
    }

    template <class Which>
    void removeIf(const EventKey& event, Which which) {
        auto found = _lists.find(&event);
        if (found == _lists.end()) return;
        removeFrom(found->second, which);
    }

    void removeAll() {
        for (auto& [event, list] : _lists) removeFrom(list, [](const Listener&) { return true; });
    }

    bool has(const EventKey& event, const Listener& listener) const {
        auto found = _lists.find(&event);
        return found != _lists.end() &&
               std::ranges::any_of(found->second.listeners, [&](const Listener& l) { return l.sameAs(listener); });
    }

    void dispatch(const EventKey& event, const void* data) {
        auto found = _lists.find(&event);
        if (found == _lists.end()) return;
        List& list = found->second;
        ++list.depth;
        // Those added meanwhile wait for the next time. The copy outlives a list that grows under the call.
        for (std::size_t i = 0, count = list.listeners.size(); i < count; ++i) {
            const Listener listener = list.listeners[i];
            if (listener.call) nx::protectedCall(listener.call, listener, data);
        }
        if (--list.depth == 0 && list.hasGaps) {
            std::erase_if(list.listeners, [](const Listener& l) { return !l.call; });
            list.hasGaps = false;
        }
    }

private:
    struct List {
        std::vector<Listener> listeners;
        int depth = 0;  // dispatches walking the list right now
        bool hasGaps = false;
    };

    template <class Which>
    static void removeFrom(List& list, Which which) {
        if (list.depth == 0) {
            std::erase_if(list.listeners, which);
            return;
        }
        for (Listener& listener : list.listeners) {
            if (!which(listener)) continue;
            listener = {};
            list.hasGaps = true;
        }
    }

    std::unordered_map<const EventKey*, List> _lists;
};

}  // namespace detail

void EventDispatcher::add(const EventKey& event, const detail::Listener& listener, EventListener& owner) {
    if (!_table) _table = std::make_shared<detail::ListenerTable>();
    if (_table->add(event, listener)) owner._subscriptions.push_back({_table, &event, listener.owner});
}

void EventDispatcher::remove(const EventKey& event, const detail::Listener& listener, EventListener& owner) {
    if (!_table || !_table->has(event, listener)) return;
    _table->removeIf(event, [&](const detail::Listener& l) { return l.sameAs(listener); });
    auto& kept = owner._subscriptions;
    auto found = std::ranges::find_if(kept, [&](const auto& subscription) {
        return subscription.event == &event && subscription.table.lock() == _table;
    });
    if (found != kept.end()) kept.erase(found);
}

bool EventDispatcher::has(const EventKey& event, const detail::Listener& listener) const {
    return _table && _table->has(event, listener);
}

void EventDispatcher::removeAllEventListener() {
    if (_table) _table->removeAll();
}

void EventDispatcher::dispatch(const EventKey& event, const void* data) const {
    if (auto table = _table) table->dispatch(event, data);
}

void EventListener::endSubscriptions(const detail::ListenerTable* of) {
    std::erase_if(_subscriptions, [of](const Subscription& subscription) {
        auto table = subscription.table.lock();
        if (table && of && table.get() != of) return false;
        if (table) {
            table->removeIf(*subscription.event,
                            [&](const detail::Listener& l) { return l.owner == subscription.owner; });
        }
        return true;
    });
}

void EventListener::removeAllGlobalEventHandler() {
    if (auto* table = eventBus()._table.get()) endSubscriptions(table);
}

void EventListener::stopListening() { endSubscriptions(nullptr); }

}  // namespace corvanth
