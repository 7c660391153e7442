/*
 * Lays the text out as soon as the text, font size or outline changes, so that the content size is
 * right at once, and draws the stored layout. The colour is part of that layout, but setColor()
 * does not tell the label, so draw() compares the two and lays out again if they differ.
 */
#include "platform/scene/SceneLabel.h"

#include "platform/Engine.h"

namespace nx {

SceneLabel::SceneLabel(std::string_view text, float fontSize) {
    setAnchorPoint({0.5f, 0.5f});
    _style.size = fontSize;
    setText(text);
}

void SceneLabel::setText(std::string_view text) {
    if (text == _text) return;
    _text = text;
    arrange();
}

void SceneLabel::setText(std::int64_t number) { setText(std::to_string(number)); }

void SceneLabel::setFontSize(float size) {
    if (size == _style.size) return;
    _style.size = size;
    arrange();
}

void SceneLabel::setOutline(Color color, float width) {
    _style.outlineColor = color;
    _style.outline = width;
    arrange();
}

void SceneLabel::resetLook() {
    // The colour goes first, because setOutline() lays out and copies it into the style.
    setColor({});
    setOutline({0, 0, 0, 255}, 0);
}

void SceneLabel::arrange() {
    _style.color = _color;
    _layout = _text.empty() ? TextLayout() : Engine::get().fonts().layout(_text, _style, 0, Align::CENTER);
    setContentSize(_layout.size);
}

void SceneLabel::draw(const DrawContext& context) {
    if (_text.empty() || _opacity <= 0 || !inSight(context, {0, 0, _size.width, _size.height})) return;
    if (_style.color != _color) arrange();
    const Brush look = brush(context);
    // Only opacity and shader are passed on, as the layout already has its colour. It is placed
    // from y = height instead of the node's origin.
    Engine::get().fonts().draw(context.renderer, _layout, context.world * Affine{1, 0, 0, 1, 0, _size.height},
                               static_cast<float>(look.color.a) / 255, look.shader);
}

}  // namespace nx
