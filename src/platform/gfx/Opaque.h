// Pictures that nothing shines through are drawn without blending, and hide what lies behind them.
#pragma once

#include "platform/gfx/Picture.h"
#include "platform/gfx/Renderer.h"

namespace nx {

inline bool isOpaque(const Image& image) {
    for (std::size_t alpha = 3; alpha < image.rgba.size(); alpha += 4)
        if (image.rgba[alpha] != 255) return false;
    return !image.empty();
}

inline Brush brushFor(const Picture& picture, Rect target, Brush brush) {
    constexpr float WORTH_A_BATCH = 128 * 128;
    const bool hides = picture.opaque && brush.color.a == 255 && brush.blend != Blend::ADD;
    if (hides && target.width * target.height >= WORTH_A_BATCH) brush.blend = Blend::NONE;
    return brush;
}

}  // namespace nx
