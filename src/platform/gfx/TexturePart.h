// What one picture or sign has of the graphics card: a place on a page that it shares, or a texture of its own. Its
// empty edges are left out, it may be moved, and it may be away while others need the room.
#pragma once

#include <functional>
#include <memory>

#include "platform/Types.h"
#include "platform/gfx/Texture.h"

namespace nx {

class TexturePart final : public Texture {
public:
    TexturePart(int width, int height) : Texture(width, height, false) {}

    std::shared_ptr<Texture> page;   // nothing while it is away
    Rect place;                      // on the page, 0 to 1
    Rect filled{0, 0, 1, 1};         // what of the whole lies there; the rest is empty
    std::function<void()> recall;    // for whoever would draw it while it is away
    mutable unsigned lastShown = 0;  // frame

    std::size_t bytesOnPage() const {
        return page ? static_cast<std::size_t>(static_cast<float>(page->bytes()) * place.width * place.height) : 0;
    }
};

// Quads from the same page are drawn together.
inline const Texture* pageOf(const Texture* texture) {
    const auto* part = dynamic_cast<const TexturePart*>(texture);
    return part ? part->page.get() : texture;
}

}  // namespace nx
