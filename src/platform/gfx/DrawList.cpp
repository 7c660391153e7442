/*
 * Keeps the quads of a frame, drops those hidden behind solid ones and finds where the frame
 * differs from the one before. set must come before the first add, which files each quad under the
 * setting that holds. finish runs once, after the last add, because the layer starts count the
 * items as they were added. findChanges compares with the former list and may put a quad back to
 * where it was painted. _quads and _items go by the same index, so whatever moves or removes an
 * entry does it in both.
 */
#include "platform/gfx/DrawList.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <cstring>

namespace nx {
namespace {

// Every quad is tested against each cover, so their number is kept small. Forgetting one costs
// some drawing but doesn't change the picture.
constexpr std::size_t MOST_COVERS = 16;

// True if the box around both has no pixel outside them. Two of 10 x 10 side by side give 200 =
// 100 + 100 - 0; with one of them a pixel lower it is 220, and they stay apart.
bool formOneBox(const PixelBox& a, const PixelBox& b) {
    return a.with(b).area() == a.area() + b.area() - a.within(b).area();
}

// Comparing bytes works because a vertex consists of four-byte fields without padding between
// them.
bool equal(const DrawList::Quad& a, const DrawList::Quad& b) { return std::memcmp(&a, &b, sizeof a) == 0; }

bool isNearlyOfColor(std::uint32_t a, std::uint32_t b) {
    constexpr int UNSEEN = 5;  // of 255
    for (int shift = 0; shift < 32; shift += 8)
        if (std::abs(static_cast<int>(a >> shift & 255) - static_cast<int>(b >> shift & 255)) > UNSEEN) return false;
    return true;
}

// Whether the same pixels are covered, and the picture in them has moved and faded by next to nothing.
bool looksAlike(const DrawList::Quad& a, const DrawList::Quad& b, const glm::mat4& camera, Size frame) {
    constexpr float UNSEEN = 0.25f;  // pixels
    // With perspective the divisor would change from corner to corner, and the plain formula below
    // would not hold.
    if (camera[0][3] != 0 || camera[1][3] != 0) return false;
    for (std::size_t i = 0; i < a.size(); ++i) {
        const DrawList::Vertex &one = a[i], &other = b[i];
        if (one.u != other.u || one.v != other.v || one.kind != other.kind) return false;
        if (!isNearlyOfColor(one.color, other.color)) return false;
        const auto isNear = [&](int axis, float length) {
            const auto pixel = [&](const DrawList::Vertex& v) {
                return (camera[0][axis] * v.x + camera[1][axis] * v.y + camera[3][axis] + 1) * length / 2;
            };
            const float from = pixel(one), to = pixel(other);
            // A short way is not enough: from 10.4 to 10.6 is only 0.2, but the edge passes a
            // pixel's centre and other pixels are covered.
            return std::abs(from - to) < UNSEEN && std::floor(from + 0.5f) == std::floor(to + 0.5f);
        };
        if (!isNear(0, frame.width) || !isNear(1, frame.height)) return false;
    }
    return true;
}

}  // namespace

void DrawList::clear() {
    _postponed.clear();
    _quads.clear();
    _items.clear();
    _settings.clear();
    _layers.clear();
}

void DrawList::set(const Setting& setting) {
    // After a clip the one from before it holds again.
    const auto known = std::ranges::find(_settings, setting);
    // Equal settings share one entry. Batches compares settings by their address, so a second copy
    // would keep quads out of a common batch.
    _setting = static_cast<int>(known - _settings.begin());
    if (known == _settings.end()) _settings.push_back(setting);
}

void DrawList::add(const Quad& quad, Material material, PixelBox box, PixelBox solid) {
    const Setting& setting = _settings[_setting];
    box = box.within(setting.scissor);
    if (box.empty()) return;
    _quads.push_back(quad);
    // At another depth the stencil decides which pixels show, so such a quad can't be counted on
    // to hide what is behind it.
    _items.push_back({material, _setting, box, setting.depth == 0 ? solid.within(box) : PixelBox{}});
}

// From the front to the back; what stays is moved up to the end.
void DrawList::finish(const PixelBox& frame) {
    _covers.clear();
    _coveredLayers = 0;
    std::size_t kept = _items.size();
    for (std::size_t i = _items.size(); i-- > 0;) {
        const Item& item = _items[i];
        // One cover has to hold the whole box. A quad hidden by two covers together is kept,
        // unless cover has joined them.
        if (std::ranges::any_of(_covers, [&](const PixelBox& cover) { return cover.holds(item.box); })) continue;
        const bool fills = !item.solid.empty() && cover(item.solid, frame);
        // `kept` is never below i, so this overwrites only entries that have been looked at
        // already.
        if (--kept != i) {
            _items[kept] = item;
            _quads[kept] = _quads[i];
        }
        if (!fills) continue;
        // Finds the layer that the filling quad belongs to. With layers from 0, 5 and 9 and i = 6
        // it is the second, so one layer lies wholly behind it.
        const auto above = std::ranges::upper_bound(_layers, i);
        if (above != _layers.begin()) _coveredLayers = above - _layers.begin() - 1;
        break;
    }
    _items.erase(_items.begin(), _items.begin() + static_cast<std::ptrdiff_t>(kept));
    _quads.erase(_quads.begin(), _quads.begin() + static_cast<std::ptrdiff_t>(kept));
}

// The nine pieces of a page grow together into one. True once that fills the frame.
bool DrawList::cover(PixelBox solid, const PixelBox& frame) {
    // Repeated because the grown box may now fit together with another one. A cover that lies
    // inside the new box is swallowed too.
    for (;;) {
        const auto beside = std::ranges::find_if(_covers, [&](const PixelBox& box) { return formOneBox(box, solid); });
        if (beside == _covers.end()) break;
        solid = solid.with(*beside);
        _covers.erase(beside);
    }
    _covers.push_back(solid);
    if (_covers.size() > MOST_COVERS) _covers.erase(std::ranges::min_element(_covers, {}, &PixelBox::area));
    return solid.holds(frame);
}

// Tells whether the old pixels can stay for this quad. If it differs by next to nothing, this list
// takes over the painted quad and box, and the true quad goes to _postponed. When the answer is
// false, nothing has been changed.
bool DrawList::stays(std::size_t index, const DrawList& before, std::size_t indexBefore, Size frame) {
    Item& item = _items[index];
    const Item& painted = before._items[indexBefore];
    Quad& quad = _quads[index];
    const Quad& paintedQuad = before._quads[indexBefore];
    const Setting& setting = _settings[item.setting];
    const bool isEqual = equal(quad, paintedQuad);
    if (!isEqual && !looksAlike(quad, paintedQuad, setting.camera, frame)) return false;
    // Settings are compared by value, because their indices belong to different lists.
    if (item.material != painted.material || setting != before._settings[painted.setting]) return false;
    if (isEqual) return true;
    constexpr int REST = 8;  // frames; ornaments pause for 5 between their steps
    const Postponed* last = painted.postponed < 0 ? nullptr : &before._postponed[painted.postponed];
    // Counts the frames in which the true quad has stood still, starting again at 0 whenever it
    // moves. At 8 it is no longer held back and gets painted at its true place.
    const int since = last && equal(quad, last->quad) ? last->since + 1 : 0;
    if (since >= REST) return false;
    item.postponed = static_cast<int>(_postponed.size());
    item.box = painted.box;
    _postponed.push_back({quad, since});
    quad = paintedQuad;
    return true;
}

// Quads are paired from the end as far as they agree, and the rest from the start.
void DrawList::findChanges(const DrawList& before, Size frame, PixelBoxes& changed) {
    std::size_t mine = _items.size(), theirs = before._items.size();
    while (mine > 0 && theirs > 0 && stays(mine - 1, before, theirs - 1, frame)) --mine, --theirs;
    // Where that many move, it is the camera, and to tell them apart would only take time.
    constexpr int MANY = 100;
    int count = 0;
    PixelBox others;
    // The first 99 boxes are added one by one, all later ones as a single box around them.
    const auto add = [&](const PixelBox& box) { ++count < MANY ? changed.add(box) : void(others = others.with(box)); };
    for (std::size_t i = 0; i < std::max(mine, theirs); ++i) {
        if (i < mine && i < theirs && stays(i, before, i, frame)) continue;
        // A quad that moved counts twice: at its new place and at the old one, where something
        // else shows now.
        if (i < mine) add(_items[i].box);
        if (i < theirs) add(before._items[i].box);
    }
    changed.add(others);
}

void DrawList::findTexels(const Texels& texels, PixelBoxes& found) const {
    const Rect& part = texels.part;
    for (std::size_t i = 0; i < _items.size(); ++i) {
        if (_items[i].material.texture != texels.texture) continue;
        // Smallest and largest over all four corners, so a mirrored quad is measured rightly as
        // well.
        const auto [left, right] = std::ranges::minmax(_quads[i], {}, &Vertex::u);
        const auto [top, bottom] = std::ranges::minmax(_quads[i], {}, &Vertex::v);
        const bool isApart =
            left.u >= part.x + part.width || right.u <= part.x || top.v >= part.y + part.height || bottom.v <= part.y;
        // A repeated texture can show the part again outside 0 to 1, so being apart proves nothing
        // there.
        if (!isApart || _items[i].material.repeats) found.add(_items[i].box);
    }
}

}  // namespace nx
