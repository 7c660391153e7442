// The codec itself, made for each message from the fields of its struct. Only the .cpp files of the protocol modules
// include this; everybody else includes Codec.h.
//
// On the wire a record is a head and then its fields in order. The head has two bits for each field: how many bytes the
// field's number takes (0, 1, 2 or 4; an Id64 takes 0, 4, 6 or 8), lowest byte first. The number is the value itself,
// or the length of a text, whose bytes follow it, or the count of a list, whose items follow it. Records in a list, or
// in a field of their own, are written like the outer one; other items come in groups of four, each with a head of a
// byte.
#pragma once

#include <algorithm>
#include <array>
#include <bit>
#include <boost/pfr.hpp>
#include <cstring>
#include <limits>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "protocol/Catalogue.h"
#include "protocol/Codec.h"
#include "protocol/Names.h"
#include "protocol/Schema.h"

namespace corvanth::wire {

static_assert(std::endian::native == std::endian::little);

template <class T>
inline constexpr bool IS_INT = false;
template <class T>
inline constexpr bool IS_INT<FieldInt<T>> = true;
template <class T>
inline constexpr bool IS_ID = std::is_same_v<T, Id64>;
template <class T>
inline constexpr bool IS_TEXT = std::is_same_v<T, std::string>;
template <class T>
inline constexpr bool IS_LIST = false;
template <class T>
inline constexpr bool IS_LIST<std::vector<T>> = true;
template <class T>
inline constexpr bool IS_RECORD = std::is_aggregate_v<T> && !std::is_array_v<T> && !IS_ID<T>;

template <class T>
struct Unlisted {
    using Type = T;
};
template <class T>
struct Unlisted<std::vector<T>> {
    using Type = T;
};

template <class R>
struct Reflection;

template <class T>
constexpr Kind kindOf() {
    static_assert(IS_INT<T> || IS_ID<T> || IS_TEXT<T> || IS_RECORD<T>,
                  "a field is an int8, int16, int32, Id64, std::string or record, or a std::vector of one of them");
    if constexpr (IS_INT<T>)
        return sizeof(typename T::Wire) == 1 ? Kind::INT8 : sizeof(typename T::Wire) == 2 ? Kind::INT16 : Kind::INT32;
    return IS_ID<T> ? Kind::ID : IS_TEXT<T> ? Kind::TEXT : Kind::RECORD;
}

template <class T>
constexpr Field fieldOf(std::string_view owner, std::string_view name) {
    using Item = typename Unlisted<T>::Type;
    Field field{owner, name, kindOf<Item>(), IS_LIST<T>, nullptr};
    if constexpr (IS_RECORD<Item>) field.record = &Reflection<Item>::SCHEMA;
    return field;
}

template <class R, std::size_t... I>
constexpr std::array<Field, sizeof...(I)> fieldsOf(std::index_sequence<I...>) {
    return {fieldOf<boost::pfr::tuple_element_t<I, R>>(typeName<R>(),
                                                       memberName<Address{&boost::pfr::get<I>(SAMPLE<R>)}>())...};
}

template <class R>
struct Reflection {
    static constexpr std::size_t COUNT = boost::pfr::tuple_size_v<R>;
    static_assert(COUNT <= 32, "the head of a record has room for 32 fields: put some into a record of their own");
    static constexpr auto FIELDS = fieldsOf<R>(std::make_index_sequence<COUNT>());
    static constexpr Schema SCHEMA{typeName<R>(), FIELDS};
    static constexpr std::size_t HEAD_BYTES = (COUNT + 3) / 4;
};

// Calls f(value of the field, index) for each field.
template <class R, class F>
[[gnu::always_inline]] inline void eachField(R& record, F&& f) {
    if constexpr (Reflection<std::remove_const_t<R>>::COUNT > 0) boost::pfr::for_each_field(record, std::forward<F>(f));
}

[[noreturn]] void refuse(const Field& field, std::string_view reason);
[[noreturn]] void refuse(const Field& field, std::int64_t value, std::size_t bytes);

// How many bytes the two bits of the head stand for.
constexpr std::uint8_t INT_BYTES[] = {0, 1, 2, 4};
constexpr std::uint8_t ID_BYTES[] = {0, 4, 6, 8};

// The head and all numbers of the biggest record.
constexpr std::size_t MAX_NUMBER_BYTES = 33 * sizeof(std::uint64_t);

// In what follows the place in the bytes is handed from call to call and not kept in an object: a byte written could
// change any object, so the compiler would store the place and load it again for each field.

struct Written {
    char* at;
    std::uint64_t size;  // for the head
};

// The growing end of a text. Whoever writes asks for room first.
class Output {
public:
    explicit Output(std::string& text) : _text(text), _end(text.data() + text.size()) {}

    char* reserve(char* at, std::size_t bytes) {
        return static_cast<std::size_t>(_end - at) >= bytes ? at : grow(at, bytes);
    }
    std::ptrdiff_t offset(const char* at) const { return at - _text.data(); }
    char* place(std::ptrdiff_t offset) { return _text.data() + offset; }

private:
    char* grow(char* at, std::size_t bytes);

    std::string& _text;
    char* _end;
};

template <class U>
[[gnu::always_inline]] inline Written writeNumber(U number, char* at) {
    std::memcpy(at, &number, sizeof number);
    unsigned size = number != 0;
    if constexpr (sizeof(U) > 1) size += number > 0xff;
    if constexpr (sizeof(U) > 2) size += number > 0xffff;
    return {at + INT_BYTES[size], size};
}

template <class T>
[[gnu::always_inline]] inline Written writeInt(const FieldInt<T>& value, const Field& field, char* at) {
    if (!value.fits()) [[unlikely]]
        refuse(field, value.value(), sizeof(T));
    return writeNumber(static_cast<std::make_unsigned_t<T>>(value.value()), at);
}

[[gnu::always_inline]] inline Written writeId(Id64 id, char* at) {
    const auto number = static_cast<std::uint64_t>(id.value);
    std::memcpy(at, &number, sizeof number);
    const unsigned size = (number != 0) + (number >> 32 != 0) + (number >> 48 != 0);
    return {at + ID_BYTES[size], size};
}

// After these two there is again room for the numbers of a record.
Written writeText(const std::string& text, const Field& field, char* at, Output& out);
template <class T>
Written writeList(const std::vector<T>& list, const Field& field, char* at, Output& out);

// Expects room for the numbers of a record.
template <class R>
char* writeRecord(const R& record, char* at, Output& out);

template <class T>
[[gnu::always_inline]] inline Written write(const T& value, const Field& field, char* at, Output& out) {
    if constexpr (IS_INT<T>) {
        return writeInt(value, field, at);
    } else if constexpr (IS_ID<T>) {
        return writeId(value, at);
    } else if constexpr (IS_TEXT<T>) {
        return writeText(value, field, at, out);
    } else if constexpr (IS_LIST<T>) {
        return writeList(value, field, at, out);
    } else {
        at = writeRecord(value, out.reserve(at, MAX_NUMBER_BYTES), out);
        return {out.reserve(at, MAX_NUMBER_BYTES), 0};
    }
}

template <class T>
Written writeList(const std::vector<T>& list, const Field& field, char* at, Output& out) {
    if (list.size() > MAX_LIST_ITEMS) refuse(field, "the list is too long");
    const Written count = writeNumber(static_cast<std::uint32_t>(list.size()), at);
    at = out.reserve(count.at, MAX_NUMBER_BYTES);
    if constexpr (IS_RECORD<T>) {
        for (const T& item : list) at = out.reserve(writeRecord(item, at, out), MAX_NUMBER_BYTES);
    } else {
        for (std::size_t first = 0; first < list.size(); first += 4) {
            const std::ptrdiff_t head = out.offset(at++);
            std::uint64_t sizes = 0;
            for (std::size_t i = first; i < std::min(first + 4, list.size()); ++i) {
                const Written item = write(list[i], field, at, out);
                at = item.at;
                sizes |= item.size << (2 * (i - first));
            }
            *out.place(head) = static_cast<char>(sizes);
            at = out.reserve(at, MAX_NUMBER_BYTES);
        }
    }
    return {at, count.size};
}

template <class R>
char* writeRecord(const R& record, char* at, Output& out) {
    const std::ptrdiff_t head = out.offset(at);
    at += Reflection<R>::HEAD_BYTES;
    std::uint64_t sizes = 0;
    eachField(
        record, [&](const auto& value, auto index) __attribute__((always_inline)) {
            const Written field = write(value, Reflection<R>::FIELDS[index], at, out);
            at = field.at;
            sizes |= field.size << (2 * index);
        });
    std::memcpy(out.place(head), &sizes, Reflection<R>::HEAD_BYTES);
    return at;
}

// The bytes to read. Zeros follow them, enough for the numbers of a record, so that only what comes after the numbers
// has to look whether the end was passed.
class Input {
public:
    explicit Input(const char* end) : _end(end) {}

    void expect(const char* at, std::size_t bytes, const Field& field) const {
        if (at > _end || static_cast<std::size_t>(_end - at) < bytes) [[unlikely]]
            refuse(field, "the message ends too early");
    }
    // Counts what lists take in memory. Few bytes can ask for a lot.
    void take(std::size_t memory, const Field& field) {
        if (memory > _memory) refuse(field, "the list is too long");
        _memory -= memory;
    }

private:
    const char* _end;
    std::size_t _memory = 64 << 20;
};

[[gnu::always_inline]] inline std::uint32_t readNumber(unsigned size, const char*& at) {
    constexpr std::uint32_t MASKS[] = {0, 0xff, 0xffff, 0xffffffff};
    std::uint32_t number;
    std::memcpy(&number, at, sizeof number);
    at += INT_BYTES[size];
    return number & MASKS[size];
}

template <class T>
[[gnu::always_inline]] inline void readInt(FieldInt<T>& value, unsigned size, const Field& field, const char*& at) {
    const std::uint32_t number = readNumber(size, at);
    if (number > std::numeric_limits<std::make_unsigned_t<T>>::max()) [[unlikely]]
        refuse(field, number, sizeof(T));
    value = static_cast<T>(number);
}

[[gnu::always_inline]] inline void readId(Id64& id, unsigned size, const char*& at) {
    constexpr std::uint64_t MASKS[] = {0, 0xffffffff, 0xffffffffffff, 0xffffffffffffffff};
    std::uint64_t number;
    std::memcpy(&number, at, sizeof number);
    at += ID_BYTES[size];
    id.value = static_cast<std::int64_t>(number & MASKS[size]);
}

void readText(std::string& text, unsigned size, const Field& field, const char*& at, Input& in);
template <class T>
void readList(std::vector<T>& list, unsigned size, const Field& field, const char*& at, Input& in);
template <class R>
const char* readRecord(R& record, const char* at, Input& in);

template <class T>
[[gnu::always_inline]] inline void read(T& value, unsigned size, const Field& field, const char*& at, Input& in) {
    if constexpr (IS_INT<T>) {
        readInt(value, size, field, at);
    } else if constexpr (IS_ID<T>) {
        readId(value, size, at);
    } else if constexpr (IS_TEXT<T>) {
        readText(value, size, field, at, in);
    } else if constexpr (IS_LIST<T>) {
        readList(value, size, field, at, in);
    } else {
        in.expect(at, 0, field);
        at = readRecord(value, at, in);
    }
}

template <class T>
void readList(std::vector<T>& list, unsigned size, const Field& field, const char*& at, Input& in) {
    const std::size_t count = readNumber(size, at);
    if (count > MAX_LIST_ITEMS) refuse(field, "the list is too long");
    in.take(count * sizeof(T), field);
    if constexpr (IS_RECORD<T>) {
        in.expect(at, count * Reflection<T>::HEAD_BYTES, field);
        list.resize(count);
        for (T& item : list) at = readRecord(item, at, in);
    } else {
        in.expect(at, (count + 3) / 4, field);
        list.resize(count);
        unsigned sizes = 0;
        for (std::size_t i = 0; i < count; ++i, sizes >>= 2) {
            if (i % 4 == 0) {
                in.expect(at, 1, field);
                sizes = static_cast<unsigned char>(*at++);
            }
            read(list[i], sizes & 3, field, at, in);
        }
        in.expect(at, 0, field);
    }
}

template <class R>
const char* readRecord(R& record, const char* at, Input& in) {
    if constexpr (Reflection<R>::COUNT > 0) {
        std::uint64_t sizes = 0;
        std::memcpy(&sizes, at, Reflection<R>::HEAD_BYTES);
        at += Reflection<R>::HEAD_BYTES;
        eachField(
            record, [&](auto& value, auto index) __attribute__((always_inline)) {
                read(value, static_cast<unsigned>(sizes >> (2 * index)) & 3, Reflection<R>::FIELDS[index], at, in);
            });
        in.expect(at, 0, Reflection<R>::FIELDS.back());
    }
    return at;
}

template <class M>
const MessageCodec& codecOf() {
    static constexpr MessageCodec CODEC{
        Reflection<M>::SCHEMA,
        [](const void* message, char* at, Output& out) {
            return writeRecord(*static_cast<const M*>(message), at, out);
        },
        [](void* message, const char* at, Input& in) { return readRecord(*static_cast<M*>(message), at, in); }};
    return CODEC;
}

template <class M>
RequestKind requestKind([[maybe_unused]] std::string_view bytes) {
    if constexpr (requires { M::KIND; }) {
        return M::KIND;
    } else if constexpr (requires(M message) { message.kind(); }) {
        M message;
        corvanth::decode(bytes, message);
        return message.kind();
    } else {
        return RequestKind::PAYS;
    }
}

}  // namespace corvanth::wire

// Runs DO(x) for each further argument.
#define CORVANTH_EACH(DO, ...) __VA_OPT__(CORVANTH_RESCAN(CORVANTH_NEXT(DO, __VA_ARGS__)))
#define CORVANTH_NEXT(DO, X, ...) DO(X) __VA_OPT__(CORVANTH_AGAIN CORVANTH_PARENS(DO, __VA_ARGS__))
#define CORVANTH_AGAIN() CORVANTH_NEXT
#define CORVANTH_PARENS ()
#define CORVANTH_RESCAN(...) CORVANTH_RESCAN4(CORVANTH_RESCAN4(CORVANTH_RESCAN4(CORVANTH_RESCAN4(__VA_ARGS__))))
#define CORVANTH_RESCAN4(...) CORVANTH_RESCAN3(CORVANTH_RESCAN3(CORVANTH_RESCAN3(CORVANTH_RESCAN3(__VA_ARGS__))))
#define CORVANTH_RESCAN3(...) CORVANTH_RESCAN2(CORVANTH_RESCAN2(CORVANTH_RESCAN2(CORVANTH_RESCAN2(__VA_ARGS__))))
#define CORVANTH_RESCAN2(...) CORVANTH_RESCAN1(CORVANTH_RESCAN1(CORVANTH_RESCAN1(CORVANTH_RESCAN1(__VA_ARGS__))))
#define CORVANTH_RESCAN1(...) __VA_ARGS__

#define CORVANTH_CODEC(M) template const wire::MessageCodec& wire::codecOf<M>();
#define CORVANTH_INFO(M) MessageInfo{M::ID, wire::typeName<M>(), &wire::Reflection<M>::SCHEMA, &wire::requestKind<M>},

// Makes the codecs of the messages and lists them as one module of the catalogue.
#define CORVANTH_PROTOCOL(MODULE, ...)                                                             \
    namespace corvanth {                                                                           \
    CORVANTH_EACH(CORVANTH_CODEC, __VA_ARGS__)                                                     \
    static constexpr MessageInfo MODULE##Messages[] = {CORVANTH_EACH(CORVANTH_INFO, __VA_ARGS__)}; \
    constexpr ProtocolModule MODULE{#MODULE, MODULE##Messages};                                    \
    }
