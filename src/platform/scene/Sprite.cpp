/*
 * Sprite shows a picture, or a window of it, as one quad; Sprite9 hands its picture to
 * drawSliced() with a cap that marks the middle. Both fill the rectangle from the origin to the
 * content size and draw nothing without a picture, opacity or a place in sight. Sprite keeps its
 * window as fractions of the picture and turns them into texture coordinates only when drawing.
 */
#include "platform/scene/Sprite.h"

#include <cmath>

#include "platform/Engine.h"
#include "platform/gfx/Opaque.h"
#include "platform/gfx/Renderer.h"

namespace nx {

Sprite::Sprite() { setAnchorPoint({0.5f, 0.5f}); }
Sprite::Sprite(std::string_view picture) : Sprite() { setPicture(picture); }

// A new picture resets the window and the size, so setTextureRect() has to come after it. Setting
// the same picture again leaves both alone.
void Sprite::setPicture(PictureRef picture) {
    if (picture == _picture) return;
    _picture = std::move(picture);
    if (!_picture) return;
    _part = {0, 0, 1, 1};
    setContentSize(_picture->size);
}

void Sprite::setPicture(std::string_view name, int priority) {
    setPicture(name.empty() ? nullptr : Engine::get().pictures().get(name, priority));
}

void Sprite::setTextureRect(Rect window) {
    if (!_picture) return;
    const Size whole = _picture->size;
    // Whole turns are dropped below: in a picture 100 wide, a window at x = 150 starts at 1.5 and
    // is kept as 0.5, which looks the same where the picture repeats.
    _part = {window.x / whole.width, window.y / whole.height, window.width / whole.width, window.height / whole.height};
    // A window that scrolls for hours would lose its fractions.
    _part.x -= std::floor(_part.x);
    _part.y -= std::floor(_part.y);
    setContentSize({window.width, window.height});
}

void Sprite::draw(const DrawContext& context) {
    const Rect target{0, 0, _size.width, _size.height};
    // hasPixels() is asked last, so only for a sprite that would otherwise show.
    if (!_picture || _opacity <= 0 || !inSight(context, target) || !hasPixels(context.renderer, *_picture)) return;
    const Brush look = brush(context, _blend);
    if (_picture->bleed > 0) {
        // A flipped axis starts at the far edge, 1, and runs backwards by 1.
        const Rect part{_flipX ? 1.f : 0.f, _flipY ? 1.f : 0.f, _flipX ? -1.f : 1.f, _flipY ? -1.f : 1.f};
        return drawSliced(context.renderer, *_picture, {}, context.world, target, look, part);
    }
    const Rect& whole = _picture->uv;
    Rect uv{whole.x + _part.x * whole.width, whole.y + _part.y * whole.height, _part.width * whole.width,
            _part.height * whole.height};
    // Covers the same stretch backwards: 0.2 with width 0.3 becomes 0.5 with width -0.3. The start
    // has to move before the width changes its sign.
    if (_flipX) uv.x += uv.width, uv.width = -uv.width;
    if (_flipY) uv.y += uv.height, uv.height = -uv.height;
    context.renderer.quad(*_picture->texture, context.world, target, uv, brushFor(*_picture, target, look));
}

Sprite9::Sprite9() { setAnchorPoint({0.5f, 0.5f}); }

Sprite9::Sprite9(std::string_view picture, Size size) : Sprite9() {
    // The size goes first, so that setPicture() finds one and keeps it; an empty size lets the
    // picture's stand.
    setContentSize(size);
    setPicture(picture);
}

void Sprite9::setPicture(PictureRef picture) {
    _picture = std::move(picture);
    if (!_picture) return;
    // Replaces a cap set by hand, even when the picture is the same, so setCap() belongs after
    // setPicture().
    _cap = _picture->cap;
    if (_size == Size{}) setContentSize(_picture->size);
}

void Sprite9::setPicture(std::string_view name) {
    setPicture(name.empty() ? nullptr : Engine::get().pictures().get(name));
}

void Sprite9::draw(const DrawContext& context) {
    const Rect target{0, 0, _size.width, _size.height};
    if (!_picture || _opacity <= 0 || !inSight(context, target)) return;
    const Rect part{_flipX ? 1.f : 0.f, _flipY ? 1.f : 0.f, _flipX ? -1.f : 1.f, _flipY ? -1.f : 1.f};
    drawSliced(context.renderer, *_picture, _cap, context.world, target, brush(context), part);
}

}  // namespace nx
