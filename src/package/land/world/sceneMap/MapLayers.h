// The layers of the world map that objects are drawn on, and the effects that belong to no object.
#pragma once

#include <functional>
#include <list>
#include <map>
#include <memory>

#include "core/renderobject/EffectAnimationRo.h"
#include "core/utils/MathUtil.h"

namespace corvanth {

class WorldCamera;

// What lies over what in the build layer
namespace MapOrder {
enum Order { AREA_LINE = -10, PATH = -2, BODY = 0, STATE = 3, LABEL = 20, FLAG = 23, ARROW = 120 };
}

inline void moveTo(BaseRo& part, nx::Vec2 point) { part.setPosition(point.x, point.y); }

// Something that flies from one point to another.
struct Missile {
    int effectId;
    Point from, to;
    float jumpDivisor = 0;  // its arc is as high as the distance over this; 0 flies straight
    float angle = 0;        // degrees, beside its bearing
    float speed = 600;
    std::function<void()> landed;
};

class MapLayers {
public:
    using Effect = std::unique_ptr<EffectAnimationRo>;

    MapLayers(nx::Node& map, const WorldCamera& camera);

    nx::Node& build() const { return *_build.getNode(); }
    nx::Node& road() const { return *_road.getNode(); }
    nx::Node& tile() const { return *_tile.getNode(); }
    const WorldCamera& camera() const { return _camera; }

    // Plays over and over in the build layer. Figures of one look and order share a batch, unless they add light.
    Effect loopEffect(int effectId, Point at, int order);
    void addSceneEffect(int effectId, Point at, float scale = 1);  // plays once, over the marches
    void addCurveSceneEffect(Missile missile);
    void clearEffects() { _passing.clear(); }

private:
    using Passing = std::list<EffectAnimationRo>::iterator;
    Passing addPassing(int effectId, Point at);
    EffectBatchRo& getBuildBatchRo(int effectId, int order);

    const WorldCamera& _camera;
    BaseRo _build, _road, _tile;
    std::map<std::pair<int, int>, EffectBatchRo> _batches;
    std::list<EffectAnimationRo> _passing;
};

}  // namespace corvanth
