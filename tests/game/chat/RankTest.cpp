// The rankings, with the other lords in them.
#include <gmock/gmock.h>

#include "config/defines/AttributeDefine.h"
#include "config/defines/BuildDefine.h"
#include "package/people/rank/RankController.h"
#include "protocol/RankProtocol.h"
#include "server/Deeds.h"
#include "server/features/guild/Guild.h"
#include "server/features/king/King.h"
#include "server/features/lords/Lords.h"
#include "tests/game/PlayedGame.h"
#include "tests/game/played/WidgetTree.h"

namespace corvanth {
namespace {

using testing::HasSubstr;
using testing::Not;

// The player enters before the lords are settled, and the tests rely on both: the rankings hold
// the player beside the lords, and one test takes an alliance from the lords' own list.
struct RankTest : PlayedGame {
    RankTest() {
        enterGame();
        server.world().state<Lords>().settle();
    }
};

// Follows one player through two rankings. The power ranking lists the player first, while the
// kill ranking lists the other player first and has no row for this one, who then appears at the
// foot of the screen as 未上榜.
TEST_F(RankTest, BothPlayersAreFoundAndWhoHasNoPlaceStandsOnlyBelowTheList) {
    OtherPlayer& other = join("云长");
    other.player().state<King>().set(KING_KILL, 1234567);
    // Enough power to come first among the 32 rows, so the button can be compared with an exact
    // place, 1, and the first row with the player's name.
    player().state<King>().setPower(KING_FIGHT_ARMY, 99'000'000);
    ctrl<RankController>().openKingRankView();
    settle();
    EXPECT_EQ(text("KingRankView", "btn_kingScore"), "君主战力 我的排名 1");
    EXPECT_EQ(text("KingRankView", "btn_guildWar"), "联盟杀敌 尚未加入联盟");
    tap("KingRankView", "btn_kingScore");
    EXPECT_EQ(rowCount("KingRankListView", "pgv1"), 32);
    EXPECT_THAT(text(row("KingRankListView", "pgv1", 0)), HasSubstr("我 " + player().name));

    tapText("KingRankListView", "消灭敌军");
    EXPECT_THAT(text(row("KingRankListView", "pgv1", 0)), HasSubstr("云长 1,234,567"));
    EXPECT_THAT(rowTexts("KingRankListView", "pgv1"), testing::Each(Not(HasSubstr(player().name))));
    EXPECT_THAT(text("KingRankListView", "wt_bottom"), HasSubstr("未上榜"));
    look("KingRankListView-unranked");
    back();
    tap("KingRankView", "btn_guildScore");
    EXPECT_THAT(text(row("KingRankListView", "pgv1", 0)), HasSubstr("盟主"));
    // Positions are compared as shares of the page width and scaled to 720 units, so the result
    // doesn't depend on the window size. The centres 270 and 450 lie 90 units to either side of
    // the middle, 360, with 5 units of tolerance.
    const nx::Widget& page = screen("KingRankListView").root();
    for (const auto& [tab, place] : {std::pair{"wt_tab1", 270}, {"wt_tab2", 450}}) {
        const nx::Rect shown = onScreen(widget("KingRankListView", tab)), whole = onScreen(page);
        EXPECT_NEAR((shown.x + shown.width / 2 - whole.x) / whole.width * 720, place, 5) << tab;
    }
    const auto width = [this](const char* part) { return onScreen(widget("KingRankListView", part)).width; };
    EXPECT_NEAR(width("wt_tab"), width("wt_tab1") + width("wt_tab2"), 1) << "their frame holds no empty room";
    look("KingRankListView-alliances");
}

// One deed is followed through two sums. The 5,000 plundered wood counts for today and in total,
// and after a day has passed it must be gone from the first and still stand in the second.
TEST_F(RankTest, MembersAreRankedByTodaysDeedsUntilMidnight) {
    ctrl<RankController>().openKingRankView();
    settle();
    const auto& lords = server.world().state<Lords>().all();
    // Looks for a lord whose alliance still has room. The alliance is tested before isFull()
    // because a lord may have none. The result is dereferenced at once, so at least one such lord
    // must exist.
    guildOf(**std::ranges::find_if(lords, [](Player* lord) {
        return guildOf(*lord) && !guildOf(*lord)->isFull();
    }))->admit(player());
    settle();
    EXPECT_THAT(text("KingRankView", "btn_guildScore"), HasSubstr("[" + guildOf(player())->tag() + "]"));
    server.world().announce(Deed::Plundered{player(), MoneyType::Wood, 5000});
    // These 180 seconds online are the 3分钟 expected at the foot of the member list below.
    pass(180);
    confirm();  // the welcome
    game->UI.closeUI("GuildView");
    ctrl<RankController>().openGuildRankListView(2);
    settle();
    EXPECT_THAT(text("GuildRankListView", "wt_bottom"), HasSubstr("3分钟"));
    tapText("GuildRankListView", "今日战绩");
    tapText("GuildRankListView", "掠夺资源");
    EXPECT_THAT(text(row("GuildRankListView", "pgv1", 0)), HasSubstr("5,000"));
    // A full day crosses midnight at whatever hour the test began, so today's sum starts again.
    pass(24 * 3600);
    EXPECT_THAT(text("GuildRankListView", "wt_bottom"), Not(HasSubstr("5,000")));
    tapText("GuildRankListView", "累计战绩");
    tapText("GuildRankListView", "掠夺资源");
    EXPECT_THAT(text("GuildRankListView", "wt_bottom"), HasSubstr("5,000"));
    look("GuildRankListView-members");

    // An empty answer must still leave the foot of the list standing with its badge, now saying
    // that the player is unranked.
    player().send(SC_GUILD_MEMBER_RANK_LIST{RankDefine::RESOURCE_GET, {}});
    settle();
    EXPECT_THAT(text("GuildRankListView", "wt_bottom"), HasSubstr("未上榜"));
    EXPECT_TRUE(shows("GuildRankListView", "wt_bottom/img_badge"));
}

// Keeps three states apart: no answer yet leaves the list blank, an empty answer says 暂无人上榜, and a
// filled one shows rows. Half-second runs look at the screen before the answer is in, and settle()
// then lets it arrive.
TEST_F(RankTest, OnASlowLineNobodyIsCalledUnrankedBeforeTheAnswer) {
    const std::string unranked = "未上榜", nobody = "暂无人上榜";
    slowLine(1);
    ctrl<RankController>().openKingRankView();
    run(0.5f);
    EXPECT_THAT(text("KingRankView", "btn_kingScore"), Not(HasSubstr(unranked)));
    settle();
    EXPECT_THAT(text("KingRankView", "btn_guildWar"), HasSubstr("尚未加入联盟"));

    tap("KingRankView", "btn_kingScore");
    EXPECT_EQ(text("KingRankListView", "pgv1"), "");
    EXPECT_THAT(text("KingRankListView", "wt_top"), Not(HasSubstr(unranked)));
    settle();
    EXPECT_THAT(text("KingRankListView", "wt_top"), HasSubstr("第"));
    // Changing the ranking must blank the rows and hide the foot at once, since the old rows are
    // sorted by another value.
    tapText("KingRankListView", "消灭敌军");
    EXPECT_EQ(text("KingRankListView", "pgv1"), "") << "these were ranked by something else";
    EXPECT_FALSE(shows("KingRankListView", "wt_bottom"));
    settle();
    EXPECT_NE(text("KingRankListView", "pgv1"), "");
    tapText("KingRankListView", "君主战力");
    settle();
    // Only an answer that has come and is empty may bring up the words for nobody and for
    // unranked.
    player().send(SC_PLAYER_RANK_LIST{RankDefine::KingScore, {}});
    settle();
    EXPECT_EQ(text("KingRankListView", "pgv1"), nobody);
    EXPECT_THAT(text("KingRankListView", "wt_top"), HasSubstr(unranked));
    tapText("KingRankListView", "消灭敌军");
    EXPECT_EQ(text("KingRankListView", "pgv1"), "") << "that was another ranking";

    ctrl<RankController>().openGuildRankListView(2);
    run(0.5f);
    EXPECT_EQ(text("GuildRankListView", "pgv1"), "");
    player().send(SC_GUILD_MEMBER_RANK_LIST{RankDefine::TODAY_ONLINE, {}});
    settle();
    EXPECT_EQ(text("GuildRankListView", "pgv1"), nobody);
    // The value for time online is in minutes and is shown as such, so 90 reads 90分钟 and isn't
    // turned into hours.
    player().send(SC_GUILD_MEMBER_RANK_LIST{RankDefine::TODAY_ONLINE, {{.name = "子敬", .rank_value = 90}}});
    settle();
    EXPECT_THAT(text("GuildRankListView", "pgv1"), HasSubstr("90分钟"));
    tapText("GuildRankListView", "今日战绩");
    EXPECT_EQ(text("GuildRankListView", "pgv1"), "");
    EXPECT_FALSE(shows("GuildRankListView", "wt_bottom"));
}

}  // namespace
}  // namespace corvanth
