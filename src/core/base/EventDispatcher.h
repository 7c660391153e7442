// Typed events: who fires one, who listens, and how a subscription ends with its listener.
#pragma once

#include <concepts>
#include <cstddef>
#include <cstring>
#include <memory>
#include <type_traits>
#include <vector>

namespace corvanth {

// An event is its name: two events are the same when they are the same constant.
class EventKey {
public:
    constexpr explicit EventKey(const char* text) : name(text) {}
    EventKey(const EventKey&) = delete;
    EventKey& operator=(const EventKey&) = delete;
    const char* const name;
};

// Carries one value of Data to every listener, or nothing.
template <class Data = void>
class EventName : public EventKey {
public:
    using EventKey::EventKey;
};

class EventDispatcher;

namespace detail {

class ListenerTable;

// One listener: an object and one of its methods, without their types.
struct Listener {
    using Call = void (*)(const Listener&, const void* data);
    void* owner = nullptr;
    std::byte method[2 * sizeof(void*)]{};
    Call call = nullptr;  // none: removed while its event was being told

    bool sameAs(const Listener& other) const {
        return owner == other.owner && call == other.call && !std::memcmp(method, other.method, sizeof method);
    }
};

template <class Data, class Owner, class Method>
Listener makeListener(Owner* owner, Method method) {
    static_assert(sizeof method <= sizeof Listener::method);
    Listener listener;
    listener.owner = owner;
    std::memcpy(listener.method, &method, sizeof method);
    listener.call = [](const Listener& self, [[maybe_unused]] const void* data) {
        Method method;
        std::memcpy(&method, self.method, sizeof method);
        Owner& owner = *static_cast<Owner*>(self.owner);
        if constexpr (std::invocable<Method, Owner&>) {
            (owner.*method)();
        } else {
            static_assert(!std::is_void_v<Data>, "this event carries nothing: the method takes no argument");
            (owner.*method)(*static_cast<const Data*>(data));
        }
    };
    return listener;
}

}  // namespace detail

// Base of everything that listens. Its subscriptions end with it.
class EventListener {
public:
    EventListener() = default;
    EventListener(const EventListener&) = delete;
    EventListener& operator=(const EventListener&) = delete;

protected:
    ~EventListener() { stopListening(); }

    // The events of the whole game, see core/events:
    //     addGlobalEventHandler(Event::UPDATE_COIN, &MainUIMoneyBarView::onCoinChange);
    // The method takes what the event carries, or nothing.
    template <class Data, class Owner, class... Args>
    void addGlobalEventHandler(const EventName<Data>& event, void (Owner::*method)(Args...));
    template <class Data, class Owner, class... Args>
    void removeGlobalEventHandler(const EventName<Data>& event, void (Owner::*method)(Args...));
    void removeAllGlobalEventHandler();
    void stopListening();  // to anybody

private:
    friend class EventDispatcher;
    struct Subscription {
        std::weak_ptr<detail::ListenerTable> table;
        const EventKey* event;
        void* owner;
    };
    void endSubscriptions(const detail::ListenerTable* of);

    std::vector<Subscription> _subscriptions;
};

// Fires events to those who listen to this one object: the whole game's bus, a model, a march.
// Listeners may add and remove listeners, fire further events and destroy anything, the dispatcher included. One that
// fails is reported and the others still hear. Telling an event allocates nothing.
class EventDispatcher {
public:
    EventDispatcher() = default;
    EventDispatcher(const EventDispatcher&) {}  // a copied record has no listeners yet
    EventDispatcher& operator=(const EventDispatcher&) { return *this; }

    // The same method of the same object counts once.
    template <class Data, class Owner, class... Args>
    void addEventListener(const EventName<Data>& event, void (Owner::*method)(Args...),
                          std::type_identity_t<Owner>* owner) {
        static_assert(std::derived_from<Owner, EventListener>, "a listener derives from EventListener");
        add(event, detail::makeListener<Data>(owner, method), *owner);
    }
    template <class Data, class Owner, class... Args>
    void removeEventListener(const EventName<Data>& event, void (Owner::*method)(Args...),
                             std::type_identity_t<Owner>* owner) {
        remove(event, detail::makeListener<Data>(owner, method), *owner);
    }
    template <class Data, class Owner, class... Args>
    bool hasEventListener(const EventName<Data>& event, void (Owner::*method)(Args...),
                          std::type_identity_t<Owner>* owner) const {
        return has(event, detail::makeListener<Data>(owner, method));
    }
    void removeAllEventListener();
    void swapListeners(EventDispatcher& other) { _table.swap(other._table); }

    void dispatchEvent(const EventName<void>& event) const { dispatch(event, nullptr); }
    template <class Data>
    void dispatchEvent(const EventName<Data>& event, const std::type_identity_t<Data>& data) const {
        dispatch(event, &data);
    }

private:
    friend class EventListener;
    void add(const EventKey& event, const detail::Listener& listener, EventListener& owner);
    void remove(const EventKey& event, const detail::Listener& listener, EventListener& owner);
    bool has(const EventKey& event, const detail::Listener& listener) const;
    void dispatch(const EventKey& event, const void* data) const;

    std::shared_ptr<detail::ListenerTable> _table;  // made with the first listener: most records never have one
};

EventDispatcher& eventBus();  // of the running game

template <class Data, class Owner, class... Args>
void EventListener::addGlobalEventHandler(const EventName<Data>& event, void (Owner::*method)(Args...)) {
    eventBus().addEventListener(event, method, static_cast<Owner*>(this));
}

template <class Data, class Owner, class... Args>
void EventListener::removeGlobalEventHandler(const EventName<Data>& event, void (Owner::*method)(Args...)) {
    eventBus().removeEventListener(event, method, static_cast<Owner*>(this));
}

inline void fireGlobalEvent(const EventName<void>& event) { eventBus().dispatchEvent(event); }
template <class Data>
void fireGlobalEvent(const EventName<Data>& event, const std::type_identity_t<Data>& data) {
    eventBus().dispatchEvent(event, data);
}

}  // namespace corvanth
