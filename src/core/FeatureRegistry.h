// What each feature offers. A feature says so in its own folder, in package/<floor>/<folder>/Feature.cpp:
//
//     void bagFeature(FeatureRegistry& game) {
//         game.controller<BagController>({.protocol = {"ItemProtocol"}});
//         game.screens<BagView>(PANEL);
//         game.screens<AwardBoxChooseView, ExchangeCoinView>(DIALOG);
//         game.link(LinkDefine::BAG_VIEW, [](const LinkParam&) { ctrl<BagController>().openBagView(); });
//     }
//
// The build finds these files by itself; the function is named after the folder.
#pragma once

#include <any>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "core/ScreenKinds.h"
#include "core/base/ScreenArgs.h"
#include "core/base/TypeName.h"
#include "core/managers/ModuleDefine.h"
#include "core/mvc/BaseController.h"

namespace corvanth {

struct CityBuildBaseVo;
class LinkParam;

class FeatureRegistry {
public:
    // First, with the model that it names as ControllerOf<Model>.
    template <class Controller>
    void controller(ModuleOptions options = {}) {
        ModuleData row{std::move(options)};
        row.ctrl = &nameItInFeatureCpp<Controller>();
        row.makeController = []() -> std::unique_ptr<BaseController> { return std::make_unique<Controller>(); };
        if constexpr (requires { typename Controller::Model; }) {
            using Model = typename Controller::Model;
            row.model = &nameItInFeatureCpp<Model>();
            row.makeModel = []() -> std::unique_ptr<BaseModel> { return std::make_unique<Model>(); };
            if constexpr (!Model::OF_THE_DEVICE) row.renewModel = renew<Model>;
        }
        addModule(std::move(row));
    }
    // In place of it, for a folder without a controller of its own: whom its screens belong to.
    template <class Controller>
    void partOf() {
        _owner = &nameItInFeatureCpp<Controller>();
    }

    template <class... Views>
    void screens(const ScreenKind& kind) {
        (addScreen(rowOf<Views>(kind)), ...);
    }

    // Where a go-to link leads; see package/common/items/model/LinkDefine.h.
    using Link = void (*)(const LinkParam& param);
    void link(int id, Link open);

    // What a button of the ring around a building does, by BUILD_OPT_TYPE.
    using BuildOption = void (*)(CityBuildBaseVo& building);
    void buildOption(int option, BuildOption run);

    // What a lower feature has to ask of this one; see core/base/Answers.h.
    template <class Answers>
    void answers(const Answers& functions) {
        _answers[typeid(Answers)] = functions;
    }

    // What the player sees first, and the features that it takes.
    template <class View, class... Controllers>
    void beginWith() {
        _firstScreen = screenName<View>();
        _first = {&nameItInFeatureCpp<Controllers>()...};
    }
    // Then these, before all others.
    template <class... Controllers>
    void goOnWith() {
        _second = {&nameItInFeatureCpp<Controllers>()...};
    }

    // The features of a folder of package/ follow.
    void enter(std::string_view folder);

    const std::map<ModuleID, ModuleData>& getModules() const { return _modules; }
    const ModuleData& getModuleData(ModuleID id) const;  // throws for an id that no feature has
    ModuleID getModuleID(const OfferedClass& controller) const;
    const std::vector<ScreenRow>& getScreens() const { return _screens; }
    const ScreenRow* findScreen(std::string_view name) const;
    Link findLink(int id) const;
    BuildOption findBuildOption(int option) const;
    const std::any& getAnswers(const std::type_info& type) const { return _answers.at(type); }
    std::string_view getFirstScreen() const { return _firstScreen; }
    const std::vector<const OfferedClass*>& getFirst() const { return _first; }
    const std::vector<const OfferedClass*>& getSecond() const { return _second; }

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
    ScreenRow rowOf(const ScreenKind& kind) const {
        return {kind,
                screenName<View>(),
                _owner,
                View::UI_FILENAME,
                []() -> std::shared_ptr<BaseView> { return std::make_shared<View>(); },
                [](BaseView& view, const ScreenArgs& args) {
                    args.activate(static_cast<View&>(view), screenName<View>());
                }};
    }
    void addModule(ModuleData row);  // both throw for what has been named before
    void addScreen(ScreenRow row);

    std::string _folder;
    const OfferedClass* _owner = nullptr;  // of the screens that follow
    std::map<ModuleID, ModuleData> _modules;
    std::vector<ScreenRow> _screens;
    std::unordered_map<std::string_view, std::size_t> _screenPlaces;
    std::unordered_map<int, Link> _links;
    std::unordered_map<int, BuildOption> _buildOptions;
    std::unordered_map<std::type_index, std::any> _answers;
    std::string_view _firstScreen;
    std::vector<const OfferedClass*> _first, _second;
};

FeatureRegistry builtFeatures();  // all that the game has

namespace detail {
std::size_t nextClassNumber();
}

// Stands here and not beside its declaration, so that only a file with this header makes a class known to the linker.
template <class T>
[[gnu::used]] const OfferedClass& nameItInFeatureCpp() {
    static const OfferedClass OFFERED{typeName<T>(), detail::nextClassNumber()};
    return OFFERED;
}

}  // namespace corvanth
