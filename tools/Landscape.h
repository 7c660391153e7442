// The shape of a land before it is cut into tiles: where it is high, where water runs, where it is wet and wooded.
#pragma once

#include <array>
#include <functional>
#include <vector>

#include "config/rules/WorldGeometry.h"

namespace corvanth {

inline constexpr Footprint WHOLE_MAP{{0, 0}, SceneDefine::TILE_COUNT_X};
inline constexpr std::array<TilePos, 4> SIDES{{{-1, 0}, {0, -1}, {1, 0}, {0, 1}}};
constexpr TilePos operator+(TilePos a, TilePos b) { return {a.x + b.x, a.y + b.y}; }

// A value for each tile of the map.
template <class T>
class TileGrid {
public:
    explicit TileGrid(T value = {}) : _values(WHOLE_MAP.size * WHOLE_MAP.size, value) {}
    T& operator[](TilePos tile) { return _values[tile.y * WHOLE_MAP.size + tile.x]; }
    T operator[](TilePos tile) const { return _values[tile.y * WHOLE_MAP.size + tile.x]; }
    const std::vector<T>& values() const { return _values; }

private:
    std::vector<T> _values;
};

// Chance that is the same on every machine. Each use has a stream of its own; all values lie from 0 to 1.
struct Noise {
    unsigned seed;
    double dice(int stream, TilePos tile) const;
    double smooth(int stream, double x, double y, double wavelength, int octaves = 3) const;
};

struct Landscape {
    enum class Cover : char { Land, River, Lake, Crag, Hill, Mountain, Peak };
    TileGrid<Cover> cover;
    TileGrid<int> toWater, toRock;  // steps
    TileGrid<double> wetness, woods;

    // `roomAt` is 0 where the land has to stay flat and dry, and rises to 1 away from there.
    Landscape(Noise noise, const std::function<double(TilePos)>& roomAt);

    bool isWater(TilePos tile) const { return cover[tile] == Cover::River || cover[tile] == Cover::Lake; }
    bool isRock(TilePos tile) const { return cover[tile] >= Cover::Crag; }

private:
    TileGrid<double> raiseMountains(Noise noise, const TileGrid<double>& room);
    void drain(const TileGrid<double>& height, const TileGrid<double>& room);
    TileGrid<int> stepsTo(bool (Landscape::*is)(TilePos) const) const;
};

}  // namespace corvanth
