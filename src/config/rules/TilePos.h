// A tile of the world map. (0, 0) is its top corner; x runs to the lower right, y to the lower left.
#pragma once

namespace corvanth {

struct TilePos {
    int x = 0, y = 0;
    bool operator==(const TilePos&) const = default;
};

}  // namespace corvanth
