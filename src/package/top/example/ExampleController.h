// What other features call, and who answers the server. Delete the steps that the feature has no use for.
#pragma once

#include "core/mvc/BaseController.h"
#include "package/top/example/model/ExampleModel.h"

namespace corvanth {

class ExampleController : public ControllerOf<ExampleModel> {
public:
    void gameStartCallback() override { ControllerOf::gameStartCallback(); }  // ask for what the server does not push
    void disconnect() override {}
    void reconnect() override {}
    void backLogin() override {}
    void reStartGame() override {}
    void onSysytemReset() override {}

protected:
    void addAllGlobalEventHandler() override {}  // addGlobalEventHandler(Event::..., &ExampleController::on...)
    void registerSocketHandler() override {}     // listen(&ExampleController::onSC...)
};

}  // namespace corvanth
