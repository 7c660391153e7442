// What each feature offers. A feature says so in its own folder, in package/<floor>/<folder>/Feature.cpp:
//
//     void buildingFeature(FeatureRegistry& game) {
//         game.controller<BuildController>();
//         game.screens<BuildCreateView, BuildLevUpView>();
//         game.link(LinkDefine::WEIREN, [](const LinkParam& type) { showPosts(type.number()); });
//     }
//
// The build finds these files by itself; the function is named after the folder.
#pragma once

#include <array>
#include <memory>
#include <string_view>
#include <type_traits>
#include <unordered_map>

#include "core/base/ScreenArgs.h"
#include "core/base/TypeName.h"
#include "core/managers/ModuleDefine.h"
#include "core/mvc/BaseController.h"

namespace corvanth {

class LinkParam;

class FeatureRegistry {
public:
    struct Module {
        std::unique_ptr<BaseController> (*makeController)() = nullptr;
        std::unique_ptr<BaseModel> (*makeModel)() = nullptr;
        void (*renewModel)(BaseModel&) = nullptr;  // none for a model of the device
    };
    struct Screen {
        std::string_view layout;
        std::shared_ptr<BaseView> (*make)() = nullptr;
        void (*activate)(BaseView&, const ScreenArgs&) = nullptr;
    };

    template <class Controller>
    void controller() {
        Module& module = _modules[static_cast<std::size_t>(ModuleDefine::moduleOfController<Controller>())];
        module.makeController = []() -> std::unique_ptr<BaseController> { return std::make_unique<Controller>(); };
        if constexpr (requires { typename Controller::Model; }) {
            using Model = typename Controller::Model;
            static_assert(ModuleDefine::moduleOfModel<Model>() == ModuleDefine::moduleOfController<Controller>());
            module.makeModel = []() -> std::unique_ptr<BaseModel> { return std::make_unique<Model>(); };
            if constexpr (!Model::OF_THE_DEVICE) module.renewModel = renew<Model>;
        }
    }

    template <class... Views>
    void screens() {
        (addScreen(typeName<Views>(), makeScreen<Views>()), ...);
    }

    // Where a go-to link leads; see package/common/items/model/LinkDefine.h. Throws for one that has been named before.
    using Link = void (*)(const LinkParam& param);
    void link(int id, Link open);
    Link findLink(int id) const;

    const Module& getModule(ModuleID id) const { return _modules.at(static_cast<std::size_t>(id)); }
    const Screen* findScreen(std::string_view name) const;  // nothing when no feature offers it

private:
    template <class Model>
    static void renew(BaseModel& base) noexcept {
        Model* model = &static_cast<Model&>(base);
        EventDispatcher listeners;
        model->swapListeners(listeners);
        std::destroy_at(model);
        std::construct_at(model)->swapListeners(listeners);
    }
    template <class View>
    static Screen makeScreen() {
        return {
            View::UI_FILENAME, []() -> std::shared_ptr<BaseView> { return std::make_shared<View>(); },
            [](BaseView& view, const ScreenArgs& args) { args.activate(static_cast<View&>(view), typeName<View>()); }};
    }
    void addScreen(std::string_view name, Screen screen);  // throws for a name that UI_LIST lacks

    std::array<Module, MODULE_COUNT> _modules;
    std::unordered_map<std::string_view, Screen> _screens;
    std::unordered_map<int, Link> _links;
};

FeatureRegistry builtFeatures();  // all that the game has

}  // namespace corvanth
