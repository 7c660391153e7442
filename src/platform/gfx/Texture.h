// Pixels on the graphics card. Many pictures and glyphs share one texture.
#pragma once

#include <cstddef>

namespace nx {

class Texture {
public:
    Texture(int width, int height, bool repeat) : _width(width), _height(height), _repeat(repeat) {}
    virtual ~Texture() = default;
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int width() const { return _width; }
    int height() const { return _height; }
    bool repeats() const { return _repeat; }
    std::size_t bytes() const { return static_cast<std::size_t>(_width) * _height * 4; }

private:
    int _width, _height;
    bool _repeat;
};

}  // namespace nx
