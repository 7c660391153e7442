/*
 * Measures and cuts UTF-8 text by characters instead of bytes, refuses blank messages, and wraps
 * strings as message parameters.
 */
#include "server/Words.h"

#include <algorithm>

#include "config/Texts.h"
#include "server/Refusal.h"

namespace corvanth {
namespace {

bool beginsCharacter(unsigned char byte) { return (byte & 0xC0) != 0x80; }

}  // namespace

int lengthOf(std::string_view text) {
    constexpr int MOST_BYTES = 4;  // of a character: broken text must not pass as short
    // Ten stray continuation bytes begin no character, yet count as 10 / 4 = 2.
    return static_cast<int>(std::max(std::ranges::count_if(text, beginsCharacter), std::ssize(text) / MOST_BYTES));
}

std::string startOf(std::string_view text, int characters) {
    // Ends where the character after the wanted ones begins: with 2 for "abc", the search stops at
    // c. Shorter text comes back whole.
    return {text.begin(), std::ranges::find_if(text, [&](char c) { return beginsCharacter(c) && characters-- == 0; })};
}

void checkNotBlank(std::string_view message) {
    refuseUnless(message.find_first_not_of(' ') != message.npos, Texts::MESSAGE_IS_BLANK);
}

std::vector<pt_language_params> toParams(const std::vector<std::string>& texts) {
    std::vector<pt_language_params> params;
    for (const std::string& text : texts) params.push_back({text});
    return params;
}

}  // namespace corvanth
