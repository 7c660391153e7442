// What runs later: a function that takes the seconds of the frame, or nothing.
#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <utility>

namespace corvanth {

class TimerCall {
public:
    template <class Function>
    requires std::invocable<Function&, float> || std::invocable<Function&> TimerCall(Function function) {
        if constexpr (std::invocable<Function&, float>) {
            _call = std::move(function);
        } else {
            _call = [function = std::move(function)](float) mutable { function(); };
        }
    }
    void operator()(float seconds) const { _call(seconds); }
    operator const std::function<void(float)>&() const { return _call; }

private:
    std::function<void(float)> _call;
};

// For everything that may come back late: does nothing once its owner is gone.
//     loadPicture(path, whileAlive(shared_from_this(), [this](Picture p) { show(p); }));
template <class Owner, class Function>
auto whileAlive(const std::shared_ptr<Owner>& owner, Function function) {
    return [ weak = std::weak_ptr<Owner>(owner), function = std::move(function) ]<class... Args>(
        Args && ... args) mutable requires std::invocable<Function&, Args...> {
        if (auto alive = weak.lock()) function(std::forward<Args>(args)...);
    };
}

}  // namespace corvanth
