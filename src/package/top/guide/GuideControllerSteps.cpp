// What each kind of step shows. Between its waits a step holds ids only: buildings and screens may be gone by then.
#include <utility>

#include "config/ConfigManager.h"
#include "config/Sounds.h"
#include "config/rows/TaskRows.h"
#include "core/GameMode.h"
#include "core/managers/Audio.h"
#include "core/managers/TimerManager.h"
#include "core/managers/UIManager.h"
#include "package/common/global/model/GameData.h"
#include "package/common/items/PropsController.h"
#include "package/common/loading/LoadingController.h"
#include "package/land/army/ArmyController.h"
#include "package/land/building/BuildController.h"
#include "package/land/scene/SceneController.h"
#include "package/people/guild/GuildController.h"
#include "package/top/guide/GuideController.h"
#include "package/top/mainUI/MainUIController.h"
#include "package/top/task/TaskController.h"
#include "package/wars/mapmenus/PopupController.h"

namespace corvanth {

// Turns the running step into something the player can see and tap. performStep chooses a path by
// the step's kind, and the paths share a few helpers. Building steps fly to the place, point at
// the building, open its ring and point at one option; steps on the main screen point at a button,
// changing between city and world first where needed. A step ends through the callback handed down
// its path, or, where a path has none, through the screen its tap opens, which GuideOffers
// answers. A missing target usually leads to skipStep, so the entry can go on.
class GuideLinkView;
class GuideView;
class MainCityUIView;
class MainUIBottomView;
class TaskDailyView;

namespace {

using namespace GuideDefine::SubType;

constexpr float RING_TIME = 0.4f;    // until its buttons are out
constexpr float SCREEN_TIME = 0.8f;  // for a link's screen to take the step over
constexpr float BUTTON_HINT_TIME = 5;

CityBuildBaseVo* plotAt(int land) { return model<BuildModel>().getBuildVo(land); }

// Null for an unknown land and for an empty one, so callers need a single check.
CityBuildBaseVo* buildingAt(int land) {
    CityBuildBaseVo* plot = plotAt(land);
    return plot && !plot->getIsEmptyLand() ? plot : nullptr;
}

// What stands on the land wins, whatever its type. The type counts only when the land is empty or
// unknown, which lets a step name a type and pass 0 as its land.
CityBuildBaseVo* buildingAtOrOf(int land, int type) {
    CityBuildBaseVo* building = buildingAt(land);
    return building ? building : model<BuildModel>().getBuildVoByBuildType(type);
}

// Asks for at most one free finish: queue 1 is looked at first, and the return ends the search. If
// the work in both queues is in its free time, the second one stays for a later call.
void tryFreeBuildTool() {
    for (const int queue : {1, int{BuildDefine::SECOND_QUEUE}}) {
        const BuilderVo* builder = model<BuildModel>().getBuilderQueueVo(queue);
        const CityBuildBaseVo* building = builder ? builder->getBuildVo() : nullptr;
        if (building && building->getIsFreeTimeNow())
            return ctrl<BuildController>().reqFreeSpeedup(building->getLandId());
    }
}

// Unlike tryFreeBuildTool this does not stop at the first match: every army building with
// something to fetch gets its own request.
void fetchTrainedSoldiers() {
    for (const auto& [land, building] : model<BuildModel>().getCityBuildDic())
        if (building->isArmyBuildType() && building->getCanGet()) ctrl<BuildController>().reqBuildGet(land);
}

// Not as a tap would, which collects what waits there instead.
void openRing(int land) {
    // The land is looked up again because a flight and a tap lie between the choice of the
    // building and this call. If nothing opens here, pointAtOption finds no button and skips the
    // step.
    CityBuildBaseVo* building = buildingAt(land);
    if (!building || !building->getBuildHasMenue()) return;
    ctrl<BuildController>().playTapSound(*building);
    ctrl<SceneController>().cityBuildClick(*building);
}

// The kinds listed here leave open dialogs alone. For the others performStep closes them first, so
// that the city or the main screen lies free for the finger.
bool needsClearView(int subType) {
    return subType != Talk && subType != Delay && subType != PointBtn && subType != OpenUI && subType != OpenUINoGuide;
}

}  // namespace

void GuideController::performStep(const GuideSubVo& step) {
    // Bound to the step that runs now, before anything is shown. A late tap or timer that calls it
    // after the step has ended changes nothing.
    const Callback finish = endOfStep();
    const bool isHint = step.getCanBreak();
    const int first = step.getParam(0), second = step.getParam(1);
    if (needsClearView(step.getSubType())) Game->UI.closeAllDialogOpenUI();
    switch (step.getSubType()) {
        case BuildCreate:
            return showCreateBuilderGuide(first, second, isHint);
        case BuildLevup:
            return showLevupBuilderGuide(first, isHint);
        case Train:
            return showTrainGuide(first, isHint);
        case Talk:
            return showTalkGuide(first, finish);
        case OpenUI:
            // The wait is set up before the link is opened, so what the opening screen shows comes
            // after it. If the step still stands when the 0.8 seconds are over, it is skipped.
            showDelay(SCREEN_TIME, false, [this] { skipStep("no screen takes it over"); });
            return showUIGuide(step);
        case Stroy:
            return showStoryGuide(first, finish);
        case KillMonster:
        case CollectRes:
        case AttackStrongHold:
            return showKillMonsterGuide(isHint);
        case PointBtn:
            // Such a step shows nothing by itself. It may stay while the guide's own view is open,
            // and is skipped otherwise so that the player does not wait for a finger that never
            // comes.
            if (Game->UI.getIsOpenUI<GuideView, GuideLinkView>()) return;
            return skipStep("nothing points");
        case Delay:
            return showDelay(static_cast<float>(step.getParams().at(0)), isHint, finish);
        case BuildOpt:
            // Reported before the finger shows and not after the tap, as with BuildGet below.
            reqGuideComplete(step.getId());
            return showBuildOpt(first, second, step.getParam(2), isHint, finish);
        case OutCity:
            return showOutCity(isHint, finish);
        case BuildGet:
            reqGuideComplete(step.getId());
            return showBuildGetGuide(first, isHint, finish);
        case TaskStoryBtn:
            return showMainUITaskGuide(isHint, finish);
        case TaskDailyBtn:
            return showMainUIDailyTaskGuide(isHint, finish);
        case GuildBtn:
            return showMainUIGuildGuide(isHint, finish);
        case OpenUINoGuide:
            // The link is opened and the step ends in the same call; unlike OpenUI, it waits for
            // no screen to take over.
            showUIGuide(step);
            return finish();
        default:
            return skipStep("its kind is unknown");
    }
}

// --- buildings ------------------------------------------------------------------------------------------------------

void GuideController::flyTo(int land, float margin, Callback then) {
    // An open ring belongs to the building that is being left, so it goes before the camera moves.
    ctrl<SceneController>().hideBuildOpt();
    ctrl<SceneController>().mainCityJumpToBuild(land);
    // The callback waits for the whole flight and a margin, because positions on the stage still
    // change while the camera moves.
    showDelay(SceneController::FLIGHT_TIME + margin, false, std::move(then));
}

void GuideController::pointAtBuilding(int land, bool isHint, Callback onTap) {
    // The aim is a function, not a point, so the position can be asked for again later. It holds
    // the land's id and no pointer to the building.
    const Aim aim = [land] { return ctrl<SceneController>().getBuildPositionInStage(land); };
    if (!ctrl<SceneController>().isInCity() || !aim()) return skipStep("its building is not in sight");
    showFinger({.aim = aim, .isHint = isHint, .onTap = std::move(onTap)});
}

void GuideController::pointAtOption(int option, bool isHint, Callback onTap) {
    // The buttons are found by name: option 3 is looked for as "buildOpt3". They exist only once
    // the ring is out, so callers wait before they come here.
    if (const nx::Widget* button = findOnScreen<MainCityUIView>("buildOpt" + std::to_string(option)))
        return showFinger(button, isHint, std::move(onTap));
    if (_curGuideVo) ctrl<SceneController>().hideBuildOpt();
    skipStep("its option is missing");
}

void GuideController::leadToOption(const CityBuildBaseVo* building, int option, bool isHint, Callback onTap) {
    if (!building) return skipStep("its building is missing");
    const int land = building->getLandId();
    // The ring is closed before the callback runs, so a screen that opens next does not have it
    // underneath.
    const auto choose = [onTap = std::move(onTap)] {
        ctrl<SceneController>().hideBuildOpt();
        onTap();
    };
    const auto select = [=, this] {
        openRing(land);
        showDelay(RING_TIME, isHint, [=, this] { pointAtOption(option, isHint, choose); });
    };
    // The steps above are built from last to first and run from here: flight, finger on the
    // building, ring, 0.4 seconds of waiting, finger on the option, then onTap.
    flyTo(land, 0.1f, [=, this] { pointAtBuilding(land, isHint, select); });
}

void GuideController::showCreateBuilderGuide(int land, int type, bool isHint) {
    tryFreeBuildTool();
    const CityBuildBaseVo* free = model<BuildModel>().getCanCreateEmptyLand(type);
    // Without a free plot for this type the whole entry ends, not just the step.
    if (!free) return giveUp();
    // The land the step names is kept only while it is empty. If it names 12, 12 is built on and
    // the free plot is 15, the finger goes to 15.
    if (!plotAt(land) || !plotAt(land)->getIsEmptyLand()) land = free->getLandId();
    flyTo(land, 0.4f, [=, this] {
        pointAtBuilding(land, isHint, [land, type] {
            if (CityBuildBaseVo* plot = plotAt(land)) ctrl<BuildController>().openCreateView(*plot, type);
        });
    });
}

void GuideController::showLevupBuilderGuide(int land, bool isHint) {
    tryFreeBuildTool();
    // No callback ends the step here. It stays open for the level-up screen, whose offer levelUp
    // answers.
    leadToOption(buildingAt(land), BUILD_OPT_TYPE::LevelUp, isHint,
                 [land] { ctrl<BuildController>().openLevupView(buildingAt(land), true); });
}

void GuideController::showTrainGuide(int type, bool isHint) {
    tryFreeBuildTool();  // the line may have dropped while it was being built
    // The building is looked up by type both now and at the tap, so the screen gets what stands
    // there at that moment.
    leadToOption(buildingAtOrOf(0, type), BUILD_OPT_TYPE::Train, isHint, [type] {
        if (CityBuildBaseVo* building = buildingAtOrOf(0, type)) ctrl<ArmyController>().openView(*building);
    });
}

void GuideController::showBuildGetGuide(int land, bool isHint, Callback then) {
    if (!buildingAt(land)) return skipStep("its building is missing");
    tryFreeBuildTool();
    // Asks again whether there is something to collect, since it may be gone by the time of the
    // tap. The callback runs in either case, so the step cannot hang on an empty building.
    const auto collect = [land, then = std::move(then)] {
        if (const CityBuildBaseVo* building = buildingAt(land); building && building->getCanGet()) {
            ctrl<BuildController>().playTapSound(*building);
            ctrl<BuildController>().reqBuildGet(land);
        }
        then();
    };
    flyTo(land, 0.1f, [=, this] { pointAtBuilding(land, isHint, collect); });
}

void GuideController::showBuildFreeLevupGuide(int land, bool isHint, Callback then) {
    // With no plot there is nothing to speed up, and the caller's callback runs at once instead of
    // a skip.
    if (!plotAt(land)) return then();
    const auto finish = [land, then = std::move(then)] {
        // Short work may have ended by itself while the finger waited.
        if (const CityBuildBaseVo* building = plotAt(land); building && building->getRemainderTime() > 0) {
            ctrl<BuildController>().playTapSound(*building);
            ctrl<BuildController>().reqFreeSpeedup(land);
        }
        then();
    };
    flyTo(land, 0.2f, [=, this] {
        // Checked after the flight, not before, because the time left runs on meanwhile. Outside
        // the free time no finger is shown and the ending follows directly.
        if (plotAt(land) && plotAt(land)->getIsFreeTimeNow()) return pointAtBuilding(land, isHint, finish);
        finish();
    });
}

void GuideController::showBuildOpt(int land, int type, int option, bool isHint, Callback then) {
    leadToOption(buildingAtOrOf(land, type), option, isHint, std::move(then));
}

void GuideController::showBuildOpt2(int land, int type, int option, bool isHint, Callback then) {
    const CityBuildBaseVo* building = buildingAtOrOf(land, type);
    if (!building) return;
    // From here on the land is that of the building found, which differs from the one passed in
    // when the search fell back to the type.
    land = building->getLandId();
    flyTo(land, 0.05f, [=, this] {
        // No finger points at the building first: the ring opens by itself after the flight, and
        // the option follows 0.25 seconds later.
        openRing(land);
        showDelay(0.25f, false, [=, this] { pointAtOption(option, isHint, then); });
    });
}

// --- the main screen ------------------------------------------------------------------------------------------------

void GuideController::pointAtMainButton(const nx::Widget* button, Finger finger) {
    // Callers pass what they found without checking it; a null button is dealt with here for all
    // of them.
    if (!button) return skipStep("its button is missing");
    finger.aim = aimAt(button);
    showFinger(std::move(finger));
}

void GuideController::pointAtSceneSwitch(bool isHint, float callbackDelay, Callback arrived) {
    // Remembers the scene at the time of pointing. hasLeft compares against it, so the same code
    // serves both directions.
    const bool isInCity = ctrl<SceneController>().isInCity();
    const auto hasLeft = [isInCity] { return ctrl<SceneController>().isInCity() != isInCity; };
    // The callback is guarded here because the loading screen keeps it, beyond the reach of the
    // guide's own finger and timers.
    const auto change = [=, this, arrived = guard(std::move(arrived))] {
        Game->Audio.play(Sounds::SWITCH_SCENE);
        // The second half of a double tap may have met the switch itself.
        if (!hasLeft()) fireGlobalEvent(Event::ChangeSceneClick);
        // The switch ignores a tap that follows the last too soon. Then the finger comes again.
        Game->TimerManager.delayToNextFrame(guard([=, this] {
            if (!hasLeft()) return pointAtSceneSwitch(isHint, callbackDelay, arrived);
            // Arrival counts when the loading screen closes, not when the scene changes, so what
            // follows is not shown beneath it.
            ctrl<LoadingController>().setCloseCallback(arrived);
        }));
    };
    // The switch has a face for each scene.
    pointAtMainButton(isInCity ? findOnScreen<MainUIBottomView>("btnCity") : ctrl<MainUIController>().getCityBtn(),
                      {.isHint = isHint, .onTap = change, .callbackDelay = callbackDelay});
}

void GuideController::showOutCity(bool isHint, Callback then) {
    // Already outside, there is no switch to tap, and the callback runs within this call.
    if (ctrl<SceneController>().isInWorld()) return then();
    pointAtSceneSwitch(isHint, Finger().callbackDelay, std::move(then));
}

void GuideController::showBackCity(bool isHint, Callback then) {
    // Time between the tap and its callback, so the change of scene does not cut off the view of
    // the troops setting out.
    constexpr float TO_SEE_THEM_LEAVE = 0.7f;
    // Flips whichever scene is shown, so this must be called from outside the city.
    pointAtSceneSwitch(isHint, TO_SEE_THEM_LEAVE, std::move(then));
}

void GuideController::showKillMonsterGuide(bool isHint) {
    // Done before the player leaves the city, so that soldiers who wait in their buildings are
    // asked for ahead of the march.
    fetchTrainedSoldiers();
    const auto search = [=, this] {
        gameData().addRuntimeLog("showKillMonsterGuide searchBtn finger");
        pointAtMainButton(ctrl<MainUIController>().getSearchBtn(),
                          {.isHint = isHint, .onTap = [] { ctrl<PopupController>().openSearchView(); }});
    };
    showOutCity(isHint, [=, this] {
        gameData().addRuntimeLog("showKillMonsterGuide changeScene callback");
        showDelay(0.1f, isHint, search);
    });
}

void GuideController::showMainUITaskGuide(bool isHint, Callback then) {
    // The default opens the task screen and serves callers that pass nothing. A step passes its
    // own ending, and then no event is fired here.
    if (!then) then = [] { fireGlobalEvent(Event::OpenStoryTaskView); };
    pointAtMainButton(ctrl<MainUIController>().getStoryTaskBtn(), {.isHint = isHint, .onTap = std::move(then)});
}

void GuideController::showMainUIDailyTaskGuide(bool isHint, Callback then) {
    if (!then) then = [] { fireGlobalEvent(Event::OpenTaskView, {std::string(screenName<TaskDailyView>())}); };
    pointAtMainButton(ctrl<MainUIController>().getDailyTaskBtn(),
                      {.isHint = isHint, .onTap = std::move(then), .autoCloseTime = BUTTON_HINT_TIME});
}

void GuideController::showMainUIGuildGuide(bool isHint, Callback then) {
    if (!then) then = [] { ctrl<GuildController>().clickedMainGuildBtn(); };
    pointAtMainButton(ctrl<MainUIController>().getGuildBtn(),
                      {.isHint = isHint, .onTap = std::move(then), .autoCloseTime = BUTTON_HINT_TIME});
}

// --- other screens --------------------------------------------------------------------------------------------------

void GuideController::showUIGuide(const GuideSubVo& step) const {
    std::vector<int> numbers;
    // Parameter 0 names the link and the rest go along with it: 7, 2, 3 opens link 7 with the
    // numbers 2 and 3. A single parameter gives an empty list.
    for (std::size_t index = 1; index < step.getParams().size(); ++index) numbers.push_back(step.getParam(index));
    ctrl<PropsController>().openSkipLink(step.getParam(0), std::move(numbers));
}

void GuideController::showStoryGuide(int card, Callback then) {
    if (Game->Config.getConfig<InsetRow>(card).type != InsetRow::TITLE_CARD) return skipStep("it is no title card");
    closeFinger();
    // The task screen holds the callback until it is done, so it is guarded against a guide that
    // has been broken off meanwhile.
    ctrl<TaskController>().openTaskToggleView(card, guard(std::move(then)));
}

}  // namespace corvanth
