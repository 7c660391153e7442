/*
 * Keeps a feature's screens by name and owns its parts in the order they were added, passing the
 * start of the game on to them; the model is looked up in Game at each call.
 */
#include "core/mvc/BaseController.h"

#include "core/GameMode.h"
#include "core/mvc/BaseModel.h"
#include "platform/ProtectedCall.h"

namespace corvanth {

BaseController::BaseController() = default;
BaseController::~BaseController() = default;

BaseModel* BaseController::getModel() const { return Game->findModel(*this); }

void BaseController::init() {
    addAllGlobalEventHandler();
    registerSocketHandler();
}

void BaseController::gameStartCallback() {
    for (const auto& part : _subControllers) nx::protectedCall([&] { part->gameStartCallback(); });
}

void BaseController::removeView(std::string_view screen, const BaseView& view) {
    auto found = _views.find(screen);
    // The pointer is compared too, so that a screen leaving late cannot take out another that has
    // since been added under its name.
    if (found != _views.end() && found->second == &view) _views.erase(found);
}

BaseView* BaseController::getView(std::string_view screen) const {
    auto found = _views.find(screen);
    return found == _views.end() ? nullptr : found->second;
}

void BaseController::startSubController(std::unique_ptr<BaseSubController> part) {
    _subControllers.push_back(std::move(part));
    _subControllers.back()->init();
}

}  // namespace corvanth
