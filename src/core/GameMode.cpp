#include "core/GameMode.h"

#include <stdexcept>

#include "core/base/Event.h"
#include "core/managers/Async.h"
#include "core/managers/TimerManager.h"
#include "core/mvc/BaseController.h"
#include "core/mvc/BaseModel.h"
#include "platform/Log.h"
#include "platform/ProtectedCall.h"

namespace corvanth {

GameMode* Game = nullptr;

struct GameMode::Services {
    corvanth::TimerManager timerManager;
    corvanth::Async async;
};

GameMode::GameMode(FeatureRegistry features) : GameMode(std::move(features), std::make_unique<Services>()) {}

GameMode::GameMode(FeatureRegistry features, std::unique_ptr<Services> services)
    : TimerManager(services->timerManager),
      Async(services->async),
      _features(std::move(features)),
      _services(std::move(services)) {
    if (Game) throw std::logic_error("there is a running Game already");
    Game = this;
    addGlobalEventHandler(Event::GAME_START, &GameMode::onGameStart);
}

GameMode::~GameMode() {
    // Newest first: a feature may lean on those loaded before it.
    for (; !_ctrlList.empty(); _ctrlList.pop_back())
        _modules[static_cast<std::size_t>(_ctrlList.back()->getModuleID())] = {};
    _services.reset();
    Game = nullptr;
}

void GameMode::initController(ModuleID id) {
    Loaded& loaded = _modules.at(static_cast<std::size_t>(id));
    if (loaded.controller) return;
    const std::string path = ModuleDefine::getControllerPath(id);
    const FeatureRegistry::Module& module = _features.getModule(id);
    if (!module.makeController) {
        nx::logEvent(nx::LogLevel::LL_WARN, path + " is not built yet");
        return;
    }
    try {
        loaded.controller = module.makeController();
        loaded.controller->_moduleID = id;
        if (module.makeModel) loaded.model = module.makeModel();
        loaded.controller->init();
    } catch (...) {
        loaded = {};
        throw;
    }
    _ctrlList.push_back(loaded.controller.get());
    nx::logEvent(nx::LogLevel::LL_INFO, "init controller name : " + path);
}

void GameMode::initAllController() {
    Async.run([this]() -> Task {
        for (const ModuleData& row : ModuleDefine::DATA) {
            nx::protectedCall([&] { initController(row.id); });
            co_await corvanth::Async::pause();
        }
    });
}

BaseController* GameMode::findController(ModuleID id) const {
    return _modules.at(static_cast<std::size_t>(id)).controller.get();
}

BaseModel* GameMode::findModel(ModuleID id) const { return _modules.at(static_cast<std::size_t>(id)).model.get(); }

void GameMode::tellControllers(void (BaseController::*hook)()) {
    for (std::size_t i = 0; i < _ctrlList.size(); ++i) nx::protectedCall(hook, _ctrlList[i]);
}

void GameMode::onGameStart() { tellControllers(&BaseController::gameStartCallback); }
void GameMode::disconnect() { tellControllers(&BaseController::disconnect); }
void GameMode::reconnect() { tellControllers(&BaseController::reconnect); }
void GameMode::doBackLogin() { tellControllers(&BaseController::backLogin); }
void GameMode::reStartGame() { tellControllers(&BaseController::reStartGame); }
void GameMode::sysytemReset() { tellControllers(&BaseController::onSysytemReset); }

void GameMode::update(float seconds) {
    TimerManager.update(seconds);
    Async.step(seconds);
}

EventDispatcher& eventBus() {
    if (!Game) throw std::logic_error("no running Game");
    return Game->EventBus;
}

namespace detail {

BaseController* findController(ModuleID id) { return Game ? Game->findController(id) : nullptr; }

BaseController& requireController(ModuleID id) {
    if (BaseController* controller = findController(id)) return *controller;
    throw std::logic_error(ModuleDefine::getControllerPath(id) + " is not loaded");
}

BaseModel& requireModel(ModuleID id) {
    if (BaseModel* model = Game ? Game->findModel(id) : nullptr) return *model;
    throw std::logic_error(ModuleDefine::getModelPath(id) + " is not loaded");
}

}  // namespace detail
}  // namespace corvanth
