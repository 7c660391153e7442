// Pixels in main memory: what files, recipes and screenshots have in common.
#pragma once

#include <cstdint>
#include <vector>

#include "platform/Types.h"

namespace nx {

struct Image {
    int width = 0, height = 0;
    std::vector<std::uint8_t> rgba;  // rows from the top, straight alpha

    Image() = default;
    Image(int w, int h) : width(w), height(h), rgba(static_cast<std::size_t>(w) * h * 4) {}
    bool empty() const { return rgba.empty(); }
    Color at(int x, int y) const {
        const std::uint8_t* p = &rgba[(static_cast<std::size_t>(y) * width + x) * 4];
        return {p[0], p[1], p[2], p[3]};
    }
};

}  // namespace nx
