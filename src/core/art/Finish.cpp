/*
 * Changes the pixels of an image in place: ink goes under the rim, a falloff of light goes over
 * the colours, and opacity is lowered evenly or by a mask. Nothing is kept between calls, yet
 * order matters: edge looks for alpha of 140 or more, so after a strong fade it would find no rim.
 */
#include "core/art/Finish.h"

#include <algorithm>
#include <cmath>

namespace corvanth::finish {
namespace {

constexpr nx::Color INK{29, 20, 18, 235};
constexpr int SOLID = 140;
constexpr float BRIGHTEST = 1.14f, DARKEST = .82f;

void scale(std::uint8_t* pixel, int share) {  // of 255
    for (int c = 0; c < 4; ++c) pixel[c] = static_cast<std::uint8_t>(pixel[c] * share / 255);
}

// How much of each pixel lies within reach of the rim of something solid.
std::vector<float> nearRim(const nx::Image& image, float reach) {
    const int width = image.width, height = image.height, around = static_cast<int>(std::ceil(reach));
    auto alpha = [&](int x, int y) {
        return image.rgba[(std::clamp(y, 0, height - 1) * width + std::clamp(x, 0, width - 1)) * 4 + 3];
    };
    std::vector<float> near(static_cast<std::size_t>(width) * height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const int here = image.rgba[(y * width + x) * 4 + 3];
            if (here < SOLID) continue;
            // The rim is made of solid pixels with a neighbour that is not fully opaque.
            // Neighbours outside are clamped back in, so a shape cut off by the picture's border
            // gets no ink there.
            if (std::min({alpha(x - 1, y), alpha(x + 1, y), alpha(x, y - 1), alpha(x, y + 1)}) == 255) continue;
            // With a reach of 2, an opaque rim pixel gives 1 at distance 2 and .17 at (2, 2),
            // which softens the line.
            const float own = reach + static_cast<float>(here) / 255;
            for (int toY = std::max(0, y - around); toY <= std::min(height - 1, y + around); ++toY)
                for (int toX = std::max(0, x - around); toX <= std::min(width - 1, x + around); ++toX) {
                    const float way = std::sqrt(static_cast<float>((toX - x) * (toX - x) + (toY - y) * (toY - y)));
                    float& share = near[toY * width + toX];
                    share = std::max(share, std::min(1.f, own - way));
                }
        }
    return near;
}

}  // namespace

void edge(nx::Image& image, float pixels) {
    const std::vector<float> near = nearRim(image, pixels);
    for (std::size_t i = 0; i < near.size(); ++i) {
        if (near[i] <= 0) continue;
        std::uint8_t* pixel = &image.rgba[i * 4];
        // Ink fills only what the pixel leaves open, so opaque pixels stay and the sums fit a
        // byte: alpha 155 gives .92 * 100 / 255 = .36.
        const float below = near[i] * INK.a / 255 * static_cast<float>(255 - pixel[3]) / 255;
        pixel[0] += static_cast<std::uint8_t>(INK.r * below);
        pixel[1] += static_cast<std::uint8_t>(INK.g * below);
        pixel[2] += static_cast<std::uint8_t>(INK.b * below);
        pixel[3] += static_cast<std::uint8_t>(255 * below);
    }
}

void light(nx::Image& image) {
    // At (50, 50) of a 100 by 100 picture the factor is 1.14 - .32 * 150 / 300 = .98.
    const float step = (DARKEST - BRIGHTEST) / static_cast<float>(image.width + 2 * image.height);
    std::uint8_t* pixel = image.rgba.data();
    for (int y = 0; y < image.height; ++y)
        for (int x = 0; x < image.width; ++x, pixel += 4) {
            if (!pixel[3]) continue;
            const float share = BRIGHTEST + step * static_cast<float>(x + 2 * y);
            // A colour above its alpha would break the premultiplied form.
            for (int c = 0; c < 3; ++c)
                pixel[c] = static_cast<std::uint8_t>(std::min<float>(pixel[c] * share, pixel[3]));
        }
}

void fade(nx::Image& image, float opacity) {
    // Needs an opacity from 0 to 1; a larger one could overflow the bytes.
    for (std::size_t i = 0; i < image.rgba.size(); i += 4) scale(&image.rgba[i], static_cast<int>(opacity * 255));
}

void keepInside(nx::Image& image, const nx::Image& mask) {
    for (std::size_t i = 0; i < image.rgba.size(); i += 4)
        if (mask.rgba[i + 3] < 255) scale(&image.rgba[i], mask.rgba[i + 3]);
}

}  // namespace corvanth::finish
