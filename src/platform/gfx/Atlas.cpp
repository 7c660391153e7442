#include "platform/gfx/Atlas.h"

#include <algorithm>
#include <cstring>
#include <optional>

#include "platform/gfx/Renderer.h"

namespace nx {
namespace {

// Two pixels, of which the half-sized texture keeps one. There every place must begin at a whole pixel too, so all
// lengths are even.
constexpr int BORDER = 2;
// Large pages make fewer batches, but a driver may clear a new page there and then: one that a frame waits for is
// small.
constexpr int RESERVED_SIDE = 2048, URGENT_SIDE = 1024;

}  // namespace

// A page is cut into shelves, and a shelf into places side by side.
struct Atlas::Page {
    struct Gap {
        int x, width;
    };
    struct Shelf {
        int y, height;
        std::vector<Gap> gaps;
        bool empty(int pageWidth) const { return gaps.size() == 1 && gaps[0].width == pageWidth; }
    };

    explicit Page(std::shared_ptr<Texture> t) : texture(std::move(t)) {
        shelves.push_back({0, texture->height(), {{0, texture->width()}}});
    }

    std::optional<std::pair<int, int>> take(int width, int height) {
        const int step = height <= 64 ? 4 : 16;
        const int wanted = std::min((height + step - 1) / step * step, texture->height());
        Shelf* best = nullptr;
        Gap* place = nullptr;
        for (Shelf& shelf : shelves) {
            if (shelf.height < wanted || (best && shelf.height >= best->height)) continue;
            // A used shelf much higher than the picture would waste its space.
            if (!shelf.empty(texture->width()) && shelf.height > wanted + wanted / 4 + 4) continue;
            auto gap =
                std::find_if(shelf.gaps.begin(), shelf.gaps.end(), [&](const Gap& g) { return g.width >= width; });
            if (gap == shelf.gaps.end()) continue;
            best = &shelf;
            place = &*gap;
        }
        if (!best) return std::nullopt;
        const std::pair at{place->x, best->y};
        const bool fresh = best->empty(texture->width());
        place->x += width;
        place->width -= width;
        if (place->width == 0) best->gaps.erase(best->gaps.begin() + (place - best->gaps.data()));
        if (fresh && best->height > wanted) {
            const Shelf rest{best->y + wanted, best->height - wanted, {{0, texture->width()}}};
            best->height = wanted;
            shelves.insert(shelves.begin() + (best - shelves.data()) + 1, rest);
        }
        return at;
    }

    void giveBack(int x, int y, int width) {
        auto shelf = std::find_if(shelves.begin(), shelves.end(), [&](const Shelf& s) { return s.y == y; });
        auto& gaps = shelf->gaps;
        auto next = std::find_if(gaps.begin(), gaps.end(), [&](const Gap& g) { return g.x > x; });
        next = gaps.insert(next, {x, width});
        if (next + 1 != gaps.end() && next->x + next->width == (next + 1)->x) {
            next->width += (next + 1)->width;
            gaps.erase(next + 1);
        }
        if (next != gaps.begin() && (next - 1)->x + (next - 1)->width == next->x) {
            (next - 1)->width += next->width;
            gaps.erase(next);
        }
        if (!shelf->empty(texture->width())) return;
        if (shelf + 1 != shelves.end() && (shelf + 1)->empty(texture->width())) {
            shelf->height += (shelf + 1)->height;
            shelves.erase(shelf + 1);
        }
        if (shelf != shelves.begin() && (shelf - 1)->empty(texture->width())) {
            (shelf - 1)->height += shelf->height;
            shelves.erase(shelf);
        }
    }

    std::shared_ptr<Texture> texture;
    std::vector<Shelf> shelves;  // from y = 0, without holes
};

Rect Atlas::Spot::uv() const {
    const auto w = static_cast<float>(texture->width()), h = static_cast<float>(texture->height());
    return {static_cast<float>(x) / w, static_cast<float>(y) / h, static_cast<float>(width) / w,
            static_cast<float>(height) / h};
}

const std::shared_ptr<Atlas::Page>& Atlas::addPage(int side) {
    side = std::min(side, _renderer.maxTextureSize());
    return _pages.emplace_back(std::make_shared<Page>(_renderer.createTexture(side, side)));
}

void Atlas::reserve(std::size_t allBytes) {
    while (_renderer.draws() && bytes() < allBytes)  // drivers may put the work off until the first pixels
        _renderer.updateTexture(*addPage(RESERVED_SIDE)->texture, 0, 0, Image(2, 2));
}

Atlas::Spot Atlas::add(const Packed& packed) {
    const int width = packed.image.width, height = packed.image.height;
    std::shared_ptr<Page> page;
    std::optional<std::pair<int, int>> at;
    for (auto& candidate : _pages) {
        at = candidate->take(width, height);
        if (at) {
            page = candidate;
            break;
        }
    }
    if (!at) {
        page = addPage(URGENT_SIDE);
        at = page->take(width, height);
        if (!at) throw std::logic_error("a picture too large for an atlas");
    }
    _renderer.updateTexture(*page->texture, at->first, at->second, packed.image);
    struct Lease {
        std::shared_ptr<Page> page;
        int x, y, width;
        ~Lease() { page->giveBack(x, y, width); }
    };
    std::shared_ptr<Lease> lease(new Lease{page, at->first, at->second, width});
    return {std::shared_ptr<Texture>(lease, page->texture.get()), at->first + BORDER, at->second + BORDER, packed.width,
            packed.height};
}

Atlas::Packed Atlas::pack(const Image& image) {
    auto even = [](int length) { return (length + 2 * BORDER + 1) / 2 * 2; };
    Packed packed{Image(even(image.width), even(image.height)), image.width, image.height};
    Image& result = packed.image;
    result.premultiplied = image.premultiplied;
    const std::size_t row = static_cast<std::size_t>(image.width) * 4;
    std::uint8_t* to = result.rgba.data();
    for (int y = 0; y < result.height; ++y) {
        // The outermost pixels go on into the border.
        const std::uint8_t* from = &image.rgba[std::clamp(y - BORDER, 0, image.height - 1) * row];
        for (int x = 0; x < BORDER; ++x, to += 4) std::memcpy(to, from, 4);
        std::memcpy(to, from, row);
        to += row;
        for (int x = BORDER + image.width; x < result.width; ++x, to += 4) std::memcpy(to, from + row - 4, 4);
    }
    prepareForCard(result);
    return packed;
}

std::size_t Atlas::bytes() const {
    std::size_t sum = 0;
    for (const auto& page : _pages) sum += page->texture->bytes();
    return sum;
}

}  // namespace nx
