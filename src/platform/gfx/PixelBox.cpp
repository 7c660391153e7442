/*
 * Covers all boxes added with a short list of boxes, joining those whose common box adds little
 * extra area.
 */
#include "platform/gfx/PixelBox.h"

#include <algorithm>

namespace nx {
namespace {

constexpr std::size_t MOST_BOXES = 24;
constexpr int PASS = 64 * 32;  // pixels that are painted in the time that one more box takes

// Negative when they overlap enough. Two boxes of 10 by 10 with a gap of 10 between them waste
// 100.
int wasted(const PixelBox& a, const PixelBox& b) { return a.with(b).area() - a.area() - b.area(); }

}  // namespace

bool PixelBox::holds(const PixelBox& other) const {
    return left <= other.left && bottom <= other.bottom && right >= other.right && top >= other.top;
}

PixelBox PixelBox::within(const PixelBox& other) const {
    return {std::max(left, other.left), std::max(bottom, other.bottom), std::min(right, other.right),
            std::min(top, other.top)};
}

PixelBox PixelBox::with(const PixelBox& other) const {
    if (empty() || other.empty()) return empty() ? other : *this;
    return {std::min(left, other.left), std::min(bottom, other.bottom), std::max(right, other.right),
            std::max(top, other.top)};
}

void PixelBoxes::add(PixelBox box) {
    if (box.empty() || holds(box)) return;
    // The joined box is compared with the rest again, as it may now reach others. With 24 boxes it
    // joins at any cost, so there are never more.
    while (!_boxes.empty()) {
        const auto partner =
            std::ranges::min_element(_boxes, {}, [&](const PixelBox& other) { return wasted(other, box); });
        if (wasted(*partner, box) > PASS && _boxes.size() < MOST_BOXES) break;
        box = box.with(*partner);
        _boxes.erase(partner);
    }
    _boxes.push_back(box);
}

bool PixelBoxes::holds(const PixelBox& box) const {
    // A box that only several together cover is not held.
    return std::ranges::any_of(_boxes, [&](const PixelBox& other) { return other.holds(box); });
}

int PixelBoxes::area() const {
    int sum = 0;
    // Overlaps count more than once.
    for (const PixelBox& box : _boxes) sum += box.area();
    return sum;
}

}  // namespace nx
