/*
 * Packs bordered pictures side by side into shared textures and takes their room back when they
 * are no longer used. pack makes the bordered copy without touching the pages; add looks for a
 * place, opens a new page when there is none, and uploads the pixels. What a part receives is a
 * handle that owns a Lease but points at the page's texture, so dropping the handle destroys the
 * Lease, and that returns the room. closeUp builds on this: it gives each part of the emptiest
 * page a new place, which ends the old Lease.
 */
#include "platform/gfx/Atlas.h"

#include <algorithm>
#include <cstring>
#include <functional>
#include <optional>
#include <unordered_set>

#include "platform/gfx/Renderer.h"
#include "platform/gfx/TexturePart.h"

namespace nx {
namespace {

// Two pixels, of which the half-sized texture keeps one. There every place must begin at a whole pixel too, so all
// lengths are even.
constexpr int BORDER = 2;
// Large pages make fewer batches, but a driver may clear a new page there and then, while a frame waits for it.
constexpr int PAGE_SIDE = 1024;

}  // namespace

// A page is cut into shelves, and a shelf into places side by side.
struct Atlas::Page {
    struct Gap {
        int x, width;
    };
    // The gaps are sorted by x and no two of them touch; giveBack relies on both.
    struct Shelf {
        int y, height;
        std::vector<Gap> gaps;
        bool empty(int pageWidth) const { return gaps.size() == 1 && gaps[0].width == pageWidth; }
    };

    explicit Page(std::shared_ptr<Texture> t) : texture(std::move(t)) {
        shelves.push_back({0, texture->height(), {{0, texture->width()}}});
    }
    float area() const { return static_cast<float>(texture->width()) * static_cast<float>(texture->height()); }
    float fill() const { return static_cast<float>(used) / area(); }

    // Takes the lowest shelf that fits, and in it the first gap wide enough. Heights are rounded
    // up, to steps of 4 up to 64 and of 16 above, so that pictures of similar height share a
    // shelf: 30 asks for 32, 70 for 80. For 32, a shelf in use may be at most 32 + 8 + 4 = 44
    // high, an empty one of any height.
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
        // Must be asked before the gap shrinks, because afterwards the shelf no longer counts as
        // empty.
        const bool fresh = best->empty(texture->width());
        place->x += width;
        place->width -= width;
        if (place->width == 0) best->gaps.erase(best->gaps.begin() + (place - best->gaps.data()));
        if (fresh && best->height > wanted) {
            // An empty shelf is cut to the height wanted, and what is left becomes a shelf right
            // below: 1024 at y = 0 becomes 32 at 0 and 992 at 32. The insertion may move all
            // shelves in memory, so `best` and `place` are not used after it.
            const Shelf rest{best->y + wanted, best->height - wanted, {{0, texture->width()}}};
            best->height = wanted;
            shelves.insert(shelves.begin() + (best - shelves.data()) + 1, rest);
        }
        return at;
    }

    // Undoes a take with the same place and width. The new gap grows together with the ones it
    // touches, and a shelf that has become empty with empty shelves above and below. So two empty
    // shelves never lie side by side, and their height can be cut anew.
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
    std::unordered_set<Lease*> leases;
    std::size_t used = 0;  // pixels
};

// Ends when its part lets go of the page.
struct Atlas::Lease {
    Lease(std::shared_ptr<Page> on, std::pair<int, int> at, const Extent& size, TexturePart& owner)
        : page(std::move(on)), x(at.first), y(at.second), extent(size), part(owner) {
        page->leases.insert(this);
        page->used += area();
    }
    // Giving back needs no height, since y alone tells the shelf.
    ~Lease() {
        page->leases.erase(this);
        page->used -= area();
        page->giveBack(x, y, extent.width);
    }
    Lease(const Lease&) = delete;
    Lease& operator=(const Lease&) = delete;
    std::size_t area() const { return static_cast<std::size_t>(extent.width) * extent.height; }

    // Keeps the page alive while a picture lies on it, even after closeUp has taken it out of the
    // list. The page's own pointers to leases are plain ones, so the two don't hold each other.
    const std::shared_ptr<Page> page;
    const int x, y;
    const Extent extent;
    TexturePart& part;
};

// On the first page that has room for it, or nowhere.
std::shared_ptr<Atlas::Lease> Atlas::place(const Extent& extent, TexturePart& part) {
    for (const auto& page : _pages) {
        const auto at = page->take(extent.width, extent.height);
        if (!at) continue;
        const auto lease = std::make_shared<Lease>(page, *at, extent, part);
        const auto width = static_cast<float>(page->texture->width()),
                   height = static_cast<float>(page->texture->height());
        // This shared_ptr shares ownership of the lease but points at the texture. The part's
        // rectangle leaves out the border and runs from 0 to 1: a lease at x = 64 on a page of
        // 1024 starts at 66 / 1024.
        part.put(std::shared_ptr<Texture>(lease, page->texture.get()),
                 {static_cast<float>(lease->x + BORDER) / width, static_cast<float>(lease->y + BORDER) / height,
                  static_cast<float>(extent.widthInside) / width, static_cast<float>(extent.heightInside) / height});
        return lease;
    }
    return nullptr;
}

void Atlas::add(const Packed& packed, TexturePart& part) {
    const Extent extent{packed.image.width, packed.image.height, packed.width, packed.height};
    auto lease = place(extent, part);
    if (!lease) {
        const int side = std::min(PAGE_SIDE, _renderer.maxTextureSize());
        // A new page is one empty shelf, so if the second try fails as well, no other page would
        // help.
        _pages.push_back(std::make_shared<Page>(_renderer.createTexture(side, side)));
        lease = place(extent, part);
    }
    if (!lease) throw std::logic_error("a picture too large for an atlas");
    _renderer.updateTexture(*part.page, lease->x, lease->y, packed.image);
}

bool Atlas::closeUp() {
    constexpr float FULL = .6f;   // to move more would take longer than it is worth
    constexpr float LOST = .15f;  // of the room between pictures
    const auto emptiest = std::ranges::min_element(_pages, {}, &Page::fill);
    if (emptiest == _pages.end()) return false;
    const std::shared_ptr<Page> page = *emptiest;
    // An estimate of the pixels that the other pages can still take. One of 1024 x 1024 that is
    // half full adds (1 - 0.15 - 0.5) * 1048576, about 367000; one filled beyond 0.85 counts
    // against the sum.
    float room = 0;
    for (const auto& other : _pages)
        if (other != page) room += (1 - LOST - other->fill()) * other->area();
    if (page->fill() > FULL || (page->used > 0 && static_cast<float>(page->used) > room)) return false;
    // Out of the list first, or place could put the pictures back on this very page. `page` keeps
    // it alive for the copying.
    _pages.erase(emptiest);
    ++_moves;
    // A copy, because each move destroys a lease, which then removes itself from the page's set.
    // The highest go first, so that similar heights meet on the same shelves.
    std::vector<const Lease*> leases(page->leases.begin(), page->leases.end());
    std::ranges::sort(leases, std::greater{}, [](const Lease* lease) { return lease->extent.height; });
    for (const Lease* lease : leases) {
        // Read before place is called, since that destroys the lease.
        const int x = lease->x, y = lease->y;
        const Extent extent = lease->extent;
        const auto moved = place(extent, lease->part);  // the end of the former one
        // The pictures moved so far stay where they are now, and the page returns to the list with
        // the rest.
        if (!moved) {
            _pages.push_back(page);
            return false;
        }
        _renderer.copyPixels(*page->texture, x, y, extent.width, extent.height, *moved->page->texture, moved->x,
                             moved->y);
    }
    return true;
}

Atlas::Packed Atlas::pack(const Image& image) {
    // Adds the border on both sides and rounds up to even: 13 becomes 18, with 2 pixels before the
    // picture and 3 after it.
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

}  // namespace nx
