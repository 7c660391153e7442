// Packs small pictures and glyphs into a few large textures, so that they can be drawn together.
#pragma once

#include <memory>
#include <vector>

#include "platform/gfx/Image.h"

namespace nx {

class Renderer;
class TexturePart;

class Atlas {
public:
    // An image with a border, so that its neighbours never shine through.
    struct Packed {
        Image image;
        int width = 0, height = 0;  // without the border
    };

    explicit Atlas(Renderer& renderer) : _renderer(renderer) {}
    static Packed pack(const Image& image);  // on any thread
    // Its place is free again once the part lets go of its page.
    void add(const Packed& packed, TexturePart& part);
    // Lets go of a page, once what lies there has moved to the others. False when that is not worth it.
    bool closeUp();
    unsigned moves() const { return _moves; }  // grows whenever parts may have moved
    static constexpr int LARGEST = 480;        // larger ones are better off with a texture of their own

private:
    struct Page;
    struct Lease;
    struct Extent {  // with the border and without
        int width, height, widthInside, heightInside;
    };
    std::shared_ptr<Lease> place(const Extent& extent, TexturePart& part);

    Renderer& _renderer;
    std::vector<std::shared_ptr<Page>> _pages;
    unsigned _moves = 0;
};

}  // namespace nx
