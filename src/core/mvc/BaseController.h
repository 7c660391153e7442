// Base of every feature's controller: the one that others call, that answers the server, and that owns the model.
//
//     class BuildController : public ControllerOf<BuildModel> {
//         void addAllGlobalEventHandler() override { addGlobalEventHandler(Event::addItem, &BuildController::onItem); }
//         void registerSocketHandler() override { listen(&BuildController::onSCBuildOperation); }
//         void gameStartCallback() override { sendMsg(CS_BUILD_HELP{}); }
//     };
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string_view>
#include <vector>

#include "core/base/EventDispatcher.h"
#include "core/managers/ModuleDefine.h"
#include "core/net/Network.h"

namespace corvanth {

class BaseModel;
class BaseView;
class BaseSubController;
template <class Controller>
Controller& ctrl();

Network& gameNetwork();  // of the running game

class BaseController : public EventListener {
public:
    BaseController();
    virtual ~BaseController();

    ModuleID getModuleID() const { return _moduleID; }
    BaseModel* getModel() const;  // nothing for a feature without one

    // Once, right after construction, with the model in place: whoever overrides it calls this one first.
    virtual void init();

    // The player's data is complete. Each time he enters the game.
    virtual void gameStartCallback();
    virtual void disconnect() {}  // the connection dropped; reconnecting has begun
    virtual void reconnect() {}   // the server took us back
    virtual void backLogin() {}   // the login screen comes next; the model forgets by itself afterwards
    virtual void reStartGame() {}
    virtual void onSysytemReset() {}
    virtual bool onBackKey() { return false; }  // true when the feature has dealt with the key
    // What the start-up does for this feature once all are loaded, in tasks of a frame's time at most.
    virtual std::vector<std::function<void()>> getStartTasks() { return {}; }
    virtual void startedUp() {}  // all of that is done: players may log in

    // The feature's screens that exist and are not put away, by name.
    void addView(std::string_view screen, BaseView& view) { _views[screen] = &view; }
    void removeView(std::string_view screen, const BaseView& view);
    BaseView* getView(std::string_view screen) const;
    template <class View>
    View* getView() const {
        return static_cast<View*>(getView(screenName<View>()));
    }

protected:
    virtual void addAllGlobalEventHandler() {}

    // Names the methods that take the server's answers, one `listen` each.
    virtual void registerSocketHandler() {}
    template <class Owner, class M>
    void listen(void (Owner::*handler)(const M&)) {
        gameNetwork().listen(static_cast<Owner*>(this), handler);
    }

    // A part of the feature with listeners of its own.
    template <class Part, class... Args>
    Part& addSubController(Args&&... args) {
        auto part = std::make_unique<Part>(std::forward<Args>(args)...);
        Part& added = *part;
        startSubController(std::move(part));
        return added;
    }

private:
    friend class GameMode;
    void startSubController(std::unique_ptr<BaseSubController> part);

    ModuleID _moduleID{};
    std::map<std::string_view, BaseView*> _views;
    std::vector<std::unique_ptr<BaseSubController>> _subControllers;
};

// Names the feature's model, so that getModel() gives it as what it is.
template <class ModelClass>
class ControllerOf : public BaseController {
public:
    using Model = ModelClass;
    Model& getModel() const { return static_cast<Model&>(*BaseController::getModel()); }
};

class BaseSubController : public EventListener {
public:
    virtual ~BaseSubController() = default;
    virtual void init() { addAllGlobalEventHandler(); }
    virtual void gameStartCallback() {}

protected:
    virtual void addAllGlobalEventHandler() {}
};

// To the server: sendMsg(CS_BUILD_OPERATION{land, 1, type, 0}).
template <class M>
void sendMsg(const M& message) {
    gameNetwork().sendMsg(message);
}

namespace detail {
BaseController* findController(const OfferedClass& type);
BaseController& requireController(const OfferedClass& type);
}  // namespace detail

// A loaded feature, by its controller's class: ctrl<BuildController>().clickBuild(3). Throws when it is not loaded;
// findCtrl gives nothing then.
template <class Controller>
Controller& ctrl() {
    return static_cast<Controller&>(detail::requireController(nameItInFeatureCpp<Controller>()));
}
template <class Controller>
Controller* findCtrl() {
    return static_cast<Controller*>(detail::findController(nameItInFeatureCpp<Controller>()));
}
}  // namespace corvanth
