// Chance that is the same every time, and colours in fractions: what the world's ground and mountains are painted with.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <glm/common.hpp>
#include <glm/vec3.hpp>

#include "platform/gfx/Image.h"

namespace corvanth::grain {

using Tone = glm::vec3;  // red, green and blue from 0 to 255

// From 0 to below 1.
inline float dice(int x, int y, int salt = 0) {
    std::uint32_t h = static_cast<std::uint32_t>(x) * 374761393u + static_cast<std::uint32_t>(y) * 668265263u +
                      static_cast<std::uint32_t>(salt) * 2246822519u;
    h = (h ^ (h >> 13)) * 1274126177u;
    return static_cast<float>((h ^ (h >> 16)) & 0xffff) / 65536.f;
}

inline int floorInt(float v) { return static_cast<int>(v) - (v < static_cast<float>(static_cast<int>(v))); }

// 0 at `from`, 1 at `to`, and soft at both.
inline float ramp(float from, float to, float v) {
    const float t = std::clamp((v - from) / (to - from), 0.f, 1.f);
    return t * t * (3 - 2 * t);
}

// Hills and hollows of about one unit across, from -1 to 1.
inline float waves(float x, float y, int salt) {
    const int i = floorInt(x), j = floorInt(y);
    const float u = ramp(0, 1, x - static_cast<float>(i)), v = ramp(0, 1, y - static_cast<float>(j));
    const auto row = [&](int at) { return glm::mix(dice(i, at, salt), dice(i + 1, at, salt), u); };
    return 2 * glm::mix(row(j), row(j + 1), v) - 1;
}

inline void put(nx::Image& image, int x, int y, Tone tone, float alpha = 1) {
    std::uint8_t* pixel = &image.rgba[(static_cast<std::size_t>(y) * image.width + x) * 4];
    for (int i = 0; i < 3; ++i) pixel[i] = static_cast<std::uint8_t>(std::clamp(tone[i], 0.f, 255.f));
    pixel[3] = static_cast<std::uint8_t>(alpha * 255 + .5f);
}

}  // namespace corvanth::grain
