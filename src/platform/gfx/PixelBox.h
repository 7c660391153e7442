// Whole pixels of a frame: one box, or the few boxes that are to be painted anew.
#pragma once

#include <vector>

namespace nx {

// y upwards; right and top lie outside.
struct PixelBox {
    int left = 0, bottom = 0, right = 0, top = 0;
    bool operator==(const PixelBox&) const = default;
    bool empty() const { return left >= right || bottom >= top; }
    int area() const { return empty() ? 0 : (right - left) * (top - bottom); }
    bool holds(const PixelBox& other) const;
    PixelBox within(const PixelBox& other) const;
    PixelBox with(const PixelBox& other) const;  // around both
};

// Boxes are joined where that wastes less than another pass over the frame costs. Some pixels may lie in two of them.
class PixelBoxes {
public:
    void add(PixelBox box);
    void clear() { _boxes.clear(); }
    bool empty() const { return _boxes.empty(); }
    bool holds(const PixelBox& box) const;
    int area() const;
    auto begin() const { return _boxes.begin(); }
    auto end() const { return _boxes.end(); }

private:
    std::vector<PixelBox> _boxes;
};

}  // namespace nx
