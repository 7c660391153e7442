/*
 * Implements the plain widgets: how each is filled, measured, drawn and cloned. Setters store a
 * value and, where the needed room may change, report it with contentChanged(), which is what
 * measureContent() answers for. Drawing happens in the widget's own space, with y upwards, through
 * context.world and the brush made from the context. Labels put off the costly step: setters only
 * mark the text layout stale, and the next caller that needs it builds it. The copyFrom()
 * overrides call their base first and then take over their own fields, pictures and layouts
 * included, so that a clone repeats no lookup.
 */
#include "platform/widget/Widgets.h"

#include <algorithm>
#include <cmath>

#include "platform/Engine.h"
#include "platform/Log.h"
#include "platform/gfx/Markup.h"
#include "platform/widget/WidgetManager.h"

namespace nx {
namespace {

// An empty name means no picture and never reaches the picture store, so callers have to expect
// null.
PictureRef pictureNamed(std::string_view name) { return name.empty() ? nullptr : Engine::get().pictures().get(name); }

// The part of a picture that fills the room without being distorted. Faces are in the upper half, so the foot goes
// first.
Rect croppedPart(Size picture, Size room) {
    constexpr float SHARE_CUT_ABOVE = 0.25f;
    // The larger ratio makes the picture cover the room in both directions. A 100 by 200 picture
    // in a 100 by 100 room gets scale 1 and the part {0, 0.125, 1, 0.5}: an eighth is lost above
    // and three eighths below. The result is in shares of the picture, not in pixels.
    const float scale = std::max(room.width / picture.width, room.height / picture.height);
    const float width = room.width / (picture.width * scale), height = room.height / (picture.height * scale);
    return {(1 - width) / 2, (1 - height) * SHARE_CUT_ABOVE, width, height};
}

}  // namespace

// Only the pointer to the name is kept until the first call, so the name has to live as long as
// the object, as a string literal does.
const Picture& OwnPicture::get() const {
    if (!_picture) _picture = pictureNamed(_name);
    return *_picture;
}

// ---- UI

bool UI::load(std::string_view layoutFile) {
    // The old content goes first, so after a failure the root is empty and does not still show the
    // previous screen.
    unload();
    if (layoutFile.empty()) return true;
    WidgetRef layout;
    try {
        layout = Engine::get().widgets().loadLayout(layoutFile, _master);
    } catch (const std::exception& error) {
        logEvent(LogLevel::LL_ERROR, error.what());
        return false;
    }
    // The root keeps the name it was created with, whatever the copying below brings along from
    // the layout's root. The children are then moved, not cloned: the loop always takes the front
    // one and ends because addChild() takes it away from its old parent.
    const std::string name = _name;
    copyFrom(*layout);
    _name = name;
    while (!layout->getChildren().empty()) Node::addChild(layout->getChildren().front());
    return true;
}

void UI::unload() { removeAllChildren(); }

void UI::adapScreenSize() {
    setAlignment(HAlign::CENTER, VAlign::CENTER);
    setAnchorPoint({0.5f, 0.5f});
    setPosition(Vec2{0, 0});
    _ownWidth = _ownHeight = true;  // whatever its content comes to need
    setContentSize(Engine::get().widgets().getAdjustDesignSize());
}

void UI::draw(const DrawContext& context) {
    if (!_maskEnabled || _mask.a <= 0) return;
    // Reaches far beyond the widget, so that the edges stay covered while the screen grows or slides in.
    const Size size = getSize();
    // Colour comes from the mask alone, while the widget's own opacity still counts: a brush alpha
    // of 128 with a mask alpha of 0.5 gives 64. So the mask fades together with its screen.
    Brush paint = brush(context);
    const Color mask = _mask.color();
    paint.color = {mask.r, mask.g, mask.b, static_cast<std::uint8_t>(paint.color.a * _mask.a)};
    context.renderer.quad(context.renderer.white(), context.world,
                          {-size.width, -size.height, size.width * 3, size.height * 3}, {0, 0, 1, 1}, paint);
}

// The cast is unchecked, here and in the other copyFrom() overrides: the source has to be of the
// same kind as the target.
void UI::copyFrom(const Widget& other) {
    Widget::copyFrom(other);
    auto& from = static_cast<const UI&>(other);
    _maskEnabled = from._maskEnabled;
    _mask = from._mask;
}

// ---- Pictures

void Picturebox::setImage(std::string_view name) {
    // Setting the same name again costs neither a lookup nor a new arrangement, so screens may
    // call this on every refresh.
    if (name == _image) return;
    _image = name;
    _picture = pictureNamed(name);
    contentChanged();
}

Size Picturebox::getImageSize() const { return _picture ? _picture->size : Size{}; }

void Picturebox::sizeToImage() {
    if (_picture) setSize(_picture->size);
}

// A frame takes the size of what it holds.
Size Picturebox::measureContent(float) const {
    // With end caps and children the picture is only a frame: it asks for no room of its own, and
    // the children decide. Without children it falls back to the picture's size.
    const bool frame = _picture && _picture->cap.width > 0 && !_children.empty();
    return frame ? Size{} : getImageSize();
}

void Picturebox::draw(const DrawContext& context) {
    if (!_picture) return;
    const Size size = getSize();
    Rect part = _isCropped ? croppedPart(_picture->size, size) : Rect{0, 0, 1, 1};
    // A flip starts at the far edge and runs backwards: {0.25, 0, 0.5, 1} becomes {0.75, 0, -0.5,
    // 1}. As the cropping came first, the same part shows, only mirrored.
    if (_flipX) part = {part.x + part.width, part.y, -part.width, part.height};
    if (_flipY) part = {part.x, part.y + part.height, part.width, -part.height};
    drawPicture(context.renderer, *_picture, context.world, {0, 0, size.width, size.height}, brush(context), part);
}

void Picturebox::copyFrom(const Widget& other) {
    Widget::copyFrom(other);
    auto& from = static_cast<const Picturebox&>(other);
    // Name and picture have to go together: setImage() trusts an equal name to mean that the
    // picture is already there.
    _image = from._image;
    _picture = from._picture;
    _isCropped = from._isCropped;
}

Button::Button(std::string name) : Picturebox(std::move(name)) { _takesTouches = Takes::YES; }

void Button::setCaption(std::string_view text) {
    // Searches level by level, so a label directly in the button wins over one nested deeper, and
    // on one level the earlier child wins. Rich labels count too. Without any label the call does
    // nothing.
    std::vector<const Node*> level{this}, next;
    for (; !level.empty(); level.swap(next), next.clear())
        for (const Node* parent : level)
            for (const NodeRef& child : parent->getChildren()) {
                if (auto* label = dynamic_cast<Label*>(child.get())) return label->setText(text);
                next.push_back(child.get());
            }
}

void StatePicture::setImages(std::vector<std::string> images) {
    _images = std::move(images);
    // Applies the current number to the new list, so images and state can be set in either order.
    setState(_state);
}

void StatePicture::setState(int state) {
    // The number is kept even when no picture belongs to it. State 2 with two images shows
    // nothing, and a later list of three then shows its last.
    _state = state;
    const bool known = state >= 0 && state < static_cast<int>(_images.size());
    setImage(known ? std::string_view(_images[state]) : std::string_view());
}

void StatePicture::copyFrom(const Widget& other) {
    Picturebox::copyFrom(other);
    auto& from = static_cast<const StatePicture&>(other);
    _images = from._images;
    _state = from._state;
}

// ---- Texts

// What a player wrote is escaped before anybody knows which kind of label will show it.
TextLayout Label::makeLayout(float maxWidth) const {
    return Engine::get().fonts().layout(withoutEscapes(_text), _style, maxWidth, _align);
}

TextLayout RichLabel::makeLayout(float maxWidth) const {
    return Engine::get().fonts().layoutRich(_text, _style, maxWidth, _align);
}

// Several changes in a row cost one layout, as long as nobody asks for it in between. A width of 0
// means no limit. The reference is good only until the next rebuild.
const TextLayout& Label::textLayout() const {
    if (_stale) {
        _layout = makeLayout(_wrap ? getWidth() : 0);
        _stale = false;
    }
    return _layout;
}

// For changes that can alter the text's size. A label sized by its content then has to be arranged
// anew; others only rebuild their layout.
void Label::textChanged() {
    _stale = true;
    if (sizedByContent()) contentChanged();
}

void Label::setText(std::string_view text) {
    if (text == _text) return;
    _text = text;
    textChanged();
}

// The temporary string lives until the inner call returns, and that call has copied it by then.
void Label::setText(std::int64_t number) { setText(std::string_view(std::to_string(number))); }

void Label::setTextColor(ColourValue color) {
    if (_style.color == color.color()) return;
    _style.color = color.color();
    // The style goes into the layout, so a new colour needs a new one, but the size stays and
    // contentChanged() is not called. Alignment works the same way.
    _stale = true;
}

void Label::setFontSize(float size) {
    if (_style.size == size) return;
    _style.size = size;
    textChanged();
}

void Label::setTextAlign(Align align) {
    if (_align == align) return;
    _align = align;
    _stale = true;
}

void Label::setLetterSpacing(float spacing) {
    if (_style.letterSpacing == spacing) return;
    _style.letterSpacing = spacing;
    textChanged();
}

void Label::setLineSpacing(float spacing) {
    if (_style.lineSpacing == spacing) return;
    _style.lineSpacing = spacing;
    textChanged();
}

void Label::setOutline(ColourValue color, float width) {
    _style.outline = width;
    _style.outlineColor = color.color();
    textChanged();
}

void Label::setWrap(bool wrap) {
    if (_wrap == wrap) return;
    _wrap = wrap;
    textChanged();
}

Size Label::getTextSize() const { return textLayout().size; }

void Label::sizeToText(float maxWidth) {
    if (maxWidth > 0) _wrap = true;
    // Wrapping may have been switched on just above. A layout made without it must not pass for
    // the current one in measureContent().
    _stale = true;
    setSize(measureContent(maxWidth > 0 ? maxWidth : _wrap ? getWidth() : 0));
}

Size Label::measureContent(float widthLimit) const {
    const float limit = _wrap ? widthLimit : 0;
    // The layout on show is reused only if it was made under the same limit. Otherwise a temporary
    // one is measured, and the one kept for drawing stays untouched.
    const bool asShown = !_stale && (!_wrap || limit == getWidth());
    const Size size = asShown ? _layout.size : makeLayout(limit).size;
    // A whole unit, or rounding would wrap the last sign of a label that has just its text's width.
    return {std::ceil(size.width), std::ceil(size.height)};
}

void Label::setContentSize(Size size) {
    // Has to compare before the base class stores the new size. Without wrapping the lines do not
    // depend on the width, so the layout survives a resize.
    if (_wrap && size.width != getWidth()) _stale = true;
    Widget::setContentSize(size);
}

Affine Label::textPlace() const {
    const TextLayout& layout = textLayout();
    const Size box = getSize();
    // Shrinking never enlarges: text 200 wide in a box of 100 gets 0.5, in a box of 300 it stays
    // at 1. Half of the alignment's number is the share of spare room put before the text. With
    // the number 1, text of 120 by 20 in a box of 200 by 50 starts at x 40, and its upper edge is
    // at y 20 + 15 = 35.
    const float scale = _shrink && box.width > 0 && layout.size.width > box.width ? box.width / layout.size.width : 1;
    const Size text{layout.size.width * scale, layout.size.height * scale};
    return {scale,
            0,
            0,
            scale,
            (box.width - text.width) * static_cast<float>(layout.align) / 2,
            text.height + (box.height - text.height) * static_cast<float>(_vertical) / 2};
}

Rect Label::getTextBox() const {
    const Affine place = textPlace();
    const Size size = getTextSize();
    // The place names the upper edge, while a rectangle starts at its lower one, hence the
    // subtraction: 35 - 20 = 15 in the example of textPlace().
    return {place.tx, place.ty - size.height * place.d, size.width * place.a, size.height * place.d};
}

void Label::draw(const DrawContext& context) {
    // Leaves before textLayout() is asked, so a label scrolled out of sight costs no layout.
    if (_text.empty() || !inSight(context, {0, 0, getWidth(), getHeight()})) return;
    const Brush paint = brush(context);
    Engine::get().fonts().draw(context.renderer, textLayout(), context.world * textPlace(), paint.color.a / 255.f,
                               paint.shader);
}

const std::string* Label::linkAt(Vec2 local) const {
    // Undoes placing and shrinking, then turns y round, because the layout counts downwards from
    // the text's top. The result points into the kept layout and dies with it.
    const Vec2 inText = textPlace().inverse().apply(local);
    const TextPiece* piece = textLayout().linkAt({inText.x, -inText.y});
    return piece ? &piece->link : nullptr;
}

// A label that only listens to its links lets every other touch pass to what lies below.
bool Label::takesPoint(Vec2 local) const {
    // Asks Widget::heard() and not the label's own heard(), which also counts ElementClicked and
    // would make the whole label catch touches.
    return _takesTouches == Takes::YES || Widget::heard() ? Widget::takesPoint(local) : linkAt(local) != nullptr;
}

void Label::clickedAt(Vec2 local) {
    if (!ElementClicked.connected()) return;
    // Hands out a copy of the link: a listener may set a new text, and the layout that holds the
    // link would be replaced while it is still being read.
    if (const std::string* link = linkAt(local)) ElementClicked(std::string(*link));
}

void Label::removeAllEvents() {
    Widget::removeAllEvents();
    ElementClicked.disconnectAll();
}

void Label::copyFrom(const Widget& other) {
    Widget::copyFrom(other);
    auto& from = static_cast<const Label&>(other);
    _text = from._text;
    _style = from._style;
    _align = from._align;
    _vertical = from._vertical;
    _wrap = from._wrap;
    _shrink = from._shrink;
    // Flag and layout travel together, so a clone of a label that was already laid out can draw at
    // once.
    _stale = from._stale;
    _layout = from._layout;
}

// ---- States, bars, marks

void StateContainer::setState(int state) {
    _state = state;
    // Counts widgets only; other nodes among the children neither take a number nor change their
    // visibility. Children added later are first shown or hidden by the next call, which is why an
    // equal state is not skipped.
    int index = 0;
    for (const NodeRef& child : _children)
        if (dynamic_cast<Widget*>(child.get())) child->setVisible(index++ == state);
}

void StateContainer::copyFrom(const Widget& other) {
    Widget::copyFrom(other);
    _state = static_cast<const StateContainer&>(other)._state;
}

ProgressBar::ProgressBar(std::string name) : Widget(std::move(name)) { setImages("kit/bar-back", "kit/bar-gold"); }

void ProgressBar::setImages(std::string_view back, std::string_view fill) {
    // The name is stored first and then looked up; an unchanged name keeps its picture. An empty
    // one leaves null, and draw() passes over that part.
    if (back != _backName) _back = pictureNamed(_backName = back);
    if (fill != _fillName) _fill = pictureNamed(_fillName = fill);
}

void ProgressBar::setMaximum(double maximum) {
    if (maximum == _maximum) return;
    _maximum = maximum;
    // The inner max keeps the upper bound from falling below the lower one, which std::clamp does
    // not allow. Listeners hear of it even if the value stays, because the percentage moves: 50 of
    // 100 is 50, 50 of 200 is 25.
    _value = std::clamp(_value, 0.0, std::max(0.0, maximum));
    ValueChanged(*this, getPercent());
}

void ProgressBar::setValue(double value) {
    // Anything not finite, such as the result of a division by zero, becomes 0; infinity does not
    // fill the bar.
    value = std::isfinite(value) ? std::clamp(value, 0.0, std::max(0.0, _maximum)) : 0;
    if (value == _value) return;
    _value = value;
    ValueChanged(*this, getPercent());
}

float ProgressBar::getPercent() const { return _maximum > 0 ? static_cast<float>(100 * _value / _maximum) : 0; }

void ProgressBar::draw(const DrawContext& context) {
    const Brush paint = brush(context);
    const Size size = getSize();
    if (_back) drawPicture(context.renderer, *_back, context.world, {0, 0, size.width, size.height}, paint);
    // The fill is drawn into a narrower rectangle, not cut off: 25 percent of a bar 300 wide gives
    // 75.
    const float width = size.width * getPercent() / 100;
    if (_fill && width > 0) drawPicture(context.renderer, *_fill, context.world, {0, 0, width, size.height}, paint);
}

void ProgressBar::removeAllEvents() {
    Widget::removeAllEvents();
    ValueChanged.disconnectAll();
}

void ProgressBar::copyFrom(const Widget& other) {
    Widget::copyFrom(other);
    auto& from = static_cast<const ProgressBar&>(other);
    _maximum = from._maximum;
    _value = from._value;
    _backName = from._backName;
    _fillName = from._fillName;
    _back = from._back;
    _fill = from._fill;
}

Slider::Slider(std::string name) : Widget(std::move(name)) { _takesTouches = Takes::YES; }

void Slider::setMaximum(int maximum) {
    _maximum = std::max(0, maximum);
    // The new limit has to be in place before this call, which pulls the value down to it and
    // raises ValueChanged only if that changed it.
    setValue(_value);
}

void Slider::setValue(int value) {
    value = std::clamp(value, 0, _maximum);
    if (value == _value) return;
    _value = value;
    ValueChanged(*this);
}

void Slider::touched(TouchPhase phase, Vec2 local) {
    // The knob is a square as high as the slider, and its middle can travel only the width less
    // one knob. At 340 by 40 the way is 300, so a finger at x 170 is at 0.5, which is step 50 of
    // 100. A slider no wider than its knob has no way to divide by and ignores touches.
    const float knob = getHeight(), way = getWidth() - knob;
    if (phase == TouchPhase::ENDED || way <= 0) return;
    const int step = static_cast<int>(std::lround(std::clamp((local.x - knob / 2) / way, 0.f, 1.f) * _maximum));
    // A screen may have set another value there; only the next step asks it again.
    if (std::exchange(_touchedStep, step) != step || phase == TouchPhase::BEGAN) setValue(step);
}

void Slider::draw(const DrawContext& context) {
    const Brush paint = brush(context);
    const float width = getWidth(), knob = getHeight(), track = 14, low = (knob - track) / 2;
    // The knob's left edge. In a slider of 340 by 40, value 50 of 100 puts it at 150, and the fill
    // reaches 170, hidden under the knob's middle.
    const float at = _maximum > 0 ? (width - knob) * _value / _maximum : 0;
    auto show = [&](const OwnPicture& picture, Rect where) {
        drawPicture(context.renderer, picture.get(), context.world, where, paint);
    };
    show(_track, {0, low, width, track});
    if (at > 0) show(_fill, {0, low, at + knob / 2, track});
    show(_knob, {at, 0, knob, knob});
}

void Slider::removeAllEvents() {
    Widget::removeAllEvents();
    ValueChanged.disconnectAll();
}

void Slider::copyFrom(const Widget& other) {
    Widget::copyFrom(other);
    auto& from = static_cast<const Slider&>(other);
    // The last touched step is left out, since it belongs to a finger on the other slider.
    _maximum = from._maximum;
    _value = from._value;
}

Checkbox::Checkbox(std::string name) : Widget(std::move(name)) { _takesTouches = Takes::YES; }

void Checkbox::clickedAt(Vec2) { _selected = !_selected; }

void Checkbox::drawMark(const DrawContext& context, const OwnPicture& mark) const {
    const Picture& picture = mark.get();
    const Size size = picture.size;
    // The mark keeps its picture's size and is centred, so a checkbox can be made larger for
    // fingers without stretching it.
    const Rect middle{(getWidth() - size.width) / 2, (getHeight() - size.height) / 2, size.width, size.height};
    drawPicture(context.renderer, picture, context.world, middle, brush(context));
}

void Checkbox::draw(const DrawContext& context) { drawMark(context, _selected ? _on : _off); }

void Checkbox::copyFrom(const Widget& other) {
    Widget::copyFrom(other);
    _selected = static_cast<const Checkbox&>(other)._selected;
}

void RadioButton::clickedAt(Vec2) {
    // Clears every radio button under the same parent, this one too, so its own mark has to be set
    // afterwards. Only a click does this; setSelected() leaves the others alone.
    if (_parent)
        for (const NodeRef& child : _parent->getChildren())
            if (auto* other = dynamic_cast<RadioButton*>(child.get())) other->_selected = false;
    _selected = true;
}

// Needed although it reads like the base's: the marks are private to each class, and
// Checkbox::draw() would show the square of its own pair.
void RadioButton::draw(const DrawContext& context) { drawMark(context, isSelected() ? _on : _off); }

void StarBar::setStars(float stars) {
    // There is no upper limit, because places() grows with the stars.
    stars = std::max(0.f, stars);
    if (stars == _stars) return;
    _stars = stars;
    contentChanged();
}

void StarBar::setMaximum(int stars) {
    _maximum = std::max(0, stars);
    contentChanged();
}

// A started star needs a whole place: 2.5 stars take 3 places with a maximum of 0, and 5 with a
// maximum of 5. Six stars with a maximum of 5 take 6.
int StarBar::places() const { return std::max(static_cast<int>(std::ceil(_stars)), _maximum); }

Size StarBar::measureContent(float) const {
    // Each place is a square, so the height decides the width: 5 places at 30 high need 150. The
    // fixed height serves only bars that have none yet.
    const float height = getHeight() > 0 ? getHeight() : 22;
    return {height * places(), height};
}

void StarBar::draw(const DrawContext& context) {
    const int count = places();
    // Also keeps the division by the count below from meeting zero.
    if (count == 0) return;
    const Brush paint = brush(context);
    // The stars stay square and whole in any box: 5 in 200 by 50 get a side of 40 and stand 5
    // above the lower edge.
    const float side = std::min(getHeight(), getWidth() / count);
    const float left = (getWidth() - side * count) / 2, low = (getHeight() - side) / 2;
    for (int i = 0; i < count; ++i) {
        const Rect place{left + side * i, low, side, side};
        const float filled = _stars - static_cast<float>(i);
        drawPicture(context.renderer, (filled >= 1 ? _on : _off).get(), context.world, place, paint);
        // Only a started star gets this far. Its dark picture is already drawn, and the bright one
        // goes over it, clipped to its left share: with 2.5 stars the third has 0.5.
        if (filled <= 0 || filled >= 1) continue;
        context.renderer.pushClip(context.world, {place.x, low, side * filled, side});
        drawPicture(context.renderer, _on.get(), context.world, place, paint);
        context.renderer.popClip();
    }
}

void StarBar::copyFrom(const Widget& other) {
    Widget::copyFrom(other);
    auto& from = static_cast<const StarBar&>(other);
    _stars = from._stars;
    _maximum = from._maximum;
}

void ClipArea::visitChildren(const DrawContext& context) {
    // The clip has to be taken off again after the children, or it would also cut whatever is
    // drawn after this widget.
    context.renderer.pushClip(context.world, {0, 0, getWidth(), getHeight()});
    Widget::visitChildren(context);
    context.renderer.popClip();
}

}  // namespace nx
