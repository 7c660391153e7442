/*
 * Opens the workbench on F5, logs the number of the case that was clicked, and looks up widgets on
 * open screens by name.
 */
#include "package/test/TestController.h"

#include "core/GameMode.h"
#include "core/managers/KeybordManager.h"
#include "core/managers/UIManager.h"
#include "core/utils/LogUtil.h"
#include "package/test/view/TestView.h"

namespace corvanth {

void TestController::init() {
    ControllerOf::init();
    Game->KeybordManager.addKey(nx::Key::F5, [this] { openTestView(); });
}

void TestController::openTestView() const { Game->UI.openUI<TestView>(); }

void TestController::runCase(int number) const { logInfo("click call back:test" + std::to_string(number)); }

// The result is null when the screen is not open, so check it before use; otherwise it is whatever
// the view's find() returns.
nx::Widget* TestController::getControl(std::string_view screen, std::string_view widget) const {
    const BaseView* view = Game->UI.getOpenUI(screen);
    return view ? view->find(widget) : nullptr;
}

}  // namespace corvanth
