// The parts of the codec that need no message type: errors and text.
#include "protocol/Codec.h"

#include <cstdio>

#include "protocol/MessageCodec.h"

namespace corvanth::wire {

void refuse(const FieldName& name, std::string_view reason) {
    std::string what(name.record);
    throw CodecError(what.append(".").append(name.field).append(": ").append(reason));
}

void refuse(const FieldName& name, std::int64_t value, std::size_t bytes) {
    refuse(name, std::to_string(value) + " does not fit into int" + std::to_string(8 * bytes));
}

void rethrowAs(std::string_view message) {
    try {
        throw;
    } catch (const CodecError& error) {
        const std::string_view what = error.what();
        if (what.starts_with(message) && what.substr(message.size()).starts_with('.')) throw;
        throw CodecError(std::string(message).append(": ").append(what));
    }
}

void TextWriter::open(char bracket) { _text += bracket; }

void TextWriter::close(char bracket) { _text += bracket; }

void TextWriter::separate() {
    if (_text.back() != '[' && _text.back() != '{') _text += ' ';
}

bool TextWriter::name(std::string_view field) {
    separate();
    _text.append(field) += '=';
    // Whoever reads a log must not be able to log in with it.
    const bool secret = field == "session" || field == "sign";
    if (secret) _text += "***";
    return !secret;
}

void TextWriter::value(std::int64_t number) { _text += std::to_string(number); }

void TextWriter::value(const std::string& text) {
    _text += '"';
    for (const char c : text) {
        if (c == '"' || c == '\\') {
            (_text += '\\') += c;
        } else if (static_cast<unsigned char>(c) < ' ' || c == 0x7f) {
            char code[5];
            std::snprintf(code, sizeof code, "\\x%02x", static_cast<unsigned char>(c));
            _text += code;
        } else {
            _text += c;
        }
    }
    _text += '"';
}

}  // namespace corvanth::wire
