// An alliance's buildings: where they may stand, who raises and ruins them, and that nothing in them is lost or
// doubled.
#include <gmock/gmock.h>

#include "config/Texts.h"
#include "server/features/territory/Territory.h"

#include "config/defines/GuildManorDefine.h"
#include "config/rows/GuildManorRows.h"
#include "server/Deeds.h"
#include "server/features/lords/Lords.h"
#include "server/features/territory/Storehouse.h"
#include "server/features/territory/TerritoryTexts.h"
#include "tests/server/features/PlayedAlliance.h"

namespace corvanth {
namespace {

using namespace SceneDefine;
using namespace TERRITORY_TEXT;
using testing::ElementsAre, testing::IsEmpty, testing::SizeIs;

constexpr int FORTRESS = 1001, SECOND_FORTRESS = 1002, FARM = 2001, LUMBER_MILL = 2002, CANNON = 3001, TOWER = 3002,
              STOREHOUSE = 4001;
constexpr int PLACE = 1, DEMOLISH = 2;

struct TerritoryServer : PlayedAlliance {
    using PlayedAlliance::PlayedAlliance;

    const GuildBuildRow& rowOf(int tid) { return content(world).getConfig<GuildBuildRow>(tid); }
    // The nearest to his city.
    TilePos roomFor(int tid) {
        // Tries ever larger squares around his city: reach 0 is the city's own tile, reach 1 the
        // nine tiles around and including it. The search has no limit, so call it only when the
        // building can stand somewhere, for example for a farm once the fortress has given it
        // land.
        for (int reach = 0;; ++reach)
            for (int x = -reach; x <= reach; ++x)
                for (int y = -reach; y <= reach; ++y)
                    if (const TilePos tile{home().x + x, home().y + y}; territory.hasRoom(rowOf(tid), tile))
                        return tile;
    }
    static int order(Guest& guest, int operation, int tid, TilePos tile) {
        return guest.ask(CS_GUILD_BUILD_BUILD{tid, tile.x, tile.y, operation});
    }
    GuildBuilding& place(int tid) {
        EXPECT_EQ(order(me, PLACE, tid, roomFor(tid)), 0);
        return *territory.find(tid);
    }
    // Completes the building at once, without troops or waiting, for tests that begin with a
    // finished one.
    GuildBuilding& raise(int tid) {
        place(tid).finish();
        return *territory.find(tid);
    }

    // A cart is a march to the storehouse, which must therefore stand already. The cargo and the
    // errand, storing or taking out, both travel in extra_param, and the amount is passed on
    // unchecked so that tests can send bad ones.
    int cart(Guest& guest, int errand, int wood) {
        return guest.ask(CS_WORLD_MARCH{
            .id = territory.storehouse()->id(),
            .type = static_cast<int>(MARCH_TYPE::STORED_RES),
            .extra_param = {{static_cast<int>(MoneyType::Wood), wood}, {Warehouse::ERRAND_PARAM, errand}}});
    }
    // Asks for the territory's share alone, so that bonuses from other sources do not blur the
    // result.
    static std::int64_t gatheringBonus(Guest& guest) {
        return guest.player.state<Bonuses>().from(BonusSource::Territory, KING_GATHER_WOOD);
    }

    Territory& territory = guild.state<Territory>();
};

TEST_F(TerritoryServer, BuildingsStandOnlyWhereAndWhenTheyMay) {
    // The tile is good, as the order accepted below proves. The refusals before it are thus about
    // who orders, where else, or which building.
    const TilePos first = roomFor(FORTRESS);
    EXPECT_EQ(order(ally, PLACE, FORTRESS, first), REFUSED::NO_RIGHT);
    EXPECT_EQ(order(me, PLACE, FORTRESS, home()), REALM_TEXT::NO_ROOM);
    EXPECT_EQ(order(me, PLACE, SECOND_FORTRESS, first), NOT_OPEN);  // too few members
    ASSERT_EQ(order(me, PLACE, FORTRESS, first), 0);
    // Nine tiles off is outside the fortress's land but far enough for a foe's fortress, whereas
    // four tiles off is too near. The tests below use both distances.
    const TilePos far = world.state<Wilds>().findRoom({first.x + 9, first.y}, 1, 2).value();
    EXPECT_EQ(order(me, PLACE, FARM, far), NOT_OPEN);  // no land until it is built

    territory.find(FORTRESS)->finish();
    EXPECT_EQ(order(me, PLACE, FORTRESS, far), ALREADY_PLACED);
    // The same order as before the fortress was finished, but with another answer: there is land
    // now, and this tile is not on it.
    EXPECT_EQ(order(me, PLACE, FARM, far), OUTSIDE_TERRITORY);
    EXPECT_EQ(order(foe, PLACE, FORTRESS, world.state<Wilds>().findRoom({first.x + 4, first.y}, 1, 2).value()),
              TOO_NEAR);
    EXPECT_EQ(order(foe, PLACE, FORTRESS, far), 0) << "which the client has marked green";
    place(FARM);
    // The farm already takes the place of the one ore an alliance may have, even though it is only
    // placed and not built.
    EXPECT_EQ(order(me, PLACE, LUMBER_MILL, roomFor(LUMBER_MILL)), Texts::ONE_ORE_AT_A_TIME);
    // The foes do have a fortress, but not on this tile, so the order finds nothing of theirs to
    // pull down.
    EXPECT_EQ(order(foe, DEMOLISH, FORTRESS, first), REALM_TEXT::TARGET_GONE);
    EXPECT_EQ(order(ally, DEMOLISH, FORTRESS, first), REFUSED::NO_RIGHT);
}

TEST_F(TerritoryServer, LandThatTwoReachBelongsToTheFirst) {
    const TilePos first = raise(FORTRESS).tile;
    // One second between the two fortresses makes it clear which of them was first.
    server.advance(1);
    Territory& theirs = foes.state<Territory>();
    ASSERT_EQ(order(foe, PLACE, FORTRESS, world.state<Wilds>().findRoom({first.x + 9, first.y}, 1, 2).value()), 0);
    theirs.find(FORTRESS)->finish();
    std::optional<TilePos> shared, own;
    // Looks through the tiles for free ones on the foes' land. If ours covers the tile as well it
    // is kept as shared, otherwise as theirs alone; the last tile of each sort wins.
    Footprint{{first.x, first.y - 6}, 16}.forEachTile([&](TilePos tile) {
        if (!world.state<Realm>().isFree({tile, 1}) || !theirs.covers(tile)) return;
        (territory.covers(tile) ? shared : own) = tile;
    });
    ASSERT_TRUE(shared && own);
    EXPECT_EQ(order(foe, PLACE, TOWER, *shared), FOREIGN_LAND);
    EXPECT_EQ(order(foe, PLACE, TOWER, *own), 0);
    // The tile that was refused to the foes has to be open to us, so it was refused for its owner
    // and not for lack of room.
    EXPECT_EQ(order(me, PLACE, TOWER, *shared), 0);
}

TEST_F(TerritoryServer, MoreHandsBuildFasterAndWhatIsBuiltStaysWhenTheyLeave) {
    const GuildBuilding& fortress = place(FORTRESS);
    EXPECT_EQ(send(foe, MARCH_TYPE::GUILD_BUILD, fortress.id(), 100), REALM_TEXT::ALLIES_ONLY);
    ASSERT_EQ(send(me, MARCH_TYPE::GUILD_BUILD, fortress.id(), 1000), 0);
    await(me);
    // The time at which he would finish by himself, against which both later times are measured.
    const int alone = marchOf(me).end;
    ASSERT_EQ(send(ally, MARCH_TYPE::GUILD_BUILD, fortress.id(), 1000), 0);
    await(ally);
    EXPECT_LT(marchOf(me).end, alone);
    server.advance(100);
    ally.ask(CS_WORLD_MARCH_RETREAT{marchOf(ally).id});
    // The ally worked along for 100 seconds before he left. What he did in that time still counts,
    // so the end stays earlier than it would have been alone.
    EXPECT_LT(marchOf(me).end, alone);
    EXPECT_EQ(gatheringBonus(me), 0);

    await(me);
    EXPECT_TRUE(fortress.isBuilt());
    // The builder does not go home when the work is done but stays on as a defender.
    EXPECT_EQ(marchOf(me).state, MARCH_STATE::DEFEND);
    EXPECT_GT(gatheringBonus(me), 0);
}

TEST_F(TerritoryServer, AScoutNamesItsLordAndNotTheBuilding) {
    const GuildBuilding& fortress = raise(FORTRESS);
    // Sends a scout, waits for it and opens the first report of the latest update, since the name
    // is sent only with the opened letter.
    const auto lordSeen = [&] {
        foe.ask(CS_WORLD_MARCH{.id = fortress.id(), .type = static_cast<int>(MARCH_TYPE::SPY)});
        await(foe);
        const int mail = foe.last<SC_UPDATE_REPORT_BATTLE>().report_list.at(0).id;
        foe.ask(CS_REQUEST_MAIL{EmailDefine::REPORT_BATTLE, mail, EmailDefine::OWN_MAIL});
        return foe.last<SC_SPY_REPORT>().name;
    };
    // Nobody is inside yet, so the report names the alliance's founder; once the ally's troop has
    // arrived, it names him.
    EXPECT_EQ(lordSeen(), player.name);
    send(ally, MARCH_TYPE::GUILD_BUILD, fortress.id(), 200);
    await(ally);
    EXPECT_EQ(lordSeen(), ally.player.name);
}

TEST_F(TerritoryServer, ATowersGuardsShootAlong) {
    const GuildBuilding& fortress = raise(FORTRESS);
    const GuildBuilding& tower = raise(TOWER);
    // Measured with the tower empty, at a tile that it can reach.
    const int alone = territory.towerAttackAt(fortress.tile);
    ASSERT_EQ(send(ally, MARCH_TYPE::GUILD_BUILD, tower.id(), 200), 0);
    EXPECT_EQ(territory.towerAttackAt(fortress.tile), alone) << "they are on their way";
    await(ally);
    EXPECT_GT(territory.towerAttackAt(fortress.tile), alone);
}

TEST_F(TerritoryServer, EverybodySeesHowManyHoldACannon) {
    raise(FORTRESS);
    const int cannon = raise(CANNON).id();
    ASSERT_EQ(send(ally, MARCH_TYPE::GUILD_BUILD, cannon, 300), 0);
    await(ally);
    // The question comes from a foe, because the number is not meant for the alliance alone.
    foe.ask(CS_GET_GRID_INFO_BY_ID{cannon});
    const auto& values = foe.last<SC_GET_GUILD_BUILD_INFO>().info_list;
    EXPECT_TRUE(std::ranges::any_of(values, [](const pt_attr& entry) {
        return entry.type == BUILD_INFO_TYPE::CANNON_TROOPS && entry.value == 300;
    }));
}

TEST_F(TerritoryServer, AGatheringBoostHelpsThoseWhoAreAtTheOre) {
    raise(FORTRESS);
    ASSERT_EQ(send(me, MARCH_TYPE::GUILD_BUILD, raise(LUMBER_MILL).id(), 1000), 0);
    await(me);
    // Both times are read before the boost, and the clock stands still until the check. If 400
    // seconds were left, fewer than 300 may remain afterwards.
    const int begin = world.clock.seconds(), end = marchOf(me).end;
    // Set while the troop is already gathering, so its march has to be reckoned anew instead of
    // keeping the end it was given on arrival.
    my<Bonuses>().set(BonusSource::Buffs, {{KING_GATHER_WOOD, Bonuses::WHOLE}});
    EXPECT_LT(marchOf(me).end - begin, (end - begin) * 3 / 4);
}

TEST_F(TerritoryServer, AnOreGivesExactlyWhatItHoldsAndThenMakesWay) {
    raise(FORTRESS);
    const GuildBuilding& mill = raise(LUMBER_MILL);
    // For a finished ore this value is what it still holds, read before anybody has gathered.
    const std::int64_t held = mill.describeEntry().build_value;
    std::int64_t gathered = 0;
    world.listen([&](const Deed::Gathered& deed) { gathered += deed.amount; });
    // Gives both of them the men, the march size and the load to empty the mill in a single trip.
    for (Guest* guest : {&me, &ally}) {
        guest->player.state<Army>().gain({{SHIELDMEN, 140'000}});
        guest->player.state<Bonuses>().set(BonusSource::Events,
                                           {{KING_FIGHT_ARMY_NUM, 140'000}, {KING_ARMY_LOAD, 10 * Bonuses::WHOLE}});
    }

    ASSERT_EQ(send(me, MARCH_TYPE::GUILD_BUILD, mill.id(), 140'000), 0);
    ASSERT_EQ(send(ally, MARCH_TYPE::GUILD_BUILD, mill.id(), 100), 0);  // he is laden early
    awaitAllHome();
    // Rounding may cost one unit at the most. The next check allows no error upwards, since the
    // mill must not give more than it held.
    EXPECT_NEAR(gathered, held, 1);
    EXPECT_LE(gathered, held);
    EXPECT_EQ(atHome(me), GARRISON + 140'000);
    EXPECT_EQ(territory.find(LUMBER_MILL), nullptr);
    // The empty mill is gone, so the alliance may place its next ore.
    EXPECT_EQ(order(me, PLACE, FARM, roomFor(FARM)), 0);
}

TEST_F(TerritoryServer, CartsKeepToTheLimitAndCarryNoMoreThanIsThere) {
    raise(FORTRESS);
    raise(STOREHOUSE);
    // Two more marches at a time, so that a refused cart is refused for the limit and not for want
    // of a free march.
    my<King>().add(KING_MARCH_QUEUE, 2);
    my<King>().gain(MoneyType::Wood, 10'000'000);
    const std::int64_t wood = owned(me, MoneyType::Wood);
    const int limit = content(world).getConfig<GuildWarehouseRow>(10).day_limit;

    EXPECT_EQ(cart(me, Warehouse::STORE, -5), REFUSED::BAD_REQUEST);
    EXPECT_EQ(cart(me, Warehouse::TAKE_OUT, 1), Texts::STOREHOUSE_IS_EMPTY);
    EXPECT_EQ(cart(foe, Warehouse::STORE, 1), REALM_TEXT::ALLIES_ONLY);
    ASSERT_EQ(cart(me, Warehouse::STORE, limit), 0);
    // The limit is charged when a cart leaves. If it were charged on arrival, several carts on the
    // road could exceed it together.
    EXPECT_EQ(cart(me, Warehouse::STORE, 1), DAY_LIMIT);  // while the first still rolls
    awaitAllHome();
    EXPECT_EQ(owned(me, MoneyType::Wood), wood - limit);

    ASSERT_EQ(cart(me, Warehouse::TAKE_OUT, limit), 0);
    // Both carts ask for all that is stored, and both may set out. Together they must bring back
    // the limit once and not twice, which the sum below shows.
    ASSERT_EQ(cart(me, Warehouse::TAKE_OUT, limit), 0);
    awaitAllHome();
    EXPECT_EQ(owned(me, MoneyType::Wood), wood);
    // Taking the wood out again does not give back the day's allowance; only midnight does.
    EXPECT_EQ(cart(me, Warehouse::STORE, 1), DAY_LIMIT);
    passMidnight();
    EXPECT_EQ(cart(me, Warehouse::STORE, 1), 0);
}

TEST_F(TerritoryServer, WhatIsStoredOrOnItsWayComesBackHoweverTheStorehouseIsLost) {
    // The storehouse is lost by itself, then along with the fortress whose land it stands on, and
    // last he loses it by being expelled. The expulsion has to come last, since he cannot store
    // anything afterwards.
    const std::function<void()> losses[] = {[this] { order(me, DEMOLISH, STOREHOUSE, territory.storehouse()->tile); },
                                            [this] { order(me, DEMOLISH, FORTRESS, territory.find(FORTRESS)->tile); },
                                            [this] { me.ask(CS_MEMBER_DELETE{ally.player.id}); }};
    const std::int64_t wood = owned(ally, MoneyType::Wood);
    for (const auto& lose : losses) {
        // Replaces what the previous loss took away. The fortress goes first because the
        // storehouse needs its land.
        for (const int tid : {FORTRESS, STOREHOUSE})
            if (!territory.find(tid)) raise(tid);
        ASSERT_EQ(cart(ally, Warehouse::STORE, 300), 0);
        awaitAllHome();
        ASSERT_EQ(cart(ally, Warehouse::STORE, 200), 0);
        // After one second the 200 are still on the road while the 300 are in store, so 500 are
        // missing at home when the storehouse is lost.
        server.advance(1);
        ASSERT_EQ(owned(ally, MoneyType::Wood), wood - 500);

        lose();
        awaitAllHome();
        EXPECT_EQ(owned(ally, MoneyType::Wood), wood);
    }
}

TEST_F(TerritoryServer, ARallyTakesAFortressAndItsLeaderAloneWearsItDown) {
    Guest helper(world, "帮凶");
    arm(helper);
    foes.admit(helper.player);
    const int fortress = raise(FORTRESS).id();
    raise(FARM);
    ASSERT_EQ(send(ally, MARCH_TYPE::GUILD_BUILD, fortress, 200), 0);
    EXPECT_EQ(send(me, MARCH_TYPE::TEAM_CREATE, fortress, 100, Id64{1}), REALM_TEXT::FRIENDS_THERE);
    ASSERT_EQ(send(foe, MARCH_TYPE::TEAM_CREATE, fortress, 1000, Id64{1}), 0);
    // A joiner names the leader's march and not a target of his own.
    ASSERT_EQ(send(helper, MARCH_TYPE::TEAM_JOIN, 0, 1000, marchOf(foe).id), 0);

    // It takes two waits to get to the battle: the rally first gathers and then marches.
    await(foe);
    await(foe);
    ASSERT_EQ(battles.size(), 1u);
    EXPECT_EQ(battles[0].attackers.parties.size(), 2u);
    // The leader stays to wear the fortress down, while his helper and the beaten defender turn
    // back.
    EXPECT_EQ(marchOf(foe).state, MARCH_STATE::DESTROY_CASTLE);
    EXPECT_TRUE(marchOf(helper).isGoingHome());
    EXPECT_TRUE(marchOf(ally).isGoingHome());
    EXPECT_EQ(mails(ally, MAIL::GUILD_BUILD_ATTACKED).size(), 1u);
    const auto& reports = foe.player.state<Mailbox>().letters(EmailDefine::REPORT_BATTLE);
    EXPECT_EQ(reports.begin()->second.asBattleRow().target_name, guild.tag()) << "whose fortress it was";
    EXPECT_EQ(order(me, DEMOLISH, FORTRESS, territory.find(FORTRESS)->tile), HELD_BY_FOES);
    EXPECT_EQ(helper.ask(CS_GUILD_QUIT{}), 0) << "the rally is over";

    awaitAllHome();
    // The farm had not been attacked, but it falls with the fortress that gave it land, and so
    // does the gathering bonus.
    EXPECT_TRUE(territory.buildings().empty());
    EXPECT_EQ(gatheringBonus(me), 0);
    EXPECT_EQ(mails(ally, MAIL::GUILD_BUILD_DESTROYED).size(), 1u);
    // Every man of the leader has to be accounted for: at home, in hospital or dead.
    EXPECT_EQ(atHome(foe) + inHospital(foe) + battles[0].attackers.parties[0].sum(&Squad::dead), GARRISON);
}

TEST_F(TerritoryServer, ARallyWinsBackItsOwnFortressAndRepairsIt) {
    const GuildBuilding& fortress = raise(FORTRESS);
    // Nobody guards the fortress, so one small troop can take it without a rally.
    ASSERT_EQ(send(foe, MARCH_TYPE::MARCH_TYPE_CASTLE, fortress.id(), 100), 0);
    await(foe);
    EXPECT_EQ(send(ally, MARCH_TYPE::GUILD_BUILD, fortress.id(), 100), HELD_BY_FOES);
    // Started beforehand, so that the check for the shield below shows that the attack has ended
    // it.
    me.player.state<Buffs>().start(1001);
    ASSERT_EQ(send(me, MARCH_TYPE::TEAM_CREATE, fortress.id(), 1000, Id64{1}), 0);
    EXPECT_FALSE(isShielded(me.player)) << "he goes against those who hold it";
    ASSERT_EQ(send(ally, MARCH_TYPE::TEAM_JOIN, 0, 1000, marchOf(me).id), 0);

    // Two waits lead to the victory, as in the other rally, and a third one to the end of the
    // repair.
    await(me);
    await(me);
    EXPECT_FALSE(fortress.isHeldByFoes());
    EXPECT_EQ(marchOf(me).state, MARCH_STATE::REPAIR_CASTLE);
    await(me);
    EXPECT_EQ(fortress.describeEntry().build_value, rowOf(FORTRESS).total_value);
}

TEST_F(TerritoryServer, WhoseTroopComesHomeHearsWhyUnlessItIsHisOwnDoing) {
    // He sends two troops at once later on, so he needs a second march.
    foe.player.state<King>().add(KING_MARCH_QUEUE, 1);
    const auto toasts = [](const Guest& guest) {
        std::vector<int> texts;
        for (const SC_SYS_ERROR& toast : guest.heard<SC_SYS_ERROR>()) texts.push_back(toast.lan_id);
        return texts;
    };
    const GuildBuilding& mine = raise(FORTRESS);
    for (Guest* guest : {&me, &ally}) ASSERT_EQ(send(*guest, MARCH_TYPE::GUILD_BUILD, mine.id(), 100), 0);
    await(ally);
    // Both troops lose their target, but he gave the order himself, so the ally alone is told why.
    ASSERT_EQ(order(me, DEMOLISH, FORTRESS, mine.tile), 0);
    EXPECT_THAT(toasts(me), IsEmpty());
    EXPECT_THAT(toasts(ally), ElementsAre(REALM_TEXT::TARGET_GONE));

    const int lost = raise(FORTRESS).id();
    // The first troop takes the fortress, and the second arrives to find its own lord's men there
    // and turns back with a message.
    for (int troop = 0; troop < 2; ++troop) ASSERT_EQ(send(foe, MARCH_TYPE::MARCH_TYPE_CASTLE, lost, 100), 0);
    await(foe);
    EXPECT_THAT(toasts(foe), ElementsAre(REALM_TEXT::FRIENDS_THERE)) << "he has one there already";
    awaitAllHome();
    EXPECT_TRUE(territory.buildings().empty());
    EXPECT_THAT(toasts(foe), SizeIs(1)) << "he has worn it down himself";
}

// Passes true on to the base so that the world has computer lords as well, which the other tests
// do without.
struct TerritoryWithLords : TerritoryServer {
    TerritoryWithLords() : TerritoryServer(true) {}
};

TEST_F(TerritoryWithLords, EnoughLordsAreFreeForEveryFortress) {
    constexpr int MEMBERS = 1;
    const auto isFree = [](Player* lord) { return !guildOf(*lord); };
    // The player himself and every lord without an alliance: the most members he could ever
    // gather. With nine free lords a building that asks for ten is within reach, and one that asks
    // for eleven fails the test.
    const auto most = 1 + std::ranges::count_if(world.state<Lords>().all(), isFree);
    for (const GuildBuildRow& row : content(world).getConfig<GuildBuildRow>())
        for (const GuildBuildCondition& condition : row.pre_building)
            if (condition.type == MEMBERS) EXPECT_LE(condition.value, most) << row.key;
}

TEST_F(TerritoryWithLords, TheLordsOfHisAllianceBuildWhatHePlaces) {
    // Only lords without an alliance are taken in, so those of other alliances stay where they
    // are.
    for (Player* lord : world.state<Lords>().all())
        if (!guildOf(*lord)) guild.admit(*lord);
    const GuildBuilding& fortress = place(FORTRESS);
    // Gives the lords at most 48 rounds and stops as soon as the fortress is built, so a failure
    // ends the test instead of hanging it.
    for (int round = 0; round < 48 && !fortress.isBuilt(); ++round) {
        me.ask(CS_GUILD_BUILD_GET{fortress.id()});  // they rest while nobody plays
        server.advance(Lords::ROUND);
        EXPECT_LE(fortress.visitors().size(), 3u) << "they leave room for the players";
    }
    EXPECT_TRUE(fortress.isBuilt());
}

}  // namespace
}  // namespace corvanth
