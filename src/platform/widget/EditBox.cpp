// The input box: what may be typed, where the caret goes, and when it tells of a change.
#include <algorithm>
#include <cmath>

#include "platform/Engine.h"
#include "platform/device/Clock.h"
#include "platform/text/Utf8.h"
#include "platform/widget/WidgetManager.h"
#include "platform/widget/Widgets.h"

namespace nx {
namespace {

constexpr float INSET = 14, CARET_WIDTH = 2;
constexpr float BLINK = 0.5f;
constexpr double DOUBLE_TAP_TIME = 0.35;
constexpr float DOUBLE_TAP_REACH = 20;
constexpr float SELECT_START = 6, EDIT_START = 16;  // units of a drag; lists around it start before the second
constexpr std::uint8_t SELECTED_ALPHA = 80;

}  // namespace

EditBox::EditBox(std::string name) : Picturebox(std::move(name)) { _takesTouches = Takes::YES; }

// ---- What it holds

void EditBox::setText(std::string_view text) {
    // Setting the same text again tells nobody, so a listener may write back what it was given.
    if (text == getText()) return;
    _content.set(std::string(text));
    changed();
}

void EditBox::changed() {
    _stale = true;
    _blink = 0;
    if (_telling) return;  // a listener that corrects the text does not hear of its own correction
    // A listener may drop the last reference to this box, and `_telling` is still written
    // afterwards.
    const NodeRef alive = weak_from_this().lock();
    _telling = true;
    TextChanged(*this);
    _telling = false;
}

bool EditBox::takes(char sign, std::string_view before, std::string_view after) const {
    // Compared as unsigned, because the first byte of a longer UTF-8 character would be negative
    // as a signed char and be refused.
    if (_signs == Signs::ALL) return static_cast<unsigned char>(sign) >= ' ' || (_multiline && sign == '\n');
    const bool isDigit = sign >= '0' && sign <= '9';
    if (_signs == Signs::DIGITS) return isDigit;
    // Nothing may come before a minus sign. Further down, a point is taken only if there is none
    // on either side, and a minus only at the very beginning.
    if (after.starts_with('-')) return false;
    if (sign == '.') return before.find('.') == before.npos && after.find('.') == after.npos;
    return isDigit || (sign == '-' && before.empty());
}

// Unfinished text from the input method stays outside `_content`: layOut shows it in place of the
// selection, and no TextChanged goes out before `insert`.
void EditBox::compose(std::string_view unfinished) {
    if (unfinished == _unfinished) return;
    _unfinished = unfinished;
    _stale = true;
    _blink = 0;
}

// Builds the new text sign by sign next to what surrounds the selection, then replaces the
// selection in one go. The selected characters do not count towards the maximum length, as they
// are about to go.
void EditBox::insert(std::string_view typed) {
    compose({});
    _tapTime = -1;
    const auto [from, to] = _content.selection();
    std::string before = getText().substr(0, from);
    const std::string_view after = std::string_view(getText()).substr(to);
    std::size_t length = countCharacters(before) + countCharacters(after);
    while (!typed.empty() && (_maxLength <= 0 || length < static_cast<std::size_t>(_maxLength))) {
        const std::string_view sign = takeCharacter(typed);
        if (!takes(sign[0], before, after)) {
            // Searched from `from` on, so only digits that were just typed or pasted count. Where
            // digits alone are allowed, "1,250 gold" gives 1250: the comma is skipped and the
            // space ends it. Signs in front of the number are skipped as well.
            const bool hasNumber = _signs != Signs::ALL && before.find_first_of("0123456789", from) != before.npos;
            if (hasNumber && sign != ",") break;  // what follows a pasted number is none of it
            continue;
        }
        before += sign;
        ++length;
    }
    const std::string taken = before.substr(from);
    if (taken.empty()) return;  // what is selected stays for a sign that fits
    // Typing over a selection with the same text moves the caret but is no change to tell of.
    const bool isSame = taken == _content.selected();
    _content.replace(taken);
    _atLineEnd = false;
    if (!isSame) changed();
}

void EditBox::erase(std::size_t reach) {
    // Without a selection, everything from the caret to `reach` is selected first. At the end of
    // the text that is still nothing, and no change is told.
    if (_content.selection().empty()) _content.moveTo(reach, true);
    if (_content.selection().empty()) return;
    _content.replace({});
    _atLineEnd = false;
    changed();
}

std::string_view EditBox::getSelectedText() const { return isComposing() ? std::string_view() : _content.selected(); }

// ---- The caret

void EditBox::moveCaret(std::size_t place, bool selects, bool atLineEnd) {
    _content.moveTo(place, selects);
    _atLineEnd = atLineEnd;
    _blink = 0;
}

void EditBox::press(TextKey key, bool selects, bool byWord) {
    if (isComposing()) return;  // then the key is the input method's
    const EditedText::Range range = _content.selection();
    // With 3 to 7 selected, LEFT puts the caret at 3 and RIGHT at 7, rather than one step away
    // from it.
    const bool leaves = !selects && !range.empty();  // a selection, at the end that the key names
    switch (key) {
        case TextKey::LEFT:
            return moveCaret(leaves ? range.from : _content.previous(byWord), selects);
        case TextKey::RIGHT:
            return moveCaret(leaves ? range.to : _content.next(byWord), selects);
        case TextKey::BACKSPACE:
            return erase(_content.previous(byWord));
        case TextKey::DELETE:
            return erase(_content.next(byWord));
        case TextKey::ALL:
            return _content.selectAll();
        case TextKey::UP:
        case TextKey::DOWN:
        case TextKey::HOME:
        case TextKey::END:
            break;
    }
    // No stop means there is no line further up or down, or that the key goes by word; then the
    // caret jumps to the beginning or end of the whole text.
    const TextStop* stop = byWord ? nullptr : stopBeside(key);
    if (stop) return take(*stop, selects);
    moveCaret(key == TextKey::UP || key == TextKey::HOME ? 0 : getText().size(), selects);
}

void EditBox::take(const TextStop& stop, bool selects) {
    // `stop` must be an element of `_stops`, since its address and its neighbour are used. Where a
    // line wraps, two stops share one byte; the first of them is the end of the upper line.
    const bool isLast = &stop == &_stops.back();
    moveCaret(stop.byte, selects, !isLast && (&stop)[1].byte == stop.byte);
}

const TextStop& EditBox::caretStop() {
    layOut();
    // While composing, the caret stands behind the unfinished text, which is part of what the
    // stops were made from.
    const std::size_t place = isComposing() ? _content.selection().from + _unfinished.size() : _content.caret();
    const auto isBefore = [](const TextStop& stop, std::size_t byte) { return stop.byte < byte; };
    auto stop = std::lower_bound(_stops.begin(), _stops.end(), place, isBefore);
    if (stop == _stops.end()) return _stops.back();
    // Of two stops for the same byte, the second begins the next line. It is taken unless the
    // caret was put at the end of the upper one.
    if (!_atLineEnd && stop + 1 != _stops.end() && stop[1].byte == place) ++stop;
    return *stop;
}

const TextStop& EditBox::stopAt(Vec2 local) {
    const Vec2 corner = textCorner();
    // Stops count y downwards from the upper corner of the text, the box counts upwards. Pairs
    // compare the line first and the distance along it second, so a touch beyond a short line
    // still lands on that line.
    const float x = local.x - corner.x, y = corner.y - local.y;
    const auto distance = [&](const TextStop& stop) {
        return std::pair(std::abs(stop.middle - y), std::abs(stop.x - x));
    };
    return *std::min_element(_stops.begin(), _stops.end(), [&](auto& a, auto& b) { return distance(a) < distance(b); });
}

const TextStop* EditBox::stopBeside(TextKey key) {
    const TextStop from = caretStop();
    const TextStop* best = nullptr;
    const auto isNearer = [&](const TextStop& stop) {
        if (key == TextKey::HOME || key == TextKey::END)
            return stop.middle == from.middle && (!best || (key == TextKey::END) == (stop.x >= best->x));
        // Only lines on the side of the key count. Among them the nearest line wins, then the stop
        // closest to the caret's x.
        if (key == TextKey::UP ? stop.middle >= from.middle : stop.middle <= from.middle) return false;
        const auto distance = [&](const TextStop& s) {
            return std::pair(std::abs(s.middle - from.middle), std::abs(s.x - from.x));
        };
        return !best || distance(stop) < distance(*best);
    };
    for (const TextStop& stop : _stops)
        if (isNearer(stop)) best = &stop;
    return best;
}

Rect EditBox::getCaretBox() {
    const Vec2 corner = textCorner();
    // `textCorner` has already laid out the text and scrolled it to the caret, so both values
    // belong to the same state.
    const TextStop& stop = caretStop();
    const float height = _style.size * 1.1f;
    return {corner.x + stop.x, corner.y - stop.middle - height / 2, CARET_WIDTH, height};
}

// ---- Settings

void EditBox::restyle(const TextStyle& style) {
    _style = style;
    _stale = true;
}

void EditBox::setPlaceHolder(std::string_view text, ColourValue color) {
    _placeHolder = text;
    _placeHolderColor = color;
    _stale = true;
}

void EditBox::setMultiline(bool lines) {
    _multiline = lines;
    _stale = true;
}

void EditBox::setTextColor(ColourValue color) {
    TextStyle style = _style;
    style.color = color.color();
    restyle(style);
}

void EditBox::setFontSize(float size) {
    TextStyle style = _style;
    style.size = size;
    restyle(style);
}

void EditBox::setContentSize(Size size) {
    // Compared before the base class takes the new size; wrapping and the shrinking of a hint
    // depend on it.
    _stale = _stale || size != getSize();
    Picturebox::setContentSize(size);
}

// ---- Editing

void EditBox::startEditing() { Engine::get().widgets().edit(this); }

void EditBox::endEditing() {
    // Without this check, a box that is not being edited would end the editing of another one.
    if (_editing) Engine::get().widgets().edit(nullptr);
}

void EditBox::setEditing(bool editing) {
    _editing = editing;
    _unfinished.clear();
    _scrolled = {0, 0};
    _stale = true;
    moveCaret(getText().size(), false);
    setTicking(editing);
    // Listeners may drop the box or end the editing again, so it is kept alive and `_editing` is
    // read once more below.
    const NodeRef alive = weak_from_this().lock();
    (editing ? AttachWithIme : DetachWithIme)(*this);
    if (_editing && _signs != Signs::ALL) _content.selectAll();  // a number is seldom added to
}

// A finger that goes the way of a list around the box scrolls that, until the box is being edited.
void EditBox::touched(TouchPhase phase, Vec2 local) {
    if (phase == TouchPhase::BEGAN) {
        _pressedAt = local;
        _selecting = false;
    }
    if (phase != TouchPhase::MOVED) return;
    const Vec2 way = local - _pressedAt;
    if (!_selecting && std::hypot(way.x, way.y) < (_editing ? SELECT_START : EDIT_START)) return;
    if (!_editing) startEditing();
    // Asked again, because starting to edit need not have succeeded.
    if (!_editing || isComposing()) return;
    // The first step of a drag puts the fixed end of the selection where the finger went down;
    // from then on only the other end moves.
    if (!std::exchange(_selecting, true)) take(stopAt(_pressedAt), false);
    take(stopAt(local), true);
}

void EditBox::clickedAt(Vec2 local) {
    // The click that ends a drag must not undo its selection.
    if (_selecting) return;
    const double now = Engine::get().clock().processTime();
    const Vec2 way = local - _tappedAt;
    const bool isSecond = now - _tapTime < DOUBLE_TAP_TIME && std::hypot(way.x, way.y) < DOUBLE_TAP_REACH;
    // Worked out before editing starts: the first tap on a number leaves all of it selected
    // instead of placing the caret.
    const bool selectsAll = !_editing && _signs != Signs::ALL;
    // A second tap uses up the pair, so a third quick one counts as a first again.
    _tapTime = isSecond ? -1 : now;
    _tappedAt = local;
    startEditing();
    if (!_editing || isComposing() || selectsAll) return;
    if (isSecond) return _content.selectWord(stopAt(local).byte);
    take(stopAt(local), false);
}

void EditBox::onExit() {
    Picturebox::onExit();
    endEditing();
}

void EditBox::tick(float seconds) {
    // One round lasts 1 second, and the caret is drawn in its first half. Typing and moving set
    // the time back to 0, so the caret is visible right after them.
    _blink += seconds;
    if (_blink > 2 * BLINK) _blink = 0;
}

// ---- How it looks

void EditBox::layOut() {
    if (!_stale) return;
    // Asked for by every method that needs `_layout` or `_stops`, but done only after a change.
    // References into `_stops` do not outlive the next real layout.
    _stale = false;
    const bool hint = getText().empty() && !isComposing();
    TextStyle style = _style;
    if (hint) style.color = _placeHolderColor.color();
    std::string shown = hint ? _placeHolder : getText();
    if (const auto [from, to] = _content.selection(); isComposing()) shown.replace(from, to - from, _unfinished);
    const float width = _multiline ? std::max(1.f, textRoom().width) : 0;
    Fonts& fonts = Engine::get().fonts();
    _layout = fonts.layout(shown, style, width, Align::LEFT);
    if (const float room = textRoom().width; hint && !_multiline && room > 0 && _layout.size.width > room) {
        // A hint 250 wide in a room of 200 is laid out again at 0.8 of its size.
        style.size *= room / _layout.size.width;  // a hint cannot be scrolled
        _layout = fonts.layout(shown, style, width, Align::LEFT);
    }
    _stops = fonts.stops(hint ? "" : shown, style, width);
}

Rect EditBox::textRoom() const { return {INSET, 4, getWidth() - 2 * INSET, getHeight() - 8}; }

// While typing it is scrolled just as far as the caret needs; afterwards the beginning shows.
Vec2 EditBox::textCorner() {
    layOut();
    const Rect room = textRoom();
    const Size text = _layout.size;
    if (_editing) {
        const TextStop& caret = caretStop();
        const float line = _style.size * 0.6f;
        const auto follow = [](float& scrolled, float from, float to, float length, float all) {
            // Moves only if the caret would be outside. In a room of 100 with nothing scrolled, a
            // caret from 130 to 132 scrolls to 32; going back to 50 leaves it there, and 20 brings
            // it to 20. The inner max keeps the bounds in order when the room is smaller than the
            // caret's line.
            scrolled = std::clamp(scrolled, to - length, std::max(from, to - length));
            scrolled = std::clamp(scrolled, 0.f, std::max(0.f, all - length));
        };
        follow(_scrolled.x, caret.x, caret.x + CARET_WIDTH, room.width, text.width + CARET_WIDTH);
        follow(_scrolled.y, caret.middle - line, caret.middle + line, room.height, text.height);
    }
    if (_multiline) return {room.x, room.y + room.height + _scrolled.y};
    const float spare = std::max(0.f, room.width - text.width);
    // A single line is centred in height: in a room from 4 to 44, a text 20 high has its upper
    // edge at 34.
    return {room.x - _scrolled.x + spare * static_cast<float>(_align) / 2, room.y + (room.height + text.height) / 2};
}

void EditBox::draw(const DrawContext& context) {
    Picturebox::draw(context);
    const Vec2 corner = textCorner();
    const Rect room = textRoom();
    const Brush paint = brush(context);
    const bool clips = _layout.size.width > room.width || _layout.size.height > room.height;
    // Wider by the caret, which would otherwise be cut off behind the last character.
    if (clips) context.renderer.pushClip(context.world, {room.x, room.y, room.width + CARET_WIDTH, room.height});
    const EditedText::Range selected = _content.selection();
    // Drawn before the text so that it lies behind it. With 1.2 of the font size it reaches 0.6
    // below and 0.6 above the middle of the line.
    if (_editing && !isComposing()) drawUnder(context, selected, _style.size * 1.2f, SELECTED_ALPHA);
    Engine::get().fonts().draw(context.renderer, _layout, context.world * Affine{1, 0, 0, 1, corner.x, corner.y},
                               paint.color.a / 255.f, paint.shader);
    if (isComposing()) drawUnder(context, {selected.from, selected.from + _unfinished.size()}, 2, 255);
    if (_editing && _blink < BLINK) {
        Brush bar = paint;
        bar.color = _style.color;
        context.renderer.quad(context.renderer.white(), context.world, getCaretBox(), {0, 0, 1, 1}, bar);
    }
    if (clips) context.renderer.popClip();
}

// A stripe along the foot of a part of the text, line by line.
void EditBox::drawUnder(const DrawContext& context, EditedText::Range range, float height, std::uint8_t alpha) {
    if (range.empty()) return;
    Brush paint = brush(context);
    paint.color = _style.color;
    paint.color.a = alpha;
    const Vec2 corner = textCorner();
    // Relies on the stops of one line being next to each other, from left to right.
    for (auto first = _stops.begin(); first != _stops.end();) {
        auto next = std::find_if(first, _stops.end(), [&](auto& stop) { return stop.middle != first->middle; });
        const auto last = next - 1;
        // Starts the wrong way round, from the last stop to the first, so that a line without any
        // stop in the range draws nothing.
        float left = last->x, right = first->x;
        for (auto stop = first; stop != next; ++stop) {
            if (stop->byte < range.from || stop->byte > range.to) continue;
            left = std::min(left, stop->x);
            right = std::max(right, stop->x);
        }
        const float foot = corner.y - first->middle - _style.size * 0.6f;
        if (left < right)
            context.renderer.quad(context.renderer.white(), context.world,
                                  {corner.x + left, foot, right - left, height}, {0, 0, 1, 1}, paint);
        first = next;
    }
}

void EditBox::removeAllEvents() {
    Picturebox::removeAllEvents();
    for (auto* signal : {&TextChanged, &AttachWithIme, &DetachWithIme}) signal->disconnectAll();
}

void EditBox::copyFrom(const Widget& other) {
    Picturebox::copyFrom(other);
    // `other` must be an EditBox; the cast does not check it. Scrolling, unfinished text and
    // listeners are not taken over here.
    auto& from = static_cast<const EditBox&>(other);
    _content = from._content;
    _placeHolder = from._placeHolder;
    _placeHolderColor = from._placeHolderColor;
    _style = from._style;
    _maxLength = from._maxLength;
    _signs = from._signs;
    _align = from._align;
    _multiline = from._multiline;
}

}  // namespace nx
