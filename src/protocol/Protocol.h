// What messages are made of: their numbers and the kinds of value that a field can hold.
//
// A message is a plain struct; its fields travel in the order in which they are declared. Results named `res` are
// 1 for success and 2 for failure unless the field says otherwise. Times are seconds of server time.
#pragma once

#include <charconv>
#include <compare>
#include <concepts>
#include <cstdint>
#include <functional>
#include <limits>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>

namespace corvanth {

enum class PacketID : std::uint16_t {};
enum Result { SUCCESS = 1, FAILURE = 2 };  // the `res` of most replies

// What a request does to the player's purse and goods. Its struct says so with a KIND or, when that depends on its
// fields, a kind(); without either it PAYS.
enum class RequestKind : std::uint8_t {
    PAYS,     // takes something. One at a time: the next price may depend on it.
    REPEATS,  // takes little, and is meant to be sent again and again
    CLAIMS,   // only gives; several may be on their way, but none twice
    ASKS,     // changes nothing, but the game goes on with the answer
    FREE      // asks, says or sets
};

template <class V>
concept WholeNumber = std::integral<V> ||(std::is_enum_v<V>&& std::is_convertible_v<V, std::int64_t>);

// A whole number that travels as a T. It reads as an int. It keeps whatever the game puts in, so that encoding can
// refuse a value that doesn't fit by the name of its field, where a plain int8_t would have cut it silently.
template <class T>
class FieldInt {
public:
    using Wire = T;

    constexpr FieldInt() = default;
    template <WholeNumber V>
    constexpr FieldInt(V value) : _value(widen(value)) {}
    template <class U>
    constexpr FieldInt(FieldInt<U> other) : _value(other.value()) {}

    constexpr operator std::int32_t() const {
        if (_value != static_cast<std::int32_t>(_value))
            throw std::range_error("a message field holds no 32-bit number");
        return static_cast<std::int32_t>(_value);
    }
    constexpr std::int64_t value() const { return _value; }
    constexpr bool fits() const { return _value == static_cast<T>(_value); }

private:
    template <class V>
    static constexpr std::int64_t widen(V value) {
        if constexpr (std::is_unsigned_v<V> && sizeof(V) == sizeof(std::int64_t)) {
            constexpr auto MOST = std::numeric_limits<std::int64_t>::max();
            if (value > static_cast<std::uint64_t>(MOST)) return MOST;
        }
        return static_cast<std::int64_t>(value);
    }

    std::int64_t _value = 0;
};

using int8 = FieldInt<std::int8_t>;
using int16 = FieldInt<std::int16_t>;
using int32 = FieldInt<std::int32_t>;

// The id of a player, account, alliance or march; a few 64-bit amounts use it too. Zero means none. People, links and
// web services see it as decimal text.
struct Id64 {
    std::int64_t value = 0;

    static std::optional<Id64> parse(std::string_view text) {
        Id64 id;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), id.value);
        if (error != std::errc{} || end != text.data() + text.size()) return std::nullopt;
        return id;
    }
    std::string text() const { return std::to_string(value); }
    explicit constexpr operator bool() const { return value != 0; }
    constexpr auto operator<=>(const Id64&) const = default;
};

}  // namespace corvanth

template <>
struct std::hash<corvanth::Id64> {
    std::size_t operator()(corvanth::Id64 id) const noexcept { return std::hash<std::int64_t>{}(id.value); }
};
