/*
 * Checks how features enter the registry and how a screen's arguments reach its view. A feature is
 * entered by its path, then its controller, then its screens, which belong to the controller named
 * before them. The shipped registry from builtFeatures() is checked for gaps and for the settings
 * of the main screen; small registries with trial classes show the rules and the errors. The last
 * test needs no registry: it hands ScreenArgs straight to plain view types.
 */
#include "core/FeatureRegistry.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <string>

#include "core/mvc/BaseModel.h"
#include "core/mvc/BaseView.h"
#include "protocol/Catalogue.h"

namespace corvanth {
namespace {

using testing::HasSubstr, testing::ThrowsMessage;

// The registry works with types and their names, so empty classes are enough to be registered.
struct TrialModel : BaseModel {};
struct TrialController : ControllerOf<TrialModel> {};
struct OtherController : BaseController {};
struct TrialView : BaseView {
    static constexpr std::string_view UI_FILENAME = "ui/Default.ui";
};

TEST(FeatureRegistry, EveryFeatureOfTheGameSaysWhoseItsScreensAreAndWhatItAnswersFor) {
    const FeatureRegistry game = builtFeatures();
    for (const auto& [id, row] : game.getModules()) {
        for (std::string_view module : row.protocol)
            EXPECT_TRUE(std::ranges::count(protocolModules(), module, &ProtocolModule::name)) << module;
    }
    EXPECT_FALSE(game.getScreens().empty());
    for (const ScreenRow& row : game.getScreens()) {
        EXPECT_TRUE(row.ctrl) << row.name;
        EXPECT_TRUE(std::filesystem::exists(CORVANTH_SOURCE_DIR "/assets/" + std::string(row.layout)))
            << row.name << ": " << row.layout;
        // Compares addresses, not names: of two rows with one name the search could return only
        // one, and the other would fail here.
        EXPECT_EQ(game.findScreen(row.name), &row);
    }
    EXPECT_EQ(game.findScreen("NoSuchView"), nullptr);
    EXPECT_EQ(game.getModuleData(45).getControllerPath(), "package.common.gamesetting.GameSettingController");
    EXPECT_EQ(game.getModuleData(7).getModelPath(), "package.common.global.model.GlobalModel");
    // A controller without a model gives an empty path rather than an error.
    EXPECT_EQ(game.getModuleData(16).getModelPath(), "");
}

TEST(FeatureRegistry, ANewFeatureNeedsNoNumberAndStartsLast) {
    FeatureRegistry game;
    game.enter("top.trial");
    game.controller<TrialController>();
    game.screens<TrialView>(PANEL);
    // The path goes into the names of what follows: "top.trial" and TrialController make
    // "package.top.trial.TrialController".
    game.enter("top.other");
    game.controller<OtherController>({.id = 45});
    // The trial controller was entered first and without a number, yet it stands behind number 45,
    // since modules are sorted by number and it got a higher one.
    EXPECT_EQ(game.getModules().rbegin()->second.getControllerPath(), "package.top.trial.TrialController");
    EXPECT_EQ(game.findScreen("TrialView")->ctrl->name, "TrialController");
}

TEST(FeatureRegistry, SaysWhatIsNamedTwiceOrTooEarly) {
    FeatureRegistry game;
    game.enter("top.trial");
    // No controller has been named yet, so the screen has no owner. The failed call must leave
    // nothing behind, or the same screen could not be entered two lines further on.
    EXPECT_THAT([&] { game.screens<TrialView>(PANEL); }, ThrowsMessage<std::logic_error>(HasSubstr("controller")));
    game.controller<TrialController>({.id = 45});
    game.screens<TrialView>(PANEL);
    // The name alone decides; another layer does not make it another screen.
    EXPECT_THAT([&] { game.screens<TrialView>(DIALOG); }, ThrowsMessage<std::logic_error>(HasSubstr("TrialView")));
    // The message names the controller that already holds the number, not the one that is refused.
    EXPECT_THAT([&] { game.controller<OtherController>({.id = 45}); },
                ThrowsMessage<std::logic_error>(HasSubstr("TrialController")));
}

TEST(FeatureRegistry, TheMainScreensPartsAreSilentAndKeptAndLetTouchesThrough) {
    const FeatureRegistry game = builtFeatures();
    const std::pair<std::string_view, int> parts[] = {{"MainUIView", UI_ORDER_MAIN},
                                                      {"MainUIRunningView", UI_ORDER_RUNNING},
                                                      {"MainUITopTipView", UI_ORDER_RUNNING},
                                                      {"MainUIBottomView", UI_ORDER_MAIN_1},
                                                      {"MainUIBottomleftView", UI_ORDER_MAIN_1},
                                                      {"MainUIBottomRightCityView", UI_ORDER_MAIN_1},
                                                      {"MainUIBottomRightWorldView", UI_ORDER_MAIN_1}};
    for (const auto& [name, order] : parts) {
        const ScreenRow& row = *game.findScreen(name);
        EXPECT_EQ(row.order, order) << name;
        // Only the main view itself is kept alive by this flag; for the other parts it must be
        // off.
        EXPECT_EQ(row.allwayAlive, name == "MainUIView") << name;
        EXPECT_TRUE(row.style == UIStyle::NONE && row.disableCache && row.audio == 0 && !row.hideMainUI) << name;
    }
}

struct Land {
    int id = 7;
};
// Both arguments lack defaults, so this view can open only with a number and a name.
struct LandView {
    std::string got;
    void active(int land, const std::string& name) { got = name + std::to_string(land); }
};
struct TabView {
    std::string got;
    void active(const Land& land = {}) { got = std::to_string(land.id); }
};
struct PlainView {
    int opened = 0;
    void active() { ++opened; }
};

TEST(ScreenArgs, ReachTheViewWithTheirTypesOrFail) {
    LandView land;
    // The literal is a const char* and still has to arrive as the std::string that active() takes.
    ScreenArgs(3, "城").activate(land, "LandView");
    EXPECT_EQ(land.got, "城3");
    EXPECT_THROW(ScreenArgs(Land{}).activate(land, "LandView"), std::logic_error);

    TabView tab;
    // With no arguments the view's own default applies, which is Land's id 7; a given Land{4}
    // replaces it, and an argument of another type is an error rather than a reason to fall back
    // on the default.
    ScreenArgs().activate(tab, "TabView");
    EXPECT_EQ(tab.got, "7");
    ScreenArgs(Land{4}).activate(tab, "TabView");
    EXPECT_EQ(tab.got, "4");
    EXPECT_THROW(ScreenArgs("TabView").activate(tab, "TabView"), std::logic_error);

    PlainView plain;
    ScreenArgs(Land{}).activate(plain, "PlainView");  // a page that leaves its frame's data aside
    EXPECT_EQ(plain.opened, 1);
}

}  // namespace
}  // namespace corvanth
