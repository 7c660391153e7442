#include "platform/io/Json.h"

#include <algorithm>
#include <stdexcept>

namespace nx {

boost::json::value parseJson(std::string_view text) {
    boost::json::stream_parser parser;
    boost::json::error_code error;
    std::size_t read = parser.write_some(text, error);
    if (!error && read == text.size()) parser.finish(error);
    if (!error && read == text.size()) return parser.release();

    const std::string_view before = text.substr(0, read);
    const auto line = 1 + std::count(before.begin(), before.end(), '\n');
    const auto column = before.size() - (before.rfind('\n') + 1) + 1;
    throw std::runtime_error("invalid JSON at line " + std::to_string(line) + ", column " + std::to_string(column) +
                             ": " + (error ? error.message() : "text after the end"));
}

}  // namespace nx
