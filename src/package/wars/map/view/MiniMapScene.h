// The mini map's picture, laid over the world: fingers drag, flick and pinch it, and a tap sends the camera there.
#pragma once

#include <deque>
#include <functional>
#include <optional>

#include "core/SceneDefine.h"
#include "core/base/EventDispatcher.h"
#include "core/managers/OwnedTimer.h"
#include "package/land/scene/widgets/BaseSceneView.h"
#include "package/wars/map/view/MiniBuildSo.h"
#include "package/wars/map/view/MiniSignSo.h"

namespace corvanth {

// Tiles get their place from placeOf, a static function that is given neither scroll nor zoom; the
// nodes carry those, and toScreen asks the node of _bound for the result.
class MiniMapScene : public BaseSceneView, public EventListener {
public:
    MiniMapScene(TilePos camera, std::function<void(TilePos)> chosen);
    int getSceneType() const override { return SceneDefine::WORLD_SCENE_TYPE; }

    // Worked out from the node at each call, so an answer kept over a drag or a zoom is out of
    // date.
    nx::Vec2 toScreen(TilePos tile) const { return _bound.getNode()->toWorld(placeOf(tile)); }
    const std::deque<MiniSignSo>& getSigns() const { return _signList; }

protected:
    // Hands on the step since the last touch event, not a position, so each event moves the
    // picture a little further.
    void onSingleTouchMove(const nx::Touch& touch, double) override { moveBy(touch.delta()); }
    void onSingleTouchEnd(const nx::Touch& touch) override;
    void onClicked(const nx::Touch&) override {}
    void setSceneScaleDelta(float delta) override;
    void zoomAbout(nx::Vec2 point, float delta) override;
    void moveBy(nx::Vec2 way) override;
    void resetScroll() override;

private:
    static nx::Vec2 placeOf(TilePos tile);
    void addCornerLabels();
    void addSign(const MiniMapMemberVo& marker);
    void onMemberPositions();
    void onFilter(int filter);
    void onForceVisible(bool visible);
    void onResourcesVisible(bool visible);

    // Read from the layer's x axis alone, so the layer must be scaled evenly. No second copy of
    // the zoom is kept that could fall out of step.
    float getScale() const { return _layer.getNode()->getScaleX(); }
    nx::Vec2 boundPos(nx::Vec2 position) const;
    nx::Vec2 middleOfWorld() const;
    nx::Vec2 middleAtFirst(nx::Vec2 place) const;
    nx::Vec2 positionToCenter(nx::Vec2 place) const;
    void flyTo(nx::Vec2 place, float seconds);
    std::optional<TilePos> findTile(nx::Vec2 screenPoint) const;

    const std::function<void(TilePos)> _chosen;
    const nx::Vec2 _window;
    const float _baseScale;
    // Members are destroyed in reverse order, so the sprites, signs and plates declared below go
    // before these two.
    BaseRo _layer, _bound;  // the second is the box of the world's diamond
    SpriteRo _border{"png/mapBound.png"};
    std::deque<SpriteRo> _paper;
    std::optional<SpriteRo> _overlay;
    std::deque<MiniBuildSo> _worldBuild;
    std::deque<MiniSignSo> _signList;  // the camera's first
    std::deque<NamePlate> _corners, _lvList;
    OwnedTimer _glideTimer;
};

}  // namespace corvanth
