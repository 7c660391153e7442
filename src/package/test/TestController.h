// A developer's workbench, on F5: ten buttons for whatever is to be tried by hand in the running game.
#pragma once

#include <string_view>

#include "core/mvc/BaseController.h"
#include "package/test/model/TestModel.h"

namespace nx {
class Widget;
}

namespace corvanth {

class TestController : public ControllerOf<TestModel> {
public:
    static constexpr int CASES = 10;

    void init() override;
    void openTestView() const;
    void runCase(int number) const;  // from 1; write yours into it

    nx::Widget* getControl(std::string_view screen, std::string_view widget) const;  // nothing unless the screen shows
};

}  // namespace corvanth
