/*
 * Plays rallies from the call to the return of the troops. A head opens one against a target,
 * allies march to his city and wait there, and when the gathering is over all go on as one march.
 * The fixture puts two players in one alliance and summons an elite monster as their target. The
 * tests then follow the normal course, the ways a rally may end early, an ally who is late, the
 * news in the guild and the rules about whom one may rally against.
 */
#include "config/Texts.h"
#include "config/defines/EmailDefine.h"
#include "server/features/guild/GuildNews.h"
#include "server/features/guild/Guilds.h"
#include "tests/server/features/PlayedRealm.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// The energy is what one ally pays when he joins against the elite; it must come back if the rally
// is given up.
constexpr int SUMMONS = 143901, ELITE_ENERGY = 20;

struct RallyServer : PlayedRealm {
    // Both players only get the same allegiance here; tests that need a real guild found one
    // themselves.
    RallyServer() {
        arm(ally);
        setAlliance(player, 1);
        setAlliance(ally.player, 1);
        look(me);
        const TilePos tile = world.state<Wilds>().findRoom({home().x, home().y - 10}, 2, 2).value();
        me.command("item 143901 1");
        // He owns a single summons. The refusal on top of his own city must not use it up, or the
        // second request would fail.
        EXPECT_EQ(me.ask(CS_BUILD_MONSTER{SUMMONS, home().x, home().y}), REALM_TEXT::NO_ROOM);
        EXPECT_EQ(me.ask(CS_BUILD_MONSTER{SUMMONS, tile.x, tile.y}), 0);
        // An object on the map goes by the index of its tile, so this serves as the target's id
        // from now on.
        elite = WorldGeometry::getTileIndexByPos(tile);
    }

    // The march of the head gives the rally its id, which allies pass on when they join.
    Id64 launch(int soldiers) {
        EXPECT_EQ(send(me, MARCH_TYPE::TEAM_CREATE, elite, soldiers, Id64{1}), 0);
        return marchOf(me).id;
    }
    // An ally marches to the city of the head and not to the target; value says which rally he
    // means.
    int join(Guest& guest, Id64 rally, int soldiers) {
        return send(guest, MARCH_TYPE::TEAM_JOIN, cityOf(player).id(), soldiers, rally);
    }
    // Asks again each time, because the answer holds the health of that moment.
    int health() {
        me.ask(CS_GET_GRID_INFO_BY_ID{elite});
        return me.last<SC_MAP_GRID_SUMMON_INFO>().cur_hp;
    }

    Guest ally{world, "盟友"};
    int elite = 0;
};

TEST_F(RallyServer, AlliesGatherMarchAsOneAndShareTheAward) {
    Guest stranger(world, "路人");
    arm(stranger);
    EXPECT_EQ(my<Bag>().count(SUMMONS), 0);
    // One player alone cannot march on the elite, not even as its summoner; it takes a rally.
    EXPECT_EQ(send(me, MARCH_TYPE::MONSTER, elite, 100), REALM_TEXT::TARGET_GONE);
    // The last number chooses the gathering: 5 is refused, while 1 is accepted and gives the 300
    // seconds checked below.
    EXPECT_EQ(send(me, MARCH_TYPE::TEAM_CREATE, elite, 100, Id64{5}), REFUSED::BAD_REQUEST);
    EXPECT_EQ(send(stranger, MARCH_TYPE::TEAM_CREATE, elite, 100, Id64{1}), Texts::JOIN_A_GUILD_FIRST);
    const Id64 rally = launch(1000);
    EXPECT_EQ(marchOf(me).end - marchOf(me).start, 300);
    EXPECT_EQ(join(stranger, rally, 100), REALM_TEXT::ALLIES_ONLY);
    stranger.ask(CS_GET_TEAM_MARCH_INFO{2, rally, 0});
    EXPECT_EQ(stranger.last<SC_GUILD_TEAM_RESULT>().res, 1);
    ASSERT_EQ(join(ally, rally, 1500), 0);
    // One troop for each ally: a second is refused, even with a single soldier.
    EXPECT_EQ(join(ally, rally, 1), REALM_TEXT::ALREADY_SENT);

    // The head quickens the march of an ally to him, and the ally must hear of the new end.
    EXPECT_EQ(me.ask(CS_WORLD_MARCH_QUICKEN{marchOf(ally).id, goodsOf(QUARTER_FASTER), BUY_MISSING_ITEM}), 0);
    EXPECT_EQ(ally.last<SC_TEAM_QUICKEN_CHANGE>().end_time, marchOf(ally).end);
    // Once arrived he waits for the others. Asked with the id of his own march, the server still
    // answers with that of the rally.
    await(ally);
    ally.ask(CS_GET_TEAM_MARCH_INFO{2, marchOf(ally).id, 0});
    const auto info = ally.last<SC_GET_TEAM_MARCH_INFO>();
    EXPECT_EQ(info.march_id, rally);
    EXPECT_EQ(info.marchList.at(1).state, MARCH_STATE::WAIT_TEAM);

    // The gathering is over. The client is shown one march with two troops in it, under a new
    // type.
    await(me);
    const pt_march_info shown = me.last<SC_UPDATE_WORLD_MARCH_INFO>().map_march_info_list.at(0);
    EXPECT_EQ(std::tuple(+shown.march_type, +shown.state, shown.troops_list.size()),
              std::tuple(int{MARCH_TYPE::TEAM_WAR}, int{MARCH_STATE::START}, 2u));
    // Looks at the last removal but one, which must name the rally.
    EXPECT_EQ(me.heard<SC_REMOVE_WORLD_MARCH_INFO>().rbegin()[1].ids.at(0), rally) << "so that it is drawn";
    // Now the ally quickens the march they share, so the end of both must move together.
    EXPECT_EQ(ally.ask(CS_WORLD_MARCH_QUICKEN{rally, goodsOf(QUARTER_FASTER), BUY_MISSING_ITEM}), 0);
    EXPECT_EQ(marchOf(ally).end, marchOf(me).end);

    awaitAllHome();
    ASSERT_TRUE(battles.at(0).attackersWon);
    EXPECT_FALSE(battles[0].attackers.parties.at(1).award.empty());
    EXPECT_FALSE(realm.find(elite));
    // Nobody is lost for good against an elite: those not at home lie in the hospital, and
    // together they are the 2000 again.
    for (Guest* guest : {&me, &ally}) EXPECT_EQ(atHome(*guest) + inHospital(*guest), GARRISON);
}

TEST_F(RallyServer, AnEliteKeepsItsWoundsAndLeavesWhenItsTimeIsOver) {
    const int whole = health();
    // So few soldiers wound the elite but do not kill it. Its health must fall by exactly the dead
    // of the battle and stay there after the troops have left.
    launch(600);
    awaitAllHome();
    EXPECT_EQ(health(), whole - battles.at(0).defenders.sum(&Squad::dead));
    EXPECT_LT(health(), whole);
    server.advance(2 * Calendar::HOUR);
    EXPECT_FALSE(realm.find(elite));
}

// Runs six endings through the same checks: the ally is told the right reason, his energy returns,
// no battle is fought and all soldiers come home.
TEST_F(RallyServer, HoweverARallyEndsEarlyEverybodyGetsHisSoldiersAndEnergyBack) {
    // On the road the usual order for recalling is refused; a rally takes the dissolving order.
    const auto dissolveOnTheRoad = [&](Id64 rally) {
        await(me);
        server.advance(5);
        EXPECT_EQ(me.ask(CS_WORLD_MARCH_RECALL{rally, goodsOf(RECALL_ORDER), BUY_MISSING_ITEM}), REFUSED::BAD_REQUEST);
        EXPECT_EQ(me.ask(CS_WORLD_MARCH_RECALL{rally, goodsOf(DISSOLVING_ORDER), BUY_MISSING_ITEM}), 0);
    };
    // Only the head may end the rally. He can also send one ally back first while he himself goes
    // on waiting.
    const auto sendBackFirst = [&](Id64 rally) {
        EXPECT_EQ(ally.ask(CS_TEAM_MARCH_REMOVE{rally}), REFUSED::NO_RIGHT);
        me.ask(CS_TEAM_MARCH_REPATRIATE{marchOf(ally).id});
        EXPECT_TRUE(marchOf(ally).isGoingHome() && marchOf(me).isWaiting());
        me.ask(CS_TEAM_MARCH_REMOVE{rally});
    };
    // Each ending has an action and the text the ally must read; where none is given it is
    // RALLY_OVER. The order matters: the last one removes the elite, after which no further rally
    // against it could be launched.
    const struct {
        std::function<void(Id64)> end;
        int told = REALM_TEXT::RALLY_OVER;
    } endings[] = {{[&](Id64 rally) { me.ask(CS_TEAM_MARCH_REMOVE{rally}); }},
                   {sendBackFirst, REALM_TEXT::SENT_BACK},
                   {dissolveOnTheRoad},
                   {[&](Id64) { moveCityNear(player, home(), 3); }},
                   {[&](Id64) { setAlliance(player, 0); }},
                   {[&](Id64) { realm.remove(*realm.find(elite)); }, REALM_TEXT::TARGET_GONE}};
    for (const auto& [end, told] : endings) {
        SCOPED_TRACE(told);
        // One of the endings takes the player out of the alliance, so each round begins by putting
        // him back.
        setAlliance(player, 1);
        const std::int64_t before = energy(ally);
        const Id64 rally = launch(100);
        ASSERT_EQ(join(ally, rally, 200), 0);
        EXPECT_EQ(energy(ally), before - ELITE_ENERGY);
        // The ally has reached the city before the ending begins, so he is sent home from there or
        // from the road.
        await(ally);
        end(rally);
        EXPECT_EQ(ally.last<SC_SYS_ERROR>().lan_id, told);
        EXPECT_GE(energy(ally), before);
        awaitAllHome();
        EXPECT_TRUE(battles.empty());
        // Both garrisons whole make 2 * 2000 = 4000; the 100 and the 200 sent out must be among
        // them.
        EXPECT_EQ(atHome(me) + atHome(ally), 2 * GARRISON);
    }
}

TEST_F(RallyServer, WhoIsLateTurnsBackAndTheTargetSeesTheRallyGatherAndCome) {
    Guest foe(world, "敌人");
    foe.command("city 17");
    ASSERT_EQ(send(me, MARCH_TYPE::TEAM_CREATE, cityOf(foe.player).id(), 100, Id64{1}), 0);
    const Id64 rally = marchOf(me).id;
    EXPECT_EQ(foe.last<SC_MILITARY_INFO_UPDATE>().military.march_type, MARCH_TYPE::TEAM_CREATE);
    // The gathering lasts 300 seconds, so the ally sets out with one second left. The join is
    // still accepted, but he cannot arrive in time.
    server.advance(299);
    ASSERT_EQ(join(ally, rally, 200), 0);
    await(me);
    EXPECT_EQ(marchOf(ally).state, MARCH_STATE::RECALL);
    EXPECT_EQ(ally.last<SC_SYS_ERROR>().lan_id, REALM_TEXT::RALLY_OVER);
    // The target is told of 100 soldiers, those of the head alone; the 200 of the late ally do not
    // count.
    const pt_military_info coming = foe.last<SC_MILITARY_INFO_UPDATE>().military;
    EXPECT_EQ(std::tuple(+coming.march_type, +coming.soldier_num), std::tuple(int{MARCH_TYPE::TEAM_WAR}, 100));
    EXPECT_EQ(join(ally, rally, 200), REALM_TEXT::RALLY_OVER);
}

TEST_F(RallyServer, TheAllianceReadsOfItAndKeepsItsMembersUntilItIsOver) {
    Guest foe(world, "敌人");
    foe.command("city 9");
    // A real guild is needed here, for setAlliance founds none and the news is kept by the guild.
    Guild& guild = world.state<Guilds>().found(ally.player, {.name = "义军", .title = "义", .mostMembers = 10});
    guild.admit(player);
    send(me, MARCH_TYPE::TEAM_CREATE, cityOf(foe.player).id(), 100, Id64{1});
    // He counts as being in a rally until the troops are back home, not just until the battle.
    EXPECT_TRUE(world.state<Guilds>().isInRally(player));
    awaitAllHome();
    EXPECT_FALSE(world.state<Guilds>().isInRally(player));

    guild.state<GuildNews>().tellNews(player);
    std::map<int, std::vector<pt_language_params>> news;
    // Keeps one entry for each type; a later one of the same type replaces the earlier. The
    // parameters are then read by their place in the list.
    for (const auto& entry : me.last<SC_GUILD_DYNAMIC>().dynamic_list) news[entry.type] = entry.params;
    EXPECT_EQ(news.at(GuildDefine::NEWS_TYPE::RALLY).at(4).param, "敌人");
    EXPECT_EQ(news.at(GuildDefine::NEWS_TYPE::BATTLE).at(5).param, std::to_string(EmailDefine::CITY));
}

// The same request is made twice, and between them only an attack by the lord of the small city
// has happened.
TEST_F(RallyServer, ASmallCityIsRalliedAgainstOnlyWhenItsLordIsWanted) {
    Guest foe(world, "敌人");
    foe.command("city 8");
    // He needs soldiers of his own, or he could not send the attack that makes him wanted.
    foe.player.state<Army>().gain({{SHIELDMEN, 100}});
    world.state<Guilds>().found(player, {.name = "义军", .title = "义", .mostMembers = 10});
    const auto rally = [&] { return send(me, MARCH_TYPE::TEAM_CREATE, cityOf(foe.player).id(), 100, Id64{1}); };
    EXPECT_EQ(rally(), REALM_TEXT::TOO_SMALL_FOR_RALLY);
    ASSERT_EQ(send(foe, MARCH_TYPE::CITY, cityOf(player).id(), 100), 0);
    // The attack must have arrived before the second try.
    await(foe);
    EXPECT_EQ(rally(), 0);
}

}  // namespace
}  // namespace corvanth
