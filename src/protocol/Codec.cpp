// The parts of the codec that are the same for every message.
#include "protocol/Codec.h"

#include <cstdio>

#include "protocol/MessageCodec.h"

namespace corvanth::wire {

void refuse(const Field& field, std::string_view reason) {
    throw CodecError(std::string(field.owner).append(".").append(field.name).append(": ").append(reason));
}

void refuse(const Field& field, std::int64_t value, std::size_t bytes) {
    refuse(field, std::to_string(value) + " does not fit into int" + std::to_string(8 * bytes));
}

// Resizing may move the text and leave `at` dangling, so the position is kept as an offset and the
// caller must go on with the returned pointer.
char* Output::grow(char* at, std::size_t bytes) {
    const auto done = static_cast<std::size_t>(offset(at));
    // At least doubling what is written keeps copying rare: with 100 bytes done and 30 wanted the
    // text becomes 200 long, with 300 wanted 400.
    _text.resize(std::max(done + bytes, 2 * done));
    _end = _text.data() + _text.size();
    return _text.data() + done;
}

Written writeText(const std::string& text, const Field& field, char* at, Output& out) {
    if (text.size() > MAX_TEXT_BYTES) refuse(field, "the text is too long");
    at = out.reserve(at, text.size() + MAX_NUMBER_BYTES);
    const Written length = writeNumber(static_cast<std::uint32_t>(text.size()), at);
    std::memcpy(length.at, text.data(), text.size());
    // The size is that of the length number, not of the text; readText needs it to read the length
    // back.
    return {length.at + text.size(), length.size};
}

void readText(std::string& text, unsigned size, const Field& field, const char*& at, Input& in) {
    const std::size_t length = readNumber(size, at);
    if (length > MAX_TEXT_BYTES) refuse(field, "the text is too long");
    // The length comes from the message, so it is held against the bytes left before anything is
    // copied.
    in.expect(at, length, field);
    text.assign(at, length);
    at += length;
}

namespace {

// Control characters become hex, a newline \x0a, so that a text stays on one line of the log.
// Bytes from 0x80 on pass unchanged, which keeps UTF-8 readable; without the cast a signed char
// would make them look smaller than a space.
void printText(const std::string& text, std::string& out) {
    out += '"';
    for (const char c : text) {
        if (c == '"' || c == '\\') {
            (out += '\\') += c;
        } else if (static_cast<unsigned char>(c) < ' ' || c == 0x7f) {
            char code[5];
            std::snprintf(code, sizeof code, "\\x%02x", static_cast<unsigned char>(c));
            out += code;
        } else {
            out += c;
        }
    }
    out += '"';
}

// Reads a message like the codec of its type, and writes down what it finds.
class Printer {
public:
    Printer(const char* at, const char* end, std::string& out) : _at(at), _in(end), _out(out) {}

    const char* at() const { return _at; }

    void record(const Schema& schema) {
        _out += '{';
        std::uint64_t sizes = 0;
        // Each field has two bits in the head, rounded up to whole bytes: five fields take (5 + 3)
        // / 4 = 2. The 64 bits of `sizes` have room for 32 fields, the first in the lowest bits.
        const std::size_t headBytes = (schema.fields.size() + 3) / 4;
        std::memcpy(&sizes, _at, headBytes);
        _at += headBytes;
        for (const Field& field : schema.fields) {
            if (&field != &schema.fields.front()) _out += ' ';
            _out.append(field.name) += '=';
            // A secret must still be read, as that moves _at to the next field; its printed value
            // is then cut off from here on.
            const std::size_t start = _out.size();
            if (field.list)
                list(field, sizes & 3);
            else
                value(field, sizes & 3);
            // Whoever reads a log must not be able to log in with it.
            if (field.name == "session" || field.name == "sign") _out.replace(start, std::string::npos, "***");
            // Numbers are read without a check of their own and may run into the zeros behind the
            // message, so the position is checked after each field.
            _in.expect(_at, 0, field);
            sizes >>= 2;
        }
        _out += '}';
    }

private:
    void value(const Field& field, unsigned size) {
        switch (field.kind) {
            case Kind::INT8:
                return integer<std::int8_t>(field, size);
            case Kind::INT16:
                return integer<std::int16_t>(field, size);
            case Kind::INT32:
                return integer<std::int32_t>(field, size);
            case Kind::ID: {
                Id64 id;
                readId(id, size, _at);
                _out += id.text();
                return;
            }
            case Kind::TEXT: {
                std::string text;
                readText(text, size, field, _at, _in);
                return printText(text, _out);
            }
            case Kind::RECORD:
                return record(*field.record);
        }
    }

    template <class T>
    void integer(const Field& field, unsigned size) {
        FieldInt<T> number;
        readInt(number, size, field, _at);
        _out += std::to_string(number.value());
    }

    // `size` belongs to the count. Numbers and texts come in groups of four behind a byte with
    // their sizes, two bits each, so with six items such a byte stands before items 0 and 4.
    // Records bring their own head instead.
    void list(const Field& field, unsigned size) {
        const std::size_t count = readNumber(size, _at);
        unsigned sizes = 0;
        _out += '[';
        for (std::size_t i = 0; i < count; ++i, sizes >>= 2) {
            const bool head = field.kind == Kind::RECORD || i % 4 == 0;
            // Asking for a byte wherever a head is due ends the loop early when the count is too
            // large for the message.
            _in.expect(_at, head, field);
            if (i > 0) _out += ' ';
            if (head && field.kind != Kind::RECORD) sizes = static_cast<unsigned char>(*_at++);
            value(field, sizes & 3);
        }
        _out += ']';
    }

    const char* _at;
    Input _in;
    std::string& _out;
};

// A copy of the bytes with the zeros behind them that reading relies on.
class Readable {
public:
    explicit Readable(std::string_view bytes) {
        // Most messages are short; only the long ones are worth a memory block.
        if (bytes.size() + MAX_NUMBER_BYTES > sizeof _few) {
            _many.resize(bytes.size() + MAX_NUMBER_BYTES);
            _begin = _many.data();
        }
        _end = std::copy(bytes.begin(), bytes.end(), _begin);
        std::fill_n(_end, MAX_NUMBER_BYTES, '\0');
    }
    // _begin may point into the object's own _few, and a copied pointer would still lead to the
    // old object.
    Readable(const Readable&) = delete;

    const char* begin() const { return _begin; }
    const char* end() const { return _end; }

private:
    char _few[1024];
    std::string _many;
    char* _begin = _few;
    char* _end;
};

// Names the message too when the fault is in a record that it embeds.
CodecError inMessage(const Schema& schema, const CodecError& error) {
    const std::string_view what = error.what();
    // The dot makes sure that the whole name matched. "SC_RAFFLE_DRAW.res: ..." stays as it is,
    // while a fault in an embedded pt_item gets "SC_RAFFLE_DRAW: " in front.
    if (what.starts_with(schema.name) && what.substr(schema.name.size()).starts_with('.')) return error;
    return CodecError(std::string(schema.name).append(": ").append(what));
}

}  // namespace

void encode(const MessageCodec& codec, const void* message, std::string& out) {
    const std::size_t before = out.size();
    try {
        Output output(out);
        char* const start = output.reserve(out.data() + before, MAX_NUMBER_BYTES);
        // While it is written the text may be longer than the message, so it is cut to where the
        // last byte went.
        out.resize(static_cast<std::size_t>(output.offset(codec.write(message, start, output))));
    } catch (const CodecError& error) {
        out.resize(before);
        throw inMessage(codec.schema, error);
    }
}

void decode(const MessageCodec& codec, std::string_view bytes, void* message) {
    const Readable copy(bytes);
    try {
        // Input gets the end of the message, not of the zeros, so reading into them counts as
        // running out of bytes.
        Input input(copy.end());
        if (codec.read(message, copy.begin(), input) != copy.end())
            throw CodecError("there are more bytes than fields");
    } catch (const CodecError& error) {
        throw inMessage(codec.schema, error);
    }
}

std::string toText(const Schema& schema, std::string_view bytes) {
    const Readable copy(bytes);
    std::string text(schema.name);
    text += ' ';
    try {
        // The printer needs the schema alone, so bytes can be shown without their message type.
        // When it throws, the half-finished text is dropped.
        Printer printer(copy.begin(), copy.end(), text);
        printer.record(schema);
    } catch (const CodecError& error) {
        throw inMessage(schema, error);
    }
    return text;
}

}  // namespace corvanth::wire
