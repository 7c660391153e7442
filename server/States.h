// Room for what features keep about something, without anybody else knowing of it.
#pragma once

#include <atomic>
#include <memory>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "server/Saved.h"

namespace corvanth {

// An index or a list of rules says `using MadeAnew = void;`: it is no part of a saved world.
template <class T>
concept IsMadeAnew = requires {
    typename T::MadeAnew;
};

// A small number for each type, counted apart for each Family.
template <class Family>
class TypeNumbers {
public:
    template <class T>
    static std::size_t of() {
        static const std::size_t number = _next++;
        return number;
    }

private:
    static inline std::atomic<std::size_t> _next = 0;
};

template <class Owner>
class States {
public:
    // The owner's only T. It is made when first asked for, with the owner if T's constructor takes one.
    template <class T>
    T& state() {
        const std::size_t slot = TypeNumbers<Owner>::template of<T>();
        if (slot >= _slots.size()) _slots.resize(slot + 1);
        if (!_slots[slot].state) make<T>(slot);
        return *static_cast<T*>(_slots[slot].state.get());
    }

    // Those that a saved world holds.
    template <class Function>
    void eachKept(Function function) const {
        for (const Slot& slot : _slots)
            if (slot.state && slot.kept) function(*slot.kept, slot.state.get());
    }

private:
    struct Slot {
        std::shared_ptr<void> state;
        bool isBeingMade = false;
        const std::type_info* kept = nullptr;  // its type, unless it is made anew
    };

    template <class T>
    void make(std::size_t slot) {
        if (_slots[slot].isBeingMade)
            throw std::logic_error(std::string(typeid(T).name()) + " is needed to make itself");
        _slots[slot].isBeingMade = true;
        std::shared_ptr<T> made;
        try {
            if constexpr (std::is_constructible_v<T, Owner&>)
                made = std::make_shared<T>(static_cast<Owner&>(*this));
            else
                made = std::make_shared<T>();
        } catch (...) {
            _slots[slot] = {};
            throw;
        }
        _slots[slot] = {std::move(made)};
        if constexpr (!IsMadeAnew<T> && !IsMadeAnew<Owner>) _slots[slot].kept = &typeid(T);
    }

    std::vector<Slot> _slots;
};

}  // namespace corvanth
