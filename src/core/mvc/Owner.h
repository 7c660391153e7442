// Whom a late call belongs to: one opening of a screen or, if none is named, the game.
#pragma once

#include <functional>
#include <memory>

namespace corvanth {

class Owner {
public:
    Owner() = default;
    explicit Owner(const std::shared_ptr<void>& life) : _life(life), _isNamed(true) {}

    bool isGone() const { return _isNamed && _life.expired(); }

    // The same call, which does nothing once the owner is gone.
    template <class Call>
    auto guard(Call call) const {
        return [owner = *this, call = std::move(call)](auto&&... args) {
            if (!owner.isGone()) call(std::forward<decltype(args)>(args)...);
        };
    }

private:
    std::weak_ptr<void> _life;
    bool _isNamed = false;
};

}  // namespace corvanth
