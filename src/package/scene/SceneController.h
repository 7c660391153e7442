// The two scenes of the game, the player's city and the world map, for everybody else: which one shows, and where the
// city's camera looks.
//
//     ctrl<SceneController>().mainCityJumpToBuild(landId);
//     fireGlobalEvent(Event::REQ_CHANGE_SCENE, {SceneDefine::CITY_SCENE_TYPE});
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "config/BuildDefine.h"
#include "core/events/SessionEvents.h"
#include "core/mvc/BaseController.h"
#include "package/scene/model/SceneDefine.h"
#include "platform/Types.h"

namespace corvanth {

class BaseSceneView;
class CitySceneView;
struct CityBuildBaseVo;
struct SceneRequest;

class SceneController : public BaseController {
public:
    SceneController();
    ~SceneController() override;
    void init() override;
    void backLogin() override;

    std::optional<int> getCurSceneType() const;  // none before the first one is entered
    std::optional<int> getLastSceneType() const { return _lastSceneType; }
    bool isInCity() const { return getCurSceneType() == SceneDefine::CITY_SCENE_TYPE; }
    void enterScene(int sceneType);
    // Work for the other scene. Only what was asked for last is done, a moment after the change.
    void addMissionToChangeQueue(std::function<void()> mission) { _mission = std::move(mission); }
    void execuMissionOnSceneChange();

    // Where things are: city points against pixels of the screen
    nx::Vec2 getMainCityCenterPtInScreen() const;  // the city point in the middle
    nx::Vec2 getScreenPtByScenePt(nx::Vec2 point) const;
    nx::Rect getSceneRectInScreen() const;  // what of the city shows
    float getMainCityScale() const;
    std::optional<nx::Vec2> getBuildPositionInStage(int landId, bool aboveName = false) const;
    nx::Vec2 getStartPoint() const;  // what a player sees first

    // The camera. A callback runs on arrival, unless a finger stops the flight.
    static constexpr auto FLIGHT_TIME = static_cast<float>(BuildDefine::JumpToBuildDefaultTime);
    void setScreenCenterInMainCityPt(nx::Vec2 point, bool animated = false, std::optional<float> scale = {},
                                     float seconds = FLIGHT_TIME, std::function<void()> arrived = {});
    void mainCityJumpToOffset(double x, double y);
    void mainCityScaleTo(float scale, float seconds);
    void setMainCityScaleDelta(float delta);
    void mainCityFlashToBuildByType(int type, bool click = false);
    void mainCityFlashToBuildByLandId(int landId, bool click = false);
    void mainCityJumpToBuild(int landId, float offsetY = 0, std::function<void()> arrived = {}, bool click = false);
    void mainCityBackToPrePosScale();  // where the player was before a screen took him to a building

    void mainCityShowLine(const std::vector<nx::Vec2>& points);
    void palyGetResItemHarvestAction(const CityBuildBaseVo& record);
    void setCityOnFire(bool burning);
    void cityBuildClick(CityBuildBaseVo& record);  // opens the ring of options
    void hideBuildOpt();
    void reposSceneUI();  // the camera has moved

protected:
    void addAllGlobalEventHandler() override;

private:
    void exitScene();
    void changeScene();
    void flashTo(CityBuildBaseVo* record, bool click);
    void onInitBuilderData();
    void onReqChangeScene(const SceneRequest& request);
    void onRebuildBuildSo(const CityBuildBaseVo& record);
    void onBuildRemove(int landId);
    void onEffectReset();
    void onMoveEffectReset();

    std::unique_ptr<CitySceneView> _mainCityScene;  // once made, kept for the whole run
    BaseSceneView* _curScene = nullptr;
    std::optional<int> _lastSceneType;
    std::function<void()> _mission;
    unsigned _missionTimer = 0;
    struct View {
        nx::Vec2 center;
        float scale;
    };
    std::optional<View> _preView;
};

}  // namespace corvanth
