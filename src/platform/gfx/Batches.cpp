#include "platform/gfx/Batches.h"

#include <algorithm>
#include <utility>

namespace nx {
namespace {

constexpr int CELL = 16;             // pixels; quads that share one keep their order
constexpr int REACH = 64;            // batches that a quad looks back at
constexpr int FEW_PIXELS = 64 * 64;  // cheaper with a richer shader than in a batch of their own

// Only looks are lent: with a mipmap that it did not ask for, a quad could change its pixels.
bool mayJoin(DrawList::Material material, int pixels, const DrawList::Material& batch) {
    if (pixels <= FEW_PIXELS) material.needs |= batch.needs & DrawList::LOOKS;
    return material == batch;
}

int cellsIn(int pixels) { return (pixels + CELL - 1) / CELL; }

}  // namespace

void Batches::form(const DrawList& list, PixelBox area) {
    _batches.clear();
    _members.clear();
    const int columns = cellsIn(area.right - area.left), rows = cellsIn(area.top - area.bottom);
    _latest.assign(static_cast<std::size_t>(columns) * rows, 0);
    int barrier = 0;  // nothing moves past a change of the stencil
    for (std::size_t i = 0; i < list.items().size(); ++i) {
        const DrawList::Item& item = list.items()[i];
        const PixelBox box = item.box.within(area);
        if (box.empty()) continue;
        const DrawList::Setting& setting = list.settingOf(item);
        if (setting.stencil != DrawList::Setting::DRAW) {
            barrier = join(item, setting, std::max(barrier, static_cast<int>(_batches.size()) - 1));
            _members.push_back({i, barrier});
            continue;
        }
        const int left = (box.left - area.left) / CELL, width = cellsIn(box.right - area.left) - left;
        const int bottom = (box.bottom - area.bottom) / CELL, top = cellsIn(box.top - area.bottom);
        const auto eachRow = [&](auto&& use) {
            for (int row = bottom; row < top; ++row)
                use(std::span(_latest).subspan(static_cast<std::size_t>(row) * columns + left, width));
        };
        int earliest = barrier;
        eachRow([&](std::span<int> cells) { earliest = std::max(earliest, std::ranges::max(cells)); });
        const int batch = join(item, setting, earliest);
        eachRow([&](std::span<int> cells) { std::ranges::fill(cells, batch); });
        _members.push_back({i, batch});
    }
    collect(list.quads());
}

// The first batch from `earliest` on that takes it, or a new one.
int Batches::join(const DrawList::Item& item, const DrawList::Setting& setting, int earliest) {
    const int count = static_cast<int>(_batches.size()), pixels = item.box.area();
    for (int i = std::max(earliest, count - REACH); i < count; ++i) {
        Batch& batch = _batches[i];
        if (batch.setting != &setting || !mayJoin(item.material, pixels, batch.material)) continue;
        ++batch.count;
        return i;
    }
    _batches.push_back({item.material, &setting, 0, 1});
    return count;
}

void Batches::collect(std::span<const DrawList::Quad> quads) {
    int first = 0;
    for (Batch& batch : _batches) {
        batch.first = first;
        first += std::exchange(batch.count, 0);
    }
    _quads.resize(_members.size());
    for (const Member& member : _members) {
        Batch& batch = _batches[member.batch];
        _quads[batch.first + batch.count++] = quads[member.quad];
    }
}

}  // namespace nx
