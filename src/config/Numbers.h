// Sums with numbers that a server or a table gives. Whatever they are, there is a result.
#pragma once

#include <algorithm>
#include <cmath>
#include <concepts>
#include <cstdint>
#include <type_traits>

namespace corvanth {

// Of whole numbers; 0 when there is nothing to divide by.
template <std::integral A, std::integral B>
constexpr std::common_type_t<A, B> quotient(A dividend, B divisor) {
    using T = std::common_type_t<A, B>;
    if (divisor == 0) return 0;
    // The lowest number has no opposite, and the processor stops at that.
    if (std::is_signed_v<T> && divisor == static_cast<B>(-1))
        return static_cast<T>(0 - static_cast<std::make_unsigned_t<T>>(dividend));
    return static_cast<T>(dividend) / static_cast<T>(divisor);
}

// The nearest number from `least` to `most`; `least` when the two have crossed.
template <class T>
constexpr T within(std::type_identity_t<T> value, T least, std::type_identity_t<T> most) {
    return std::max(least, std::min(value, most));
}

// To whole numbers, though 5700 * 1.1 is a little more than 6270 to a double.
inline constexpr double ROUNDING_SLACK = 1e-6;
inline std::int64_t roundUp(double number) { return static_cast<std::int64_t>(std::ceil(number - ROUNDING_SLACK)); }
inline std::int64_t roundDown(double number) { return static_cast<std::int64_t>(std::floor(number + ROUNDING_SLACK)); }

}  // namespace corvanth
