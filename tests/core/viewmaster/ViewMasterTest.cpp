// The frames that screens share, with their real layouts.
#include "core/managers/UIManager.h"
#include "core/viewmaster/DialogViewMaster.h"
#include "core/viewmaster/FullScreenTabViewMaster.h"
#include "platform/widget/ListView.h"
#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

struct TipsGetPowrByItemView : DialogViewMaster {
    static constexpr std::string_view UI_FILENAME = "ui/dialogViewMaster.ui";
    void initUI() override {
        DialogViewMaster::initUI();
        setTitle("体力");
        setPanelHeight(500);
    }
};

struct ShopDailyDealView : BaseView {
    static constexpr std::string_view UI_FILENAME = "ui/page.ui";
    // Keeps what the page was opened with, so that tests can tell the opener's argument from the
    // tab's own.
    void active(const std::string& sub) { opened = sub; }
    std::string opened;
};
struct PayWelfareView : BaseView {
    static constexpr std::string_view UI_FILENAME = "ui/page.ui";
};

struct BagView : FullScreenViewMaster {
    static constexpr std::string_view UI_FILENAME = "ui/bag.ui";
};

struct ShopView : FullScreenTabViewMaster {
    // Three kinds of tab: one whose red mark is a number, one whose mark is yes or no, and one
    // with neither page nor mark. Tests address them by index in this order, 0 to 2, or by
    // tabIndex.
    std::vector<TabData> getTabList() override {
        return {{.tabIndex = "pay", .tabName = "充值", .page = page<PayWelfareView>(), .showRed = [] { return 3; }},
                {.tabIndex = "deal", .tabName = "特惠", .page = {"ShopDailyDealView"}, .showRed = [] { return true; }},
                {.tabIndex = "empty", .tabName = "其他"}};
    }
};

struct TaskView : FullScreenTabViewMaster {
    static constexpr int LAST = 20;
    std::vector<TabData> getTabList() override {
        // Twenty tabs without a page push the one that has a page to index LAST, too far along to
        // be in sight when the list starts.
        std::vector<TabData> tabs(LAST, {.tabName = "空"});
        tabs.push_back({.tabName = "特惠", .page = page<ShopDailyDealView>("the tab's")});
        return tabs;
    }
};

struct ViewMasterTest : TestGame {
    // Static, because the constructor calls it for an argument of TestGame, before any part of
    // this object exists.
    static FeatureRegistry features() {
        FeatureRegistry registry;
        registry.screens<TipsGetPowrByItemView>(DIALOG);
        registry.screens<ShopDailyDealView, PayWelfareView>(PAGE);
        registry.screens<BagView, ShopView, TaskView>(PANEL);
        return registry;
    }
    explicit ViewMasterTest(nx::Size frame = {720, 1280}) : TestGame(features(), {.frame = frame}) {
        // Small layouts stand in for the real pages, so that a test depends on the shared frame
        // alone. They must be set before a screen that names them is opened.
        layouts["ui/page.ui"] = "<UI><Picturebox name='all' size='fill' image='kit/panel'/></UI>";
        layouts["ui/bag.ui"] = "<UI master='ui/fullScreenViewMasterUI.ui'><Panel name='items' height='fill'/></UI>";
    }
    nx::Widget& get(BaseView& view, std::string_view name) { return *view.getUI().find(name); }
    // Bound after the TestGame base is built, so `game` is already there.
    UIManager& ui = game->UI;
};

TEST_F(ViewMasterTest, ADialogClosesByItsButtonAndBesideItButNotByATapOnIt) {
    BaseView& dialog = *ui.openUI<TipsGetPowrByItemView>();
    tap(get(dialog, "img_bg"));
    EXPECT_TRUE(dialog.isShow());
    tap(get(dialog, "btn_close"));
    EXPECT_FALSE(dialog.isShow());
    run(0.1f);
    ui.openUI<TipsGetPowrByItemView>();
    // The window's corner lies outside the 500 high panel, so this tap falls beside the dialog.
    engine->tap({10, 10});
    EXPECT_FALSE(ui.getIsOpenUI("TipsGetPowrByItemView"));
}

TEST_F(ViewMasterTest, TabsOpenTheirPagesOneAtATime) {
    auto* shop = ui.openUI<ShopView>();
    EXPECT_TRUE(ui.getIsOpenUI("PayWelfareView"));
    // The page hangs under the shop itself, and so goes away with it.
    EXPECT_EQ(shop->getPage()->getParent(), shop);

    auto& tabs = *shop->getUI().find<nx::ListView>("pgv_tab");
    tap(*tabs.getItem(2));
    // A tab without a page still closes the one before; nothing stays open behind it.
    EXPECT_EQ(shop->getPage(), nullptr);
    EXPECT_FALSE(ui.getIsOpenUI("PayWelfareView"));

    // "deal" picks the tab by its tabIndex, and the ScreenArgs travel on to the page's `active`.
    ui.openUI<ShopView>(nullptr, TabOpening{"deal", ScreenArgs("今日")});  // opened anew while it shows
    EXPECT_EQ(ui.getOpenUI<ShopDailyDealView>()->opened, "今日");
    // The kind of value that showRed returns chooses the mark: the int 3 is written as a count,
    // `true` shows an exclamation mark, and a tab without showRed gets no mark at all.
    EXPECT_EQ(tabs.getItem(0)->find<nx::Label>("lab_count")->getText(), "3");
    EXPECT_TRUE(tabs.getItem(1)->find("redDocExclamatory")->isVisible());
    EXPECT_EQ(tabs.getItem(2)->find("redDocNotice"), nullptr);

    tap(get(*shop, "fullScreen_btn_close"));
    EXPECT_FALSE(ui.getIsOpenUI("ShopDailyDealView"));
    // An unknown tabIndex opens the shop without a page and logs no error, as the last check
    // confirms.
    ui.openUI<ShopView>(nullptr, TabOpening{"no such tab"});
    EXPECT_EQ(shop->getPage(), nullptr);
    EXPECT_EQ(errors, "");
}

TEST_F(ViewMasterTest, AnOpenerNamesTheTabByItsPageAlsoOneOutOfSight) {
    // The tab is found by its page's type, so the opener needs no index. Its argument goes before
    // the one in the tab list.
    auto* tasks = ui.openUI<TaskView>(nullptr, tabOf<ShopDailyDealView>("the opener's"));
    ASSERT_NE(ui.getOpenUI<ShopDailyDealView>(), nullptr);
    EXPECT_EQ(ui.getOpenUI<ShopDailyDealView>()->opened, "the opener's");
    const auto& tabs = tasks->get<nx::ListView>("pgv_tab");
    // The list has scrolled to the chosen tab and keeps no item for the first one, which is out of
    // sight.
    EXPECT_EQ(tabs.getItem(0), nullptr);
    EXPECT_NE(tabs.getItem(TaskView::LAST), nullptr);
    // Leaving and coming back by hand shows that the opener's argument served one opening; after
    // it the tab's own is used again.
    tasks->choosePage(0);
    tasks->choosePage(TaskView::LAST);
    EXPECT_EQ(ui.getOpenUI<ShopDailyDealView>()->opened, "the tab's");
}

class ViewMasterScreens : public ViewMasterTest, public testing::WithParamInterface<nx::Size> {
protected:
    // GetParam can be used here because googletest sets the parameter before it builds the
    // fixture.
    ViewMasterScreens() : ViewMasterTest(GetParam()) {}
};

TEST_P(ViewMasterScreens, ThePageFillsTheRoomBelowTheTabs) {
    BaseView& shop = *ui.openUI<ShopView>();
    const nx::Widget &tabs = get(shop, "fullScreen_wt_tabConcent"), &page = get(*ui.getOpenUI("PayWelfareView"), "all");
    // y grows upwards, so a widget's top edge is at its own height and its bottom at 0: the page's
    // top must meet the lower edge of the tabs, give or take a pixel.
    EXPECT_NEAR(page.toWorld({0, page.getHeight()}).y, tabs.toWorld({0, 0}).y, 1);
    EXPECT_NEAR(page.toWorld({0, 0}).y, 0, 1);
    EXPECT_NEAR(page.toWorld({page.getWidth(), 0}).x, GetParam().width, 1);
}

TEST_P(ViewMasterScreens, TheContentBeginsBelowTheTitle) {
    BaseView& bag = *ui.openUI<BagView>();
    const nx::Widget &items = get(bag, "items"), &band = get(bag, "fullScreen_img_closeBg");
    const float scale = nx::Engine::get().widgets().getUIScale();
    // The margins are 16 and 10 design units, while toWorld gives pixels. At a UI scale of 1.5
    // they come to 24 and 15 pixels.
    EXPECT_NEAR(items.toWorld({0, items.getHeight()}).y, band.toWorld({0, 0}).y - 16 * scale, 1);
    EXPECT_NEAR(items.toWorld({0, 0}).y, 10 * scale, 1);
}

// The design's own size, a taller screen and a wider one, so that both ways of fitting are
// covered.
INSTANTIATE_TEST_SUITE_P(Sizes, ViewMasterScreens,
                         testing::Values(nx::Size{720, 1280}, nx::Size{1080, 2280}, nx::Size{768, 1024}));

}  // namespace
}  // namespace corvanth
