// MD5 sums as 32 lower-case hexadecimal digits, the form of signatures and file maps.
#pragma once

#include <string>
#include <string_view>

namespace nx {

std::string md5(std::string_view text);
// Empty, with a line in the log, when the file cannot be read.
std::string fileMd5(const std::string& path);

}  // namespace nx
