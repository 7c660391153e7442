/*
 * Hangs a root layer for the scenes and a layer for effects into the engine, answers the back key
 * and can draw a curve of the frame rate. The layers belong to the engine's trees as well, which
 * may outlive this object, so the destructor takes them out. The constructor asks nx::Engine
 * directly, because the services are built before Game is set.
 */
#include "core/GameScene.h"

#include <algorithm>
#include <array>

#include "core/FeatureRegistry.h"
#include "core/GameMode.h"
#include "core/managers/UIDefine.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "core/sdk/Sdk.h"
#include "platform/DesignSize.h"
#include "platform/Engine.h"
#include "platform/scene/Node.h"
#include "platform/widget/WidgetManager.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_LEAVE = 500060;

class FpsCurve : public nx::Node {
public:
    FpsCurve() { setTicking(true); }

protected:
    static constexpr float LOWEST = 30, HIGHEST = 90, WIDTH = 480, HEIGHT = 120;

    void tick(float seconds) override {
        if (seconds > 0) _rates[_next++ % _rates.size()] = 1 / seconds;
    }
    void draw(const nx::DrawContext& context) override {
        const float step = WIDTH / _rates.size();
        // _rates is a ring, and _next stands on its oldest entry, so i = 0 gives the oldest rate
        // and i = 119 the newest, 4 units apart. A rate of 60 lies at (60 - 30) / 60 * 120 = 60,
        // half the height; 144 is held at the top. Slots not yet filled are 0 and lie on the
        // bottom line.
        auto point = [&](std::size_t i) {
            const float rate = std::clamp(_rates[(_next + i) % _rates.size()], LOWEST, HIGHEST);
            return nx::Vec2{i * step, (rate - LOWEST) / (HIGHEST - LOWEST) * HEIGHT};
        };
        const nx::Brush brush = this->brush(context);
        for (std::size_t i = 1; i < _rates.size(); ++i)
            context.renderer.line(point(i - 1), point(i), 2, context.world, brush.color);
    }

private:
    std::array<float, 120> _rates{};
    std::size_t _next = 0;
};

}  // namespace

GameScene::GameScene() : rootScale(nx::uiScaleOf(nx::Engine::get().frameSize())) {
    nx::Engine& engine = nx::Engine::get();
    _sceneRootLayer = std::make_shared<nx::Node>();
    engine.scene().addChild(_sceneRootLayer);

    _uiEffectLayer = engine.widgets().createChild(engine.widgets().getRootWidget(), "uiEffectLayer", "UI");
    static_cast<nx::UI&>(*_uiEffectLayer).adapScreenSize();
    _uiEffectLayer->setTouchEnabled(false);
    _uiEffectLayer->setOrder(UI_ORDER_EFFECT);

    _keys = engine.listenKeys([this](nx::Key key) {
        if (key == nx::Key::BACK) onBackKey();
    });
}

GameScene::~GameScene() {
    closeFpsCurve();
    _sceneRootLayer->removeFromParent();
    _uiEffectLayer->removeFromParent();
}

nx::Node& GameScene::getSceneNode() const { return nx::Engine::get().scene(); }

// Each step runs only if those before it left the key alone: the controllers, the last opened
// screen, the platform's own quit dialogue, and at last a question of our own.
void GameScene::onBackKey() {
    if (Game->onBackKey()) return;
    // Behind the login screen there is nothing to go back to.
    if (!Game->UI.isTopingUI(Game->features().getFirstScreen()) && Game->UI.closeLastOpenUI()) return;
    if (Game->Sdk.Info.platform.isCustomQuit) return Game->Sdk.User.quit();
    openTipsMessage({.msg = lang(TEXT_LEAVE), .okCallBack = [] { nx::Engine::get().quit(); }});
}

void GameScene::openFpsCurve() {
    if (_fpsCurveNode) return;
    _fpsCurveNode = std::make_shared<FpsCurve>();
    _fpsCurveNode->setPosition(360, 5);
    _fpsCurveNode->setOpacity(100);
    getSceneNode().addChild(_fpsCurveNode, 9999);
}

void GameScene::closeFpsCurve() {
    if (_fpsCurveNode) _fpsCurveNode->removeFromParent();
    _fpsCurveNode.reset();
}

}  // namespace corvanth
