// A developer's workbench, on F5: ten buttons for whatever is to be tried by hand in the running game. The cases stand
// in TestView.cpp; this is what they are written with.
#pragma once

#include <string_view>

#include "core/base/ScreenArgs.h"
#include "core/base/TimerCall.h"
#include "core/mvc/BaseController.h"
#include "package/top/test/model/TestModel.h"

namespace nx {
class Widget;
}

namespace corvanth {

class TestController : public ControllerOf<TestModel> {
public:
    void init() override;
    void openTestView() const;

    void openUI(std::string_view screen, const ScreenArgs& args = {}) const;
    void closeUI(std::string_view screen) const;
    nx::Widget* getControl(std::string_view screen, std::string_view widget) const;  // nothing unless the screen shows

    unsigned addTimer(TimerCall call, float interval, int count) const;
    void removeTimer(unsigned id) const;
};

}  // namespace corvanth
