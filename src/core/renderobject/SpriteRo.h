// Pictures in a scene: a plain one, and one whose middle stretches.
#pragma once

#include <string_view>

#include "core/managers/ResourceLoader.h"
#include "core/renderobject/BaseRo.h"
#include "platform/gfx/Picture.h"
#include "platform/scene/Sprite.h"

namespace corvanth {

class SpriteRo : public BaseRo {
public:
    explicit SpriteRo(std::string_view picture = {}, int priority = PRIORITY_ROLE);
    // `loaded` runs once the pixels are there, unless the object has ended or shows another picture by then.
    void changeTextureName(std::string_view picture, int priority = PRIORITY_ROLE, std::function<void()> loaded = {});
    nx::Size getContentSize() const { return _ccnode->getContentSize(); }
    nx::Color getPixelRGBA(float x, float y) const;  // from the sprite's lower left
    void setBlend(nx::Blend blend) { sprite().setBlend(blend); }
    nx::Sprite& sprite() const { return static_cast<nx::Sprite&>(*_ccnode); }
};

class Sprite9Ro : public BaseRo {
public:
    Sprite9Ro(std::string_view picture, nx::Size size);
    // The stretched middle, in the picture's units from its upper left; a drawn picture brings its own.
    Sprite9Ro(std::string_view picture, nx::Size size, nx::Rect cap);
    void setContentSize(nx::Size size) { _ccnode->setContentSize(size); }
    nx::Size getContentSize() const { return _ccnode->getContentSize(); }
    nx::Color getPixelRGBA(float x, float y) const;  // from the lower left
};

}  // namespace corvanth
