// Who gets the alliance's notices, and when.
#include "server/features/guild/GuildSciences.h"
#include "tests/server/features/PlayedAlliance.h"

namespace corvanth {
namespace {

using GuildMailServer = PlayedAlliance;

TEST_F(GuildMailServer, ARallyAgainstACityCallsItsAlliesThere) {
    ASSERT_EQ(send(foe, SceneDefine::MARCH_TYPE::TEAM_CREATE, cityOf(player).id(), 100, Id64{1}), 0);
    ASSERT_EQ(mails(ally, MAIL::GUILD_CALL).size(), 1u);
    // The whole vector is compared, so the order counts: the alliance, the name of the player
    // under attack, then the x and y of his city.
    const std::vector<std::string> params{"燕云盟", player.name, std::to_string(home().x), std::to_string(home().y)};
    EXPECT_EQ(mails(ally, MAIL::GUILD_CALL)[0].params, params);
    // The player whose city is the target gets no call himself.
    EXPECT_TRUE(mails(me, MAIL::GUILD_CALL).empty());
}

TEST_F(GuildMailServer, WhoHasPlayedAndNotDonatedIsAskedToAtMidnight) {
    Guest absent(world, "过客");
    guild.admit(absent.player);
    // Like the ally he has donated nothing, but he has left the game before midnight, so the two
    // differ only in that.
    absent.leave();
    const int science = guild.state<GuildSciences>().recommended().at(0);
    ASSERT_EQ(me.ask(CS_SCIENCE_DONATE{science, GuildDefine::GUILD_SCIENCE_DONATE_TYPE::Res}), 0);

    passMidnight();
    ASSERT_EQ(mails(ally, MAIL::GUILD_DONATION).size(), 1u);
    EXPECT_EQ(mails(ally, MAIL::GUILD_DONATION)[0].params.size(), 2u);
    EXPECT_TRUE(mails(me, MAIL::GUILD_DONATION).empty());
    EXPECT_TRUE(mails(absent, MAIL::GUILD_DONATION).empty());
}

TEST_F(GuildMailServer, TheLastToLeaveHearsThatItIsDissolved) {
    // The order matters: the ally goes while a member remains, so no dissolution is reported to
    // him. The second quit empties the alliance.
    ASSERT_EQ(ally.ask(CS_GUILD_QUIT{}), 0);
    ASSERT_EQ(me.ask(CS_GUILD_QUIT{}), 0);
    EXPECT_TRUE(mails(ally, MAIL::GUILD_DISSOLVED).empty());
    ASSERT_EQ(mails(me, MAIL::GUILD_DISSOLVED).size(), 1u);
    EXPECT_EQ(mails(me, MAIL::GUILD_DISSOLVED)[0].params.at(0), "燕云十八骑");
}

}  // namespace
}  // namespace corvanth
