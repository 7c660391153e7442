/*
 * Runs one guide entry at a time and holds it in _curGuideVo. Server data and the arrival in the
 * city both lead to resume, which starts the next entry of the forced chain, or an optional one
 * once the chain is over. startOneGuide hands the entry callbacks to perform steps and to report
 * their ends, and onGuideComplete goes on to what follows. Callbacks given to the screens pass
 * through guard, so that breakOff, by replacing _spell, cuts off those still waiting.
 */
#include "package/top/guide/GuideController.h"

#include <utility>

#include "config/ConfigManager.h"
#include "config/rows/GuideRows.h"
#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/events/WorldEvents.h"
#include "core/managers/KeybordManager.h"
#include "core/managers/UIManager.h"
#include "core/sdk/Sdk.h"
#include "core/utils/LogUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/common/loading/LoadingController.h"
#include "package/land/scene/SceneController.h"
#include "package/top/guide/view/GuideBaseRectView.h"
#include "package/top/guide/view/GuideLinkView.h"
#include "package/top/guide/view/GuideOpenAnimationView.h"
#include "package/top/guide/view/GuideTalkView.h"
#include "package/top/guide/view/GuideView.h"
#include "platform/Engine.h"
#include "platform/device/Clock.h"
#include "protocol/TaskProtocol.h"

namespace corvanth {

// Used only as template arguments that name a screen, so declarations are enough.
class KingUpgradeView;
class LoadingView;
class RecruitHeroSuccView;
class TaskToggleView;

void GuideController::init() {
    ControllerOf::init();
    takeOffers();
    Game->KeybordManager.addKey(nx::Key::F3, [this] { setCloseNewerGuide(); });
}

void GuideController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::FIRST_ENTER_CITY_COMP, &GuideController::onEnterGameSceneHandler);
    addGlobalEventHandler(Event::MapChange, &GuideController::onMapChange);
}

const GuideSubVo* GuideController::getCurStep() const { return isGuiding() ? _curGuideVo->getCurSubVo() : nullptr; }

const GuideSubVo* GuideController::getForcedStep() const {
    return isGuiding() && _curGuideVo->getIsForceLine() ? getCurStep() : nullptr;
}

GuideController::Callback GuideController::duringStep(Callback call) const {
    // Remembers the step that is current now. The callback does nothing if another step has come
    // by the time it runs, or if there was no step to begin with, so a late tap cannot end the
    // wrong one.
    const GuideSubVo* step = getCurStep();
    return guard([this, step, call = std::move(call)] {
        if (step && getCurStep() == step) call();  // of the same model, or the spell would have ended
    });
}

GuideController::Callback GuideController::endOfStep() const {
    return duringStep([this] { _curGuideVo->getCurSubVo()->guideFinish(); });
}

bool GuideController::isHintDue(int id) const { return isReady() && !_curGuideVo && !getModel().getGuideIsFinish(id); }

// A hint without an entry would lose its screen to the key just the same.
bool GuideController::onBackKey() {
    return isGuiding() || Game->UI.getOpenUI<GuideView>() || Game->UI.getOpenUI<GuideTalkView>() ||
           Game->UI.getOpenUI<GuideBaseRectView>();
}

// --- the server -----------------------------------------------------------------------------------------------------

void GuideController::askOnce() {
    // Only the first call asks; disconnect and backLogin clear the flag, so that the list is
    // fetched again afterwards.
    if (!std::exchange(_hasAsked, true)) reqGuideInfo();
}

void GuideController::reqGuideInfo() const { sendMsg(CS_GUIDE_INFO{}); }
void GuideController::reqGuideSubStepComplete(int id, int stepIndex) const { sendMsg(CS_GUIDE_DETAIL{id, stepIndex}); }

void GuideController::reqGuideComplete(int id, Report report) const {
    // EVERYWHERE also marks the entry as finished in the local model, while other values tell only
    // the server.
    if (report == Report::EVERYWHERE) getModel().setOneGuideFinish(id);
    sendMsg(CS_GUIDE_COMPLETE{id});
}

void GuideController::onSCGuideInfo(std::span<const std::int32_t> finished) {
    // Must come before the new list is read, as that may put the chain at another entry. An
    // optional entry is not broken off here.
    if (getForcedStep()) breakOff();  // the list says where the chain stands
    getModel().parseGuideServerData(finished);
    _guideDataInited = true;
    resume();
}

// --- starting and ending --------------------------------------------------------------------------------------------

void GuideController::onEnterGameSceneHandler() {
    _citySceneInited = true;
    resume();
}

// The chain's entries all begin in the city, with nothing in the way.
void GuideController::resume() {
    if (isReady() && !_curGuideVo && !getModel().isForceLineEnd()) {
        // A loading screen that is about to close counts as gone.
        const bool isLoading = Game->UI.getIsOpenUI<LoadingView>() && !ctrl<LoadingController>().isAboutToClose();
        if (isLoading || ctrl<SceneController>().isInWorld()) {
            // Comes back here when loading ends. From the world map the callback is set before the
            // change to the city is requested, so that it is in place for that loading. breakOff
            // makes it void.
            ctrl<LoadingController>().setCloseCallback(guard([this] { resume(); }));
            if (!isLoading) fireGlobalEvent(Event::REQ_CHANGE_SCENE, {SceneDefine::CITY_SCENE_TYPE});
            return;
        }
    }
    checkNextGuide();
    // Does nothing while the chain is unfinished. An unknown scene is taken for the city.
    onMapChange(ctrl<SceneController>().getCurSceneType().value_or(SceneDefine::CITY_SCENE_TYPE));
    doCacheCallbacks();  // of an entry that was broken off
}

void GuideController::checkNextGuide() {
    // Above this city level the forced chain starts no further entry.
    if (!isReady() || kingData().mainCityLevel > GuideDefine::LAST_FORCED_CITY_LEVEL) return closeFinger();
    if (_curGuideVo && !_curGuideVo->getIsForceLine()) {
        // The id is read first because breakOff clears _curGuideVo. The optional entry is then
        // reported as complete, so it does not begin anew.
        const int id = _curGuideVo->getId();
        breakOff();
        return reqGuideComplete(id);
    }
    if (getModel().isForceLineEnd()) return closeFinger();
    startOneGuide(getModel().getCurForceLineGuideVo());
}

void GuideController::onMapChange(int sceneType) {
    constexpr int QUIET_AFTER_RECONNECT = 2;
    if (!isReady() || !getModel().isForceLineEnd() || sceneType == SceneDefine::WORLD_SCENE_TYPE) return;
    // Nothing starts in the first seconds after a reconnect: with one at second 100, a change of
    // scene at 101 is ignored and one at 102 counts.
    if (nx::Engine::get().clock().deviceSeconds() - gameData().preReconnectTime < QUIET_AFTER_RECONNECT) return;
    startOneGuide(getModel().getCurEnterCityGuideVo());
}

void GuideController::startOneGuide(GuideVo* entry) {
    // Null and a second entry are ignored, so callers may pass on what the model returned without
    // checking.
    if (!entry || _curGuideVo) return;
    Game->UI.closeUI<KingUpgradeView>();
    // Set before the start, so that callbacks run during it find the entry through getCurStep.
    _curGuideVo = entry;
    entry->setStartGuide(
        {.perform = [this](const GuideSubVo& step) { performStep(step); },
         .stepEnded = [this](const GuideSubVo& step) { reqGuideSubStepComplete(step.getId(), step.getStepIndex()); },
         .completed = [this, entry] { onGuideComplete(*entry); }});
}

void GuideController::startUnlessFinished(int id) {
    if (isHintDue(id)) startOneGuide(getModel().getGuideVoById(id));
}

bool GuideController::startLinkGuide(int storyTask) {
    GuideVo* entry = getModel().getLinkGuideVo(storyTask);
    // isHintDue also makes sure that no entry is running, so the start below is not ignored and
    // true really means started.
    if (!entry || !isHintDue(entry->getId())) return false;
    startOneGuide(entry);
    // Without an attack the server learns of the end right at the start, but the local model is
    // left as it is, since the entry is still running here.
    if (!entry->getHasAttack()) reqGuideComplete(entry->getId(), Report::SERVER_ONLY);
    return true;
}

void GuideController::showStroyTaskGuide(int storyTask) {
    if (const GuideVo* entry = getModel().getStoryTaskGuideVo(storyTask)) startUnlessFinished(entry->getId());
}

void GuideController::onGuideComplete(const GuideVo& entry) {
    // Cleared first, because startOneGuide and doCacheCallbacks both refuse to work while an entry
    // is set. The report comes before checkNextGuide, so that the next entry is chosen with this
    // one finished.
    _curGuideVo = nullptr;
    reqGuideComplete(entry.getId());
    if (entry.getIsForceLine())
        checkNextGuide();
    else
        closeFinger();
    doCacheCallbacks();
}

void GuideController::doCacheCallbacks() {
    if (_curGuideVo) return;
    // The list is emptied before the calls, so a callback may add another without disturbing the
    // loop; that one waits for the next round. If a callback starts an entry, the rest of this
    // round still runs.
    for (const Callback& call : std::exchange(_cacheList, {})) call();
}

void GuideController::giveUp() {
    if (!_curGuideVo) return closeFinger();
    _curGuideVo->setFinish();
    _curGuideVo->doFinish();
}

void GuideController::skipStep(std::string_view why) {
    GuideSubVo* step = _curGuideVo ? _curGuideVo->getCurSubVo() : nullptr;
    // Closed before the step ends, since guideFinish may bring on the next step with a finger of
    // its own. Without an entry this is all that happens.
    closeFinger();
    if (!step) return;
    const std::string line = "guide " + std::to_string(step->getId()) + " skips step " +
                             std::to_string(step->getStepIndex()) + ": " + std::string(why);
    logWarn(line);
    gameData().addRuntimeLog(line);
    step->guideFinish();
}

// Only stores the call, even when no entry is running; it runs when an entry completes or at the
// next resume that starts none.
void GuideController::addCacheCallback(Callback call) { _cacheList.push_back(std::move(call)); }

// Leaves the running entry unfinished, to begin anew when its time comes.
void GuideController::breakOff() {
    // Replaced before any screen is closed, so that nothing their closing sets off can carry on
    // the old entry through a guarded callback.
    _spell = std::make_shared<int>();
    closeFinger();
    Game->UI.closeUI<GuideTalkView>();
    Game->UI.closeUI<GuideBaseRectView>();
    // No entry is current any more when it is stopped. It is not reported either, so a forced one
    // comes up again at the next resume.
    GuideVo* entry = std::exchange(_curGuideVo, nullptr);
    if (!entry) return;
    entry->stop();
    Game->UI.closeUI<TaskToggleView>();
}

void GuideController::disconnect() {
    // Read before breakOff, after which there is no forced step to be found. Only a forced entry
    // clears the screen; after an optional one the player's dialogs stay open.
    const bool wasForced = getForcedStep() != nullptr;
    _hasAsked = false;
    breakOff();
    if (!wasForced) return;
    Game->UI.closeUI<RecruitHeroSuccView>();  // first, as its closing opens the results
    Game->UI.closeAllDialogOpenUI();
    ctrl<SceneController>().hideBuildOpt();
}

void GuideController::setCloseNewerGuide() {
    _closeFlag = true;
    breakOff();
}

void GuideController::reOpenNewerGuide() {
    _closeFlag = false;
    resume();
}

void GuideController::backLogin() {
    // Waiting callbacks are dropped and not run, and the cleared flags make the next login wait
    // for its own list and city scene.
    breakOff();
    _hasAsked = _guideDataInited = _citySceneInited = _closeFlag = false;
    _cacheList.clear();
}

// --- its screens ----------------------------------------------------------------------------------------------------

GuideController::Callback GuideController::guard(Callback call) const {
    // The result can be called even if no callback was given, which lets showTalkGuide and
    // showOpenAnimation run it on the spot.
    return whileAlive(_spell, [call = std::move(call)] {
        if (call) call();
    });
}

void GuideController::showFinger(Finger finger) {
    // Asked once for the log only; the screen gets the aim itself and follows the target from
    // there.
    if (const auto at = finger.aim ? finger.aim() : std::nullopt)
        gameData().addRuntimeLog("showFinger=>x:" + std::to_string(static_cast<int>(at->x)) +
                                 ",y:" + std::to_string(static_cast<int>(at->y)));
    finger.onTap = guard(std::move(finger.onTap));
    if (finger.isHint) {
        // Hint and blocking finger are separate screens, and the other one is closed first so that
        // only one finger shows.
        Game->UI.closeUI<GuideView>();
        Game->UI.openUI<GuideLinkView>(nullptr, finger);
    } else {
        Game->UI.closeUI<GuideLinkView>();
        Game->UI.openUI<GuideView>(nullptr, finger);
    }
}

void GuideController::showFinger(const nx::Widget* widget, bool isHint, Callback onTap) {
    showFinger({.aim = aimAt(widget), .isHint = isHint, .onTap = std::move(onTap)});
}

void GuideController::showDelay(float seconds, bool isHint, Callback then) {
    gameData().addRuntimeLog(isHint ? "showDelay GuideLinkView" : "showDelay GuideView");
    // A finger without an aim just waits and then acts as if tapped. With 1.5 seconds and no hint,
    // the game is blocked for that time before the callback runs.
    showFinger({.isHint = isHint, .onTap = std::move(then), .showDelay = seconds});
}

void GuideController::closeFinger() const {
    Game->UI.closeUI<GuideView>();
    Game->UI.closeUI<GuideLinkView>();
}

void GuideController::openGuideBaseRectView(const nx::Widget& widget, std::string text, Callback then) {
    closeFinger();
    Game->UI.openUI<GuideBaseRectView>(nullptr, &widget, std::move(text), guard(std::move(then)));
}

void GuideController::showTalkGuide(int talk, Callback then) {
    // A talk without steps opens no screen and goes on at once, leaving a shown finger where it
    // is.
    if (Game->Config.getConfig<TalkRow>(talk).step.empty()) return guard(std::move(then))();
    closeFinger();
    Game->UI.openUI<GuideTalkView>(nullptr, talk, guard(std::move(then)));
}

void GuideController::showOpenAnimation(Callback then) const {
    // The animation is shown on phones only; elsewhere the guide goes straight on.
    if (!Game->Sdk.isPhone()) return guard(std::move(then))();
    Game->UI.openUI<GuideOpenAnimationView>(nullptr, guard(std::move(then)));
}

}  // namespace corvanth
