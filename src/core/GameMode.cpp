/*
 * Builds the running game from its services, loads the features into it and passes application
 * events on to them. The constructor binds the public references to the services, and the free
 * functions at the end reach them through Game. showLogo loads the first features and leads to
 * start, directly or through the update check; start loads the rest as a list of tasks. A feature
 * that has loaded joins _ctrlList, whose order governs the hooks, the back key and the teardown.
 */
#include "core/GameMode.h"

#include <algorithm>
#include <functional>
#include <stdexcept>

#include "config/ConfigManager.h"
#include "config/Lang.h"
#include "core/ErrorReports.h"
#include "core/FeatureRegistry.h"
#include "core/GameScene.h"
#include "core/Tween/TweenManager.h"
#include "core/art/ArtPictures.h"
#include "core/base/Answers.h"
#include "core/base/ServerClock.h"
#include "core/events/SessionEvents.h"
#include "core/managers/Async.h"
#include "core/managers/Audio.h"
#include "core/managers/KeybordManager.h"
#include "core/managers/TextureCache.h"
#include "core/managers/Timer.h"
#include "core/managers/TimerManager.h"
#include "core/managers/TouchFeedback.h"
#include "core/managers/UIEffect.h"
#include "core/managers/UIManager.h"
#include "core/mvc/BaseController.h"
#include "core/mvc/BaseModel.h"
#include "core/net/Network.h"
#include "core/renderobject/AnimationRoReleaseUtil.h"
#include "core/sdk/Sdk.h"
#include "core/sdk/StandInPlatform.h"
#include "core/utils/ChatUtil.h"
#include "core/utils/DebugOverlay.h"
#include "core/utils/LogUtil.h"
#include "core/utils/ScreenAdapter.h"
#include "core/utils/UIUtil.h"
#include "platform/Engine.h"
#include "platform/ProtectedCall.h"
#include "platform/audio/AudioManager.h"
#include "platform/audio/AudioPlayerManager.h"
#include "platform/audio/Mixer.h"
#include "platform/device/Device.h"
#include "platform/gfx/Picture.h"
#include "platform/io/Files.h"
#include "platform/io/StoredValues.h"
#include "platform/scene/NodePool.h"
#include "platform/text/WordFilterUtil.h"
#include "platform/web/HttpClient.h"
#include "platform/widget/LayoutLoader.h"
#include "platform/widget/WidgetManager.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr float LOGO_SECONDS = 0.2f, MEMORY_SECONDS = 2;
constexpr bool OPEN_NODES_DEBUG = false;  // with the setting Debug: the node pool notes who takes from it

std::unique_ptr<nx::Mixer> openMixer(nx::Engine::Display display) {
    return display == nx::Engine::Display::WINDOW ? nx::Mixer::open() : nullptr;
}

// The source holds a reference to files, so these must outlive the tables that read through it. It
// carries the language as stored at the time of this call.
ConfigSource tablesOf(const nx::Files& files, const nx::StoredValues& values) {
    return {.read = [&files](const std::string& file) { return files.read(file); },
            .languageType = values.text("languageType"),
            .logError = logError};
}

}  // namespace

GameMode* Game = nullptr;

// In the order in which they come to life; they end the other way round.
struct GameMode::Services {
    // Members are built in the order of their declaration, whatever this list says: values must
    // stay above config, and mixer and sounds above player.
    explicit Services(const corvanth::Config& settings)
        : logUtil(settings.LogKeyword),
          values(engine.files().writablePath() + "values.json"),
          config(tablesOf(engine.files(), values)),
          screenAdapter(engine.frameSize()),
          timer(engine.scheduler()),
          mixer(openMixer(engine.display())),
          sounds(engine.files(), engine.gameThread(), mixer.get()),
          player(sounds, engine.clock(), mixer.get()),
          audio(player),
          feedback(engine.widgets()) {
        engine.pictures().addSource(art);
        engine.widgets().layouts().setTexts([this](int id) { return config.text(id); });
    }
    // Runs while the members still live. The engine was given a share in art, so art is closed by
    // hand, and the text lookup is withdrawn because it points at this object.
    ~Services() {  // the engine may live on
        art->close();
        engine.widgets().layouts().setTexts({});
    }

    nx::Engine& engine = nx::Engine::get();
    corvanth::LogUtil logUtil;
    nx::Device device;
    corvanth::Sdk sdk;
    nx::HttpClient web{engine.gameThread()};
    nx::StoredValues values;
    nx::WordFilterUtil wordFilter;
    ConfigManager config;
    std::shared_ptr<ArtPictures> art = std::make_shared<ArtPictures>(config, engine.files());
    corvanth::ScreenAdapter screenAdapter;
    corvanth::ServerClock serverClock{engine.clock()};
    corvanth::TimerManager timerManager;
    corvanth::Timer timer;
    corvanth::TweenManager tweenManager;
    corvanth::Async async;
    corvanth::Network network;
    std::unique_ptr<nx::Mixer> mixer;
    nx::AudioManager sounds;
    nx::AudioPlayerManager player;
    corvanth::Audio audio;
    TouchFeedback feedback;
    corvanth::TextureCache textureCache{engine.pictures()};
    corvanth::AnimationRoReleaseUtil animationRelease{timerManager};
    GameScene scene;
    corvanth::KeybordManager keybordManager;
    corvanth::UIUtil uiUtil;
    corvanth::UIEffect uiEffect;
    corvanth::ChatUtil chatUtil;
    UIManager ui;
    std::shared_ptr<void> life;
    std::vector<std::unique_ptr<BaseController>> failed;  // while they were set up
    ErrorReports errorReports{engine.gameThread()};
};

// settings is copied, not moved, because make_unique reads it too and the order in which arguments
// are evaluated is not fixed.
GameMode::GameMode(FeatureRegistry features, corvanth::Config settings)
    : GameMode(std::move(features), settings, std::make_unique<Services>(settings)) {}

// The references bind to the object that services owns. Moving the pointer into _services leaves
// that object in place, so they hold until the destructor resets it.
GameMode::GameMode(FeatureRegistry features, corvanth::Config settings, std::unique_ptr<Services> services)
    : Settings(std::move(settings)),
      Sdk(services->sdk),
      LogUtil(services->logUtil),
      Device(services->device),
      Files(services->engine.files()),
      Web(services->web),
      StoredValues(services->values),
      wordFilterUtil(services->wordFilter),
      Config(services->config),
      ScreenAdapter(services->screenAdapter),
      ServerClock(services->serverClock),
      TimerManager(services->timerManager),
      Timer(services->timer),
      TweenManager(services->tweenManager),
      Async(services->async),
      Network(services->network),
      Audio(services->audio),
      TextureCache(services->textureCache),
      AnimationRoReleaseUtil(services->animationRelease),
      Scene(services->scene),
      KeybordManager(services->keybordManager),
      UIUtil(services->uiUtil),
      UIEffect(services->uiEffect),
      ChatUtil(services->chatUtil),
      UI(services->ui),
      _features(std::make_unique<FeatureRegistry>(std::move(features))),
      _services(std::move(services)) {
    if (Game) throw std::logic_error("there is a running Game already");
    Game = this;
    // Files a module under the numbers of its controller's and its model's class. With three
    // entries, number 7 makes the table eight long and leaves the gap null. The pointers stay good
    // because a std::map does not move its elements.
    const auto place = [this](const OfferedClass* type, const Loaded& module) {
        if (!type) return;
        if (type->number >= _byClass.size()) _byClass.resize(type->number + 1);
        _byClass[type->number] = &module;
    };
    for (const auto& [id, row] : _features->getModules()) {
        place(row.ctrl, _modules[id]);
        place(row.model, _modules[id]);
    }
    Settings.width = static_cast<int>(_services->engine.frameSize().width);
    Settings.height = static_cast<int>(_services->engine.frameSize().height);
    Settings.adjustDesignSize = {ScreenAdapter.adjustDesignSize.width, ScreenAdapter.adjustDesignSize.height};
    wordFilterUtil.loadKeywordsFromFile(Files, "filterWord.txt");
    addGlobalEventHandler(Event::GAME_START, &GameMode::onGameStart);

    // The default runner, until a feature puts its own here. Each task has its own protected call,
    // so a failing one does not stop those after it.
    runStartTasks = [this](StartTasks tasks) {
        Async.run([tasks = std::move(tasks)]() -> Task {
            for (const auto& task : tasks) {
                nx::protectedCall(task);
                co_await corvanth::Async::pause();
            }
        });
    };
    Timer.setTimer(0, [this](float seconds) {
        TimerManager.update(seconds);
        TweenManager.update(seconds);
        Async.step(seconds);
        Network.update(seconds);
        _services->player.update();
    });
    _services->life = _services->engine.listenLife([this](nx::Engine::Life life) {
        if (life == nx::Engine::Life::BACKGROUND) applicationDidEnterBackground();
        if (life == nx::Engine::Life::FOREGROUND) applicationWillEnterForeground();
    });
    KeybordManager.openKeyboard();
    // Set on every start, even to false, because the engine may still have tracing on from an
    // earlier run.
    _services->engine.nodes().setTrace(Settings.Debug && OPEN_NODES_DEBUG);
    if (Settings.Debug) Timer.setTimer(MEMORY_SECONDS, DebugOverlay::showMemory);
}

// Game keeps pointing here until the services are gone, because destructors on the way may go
// through it, as TweenBase::dispose does. That is why _services is reset by hand and not left to
// member destruction.
GameMode::~GameMode() {
    if (Game != this) return;
    UI.clearAllUI();
    // Newest first: a feature may lean on those loaded before it.
    for (; !_ctrlList.empty(); _ctrlList.pop_back()) _modules[_ctrlList.back()->getModuleID()] = {};
    // These go before the loop below, since the model of a controller whose init threw can still
    // be in _modules.
    _services->failed.clear();
    // Assigning an empty Loaded ends the controller before its model, as members are assigned in
    // the order of declaration. Plain destruction would take the model first.
    for (auto& [id, module] : _modules) module = {};
    _services.reset();
    Game = nullptr;
}

void GameMode::showLogo() {
    Sdk.init(Settings, StandInPlatform::make(Settings.PoseAs));
    nx::WidgetManager& widgets = _services->engine.widgets();
    _services->engine.setClearColor({255, 255, 255, 255});
    auto logo = widgets.createChild(widgets.getRootWidget(), "logo", "Picturebox");
    auto& picture = static_cast<nx::Picturebox&>(*logo);
    picture.setImage("ui/other/logo.png");
    picture.sizeToImage();
    picture.setAnchorPoint({0.5f, 0.5f});
    picture.setAlignment(nx::HAlign::CENTER, nx::VAlign::CENTER);
    picture.setPosition(0, 0);

    _services->engine.pictures().get("jpg/panelbg/login_bg", 0);  // painted while the logo shows

    Timer.delayCallback(LOGO_SECONDS, [this, logo] {
        logo->removeSelf();
        _services->engine.setClearColor({0, 0, 0, 255});
        for (const OfferedClass* controller : _features->getFirst())
            nx::protectedCall([&] { initController(*controller); });
        if (!_features->getFirstScreen().empty()) UI.openUI(_features->getFirstScreen());
        // checkHotUpdate is empty unless something has set it by now, so the update feature must
        // be among those loaded just above. Once called, it decides when start runs.
        if (Settings.IsUpdate && Sdk.isPhone() && checkHotUpdate) {
            checkHotUpdate([this] { start(); });
        } else {
            start();
        }
    });
}

// Loading is cut into tasks so that frames can pass between them. With SKELETON and three other
// features the first list holds five: the tables, three loads and a closing step. That step hands
// over a second list while the first is still running, which a replacement for runStartTasks must
// accept.
void GameMode::start() {
    _services->engine.pictures().setFastMode(true);  // nobody minds a late frame behind the loading screen
    for (const OfferedClass* controller : _features->getSecond())
        nx::protectedCall([&] { initController(*controller); });
    StartTasks tasks{[this] { Config.preloadConfigs(); }};
    // This lists the features of the earlier groups again. initController returns at once for
    // those already loaded, and one that failed gets another try.
    for (const auto& [id, row] : _features->getModules())
        if (id != SKELETON) tasks.push_back([this, id] { initController(id); });
    tasks.push_back([this] {
        for (const auto& [id, row] : _features->getModules())
            for (std::string_view module : row.protocol) Network.registerCtrlSocketLister(module);
        // Only now are all of them there to add something.
        StartTasks more;
        for (BaseController* controller : _ctrlList)
            for (auto& task : controller->getStartTasks()) more.push_back(std::move(task));
        // Added last, so that startedUp comes after the tasks of the controllers.
        more.push_back([this] {
            _services->engine.pictures().setFastMode(false);
            tellControllers(&BaseController::startedUp);
        });
        runStartTasks(std::move(more));
    });
    runStartTasks(std::move(tasks));
}

// The controller is stored before init runs, so a nested request for the same feature returns
// early. It joins _ctrlList only after init: if A's init loads B, the list reads B, A. Hooks then
// reach B first, and the teardown ends A before B.
void GameMode::initController(ModuleID id) {
    const ModuleData& row = _features->getModuleData(id);
    Loaded& loaded = _modules[id];
    if (loaded.controller) return;
    try {
        loaded.controller = row.makeController();
        // Must precede init, since findModel(owner) looks the model up by the owner's module ID.
        loaded.controller->_moduleID = id;
        if (row.makeModel) loaded.model = row.makeModel();
        loaded.controller->init();
    } catch (...) {
        // The network may know it already, so it lives on, though for nobody else.
        if (loaded.controller) _services->failed.push_back(std::move(loaded.controller));
        // By now findController gives null for this feature, and a later call would build a new
        // controller.
        throw;
    }
    _ctrlList.push_back(loaded.controller.get());
    LogUtil.logInfo("init controller name : " + row.getControllerPath());
}

void GameMode::initController(const OfferedClass& controller) { initController(_features->getModuleID(controller)); }

void GameMode::initAllController() {
    Async.run([this]() -> Task {
        for (const auto& [id, row] : _features->getModules()) {
            if (id == SKELETON) continue;
            nx::protectedCall([this, id] { initController(id); });
            co_await corvanth::Async::pause();
        }
    });
}

// Null for a class that no row names, be its number past the end or in a gap. A result only means
// that the module is registered; its controller may still be null.
const GameMode::Loaded* GameMode::findLoaded(const OfferedClass& type) const {
    return type.number < _byClass.size() ? _byClass[type.number] : nullptr;
}

BaseController* GameMode::findController(const OfferedClass& type) const {
    const Loaded* module = findLoaded(type);
    return module ? module->controller.get() : nullptr;
}

BaseModel* GameMode::findModel(const OfferedClass& type) const {
    const Loaded* module = findLoaded(type);
    return module ? module->model.get() : nullptr;
}

BaseModel* GameMode::findModel(const BaseController& owner) const {
    return _modules.at(owner.getModuleID()).model.get();
}

// Goes by index and reads the size anew each time, because a hook may load a feature. The list
// then grows, which would break iterators, and the newcomer is told too.
void GameMode::tellControllers(void (BaseController::*hook)()) {
    for (std::size_t i = 0; i < _ctrlList.size(); ++i) nx::protectedCall(hook, _ctrlList[i]);
}

void GameMode::onGameStart() { tellControllers(&BaseController::gameStartCallback); }
void GameMode::disconnect() { tellControllers(&BaseController::disconnect); }
void GameMode::reconnect() { tellControllers(&BaseController::reconnect); }
// Controllers hear first, while the models still hold the player's data. Screens close before the
// models are renewed, so that none shows a half-emptied one.
void GameMode::doBackLogin() {
    tellControllers(&BaseController::backLogin);
    UI.clearAllUI();
    // This loop uses iterators, so renewModel must not load a feature. A row with renewModel needs
    // a model as well, for getModel() is dereferenced.
    for (BaseController* controller : _ctrlList)
        if (const auto renew = _features->getModuleData(controller->getModuleID()).renewModel)
            renew(*controller->getModel());
    Audio.stopAllEffects();
    Audio.stopMusic();
    constexpr float UNTIL_ALL_IS_CLOSED = 1;
    Timer.delayCallback(UNTIL_ALL_IS_CLOSED, [this] { TextureCache.removeAllTempTexture(); });
}
void GameMode::reStartGame() { tellControllers(&BaseController::reStartGame); }
void GameMode::sysytemReset() { tellControllers(&BaseController::onSysytemReset); }

// Stops at the first controller that returns true. There is no protected call here, so an
// exception reaches the caller.
bool GameMode::onBackKey() {
    // The later ones lie higher: the guide may hold what would close below it.
    return std::any_of(_ctrlList.rbegin(), _ctrlList.rend(), std::mem_fn(&BaseController::onBackKey));
}

void GameMode::applicationDidEnterBackground() {
    _services->engine.pause();
    Audio.pauseAllEffects();
    Audio.pauseMusic();
}

void GameMode::applicationWillEnterForeground() {
    _services->engine.resume();
    if (Settings.disableAudio) return;
    Audio.resumeMusic();
    Audio.resumeAllEffects();
}

// The flag is set before quitting, so isRestart() is already true when the run ends.
void GameMode::restartGame() {
    _restart = true;
    _services->engine.quit();
}

EventDispatcher& eventBus() {
    if (!Game) throw std::logic_error("no running Game");
    return Game->EventBus;
}

Network& gameNetwork() {
    if (!Game) throw std::logic_error("no running Game");
    return Game->Network;
}

// Call this only while a Game runs: the pointer is used untested, unlike in eventBus.
const std::string& storedText(int id) { return Game->Config.text(id); }

// For id 12 with 2 needed and 1 given, the entry begins "text 12 takes 2 values and got 1",
// followed by the stored text.
void reportUnfitValues(int id, std::size_t needed, std::size_t given) {
    logError("text " + std::to_string(id) + " takes " + std::to_string(needed) + " values and got " +
             std::to_string(given) + ": " + storedText(id));
}

namespace detail {

BaseController* findController(const OfferedClass& type) { return Game ? Game->findController(type) : nullptr; }

BaseController& requireController(const OfferedClass& type) {
    if (BaseController* controller = findController(type)) return *controller;
    throw std::logic_error(std::string(type.name) + " is not loaded");
}

BaseModel& requireModel(const OfferedClass& type) {
    if (BaseModel* model = Game ? Game->findModel(type) : nullptr) return *model;
    throw std::logic_error(std::string(type.name) + " is not loaded");
}

const std::any& requireAnswers(const std::type_info& type) { return Game->features().getAnswers(type); }

}  // namespace detail
}  // namespace corvanth
