/*
 * Takes the player to the place that a link means and shows there what to do. Links that point at
 * something wrap their last step in inCity or afterLoading, which close the open dialogs, ask for
 * the scene if it is not the current one, and run the step at once or after the change. The step
 * looks up its building or button only when it runs, so it sees the state on arrival and not that
 * of the click.
 */
#include "package/top/links/SceneLinks.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/managers/UIManager.h"
#include "core/mvc/TipsMessage.h"
#include "package/common/loading/LoadingController.h"
#include "package/land/building/BuildController.h"
#include "package/land/scene/SceneController.h"
#include "package/top/guide/GuideController.h"
#include "package/top/mainUI/MainUIController.h"
#include "package/wars/mapmenus/PopupController.h"

namespace corvanth {
namespace {

constexpr int TEXT_NOTHING_TO_COLLECT = 60270;

// A page would hide where a link leads in a scene.
void uncoverScene() { Game->UI.closeAllDialogOpenUI(); }

void inCity(std::function<void()> step) {
    uncoverScene();
    SceneController& scene = ctrl<SceneController>();
    if (scene.isInCity()) return step();
    // Queued before the event goes out, so that the step is already waiting when the scene
    // changes.
    scene.addMissionToChangeQueue(std::move(step));
    fireGlobalEvent(Event::REQ_CHANGE_SCENE, {SceneDefine::CITY_SCENE_TYPE});
}

// For a step that the loading screen must not hide.
void afterLoading(int sceneType, std::function<void()> step) {
    uncoverScene();
    if (ctrl<SceneController>().getCurSceneType() == sceneType) return step();
    // Set before the scene is requested, as the loading screen's closing is what starts the step.
    ctrl<LoadingController>().setCloseCallback(std::move(step));
    fireGlobalEvent(Event::REQ_CHANGE_SCENE, {sceneType});
}

void leadToLevelUp(const CityBuildBaseVo& building) {
    const int land = building.getLandId();
    // The callback keeps the land id and not the building, and looks the record up again when it
    // runs.
    guide().showBuildOpt2(land, building.getBuildType(), BUILD_OPT_TYPE::LevelUp, true, [land] {
        ctrl<BuildController>().openLevupView(model<BuildModel>().getBuildVo(land), true);
        ctrl<SceneController>().hideBuildOpt();
    });
}

CityBuildBaseVo* findPlotOrTell(int type) {
    CityBuildBaseVo* plot = model<BuildModel>().getCanCreateEmptyLand(type);
    // Tells the player here, so a caller that gets null just stops.
    if (!plot) showTips(lang(Texts::NO_PLOT));
    return plot;
}

void leadToNewBuilding(int type) {
    if (const CityBuildBaseVo* plot = findPlotOrTell(type))
        guide().showCreateBuilderGuide(plot->getLandId(), type, true);
}

// Goes to the plot and opens the building screen right away, where leadToNewBuilding has the guide
// show the way.
void offerNewBuilding(int type) {
    CityBuildBaseVo* plot = findPlotOrTell(type);
    if (!plot) return;
    ctrl<SceneController>().mainCityFlashToBuildByLandId(plot->getLandId(), false);
    ctrl<BuildController>().openCreateView(*plot, type);
}

// The highest of those below the level, as that one gets there soonest.
CityBuildBaseVo& nextToRaise(BuildModel::Records buildings, int level) {
    // Sorted by level downwards, with the land id to settle ties. With levels 7, 5 and 3, a wanted
    // level of 6 picks the 5; a wanted level of 3 finds none below it and falls back to the 7. The
    // list must not be empty, or front() has nothing to give.
    std::ranges::sort(buildings, {},
                      [](auto* building) { return std::pair(-building->getBuildLev(), building->getLandId()); });
    const auto below =
        std::ranges::find_if(buildings, [level](auto* building) { return building->getBuildLev() < level; });
    return below == buildings.end() ? *buildings.front() : **below;
}

}  // namespace

void buildLevupLink(int type, int landId) {
    inCity([type, landId] {
        const BuildModel& city = model<BuildModel>();
        // A land id goes before the type. If no building is found, the link leads to a new one of
        // the type.
        CityBuildBaseVo* building = landId ? city.getBuildVo(landId) : city.getBuildVoByBuildType(type);
        building ? leadToLevelUp(*building) : leadToNewBuilding(type);
    });
}

void buildLevupMoreLink(int type, int count, int level) {
    inCity([type, count, level] {
        const BuildModel::Records buildings = model<BuildModel>().getBuildVosByBuildType(type);
        // Asks for at least one even if count is 0, since nextToRaise needs a building. With a
        // count of 3 and two buildings, a third is offered first.
        if (std::ssize(buildings) < std::max(count, 1)) return offerNewBuilding(type);
        leadToLevelUp(nextToRaise(buildings, level));
    });
}

void buildClickMenue(int type) {
    inCity([type] {
        if (!model<BuildModel>().getHasBuildType(type)) return offerNewBuilding(type);
        ctrl<SceneController>().mainCityFlashToBuildByType(type, true);
    });
}

void jumpToLand(int landId) {
    inCity([landId] { ctrl<SceneController>().mainCityJumpToBuild(landId); });
}

void getCityRes() {
    afterLoading(SceneDefine::CITY_SCENE_TYPE, [] {
        // Takes the kinds in the order of the table and stops at the first building with something
        // to collect. The return leaves the whole step, so the tip comes only if there is none.
        for (const auto& kind : BuildDefine::RES_BUILDTYPE)
            for (const CityBuildBaseVo* building : model<BuildModel>().getBuildVosByBuildType(kind.type))
                if (building->getCanGet())
                    return ctrl<SceneController>().mainCityFlashToBuildByLandId(building->getLandId(), true);
        showTips(lang(TEXT_NOTHING_TO_COLLECT));
    });
}

void leaveCity() {
    // Outside the city this does nothing at all and leaves the dialogs open; showWorld closes them
    // in that case.
    if (!ctrl<SceneController>().isInCity()) return;
    uncoverScene();
    fireGlobalEvent(Event::REQ_CHANGE_SCENE, {SceneDefine::WORLD_SCENE_TYPE});
}

void showWorld() { ctrl<SceneController>().isInCity() ? leaveCity() : uncoverScene(); }

void outcitySearch() {
    afterLoading(SceneDefine::WORLD_SCENE_TYPE, [] {
        // Without the button the link ends on the map, with no finger.
        if (const nx::Widget* button = ctrl<MainUIController>().getSearchBtn())
            guide().showFinger(button, true, [] { ctrl<PopupController>().openSearchView(); });
    });
}

}  // namespace corvanth
