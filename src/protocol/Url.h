// Addresses and forms, as the web services read and write them.
#pragma once

#include <map>
#include <string>
#include <string_view>

namespace corvanth::Url {

using Params = std::map<std::string, std::string, std::less<>>;

// A space travels as "+", a line feed as carriage return and line feed.
std::string urlEncode(std::string_view text);
std::string urlDecode(std::string_view text);
std::string encodePath(std::string_view path);  // of a file: its slashes stay

std::string makeData(const Params& params);
std::string makeURL(std::string_view base, const Params& params);
Params parseURL(std::string_view address);  // a text without "?" is a bare query

}  // namespace corvanth::Url
