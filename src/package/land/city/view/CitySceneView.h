// The player's city on the screen: its ground, buildings and scenery, and the camera over them. The scene controller
// owns it and is the only one who calls it.
//
// City points are in city pixels, y upwards, from the lower left corner of the ground. A point p is drawn on the screen
// at p * scale + position.
#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <random>
#include <vector>

#include "core/base/EventDispatcher.h"
#include "core/renderobject/EffectAnimationRo.h"
#include "core/renderobject/SpriteRo.h"
#include "core/utils/ScreenRoom.h"
#include "package/land/scene/widgets/BaseSceneView.h"

namespace corvanth {

class CityBuildBaseSo;
class CityMapView;
class CityScenery;
class DrillGround;
struct BuildSelection;
struct CityBuildBaseVo;
struct LabelStyle;

class CitySceneView : public BaseSceneView, public EventListener {
public:
    CitySceneView();
    ~CitySceneView() override;

    void enter() override;
    void exit() override;
    int getSceneType() const override;
    void playEnterCityEffect();  // comes nearer, once the loading screen has gone
    void clear();                // the player has left: forgets his buildings and fires

    // The camera
    float getSceneScale() const { return _scale; }
    nx::Vec2 getScenePosition() const { return _position; }
    nx::Vec2 getCenter() const;  // the city point in the middle of the screen
    nx::Vec2 getScreenPtByScenePt(nx::Vec2 point) const { return point * _scale + _position; }
    void setSceneScale(float scale);  // around the middle of the screen
    void setSceneScaleDelta(float delta) override;
    void flashToPos(nx::Vec2 center);  // at once
    // The callback runs on arrival, not when a finger stops the flight.
    void jumpToPos(nx::Vec2 center, std::optional<float> scale, float seconds, std::function<void()> arrived = {});

    // Buildings
    void rebuildOneBuild(const CityBuildBaseVo& record);
    void removeOneBuild(int landId);
    CityBuildBaseSo* getBuildSo(int landId) const;
    LabelStyle getLabelStyle() const;
    const std::vector<ScreenBox>& getPanels() const { return _panels; }  // of the main screen, over the city
    void palyGetResItemHarvestAction(const CityBuildBaseVo& record);

    DrillGround& getDrillGround() const { return *_drillGround; }
    CityScenery& getScenery() const { return *_scenery; }

    // For developers
    void showMoveLine(const std::vector<nx::Vec2>& points);  // none removes it
    void test();                                             // one more figure in the middle

    // For what is drawn here
    nx::Node& getSceneLayerByZorder(int order) const;
    EffectBatchRo& getBatchRo(int effect, bool front);
    int random(int from, int to) { return std::uniform_int_distribution(from, to)(_random); }

protected:
    void zoomAbout(nx::Vec2 point, float delta) override;
    void onSingleTouchMove(const nx::Touch& touch, double seconds) override;
    void onSingleTouchEnd(const nx::Touch& touch) override;
    void onClicked(const nx::Touch& touch) override;
    void moveBy(nx::Vec2 way) override { setCamera(_position + way, _scale); }
    void resetScroll() override;

private:
    struct Flight {
        nx::Vec2 from, to;
        float fromScale, toScale;
        float seconds, passed = 0;
        std::function<void()> arrived;
    };

    void update(float seconds);
    void setCamera(nx::Vec2 position, float scale);  // within the city's edges
    nx::Vec2 positionFor(nx::Vec2 center, float scale) const;
    void updateFlight(float seconds);

    void createSceneObjs();
    void createStep();
    void createBuildSo(int landId);
    void onSelectedChange(const BuildSelection& selection);
    void refreshLabels();
    void followPanels(float seconds);

    std::shared_ptr<nx::Node> _rootNode;
    std::map<int, std::unique_ptr<BaseRo>> _sceneLayersDic;  // by order
    std::unique_ptr<CityMapView> _mapView;
    std::map<std::pair<int, bool>, std::unique_ptr<EffectBatchRo>> _sceneLayerBatchs;
    std::mt19937 _random{20};

    nx::Vec2 _position{0, 0};
    float _scale;  // as drawn; a flight knows where it goes
    std::optional<Flight> _flight;
    bool _isIn = false;
    unsigned _updateHandle = 0;

    std::map<int, std::unique_ptr<CityBuildBaseSo>> _buildDic;     // by land
    std::deque<int> _delayCreateSceneObjs, _delayResumeSceneObjs;  // lands
    std::vector<std::unique_ptr<EffectAnimationRo>> _testEffects;
    std::map<std::pair<int, int>, std::unique_ptr<SpriteRo>> _resItemHarvestAction;  // by land and number
    std::unique_ptr<CityScenery> _scenery;
    std::unique_ptr<DrillGround> _drillGround;
    std::shared_ptr<nx::Node> _moveLine;
    int _selectedLand = 0;
    std::vector<ScreenBox> _panels;
    float _panelsAge = 0;  // seconds
};

}  // namespace corvanth
