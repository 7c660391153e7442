/*
 * Reads the captions out of a layout's markup and refreshes the words behind their text numbers.
 * captionsOf records each caption with its byte range, and withWords fills those ranges with text
 * from the config, cleaned and shortened by wordsOf.
 */
#include "tools/LayoutTexts.h"

#include <algorithm>
#include <charconv>
#include <regex>

namespace corvanth {
namespace {

constexpr std::size_t MOST_BYTES = 60;  // 20 Chinese characters

// In UTF-8, bytes of the form 10xxxxxx continue a character begun earlier.
bool continuesCharacter(char c) { return (static_cast<unsigned char>(c) & 0xc0) == 0x80; }

std::string wordsOf(const std::string& text) {
    static const std::regex BREAK("<br/?>|\n"), TAG("<[^>]*>|[\"&<>]"), EDGE("^ +| +$");
    // Breaks become spaces first; TAG would otherwise delete the br tags and join the words on
    // both sides.
    std::string words = std::regex_replace(text, BREAK, " ");
    words = std::regex_replace(std::regex_replace(words, TAG, ""), EDGE, "");
    if (words.size() <= MOST_BYTES) return words;
    // Moves back to the start of a character: if one fills bytes 59 to 61, the cut falls at 59.
    std::size_t end = MOST_BYTES;
    while (continuesCharacter(words[end])) --end;
    return words.substr(0, end) + "…";
}

}  // namespace

std::vector<LayoutCaption> captionsOf(std::string_view layout) {
    static const std::regex CAPTION("\\s(?:text|placeholder|param-empty)=\"(?:@(\\d+) ?)?([^\"]*)\"");
    std::vector<LayoutCaption> captions;
    for (std::cregex_iterator it(layout.data(), layout.data() + layout.size(), CAPTION), end; it != end; ++it) {
        const std::csub_match &id = (*it)[1], &words = (*it)[2];
        // With a number, the range starts right after the digits and takes in the space; without
        // one, it starts at the words.
        LayoutCaption caption{0, words,
                              static_cast<std::size_t>((id.matched ? id.second : words.first) - layout.data()),
                              static_cast<std::size_t>(words.second - layout.data())};
        if (id.matched) std::from_chars(id.first, id.second, caption.text);
        captions.push_back(std::move(caption));
    }
    return captions;
}

std::string withWords(std::string layout, const ConfigManager& config) {
    std::vector<LayoutCaption> captions = captionsOf(layout);
    std::ranges::reverse(captions);  // so that the places before stay true
    for (const LayoutCaption& caption : captions) {
        if (!caption.text) continue;
        const std::string words = wordsOf(config.text(caption.text));
        layout.replace(caption.begin, caption.end - caption.begin, words.empty() ? "" : " " + words);
    }
    return layout;
}

}  // namespace corvanth
