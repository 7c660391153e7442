// The one application object. Everything that lives long hangs on it: a restart, and each test, destroys one and builds
// the next. Include the header of the service you use: Game->UI needs UIManager.h.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "config/Config.h"
#include "core/base/EventDispatcher.h"
#include "core/managers/ModuleDefine.h"

namespace nx {
class Device;
class Files;
class HttpClient;
class StoredValues;
class WordFilterUtil;
}  // namespace nx

namespace corvanth {

class AnimationRoReleaseUtil;
class Async;
class Audio;
class ChatUtil;
class ConfigManager;
class FeatureRegistry;
class GameScene;
class KeybordManager;
class LogUtil;
class Network;
struct ScreenAdapter;
class Sdk;
class ServerClock;
class TextureCache;
class Timer;
class TimerManager;
class TweenManager;
class UIEffect;
class UIManager;
class UIUtil;

class GameMode : public EventListener {
public:
    explicit GameMode(FeatureRegistry features, corvanth::Config settings = {});  // on the engine that runs
    ~GameMode();

    corvanth::Config Settings;
    corvanth::Sdk& Sdk;
    EventDispatcher EventBus;
    corvanth::LogUtil& LogUtil;
    std::string logDebugMsg;  // the login's trace, see addLogMsg

    nx::Device& Device;
    nx::Files& Files;
    nx::HttpClient& Web;
    nx::StoredValues& StoredValues;  // what outlives a run
    nx::WordFilterUtil& wordFilterUtil;

    corvanth::ConfigManager& Config;  // the data tables
    corvanth::ScreenAdapter& ScreenAdapter;
    corvanth::ServerClock& ServerClock;
    corvanth::TimerManager& TimerManager;
    corvanth::Timer& Timer;
    corvanth::TweenManager& TweenManager;
    corvanth::Async& Async;
    corvanth::Network& Network;
    corvanth::Audio& Audio;
    corvanth::TextureCache& TextureCache;
    corvanth::AnimationRoReleaseUtil& AnimationRoReleaseUtil;
    corvanth::GameScene& Scene;
    corvanth::KeybordManager& KeybordManager;
    corvanth::UIUtil& UIUtil;
    corvanth::UIEffect& UIEffect;
    corvanth::ChatUtil& ChatUtil;
    corvanth::UIManager& UI;

    // From the logo on: the first features, the login screen, the update check, and then `start`.
    void showLogo();
    // Loads every feature and does what they add to the list. Then all hear that the game has started up.
    void start();

    using StartTasks = std::vector<std::function<void()>>;
    // Runs the start-up's tasks over several frames; further ones may come while it does. The loading feature puts its
    // screen with the progress bar here.
    std::function<void(StartTasks tasks)> runStartTasks;
    // On a phone, before the start: goes on when there is nothing to update. The update feature sets it.
    std::function<void(std::function<void()> goOn)> checkHotUpdate;
    // Gets the first error report of a run.
    std::function<void(const std::string& report)> uploadError;

    // Loads a feature once: constructs its controller and model and sets them up.
    void initController(ModuleID id);
    template <class Controller>
    void initController() {
        initController(nameItInFeatureCpp<Controller>());
    }
    void initController(const OfferedClass& controller);
    // All of them, one a frame.
    void initAllController();
    BaseController* findController(const OfferedClass& type) const;
    BaseModel* findModel(const OfferedClass& type) const;
    BaseModel* findModel(const BaseController& owner) const;
    const FeatureRegistry& features() const { return *_features; }

    // Told to every loaded controller, in the order of loading. One that fails is reported, and the others still hear.
    void onGameStart();
    void disconnect();
    void reconnect();
    void doBackLogin();  // then every screen closes, the models forget the player and all sound stops
    void reStartGame();
    void sysytemReset();
    bool onBackKey();  // whether one of them has dealt with the key

    void applicationDidEnterBackground();
    void applicationWillEnterForeground();

    // Ends this run and begins another, for example after an update.
    void restartGame();
    bool isRestart() const { return _restart; }

private:
    struct Services;
    struct Loaded {  // in the order in which they end
        std::unique_ptr<BaseController> controller;
        std::unique_ptr<BaseModel> model;
    };
    GameMode(FeatureRegistry features, corvanth::Config settings, std::unique_ptr<Services> services);

    void tellControllers(void (BaseController::*hook)());
    const Loaded* findLoaded(const OfferedClass& type) const;

    std::unique_ptr<const FeatureRegistry> _features;
    std::unique_ptr<Services> _services;
    std::map<ModuleID, Loaded> _modules;
    std::vector<const Loaded*> _byClass;     // by the number of the controller's class, and of the model's
    std::vector<BaseController*> _ctrlList;  // in the order of loading
    bool _restart = false;
};

extern GameMode* Game;  // the running one

}  // namespace corvanth
