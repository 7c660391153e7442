// The one application object. Everything that lives long hangs on it: a restart, and each test, destroys one and builds
// the next.
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "core/FeatureRegistry.h"
#include "core/base/EventDispatcher.h"

namespace corvanth {

class Async;
class TimerManager;
struct GameStart;

class GameMode : public EventListener {
public:
    explicit GameMode(FeatureRegistry features);
    ~GameMode();

    EventDispatcher EventBus;
    corvanth::TimerManager& TimerManager;
    corvanth::Async& Async;

    // Loads a feature once: constructs its controller and model and sets them up. A feature that is not built yet says
    // so in the log.
    void initController(ModuleID id);
    // All of them, one a frame.
    void initAllController();
    BaseController* findController(ModuleID id) const;
    BaseModel* findModel(ModuleID id) const;
    const FeatureRegistry& features() const { return _features; }

    // Told to every loaded controller, in the order of loading. One that fails is reported, and the others still hear.
    void onGameStart();
    void disconnect();
    void reconnect();
    void doBackLogin();  // then every screen closes and all sound stops
    void reStartGame();
    void sysytemReset();

    void update(float seconds);  // one frame

private:
    struct Services;
    struct Loaded {  // in the order in which they end
        std::unique_ptr<BaseController> controller;
        std::unique_ptr<BaseModel> model;
    };
    void tellControllers(void (BaseController::*hook)());

    explicit GameMode(FeatureRegistry features, std::unique_ptr<Services> services);

    FeatureRegistry _features;
    std::unique_ptr<Services> _services;
    std::array<Loaded, MODULE_COUNT> _modules;
    std::vector<BaseController*> _ctrlList;  // in the order of loading
};

extern GameMode* Game;  // the running one

}  // namespace corvanth
