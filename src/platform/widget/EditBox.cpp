// The input box: what may be typed, and when it tells of it.
#include <algorithm>

#include "platform/Engine.h"
#include "platform/text/Utf8.h"
#include "platform/widget/WidgetManager.h"
#include "platform/widget/Widgets.h"

namespace nx {
namespace {

constexpr float INSET = 14;
constexpr float BLINK = 0.5f;

}  // namespace

EditBox::EditBox(std::string name) : Picturebox(std::move(name)) { _takesTouches = Takes::YES; }

void EditBox::setText(std::string_view text) { change(std::string(text)); }

void EditBox::change(std::string text) {
    if (text == _text) return;
    _text = std::move(text);
    _stale = true;
    if (_telling) return;  // a listener that corrects the text does not hear of its own correction
    const NodeRef alive = weak_from_this().lock();
    _telling = true;
    TextChanged(*this);
    _telling = false;
}

bool EditBox::takes(char sign, std::string_view after) const {
    if (_signs == Signs::ALL) return static_cast<unsigned char>(sign) >= ' ' || (_multiline && sign == '\n');
    if (sign >= '0' && sign <= '9') return true;
    if (_signs == Signs::DIGITS) return false;
    return sign == '-' ? after.empty() : sign == '.' && after.find('.') == after.npos;
}

void EditBox::compose(std::string_view unfinished) {
    if (unfinished == _unfinished) return;
    _unfinished = unfinished;
    _stale = true;
    _blink = 0;
}

void EditBox::insert(std::string_view typed) {
    compose({});
    std::string text = _text;
    std::size_t length = countCharacters(text);
    while (!typed.empty() && (_maxLength <= 0 || length < static_cast<std::size_t>(_maxLength))) {
        const std::string_view sign = takeCharacter(typed);
        if (!takes(sign[0], text)) continue;
        text += sign;
        ++length;
    }
    _blink = 0;
    change(std::move(text));
}

void EditBox::erase() {
    if (_text.empty() || isComposing()) return;  // then the key is the input method's
    _blink = 0;
    change(std::string(firstCharacters(_text, countCharacters(_text) - 1)));
}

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
    _stale = _stale || size != getSize();
    Picturebox::setContentSize(size);
}

void EditBox::startEditing() { Engine::get().widgets().edit(this); }

void EditBox::endEditing() {
    if (_editing) Engine::get().widgets().edit(nullptr);
}

void EditBox::setEditing(bool editing) {
    _editing = editing;
    _unfinished.clear();
    _stale = true;  // the placeholder makes room for the cursor
    _blink = 0;
    setTicking(editing);
    const NodeRef alive = weak_from_this().lock();
    (editing ? AttachWithIme : DetachWithIme)(*this);
}

void EditBox::clickedAt(Vec2) { startEditing(); }

void EditBox::onExit() {
    Picturebox::onExit();
    endEditing();
}

void EditBox::tick(float seconds) {
    _blink += seconds;
    if (_blink > 2 * BLINK) _blink = 0;
}

const TextLayout& EditBox::shownText() {
    if (_stale) {
        const bool hint = _text.empty() && !_editing;
        TextStyle style = _style;
        if (hint) style.color = _placeHolderColor.color();
        const float width = _multiline ? std::max(1.f, getWidth() - 2 * INSET) : 0;
        _layout = Engine::get().fonts().layout(hint ? _placeHolder : _text + _unfinished, style, width, Align::LEFT);
        _stale = false;
    }
    return _layout;
}

void EditBox::draw(const DrawContext& context) {
    Picturebox::draw(context);
    const TextLayout& text = shownText();
    const Rect room{INSET, 4, getWidth() - 2 * INSET, getHeight() - 8};
    // The end stays in sight while typing, the beginning afterwards.
    const float over = _editing ? std::max(0.f, text.size.width + 3 - room.width) : 0;
    const float spare = _multiline ? 0 : std::max(0.f, room.width - text.size.width);
    const float left = room.x - over + spare * static_cast<float>(_align) / 2;
    float top = room.y + (room.height + text.size.height) / 2;
    if (_multiline) top = std::max(room.y + room.height, _editing ? room.y + text.size.height : 0);
    const Brush paint = brush(context);
    const bool clips = text.size.width > room.width || text.size.height > room.height;
    if (clips) context.renderer.pushClip(context.world, room);
    Engine::get().fonts().draw(context.renderer, text, context.world * Affine{1, 0, 0, 1, left, top},
                               paint.color.a / 255.f, paint.shader);
    if (_editing) drawCursor(context, {left, top});
    if (clips) context.renderer.popClip();
}

void EditBox::drawCursor(const DrawContext& context, Vec2 corner) {
    const TextLayout& text = shownText();
    const float height = _style.size * 1.1f;
    Vec2 end{0, text.size.height > 0 ? text.size.height - height : -height / 2};  // of the text, y downwards
    if ((isComposing() || !_text.ends_with('\n')) && !text.pieces().empty()) {
        const Rect& last = text.pieces().back().box;
        end = {last.x + last.width, last.y + (last.height - height) / 2};
    }
    Brush paint = brush(context);
    paint.color = _style.color;
    const Vec2 foot{corner.x + end.x, corner.y - end.y - height};
    auto bar = [&](Rect where) {
        context.renderer.quad(context.renderer.white(), context.world, where, {0, 0, 1, 1}, paint);
    };
    if (_blink < BLINK) bar({foot.x + 1, foot.y, 2, height});
    if (!isComposing()) return;
    const float width = std::min(end.x, Engine::get().fonts().layout(_unfinished, _style, 0, Align::LEFT).size.width);
    bar({foot.x - width, foot.y - 2, width, 2});
}

void EditBox::removeAllEvents() {
    Picturebox::removeAllEvents();
    for (auto* signal : {&TextChanged, &AttachWithIme, &DetachWithIme}) signal->disconnectAll();
}

void EditBox::copyFrom(const Widget& other) {
    Picturebox::copyFrom(other);
    auto& from = static_cast<const EditBox&>(other);
    _text = from._text;
    _placeHolder = from._placeHolder;
    _placeHolderColor = from._placeHolderColor;
    _style = from._style;
    _maxLength = from._maxLength;
    _signs = from._signs;
    _align = from._align;
    _multiline = from._multiline;
}

}  // namespace nx
