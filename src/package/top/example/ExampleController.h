// What others call, and who hears the server and the other features. BaseController.h has further hooks: the game's
// start, a dropped line, the way back to the login.
#pragma once

#include <string>

#include "core/mvc/BaseController.h"
#include "package/top/example/model/ExampleModel.h"

namespace corvanth {

struct NameCheck;

class ExampleController : public ControllerOf<ExampleModel> {
public:
    void openExampleView() const;
    void reqCheckName(const std::string& name) const;

protected:
    void addAllGlobalEventHandler() override;

private:
    void onNameChecked(const NameCheck& answer);
};

}  // namespace corvanth
