// The small value types that everything drawn shares. y grows upwards; rotation is in degrees, clockwise.
#pragma once

#include <cstdint>
#include <glm/vec2.hpp>

namespace nx {

using Vec2 = glm::vec2;

struct Size {
    float width = 0, height = 0;
    bool operator==(const Size&) const = default;
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    bool operator==(const Rect&) const = default;
    bool contains(Vec2 p) const { return p.x >= x && p.x < x + width && p.y >= y && p.y < y + height; }
};

struct alignas(4) Color {  // copied in one go
    std::uint8_t r = 255, g = 255, b = 255, a = 255;
    bool operator==(const Color&) const = default;
};

// Red, green, blue and alpha from 0 to 1, the way screens name their colours.
struct ColourValue {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const ColourValue&) const = default;
    Color color() const {
        auto byte = [](float v) { return static_cast<std::uint8_t>(v <= 0 ? 0 : v >= 1 ? 255 : v * 255 + 0.5f); };
        return {byte(r), byte(g), byte(b), byte(a)};
    }
};

}  // namespace nx
