// Hands the quads of a frame to the card in few batches: a quad joins an earlier one where nothing drawn since lies at
// its place. The picture stays the same.
#pragma once

#include <span>
#include <vector>

#include "platform/gfx/DrawList.h"

namespace nx {

class Batches {
public:
    struct Batch {
        DrawList::Material material;
        const DrawList::Setting* setting;
        int first, count;  // quads
    };
    void form(const DrawList& list, PixelBox area);  // of all that shows there
    std::span<const DrawList::Quad> quads() const { return _quads; }
    std::span<const Batch> batches() const { return _batches; }

private:
    struct Member {
        std::size_t quad;
        int batch;
    };
    int join(const DrawList::Item& item, const DrawList::Setting& setting, int earliest);
    void collect(std::span<const DrawList::Quad> quads);

    std::vector<DrawList::Quad> _quads;
    std::vector<Batch> _batches;
    std::vector<Member> _members;
    std::vector<int> _latest;  // batch in each cell of the area
};

}  // namespace nx
