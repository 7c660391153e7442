// Masks listed words in what players write.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace nx {

class Files;

// Finds all words in one pass, so that a screen full of chat lines costs next to nothing. Latin letters match in either
// case. The texts hold < and > as "&lt;" and "&gt;"; these are never masked.
class WordFilterUtil {
public:
    struct Result {
        std::string text;  // each character of a found word is a "*"
        int found = 0;     // 0 leaves the text untouched
    };

    bool loadKeywordsFromFile(const Files& files, std::string_view name, char separator = '\n');
    void setKeywords(std::vector<std::string> words);
    Result filter(std::string_view text) const;

private:
    struct Node {
        std::uint32_t firstChild = 0, fallback = 0;
        std::uint16_t children = 0, match = 0;  // match: length of the longest word that ends here
        unsigned char letter = 0;
    };
    std::uint32_t child(std::uint32_t node, unsigned char letter) const;
    std::uint32_t step(std::uint32_t node, unsigned char letter) const;

    std::vector<Node> _nodes;  // the first is the root; a node's children stand side by side in order
};

}  // namespace nx
