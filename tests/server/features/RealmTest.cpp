/*
 * Checks the map as players meet it: what stands on it, who hears of changes, how it grows again,
 * how searching leads about and how a city moves. Requests go in through guests, and the results
 * are read from their last messages as well as from the realm itself. A player hears of an area
 * only after he has looked at it, so most tests that read map messages look first. The last two
 * tests use a world with lords, the others one without.
 */
#include <set>

#include "config/rules/WorldTerrain.h"
#include "protocol/ItemProtocol.h"
#include "server/features/lords/Lords.h"
#include "server/features/wall/Wall.h"
#include "tests/server/features/PlayedRealm.h"

namespace corvanth {
namespace {

using namespace SceneDefine;
using namespace WorldGeometry;

struct RealmServer : PlayedRealm {
    // Searches from twelve tiles beside the city as it stands now, so after a move the answer is
    // another one. It throws when there is no room.
    TilePos freeTile() { return world.state<Wilds>().findRoom({home().x - 12, home().y}, 2, PlayerCity::SIZE).value(); }
};

TEST_F(RealmServer, AnAreaHasHisCityAndAllKindsOfObjectsOnOpenLandApartFromEachOther) {
    look(me);
    const auto area = me.last<SC_WORLD_MAP_INFO>();
    ASSERT_EQ(area.map_player_main_list.size(), 1u);
    EXPECT_EQ(area.map_player_main_list[0].id, my<King>().get(KING_WORLD_OBJID));
    EXPECT_EQ(area.map_player_main_list[0].level, 10);
    EXPECT_GT(area.map_resources_list.size(), 50u);
    EXPECT_GT(area.map_monster_list.size(), 40u);
    EXPECT_GT(area.map_strong_hold_list.size(), 5u);

    // The terrain is read afresh from the content, so the test does not rely on what the realm
    // thinks of its land.
    const WorldTerrain terrain(*configFolder(Content::folder()).read(WorldTerrain::FILE));
    std::set<int> covered;
    for (const MapObject* object : realm.objectsIn(Area::around(home(), Realm::SIGHT))) {
        EXPECT_TRUE(terrain.isOpenLand(object->footprint()));
        // An insertion that fails means that two objects share a tile. At the end the set holds
        // each covered tile once.
        object->footprint().forEachTile(
            [&](TilePos tile) { EXPECT_TRUE(covered.insert(getTileIndexByPos(tile)).second); });
    }

    // Looking elsewhere must take away all the objects of the first area.
    me.ask(CS_GET_WORLD_MAP_INFO_BY_POS{190, 190});
    // Objects other than the city cover one tile each. With 200 covered tiles there would be 197
    // ids, since the city's four tiles have one id.
    EXPECT_EQ(me.last<SC_REMOVE_WORLD_MAP_INFO>().ids.size(), covered.size() - 3);  // the city has four tiles
    EXPECT_EQ(me.last<SC_WORLD_MAP_INFO>().map_imperial_build_list.at(0).tid, 1005);
    for (const auto& field : me.last<SC_WORLD_MAP_INFO>().map_resources_list) EXPECT_GE(field.level, RICHEST_LAND);
    // A place far outside the map must still be answered without a refusal.
    EXPECT_EQ(me.ask(CS_GET_WORLD_MAP_INFO_BY_POS{-5, 2'000'000'000}), 0);
}

TEST_F(RealmServer, OnlyThoseWhoLookThereHearOfAChange) {
    Guest far(world, "远方"), gone(world, "归人");
    look(me);
    // One guest looks at another place; the other has looked at this one and left the map again.
    // Neither may hear of the field or of the march.
    far.ask(CS_GET_WORLD_MAP_INFO_BY_POS{50, 50});
    look(gone);
    gone.ask(CS_PLAYER_LEAVE_WORLD_MAP{});
    const int field = plant(Search_Type::FOOD, 1);
    EXPECT_EQ(me.last<SC_UPDATE_MAP_RESOURCES_INFO>().map_resources_info.id, field);
    send(me, MARCH_TYPE::COLLECT, field, 10);
    for (const Guest* guest : {&far, &gone}) {
        EXPECT_TRUE(guest->heard<SC_UPDATE_MAP_RESOURCES_INFO>().empty());
        EXPECT_TRUE(guest->heard<SC_UPDATE_WORLD_MARCH_INFO>().empty());
    }
    // On looking again he gets the march that set out while he was away.
    look(gone);
    EXPECT_EQ(gone.last<SC_UPDATE_WORLD_MARCH_INFO>().map_march_info_list.at(0).target_obj_id, field);
}

TEST_F(RealmServer, WhatIsTakenGrowsAgainAndMonstersGrowWithTheWorld) {
    look(me);
    const Area near = Area::around(home(), Realm::SIGHT);
    const std::size_t before = realm.objectsIn(near).size();
    // Clears everything but the cities, so whatever is counted later has grown anew.
    for (MapObject* object : realm.objectsIn(near))
        if (!object->site().isCity()) realm.remove(*object);
    server.advance(Wilds::REGROW_SECONDS);
    // More than three quarters must be back after the time for regrowing: of 200 objects, more
    // than 150.
    EXPECT_GT(realm.objectsIn(near).size(), before * 3 / 4);

    // Monsters of level 7 are not to be found at the beginning; two days later the same request
    // finds one.
    me.ask(CS_WORLD_SEARCH{Search_Type::MONSTER, 7, 1, 0});
    EXPECT_EQ(me.last<SC_WORLD_SEARCH>().res, 2);
    server.advance(2 * Calendar::DAY);  // to its third day
    me.ask(CS_WORLD_SEARCH{Search_Type::MONSTER, 7, 1, 0});
    EXPECT_EQ(realm.objectAsked(me.last<SC_WORLD_SEARCH>().id).site().tid, 10007);
}

TEST_F(RealmServer, SearchingAgainLeadsFartherAndEveryFirstChoiceFindsSomething) {
    for (const int type :
         {Search_Type::MONSTER, Search_Type::STRONGHOLD, Search_Type::FOOD, Search_Type::WOOD, Search_Type::IRON})
        for (const int level : {1, 6}) {
            SCOPED_TRACE(std::to_string(type) + " of level " + std::to_string(level));
            std::set<int> found;
            double distance = 0;
            // The count says how often he has searched. Each time it must lead to another object,
            // no nearer than the one before.
            for (const int count : {1, 2, 3}) {
                me.ask(CS_WORLD_SEARCH{type, level, count, 0});
                const Site site = realm.objectAsked(me.last<SC_WORLD_SEARCH>().id).site();
                EXPECT_EQ(site.level, level);
                EXPECT_TRUE(found.insert(site.id()).second);
                // The exchange stores the new distance and hands back the previous one, so both
                // are compared in one line. The first comparison is with 0.
                EXPECT_LE(std::exchange(distance, getDistance(home(), site.tile)), getDistance(home(), site.tile));
            }
        }
    const auto guidedTo = [this](int type, int level) {
        // Plain searches send 0 in the last field; the 7 marks the request of a guided player.
        me.ask(CS_WORLD_SEARCH{type, level, 1, 7});
        return getDistance(home(), getPosByTileIndex(me.last<SC_WORLD_SEARCH>().id));
    };
    // With the land cleared around him, a field within eight tiles must have been put there for
    // him.
    for (MapObject* object : realm.objectsIn(Area::around(home(), 8)))
        if (!object->site().isCity()) realm.remove(*object);
    EXPECT_LE(guidedTo(Search_Type::FOOD, 1), 8) << "a guided player stays near";
    EXPECT_GT(guidedTo(Search_Type::FOOD, 8), 8) << "and gets no rich field for the asking";
}

TEST_F(RealmServer, ACityMovesOnlyToFreeLandAndPaysOnlyThen) {
    const TilePos before = home(), free = freeTile(), taken = getPosByTileIndex(plant(Search_Type::FOOD, 1));
    const std::int64_t coins = owned(me, MoneyType::Coin);
    // The coins are compared after all these tries, so neither a refusal nor a wrong item may cost
    // anything.
    for (const TilePos tile : {taken, PALACE_TILE, TilePos{0, 0}, TilePos{500, 3}})
        EXPECT_EQ(me.ask(CS_WORLD_MOVE_MAIN_CITY{tile.x, tile.y, MOVING_ORDER, BUY_MISSING_ITEM}), REALM_TEXT::NO_ROOM);
    // Moving to where the city already stands is accepted and is free as well.
    EXPECT_EQ(me.ask(CS_WORLD_MOVE_MAIN_CITY{before.x, before.y, MOVING_ORDER, BUY_MISSING_ITEM}), 0);
    EXPECT_EQ(me.ask(CS_WORLD_MOVE_MAIN_CITY{free.x, free.y, QUARTER_FASTER, BUY_MISSING_ITEM}), REFUSED::BAD_REQUEST);
    EXPECT_EQ(owned(me, MoneyType::Coin), coins);

    // Any orders he owns are taken away, so that using his own must fail and buying must cost
    // exactly the price of one.
    my<Bag>().take(MOVING_ORDER, my<Bag>().count(MOVING_ORDER));
    // He looks before moving, so that both the removal at the old place and the city at the new
    // one are reported to him.
    look(me);
    const TilePos goal = freeTile();
    EXPECT_EQ(me.ask(CS_WORLD_MOVE_MAIN_CITY{goal.x, goal.y, MOVING_ORDER, USE_OWN_ITEM}), REFUSED::NO_ITEMS);
    EXPECT_EQ(me.ask(CS_WORLD_MOVE_MAIN_CITY{goal.x, goal.y, MOVING_ORDER, BUY_MISSING_ITEM}), 0);
    EXPECT_EQ(owned(me, MoneyType::Coin), coins - findCoinGoods(world, MOVING_ORDER)->price);
    EXPECT_EQ(me.last<SC_REMOVE_WORLD_MAP_INFO>().ids.at(0), getTileIndexByPos(before));
    EXPECT_EQ(me.last<SC_UPDATE_MAP_PLAYER_MAIN_INFO>().map_player_main_info.id, getTileIndexByPos(goal));
    EXPECT_EQ(me.last<SC_MAIN_CITY_CHANGE>().x, goal.x);
    EXPECT_EQ(my<King>().get(KING_CITY_COORDSY), goal.y);
    EXPECT_TRUE(realm.isFree(getFootprint(before, PlayerCity::SIZE)));

    const TilePos byThePalace{180, 180};  // green on the client's map
    my<Bag>().gain(MOVING_ORDER, 1, 0);
    EXPECT_EQ(me.ask(CS_WORLD_MOVE_MAIN_CITY{byThePalace.x, byThePalace.y, MOVING_ORDER, USE_OWN_ITEM}), 0);
}

// Three troops are caught in different states when the wall falls: an ally's aid inside the city,
// his own gatherers on a field and an enemy on the road.
TEST_F(RealmServer, AFallenWallMovesTheCityAndEveryTroopFindsItsWayHome) {
    Guest ally(world, "盟友"), foe(world, "敌人");
    arm(ally);
    arm(foe);
    setAlliance(player, 1);
    setAlliance(ally.player, 1);
    send(ally, MARCH_TYPE::SOLDIER_AID, cityOf(player).id(), 300);
    await(ally);
    send(me, MARCH_TYPE::COLLECT, plant(Search_Type::WOOD, 1), 500);
    await(me);
    // Ten seconds of gathering here and one more after the enemy sets out make the eleven counted
    // below.
    server.advance(10);
    send(foe, MARCH_TYPE::CITY, cityOf(player).id(), 400);
    server.advance(1);
    const TilePos before = home();
    const std::int64_t wood = owned(me, MoneyType::Wood);

    // Damage of the whole strength of the wall makes it fall at once.
    my<Wall>().damage(my<Wall>().most());
    EXPECT_NE(home(), before);
    // The gatherers are home without any march back, and bring 11 * 15 = 165 wood with them.
    EXPECT_EQ(atHome(me), GARRISON);
    EXPECT_EQ(owned(me, MoneyType::Wood), wood + 11 * 15);
    // The warning of the enemy and the entry of the helper must both vanish, since neither troop
    // has a goal here any more.
    EXPECT_EQ(me.last<SC_MILITARY_INFO_DELETE>().ids.at(0), marchOf(foe).id);
    EXPECT_EQ(me.last<SC_REMOVE_PLAYER_HELP_MARCH>().ids.at(0), marchOf(ally).id);
    awaitAllHome();
    // The enemy finds no city to fight at and comes home with all his soldiers.
    EXPECT_TRUE(battles.empty());
    EXPECT_EQ(atHome(ally), GARRISON);
    EXPECT_EQ(atHome(foe), GARRISON);
}

TEST_F(RealmServer, ShieldAndFireShowOnTheCityAndARenewedBuffIsRemovedFirst) {
    look(me);
    my<Buffs>().start(1001);
    EXPECT_EQ(me.last<SC_UPDATE_MAP_BUFF>().buff.id, 1001);
    server.advance(60);
    // Emptied so that only the messages of the renewal are looked at, whose order is the point:
    // first the removal, then the new buff.
    me.messages.clear();
    my<Buffs>().start(1001);
    std::vector<PacketID> news;
    for (const auto& [id, payload] : me.messages)
        if (id == SC_REMOVE_MAP_BUFF::ID || id == SC_UPDATE_MAP_BUFF::ID) news.push_back(id);
    EXPECT_EQ(news, (std::vector{SC_REMOVE_MAP_BUFF::ID, SC_UPDATE_MAP_BUFF::ID}));
    my<Buffs>().start(3001);  // more attack is nobody's business
    my<Wall>().setOnFire();
    look(me);
    const auto buffs = me.last<SC_WORLD_MAP_INFO>().map_player_main_list.at(0).buffs;
    // Three buffs run by now but only two show: the shield first, then the fire.
    ASSERT_EQ(buffs.size(), 2u);
    EXPECT_EQ(buffs[1].id, 13001);
}

struct RealmWithLords : PlayedRealm {
    RealmWithLords() : PlayedRealm(true) {}
};

TEST_F(RealmWithLords, ANewPlayerSeesNeighboursWhoAreShieldedBurnGatherAndMarch) {
    // The lords get a minute to begin their doings before he looks.
    server.advance(60);
    look(me);
    const auto area = me.last<SC_WORLD_MAP_INFO>();
    std::set<int> buffs;
    for (const auto& city : area.map_player_main_list)
        for (const auto& buff : city.buffs) buffs.insert(buff.id);
    EXPECT_GT(area.map_player_main_list.size(), 5u);
    EXPECT_TRUE(buffs.contains(1003) && buffs.contains(13001));
    EXPECT_TRUE(std::ranges::any_of(area.map_resources_list, [](const auto& field) { return bool(field.owner_id); }));
    // He keeps looking, so the marches of the next half hour are told to him. The lords fight each
    // other, but the raids have not been switched on in this fixture.
    server.advance(1800);
    EXPECT_GT(me.heard<SC_UPDATE_WORLD_MARCH_INFO>().size(), 10u);
    EXPECT_FALSE(battles.empty());
    EXPECT_TRUE(me.heard<SC_MILITARY_INFO_UPDATE>().empty()) << "nobody comes for him unasked";
}

TEST_F(RealmWithLords, CommandsMakeThemAttackAndAidAndAlliesJoinHisRally) {
    me.command("attack 100");
    EXPECT_EQ(me.last<SC_MILITARY_INFO_UPDATE>().military.player_name, "郭汜");

    setAlliance(player, 77);
    // Two lords are put in his alliance, so that there is somebody to send the aid asked for next.
    setAlliance(*world.state<Lords>().all().at(9), 77);
    setAlliance(*world.state<Lords>().all().at(10), 77);
    me.command("aid 100");
    EXPECT_EQ(me.last<SC_MILITARY_INFO_UPDATE>().military.march_type, MARCH_TYPE::SOLDIER_AID);

    // The id of the elite is taken from the message about it, so he must look at the map before it
    // is summoned.
    look(me);
    me.command("elite 5");
    ASSERT_EQ(
        send(me, MARCH_TYPE::TEAM_CREATE, me.last<SC_UPDATE_MAP_MONSTER_INFO>().map_monster_info.id, 100, Id64{1}), 0);
    server.advance(10);
    // The rally holds more than his own march within ten seconds, so at least one lord has joined
    // unasked.
    EXPECT_GT(marches.rallyOf(marchOf(me)).size(), 1u);
}

}  // namespace
}  // namespace corvanth
