#include "package/common/loading/LoadingController.h"

#include <chrono>

#include "core/GameMode.h"
#include "core/events/CityEvents.h"
#include "core/managers/KeybordManager.h"
#include "core/managers/TextureCache.h"
#include "core/managers/UIManager.h"
#include "package/common/loading/PreLoadUtil.h"
#include "package/common/loading/view/LoadingView.h"
#include "platform/ProtectedCall.h"

namespace corvanth {
namespace {

using Steady = std::chrono::steady_clock;
constexpr std::chrono::milliseconds TASK_TIME{50};  // of a frame; only the bar moves meanwhile

float secondsOf(LoadingType type) {
    switch (type) {
        case LoadingType::EnterCity:
            return LoadingDefine::EnterCityTime;
        case LoadingType::EnterWorld:
            return LoadingDefine::EnterWorldTime;
        default:
            return LoadingDefine::CloudChangeTime;
    }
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
    Game->UI.openUI<LoadingView>(nullptr, type);
    _timer.after(secondsOf(type), [this, type] {
        hideLoading();
        if (type == LoadingType::EnterCity) fireGlobalEvent(Event::FIRST_ENTER_CITY_COMP);
        doHideCallback();
    });
}

void LoadingController::showLoading(Tasks tasks) {
    const bool isRunning = !_tasks.empty();
    _tasks.insert(_tasks.end(), std::make_move_iterator(tasks.begin()), std::make_move_iterator(tasks.end()));
    if (isRunning) return;
    _timer.stop();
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
    _loadingType.reset();
    _canUseCloud = false;
    _closeCallbackList.clear();
}

}  // namespace corvanth
