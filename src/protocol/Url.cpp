/*
 * Escapes text for forms and addresses, and reads it back. makeURL builds on makeData, which
 * escapes names and values one by one. parseURL goes the other way and cuts at the signs before it
 * decodes, so an escaped & or = stays inside its name or value.
 */
#include "protocol/Url.h"

#include <algorithm>
#include <charconv>

namespace corvanth::Url {
namespace {

void append(std::string& out, char c) {
    constexpr std::string_view HEX = "0123456789ABCDEF", SIGNS = "-_.~";
    const bool isPlain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9');
    // Unsigned, since a negative char shifted right would give an index outside HEX.
    const auto byte = static_cast<unsigned char>(c);
    if (isPlain || SIGNS.find(c) != SIGNS.npos)
        out += c;
    else
        out += {'%', HEX[byte >> 4], HEX[byte & 15]};
}

// What stands before the sign; the text loses both.
std::string_view cutAt(std::string_view& text, char sign) {
    const std::string_view piece = text.substr(0, text.find(sign));
    // If the sign is missing, the piece is the whole text and min keeps the cut within it, leaving
    // the text empty.
    text.remove_prefix(std::min(text.size(), piece.size() + 1));
    return piece;
}

}  // namespace

std::string urlEncode(std::string_view text) {
    std::string out;
    for (const char c : text) {
        if (c == '\n') append(out, '\r');
        c == ' ' ? out.push_back('+') : append(out, c);
    }
    return out;
}

std::string encodePath(std::string_view path) {
    std::string out;
    for (const char c : path) c == '/' ? out.push_back(c) : append(out, c);
    return out;
}

std::string urlDecode(std::string_view text) {
    std::string out;
    for (const char *at = text.data(), *end = at + text.size(); at != end; ++at) {
        char c = *at == '+' ? ' ' : *at;
        // Both characters must be hex digits: %41 becomes A, while %4G or a % near the end stays
        // as it is.
        if (unsigned char byte = 0;
            c == '%' && end - at > 2 && std::from_chars(at + 1, at + 3, byte, 16).ptr == at + 3) {
            c = static_cast<char>(byte);
            at += 2;
        }
        // Undoes the carriage return that urlEncode puts before each line feed.
        if (c == '\n' && out.ends_with('\r')) out.pop_back();
        out += c;
    }
    return out;
}

std::string makeData(const Params& params) {
    std::string data;
    for (const auto& [name, value] : params)
        data += (data.empty() ? "" : "&") + urlEncode(name) + "=" + urlEncode(value);
    return data;
}

std::string makeURL(std::string_view base, const Params& params) { return std::string(base) + "?" + makeData(params); }

Params parseURL(std::string_view address) {
    if (address.find('?') != address.npos) cutAt(address, '?');
    Params params;
    while (!address.empty()) {
        std::string_view pair = cutAt(address, '&');
        const std::string name = urlDecode(cutAt(pair, '='));
        // A pair without a name is dropped; of a repeated name the last value stays.
        if (!name.empty()) params[name] = urlDecode(cutAt(pair, '='));
    }
    return params;
}

}  // namespace corvanth::Url
