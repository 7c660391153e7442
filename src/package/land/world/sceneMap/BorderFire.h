// The fires that mark the end of the world, along the stretch of it that is near the camera.
#pragma once

#include <map>
#include <tuple>
#include <vector>

#include "config/rules/TilePos.h"
#include "package/land/world/sceneMap/MapLayers.h"

namespace corvanth {

class BorderFire {
public:
    struct Fire {
        int effectId, x, y;
        auto operator<=>(const Fire&) const = default;
    };
    static std::vector<Fire> firesAround(TilePos center);  // none while no edge is near

    explicit BorderFire(MapLayers& layers) : _layers(layers) {}
    void addBoundFireEffect(TilePos center);

private:
    MapLayers& _layers;
    std::map<Fire, MapLayers::Effect> _boundEffectList;
};

}  // namespace corvanth
