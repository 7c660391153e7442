// Turns messages into bytes, back, and into text for the log. Every message of the catalogue can be used here; the
// work is compiled once, in the .cpp of the message's module.
#pragma once

#include <cstddef>
#include <stdexcept>
#include <string>
#include <string_view>

namespace corvanth {

// A message that can't be sent as it is, or bytes that are no such message. Names the message and the field.
struct CodecError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

inline constexpr std::size_t MAX_TEXT_BYTES = 0xffff;
inline constexpr std::size_t MAX_LIST_ITEMS = 0xffff;

// Appends the message to `out`; on an error `out` is as it was.
template <class M>
void encode(const M& message, std::string& out);

// Overwrites every field of `message`. On an error its fields hold anything.
template <class M>
void decode(std::string_view bytes, M& message);

// "CS_BUILD_OPERATION {id=3 operation_type=1 ...}", with login secrets left out.
template <class M>
std::string toText(const M& message);

}  // namespace corvanth
