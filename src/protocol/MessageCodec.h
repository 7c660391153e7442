// The codec itself. Only the .cpp files of the protocol modules include this; everybody else includes Codec.h.
//
// On the wire a record is a head and then its fields in order. The head has two bits for each field: how many bytes the
// field's number takes (0, 1, 2 or 4; an Id64 takes 0, 4, 6 or 8), lowest byte first. The number is the value itself,
// or the length of a text, whose bytes follow it, or the count of a list, whose items follow it. Records in a list, or
// in a field of their own, are written like the outer one; other items come in groups of four, each with a head of a
// byte.
#pragma once

#include <algorithm>
#include <bit>
#include <boost/pfr.hpp>
#include <cstring>
#include <vector>

#include "protocol/Catalogue.h"
#include "protocol/Codec.h"
#include "protocol/Protocol.h"

namespace corvanth::wire {

static_assert(std::endian::native == std::endian::little);

// Names. The compiler spells out a type or the address of a member when asked for a function's full name.
template <class T>
extern const T SAMPLE;

template <class P>
struct Address {
    const P* pointer;
};

template <class T>
consteval std::string_view typeName() {
    std::string_view name = __PRETTY_FUNCTION__;
    name.remove_prefix(name.find("T = ") + 4);
    name = name.substr(0, name.find_first_of(";]"));
    return name.substr(name.rfind(':') + 1);
}

template <auto A>
consteval std::string_view memberName() {
    std::string_view name = __PRETTY_FUNCTION__;
    name.remove_prefix(name.find("SAMPLE"));
    name = name.substr(0, name.find_first_of("})"));
    name = name.substr(name.find_last_of(".:") + 1);
    return name.ends_with('_') ? name.substr(0, name.size() - 1) : name;  // class_
}

struct FieldName {
    std::string_view record, field;
};

template <class R, std::size_t I>
inline constexpr FieldName FIELD{typeName<R>(), memberName<Address{&boost::pfr::get<I>(SAMPLE<R>)}>()};

[[noreturn]] void refuse(const FieldName& name, std::string_view reason);
[[noreturn]] void refuse(const FieldName& name, std::int64_t value, std::size_t bytes);
// Called in a catch block: throws the same error again, with the message's name in front.
[[noreturn]] void rethrowAs(std::string_view message);

template <class R>
inline constexpr std::size_t FIELDS = boost::pfr::tuple_size_v<R>;

template <class R>
inline constexpr std::size_t HEAD_BYTES = (FIELDS<R> + 3) / 4;

template <class T>
inline constexpr bool IS_INT = false;
template <class T>
inline constexpr bool IS_INT<FieldInt<T>> = true;
template <class T>
inline constexpr bool IS_LIST = false;
template <class T>
inline constexpr bool IS_LIST<std::vector<T>> = true;
template <class T>
inline constexpr bool IS_RECORD =
    std::is_aggregate_v<T> && !std::is_same_v<T, Id64> && !std::is_array_v<T> && !IS_INT<T> && !IS_LIST<T>;

template <class T>
concept Item = IS_INT<T> || std::is_same_v<T, Id64> || std::is_same_v<T, std::string> || IS_RECORD<T>;

// Calls f(field, its index) for each field.
template <class R, class F>
constexpr void eachField(R& record, F&& f) {
    static_assert(FIELDS<std::remove_const_t<R>> <= 32, "the head has room for 32 fields: put some into a record");
    if constexpr (FIELDS < std::remove_const_t < R >>> 0) boost::pfr::for_each_field(record, std::forward<F>(f));
}

// The most bytes that a value can take, so that writing needs no checks.
template <class T>
std::size_t roomFor(const T& value) {
    if constexpr (IS_INT<T>) {
        return sizeof(std::uint32_t);
    } else if constexpr (std::is_same_v<T, Id64>) {
        return sizeof(std::uint64_t);
    } else if constexpr (std::is_same_v<T, std::string>) {
        return sizeof(std::uint32_t) + value.size();
    } else if constexpr (IS_LIST<T>) {
        std::size_t room = sizeof(std::uint32_t) + (IS_RECORD<typename T::value_type> ? 0 : value.size() / 4 + 1);
        for (const auto& item : value) room += roomFor(item);
        return room;
    } else {
        std::size_t room = sizeof(std::uint64_t);
        eachField(value, [&](const auto& field) { room += roomFor(field); });
        return room;
    }
}

class Writer {
public:
    explicit Writer(char* at) : _at(at) {}

    char* at() const { return _at; }

    template <class R>
    void record(const R& record) {
        char* const head = _at;
        _at += HEAD_BYTES<R>;
        std::uint64_t sizes = 0;
        eachField(record, [&](const auto& field, auto index) {
            sizes |= std::uint64_t{value(field, FIELD<R, index>)} << (2 * index);
        });
        std::memcpy(head, &sizes, HEAD_BYTES<R>);
    }

private:
    // Each of these returns the two bits for the head.
    unsigned number(std::uint32_t number) {
        std::memcpy(_at, &number, sizeof number);
        const unsigned size = (number != 0) + (number > 0xff) + (number > 0xffff);
        _at += size + (size == 3);
        return size;
    }

    template <class T>
    unsigned value(const FieldInt<T>& field, const FieldName& name) {
        if (!field.fits()) [[unlikely]]
            refuse(name, field.value(), sizeof(T));
        return number(static_cast<std::make_unsigned_t<T>>(field.value()));
    }

    unsigned value(const Id64& field, const FieldName&) {
        const auto number = static_cast<std::uint64_t>(field.value);
        std::memcpy(_at, &number, sizeof number);
        const unsigned size = (number != 0) + (number >> 32 != 0) + (number >> 48 != 0);
        _at += size == 0 ? 0 : 2 + 2 * size;
        return size;
    }

    unsigned value(const std::string& field, const FieldName& name) {
        if (field.size() > MAX_TEXT_BYTES) [[unlikely]]
            refuse(name, "the text is too long");
        const unsigned size = number(static_cast<std::uint32_t>(field.size()));
        std::memcpy(_at, field.data(), field.size());
        _at += field.size();
        return size;
    }

    template <Item T>
    unsigned value(const std::vector<T>& list, const FieldName& name) {
        if (list.size() > MAX_LIST_ITEMS) [[unlikely]]
            refuse(name, "the list is too long");
        const unsigned size = number(static_cast<std::uint32_t>(list.size()));
        if constexpr (IS_RECORD<T>) {
            for (const T& item : list) record(item);
        } else {
            for (std::size_t first = 0; first < list.size(); first += 4) {
                char* const head = _at++;
                unsigned sizes = 0;
                for (std::size_t i = first; i < std::min(first + 4, list.size()); ++i)
                    sizes |= value(list[i], name) << (2 * (i - first));
                *head = static_cast<char>(sizes);
            }
        }
        return size;
    }

    template <class R>
    requires IS_RECORD<R>
    unsigned value(const R& field, const FieldName&) {
        record(field);
        return 0;
    }

    char* _at;
};

class Reader {
public:
    explicit Reader(std::string_view bytes) : _at(bytes.data()), _end(bytes.data() + bytes.size()) {}

    std::size_t left() const { return static_cast<std::size_t>(_end - _at); }

    template <class R>
    void record(R& record) {
        if constexpr (FIELDS < R >> 0) {
            const std::uint64_t sizes = take(HEAD_BYTES<R>, FIELD<R, 0>);
            eachField(record, [&](auto& field, auto index) {
                value(field, static_cast<unsigned>(sizes >> (2 * index)) & 3, FIELD<R, index>);
            });
        }
    }

private:
    // What the lists of one message may take in memory: far more than any real one, far less than harm.
    static constexpr std::size_t MAX_LIST_MEMORY = 16 << 20;

    std::uint64_t take(std::size_t bytes, const FieldName& name) {
        if (left() < bytes) [[unlikely]]
            refuse(name, "the message ends too early");
        std::uint64_t number = 0;
        if (left() >= sizeof number) [[likely]] {
            std::memcpy(&number, _at, sizeof number);
            number &= bytes == 0 ? 0 : ~std::uint64_t{0} >> (64 - 8 * bytes);
        } else {
            std::memcpy(&number, _at, bytes);
        }
        _at += bytes;
        return number;
    }

    std::uint32_t number(unsigned size, const FieldName& name) {
        return static_cast<std::uint32_t>(take(size + (size == 3), name));
    }

    template <class T>
    void value(FieldInt<T>& field, unsigned size, const FieldName& name) {
        const std::uint32_t got = number(size, name);
        if (got > std::numeric_limits<std::make_unsigned_t<T>>::max()) [[unlikely]]
            refuse(name, got, sizeof(T));
        field = static_cast<T>(got);
    }

    void value(Id64& field, unsigned size, const FieldName& name) {
        field.value = static_cast<std::int64_t>(take(size == 0 ? 0 : 2 + 2 * size, name));
    }

    void value(std::string& field, unsigned size, const FieldName& name) {
        const std::size_t length = number(size, name);
        if (length > MAX_TEXT_BYTES) [[unlikely]]
            refuse(name, "the text is too long");
        if (length > left()) [[unlikely]]
            refuse(name, "the message ends too early");
        field.assign(_at, length);
        _at += length;
    }

    template <Item T>
    void value(std::vector<T>& list, unsigned size, const FieldName& name) {
        const std::size_t count = number(size, name);
        if (count > MAX_LIST_ITEMS || count * sizeof(T) > _listMemory) [[unlikely]]
            refuse(name, "the list is too long");
        _listMemory -= count * sizeof(T);
        if constexpr (IS_RECORD<T>) {
            if (count * HEAD_BYTES < T >> left()) [[unlikely]]
                refuse(name, "the message ends too early");
            list.resize(count);
            for (T& item : list) record(item);
        } else {
            if (count > left() * 4) [[unlikely]]
                refuse(name, "the message ends too early");
            list.resize(count);
            for (std::size_t first = 0; first < count; first += 4) {
                const auto sizes = static_cast<unsigned>(take(1, name));
                for (std::size_t i = first; i < std::min(first + 4, count); ++i)
                    value(list[i], sizes >> (2 * (i - first)) & 3, name);
            }
        }
    }

    template <class R>
    requires IS_RECORD<R>
    void value(R& field, unsigned, const FieldName&) { record(field); }

    const char* _at;
    const char* const _end;
    std::size_t _listMemory = MAX_LIST_MEMORY;
};

class TextWriter {
public:
    template <class R>
    void record(const R& record) {
        open('{');
        eachField(record, [&](const auto& field, auto index) {
            if (name(FIELD<R, index>.field)) value(field);
        });
        close('}');
    }

    std::string take() { return std::move(_text); }

private:
    void open(char bracket);
    void close(char bracket);
    // Says whether the value may be shown.
    bool name(std::string_view field);
    void value(std::int64_t number);
    void value(const std::string& text);
    template <class T>
    void value(const FieldInt<T>& number) {
        value(number.value());
    }
    void value(const Id64& id) { value(id.value); }
    template <class T>
    void value(const std::vector<T>& list) {
        open('[');
        for (const T& item : list) {
            separate();
            value(item);
        }
        close(']');
    }
    template <class R>
    requires IS_RECORD<R>
    void value(const R& field) { record(field); }
    void separate();

    std::string _text;
};

}  // namespace corvanth::wire

namespace corvanth {

template <class M>
void encode(const M& message, std::string& out) {
    const std::size_t start = out.size();
    out.resize(start + wire::roomFor(message));
    try {
        wire::Writer writer(out.data() + start);
        writer.record(message);
        out.resize(static_cast<std::size_t>(writer.at() - out.data()));
    } catch (const CodecError&) {
        out.resize(start);
        wire::rethrowAs(wire::typeName<M>());
    }
}

template <class M>
void decode(std::string_view bytes, M& message) {
    try {
        wire::Reader reader(bytes);
        reader.record(message);
        if (reader.left() > 0) wire::refuse({wire::typeName<M>(), "end"}, "there are more bytes than fields");
    } catch (const CodecError&) {
        wire::rethrowAs(wire::typeName<M>());
    }
}

template <class M>
std::string toText(const M& message) {
    wire::TextWriter writer;
    writer.record(message);
    return std::string(wire::typeName<M>()) + ' ' + writer.take();
}

}  // namespace corvanth

namespace corvanth::wire {

template <class M>
consteval MessageInfo infoOf() {
    return {M::ID, typeName<M>(), [](std::string_view bytes) {
                M message;
                decode(bytes, message);
                return toText(message);
            }};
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

#define CORVANTH_CODEC(M)                         \
    template void encode(const M&, std::string&); \
    template void decode(std::string_view, M&);   \
    template std::string toText(const M&);
#define CORVANTH_INFO(M) wire::infoOf<M>(),

// Compiles the codec of each message and lists them as one module of the catalogue.
#define CORVANTH_PROTOCOL(MODULE, ...)                                                             \
    namespace corvanth {                                                                           \
    CORVANTH_EACH(CORVANTH_CODEC, __VA_ARGS__)                                                     \
    static constexpr MessageInfo MODULE##Messages[] = {CORVANTH_EACH(CORVANTH_INFO, __VA_ARGS__)}; \
    constexpr ProtocolModule MODULE{#MODULE, MODULE##Messages};                                    \
    }
