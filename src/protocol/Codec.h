// Turns messages into bytes, back, and into text for the log.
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

namespace wire {

class Input;
class Output;
struct Schema;

struct MessageCodec {
    const Schema& schema;
    char* (*write)(const void* message, char* at, Output& out);
    const char* (*read)(void* message, const char* at, Input& in);
};

// Every message of the catalogue has one; it is compiled in the .cpp of the message's module.
template <class M>
const MessageCodec& codecOf();

void encode(const MessageCodec& codec, const void* message, std::string& out);
void decode(const MessageCodec& codec, std::string_view bytes, void* message);
std::string toText(const Schema& schema, std::string_view bytes);

}  // namespace wire

// Appends the message to `out`; on an error `out` is as it was.
template <class M>
void encode(const M& message, std::string& out) {
    wire::encode(wire::codecOf<M>(), &message, out);
}

// Overwrites every field of `message`. On an error its fields hold anything.
template <class M>
void decode(std::string_view bytes, M& message) {
    wire::decode(wire::codecOf<M>(), bytes, &message);
}

// "CS_BUILD_OPERATION {id=3 operation_type=1 ...}", with login secrets left out.
template <class M>
std::string toText(const M& message) {
    std::string bytes;
    encode(message, bytes);
    return wire::toText(wire::codecOf<M>().schema, bytes);
}

}  // namespace corvanth
