// What the open screens and the models make of a lost connection, and of news that comes in an order of its own.
#include <gmock/gmock.h>

#include "config/defines/AttributeDefine.h"
#include "core/managers/UIManager.h"
#include "core/net/Network.h"
#include "package/goods/hero/model/HeroModel.h"
#include "package/people/guild/GuildController.h"
#include "package/top/activity/view/contest/StrongesRankListView.h"
#include "platform/widget/ListView.h"
#include "protocol/ActivityProtocol.h"
#include "protocol/HeroProtocol.h"
#include "protocol/KingProtocol.h"
#include "protocol/RankProtocol.h"
#include "protocol/WorldProtocol.h"
#include "tests/game/guild/PlayedGuild.h"

namespace corvanth {
namespace {

using testing::HasSubstr;

struct Reconnection : PlayedGuild {
    // What the server has told before comes once more, behind all else.
    template <class M>
    void tellLate() {
        // Sends the client a copy of the newest M in the message log, at a moment of the test's
        // choosing.
        player().send(messages.last<M>());
        settle();
    }
};

TEST_F(Reconnection, OpenScreensAskAgainForWhatOnlyComesWhenAskedFor) {
    found();
    // Pairs each screen with the counter of the request that fills it, so one loop can serve them
    // all.
    const struct {
        std::string_view screen;
        std::size_t (MessageLog::*count)() const;
    } pages[] = {{"KingRankView", &MessageLog::count<CS_RANK_PANEL>},
                 {"KingDetailView", &MessageLog::count<CS_REQUEST_KING_ATTR>},
                 {"TipsGetPowrByCoinView", &MessageLog::count<CS_BUY_MANUAL_PANEL>},
                 {"PreviousStrongestView", &MessageLog::count<CS_MONARCH_RANK_HISTORY>},
                 {"GuildHelpView", &MessageLog::count<CS_HELP_DETAIL_INFO>},
                 {"GuildInvitationView", &MessageLog::count<CS_INVITATION_LIST>},
                 {"WarRecordView", &MessageLog::count<CS_GUILD_WAR_RECORD>}};
    for (const auto& page : pages) game->UI.openUI(page.screen);
    settle();
    // Noted once the screens have opened and settled, so their first requests are not mistaken for
    // those after the drop.
    std::vector<std::size_t> asked;
    for (const auto& page : pages) asked.push_back((messages.*page.count)());
    dropLine();
    for (std::size_t i = 0; i < std::size(pages); ++i)
        EXPECT_GT((messages.*pages[i].count)(), asked[i]) << pages[i].screen;
}

TEST_F(Reconnection, OpenListsStayWhereTheyWereScrolledTo) {
    // Fifteen kinds of soldier, to make the list longer than its window.
    for (const int soldier : {1001, 1002, 1003, 1004, 1005, 1101, 1102, 1103, 1104, 1105, 1201, 1202, 1203, 1204, 1205})
        gm("army " + std::to_string(soldier) + " 10");
    const auto expectSame = [this](std::string_view screen, std::string_view name) {
        auto& list = widget<nx::ListView>(screen, name);
        list.jumpToBottom();
        const float place = list.getOffset();
        // A list that fits its window rests at 0 before and after, and the comparison below would
        // then prove nothing.
        EXPECT_GT(place, 0) << screen;
        dropLine();
        EXPECT_EQ(list.getOffset(), place) << screen;
        game->UI.closeUI(screen);
    };
    game->UI.openUI("WarFlagView");
    settle();
    expectSame("WarFlagView", "lv_city");
    game->UI.openUI<StrongesRankListView>(nullptr, 1);
    tap("StrongesRankListView", "sc_tab2");
    expectSame("StrongesRankListView", "lv_ranks");
}

TEST_F(Reconnection, TellsOfAnOrderThatGotNoAnswer) {
    sendMsg(CS_RECRUIT_HERO{1, 1, 0});
    // No frame runs between the order and the drop, so the answer has no chance to arrive.
    player().dropLine();
    until([&] { return !lastToast().empty(); });
    EXPECT_FALSE(isOpen("LoadingView")) << "which a new player sees, and nothing under it";
    EXPECT_THAT(lastToast(), HasSubstr("所得已入账"));
    // Takes the toast away, so that the next check cannot be met by the old one.
    tapBeside();
    dropLine();
    EXPECT_EQ(lastToast(), "") << "nothing was lost";
    // A march gets words of its own: it has to be sent out again, whereas what a recruitment
    // brings is already booked.
    sendMsg(CS_WORLD_MARCH{});
    dropLine();
    run(2);
    EXPECT_THAT(lastToast(), HasSubstr("请重新出征"));
}

TEST_F(Reconnection, TheAlliancesPagesFollowMembersThatComeLate) {
    found();
    const std::string members = text(HALL, "rlab_member");
    EXPECT_THAT(members, HasSubstr("1/"));
    tap(HALL, "btn_guildNumber");
    // Leaves the model as empty as if nothing about the alliance had been told, while its page
    // stays open; the two late messages have to fill it again.
    model<GuildModel>().resetData();
    tellLate<SC_MEMBER_LIST>();
    tellLate<SC_CLASS_LIST>();
    EXPECT_THAT(text(MEMBERS, "wt_top"), HasSubstr(player().name));
    back();
    // The hall lay underneath while the members were missing, and must show the same count as
    // before.
    EXPECT_EQ(text(HALL, "rlab_member"), members);
}

TEST_F(Reconnection, TheEndOfTheKingsDataTakesNothingAway) {
    gm("hero 5001 20");
    ASSERT_TRUE(model<HeroModel>().hasHero(5001));
    found();
    back();
    // This message closes the king's data. When it comes after the heroes and the alliance it must
    // not clear either.
    tellLate<SC_KING_ENDDATA>();
    EXPECT_TRUE(model<HeroModel>().hasHero(5001));
    EXPECT_EQ(text("MainUIBottomView", "lbl_channel"), "联盟");
}

TEST_F(Reconnection, TheWelcomeWaitsForTheAlliancesName) {
    found();
    // Both messages are copied while he is still a member, for they are sent again after he has
    // been taken out and put back.
    const SC_SELF_GUILD_DATA own = messages.last<SC_SELF_GUILD_DATA>();
    const SC_MEMBER_LIST members = messages.last<SC_MEMBER_LIST>();
    const auto setGuild = [this](Id64 id) {
        player().send(SC_KING_UPDATE_64_ATTR{{{KING_GUILD_ID, id}}});
        settle();
    };
    // Has to be read before setGuild({}) clears it.
    const Id64 id = kingData().guildId;
    setGuild({});
    EXPECT_FALSE(isOpen(HALL));
    // The id alone opens the hall, but the welcome needs more: who the master is and what the
    // alliance is called.
    setGuild(id);
    EXPECT_TRUE(isOpen(HALL));
    EXPECT_FALSE(isOpen("GuildCreateSuccessView"));
    player().send(members);
    player().send(own);
    settle();
    EXPECT_TRUE(isOpen("GuildCreateSuccessView")) << "he is the master, and his alliance has a name";
}

TEST_F(Reconnection, InvitationsGoOutOneByOne) {
    found();
    settleLords();
    const auto& lords = server.world().state<Lords>().all();
    const std::size_t before = messages.count<CS_MEMBER_INVITE>();
    // Three requests in a row, of which one leaves at once. The other two wait their turn, since
    // the answers could not be told apart.
    for (const std::size_t lord : {25, 26, 27}) ctrl<GuildController>().reqMemberInvite(lords.at(lord)->id);
    EXPECT_EQ(messages.count<CS_MEMBER_INVITE>(), before + 1) << "an answer does not say whom it is about";
    settle();
    // The answers have come by now, and each has let the next invitation go, so none was lost.
    EXPECT_EQ(messages.count<CS_MEMBER_INVITE>(), before + 3);
}

}  // namespace
}  // namespace corvanth
