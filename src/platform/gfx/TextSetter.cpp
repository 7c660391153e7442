/*
 * Turns runs of text and pictures into placed glyphs and pieces, or into the places between the
 * signs of one run. First measure makes one unit of each sign or picture, then breakLines groups
 * the units into lines, and only then can set or stops walk over them. These steps share _units,
 * _lines and _images, which each call fills anew, so calls on one setter must not overlap. Lines
 * hold indices into the units, units hold the index of their run, and the runs must therefore stay
 * the same throughout a call.
 */
#include "platform/gfx/TextSetter.h"

#include <algorithm>

#include "platform/gfx/FontFace.h"
#include "platform/text/Utf8.h"

namespace nx {
namespace {

// Marks the unit of a picture. Since measure drops this sign from text, a unit that carries it
// surely has its entry in _images.
constexpr char32_t PICTURE = 0xfffc;
constexpr std::u32string_view CLAUSE_ENDS = U"，。！？；：";
constexpr float SHORT_LINE = 0.4f;  // of the room

// Blanks move the pen but get no glyph, and they never cause a line to wrap.
bool isBlank(char32_t c) { return c == ' ' || c == 0x3000 || c == 0xa0; }
// Such signs get no unit at all, so they have neither width nor glyph. The newline is kept, as
// breakLines needs it.
bool isIgnored(char32_t c) {
    return (c < ' ' && c != '\n') || (c >= 0x200b && c <= 0x200f) || (c >= 0xfe00 && c <= 0xfe0f) || c == 0xfeff ||
           c == PICTURE;  // pasted with a text that had one
}
bool isWide(char32_t c) { return c >= 0x2e80 || (c >= 0x2010 && c <= 0x2027); }
bool isOneOf(char32_t c, std::u32string_view signs) { return signs.find(c) != std::u32string_view::npos; }
// None of these may begin a line, except after a blank.
bool isClosing(char32_t c) { return isOneOf(c, U"，。、！？；：）》」』】〉”’…％,.!?;:)%"); }
bool isDigit(char32_t c) { return c >= '0' && c <= '9'; }

// The order of the tests decides: a blank before allows the break whatever follows, and closing
// and opening signs forbid it before width is asked about. A hyphen or slash allows one unless a
// digit follows, so 10-12 stays whole.
bool canBreakBetween(char32_t before, char32_t after) {
    if (isBlank(before)) return true;
    if (isClosing(after)) return false;
    if (isOneOf(before, U"（《「『【〈“‘(")) return false;
    return isWide(before) || isWide(after) || ((before == '-' || before == '/') && !isDigit(after));
}

}  // namespace

void TextSetter::measure(std::span<const TextRun> runs) {
    _units.clear();
    _images.assign(runs.size(), {});
    for (std::size_t i = 0; i < runs.size(); ++i) {
        const TextRun& run = runs[i];
        const auto index = static_cast<std::uint16_t>(i);
        if (!run.image.empty()) {
            PictureRef picture = _pictures.get(run.image, 1);
            Size size = run.imageSize;
            const Size natural = picture->size;
            // A missing side follows from the other by the natural proportions: 200 by 100 with
            // only a height of 50 asked for becomes 100 wide. With neither given, the width is the
            // natural one and the height then comes out natural too.
            if (size.width <= 0)
                size.width = size.height > 0 ? natural.width * size.height / natural.height : natural.width;
            if (size.height <= 0) size.height = natural.height * size.width / natural.width;
            _images[i] = {std::move(picture), size};
            // Spacing is added as for a sign, because addLine takes it off again behind the last
            // unit.
            _units.push_back({PICTURE, size.width + run.style.letterSpacing, index});
            continue;
        }
        for (std::string_view rest = run.text; !rest.empty();) {
            // Taken before the character is, so it is the byte at which the character begins.
            const std::size_t byte = run.text.size() - rest.size();
            const char32_t c = codeOf(takeCharacter(rest));
            if (isIgnored(c)) continue;
            const float advance = c == '\n' ? 0 : _face.advance(c) * run.style.size + run.style.letterSpacing;
            _units.push_back({c, advance, index, byte});
        }
    }
}

void TextSetter::addLine(std::span<const TextRun> runs, std::size_t first, std::size_t last) {
    float width = 0;
    for (std::size_t i = first; i < last; ++i) width += _units[i].advance;
    if (last > first) width -= runs[_units[last - 1].run].style.letterSpacing;  // only between signs
    _lines.push_back({first, last, width});
}

void TextSetter::addLastLine(std::span<const TextRun> runs, std::size_t first, std::size_t last, float maxWidth,
                             Align align) {
    // A line that was wrapped ends where this one begins. After a newline there is a gap of one
    // unit, so nothing is ever moved across the end of a paragraph.
    const bool isWrapped = !_lines.empty() && _lines.back().last == first && first > _lines.back().first;
    const std::size_t start = isWrapped ? startOfLastLine(first, last, maxWidth, align) : first;
    if (start < first) {
        const std::size_t before = _lines.back().first;
        // The line before is made again with its new end, since its width has changed.
        _lines.pop_back();
        addLine(runs, before, start);
    }
    addLine(runs, start, last);
}

// Centred text breaks between its last clauses rather than within one, where that leaves no short line above. A sign
// that would stand alone gets company from the line before.
std::size_t TextSetter::startOfLastLine(std::size_t first, std::size_t last, float maxWidth, Align align) const {
    const std::size_t lineBefore = _lines.back().first;
    float width = 0, above = _lines.back().width;
    for (std::size_t i = first; i < last; ++i) width += _units[i].advance;
    const auto isSign = [](const Unit& unit) { return !isBlank(unit.character) && !isClosing(unit.character); };
    // A closing sign does not count as company: one character and its full stop still stand alone.
    const bool isAlone = std::count_if(_units.begin() + first, _units.begin() + last, isSign) == 1;
    std::size_t withCompany = first;
    // Walks back from the present break, as long as what would be the last line fits. Here width
    // is that of the units from at onwards, and above is what remains in the line before. It stops
    // short of that line's start, which would leave the line empty.
    for (std::size_t at = first; at > lineBefore && width <= maxWidth; --at) {
        const Unit& before = _units[at - 1];
        if (at == first || canBreakBetween(before.character, _units[at].character)) {
            const bool isClauseEnd = isOneOf(before.character, CLAUSE_ENDS);
            // With a room of 500, at least 200 must remain above. A clause end found further back
            // wins over the company already noted.
            if (align == Align::CENTER && isClauseEnd && above >= SHORT_LINE * maxWidth) return at;
            // Keeps the nearest break before the present one; at the present one the assignment
            // changes nothing.
            if (isAlone && withCompany == first) withCompany = at;
        }
        width += before.advance;
        above -= before.advance;
    }
    return withCompany;
}

// Fills each line as far as it goes and wraps at the last place that allowed a break. A maxWidth
// of 0 or less wraps nothing, so only newlines end a line.
void TextSetter::breakLines(std::span<const TextRun> runs, float maxWidth, Align align) {
    _lines.clear();
    std::size_t start = 0, breakAt = 0;
    float width = 0;
    for (std::size_t i = 0; i < _units.size(); ++i) {
        const Unit& unit = _units[i];
        if (unit.character == '\n') {
            addLastLine(runs, start, i, maxWidth, align);
            start = breakAt = i + 1;
            width = 0;
            continue;
        }
        if (i > start && canBreakBetween(_units[i - 1].character, unit.character)) breakAt = i;
        // The spacing behind the last sign does not count towards the line, so it may stand beyond
        // the edge. The small rest absorbs rounding.
        const float room = maxWidth + runs[unit.run].style.letterSpacing + 0.01f;
        if (maxWidth > 0 && i > start && width + unit.advance > room && !isBlank(unit.character)) {
            if (breakAt <= start) breakAt = i;  // a word longer than the line
            addLine(runs, start, breakAt);
            start = breakAt;
            width = 0;
            // The units between the break and this one move down to the new line, so their width
            // is its beginning.
            for (std::size_t k = start; k < i; ++k) width += _units[k].advance;
        }
        width += unit.advance;
    }
    // Runs even when no unit is left, so an empty text has one line and a newline at the end opens
    // another.
    addLastLine(runs, start, _units.size(), maxWidth, align);
}

TextLayout TextSetter::set(std::span<const TextRun> runs, const TextStyle& base, float maxWidth, Align align) {
    measure(runs);
    breakLines(runs, maxWidth, align);

    auto body = std::make_shared<TextBody>();
    body->glyphs.reserve(_units.size());
    TextLayout layout{.lines = static_cast<int>(_lines.size()), .align = align};
    // Blanks at the end of a wrapped line may stand beyond the edge; they make nothing wider.
    for (Line& line : _lines) {
        if (maxWidth > 0) line.width = std::min(line.width, maxWidth);
        layout.size.width = std::max(layout.size.width, line.width);
    }
    const float frame = maxWidth > 0 ? maxWidth : layout.size.width;
    // The layout is only as wide as its widest line, so the spare room at its left is taken off
    // every x. In a room of 300 with a widest line of 200 and an align of 1, left is 50, and a
    // line of 100 begins at 100 - 50 = 50.
    const float left = (frame - layout.size.width) * static_cast<float>(align) / 2;
    float top = 0;
    for (const Line& line : _lines) {
        const Extent extent = extentOf(runs, line, base.size);
        const float x = (frame - line.width) * static_cast<float>(extent.align.value_or(align)) / 2 - left;
        placeLine(runs, line, {x, top + extent.height / 2}, extent.textSize, *body);
        layout.size.height = top + extent.height;
        top = layout.size.height + base.lineSpacing;
    }
    layout.body = std::move(body);
    return layout;
}

// Gives one stop before each sign and one at the end of each line. Where a line wraps, the same
// byte comes twice: at the end of one line and at the start of the next.
std::vector<TextStop> TextSetter::stops(const TextRun& run, float maxWidth) {
    measure({&run, 1});
    breakLines({&run, 1}, maxWidth, Align::LEFT);
    std::vector<TextStop> stops;
    std::string_view rest = run.text;
    const float height = run.style.size * FontFace::LINE_HEIGHT;
    float middle = height / 2;
    for (const Line& line : _lines) {
        float x = 0;
        // Bytes must come in rising order, since rest only moves forward. A byte that it has
        // already passed lies inside a sign of several characters and gets no stop.
        auto add = [&](std::size_t byte) {
            while (run.text.size() - rest.size() < byte) takeSign(rest);
            if (run.text.size() - rest.size() > byte) return;  // within a sign
            stops.push_back({byte, maxWidth > 0 ? std::min(x, maxWidth) : x, middle});
        };
        for (std::size_t i = line.first; i < line.last; ++i) {
            add(_units[i].byte);
            x += _units[i].advance;
        }
        add(line.last < _units.size() ? _units[line.last].byte : run.text.size());
        middle += height + run.style.lineSpacing;
    }
    return stops;
}

TextSetter::Extent TextSetter::extentOf(std::span<const TextRun> runs, const Line& line, float emptySize) const {
    Extent extent;
    if (line.first == line.last) extent.textSize = emptySize;
    for (std::size_t i = line.first; i < line.last; ++i) {
        const TextRun& run = runs[_units[i].run];
        // The last run in the line that has an align decides for the whole line.
        if (run.align) extent.align = run.align;
        if (_units[i].character == PICTURE) {
            extent.height = std::max(extent.height, _images[_units[i].run].second.height);
        } else {
            extent.textSize = std::max(extent.textSize, run.style.size);
        }
    }
    extent.height = std::max(extent.height, extent.textSize * FontFace::LINE_HEIGHT);
    return extent;
}

// `start` is where the line's middle begins.
void TextSetter::placeLine(std::span<const TextRun> runs, const Line& line, Vec2 start, float textSize,
                           TextBody& body) const {
    float x = start.x;
    for (std::size_t i = line.first; i < line.last;) {
        // Each turn makes one piece from neighbouring units of one run, so a run that wraps has a
        // piece on each of its lines.
        const std::uint16_t index = _units[i].run;
        const TextRun& run = runs[index];
        TextPiece piece{.style = run.style, .link = run.link};
        if (_units[i].character == PICTURE) {
            const auto& [picture, size] = _images[index];
            piece.kind = TextPiece::PICTURE;
            piece.picture = picture;
            piece.box = {x, start.y - size.height / 2, size.width, size.height};
            x += _units[i++].advance;
        } else {
            const float size = run.style.size, from = x;
            // Signs of different sizes share the baseline of the largest; a run with middle set is
            // centred on the line by its own size instead.
            const float baseline = start.y + FontFace::BASELINE_BELOW_MIDDLE * (run.middle ? size : textSize);
            for (; i < line.last && _units[i].run == index; ++i) {
                const Unit& unit = _units[i];
                if (!isBlank(unit.character))
                    body.glyphs.push_back(
                        {unit.character, x, baseline, static_cast<std::uint16_t>(body.pieces.size())});
                x += unit.advance;
            }
            const float height = size * FontFace::LINE_HEIGHT;
            // The box goes back from the baseline to the middle of this run's own size, so small
            // text beside large has a box of its own height.
            piece.box = {from, baseline - FontFace::BASELINE_BELOW_MIDDLE * size - height / 2,
                         x - from - run.style.letterSpacing, height};
        }
        body.pieces.push_back(std::move(piece));
    }
}

}  // namespace nx
