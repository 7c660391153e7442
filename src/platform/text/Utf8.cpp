/*
 * Cuts UTF-8 text from the front without copying: the take functions shorten the caller's view and
 * return the part removed. takeSign() is built on takeCharacter() and codeOf(), and counting and
 * cutting by characters repeat takeCharacter(). Returned views point into the caller's text, which
 * must outlive them.
 */
#include "platform/text/Utf8.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace nx {
namespace {

// Bytes that cannot lead a character, such as 0x80 or 0xF8, announce 1, so they are taken alone.
std::size_t announcedLength(unsigned char lead) {
    if (lead >= 0xF0) return lead < 0xF8 ? 4 : 1;
    return lead >= 0xE0 ? 3 : lead >= 0xC0 ? 2 : 1;
}

bool isContinuation(char c) { return (static_cast<unsigned char>(c) & 0xC0) == 0x80; }

constexpr char32_t JOINER = 0x200d;

// Accents, and what chooses the look of the sign before it.
bool belongsToFormer(char32_t c) {
    constexpr std::pair<char32_t, char32_t> MARKS[] = {
        {0x300, 0x36f},   {0x1ab0, 0x1aff}, {0x1dc0, 0x1dff},   {JOINER, JOINER},   {0x20d0, 0x20ff},  {0x3099, 0x309a},
        {0xfe00, 0xfe0f}, {0xfe20, 0xfe2f}, {0x1f3fb, 0x1f3ff}, {0xe0020, 0xe007f}, {0xe0100, 0xe01ef}};
    return std::any_of(std::begin(MARKS), std::end(MARKS),
                       [c](const auto& marks) { return c >= marks.first && c <= marks.second; });
}

bool isFlagLetter(char32_t c) { return c >= 0x1f1e6 && c <= 0x1f1ff; }

}  // namespace

std::string_view takeCharacter(std::string_view& text) {
    if (text.empty()) return {};
    // The announced length is only an upper limit. In E4 B8 41 the third byte is no continuation,
    // so two bytes go and the 41 is left for the next call.
    const std::size_t announced = announcedLength(static_cast<unsigned char>(text[0]));
    std::size_t length = 1;
    while (length < announced && length < text.size() && isContinuation(text[length])) ++length;
    const std::string_view character = text.substr(0, length);
    text.remove_prefix(length);
    return character;
}

std::string_view takeSign(std::string_view& text) {
    std::string_view rest = text;
    char32_t last = rest.empty() ? 0 : codeOf(takeCharacter(rest));
    // Only the second character can complete a flag, so four flag letters in a row make two signs,
    // not one.
    for (bool isPair = isFlagLetter(last); !rest.empty(); isPair = false) {
        std::string_view next = rest;
        const char32_t c = codeOf(takeCharacter(next));
        // After a joiner the next character belongs to the sign, whatever it is.
        if (last != JOINER && !belongsToFormer(c) && !(isPair && isFlagLetter(c))) break;
        last = c;
        rest = next;
    }
    const std::string_view sign = text.substr(0, text.size() - rest.size());
    text = rest;
    return sign;
}

char32_t codeOf(std::string_view character) {
    const auto first = static_cast<unsigned char>(character[0]);
    if (character.size() == 1) return first < 0x80 ? first : 0xfffd;
    // Drops the length bits of the first byte; each further byte adds six bits. E4 BD A0 gives 4,
    // then 0x13D, then 0x4F60. The view must not be empty.
    char32_t result = first & (0xff >> (character.size() + 1));
    for (char c : character.substr(1)) result = result << 6 | (c & 0x3f);
    return result;
}

std::size_t countCharacters(std::string_view text) {
    std::size_t count = 0;
    while (!takeCharacter(text).empty()) ++count;
    return count;
}

std::string_view firstCharacters(std::string_view text, std::size_t count) {
    std::string_view rest = text;
    while (count-- > 0 && !rest.empty()) takeCharacter(rest);
    // A count beyond the text returns all of it. The cut may part a letter from its accent, as
    // these are separate characters.
    return text.substr(0, text.size() - rest.size());
}

std::string lowerCase(std::string_view text) {
    std::string lower(text);
    for (char& c : lower) c = lowerCase(c);
    return lower;
}

std::string_view trimmed(std::string_view text) {
    const std::size_t start = text.find_first_not_of(BLANKS);
    // Once some character is no blank, the search from the back finds one too.
    return start == text.npos ? std::string_view() : text.substr(start, text.find_last_not_of(BLANKS) - start + 1);
}

}  // namespace nx
