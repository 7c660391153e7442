/*
 * Finds listed words with an Aho-Corasick automaton: a tree of letters in which each node also
 * knows where to go on when no child fits. setKeywords() builds it anew from lower-case words, and
 * filter() walks it once per text, byte by byte. child() and step() serve the search, and step()
 * the building as well. Before any words are set there are no nodes, and filter() returns the text
 * as it came.
 */
#include "platform/text/WordFilterUtil.h"

#include <algorithm>
#include <limits>

#include "platform/io/Files.h"
#include "platform/text/Utf8.h"

namespace nx {
namespace {

// Word lengths are kept in the 16 bits of Node::match; longer words are dropped.
constexpr std::size_t LONGEST_WORD = std::numeric_limits<std::uint16_t>::max();
constexpr std::string_view BYTE_ORDER_MARK = "\xEF\xBB\xBF";

bool startsWithEscape(std::string_view text) { return text.starts_with("&lt;") || text.starts_with("&gt;"); }

struct Span {
    std::size_t begin, end;
};

// Words that overlap are masked as one.
void addSpan(std::vector<Span>& spans, Span span) {
    // Spans arrive by rising end, so the new end is the largest. With 0 to 2 and 4 to 6 there, a
    // new 1 to 7 swallows both and becomes 0 to 7. Spans that merely touch stay apart and count
    // separately.
    while (!spans.empty() && spans.back().end > span.begin) {
        span.begin = std::min(span.begin, spans.back().begin);
        spans.pop_back();
    }
    spans.push_back(span);
}

}  // namespace

bool WordFilterUtil::loadKeywordsFromFile(const Files& files, std::string_view name, char separator) {
    const auto content = files.read(name);
    if (!content) return false;
    std::vector<std::string> words;
    // A byte order mark left in place would become part of the first word, which would then not
    // match.
    for (std::size_t begin = content->starts_with(BYTE_ORDER_MARK) ? BYTE_ORDER_MARK.size() : 0;
         begin < content->size();) {
        // The last word needs no separator after it: the search then gives npos, which is cut to
        // the size.
        const std::size_t end = std::min(content->find(separator, begin), content->size());
        // A line of blanks must not mask every blank.
        words.emplace_back(trimmed(std::string_view(*content).substr(begin, end - begin)));
        begin = end + 1;
    }
    setKeywords(std::move(words));
    return true;
}

void WordFilterUtil::setKeywords(std::vector<std::string> words) {
    for (std::string& word : words) word = lowerCase(word);
    std::erase_if(words, [](const std::string& word) { return word.empty() || word.size() > LONGEST_WORD; });
    // Sorting puts words with a common beginning side by side. Strings compare as unsigned bytes,
    // so the children come out in the order that child() searches by.
    std::sort(words.begin(), words.end());

    // Breadth first: each node owns the sorted range of words that begin with its letters.
    struct Range {
        std::size_t begin, end, depth;
    };
    // ranges[i] belongs to _nodes[i]; both must grow together.
    std::vector<Range> ranges{{0, words.size(), 0}};
    _nodes.assign(1, {});
    for (std::uint32_t at = 0; at < _nodes.size(); ++at) {
        // Taken as a copy, since push_back() below may move the ranges.
        auto [begin, end, depth] = ranges[at];
        // The fallback is less deep, so it is already complete. Its longest match also ends here.
        _nodes[at].match = _nodes[_nodes[at].fallback].match;
        // A word that ends here sorts before its extensions, and duplicates are passed over with
        // it. Its length beats the inherited one.
        for (; begin < end && words[begin].size() == depth; ++begin)
            _nodes[at].match = static_cast<std::uint16_t>(depth);
        _nodes[at].firstChild = static_cast<std::uint32_t>(_nodes.size());
        while (begin < end) {
            const auto letter = static_cast<unsigned char>(words[begin][depth]);
            std::size_t next = begin;
            while (next < end && static_cast<unsigned char>(words[next][depth]) == letter) ++next;
            ranges.push_back({begin, next, depth + 1});
            // Where a longer match breaks off, the search goes on with what its ending has in common with another word.
            const std::uint32_t fallback = at == 0 ? 0 : step(_nodes[at].fallback, letter);
            // With "abcd" and "bc", the node for "abc" falls back to "bc" and inherits match 2, so
            // "abcx" still gets its "bc" masked.
            _nodes.push_back({.fallback = fallback, .letter = letter});
            ++_nodes[at].children;
            begin = next;
        }
    }
}

std::uint32_t WordFilterUtil::child(std::uint32_t node, unsigned char letter) const {
    const auto begin = _nodes.begin() + _nodes[node].firstChild, end = begin + _nodes[node].children;
    const auto found =
        std::lower_bound(begin, end, letter, [](const Node& n, unsigned char c) { return n.letter < c; });
    // 0 can mean "none" because the root is nobody's child.
    return found != end && found->letter == letter ? static_cast<std::uint32_t>(found - _nodes.begin()) : 0;
}

std::uint32_t WordFilterUtil::step(std::uint32_t node, unsigned char letter) const {
    while (true) {
        if (const std::uint32_t next = child(node, letter)) return next;
        if (node == 0) return 0;
        // Each fallback is less deep than its node, so the loop reaches the root at the latest.
        node = _nodes[node].fallback;
    }
}

WordFilterUtil::Result WordFilterUtil::filter(std::string_view text) const {
    std::vector<Span> spans;
    std::uint32_t node = 0;
    for (std::size_t i = 0; i < text.size() && !_nodes.empty(); ++i) {
        if (text[i] == '&' && startsWithEscape(text.substr(i))) {
            node = 0;
            // The loop adds the fourth step. Starting again at the root keeps a word from matching
            // across the escape.
            i += 3;
            continue;
        }
        node = step(node, static_cast<unsigned char>(lowerCase(text[i])));
        // With "bad" listed, "xbad" matches at i = 3 with length 3, which gives the span 1 to 4.
        if (const std::size_t length = _nodes[node].match) addSpan(spans, {i + 1 - length, i + 1});
    }

    Result result{.found = static_cast<int>(spans.size())};
    std::size_t copied = 0;
    for (const Span& span : spans) {
        result.text += text.substr(copied, span.begin - copied);
        // Counts characters, not bytes: two Chinese characters of three bytes each become two
        // stars.
        result.text.append(countCharacters(text.substr(span.begin, span.end - span.begin)), '*');
        copied = span.end;
    }
    result.text += text.substr(copied);
    return result;
}

}  // namespace nx
