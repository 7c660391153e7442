// What lies below the screens: the layer of the city and the world, the layer of flying effects, and the back key.
#pragma once

#include <memory>

#include "platform/Types.h"

namespace nx {
class Node;
class Widget;
}  // namespace nx

namespace corvanth {

class GameScene {
public:
    GameScene();
    ~GameScene();
    GameScene(const GameScene&) = delete;
    GameScene& operator=(const GameScene&) = delete;

    nx::Node& getSceneNode() const;
    nx::Node& getSceneRootLayer() const { return *_sceneRootLayer; }  // the city and the world put themselves here
    nx::Widget& getUIEffectLayer() const { return *_uiEffectLayer; }

    const float rootScale;  // the smaller of the screen's two ratios to the design
    // How far the two scenes zoom.
    const float CITY_ENTIRESCALE = rootScale * 0.64f;
    const float CITY_INITSCALE = rootScale * 0.64f;
    const float CITY_MAX_SCALE = rootScale * 1.56f;
    const float CITY_MIN_SCALE = CITY_ENTIRESCALE * 0.68f * 0.8f;
    const float WORLD_INITSCALE = rootScale + 0.1f;

    // A curve of the frame rate, for developers.
    void openFpsCurve();
    void closeFpsCurve();

private:
    void onBackKey();

    std::shared_ptr<nx::Node> _sceneRootLayer, _fpsCurveNode;
    std::shared_ptr<nx::Widget> _uiEffectLayer;
    std::shared_ptr<void> _keys;
};

}  // namespace corvanth
