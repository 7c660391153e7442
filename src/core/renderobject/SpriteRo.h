// Pictures in a scene: a plain one, and one whose middle stretches.
#pragma once

#include <string_view>

#include "core/renderobject/BaseRo.h"
#include "platform/gfx/Picture.h"
#include "platform/scene/Sprite.h"

namespace corvanth {

// How urgent a picture is. The _FRONT of a queue goes ahead of all that wait in it.
enum LoadPriority {
    PRIORITY_MAP = 0,
    PRIORITY_UI_HIGH = 1,
    PRIORITY_UI = 2,
    PRIORITY_ROLE = 3,
    PRIORITY_EFFECT = 3,
    PRIORITY_SCENE_OBJ = 4,
    PRIORITY_MAP_FRONT = -5,
    PRIORITY_UI_HIGH_FRONT = -4,
    PRIORITY_UI_FRONT = -3,
    PRIORITY_ROLE_FRONT = -2,
    PRIORITY_SCENE_OBJ_FRONT = -1
};

class SpriteRo : public BaseRo {
public:
    explicit SpriteRo(std::string_view picture = {}, int priority = PRIORITY_ROLE);
    // `loaded` runs once the pixels are there, unless the object has ended or shows another picture by then.
    void changeTextureName(std::string_view picture, int priority = PRIORITY_ROLE, std::function<void()> loaded = {});
    nx::Size getContentSize() const { return _ccnode->getContentSize(); }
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
};

}  // namespace corvanth
