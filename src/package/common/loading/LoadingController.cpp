#include "package/common/loading/LoadingController.h"

#include <algorithm>
#include <chrono>
#include <utility>

#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/managers/KeybordManager.h"
#include "core/managers/TextureCache.h"
#include "core/managers/UIManager.h"
#include "package/common/loading/PreLoadUtil.h"
#include "package/common/loading/view/LoadingView.h"
#include "platform/Engine.h"
#include "platform/ProtectedCall.h"
#include "platform/gfx/Picture.h"
#include "platform/gfx/Renderer.h"

namespace corvanth {
namespace {

using Steady = std::chrono::steady_clock;
constexpr std::chrono::milliseconds TASK_TIME{50};  // of a frame; only the bar moves meanwhile
constexpr float PATIENCE = 8;

float secondsOf(LoadingType type) {
    return type == LoadingType::EnterCity ? LoadingDefine::EnterCityTime : LoadingDefine::EnterWorldTime;
}

}  // namespace

void LoadingController::init() {
    BaseController::init();
    for (const LoadingDefine::Cloud& cloud : LoadingDefine::CloudEffect)  // they hide what is behind them at once
        Game->TextureCache.setGTextureMark(LoadingDefine::cloudPicture(cloud));
    Game->runStartTasks = [this](Tasks tasks) { showLoading(std::move(tasks)); };
    Game->KeybordManager.addKey(nx::Key::F2, [this] { showLoading(LoadingType::CloudChange); });
}

LoadingController::Tasks LoadingController::getStartTasks() {
    Tasks tasks;
    PreLoadUtil::preLoadAudio(tasks);
    PreLoadUtil::preloadForUI(tasks);
    PreLoadUtil::preloadWorldEffect(tasks);
    return tasks;
}

void LoadingController::showLoading(LoadingType type) {
    if (_loadingType == LoadingType::EnterWorld) _canUseCloud = true;
    if (_canUseCloud) type = LoadingType::CloudChange;
    _loadingType = type;
    if (type == LoadingType::CloudChange) hideLoading();  // the clouds begin anew
    _isAboutToClose = false;
    nx::Engine::get().pictures().setFastMode(true);  // nothing below has to move smoothly
    Game->UI.openUI<LoadingView>(nullptr, type);
    if (type == LoadingType::CloudChange) {
        _timer.after(LoadingDefine::ChangeTime, [this] { whenWhole([this] { partClouds(); }, PATIENCE); });
        return;
    }
    const float beneath = std::min(LoadingDefine::TimeBeneath, secondsOf(type));
    _timer.after(secondsOf(type) - beneath, [this, type, beneath] {
        _isAboutToClose = true;
        if (type == LoadingType::EnterCity) fireGlobalEvent(Event::FIRST_ENTER_CITY_COMP);
        _timer.after(beneath, [this] { whenWhole([this] { endLoading(); }, PATIENCE); });
    });
}

// Once nothing below lacks its pixels, but nobody waits for ever.
void LoadingController::whenWhole(std::function<void()> then, float patience) {
    nx::Engine& engine = nx::Engine::get();
    if (!engine.renderer().isUnfinished() || patience <= 0) {
        engine.pictures().setFastMode(false);
        return then();
    }
    _timer.after(0, [this, then = std::move(then), patience](float seconds) { whenWhole(then, patience - seconds); });
}

void LoadingController::partClouds() {
    if (auto* view = Game->UI.getOpenUI<LoadingView>()) view->partClouds();
    _timer.after(LoadingDefine::CloudChangeTime, [this] { endLoading(); });
}

void LoadingController::endLoading() {
    hideLoading();
    doHideCallback();
}

void LoadingController::showLoading(Tasks tasks) {
    const bool isRunning = !_tasks.empty();
    _tasks.insert(_tasks.end(), std::make_move_iterator(tasks.begin()), std::make_move_iterator(tasks.end()));
    if (isRunning) return;
    _timer.stop();
    _isAboutToClose = false;
    _loadingType = LoadingType::Login;
    _tasksDone = 0;
    Game->UI.openUI<LoadingView>(nullptr, LoadingType::Login);
    _taskTimer.everyFrame([this] { doTasks(); });
}

// The task that runs stays in the list, so that what it adds joins the others.
void LoadingController::doTasks() {
    const auto end = Steady::now() + TASK_TIME;
    while (!_tasks.empty() && Steady::now() < end) {
        const auto task = _tasks.front();
        nx::protectedCall(task);
        _tasks.pop_front();
        ++_tasksDone;
    }
    if (auto* view = Game->UI.getOpenUI<LoadingView>()) view->setProgress(_tasksDone, _tasksDone + _tasks.size());
    if (!_tasks.empty()) return;
    _taskTimer.stop();
    if (_loadingType == LoadingType::Login) hideLoading();
}

void LoadingController::hideLoading() {
    Game->UI.closeUI<LoadingView>();
    _timer.stop();
}

// A callback may add another, which runs too, unless it waits for a loading screen that has just opened. What that one
// adds in turn waits for the next: one that adds itself must not hang the game.
void LoadingController::doHideCallback() {
    const auto runWaiting = [this] {
        for (const auto& call : std::exchange(_closeCallbackList, {})) nx::protectedCall(call);
    };
    runWaiting();
    if (!Game->UI.getOpenUI<LoadingView>()) runWaiting();
}

void LoadingController::backLogin() {
    _timer.stop();  // or it would begin the city's guide on the login screen
    nx::Engine::get().pictures().setFastMode(false);
    _loadingType.reset();
    _canUseCloud = false;
    _closeCallbackList.clear();
}

}  // namespace corvanth
