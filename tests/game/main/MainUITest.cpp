// The main screen: which panels show, the money bar, won money on its way, and the menu.
#include "core/events/MainUIEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/events/SessionEvents.h"
#include "core/events/WorldEvents.h"
#include "core/managers/UIManager.h"
#include "core/mvc/BaseView.h"
#include "package/bag/BagController.h"
#include "package/chat/ChatController.h"
#include "package/email/EmailController.h"
#include "package/email/view/EmailView.h"
#include "package/global/GlobalController.h"
#include "package/guild/GuildController.h"
#include "package/guildprecious/GuildPreciousController.h"
#include "package/hero/HeroController.h"
#include "package/login/LoginController.h"
#include "package/mainUI/MainUIController.h"
#include "package/mainUI/view/MainUIBottomView.h"
#include "package/mainUI/view/MainUIMoneyBarView.h"
#include "package/mainUI/view/MainUITopTipView.h"
#include "package/mainUI/view/MainUIView.h"
#include "package/scene/model/SceneDefine.h"
#include "package/tips/view/TipsOneMessageView.h"
#include "package/war/WarController.h"
#include "protocol/KingProtocol.h"
#include "tests/core/TestGame.h"

namespace corvanth {
namespace {

struct TestScreen : BaseView {
    static constexpr std::string_view UI_FILENAME = "ui/test.ui";
};
struct BuildMoveView : TestScreen {};         // wants the main screen's room
struct MainUIBottomleftView : TestScreen {};  // stand for the city's panels and the world's
struct MainUIBottomMrachQueueView : TestScreen {};

FeatureRegistry features() {
    FeatureRegistry game;
    game.controller<GlobalController>();
    game.controller<LoginController>();
    game.controller<BagController>();
    game.controller<HeroController>();
    game.controller<GuildController>();
    game.controller<GuildPreciousController>();
    game.controller<WarController>();
    game.controller<ChatController>();
    game.controller<EmailController>();
    game.controller<MainUIController>();
    game.screens<MainUIView, MainUIBottomView, MainUIMoneyBarView, MainUITopTipView>();
    game.screens<EmailView, BuildMoveView, TipsOneMessageView, MainUIBottomleftView, MainUIBottomMrachQueueView>();
    return game;
}

struct MainUITest : TestGame, EventListener {
    explicit MainUITest(nx::Size frame = {720, 1280}) : TestGame(features(), {.frame = frame}) {
        layouts["ui/test.ui"] = "<UI/>";
        for (ModuleID id : {ModuleID::Global, ModuleID::Login, ModuleID::Bag, ModuleID::Hero, ModuleID::Guild,
                            ModuleID::GuildPrecious, ModuleID::War, ModuleID::Chat, ModuleID::Email, ModuleID::MainUI})
            game->initController(id);
        kingData().updateDataByKey(std::vector<pt_attr>{{KING_COIN, 3260}, {KING_UNSAFE_WOOD, 9000}});
        fireGlobalEvent(Event::EnterGameScene, {});
        run(0.1f);
        addGlobalEventHandler(Event::REQ_CHANGE_SCENE, &MainUITest::onChangeScene);
        addGlobalEventHandler(Event::StartMoneyIconAction, &MainUITest::onMoneyIcon);
    }
    void onChangeScene(const SceneRequest& request) { asked += std::to_string(request.sceneType); }
    void onMoneyIcon(int type) { arrived += std::to_string(type); }

    std::string panels() const {
        std::string open;
        for (std::string_view name : {"MainUIView", "MainUIMoneyBarView", "MainUITopTipView", "MainUIBottomView",
                                      "MainUIBottomleftView", "MainUIBottomMrachQueueView"})
            open += game->UI.getIsOpenUI(name) ? '1' : '0';
        return open;
    }
    template <class W = nx::Widget>
    W& widget(std::string_view panel, std::string_view name) {
        return *game->UI.getOpenUI(panel)->getUI().find<W>(name);
    }
    int sceneButton() { return widget<nx::StateContainer>("MainUIBottomView", "scon_scene").getState(); }
    std::string amount(int money) {
        nx::Widget& slot = widget("MainUIMoneyBarView", "wt_money" + std::to_string(money));
        return slot.find<nx::Label>("lbl_num")->getText();
    }

    std::string asked, arrived;
};

TEST_F(MainUITest, PanelsFollowTheSceneAndMakeRoom) {
    EXPECT_EQ(panels(), "111110");
    fireGlobalEvent(Event::MapChange, SceneDefine::WORLD_SCENE_TYPE);
    EXPECT_EQ(panels(), "111101");
    game->UI.openUI<BuildMoveView>();
    EXPECT_EQ(panels(), "111000");
    game->UI.closeUI<BuildMoveView>();
    EXPECT_EQ(panels(), "111101");
    fireGlobalEvent(Event::MapChange, SceneDefine::CITY_SCENE_TYPE);
    EXPECT_EQ(panels(), "111110");

    game->UI.closeUI("MainUIBottomView");
    fireGlobalEvent(Event::EnterGameScene, {.isReconnect = true});
    EXPECT_EQ(panels(), "111010");
    EXPECT_FALSE(ctrl<MainUIController>().getGuildBtn());
}

TEST_F(MainUITest, AmountsCountToTheirNewValue) {
    EXPECT_EQ(amount(1), "9000");
    EXPECT_EQ(amount(5), "3260");
    kingData().updateDataByKey(std::vector<pt_attr>{{KING_SAFE_WOOD, 6000}, {KING_COIN, 260}});
    run(0.2f);
    EXPECT_NE(amount(5), "3260");
    EXPECT_NE(amount(5), "260");
    EXPECT_EQ(widget<nx::Label>("MainUIMoneyBarView", "GetResTextFlyMoneyBar").getText(), "+6000");
    run(1);
    EXPECT_EQ(amount(5), "260");
    EXPECT_EQ(amount(1), "1.5万");
    EXPECT_FALSE(game->UI.getOpenUI("MainUIMoneyBarView")->getUI().find("GetResTextFlyMoneyBar"));
}

struct TabletMainUITest : MainUITest {
    TabletMainUITest() : MainUITest({768, 1024}) {}
};

TEST_F(TabletMainUITest, WonMoneyFliesIntoItsSlot) {
    const MoneyAward award{{{MoneyType::Gold, 50}, {static_cast<MoneyType>(AWARD_EXP), 9}, {MoneyType::Wood, 1000}}};
    fireGlobalEvent(Event::GET_MONEY_AWARD_SHOW, award);
    run(1);
    nx::Widget& wood = widget("MainUITopTipView", "moneyitem_0");
    EXPECT_EQ(wood.getPosition(), nx::Vec2(-55, 150));
    EXPECT_EQ(widget("MainUITopTipView", "moneyitem_1").getPosition(), nx::Vec2(55, 150));
    EXPECT_EQ(wood.find<nx::Label>("lab_moneyNum")->getText(), "1000");
    run(0.8f);
    EXPECT_EQ(arrived, "16");
    const auto middle = [](nx::Widget& of) { return of.toWorld({of.getWidth() / 2, of.getHeight() / 2}); };
    const nx::Vec2 slot = middle(*widget("MainUIMoneyBarView", "wt_money1").find("img_icon"));
    EXPECT_NEAR(middle(wood).x, slot.x, 2);
    EXPECT_NEAR(middle(wood).y, slot.y, 12);

    fireGlobalEvent(Event::GET_MONEY_AWARD_SHOW, award);  // the same two fly again
    run(1);
    EXPECT_TRUE(wood.isVisible());
    EXPECT_FALSE(game->UI.getOpenUI("MainUITopTipView")->getUI().find("moneyitem_2"));
}

TEST_F(MainUITest, TheMenuLeadsToTheOtherSceneAndToFeatures) {
    tap(widget("MainUIBottomView", "btnCity"));
    fireGlobalEvent(Event::ChangeSceneClick);  // within the same two seconds
    EXPECT_EQ(asked, "1");
    EXPECT_EQ(sceneButton(), 0);  // the city still shows
    gameData().setServerTime(gameData().getServerTime() + 2);
    fireGlobalEvent(Event::MapChange, SceneDefine::WORLD_SCENE_TYPE);
    EXPECT_EQ(sceneButton(), 1);
    fireGlobalEvent(Event::ChangeSceneClick);
    EXPECT_EQ(asked, "10");

    tap(widget("MainUIBottomView", "btnEmail"));
    EXPECT_TRUE(game->UI.getIsOpenUI("EmailView"));
}

TEST_F(MainUITest, TheMenuSlidesOutAndAlwaysComesBack) {
    nx::Widget& menu = widget("MainUIBottomView", "wt1");
    const float home = menu.getY();
    ctrl<MainUIController>().moveOut();
    ctrl<MainUIController>().moveOut();
    run(0.4f);
    EXPECT_FLOAT_EQ(menu.getY(), home - 150);
    game->UI.openUI<BuildMoveView>();
    game->UI.closeUI<BuildMoveView>();
    ctrl<MainUIController>().moveIn();
    run(0.4f);
    EXPECT_FLOAT_EQ(menu.getY(), home);
}

}  // namespace
}  // namespace corvanth
