// Counting and cutting of UTF-8 texts. Bytes are text.size().
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace nx {

// Takes the first character off the text. A byte that begins no character counts as one of its own, so broken text
// never stops a loop.
std::string_view takeCharacter(std::string_view& text);
// The same with all that a reader takes for one sign: its accents, joined pictures, the two letters of a flag.
std::string_view takeSign(std::string_view& text);
// Its number; U+FFFD for a broken one.
char32_t codeOf(std::string_view character);

// What input limits and name checks count.
std::size_t countCharacters(std::string_view text);

// The start of the text up to a number of characters.
std::string_view firstCharacters(std::string_view text, std::size_t count);

// Of Latin letters only: resource names are matched without regard to case.
constexpr char lowerCase(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; }
std::string lowerCase(std::string_view text);

inline constexpr std::string_view BLANKS = " \t\r\n";
std::string_view trimmed(std::string_view text);  // without blanks at its ends

}  // namespace nx
