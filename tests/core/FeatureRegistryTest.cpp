#include "core/FeatureRegistry.h"

#include <gtest/gtest.h>

#include <set>
#include <string>

#include "core/managers/UIDefine.h"
#include "core/mvc/BaseModel.h"

namespace corvanth {
namespace {

TEST(FeatureRegistry, EveryScreenHasOneRowAndEveryFeatureOneController) {
    std::set<std::string_view> names;
    for (const ScreenRow& row : UI_LIST()) {
        EXPECT_TRUE(names.insert(row.name).second) << row.name;
        EXPECT_EQ(findScreen(row.name), &row);
    }
    EXPECT_EQ(names.size(), 299u);
    EXPECT_EQ(findScreen("NoSuchView"), nullptr);
    EXPECT_EQ(std::size(ModuleDefine::DATA), 43u);
    EXPECT_EQ(ModuleDefine::getControllerPath(ModuleID::GameSetting), "package.gamesetting.GameSettingController");
    EXPECT_EQ(ModuleDefine::getModelPath(ModuleID::Global), "package.global.model.GlobalModel");
    EXPECT_EQ(ModuleDefine::getModelPath(ModuleID::Popup), "");
}

TEST(FeatureRegistry, EveryRowHasItsCode) {
    const FeatureRegistry game = builtFeatures();
    for (const ScreenRow& row : UI_LIST()) EXPECT_TRUE(game.findScreen(row.name)) << row.name;
    for (const ModuleData& row : ModuleDefine::DATA) {
        EXPECT_TRUE(game.getModule(row.id).makeController) << row.ctrl;
        EXPECT_EQ(game.getModule(row.id).makeModel != nullptr, !row.model.empty()) << row.ctrl;
    }
}

TEST(FeatureRegistry, TheMainScreensPartsAreSilentAndKeptAndLetTouchesThrough) {
    const std::pair<std::string_view, int> parts[] = {{"MainUIView", UI_ORDER_MAIN},
                                                      {"MainUIRunningView", UI_ORDER_RUNNING},
                                                      {"MainUITopTipView", UI_ORDER_RUNNING},
                                                      {"MainUIBottomView", UI_ORDER_MAIN_1},
                                                      {"MainUIBottomleftView", UI_ORDER_MAIN_1},
                                                      {"MainUIBottomRightCityView", UI_ORDER_MAIN_1},
                                                      {"MainUIBottomRightWorldView", UI_ORDER_MAIN_1}};
    for (const auto& [name, order] : parts) {
        const ScreenRow& row = *findScreen(name);
        EXPECT_EQ(row.order, order) << name;
        EXPECT_EQ(row.allwayAlive, name == "MainUIView") << name;
        EXPECT_TRUE(row.style == UIStyle::NONE && row.disableCache && row.audio == 0 && !row.hideMainUI) << name;
    }
}

struct Land {
    int id = 7;
};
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
    ScreenArgs(3, "城").activate(land, "LandView");
    EXPECT_EQ(land.got, "城3");
    EXPECT_THROW(ScreenArgs(Land{}).activate(land, "LandView"), std::logic_error);

    TabView tab;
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
