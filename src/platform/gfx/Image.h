// Pixels in main memory: what files, recipes and screenshots have in common.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Types.h"

namespace nx {

struct Image {
    int width = 0, height = 0;
    std::vector<std::uint8_t> rgba;  // rows from the top
    bool premultiplied = false;      // colours already multiplied by their alpha, as the graphics card wants them
    std::vector<Image> half;         // the same at half the size, for pictures drawn small; one or none

    Image() = default;
    Image(int w, int h) : width(w), height(h), rgba(static_cast<std::size_t>(w) * h * 4) {}
    bool empty() const { return rgba.empty(); }
    Color at(int x, int y) const {
        const std::uint8_t* p = &rgba[(static_cast<std::size_t>(y) * width + x) * 4];
        return {p[0], p[1], p[2], p[3]};
    }
};

// Makes an image ready for the graphics card: premultiplied, with its half. Takes its time, so do it on any thread.
void prepareForCard(Image& image);

// What can be told without reading the pixels. 0 by 0 when the file is no picture.
struct ImageHead {
    float width = 0, height = 0;
    bool scalable = false;
};
ImageHead readImageHead(const std::string& path);

// PNG, JPEG or SVG. An SVG is drawn at that many times its own size. Empty, and a line in the log, when it fails.
Image readImage(const std::string& path, float scale = 1);
Image decodeImage(std::span<const std::uint8_t> data, std::string_view name, float scale = 1);
bool writePng(const Image& image, const std::string& path);

}  // namespace nx
