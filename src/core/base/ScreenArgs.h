// What a screen is opened with when its name stands in data (a link, a tab) and not in code. It reaches the view's own
// `active` with the types it names, or fails with a message that says so.
#pragma once

#include <any>
#include <stdexcept>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <utility>

namespace corvanth {

class ScreenArgs {
public:
    ScreenArgs() = default;
    // Texts go as std::string; everything else as the type it has.
    template <class... Args>
    requires(sizeof...(Args) > 0 &&
             (!std::is_same_v<std::remove_cvref_t<Args>, ScreenArgs> && ...)) explicit ScreenArgs(Args&&... args)
        : _values(std::tuple<Kept<Args>...>(std::forward<Args>(args)...)) {}

    bool empty() const { return !_values.has_value(); }

    template <class View>
    void activate(View& view, std::string_view name) const {
        if constexpr (requires { view.active(); }) {
            if (empty()) return view.active();
        }
        call(view, &View::active, name);
    }

private:
    template <class T>
    using Kept = std::conditional_t<std::is_convertible_v<T, std::string_view>, std::string, std::decay_t<T>>;

    template <class View, class Owner, class... Args>
    void call(View& view, void (Owner::*active)(Args...), std::string_view name) const {
        if constexpr (sizeof...(Args) == 0) {
            (view.*active)();  // a page may leave its frame's data aside
        } else if (const auto* values = std::any_cast<std::tuple<Kept<Args>...>>(&_values)) {
            std::apply([&](const auto&... value) { (view.*active)(value...); }, *values);
        } else if constexpr ((std::is_default_constructible_v<Kept<Args>> && ...)) {
            if (!empty()) fail(name);
            (view.*active)(Kept<Args>{}...);
        } else {
            fail(name);
        }
    }

    [[noreturn]] static void fail(std::string_view name) {
        throw std::logic_error(std::string(name) + " was opened with other arguments than its active() takes");
    }

    std::any _values;
};

}  // namespace corvanth
