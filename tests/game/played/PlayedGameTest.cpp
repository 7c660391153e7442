// The fixture of the played tests: it has to see what a player would, or all of them pass in vain.
#include "tests/game/PlayedGame.h"

#include <gmock/gmock.h>

#include "config/Lang.h"
#include "config/defines/BuildDefine.h"
#include "core/mvc/TipsMessage.h"
#include "package/common/global/model/GameData.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/bag/BagController.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "platform/widget/CountPicker.h"
#include "platform/widget/ListView.h"
#include "protocol/Catalogue.h"
#include "protocol/ItemProtocol.h"
#include "protocol/SysProtocol.h"
#include "server/features/bag/Bag.h"

namespace corvanth {
namespace {

using testing::HasSubstr;
using testing::ThrowsMessage;

// GoogleTest builds a new fixture for each test, so each one begins with its own entry into the
// game.
struct PlayedGameTest : PlayedGame {
    PlayedGameTest() { enterGame(); }
};

// Plays through building and levelling with game time passed by command, then checks that the
// clock has moved by just that much.
TEST_F(PlayedGameTest, AJourneyNeedsNoWaiting) {
    constexpr int FIELD = 26;
    tapBuilding(FIELD);
    tap("BuildCreateView", "btn_create");
    tap("BuildLevUpView", "btn_levup");
    pass(60);
    const int palace = landOf(BUILD_TYPE::King);
    tapBuilding(palace, BUILD_OPT_TYPE::LevelUp);
    // The row is found by the amount needed, and what the player holds must be shortened to units
    // of ten thousand.
    EXPECT_THAT(text(row("BuildLevUpView", "lv_conditions", "/300")), HasSubstr("万/300"));
    tap("BuildLevUpView", "btn_levup");
    // No toast means that the request was not refused with a message.
    EXPECT_EQ(lastToast(), "");
    EXPECT_TRUE(model<BuildModel>().getBuildVo(palace)->isLevup());
    EXPECT_EQ(gameData().getServerTime(), SERVER_TIME + 60);
    // The line drops while the palace is still being levelled. Clock and level must be right all
    // the same: 60 + 3600 gives 3660.
    dropLine();
    pass(3600);
    EXPECT_EQ(gameData().getServerTime(), SERVER_TIME + 3660);
    EXPECT_EQ(model<BuildModel>().getBuildVo(palace)->getBuildLev(), 2);

    // The question must read without its markup, and the toast proves that confirming has run the
    // callback.
    openTipsMessage({.msg = "<font color='#ffffff'>是否</font>继续", .okCallBack = [] { showTips("好"); }});
    EXPECT_EQ(question(), "是否继续");
    confirm();
    EXPECT_EQ(lastToast(), "好");
}

TEST_F(PlayedGameTest, AFingerScrollsSlidesHoldsAndTypes) {
    tapBuilding(landOf(BUILD_TYPE::King), BUILD_OPT_TYPE::Detail);
    tapText("BuildDetailView", "等级详情");
    auto& levels = widget<nx::ListView>("BuildDetailView", "pgv_moredetail");
    drag(levels, {0, 100});
    EXPECT_GT(levels.getOffset(), 50);
    EXPECT_EQ(text(row("BuildDetailView", "pgv_moredetail", 24), "detailvalue1"), "25");
    tapBeside();
    EXPECT_FALSE(isOpen("BuildDetailView"));

    constexpr int WOOD_PACK = 110101;
    // This goes straight into the server's bag, so the client has to hear of it before its own
    // model is read.
    player().state<Bag>().gain(WOOD_PACK, 100, 0);
    settle();
    const auto packs = model<BagModel>().getBagItemNumByTID(WOOD_PACK);
    ctrl<BagController>().batchUseItem(packs.item);
    const auto& picker = widget<nx::CountPicker>("BagBatchUseItemTips", "wt_count");
    // The far end of the slider stands for the whole stack.
    slide(widget(picker, "sl_num"), 1);
    EXPECT_EQ(picker.getCount(), packs.num);
    // One tap would take off a single item. More than two gone shows that holding repeats it: from
    // 100, at most 97 may be left.
    hold(widget(picker, "btn_reduce"), 1.5f);
    EXPECT_LT(picker.getCount(), packs.num - 2);

    leaveGame();
    tap("LoginView", "btn_logout");
    type("LoginView", "eb_accountname", "子龙");
    EXPECT_EQ(text("LoginView", "eb_accountname"), "子龙");
}

// The same command is sent by both players in turn. Only the second may change the wood of the
// player whose game is shown.
TEST_F(PlayedGameTest, AnotherPlayerHasHisOwnThings) {
    OtherPlayer& other = join("孟德");
    EXPECT_EQ(other.player().name, "孟德");
    EXPECT_EQ(player().name, kingData().kingName);
    const auto wood = kingData().wood;
    const std::string command = "money " + std::to_string(static_cast<int>(MoneyType::Wood)) + " 1000";
    other.gm(command);
    EXPECT_EQ(kingData().wood, wood);
    gm(command);
    EXPECT_EQ(kingData().wood, wood + 1000);
    // Two commands ran, but the other's log holds one answer, since the second went over a
    // different connection.
    EXPECT_EQ(other.messages().count<SC_GM_COMMAND>(), 1u);
}

TEST_F(PlayedGameTest, OnASlowLineTheFingerGoesOnWhileMessagesTravel) {
    gm("item 110101 5");
    // The delays of the two directions add up to 0.6 seconds. After 0.55 the server has used the
    // item but the client has not heard; after 0.65 it has.
    slowLine(0.2f, 0.4f);
    const auto wood = kingData().safeWood;
    const auto wasWood = [&] { return kingData().safeWood == wood; };
    game->Network.sendMsg(CS_USC_BY_TID{110101, 1});
    run(0.55f);
    EXPECT_TRUE(wasWood());
    EXPECT_EQ(player().state<Bag>().count(110101), 4) << "the server knows by now";
    run(0.1f);
    EXPECT_FALSE(wasWood());

    gm("item 110101 5");
    dropLine();
    // One of the first 5 was used, so 4 + 5 = 9. Neither the dropped line nor a new entry may lose
    // or double the gain.
    EXPECT_EQ(model<BagModel>().getBagItemNumByTID(110101).num, 9);
    leaveGame();
    enterGame();
    EXPECT_EQ(model<BagModel>().getBagItemNumByTID(110101).num, 9);
}

TEST_F(PlayedGameTest, APlainServerAnswersInAnyOrder) {
    std::vector<PacketID> heard;
    const auto observer = game->Network.observer;
    // The old observer is still called, so the fixture goes on seeing all messages. It must be put
    // back at the end, as this one refers to variables of the test.
    game->Network.observer = [&](PacketID id, std::string_view payload) {
        observer(id, payload);
        if (findMessage(id)->fromServer()) heard.push_back(id);
    };
    const auto enterAgain = [&] {
        leaveGame();
        // Cleared between leaving and entering, so only the messages of the entry are compared.
        heard.clear();
        enterGame();
        return heard;
    };
    const std::vector<PacketID> usual = enterAgain();
    plainServer();
    const std::vector<PacketID> mixed = enterAgain();
    EXPECT_NE(mixed, usual);
    // A second entry must differ from the first as well; otherwise a different but fixed order
    // would pass.
    EXPECT_NE(enterAgain(), mixed);
    game->Network.observer = observer;
}

// Without a cancel button there is nothing to decline, and a button under the dialog is refused
// with the name of what covers it.
TEST_F(PlayedGameTest, AFingerReachesOnlyWhatShows) {
    openTipsMessage({.msg = "问", .isShowCancel = false});
    EXPECT_THAT([&] { decline(); }, ThrowsMessage<std::runtime_error>(HasSubstr("does not show")));
    EXPECT_THAT([&] { tap("MainUIBuildtoolView", "wt_build1"); },
                ThrowsMessage<std::runtime_error>(HasSubstr("covered by TipsMessageView")));
}

TEST_F(PlayedGameTest, SeesWhatIsWrongWithAScreen) {
    // Each case pairs the words expected in the error with a way to cause it. The last two do not
    // touch the label: looking up the text is itself the fault.
    const std::pair<const char*, std::function<void(nx::Label&)>> cases[] = {
        {"shows a placeholder", [](nx::Label& label) { label.setText("{0}"); }},
        {"shows markup", [](nx::Label& label) { label.setText("<br/>"); }},
        {"is too wide", [](nx::Label& label) { label.setShrink(false), label.setWidth(10); }},
        {"leaves the window", [](nx::Label& label) { label.setX(2000); }},
        {"takes 1 values and got 0", [](nx::Label&) { lang(4519); }},
        {"no languageId=987654", [](nx::Label&) { lang(987654); }}};
    for (const auto& [fault, spoil] : cases) {
        openTipsMessage({.msg = "问"});
        auto& caption = widget<nx::Label>("TipsMessageView", "btn_ok/lab_btnName");
        spoil(caption);
        // A second of frames lets the spoilt screen come to rest, which is when it is checked.
        run(1);
        claimError(fault);
        errors.clear();  // a kept screen stays spoilt
        back();
    }
    openTipsMessage({.msg = "<image src='nowhere.png'/>"});
    run(1);
    claimError("no picture nowhere.png");
    back();
    errors.clear();
}

}  // namespace
}  // namespace corvanth
