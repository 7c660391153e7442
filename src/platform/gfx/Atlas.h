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
    // Its place is free again once the texture is let go.
    struct Spot {
        std::shared_ptr<Texture> texture;
        int x = 0, y = 0, width = 0, height = 0;
        Rect uv() const;
    };

    // An image with a border, so that its neighbours never shine through.
    struct Packed {
        Image image;
        int width = 0, height = 0;  // without the border
    };

    explicit Atlas(Renderer& renderer) : _renderer(renderer) {}
    static Packed pack(const Image& image);  // on any thread
    Spot add(const Packed& packed);
    // A new page may take the driver longer than a frame: this grows to that size at a better moment.
    void reserve(std::size_t allBytes);
    static constexpr int LARGEST = 480;  // larger ones are better off with a texture of their own
    std::size_t bytes() const;

private:
    struct Page;
    const std::shared_ptr<Page>& addPage(int side);

    Renderer& _renderer;
    std::vector<std::shared_ptr<Page>> _pages;
};

}  // namespace nx
