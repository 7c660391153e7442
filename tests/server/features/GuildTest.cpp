// The server checks every right again: a hidden button is no protection.
#include "protocol/GuildProtocol.h"
#include "server/features/city/City.h"
#include "server/features/guild/GuildRules.h"
#include "server/features/guild/GuildSciences.h"
#include "server/features/guild/Guilds.h"
#include "server/features/king/King.h"
#include "server/features/lords/Lords.h"
#include "server/features/realm/Realm.h"
#include "server/features/territory/Territory.h"
#include "tests/server/PlayedWorld.h"

namespace corvanth {
namespace {

using namespace GuildDefine;
using namespace GUILD_TEXT;
using REFUSED::BAD_REQUEST, REFUSED::NO_RIGHT;

// The cast for the rights: the founder is master, the elder has class 3, the recruit gets whatever
// class admit() gives by default, and the stranger stays outside. Members are built before the
// constructor body runs, so the alliance and the guests exist when the two are admitted.
struct GuildServer : PlayedWorld {
    GuildServer() {
        guild.admit(elder.player, MEMBER_CLASS_3);
        guild.admit(recruit.player);
    }
    Guild& guild = world.state<Guilds>().found(player, {.name = "燕云十八骑"});
    Guest elder{world, "长者"}, recruit{world, "新人"}, stranger{world, "路人"};
};

TEST_F(GuildServer, TheLowestClassCommandsNothing) {
    const Id64 target = elder.player.id;
    // A braced list is evaluated from left to right, so the requests go out in this order. The
    // stranger has never applied, yet accepting him is expected to give NO_RIGHT and not
    // NO_APPLICATION: the right is checked before the application is looked up.
    const int refusals[] = {recruit.ask(CS_MEMBER_DELETE{target}),
                            recruit.ask(CS_MEMBER_CLASS{target, MEMBER_CLASS_6}),
                            recruit.ask(CS_MEMBER_POSITION{target, OFFICIAL_1}),
                            recruit.ask(CS_MASTER_MAKE_OVER{target}),
                            recruit.ask(CS_MEMBER_INVITE{stranger.player.id}),
                            recruit.ask(CS_GUILD_APPLY_DISPOSE{DISPOSE_TYPE::ACCEPT, stranger.player.id}),
                            recruit.ask(CS_SETTING_GUILD_NAME{"新名字"}),
                            recruit.ask(CS_SETTING_GUILD_DECLARATION{"宣言"}),
                            recruit.ask(CS_SETTING_GUILD_OPENRECRUIT{0}),
                            recruit.ask(CS_SETTING_LABEL{}),
                            recruit.ask(CS_SETTING_GUILD_ACCESS{}),
                            recruit.ask(CS_SEND_GUILD_ALL_MSG{"话"}),
                            recruit.ask(CS_RESEARCH_GUILD_SCIENCE{101}),
                            recruit.ask(CS_GUILD_MEMBER_POS{})};
    for (int place = 0; const int refusal : refusals) EXPECT_EQ(refusal, NO_RIGHT) << place++;
}

TEST_F(GuildServer, ARightReachesOnlyDownwards) {
    EXPECT_EQ(elder.ask(CS_MEMBER_DELETE{player.id}), NO_RIGHT);
    // The elder has class 3 himself and may not lift another to his own level.
    EXPECT_EQ(elder.ask(CS_MEMBER_CLASS{recruit.player.id, MEMBER_CLASS_3}), CLASS_TOO_HIGH);
    // Not even the master can give away his class in this way; handing over has its own request,
    // CS_MASTER_MAKE_OVER.
    EXPECT_EQ(me.ask(CS_MEMBER_CLASS{recruit.player.id, MEMBER_CLASS_MASERT}), BAD_REQUEST);
    EXPECT_EQ(me.ask(CS_SETTING_GUILD_ACCESS{{{ACCESS_GUILD_SHOT_OFF, {6}}}}), BAD_REQUEST);
    EXPECT_EQ(me.ask(CS_SETTING_GUILD_ACCESS{{{ACCESS_SEND_ALL_MESSAGE, {6, 4}}}}), BAD_REQUEST);
    // A refused setting must leave the rights as they were, so the recruit has gained nothing from
    // the request before.
    EXPECT_FALSE(guild.allows(recruit.player, ACCESS_SEND_ALL_MESSAGE));
    EXPECT_EQ(me.ask(CS_GUILD_QUIT{}), HAND_OVER_FIRST);
}

TEST_F(GuildServer, MembersSeeItsPowerAsItIs) {
    elder.player.state<King>().setPower(KING_FIGHT_ARMY, 50'000);
    server.advance(1);
    // Greater and not equal, because the alliance's sum holds more than this one share of the
    // elder's power.
    EXPECT_GT(guild.power(), 50'000);
    EXPECT_EQ(me.last<SC_SELF_GUILD_DATA>().guild_data.fight, guild.power());
}

TEST_F(GuildServer, NobodyEntersUnaskedAndARefusalCostsNothing) {
    me.ask(CS_SETTING_GUILD_OPENRECRUIT{0});
    me.ask(CS_SETTING_GUILD_OPENRECRUIT_LIMIT{10, 0});
    // The limits have just been set above what the stranger has. As his application is refused it
    // is not kept either, so the master finds nothing to accept in the next request.
    EXPECT_EQ(stranger.ask(CS_GUILD_APPLY{guild.id}), BELOW_LIMITS);
    EXPECT_EQ(me.ask(CS_GUILD_APPLY_DISPOSE{DISPOSE_TYPE::ACCEPT, stranger.player.id}), NO_APPLICATION);
    EXPECT_EQ(stranger.ask(CS_GUILD_INVITATION_DISPOSE{DISPOSE_TYPE::ACCEPT, 1, guild.id}), NO_INVITATION);
    // Read before the two attempts to found an alliance: both must be refused before the price is
    // taken.
    const std::int64_t coins = stranger.player.state<King>().amount(MoneyType::Coin);
    EXPECT_EQ(stranger.ask(CS_GUILD_CREATE{"燕云十八骑"}), NAME_TAKEN);
    EXPECT_EQ(stranger.ask(CS_GUILD_CREATE{"燕云"}), BAD_NAME);
    EXPECT_EQ(stranger.player.state<King>().amount(MoneyType::Coin), coins);
}

TEST_F(GuildServer, HigherClassesReplaceAnAbsentMasterSooner) {
    // Both get the same coins, so that class is what separates them when their answers differ
    // after the seven days.
    for (Guest* guest : {&elder, &recruit}) guest->player.state<King>().gain(MoneyType::Coin, 1000);
    EXPECT_EQ(elder.ask(CS_MASTER_REPLACE{}), MASTER_NOT_ABSENT);
    // His absence starts here. While he was still playing, even the elder was refused.
    me.leave();
    server.advance(7 * Calendar::DAY);
    EXPECT_EQ(recruit.ask(CS_MASTER_REPLACE{}), MASTER_NOT_ABSENT);
    EXPECT_EQ(elder.ask(CS_MASTER_REPLACE{}), 0);
    EXPECT_EQ(&guild.master(), &elder.player);
}

TEST_F(GuildServer, ThePlaceOfferedNearTheMasterIsFree) {
    ASSERT_EQ(recruit.ask(CS_GUILD_MOVECITY_POS{}), 0);
    const auto place = recruit.last<SC_GUILD_MOVECITY_POS>();
    // The whole footprint of size 2 has to be free, not just the tile that is named.
    EXPECT_TRUE(world.state<Realm>().isFree(WorldGeometry::getFootprint({place.x, place.y}, 2)));
    EXPECT_LE(std::abs(place.x - my<King>().get(KING_CITY_COORDSX)), 8);
}

TEST_F(GuildServer, HelpIsAskedOfEachAllianceOnceHoweverOftenHeComesAndGoes) {
    recruit.command("city 10");
    City& city = recruit.player.state<City>();
    const int land = city.lands(BUILD_TYPE::Farm).front();
    // The work lasts a day, so it is still running through all the rounds of asking below and each
    // help can be seen as an earlier end.
    city.startWork(land, {.seconds = Calendar::DAY, .help = HELP_TYPE::Levup});
    Guild& next = world.state<Guilds>().found(stranger.player, {.name = "黑山军"});
    // Gives the refusal of the request and whether the helper shortened the work. The end is read
    // before the request and the help, in the order of the declarators, so a cut by either would
    // show.
    const auto askAndBeHelped = [&](Guest& helper) {
        const int end = city.jobAt(land)->end, refusal = recruit.ask(CS_ASK_HELP{HELP_TYPE::Levup, land});
        helper.ask(CS_HELP_ALL{});
        return std::pair(refusal, city.jobAt(land)->end < end);
    };
    EXPECT_EQ(askAndBeHelped(me), std::pair(0, true));
    ASSERT_EQ(recruit.ask(CS_GUILD_QUIT{}), 0);
    next.admit(recruit.player);
    EXPECT_EQ(askAndBeHelped(stranger), std::pair(0, true));
    ASSERT_EQ(recruit.ask(CS_GUILD_QUIT{}), 0);
    guild.admit(recruit.player);
    // Back in the first alliance he cannot ask again, and the master, who helped in the first
    // round, cannot help a second time.
    EXPECT_EQ(askAndBeHelped(me), std::pair(int{HELP_IS_OVER}, false));
    // The new request is refused, but the old one still stands there for those who have not used
    // it, so the elder shortens the work.
    EXPECT_EQ(askAndBeHelped(elder), std::pair(int{HELP_IS_OVER}, true)) << "he had not helped yet";
}

TEST_F(GuildServer, LordsWelcomeAndPromoteANewcomerAndDonate) {
    world.state<Lords>().settle();
    Guild& open = *guildOf(*world.state<Lords>().all().at(8));
    const std::int64_t funds = open.funds();
    ASSERT_EQ(stranger.ask(CS_GUILD_APPLY{open.id}), 0);
    // Two rounds must be enough for the lords to let him in, write to the members, give him the
    // right to do so too, donate and build. The funds were read before, so that the gain shows.
    server.advance(2 * Lords::ROUND);
    EXPECT_FALSE(stranger.heard<SC_UPDATE_GUILD_ALL_MSG>().empty());
    EXPECT_TRUE(open.allows(stranger.player, ACCESS_SEND_ALL_MESSAGE));
    EXPECT_GT(open.funds(), funds);
    EXPECT_FALSE(open.state<Territory>().buildings().empty());

    server.advance(2 * Calendar::DAY);
    const std::vector<int> needy = open.state<GuildSciences>().recommended();
    // An assertion, not an expectation, because the next line takes the first element and an empty
    // list has none.
    ASSERT_EQ(needy.size(), 2u) << "the lords leave him something to give to";
    EXPECT_EQ(stranger.ask(CS_SCIENCE_DONATE{needy[0], GUILD_SCIENCE_DONATE_TYPE::Res}), 0);
}

}  // namespace
}  // namespace corvanth
