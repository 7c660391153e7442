// Scenery of the city: what stands at its place, burns, or travels along a path.
#pragma once

#include <memory>
#include <vector>

#include "core/renderobject/EffectAnimationRo.h"
#include "package/land/city/objects/CityBaseSo.h"

namespace corvanth {

struct CityEffectRow;
struct CityMoveEffectRow;

class SceneEffectSo : public CityBaseSo {
public:
    SceneEffectSo(const CityEffectRow& row, CitySceneView& view);
    void reEnterScene() override { _bodyRo->replayAnimation(); }

protected:
    SceneEffectSo(int effect, int order, CitySceneView& view);
    std::unique_ptr<EffectAnimationRo> _bodyRo;  // drawn with the others of its kind
};

class SceneMoveEffectSo : public SceneEffectSo {
public:
    // The row's n-th copy, counted from 1. They set out one after the other.
    SceneMoveEffectSo(const CityMoveEffectRow& row, int number, CitySceneView& view);

private:
    void startMove(float delay);
    nx::Vec2 randomPos() const;

    const CityMoveEffectRow& _row;
    std::vector<nx::Vec2> _ptList;
    bool _isFirst = true;
};

}  // namespace corvanth
