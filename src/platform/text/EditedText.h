// A text with a caret: what is selected in it, and what typing and keys do to both. Places are counted in bytes, and
// none lies inside what a reader takes for one sign.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace nx {

enum class TextKey { LEFT, RIGHT, UP, DOWN, HOME, END, BACKSPACE, DELETE, ALL };

class EditedText {
public:
    struct Range {
        std::size_t from, to;
        bool empty() const { return from == to; }
    };

    const std::string& text() const { return _text; }
    std::size_t caret() const { return _caret; }
    Range selection() const;
    std::string_view selected() const;

    void set(std::string text);               // the caret stays behind what it stands behind, if that is still there
    void replace(std::string_view inserted);  // what is selected
    void moveTo(std::size_t place, bool selects = false);
    void selectAll();
    void selectWord(std::size_t place);
    std::size_t previous(bool word) const;  // from the caret
    std::size_t next(bool word) const;

private:
    std::string _text;
    std::size_t _caret = 0, _anchor = 0;  // the selection's two ends
};

}  // namespace nx
