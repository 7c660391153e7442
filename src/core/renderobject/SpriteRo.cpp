/*
 * Shows pictures on pooled nodes and reads single colours from them. Pictures come from the
 * engine's cache and may still be loading when they are set. Both getPixelRGBA methods turn a
 * point counted from the lower left into one counted from the top before they ask the cache.
 */
#include "core/renderobject/SpriteRo.h"

#include "platform/Engine.h"
#include "platform/gfx/Renderer.h"
#include "platform/scene/NodePool.h"

namespace corvanth {

SpriteRo::SpriteRo(std::string_view picture, int priority) : BaseRo(nx::Engine::get().nodes().allocSprite()) {
    if (!picture.empty()) changeTextureName(picture, priority);
}

void SpriteRo::changeTextureName(std::string_view name, int priority, std::function<void()> loaded) {
    nx::PictureCache& pictures = nx::Engine::get().pictures();
    const nx::PictureRef picture = pictures.get(name, priority);
    sprite().setPicture(picture);
    if (!loaded) return;
    // Keeps a bare pointer, only to compare with the picture shown by then. The token is asked
    // first, because sprite() needs a node.
    pictures.whenLoaded(picture, [this, alive = alive(), picture = picture.get(), loaded = std::move(loaded)] {
        if (!alive.expired() && sprite().getPicture().get() == picture) loaded();
    });
}

nx::Color SpriteRo::getPixelRGBA(float x, float y) const {
    const nx::PictureRef& picture = sprite().getPicture();
    if (!picture) return {0, 0, 0, 0};
    // In a picture 100 high, y = 30 from below is 70 from the top.
    return nx::Engine::get().pictures().colorAt(picture->name, {x, picture->size.height - y});
}

Sprite9Ro::Sprite9Ro(std::string_view picture, nx::Size size) : BaseRo(nx::Engine::get().nodes().allocSprite9()) {
    _ccnode->setContentSize(size);
    static_cast<nx::Sprite9&>(*_ccnode).setPicture(picture);
}

Sprite9Ro::Sprite9Ro(std::string_view picture, nx::Size size, nx::Rect cap) : Sprite9Ro(picture, size) {
    static_cast<nx::Sprite9&>(*_ccnode).setCap(cap);
}

nx::Color Sprite9Ro::getPixelRGBA(float x, float y) const {
    const auto& sprite = static_cast<const nx::Sprite9&>(*_ccnode);
    const nx::PictureRef& picture = sprite.getPicture();
    const nx::Size size = getContentSize();
    // No picture, or a point outside the stretched size, gives a fully transparent colour; the far
    // edges count as outside.
    if (!picture || x < 0 || y < 0 || x >= size.width || y >= size.height) return {0, 0, 0, 0};
    const nx::Vec2 point = nx::pointInPicture(*picture, sprite.getCap(), size, {x, size.height - y});
    return nx::Engine::get().pictures().colorAt(picture->name, point);
}

}  // namespace corvanth
