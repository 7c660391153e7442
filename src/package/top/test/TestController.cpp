/*
 * Opens the test screen on F5 and hands plain calls on to the UI and timer managers, so that a
 * test case can work screens, widgets and timers through this one controller. It adds no state of
 * its own.
 */
#include "package/top/test/TestController.h"

#include "core/GameMode.h"
#include "core/managers/KeybordManager.h"
#include "core/managers/TimerManager.h"
#include "core/managers/UIManager.h"
#include "package/top/test/view/TestView.h"

namespace corvanth {

void TestController::init() {
    ControllerOf::init();
    // The handler captures this, so the key must not fire after the controller is gone.
    Game->KeybordManager.addKey(nx::Key::F5, [this] { openTestView(); });
}

void TestController::openTestView() const { Game->UI.openUI<TestView>(); }

void TestController::openUI(std::string_view screen, const ScreenArgs& args) const {
    Game->UI.openUI(screen, nullptr, args);
}

void TestController::closeUI(std::string_view screen) const { Game->UI.closeUI(screen); }

nx::Widget* TestController::getControl(std::string_view screen, std::string_view widget) const {
    // Looks among the open screens only and opens none itself.
    const BaseView* view = Game->UI.getOpenUI(screen);
    return view ? view->find(widget) : nullptr;
}

unsigned TestController::addTimer(TimerCall call, float interval, int count) const {
    return Game->TimerManager.addTimer(std::move(call), interval, count);
}

void TestController::removeTimer(unsigned id) const { Game->TimerManager.removeTimer(id); }

}  // namespace corvanth
