/*
 * Edits a string through two byte offsets, the caret and the anchor, which are equal when nothing
 * is selected. Steps go by whole signs, and word steps stop where the kind of character changes.
 * Places given from outside are taken unchecked, so they must lie at a sign's start or at the
 * text's end.
 */
#include "platform/text/EditedText.h"

#include <algorithm>
#include <cctype>

#include "platform/text/Utf8.h"

namespace nx {
namespace {

enum class Kind { BLANK, MARK, LETTER, CHINESE };

// Needs a place before the end, as codeOf() reads a first byte. A sign's kind is that of its first
// character; accents after it do not matter.
Kind kindAt(std::string_view text, std::size_t place) {
    std::string_view rest = text.substr(place);
    const char32_t c = codeOf(takeCharacter(rest));
    if (c <= ' ' || c == 0x3000) return Kind::BLANK;
    const bool isAscii = c < 0x80;
    if (isAscii) return c == '_' || std::isalnum(static_cast<int>(c)) ? Kind::LETTER : Kind::MARK;
    const bool isMark = (c >= 0x2010 && c < 0x2070) || (c >= 0x3001 && c < 0x3040) || (c >= 0xff00 && c < 0xff10) ||
                        (c >= 0xff1a && c < 0xff21);
    return isMark ? Kind::MARK : c < 0x2e80 ? Kind::LETTER : Kind::CHINESE;
}

std::size_t after(std::string_view text, std::size_t place) {
    std::string_view rest = text.substr(place);
    takeSign(rest);
    return text.size() - rest.size();
}

// Walks from the start, because joined signs and flag pairs can only be told apart going forwards.
// Place 0 gives 0.
std::size_t before(std::string_view text, std::size_t place) {
    std::size_t last = 0;
    for (std::size_t at = 0; at < place; at = after(text, at)) last = at;
    return last;
}

bool startsWord(std::string_view text, std::size_t place) {
    const Kind kind = kindAt(text, place);
    // In "ab, cd" words start at 0, 2 and 4: a run of marks counts as a word, a blank does not.
    return kind != Kind::BLANK && (place == 0 || kindAt(text, before(text, place)) != kind);
}

}  // namespace

EditedText::Range EditedText::selection() const { return {std::min(_caret, _anchor), std::max(_caret, _anchor)}; }

std::string_view EditedText::selected() const {
    const auto [from, to] = selection();
    return std::string_view(_text).substr(from, to - from);
}

void EditedText::set(std::string text) {
    // A caret at the old end follows the new end. With "abc" becoming "axyz", a caret at 1 stays,
    // but one at 3 goes to 4.
    const bool goesOn = _caret < _text.size() && text.starts_with(std::string_view(_text).substr(0, _caret));
    _text = std::move(text);
    moveTo(goesOn ? _caret : _text.size());
}

void EditedText::replace(std::string_view inserted) {
    const auto [from, to] = selection();
    _text.replace(from, to - from, inserted);
    // Replacing 1 to 3 of "hello" with "a" gives "halo" and the caret 2. An empty selection makes
    // this an insertion.
    moveTo(from + inserted.size());
}

void EditedText::moveTo(std::size_t place, bool selects) {
    _caret = place;
    if (!selects) _anchor = place;
}

void EditedText::selectAll() {
    _anchor = 0;
    _caret = _text.size();
}

void EditedText::selectWord(std::size_t place) {
    if (_text.empty()) return;
    // Nothing stands at the end itself, so the last sign is taken there.
    if (place == _text.size()) place = before(_text, place);
    const Kind kind = kindAt(_text, place);
    _anchor = _caret = place;
    while (_anchor > 0 && kindAt(_text, before(_text, _anchor)) == kind) _anchor = before(_text, _anchor);
    while (_caret < _text.size() && kindAt(_text, _caret) == kind) _caret = after(_text, _caret);
}

std::size_t EditedText::previous(bool word) const {
    std::size_t place = before(_text, _caret);
    while (word && place > 0 && !startsWord(_text, place)) place = before(_text, place);
    return place;
}

std::size_t EditedText::next(bool word) const {
    std::size_t place = after(_text, _caret);
    while (word && place < _text.size() && !startsWord(_text, place)) place = after(_text, place);
    return place;
}

}  // namespace nx
