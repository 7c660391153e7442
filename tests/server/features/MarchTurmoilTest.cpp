// Four players give orders at random while cities move, alliances change and targets vanish.
#include <deque>

#include "server/Deeds.h"
#include "server/features/hero/Heroes.h"
#include "tests/server/features/PlayedRealm.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// Plays random orders for four players against one world and, after each step, holds the server's
// books against what each player was told. In a step, upset may change the world around one actor,
// order makes him give one command, the clock moves on, and check examines all four. The actors'
// counters and id sets are the shared state: two listeners add the dead, upset adds fresh soldiers
// and hear applies queued messages. Answers to orders are ignored, because refused ones must keep
// the books straight too.
struct MarchTurmoil : PlayedRealm {
    static constexpr int PLAYERS = 4, STEPS = 6000;

    // A player, with what the messages have told him and what the deeds say he has lost.
    struct Actor {
        explicit Actor(World& world, int number) : guest(world, "玩家" + std::to_string(number)) {}

        Guest guest;
        // raised is what he has been given so far: GARRISON at the start, and as much again with
        // each refill in upset.
        std::int64_t raised = GARRISON, dead = 0;
        std::set<Id64> own, coming, aid;
    };

    MarchTurmoil() {
        for (int number = 0; number < PLAYERS; ++number) {
            Guest& guest = actors.emplace_back(world, number).guest;
            arm(guest);
            guest.command("money 5 10000000");
            guest.player.state<King>().add(KING_MARCH_QUEUE, 2);
            guest.player.state<Heroes>().gain(GUAN_YU, 0);
        }
        // Soldiers die in two ways, in a fight or on being hospitalized, and both must reach dead,
        // or the sum in check comes up short.
        world.listen([this](const Deed::Fought& deed) { actorOf(deed.player).dead += deed.lost; });
        world.listen([this](const Deed::Hospitalized& deed) { actorOf(deed.player).dead += deed.died; });
    }

    // Compares addresses, so the player must be one of the four actors.
    Actor& actorOf(const Player& wanted) {
        return *std::ranges::find_if(actors, [&](const Actor& actor) { return &actor.guest.player == &wanted; });
    }

    void order(Guest& guest) {
        // The city is drawn from all four, so he may well name his own. A hero of 0 sends the
        // march without one.
        const int city = cityOf(dice.pick(actors).guest.player).id(), hero = dice.below(2) ? GUAN_YU : 0;
        const int soldiers = dice.between(1, 600);
        const Id64 someMarch = marches.all().empty() ? Id64{} : dice.pick(marches.all()).first;
        // Half the time the target is where some march already stands or heads, whatever its type,
        // so that marches meet and mismatched requests occur. With no march it stays 0, and wild
        // then plants a fresh site.
        const int target = marches.find(someMarch) && dice.below(2) ? marches.find(someMarch)->site.id() : 0;
        const auto wild = [&](int type) { return target ? target : plantNearHim(guest, type); };
        // clang-format off
        switch (dice.below(16)) {
            case 0: send(guest, MARCH_TYPE::COLLECT, wild(Search_Type::WOOD), soldiers, {}, hero); break;
            case 1: send(guest, MARCH_TYPE::MONSTER, wild(Search_Type::MONSTER), soldiers, {}, hero); break;
            case 2: send(guest, MARCH_TYPE::STRONGHOLD, wild(Search_Type::STRONGHOLD), soldiers, {}, hero); break;
            case 3: send(guest, MARCH_TYPE::CITY, city, soldiers, {}, hero); break;
            case 4: send(guest, MARCH_TYPE::SOLDIER_AID, city, soldiers, {}, hero); break;
            case 5: send(guest, MARCH_TYPE::TEAM_CREATE, city, soldiers, Id64{1}, hero); break;
            // Joining takes three of the sixteen faces and retreating two, while the other orders
            // have one each; default is face 15 alone. The march named may belong to anyone or be
            // the null id.
            case 6: case 7: case 8: send(guest, MARCH_TYPE::TEAM_JOIN, 0, soldiers, someMarch, hero); break;
            case 9: guest.ask(CS_WORLD_MARCH{.id = target ? target : city, .type = static_cast<int>(MARCH_TYPE::SPY)}); break;
            case 10: guest.ask(CS_WORLD_MARCH_QUICKEN{someMarch, goodsOf(QUARTER_FASTER), BUY_MISSING_ITEM}); break;
            case 11: guest.ask(CS_WORLD_MARCH_RECALL{someMarch, goodsOf(dice.below(2) ? RECALL_ORDER : DISSOLVING_ORDER), BUY_MISSING_ITEM}); break;
            case 12: case 13: guest.ask(CS_WORLD_MARCH_RETREAT{someMarch}); break;
            case 14: guest.ask(CS_TEAM_MARCH_REPATRIATE{someMarch}); break;
            default: guest.ask(CS_REPATRIATE_HELP_MARCH{someMarch});
        }
        // clang-format on
    }

    int plantNearHim(Guest& guest, int type) {
        return world.state<Wilds>().plantNear(cityOf(guest.player).tile, type, 1)->id();
    }

    // One roll of forty decides, so at most one of the five mishaps happens and most calls bring
    // none. The refill below them is tried every time.
    void upset(Actor& actor) {
        Player& him = actor.guest.player;
        const March* march = marches.all().empty() ? nullptr : &dice.pick(marches.all()).second;
        const std::int64_t what = dice.below(40);
        if (what == 0) moveCityNear(him, Home::CRADLE, 5);
        if (what == 1) setAlliance(him, dice.between(0, 2));
        if (what == 2) him.state<Buffs>().start(1001, 60);
        // Takes the target away while a march may still be on its way to it. Cities are spared,
        // since they belong to the players.
        if (what == 3 && march && march->target && !march->site.isCity()) realm.remove(*march->target);
        if (what == 4) look(actor.guest);
        him.state<King>().set(KING_ENERGY, 100);
        if (atHome(actor.guest) > GARRISON / 2) return;
        him.state<Army>().gain({{SHIELDMEN, GARRISON}});
        // Must grow by exactly what the army gained in the line before.
        actor.raised += GARRISON;
    }

    static void hear(Actor& actor) {
        // The exchange leaves the queue empty, so each message is applied once, in the order it
        // came; an insert and a later erase of the same id would otherwise end wrongly.
        for (const auto& [id, payload] : std::exchange(actor.guest.messages, {})) {
            // The type of the empty message passed in selects the handler: it is decoded and
            // handed on only if its ID matches.
            const auto on = [&, id = id, &payload = payload]<class M>(M message, const auto& take) {
                if (id == M::ID) decode(payload, message), take(message);
            };
            on(SC_GET_PLAYER_MARCH_INFO{}, [&](const auto& msg) {
                // Lists only add ids. A march leaves own through its removal message alone, so a
                // forgotten removal shows up in check.
                for (const pt_march_info& march : msg.march_list) actor.own.insert(march.march_id);
            });
            on(SC_REMOVE_PLAYER_MARCH{}, [&](const auto& msg) { actor.own.erase(msg.march_id); });
            on(SC_MILITARY_INFO_UPDATE{}, [&](const auto& msg) { actor.coming.insert(msg.military.march_id); });
            on(SC_MILITARY_INFO_DELETE{}, [&](const auto& msg) { actor.coming.erase(msg.ids.at(0)); });
            on(SC_UPDATE_PLAYER_HELP_MARCH{}, [&](const auto& msg) { actor.aid.insert(msg.march.march_id); });
            on(SC_REMOVE_PLAYER_HELP_MARCH{}, [&](const auto& msg) { actor.aid.erase(msg.ids.at(0)); });
        }
    }

    void check(Actor& actor) {
        hear(actor);
        Player& him = actor.guest.player;
        std::set<Id64> own, aid;
        std::int64_t fit = 0, wounded = 0;
        bool isHeroAway = false;
        for (const March* march : marches.of(him)) {
            own.insert(march->id);
            fit += countOf(march->troop.soldiers);
            wounded += countOf(march->troop.wounded);
            isHeroAway |= !march->troop.heroes.empty();
        }
        for (const March* march : cityOf(him).garrison()) aid.insert(march->id);
        // Every soldier ever raised is in exactly one place. If 600 march out, 100 die and 200 are
        // wounded, home is down by 600, against 300 fit, 200 wounded and 100 dead.
        ASSERT_EQ(atHome(actor.guest) + fit + wounded + inHospital(actor.guest) + actor.dead, actor.raised);
        ASSERT_EQ(countOf(him.state<Army>().away()), fit);
        // The orders send no hero but GUAN_YU, so any hero on a march means that he is away.
        ASSERT_EQ(him.state<Heroes>().get(GUAN_YU).state == HeroDefine::STATE::FIGHT, isHeroAway);
        ASSERT_EQ(actor.own, own);
        ASSERT_EQ(actor.aid, aid);
        // This holds one way only: an announced march must still exist, have a target and be
        // moving, but one that was never announced goes unnoticed here.
        for (const Id64 id : actor.coming)
            ASSERT_TRUE(marches.find(id) && marches.find(id)->target && !marches.find(id)->isStaying());
    }

    static constexpr int GUAN_YU = 5001;
    // The fixed seed repeats the same rolls in each run, so a reported step can be reached again.
    Random dice{11};
    // A deque does not move its elements as it grows, so references to actors stay valid.
    std::deque<Actor> actors;
};

TEST_F(MarchTurmoil, NoSoldierIsLostOrDoubledAndEveryClientKnowsItsMarches) {
    for (int step = 0; step < STEPS; ++step) {
        Actor& actor = dice.pick(actors);
        upset(actor);
        hear(actor);
        order(actor.guest);
        server.advance(static_cast<double>(dice.below(12)));
        // All four are checked, since one player's order can change the others' marches and
        // losses.
        for (Actor& each : actors) ASSERT_NO_FATAL_FAILURE(check(each)) << "at step " << step;
    }
    // Without at least one battle with several attacking parties, and one with several defending,
    // the run would have said nothing about shared fights.
    EXPECT_GT(
        std::ranges::count_if(battles, [](const FightResult& fought) { return fought.attackers.parties.size() > 1; }),
        0);
    EXPECT_GT(
        std::ranges::count_if(battles, [](const FightResult& fought) { return fought.defenders.parties.size() > 1; }),
        0);
}

}  // namespace
}  // namespace corvanth
