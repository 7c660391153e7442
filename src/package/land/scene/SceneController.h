// The two scenes of the game, the player's city and the world map, for everybody else: which one shows and where its
// camera looks. Orders to troops stand in MarchRequests.h and WarRequests.h, what is known of the world in its model.
//
//     ctrl<SceneController>().mainCityJumpToBuild(landId);
//     ctrl<SceneController>().gotoTilePoint({x, y});
//     fireGlobalEvent(Event::REQ_CHANGE_SCENE, {SceneDefine::CITY_SCENE_TYPE});
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "config/defines/BuildDefine.h"
#include "config/rules/TilePos.h"
#include "core/SceneDefine.h"
#include "core/events/SessionEvents.h"
#include "core/mvc/BaseController.h"
#include "core/utils/MathUtil.h"
#include "package/land/scene/MarchRequests.h"
#include "package/land/scene/WarRequests.h"
#include "package/land/world/model/SceneModel.h"
#include "platform/Types.h"

namespace corvanth {

class BaseSceneView;
class CitySceneView;
struct CityBuildBaseVo;
struct SceneRequest;
class SceneBaseSo;
class SceneMapView;
class WorldLand;
class WorldScene;
class WorldTerrain;

class SceneController : public ControllerOf<SceneModel>, public MarchRequests, public WarRequests {
public:
    SceneController();
    ~SceneController() override;
    void init() override;
    std::vector<std::function<void()>> getStartTasks() override;
    void gameStartCallback() override;
    void reconnect() override;
    void backLogin() override;
    bool onBackKey() override;

    std::optional<int> getCurSceneType() const;  // none before the first one is entered
    std::optional<int> getLastSceneType() const { return _lastSceneType; }
    bool isInCity() const { return getCurSceneType() == SceneDefine::CITY_SCENE_TYPE; }
    bool isInWorld() const { return getCurSceneType() == SceneDefine::WORLD_SCENE_TYPE; }
    void enterScene(int sceneType);
    void preInitWorldMap();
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
    void mainCityFlyToBuild(int landId, float offsetY = 0, std::function<void()> arrived = {},
                            bool click = false);  // leaves the way back as it is
    void mainCityBackToPrePosScale();             // where the player was before a screen took him to a building

    void mainCityShowLine(const std::vector<nx::Vec2>& points);
    void palyGetResItemHarvestAction(const CityBuildBaseVo& record);
    CitySceneView* getMainCityScene() const { return _mainCityScene.get(); }  // nothing before the first entry
    void cityBuildClick(CityBuildBaseVo& record);                             // opens the ring of options
    void hideBuildOpt();
    void reposSceneUI();  // the camera has moved

    // The world's ground and distances, in either scene. Marches start at the player's city.
    const WorldTerrain& getTerrain() const;
    double getDistance(TilePos tile) const { return getModel().getDistance(tile); }
    int calcuMarchCostTime(TilePos tile, double speed) const { return getModel().calcuMarchCostTime(tile, speed); }
    std::string getAreaTypeByTilePos(TilePos tile) const;  // the name of what stands there, else of the ground

    // These lead to the world from anywhere.
    void gotoTilePoint(TilePos tile, bool select = false);
    void moveToTitleSet(TilePos tile);  // and offers to move the city there

    // The world's camera. In the city they do nothing, and answer no.
    WorldScene* getWorldScene() const { return isInWorld() ? _worldScene.get() : nullptr; }
    SceneMapView* getWorldMapNode() const;  // its layers() take effects
    SceneBaseSo* getWorldSo(int objectId) const;
    void moveToTilePos(TilePos tile, std::function<void()> arrived);
    void gotoSceneViewPos(Point worldPixel);
    void selectTroopById(Id64 march);
    void setMapMove(nx::Vec2 screenPixels);
    void setWorldSceneScaleDelta(float delta);
    void setShowingMiniMap(bool showing);
    void simulateTouchMap(nx::Vec2 screenPoint);
    std::optional<Point> getCurrentCenterPos() const;
    std::optional<TilePos> getCurrentCenterDisplayerPos() const;
    bool isSelfInScreen() const;
    bool checkTilePosInScreen(TilePos tile) const;
    std::optional<nx::Vec2> getScreenPtByViewPos(Point worldPixel) const;  // nothing in the city
    bool checkPosInScreen(Point worldPixel, int marginInHalfTiles = 0) const;
    bool isProhibitTile(TilePos tile) const;  // nothing can be sent there; in the city every tile is

    // Asking for the map; the answers go to the model, or come as UpdateGridInfo.
    void reqWorldMapInfoByPos(TilePos tile);  // WorldGeometry::OWN_CITY also moves the camera there
    void reqLeaveWorldScene() const;
    void reqGetGridInfoById(int objectId) const;
    void reqSearchObj(int type, int level, int count, int guideId = 0) const;

protected:
    void addAllGlobalEventHandler() override;
    void registerSocketHandler() override;

private:
    void exitScene();
    void changeScene(int sceneType);
    void enterMainCity();
    void enterWorldCity();
    void checkWallDefense();
    void flashTo(CityBuildBaseVo* record, bool click);
    void onInitBuilderData();
    void onEnterGame(const GameEntry& entry);
    void onReqChangeScene(const SceneRequest& request);
    void onRebuildBuildSo(const CityBuildBaseVo& record);
    void onBuildRemove(int landId);
    void onWantedChange() { getModel().updateGuildEnemy(); }
    void onOpenBeaconLog() { reqHelpRecord(); }
    void onMarchChange(MarchVo* march) { showSelfMarchChangeTips(*march); }

    std::unique_ptr<CitySceneView> _mainCityScene;   // once made, kept for the whole run
    std::unique_ptr<WorldScene> _worldScene;         // kept until the player leaves
    mutable std::unique_ptr<WorldTerrain> _terrain;  // read on first use
    std::shared_ptr<const WorldLand> _land;
    bool _firstEnter = true;
    BaseSceneView* _curScene = nullptr;
    std::optional<int> _lastSceneType;
    std::function<void()> _mission;
    unsigned _missionTimer = 0;
    struct View {
        nx::Vec2 center;
        float scale;
    };
    std::optional<View> _preView;  // before the last screen led to its building
};

}  // namespace corvanth
