/*
 * Sends troops and scouts over the map and follows them to the target and home again. An order
 * returns 0 or the reason for its refusal; after that await() carries the clock to the next change
 * of a guest's march, and awaitAllHome() to the end of them all. What happened is checked from
 * several sides: the soldiers and goods owned, the fights collected in battles, and the messages
 * that the clients heard. Many tests compare sums from before and after, so that nothing may
 * vanish or appear on the way.
 */
#include "config/Texts.h"
#include "server/features/feats/Feats.h"
#include "server/features/hero/Heroes.h"
#include "server/features/lords/Lords.h"
#include "server/features/mail/Mailbox.h"
#include "server/features/wall/Wall.h"
#include "tests/server/features/PlayedRealm.h"

namespace corvanth {
namespace {

using namespace SceneDefine;
using namespace WorldGeometry;

constexpr int GUAN_YU = 5001, A_SECOND = 15, LOAD = 11;  // wood that is gathered, and that a shieldman carries

// A player and an armed neighbour, who serves as target, rival or onlooker. He is a member, so he
// exists when the constructor arms him.
struct MarchServer : PlayedRealm {
    MarchServer() { arm(other); }
    // Scouts go without soldiers, so the order names only a target. Returns the refusal, or 0.
    int scout(int target) { return me.ask(CS_WORLD_MARCH{.id = target, .type = static_cast<int>(MARCH_TYPE::SPY)}); }
    // A set, so several reports with the same template count once; tests ask which kinds came and
    // not how many.
    static std::set<int> told(Guest& guest) {  // the templates of his reports
        const auto& letters = guest.player.state<Mailbox>().letters(EmailDefine::REPORT_BATTLE);
        std::set<int> templates;
        for (const auto& [id, letter] : letters) templates.insert(letter.asBattleRow().tid);
        return templates;
    }

    Guest other{world, "邻居"};
};

TEST_F(MarchServer, GatheringFillsTheLoadAndBringsItHome) {
    look(me);
    const int field = plant(Search_Type::WOOD, 1);
    const std::int64_t wood = owned(me, MoneyType::Wood);
    std::vector<Stay> stays;
    // Has to listen before the march is sent, as the deed is announced once, when the stay ends.
    world.listen([&](const Deed::StayEnded& deed) { stays.push_back(deed.stay); });

    ASSERT_EQ(send(me, MARCH_TYPE::COLLECT, field, 300), 0);
    const pt_march_info out = me.last<SC_GET_PLAYER_MARCH_INFO>().march_list.at(0);
    EXPECT_EQ(me.last<SC_UPDATE_WORLD_MARCH_INFO>().map_march_info_list.at(0).march_id, out.march_id);
    EXPECT_EQ(out.end_time - out.start_time,
              MarchRules::of(content(world)).calcuMarchCostTime(home(), getPosByTileIndex(field), 8));
    EXPECT_EQ(atHome(me), GARRISON - 300);

    // A gathering march changes three times: it arrives, it has filled its load, and it is home.
    // Each await() below takes one of these steps.
    await(me);
    EXPECT_EQ(me.last<SC_UPDATE_MAP_RESOURCES_INFO>().map_resources_info.owner_id, player.id);
    EXPECT_EQ(marchOf(me).state, MARCH_STATE::ARRIVE);
    // 300 men carry 3300 wood, and at 15 a second that takes 220 seconds.
    EXPECT_EQ(marchOf(me).end - marchOf(me).start, 300 * LOAD / A_SECOND);
    await(me);
    EXPECT_EQ(owned(me, MoneyType::Wood), wood) << "it is still on the road";
    await(me);
    EXPECT_EQ(me.last<SC_REMOVE_PLAYER_MARCH>().march_id, out.march_id);
    EXPECT_EQ(owned(me, MoneyType::Wood), wood + 300 * LOAD);
    EXPECT_EQ(stays.at(0).gathered.at(MoneyType::Wood), 300 * LOAD);
    EXPECT_EQ(atHome(me), GARRISON);

    me.ask(CS_GET_GRID_INFO_BY_ID{field});
    // 3300 of the 10'000 are gone, so the field shows 6700.
    EXPECT_EQ(me.last<SC_GET_COLLECT_INFO_BY_ID>().resNum, 10'000 - 300 * LOAD);
    // The whole garrison can carry more than the rest, so this march empties the field, and an
    // empty field disappears.
    send(me, MARCH_TYPE::COLLECT, field, GARRISON);
    awaitAllHome();
    EXPECT_EQ(owned(me, MoneyType::Wood), wood + 10'000);
    EXPECT_FALSE(realm.find(field));
}

TEST_F(MarchServer, ABuffSpeedsUpOnlyWhatIsGatheredAfterIt) {
    const int field = plant(Search_Type::WOOD, 1);
    const std::int64_t wood = owned(me, MoneyType::Wood);
    // Everybody goes, so that neither the load nor the field ends the gathering before the recall.
    send(me, MARCH_TYPE::COLLECT, field, GARRISON);
    await(me);
    server.advance(30);
    my<Buffs>().start(11001);  // by half
    server.advance(20);
    me.ask(CS_GET_GRID_INFO_BY_ID{field});
    const auto shown = me.last<SC_GET_COLLECT_INFO_BY_ID>();
    // The client computes the amount from start time and speed. 30 seconds plus 20 at one and a
    // half times the pace are worth 60, or 900 wood. At the new speed that is 40 seconds' work, so
    // the start shown must lie 40 seconds back and not 50.
    EXPECT_EQ(std::int64_t{world.clock.seconds() - shown.start_time} * shown.speed / COLLECT_BASE_RATIO, 60 * A_SECOND);
    EXPECT_EQ(me.ask(CS_WORLD_MARCH_RETREAT{marchOf(me).id}), 0);
    awaitAllHome();
    // Had the buff worked backwards, 50 seconds would have counted as 75 and brought 1125.
    EXPECT_EQ(owned(me, MoneyType::Wood), wood + 60 * A_SECOND);
}

TEST_F(MarchServer, InTimeALordIsWorthADuelWhereHisTrapsHaveNoPart) {
    Lords& lords = world.state<Lords>();
    lords.settle();
    const int fortress = cityOf(*lords.find("董卓")).id();
    me.command("city 20");
    // The first pass moves the clock by no days and expects a refusal, the second by twenty and
    // expects none.
    for (const auto& [days, refusal] : {std::pair{0, int{REALM_TEXT::NO_DUEL}}, {20, 0}}) {
        server.advance(days * Calendar::DAY);
        look(me);  // they act while somebody plays
        server.advance(Lords::ROUND);
        // Renewed in each pass, because twenty days outlast an hour. The first refusal therefore
        // cannot come from a missing permission.
        my<Home>().mayDuelUntil = world.clock.seconds() + Calendar::HOUR;
        EXPECT_EQ(send(me, MARCH_TYPE::DUEL, fortress, GARRISON), refusal) << "after " << days << " days";
    }
    await(me);
    // Others may have fought during the twenty days, so his own battle has to be searched for.
    const auto duel = std::ranges::find_if(
        battles, [this](const FightResult& battle) { return battle.attackers.parties.front().player == &player; });
    ASSERT_NE(duel, battles.end());
    EXPECT_TRUE(duel->defenders.parties.front().traps.empty());
}

TEST_F(MarchServer, ARefusedOrderCostsNothing) {
    using namespace MARCH_TYPE;
    const int field = plant(Search_Type::FOOD, 1), monster = plant(Search_Type::MONSTER, 1),
              city = cityOf(other.player).id();
    const std::int64_t before = energy(me);
    // He really owns the riders and the 1401, so the cases with them are not refused for want of
    // them. The latter are traps, which cannot march.
    my<Army>().gain({{RIDERS, 50'000}, {1401, 10}});
    other.player.state<Buffs>().start(1001);
    // A case states only what differs from a plain order of ten shieldmen without a hero.
    const struct {
        int refusal, type, target;
        std::vector<pt_army_data> soldiers{{SHIELDMEN, 10, 0}};
        int hero = 0;
    } cases[] = {{REALM_TEXT::TARGET_GONE, COLLECT, 1},
                 {REALM_TEXT::TARGET_GONE, MONSTER, field},
                 {REALM_TEXT::TARGET_GONE, TEAM_WAR, city},
                 {REFUSED::BAD_REQUEST, CITY, getTileIndexByPos(PALACE_TILE)},
                 {REFUSED::BAD_REQUEST, MONSTER, monster, {{SHIELDMEN, -5, 0}}},
                 {REFUSED::BAD_REQUEST, MONSTER, monster, {{1401, 5, 0}}},
                 {REALM_TEXT::NO_SOLDIERS, MONSTER, monster, {}},
                 {REALM_TEXT::TOO_MANY_SOLDIERS, MONSTER, monster, {{RIDERS, 50'000, 0}}},
                 {REALM_TEXT::BEAT_LOWER_FIRST, MONSTER, plant(Search_Type::MONSTER, 2)},
                 {REFUSED::OPENS_WITH_CITY_LEVEL, COLLECT, plant(Search_Type::IRON, 1)},
                 {REALM_TEXT::SHIELDED, CITY, city},
                 {REALM_TEXT::SHIELDED, SPY, city, {}},
                 {REALM_TEXT::NO_DUEL, DUEL, city},
                 {REALM_TEXT::FRIENDS_THERE, CITY, cityOf(player).id()},
                 {REALM_TEXT::ALLIES_ONLY, SOLDIER_AID, city},
                 {REALM_TEXT::RALLY_OVER, TEAM_JOIN, city}};
    for (const auto& [refusal, type, target, soldiers, hero] : cases)
        EXPECT_EQ(me.ask(CS_WORLD_MARCH{.id = target, .type = type, .hero_id1 = hero, .army_list = soldiers}), refusal)
            << type;
    // One man more than he has, and then a hero that he does not own.
    EXPECT_NE(send(me, MONSTER, monster, GARRISON + 1), 0);
    EXPECT_NE(send(me, MONSTER, monster, 10, {}, GUAN_YU), 0);
    // After all the refusals no march is under way, and energy and garrison are untouched.
    EXPECT_TRUE(marches.all().empty());
    EXPECT_EQ(energy(me), before);
    EXPECT_EQ(atHome(me), GARRISON);

    while (std::ssize(marches.all()) < my<Bonuses>().get(KING_MARCH_QUEUE)) ASSERT_EQ(send(me, COLLECT, field, 1), 0);
    // The loop before has filled each place in the queue with a march of one man, so this order
    // fails for want of a free march alone.
    EXPECT_EQ(send(me, COLLECT, field, 1), Texts::NO_FREE_MARCH);
}

TEST_F(MarchServer, ABeatenMonsterPaysAndOpensTheNextLevelAndALateMarchGetsItsEnergyBack) {
    const int monster = plant(Search_Type::MONSTER, 1);
    // Row 10001 is the monster of level 1. Its first fixed award is enough to see whether the
    // prize was paid.
    const AwardLine prize =
        content(world).getConfig<GiftRow>(content(world).getConfig<MonsterRow>(10001).fixed).fix_award.at(0);
    const int prizes = my<Bag>().count(prize.tid);
    const std::int64_t before = energy(me);
    my<Heroes>().gain(GUAN_YU, 0);
    look(me);
    ASSERT_EQ(send(me, MARCH_TYPE::MONSTER, monster, 100, {}, GUAN_YU), 0);
    EXPECT_NE(send(me, MARCH_TYPE::MONSTER, monster, 100, {}, GUAN_YU), 0) << "he is away";
    March& first = marchOf(me);
    // The second march starts a second later and goes without the hero, so it is still on the road
    // when the first one wins.
    server.advance(1);
    send(me, MARCH_TYPE::MONSTER, monster, 100);
    EXPECT_EQ(energy(me), before - 10);
    // Stops exactly at the arrival of the first march.
    server.advance(first.end - world.clock.now());

    std::vector<int> states;
    for (const auto& news : me.heard<SC_UPDATE_WORLD_MARCH_INFO>())
        if (news.map_march_info_list[0].march_id == first.id) states.push_back(news.map_march_info_list[0].state);
    EXPECT_EQ(states, (std::vector<int>{MARCH_STATE::BATTLE, MARCH_STATE::BACK}));
    EXPECT_EQ(me.last<SC_REMOVE_WORLD_MAP_INFO>().ids.at(0), monster);
    EXPECT_EQ(marchOf(me).state, MARCH_STATE::RECALL);
    // Both marches cost 5 each. The one whose monster was gone gets its 5 back, so 5 of the 10
    // remain spent.
    EXPECT_EQ(energy(me), before - 5);
    EXPECT_EQ(my<Feats>().get(Feats::TODAY, TaskDefine::FEAT::ENERGY_SPENT), 5) << "what came back counts for no task";
    EXPECT_EQ(my<King>().get(KING_MONSTER_MAX_LV), 2);
    EXPECT_EQ(my<Bag>().count(prize.tid), prizes + 2 * prize.num);
    awaitAllHome();
    // The late march turned round without a fight.
    EXPECT_EQ(battles.size(), 1u);
    EXPECT_EQ(atHome(me) + inHospital(me), GARRISON);
    EXPECT_EQ(my<Heroes>().get(GUAN_YU).state, HeroDefine::STATE::NORMAL);
}

TEST_F(MarchServer, ATroopThatLosesToAMonsterComesHomeWounded) {
    // Opens level 6, which he would otherwise have to earn by beating the lower ones first.
    my<King>().set(KING_MONSTER_MAX_LV, 6);
    const int monster = plant(Search_Type::MONSTER, 6);
    send(me, MARCH_TYPE::MONSTER, monster, 50);
    await(me);
    EXPECT_FALSE(battles.at(0).attackersWon);
    EXPECT_TRUE(realm.find(monster));
    const std::int64_t wounded = battles[0].attackers.sum(&Squad::wounded);
    EXPECT_GT(wounded, 0);
    // The client is told of the wounded while they are still on the way.
    EXPECT_EQ(me.last<SC_GET_PLAYER_MARCH_INFO>().march_list.at(0).troops_list.at(0).army_list.at(0).wound, wounded);
    await(me);
    EXPECT_EQ(inHospital(me), wounded);
    // Exactly the wounded are missing, so nobody died against the monster.
    EXPECT_EQ(atHome(me), GARRISON - wounded);
    EXPECT_TRUE(countOf(my<Army>().away()) == 0);
}

TEST_F(MarchServer, SpeedUpAndRecallCountFromWhereTheMarchIs) {
    // The way to this place is expected to cross the black land, which splits it into the three
    // legs counted below. Without room there, value() throws and the test ends.
    const TilePos beyond = world.state<Wilds>().findRoom({150, 190}, 2, PlayerCity::SIZE).value();
    moveCity(other.player, beyond);
    send(me, MARCH_TYPE::CITY, cityOf(other.player).id(), 10);
    const Id64 id = marchOf(me).id;
    const int whole = marchOf(me).end - marchOf(me).start;
    // The neighbour is the target of the march, but that gives him no say over it.
    EXPECT_EQ(other.ask(CS_WORLD_MARCH_QUICKEN{id, goodsOf(QUARTER_FASTER), BUY_MISSING_ITEM}), REFUSED::NO_RIGHT);
    EXPECT_EQ(me.ask(CS_WORLD_MARCH_QUICKEN{id, goodsOf(RECALL_ORDER), BUY_MISSING_ITEM}), REFUSED::BAD_REQUEST);
    EXPECT_EQ(me.ask(CS_WORLD_MARCH_RETREAT{id}), REALM_TEXT::MARCH_MOVED_ON) << "that would be a free recall";

    server.advance(100);
    EXPECT_EQ(me.ask(CS_WORLD_MARCH_QUICKEN{id, goodsOf(QUARTER_FASTER), BUY_MISSING_ITEM}), 0);
    const pt_march_info faster = me.last<SC_GET_PLAYER_MARCH_INFO>().march_list.at(0);
    // Only what is left gets shorter: of 500 seconds with 100 gone, 400 remain and become 300.
    EXPECT_EQ(faster.end_time - world.clock.seconds(), (whole - 100) * 3 / 4);
    EXPECT_EQ(other.last<SC_MILITARY_INFO_UPDATE>().military.end_time, faster.end_time);
    int seconds = 0;
    // The legs have to be recomputed with the new speed, or their sum would no longer match the
    // whole journey.
    for (const auto& leg : faster.black_land_time_list) seconds += leg.time;
    EXPECT_EQ(faster.black_land_time_list.size(), 3u);
    EXPECT_EQ(seconds, faster.end_time - faster.start_time);

    server.advance(75);
    EXPECT_EQ(me.ask(CS_WORLD_MARCH_RECALL{id, goodsOf(RECALL_ORDER), BUY_MISSING_ITEM}), 0);
    EXPECT_EQ(marchOf(me).state, MARCH_STATE::RECALL);
    // 100 seconds at the old pace, then 75 at the faster one, which cover what used to take 100.
    // So about 200 seconds lie behind him, and the way back takes as long.
    EXPECT_NEAR(marchOf(me).end - world.clock.seconds(), 200, 2);
    EXPECT_EQ(other.last<SC_MILITARY_INFO_DELETE>().ids.at(0), id);
    // The second recall is refused before the missing item is bought, so it costs no coins.
    const std::int64_t coins = owned(me, MoneyType::Coin);
    EXPECT_EQ(me.ask(CS_WORLD_MARCH_RECALL{id, goodsOf(RECALL_ORDER), BUY_MISSING_ITEM}), REALM_TEXT::MARCH_MOVED_ON);
    EXPECT_EQ(owned(me, MoneyType::Coin), coins);
}

TEST_F(MarchServer, AStrongholdPaysItsTributesToWhoeverHoldsItAndIsGoneAfterTheLast) {
    const int stronghold = plant(Search_Type::STRONGHOLD, 1);
    const MonsterRow& row = content(world).getConfig<MonsterRow>(20001);
    const AwardLine tribute = content(world).getConfig<GiftRow>(row.fixed).fix_award.at(0);
    const int mine = my<Bag>().count(tribute.tid), his = other.player.state<Bag>().count(tribute.tid);
    send(me, MARCH_TYPE::STRONGHOLD, stronghold, 200);
    await(me);
    // One full interval and 100 seconds of the next: one tribute is paid, and the remaining time
    // is 100 short of an interval.
    server.advance(row.param_time + 100);
    me.ask(CS_GET_GRID_INFO_BY_ID{stronghold});
    const auto held = me.last<SC_GET_STRONG_HOLD_INFO_BY_ID>();
    EXPECT_EQ(std::tuple(held.owner_id, +held.count, +held.already_count, +held.remain_time),
              std::tuple(player.id, row.count - 1, 1, row.param_time - 100));

    // The rival has to arrive before the current interval ends, or the first holder would be paid
    // a second time.
    send(other, MARCH_TYPE::STRONGHOLD, stronghold, 1000);
    EXPECT_EQ(me.last<SC_MILITARY_INFO_UPDATE>().military.march_type, MARCH_TYPE::STRONGHOLD);
    await(other);
    EXPECT_TRUE(marchOf(me).isGoingHome());
    awaitAllHome();
    EXPECT_FALSE(realm.find(stronghold));
    EXPECT_EQ(my<Bag>().count(tribute.tid), mine + tribute.num);
    // The tributes left over pass to the new holder. Together the two get row.count of them, and
    // then the stronghold is gone.
    EXPECT_EQ(other.player.state<Bag>().count(tribute.tid), his + (row.count - 1) * tribute.num);
}

TEST_F(MarchServer, OnlyAMarchSentAgainstAGathererFightsHimAndNoWoodIsLostOrDoubled) {
    const int field = plant(Search_Type::WOOD, 1);
    const std::int64_t wood = owned(me, MoneyType::Wood) + owned(other, MoneyType::Wood);
    send(me, MARCH_TYPE::COLLECT, field, 400);
    // One second before arrival the field still belongs to nobody, so the neighbour's order is one
    // to gather and not to attack.
    server.advance(marchOf(me).end - world.clock.now() - 1);
    send(other, MARCH_TYPE::COLLECT, field, GARRISON);
    // The first await() brings him to the field, now taken, and the second home again.
    await(other);
    await(other);
    EXPECT_TRUE(battles.empty());
    EXPECT_EQ(other.last<SC_SYS_ERROR>().lan_id, REALM_TEXT::OTHERS_WERE_FIRST);
    EXPECT_TRUE(me.heard<SC_MILITARY_INFO_UPDATE>().empty());

    // The same order, but now given while the field is held, and this time it means a fight.
    send(other, MARCH_TYPE::COLLECT, field, GARRISON);
    await(other);
    EXPECT_GT(battles.at(0).attackers.parties[0].loot.at(MoneyType::Wood), 0);
    EXPECT_EQ(realm.find(field)->site().owner, &other.player);
    awaitAllHome();
    // The field's 10'000 are shared out between the two, with the loot counted once.
    EXPECT_EQ(owned(me, MoneyType::Wood) + owned(other, MoneyType::Wood), wood + 10'000);
}

TEST_F(MarchServer, ASackedCityLosesWhatTheReportSaysAndItsAidFightsAlong) {
    Guest ally(world, "盟友");
    arm(ally);
    setAlliance(other.player, 1);
    setAlliance(ally.player, 1);
    const int city = cityOf(other.player).id();
    send(ally, MARCH_TYPE::SOLDIER_AID, city, 500);
    EXPECT_EQ(send(ally, MARCH_TYPE::SOLDIER_AID, city, 500), REALM_TEXT::ALREADY_SENT);
    await(ally);
    EXPECT_EQ(other.last<SC_UPDATE_PLAYER_HELP_MARCH>().march.owner_name, "盟友");
    // Far more than the raiders can carry, so their loot is limited by their strength alone.
    other.player.state<King>().gain(MoneyType::Wood, 1'000'000);
    other.player.state<Army>().gain({{1401, 100}});
    my<Army>().gain({{SHIELDMEN, 5000}});
    // He starts with a shield to show that attacking a city takes it from him.
    my<Buffs>().start(1001);
    const std::int64_t mine = owned(me, MoneyType::Wood), his = owned(other, MoneyType::Wood);

    ASSERT_EQ(send(me, MARCH_TYPE::CITY, city, 7000), 0);
    EXPECT_FALSE(isShielded(player));
    await(me);
    const FightResult& result = battles.at(0);
    ASSERT_TRUE(result.attackersWon);
    // The lord of the city is the first party of the defenders, and his allies' aid comes after
    // him.
    const Party &lord = result.defenders.parties.at(0), &aid = result.defenders.parties.at(1),
                &raider = result.attackers.parties[0];
    // Each survivor comes away with a full load of 11; the fallen and the wounded carry nothing.
    EXPECT_EQ(raider.loot.at(MoneyType::Wood), result.attackers.survivors() * LOAD);
    EXPECT_EQ(owned(other, MoneyType::Wood), his - lord.loot.at(MoneyType::Wood));
    EXPECT_EQ(atHome(other), lord.squads.at(0).survivors());
    EXPECT_EQ(inHospital(other), lord.sum(&Squad::wounded));
    // The traps of the wall are kept in the army under 1401, and those lost in the fight are taken
    // off there.
    EXPECT_EQ(other.player.state<Army>().atHome(1401), 100 - result.defenders.trapsLost());
    EXPECT_TRUE(other.player.state<Wall>().isBurning());
    EXPECT_EQ(other.last<SC_UPDATE_PLAYER_HELP_MARCH>().march.troops_list.at(0).army_list.at(0).wound,
              aid.sum(&Squad::wounded));

    EXPECT_TRUE(told(other).contains(MAIL::CITY_DEFENCE_LOST));
    EXPECT_EQ(told(ally), std::set<int>{MAIL::DEFENCE_LOST}) << "it was not his city";

    // Only the host may send the aid home, not the enemy who has just beaten it.
    EXPECT_EQ(me.ask(CS_REPATRIATE_HELP_MARCH{marchOf(ally).id}), REFUSED::NO_RIGHT);
    EXPECT_EQ(other.ask(CS_REPATRIATE_HELP_MARCH{marchOf(ally).id}), 0);
    awaitAllHome();
    EXPECT_EQ(owned(me, MoneyType::Wood), mine + lord.loot.at(MoneyType::Wood));
    // At home, in hospital or dead: the three must add up to the 7000 who left. The same holds for
    // the ally below.
    EXPECT_EQ(atHome(me) + inHospital(me) + raider.sum(&Squad::dead), 7000);
    EXPECT_EQ(atHome(ally) + inHospital(ally) + aid.sum(&Squad::dead), GARRISON);
    other.ask(CS_GET_HELP_INFO{});
    // The list of help keeps the number that was sent, not the number that survived.
    EXPECT_EQ(other.last<SC_GET_HELP_INFO>().help_list.at(0).army_num, 500);
}

TEST_F(MarchServer, AShieldRaisedInTimeTurnsAttackersAndScoutsAway) {
    const int city = cityOf(other.player).id();
    int repelled = 0;
    std::vector<std::int64_t> counted;
    world.listen([&](const Deed::Repelled&) { ++repelled; });
    world.listen([&](const Deed::Scouted& deed) {
        // A scout who was turned away has no findings, recorded as -1, so that it cannot be taken
        // for an empty city.
        counted.push_back(deed.findings ? countOf(deed.findings->troops.at(0).soldiers) : -1);
    });
    me.ask(CS_GET_SPY_INFO_BY_ID{city});
    // What the client shows before the order has to agree with what is then charged and how long
    // the way takes.
    const auto offer = me.last<SC_GET_SPY_INFO_BY_ID>();
    const std::int64_t food = owned(me, MoneyType::Food);
    ASSERT_EQ(scout(city), 0);
    EXPECT_EQ(owned(me, MoneyType::Food), food - offer.cost);
    EXPECT_EQ(marchOf(me).end - marchOf(me).start, offer.time);
    awaitAllHome();

    scout(city);
    send(me, MARCH_TYPE::CITY, city, 100);
    // The shield goes up after both have left, so it is their arrival and not their order that it
    // stops.
    other.player.state<Buffs>().start(1001);
    awaitAllHome();
    EXPECT_EQ(counted, (std::vector<std::int64_t>{GARRISON, -1}));
    // Only the attack counts as repelled; the scout has his own deed.
    EXPECT_EQ(repelled, 1);
    EXPECT_TRUE(battles.empty());
}

TEST_F(MarchServer, WhoseTroopIsTurnedBackHearsWhy) {
    using namespace MARCH_TYPE;
    const int field = plant(Search_Type::WOOD, 1), city = cityOf(other.player).id();
    // Sends 100 men, lets something change while they are away, and returns the last error that
    // the sender heard once they are home.
    const auto toldOf = [&](int type, int target, const std::function<void()>& meanwhile) {
        EXPECT_EQ(send(me, type, target, 100), 0);
        meanwhile();
        awaitAllHome();
        return me.last<SC_SYS_ERROR>().lan_id;
    };
    const auto befriend = [&] {
        for (Player* lord : {&player, &other.player}) setAlliance(*lord, 1);
    };
    const auto sendBack = [&] {
        // Aid can be sent back only once it has arrived, so this waits first.
        await(me);
        other.ask(CS_REPATRIATE_HELP_MARCH{marchOf(me).id});
    };
    EXPECT_EQ(toldOf(COLLECT, field, [&] { realm.remove(*realm.find(field)); }), REALM_TEXT::TARGET_GONE);
    EXPECT_EQ(toldOf(CITY, city, befriend), REALM_TEXT::FRIENDS_THERE);
    // These cases build on each other: the alliance made on the way to the attack is what allows
    // the aid here, and the next case ends it again during the march.
    EXPECT_EQ(toldOf(SOLDIER_AID, city, sendBack), REALM_TEXT::SENT_BACK);
    EXPECT_EQ(toldOf(SOLDIER_AID, city, [&] { setAlliance(other.player, 0); }), REALM_TEXT::ALLIES_ONLY);
}

TEST_F(MarchServer, ADuelIsToldAsAFightWithoutAWallAndTakesNoCity) {
    // With the two lines here the duel is allowed, which is otherwise refused with NO_DUEL.
    my<Home>().mayDuelUntil = world.clock.seconds() + Calendar::DAY;
    other.player.state<King>().setPower(KING_KING, 20'000'000);
    // Leaves 100 defenders against 1000, so that the outcome is certain enough to check its
    // reports.
    other.player.state<Army>().loseAtHome({{SHIELDMEN, GARRISON - 100}});
    ASSERT_EQ(send(me, MARCH_TYPE::DUEL, cityOf(other.player).id(), 1000), 0);
    awaitAllHome();
    EXPECT_TRUE(told(me).contains(MAIL::ATTACK_WON));
    // The plain report of a lost defence, not CITY_DEFENCE_LOST as after the sack of a city.
    EXPECT_TRUE(told(other).contains(MAIL::DEFENCE_LOST));
    EXPECT_EQ(my<Feats>().get(Feats::EVER, TaskDefine::FEAT::CITIES_SACKED), 0);
}

TEST_F(MarchServer, TheWatchtowerShowsByItsLevelAndRemembersAcrossALostLine) {
    Guest small(world, "小城");
    send(me, MARCH_TYPE::CITY, cityOf(small.player).id(), 100);
    const pt_military_info dim = small.last<SC_MILITARY_INFO_UPDATE>().military;
    // With a low watchtower he learns who is coming, while level, place and number stay 0.
    EXPECT_EQ(std::tuple(dim.player_name, +dim.city_lvl, +dim.city_x, +dim.soldier_num),
              std::tuple(player.name, 0, 0, 0));
    EXPECT_TRUE(dim.troops_list.empty());

    // Ignored before he leaves, so that the list he gets on his return proves that the mark was
    // kept.
    small.ask(CS_MILITARY_IGNORE{dim.march_id});
    small.command("city 17");
    small.leave();
    small.enter();
    const pt_military_info clear = small.last<SC_MILITARY_LIST>().military_list.at(0);
    // The higher tower now fills in the attacker's city level and home, and below also the exact
    // troop.
    EXPECT_EQ(std::tuple(+clear.ignore, +clear.city_lvl, +clear.city_x), std::tuple(1, 10, home().x));
    EXPECT_EQ(clear.troops_list.at(0).army_list.at(0).num, 100);

    me.leave();
    me.enter();
    const auto lists = me.heard<SC_GET_PLAYER_MARCH_INFO>();
    ASSERT_EQ(lists.size(), 2u);
    // On entering, an empty list comes first and the one with the march follows, so the order of
    // the two is part of the check.
    EXPECT_TRUE(lists[0].march_list.empty());
    EXPECT_EQ(lists[1].march_list.at(0).march_id, dim.march_id);
}

}  // namespace
}  // namespace corvanth
