// Room for what features keep about something, without anybody else knowing of it.
#pragma once

#include <memory>
#include <type_traits>
#include <typeindex>
#include <unordered_map>

namespace corvanth {

template <class Owner>
class States {
public:
    // The owner's only T. It is made when first asked for, with the owner if T's constructor takes one.
    template <class T>
    T& state() {
        if (const auto found = _states.find(typeid(T)); found != _states.end())
            return *static_cast<T*>(found->second.get());
        std::shared_ptr<T> made;
        if constexpr (std::is_constructible_v<T, Owner&>)
            made = std::make_shared<T>(static_cast<Owner&>(*this));
        else
            made = std::make_shared<T>();
        _states.emplace(typeid(T), made);
        return *made;
    }

private:
    std::unordered_map<std::type_index, std::shared_ptr<void>> _states;
};

}  // namespace corvanth
