// The loading screens: the start-up's with its progress bar, the short ones on entering city and world, and the clouds
// that take their place once the player has been to the world map.
#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <vector>

#include "core/managers/OwnedTimer.h"
#include "core/mvc/BaseController.h"
#include "package/common/loading/model/LoadingDefine.h"
#include "package/common/loading/model/LoadingModel.h"

namespace corvanth {

class LoadingController : public ControllerOf<LoadingModel> {
public:
    using Tasks = std::vector<std::function<void()>>;

    void init() override;
    Tasks getStartTasks() override;

    void showLoading(LoadingType type);
    // The start-up's: does the tasks in their order, as many a frame as fit, and closes after the last.
    void showLoading(Tasks tasks);
    void hideLoading();
    bool isAboutToClose() const { return _isAboutToClose; }

    // Runs when the next timed loading screen has closed.
    void setCloseCallback(std::function<void()> call) { _closeCallbackList.push_back(std::move(call)); }

    void backLogin() override;

private:
    void whenWhole(std::function<void()> then, float patience);
    void partClouds();
    void endLoading();
    void doHideCallback();
    void doTasks();

    std::optional<LoadingType> _loadingType;
    OwnedTimer _timer;
    bool _canUseCloud = false, _isAboutToClose = false;
    std::vector<std::function<void()>> _closeCallbackList;

    std::deque<std::function<void()>> _tasks;
    std::size_t _tasksDone = 0;
    OwnedTimer _taskTimer;
};

}  // namespace corvanth
