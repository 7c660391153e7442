// The monarch's own screens, his panel on the main screen, and the profiles of others.
#include "core/events/PlayerEvents.h"
#include "package/common/global/model/KingData.h"
#include "protocol/KingProtocol.h"
#include "server/features/bag/Bag.h"
#include "server/features/bag/Trade.h"
#include "server/features/king/Allegiance.h"
#include "server/features/king/Bonuses.h"
#include "server/features/realm/PlayerCity.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

constexpr std::string_view PANEL = "MainUITopleftView", HUB = "KingInfoView", RENAME = "KingRenameView";

struct KingInfoTest : PlayedGame {
    KingInfoTest() { enterGame(); }

    King& king() { return player().state<King>(); }
    // Taps the head only when the hub is not open yet, because a second call within a test finds
    // it still there.
    void openSetting(std::string_view button) {
        if (!isOpen(HUB)) tap(PANEL, "btn_head");
        tap(HUB, "btn_kingset");
        tap(HUB, button);
    }
    // Raises the event that asks for a profile, then lets the server's answer arrive.
    void showPlayer(Id64 id) {
        fireGlobalEvent(Event::OPEN_OTHER_INFO, id);
        settle();
    }
};

TEST_F(KingInfoTest, PowerCountsOnToTheNewestFigure) {
    const std::int64_t start = kingData().fight;
    // Measured from the power at the start, so the checks do not depend on what a new player has.
    const auto shown = [&] { return std::stoll(text(PANEL, "blab_fight")) - start; };
    run(1.5f);
    EXPECT_EQ(shown(), 0);
    look("king-main-screen");

    king().setPower(KING_FIGHT_PET, 400);
    settle();
    run(1);
    // After one second about half of the 400 has been counted.
    EXPECT_NEAR(shown(), 200, 40);
    // Replaces the 400 while it is still being counted. The figure must go on from where it
    // stands, neither jumping to the new sum nor starting over.
    king().setPower(KING_FIGHT_PET, 10000);
    settle();
    run(0.1f);
    EXPECT_LT(shown(), 1500);
    run(3.1f);
    EXPECT_EQ(shown(), 10000);
    // The panel's swelling during the count has to be over by now.
    EXPECT_EQ(widget(PANEL, "btn_fighting").getScaleX(), 1);
}

TEST_F(KingInfoTest, EachLevelGainedIsShownWithItsGift) {
    const int stones = player().state<Bag>().count(143601);
    // Enough for two levels at once, from 1 to 3. Their pages must come one after the other, not
    // only the last.
    gm("item 140401 600");
    EXPECT_EQ(rowTexts("TipsAttrUpView", "lv1"), std::vector<std::string>{"君主经验 +600"});
    run(1.3f);
    look("KingUpgradeView");
    EXPECT_EQ(text("KingUpgradeView", "blab_level"), "2");
    EXPECT_EQ(text("KingUpgradeView", "wt_skill"), "天赋点数 3 6");
    EXPECT_EQ(text("KingUpgradeView", "wt_fight"), "君主战力 22 43");
    // A tap beside the page must not close it, as its button is needed next.
    tapBeside();
    tap("KingUpgradeView", "btn_ok");
    run(1.3f);
    EXPECT_EQ(text("KingUpgradeView", "blab_level"), "3");
    EXPECT_EQ(rowCount("KingUpgradeView", "lv_reward"), 4);
    tap("KingUpgradeView", "btn_ok");
    EXPECT_FALSE(isOpen("KingUpgradeView"));
    // The gifts of both levels have arrived, 4 and 6.
    EXPECT_EQ(player().state<Bag>().count(143601), stones + 4 + 6);

    EXPECT_EQ(text(PANEL, "lbl_lev"), "3");
    tap(PANEL, "btn_head");
    EXPECT_EQ(text(HUB, "lab_exp"), "40/780");

    // Levels already shown must not be announced again at the next login.
    leaveGame();
    enterGame();
    EXPECT_FALSE(isOpen("KingUpgradeView"));
}

TEST_F(KingInfoTest, TheEnergyBarTellsHowFastItFills) {
    player().state<Bonuses>().set(BonusSource::Events, {{KING_MANUAL_RECOVER, 2500}});
    // Brings the energy from 120 down to 100. The missing 20 points at 240 seconds each take 4800
    // seconds, the 01:20:00 in the tip.
    pay(player(), {.energy = 20});
    settle();
    tap(PANEL, "btn_head");
    hold(widget(HUB, "pb_power"), 0.2f, [&] {
        const std::string tip = text(screen("TipsItemDesView").getUI());
        EXPECT_NE(tip.find("每240秒"), std::string::npos) << tip;
        EXPECT_NE(tip.find("01:20:00后"), std::string::npos) << tip;
        look("king-energy");
    });
    EXPECT_FALSE(isOpen("TipsItemDesView"));
    // Twice 240 seconds, so two points are back.
    pass(480);
    EXPECT_EQ(text(HUB, "lab_power"), "102/120");
    // Far more than the 4320 seconds that the last 18 points need, and the energy must stop at its
    // limit.
    pass(10000);
    EXPECT_EQ(text(HUB, "lab_power"), "120/120");
}

TEST_F(KingInfoTest, APaceThatTheServerTellsWronglyDoesNoHarm) {
    // A loss as large as the whole pace leaves no sensible time per point. The tip must open all
    // the same.
    player().send(SC_KING_UPDATEATTR_INT{{{KING_MANUAL_RECOVER, -Bonuses::WHOLE}}});
    settle();
    tap(PANEL, "btn_head");
    hold(widget(HUB, "pb_power"), 0.2f, [&] { EXPECT_TRUE(isOpen("TipsItemDesView")); });
}

TEST_F(KingInfoTest, TheDetailsListEveryClassAndFollowChanges) {
    tap(PANEL, "btn_fighting");
    const auto rows = rowTexts("KingDetailView", "pgv_attrList");
    EXPECT_EQ(rows.at(0), "战力");
    EXPECT_TRUE(rows.at(1).ends_with(std::to_string(kingData().fight))) << rows.at(1);
    // A class has one heading, however many rows stand below it.
    EXPECT_EQ(std::ranges::count(rows, "城防"), 1);

    player().state<Bonuses>().set(BonusSource::Events, {{KING_BUILD_SPEED, 1250}});
    settle();
    // Changes are told twice a second, so this is just long enough for the open page to hear of
    // it.
    run(0.6f);
    EXPECT_EQ(text(row("KingDetailView", "pgv_attrList", "建造速度")), "建造速度 +12.5%");
}

TEST_F(KingInfoTest, ATakenNameIsRefusedAndAFreeOneBoughtWithCoins) {
    // Another player takes the name first, so the server has a reason to refuse it.
    join("诸葛孔明");
    gm("money 5 200");
    const std::int64_t coins = kingData().coin;
    openSetting("btn3");

    type(RENAME, "hedit_name", "孔明");
    EXPECT_EQ(text(RENAME, "lab_tip2"), "名称太短，或含有不可用的字符");
    EXPECT_FALSE(widget(RENAME, "btn_money").getEnabled());

    type(RENAME, "hedit_name", "诸葛孔明");
    // The name is checked only after a short pause in the typing, and the answer has to come back
    // from the server.
    run(0.3f);
    settle();
    EXPECT_EQ(widget<nx::StatePicture>(RENAME, "simg_state").getState(), 1);
    // The button still works with a taken name, but the refusal must not cost any coins.
    tap(RENAME, "btn_money");
    EXPECT_EQ(text(RENAME, "lab_tip2"), "名称不可用");
    EXPECT_EQ(kingData().coin, coins);
    look("king-rename-taken");

    // The space is dropped from the name, and the flag takes its first character.
    type(RENAME, "hedit_name", "卧龙 先生");
    tap(RENAME, "btn_money");
    EXPECT_FALSE(isOpen(RENAME));
    EXPECT_EQ(text(HUB, "lab_kingname"), "卧龙先生");
    EXPECT_EQ(kingData().kingFlagName, "卧");
    EXPECT_EQ(kingData().coin, coins - 200);

    gm("item 141501 1");
    openSetting("btn3");
    type(RENAME, "hedit_name", "凤雏先生");
    // Changes the tick so that the flag keeps its character while the name changes. The item pays
    // this time, so the coins stay where the first renaming left them.
    tap(RENAME, "cb_flag");
    tap(RENAME, "btn_item");
    EXPECT_EQ(kingData().kingName, "凤雏先生");
    EXPECT_EQ(kingData().kingFlagName, "卧");
    EXPECT_EQ(kingData().coin, coins - 200);
}

TEST_F(KingInfoTest, AnotherMonarchIsLookedAtAndBlocked) {
    constexpr std::string_view PROFILE = "OtherKingInfoView", DETAILS = "OtherKingDetailView";
    Player& other = join("曹孟德").player();
    // Set on the server before the profile is asked for. The 5000 reappears as 50% in the details.
    other.state<King>().set(KING_WIN_RATE, 5000);
    showPlayer(other.id);
    tap(PROFILE, "btn_checkGuild");
    EXPECT_EQ(lastToast(), "你没有邀请他人入盟的权限");

    tap(PROFILE, "btn_shield");
    // Blocking asks first, while lifting the block below takes effect at once.
    confirm();
    EXPECT_TRUE(kingData().isInBlackList(other.id));
    EXPECT_EQ(text(PROFILE, "lab_shield"), "解除屏蔽");
    tap(PROFILE, "btn_shield");
    EXPECT_FALSE(kingData().isInBlackList(other.id));

    other.state<Allegiance>() = {.guild = Id64{77}, .name = "青州虎豹骑"};
    // Asked for again, because the open profile does not know of the alliance. Its name is cut to
    // three characters in front of the monarch's.
    showPlayer(other.id);
    EXPECT_EQ(text(PROFILE, "lab_kingname"), "[青州虎]曹孟德");
    tap(PROFILE, "btn_detail");
    EXPECT_EQ(text(DETAILS, "btn_checkGuild"), "查看联盟");
    EXPECT_TRUE(text(row(DETAILS, "pgv_attrList", 5)).ends_with("50%"));
    tap(DETAILS, "btn_msg");
    EXPECT_FALSE(isOpen(DETAILS));

    // His own id leads to his own page without a request, so the count stays at the two made for
    // the other monarch.
    showPlayer(kingData().kingId);
    EXPECT_TRUE(isOpen(HUB));
    EXPECT_EQ(messages.count<CS_GET_PLAYER_KING_INFO>(), 2u);
}

TEST_F(KingInfoTest, ASignatureIsForVipsAndPassesTheWordFilter) {
    constexpr std::string_view SIGN = "ModifySignView";
    openSetting("btn4");
    EXPECT_FALSE(isOpen(SIGN));
    // Without the rank, a question comes up in place of the page.
    decline();

    gm("vip 1000");
    run(5);
    back();  // the new level's greeting
    openSetting("btn4");
    // Nothing has been typed yet, so there is nothing to save.
    EXPECT_FALSE(widget(SIGN, "btn_ok").getEnabled());
    type(SIGN, "Edit_sign", "出售外挂");
    tap(SIGN, "btn_ok");
    EXPECT_EQ(lastToast(), "签名含有不可用的字词");
    // Eleven characters, of which the first ten are kept.
    type(SIGN, "Edit_sign", "一二三四五六七八九十百");
    tap(SIGN, "btn_ok");
    EXPECT_EQ(player().state<Home>().sign, "一二三四五六七八九十");
}

}  // namespace
}  // namespace corvanth
