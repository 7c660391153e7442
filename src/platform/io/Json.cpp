/*
 * Wraps Boost.JSON to parse text with the place of an error, to print values for people, and to
 * read members whose kind varies. The readers build on jsonMember, which returns the fallback for
 * a member of the wrong kind.
 */
#include "platform/io/Json.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

namespace nx {

boost::json::value parseJson(std::string_view text) {
    boost::json::stream_parser parser;
    boost::json::error_code error;
    // Tells how many characters were taken. Fewer than all without an error means that something
    // follows the value; finish then catches a text that ends too early.
    std::size_t read = parser.write_some(text, error);
    if (!error && read == text.size()) parser.finish(error);
    if (!error && read == text.size()) return parser.release();

    const std::string_view before = text.substr(0, read);
    const auto line = 1 + std::count(before.begin(), before.end(), '\n');
    const auto column = before.size() - (before.rfind('\n') + 1) + 1;
    throw std::runtime_error("invalid JSON at line " + std::to_string(line) + ", column " + std::to_string(column) +
                             ": " + (error ? error.message() : "text after the end"));
}

// The line break carries the indentation of the current level, and each level below adds two
// spaces to it. Lists get braces as well and keys no quotes, so the result is not JSON.
std::string printJson(const boost::json::value& value, const std::string& lineBreak) {
    if (!value.is_structured()) return boost::json::serialize(value);
    const std::string deeper = lineBreak + "  ";
    std::string members;
    if (const auto* object = value.if_object())
        for (const auto& member : *object)
            members += deeper + std::string(member.key()) + " = " + printJson(member.value(), deeper);
    if (const auto* list = value.if_array())
        for (const auto& member : *list) members += deeper + printJson(member, deeper);
    return "{" + members + lineBreak + "}";
}

std::int64_t jsonNumber(const boost::json::object& object, std::string_view name, std::int64_t absent) {
    const std::string text = jsonMember<std::string>(object, name, "");
    // A number written as text replaces the fallback: "42" makes it 42, and the last line returns
    // that because a text is no number. A text without leading digits, or one out of range, leaves
    // the fallback as it was.
    std::from_chars(text.data(), text.data() + text.size(), absent);
    return jsonMember(object, name, absent);
}

std::string jsonText(const boost::json::object& object, std::string_view name, std::string absent) {
    const boost::json::value* value = object.if_contains(name);
    // Null counts as absent; any other kind becomes its JSON form, so the number 42 gives "42".
    if (!value || value->is_null()) return absent;
    return value->is_string() ? std::string(value->get_string()) : boost::json::serialize(*value);
}

}  // namespace nx
