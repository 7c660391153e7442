// Packs small pictures and glyphs into a few large textures, so that they can be drawn together.
#pragma once

#include <memory>
#include <vector>

#include "platform/gfx/Image.h"
#include "platform/gfx/Texture.h"

namespace nx {

class Renderer;

class Atlas {
public:
    // Its place is free again once the texture is let go. `area` leaves the border out.
    struct Spot {
        std::shared_ptr<Texture> texture;
        int x = 0, y = 0, width = 0, height = 0;
        Rect uv() const;
    };

    explicit Atlas(Renderer& renderer) : _renderer(renderer) {}
    // The image brings a border of one pixel, so that its neighbours never shine through.
    Spot add(const Image& bordered);
    static Image withBorder(const Image& image);       // repeats the outermost pixels
    static constexpr int LARGEST = 512;                // larger ones are better off with a texture of their own
    std::size_t bytes() const;

private:
    struct Page;
    Renderer& _renderer;
    std::vector<std::shared_ptr<Page>> _pages;
};

}  // namespace nx
