/*
 * Composes lines, circles and pictures out of the polygon and quad calls that a renderer supplies.
 * Lines and circles become convex outlines. A picture first passes hasPixels, which marks the
 * frame when its texture is still to come, and then goes out as one quad, or as up to nine for a
 * 9-slice frame. Drawing and pointInPicture both cut a frame with slice, so a point is looked up
 * by the same rule that placed the pieces.
 */
#include "platform/gfx/Renderer.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "platform/gfx/Opaque.h"
#include "platform/gfx/Picture.h"

namespace nx {

std::shared_ptr<Texture> Renderer::createTexture(const Image& image, bool repeat) {
    auto texture = createTexture(image.width, image.height, repeat);
    updateTexture(*texture, 0, 0, image);
    return texture;
}

void Renderer::line(Vec2 from, Vec2 to, float width, const Affine& at, Color color) {
    const Vec2 along = to - from;
    const float length = std::hypot(along.x, along.y);
    // Without a length there is no direction, and the division further down would be by zero.
    if (length == 0 || width <= 0) return;
    // Thinner than a pixel, a line keeps the pixel and gives up strength.
    const float pixel = 1 / (pixelsPerUnit() * std::sqrt(std::abs(at.a * at.d - at.b * at.c)));
    // Half a pixel wide with an alpha of 200 becomes one pixel wide with an alpha of 100.
    if (width < pixel) {
        color.a = static_cast<std::uint8_t>(static_cast<float>(color.a) * width / pixel);
        width = pixel;
    }
    // The direction turned by a quarter and cut to half the width, so that the line grows equally
    // to both sides.
    const Vec2 side = Vec2{-along.y, along.x} * (width / 2 / length);
    const std::array outline{from - side, to - side, to + side, from + side};
    polygon(outline.data(), outline.size(), at, color);
}

void Renderer::circle(Vec2 center, float radius, const Affine& at, Color color) {
    std::array<Vec2, 64> outline;
    const float pixels = radius * pixelsPerUnit() * std::sqrt(std::abs(at.a * at.d - at.b * at.c));
    // A radius of 4 pixels gets 12 corners and one of 25 gets 30. From about 114 on it stays at
    // 64, which is all that outline has room for.
    const auto corners = static_cast<std::size_t>(std::clamp(6 * std::sqrt(pixels), 12.f, 64.f));
    for (std::size_t i = 0; i < corners; ++i) {
        const float angle = 6.2831853f * static_cast<float>(i) / static_cast<float>(corners);
        outline[i] = center + radius * Vec2{std::cos(angle), std::sin(angle)};
    }
    polygon(outline.data(), corners, at, color);
}

bool hasPixels(const Renderer& renderer, const Picture& picture) {
    // A picture that reached LOADED without a texture is not waited for, or each frame that draws
    // it would count as unfinished.
    const bool isAwaited = renderer.draws() && !picture.texture && picture.state < LoadState::LOADED;
    if (isAwaited) renderer.leaveUnfinished();
    return picture.texture != nullptr;
}

namespace {

// Where the pieces of one side of a 9-slice frame begin and end, in the target and in the picture.
struct Slices {
    std::array<float, 4> target, picture;
};

// The cap is the stretched middle, in the picture's units. A picture of 100 with a cap from 30
// over 40 has edges of 30: a target of 200 from 0 is cut at 0, 30, 170 and 200, the picture at 0,
// 0.3, 0.7 and 1. A target of 40 shrinks both edges to 20 and leaves the middle empty.
Slices slice(float targetStart, float targetLength, float pictureLength, float capStart, float capLength) {
    const float first = capStart, last = std::max(0.f, pictureLength - capStart - capLength);
    const float shrink = first + last > targetLength ? targetLength / (first + last) : 1;
    return {{targetStart, targetStart + first * shrink, targetStart + targetLength - last * shrink,
             targetStart + targetLength},
            {0, first / pictureLength, 1 - last / pictureLength, 1}};
}

float partShownAt(const Slices& slices, float at) {
    // Stops at the third piece, so that a point on the far edge still belongs to one.
    std::size_t piece = 0;
    while (piece < 2 && at >= slices.target[piece + 1]) ++piece;
    const float start = slices.target[piece], length = slices.target[piece + 1] - start;
    const float share = length > 0 ? (at - start) / length : 0;
    return slices.picture[piece] + share * (slices.picture[piece + 1] - slices.picture[piece]);
}

}  // namespace

void drawPicture(Renderer& renderer, const Picture& picture, const Affine& at, Rect target, const Brush& brush,
                 Rect part) {
    drawSliced(renderer, picture, picture.cap, at, target, brush, part);
}

void drawSliced(Renderer& renderer, const Picture& picture, Rect cap, const Affine& at, Rect target, const Brush& brush,
                Rect part) {
    if (!hasPixels(renderer, picture) || target.width <= 0 || target.height <= 0) return;
    const Brush paint = brushFor(picture, target, brush);
    const Rect& uv = picture.uv;
    Size size = picture.size;
    if (const float bleed = picture.bleed; bleed > 0) {
        // The shadow of a frame keeps its width; that of a plain picture grows with it.
        const bool frame = cap.width > 0 && cap.height > 0;
        const float x = frame ? bleed : bleed * target.width / size.width;
        const float y = frame ? bleed : bleed * target.height / size.height;
        target = {target.x - x, target.y - y, target.width + 2 * x, target.height + 2 * y};
        size = {size.width + 2 * bleed, size.height + 2 * bleed};
        // The cap now counts from the corner of the grown picture. The far edges need no such
        // step, since slice derives them from the size.
        cap.x += bleed;
        cap.y += bleed;
    }
    auto inTexture = [&](float x, float y, float width, float height) {
        return Rect{uv.x + x * uv.width, uv.y + y * uv.height, width * uv.width, height * uv.height};
    };
    if (cap.width <= 0 || cap.height <= 0) {
        renderer.quad(*picture.texture, at, target, inTexture(part.x, part.y, part.width, part.height), paint);
        return;
    }
    Affine place = at;
    // For a frame only the signs of part matter. The map swaps the sides about the target's
    // middle: from 10 over 20, x = 10 goes to 30.
    if (part.width < 0) place = place * Affine{-1, 0, 0, 1, 2 * target.x + target.width, 0};
    if (part.height < 0) place = place * Affine{1, 0, 0, -1, 0, 2 * target.y + target.height};
    const Slices across = slice(target.x, target.width, size.width, cap.x, cap.width);
    // Rows count from the top, as in the picture, and are turned round against top when drawn,
    // because the target's y runs upwards.
    const Slices down = slice(0, target.height, size.height, cap.y, cap.height);
    const float top = target.y + target.height;
    for (std::size_t row = 0; row < 3; ++row) {
        const float height = down.target[row + 1] - down.target[row];
        if (height <= 0) continue;
        for (std::size_t column = 0; column < 3; ++column) {
            const float width = across.target[column + 1] - across.target[column];
            if (width <= 0) continue;
            renderer.quad(*picture.texture, place, {across.target[column], top - down.target[row + 1], width, height},
                          inTexture(across.picture[column], down.picture[row],
                                    across.picture[column + 1] - across.picture[column],
                                    down.picture[row + 1] - down.picture[row]),
                          paint);
        }
    }
}

Vec2 pointInPicture(const Picture& picture, Rect cap, Size target, Vec2 point) {
    const Size size = picture.size;
    if (cap.width <= 0 || cap.height <= 0)
        return {point.x * size.width / target.width, point.y * size.height / target.height};
    const Slices across = slice(0, target.width, size.width, cap.x, cap.width);
    const Slices down = slice(0, target.height, size.height, cap.y, cap.height);
    return {partShownAt(across, point.x) * size.width, partShownAt(down, point.y) * size.height};
}

}  // namespace nx
