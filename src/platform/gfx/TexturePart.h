// What one picture or sign has of the graphics card: a place on a page that it shares, or a texture of its own. Its
// empty edges are left out, it may be moved, and it may be away while others need the room.
#pragma once

#include <functional>
#include <memory>
#include <typeinfo>
#include <utility>

#include "platform/Types.h"
#include "platform/gfx/Texture.h"

namespace nx {

class TexturePart final : public Texture {
public:
    TexturePart(int width, int height) : Texture(width, height, false) {}

    // Where it lies from now on, 0 to 1 on that page. `filled` is known by then.
    void put(std::shared_ptr<Texture> on, Rect at) {
        page = std::move(on);
        place = at;
        const float width = at.width / filled.width, height = at.height / filled.height;
        whole = {at.x - filled.x * width, at.y - filled.y * height, width, height};
        isTrimmed = filled.width < 1 || filled.height < 1;
    }
    std::size_t bytesOnPage() const {
        return page ? static_cast<std::size_t>(static_cast<float>(page->bytes()) * place.width * place.height) : 0;
    }

    mutable unsigned lastShown = 0;  // frame
    bool isTrimmed = false;
    std::shared_ptr<Texture> page;  // nothing while it is away
    Rect place;                     // on the page, 0 to 1
    Rect whole;                     // the same, had it kept its empty edges
    Rect filled{0, 0, 1, 1};        // what of the whole lies there; the rest is empty
    std::function<void()> recall;   // for whoever would draw it while it is away
};

// A cast would compare names, and this is asked for every quad.
inline const TexturePart* asPart(const Texture& texture) {
    return &typeid(texture) == &typeid(TexturePart) ? static_cast<const TexturePart*>(&texture) : nullptr;
}

// Quads from the same page are drawn together.
inline const Texture* pageOf(const Texture* texture) {
    const TexturePart* part = texture ? asPart(*texture) : nullptr;
    return part ? part->page.get() : texture;
}

}  // namespace nx
