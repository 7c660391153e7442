// What the game's JSON needs beyond Boost.JSON: errors that say where, and members that may be absent.
#pragma once

#include <boost/json.hpp>
#include <string>
#include <string_view>
#include <type_traits>

namespace nx {

// Throws std::runtime_error with line and column when the text is no valid JSON.
boost::json::value parseJson(std::string_view text);

// The member as text, flag, whole number or fraction; the fallback when it is absent or of another kind.
template <class T>
T jsonMember(const boost::json::object& object, std::string_view name, T absent) {
    const boost::json::value* value = object.if_contains(name);
    if (!value) return absent;
    if constexpr (std::is_same_v<T, std::string>) {
        const boost::json::string* text = value->if_string();
        return text ? std::string(text->begin(), text->end()) : absent;
    } else if constexpr (std::is_same_v<T, bool>) {
        const bool* flag = value->if_bool();
        return flag ? *flag : absent;
    } else {
        static_assert(std::is_arithmetic_v<T>);
        boost::json::error_code error;
        const T number = value->to_number<T>(error);
        return error ? absent : number;
    }
}

// One member a line, indented, for people to read.
std::string printJson(const boost::json::value& value, const std::string& lineBreak);

// For peers that write a number as text, or a text as a number.
std::int64_t jsonNumber(const boost::json::object& object, std::string_view name, std::int64_t absent = 0);
std::string jsonText(const boost::json::object& object, std::string_view name, std::string absent = {});

}  // namespace nx
