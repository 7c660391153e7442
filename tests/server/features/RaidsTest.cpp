// The other lords come for a player who has grown up, and for his allies.
#include "server/features/neighbours/Raids.h"

#include "config/rows/RaidRows.h"
#include "server/Journal.h"
#include "server/features/guild/Guilds.h"
#include "server/features/lords/Lords.h"
#include "server/features/war/WantedList.h"
#include "tests/platform/TemporaryFolder.h"
#include "tests/server/features/PlayedRealm.h"

namespace corvanth {
namespace {

using namespace SceneDefine;

// One march of a lord towards a city, noted once. The time is that of the world's clock when it
// was first seen on its way, not that of its arrival.
struct Visit {
    Id64 march;
    Player *lord, *host;
    int type;
    double time;

    // Whatever is not a scout counts as an attack.
    bool isAttack() const { return type != MARCH_TYPE::SPY; }
};

// Of the lords, from the moment on which they leave home for a city.
std::vector<Visit>& visitsIn(World& world, std::vector<Visit>& visits) {
    // Switches the raids on as well as listening. The listener keeps a reference to the vector,
    // which must therefore still be there whenever this world announces a march.
    world.state<RaidRules>().areOn = true;
    world.listen([&visits](const Deed::MarchChanged& deed) {
        const March& march = deed.march;
        // A march may be announced several times on its way, so its id is looked up first and the
        // earliest time stays. Troops on their way home are left out by isOutbound, and aid by
        // isHostile.
        if (march.owner().isLord() && march.isHostile && march.site.isCity() && march.isOutbound() &&
            !std::ranges::count(visits, march.id, &Visit::march))
            visits.push_back({march.id, &march.owner(), march.site.owner, march.type, march.owner().world.clock.now()});
    });
    return visits;
}

// Keeps two records: visits has the lords who set out, sieges the battles that were really fought
// at a city. A troop that turns back is found in the first and not in the second.
struct RaidsServer : PlayedRealm {
    static constexpr int EVENING = 3 * Calendar::HOUR;

    RaidsServer() : PlayedRealm(true) {
        visitsIn(world, visits);
        // Of several attacking parties only the first is noted as the lord.
        world.listen([this](const Deed::BattleFought& deed) {
            if (deed.site.isCity()) sieges.push_back({deed.result.attackers.parties.front().player, deed.site.owner});
        });
    }

    // Until this has come true, or for an evening. He does something now and then, or the lords would rest.
    template <class Done>
    static bool playUntil(GameServer& server, Guest& guest, const Done& done) {
        // Walks through three hours in steps of ten seconds and tests the condition before each.
        // At every sixtieth step, beginning with the first, the guest asks for something, which
        // keeps the lords active.
        for (int passed = 0; passed < EVENING && !done(); passed += 10) {
            if (passed % 600 == 0) guest.ask(CS_GET_PLAYER_MARCH_INFO{});
            server.advance(10);
        }
        // Asks once more, so that a condition met by the very last step still counts. A condition
        // with side effects must bear this extra call.
        return done();
    }
    template <class Done>
    bool playUntil(const Done& done) {
        return playUntil(server, me, done);
    }
    std::vector<Visit> to(const Player& host) const {
        std::vector<Visit> found;
        std::ranges::copy_if(visits, std::back_inserter(found),
                             [&](const Visit& visit) { return visit.host == &host; });
        return found;
    }
    // True only after a battle at his own city; a troop on the road is not enough.
    bool wasAttacked() const { return std::ranges::count(sieges, &player, &Siege::host); }
    // Looks at the latest visit alone, so scouts who set out after a troop make it false again.
    bool isUnderAttack() const { return !to(player).empty() && to(player).back().isAttack(); }

    struct Siege {
        Player *lord, *host;
    };
    std::vector<Siege> sieges;
    std::vector<Visit> visits;
};

// Goes through the reasons to stay away one after another in the same world: first the shield and
// the small city together, then the open city, and at last the player who has left.
TEST_F(RaidsServer, ScoutsComeFirstAndATroopLaterButNotToNewcomersOrBehindAShieldOrToSomebodyWhoHasLeft) {
    Guest newcomer{world, "新人"};
    newcomer.command("city 8");
    my<Buffs>().start(1003);
    EXPECT_FALSE(playUntil([&] { return !to(player).empty() || !to(newcomer.player).empty(); }));

    // Nothing but the shield changes here, so the visits that follow show that it had kept the
    // lords away.
    my<Buffs>().end(BuffDefine::AvoidWar);
    ASSERT_TRUE(playUntil([&] { return isUnderAttack(); }));
    // The first visit must be the scouts and the latest the troop, both of one lord, with at least
    // the notice of the row between their departures.
    const Visit scouts = to(player).front(), troop = to(player).back();
    EXPECT_FALSE(scouts.isAttack());
    EXPECT_EQ(scouts.lord, troop.lord);
    EXPECT_GE(troop.time - scouts.time, content(world).getConfig<RaidRow>(9).notice);
    EXPECT_EQ(me.last<SC_MILITARY_INFO_UPDATE>().military.player_name, troop.lord->name);

    // The troop is already on its way when he leaves. After a whole day there must still have been
    // no battle at his city.
    me.leave();
    server.advance(Calendar::DAY);
    EXPECT_FALSE(wasAttacked()) << "they turn back at a closed door";
}

TEST_F(RaidsServer, NobodyAttacksAGameThatIsOnlyOpenButTheScoutsLordIsStillThereAfterwards) {
    ASSERT_TRUE(playUntil([&] { return !to(player).empty(); }));
    const Player* scout = to(player).back().lord;
    // The clock runs for eight hours without a single request from him, unlike in playUntil, and
    // no troop may have set out meanwhile.
    server.advance(8 * Calendar::HOUR);  // the device sleeps
    EXPECT_FALSE(isUnderAttack());
    ASSERT_TRUE(playUntil([&] { return isUnderAttack(); }));
    EXPECT_EQ(to(player).back().lord, scout);
}

// Four visits a day for up to fourteen days make 56 turns at most; the loop ends at the first
// battle. After each ten minutes inside, the rest of the quarter of a day passes with him gone.
TEST_F(RaidsServer, WhoLooksInForTenMinutesIsAttackedAsWell) {
    constexpr int VISITS_A_DAY = 4, A_VISIT = 600;
    for (int visit = 0; visit < 14 * VISITS_A_DAY && !wasAttacked(); ++visit) {
        me.enter();
        server.advance(A_VISIT);
        me.leave();
        server.advance(Calendar::DAY / VISITS_A_DAY - A_VISIT);
    }
    EXPECT_TRUE(wasAttacked());
}

TEST_F(RaidsServer, AFewComeInADayOneAtATimeAndNobodyToOneWhoHasJustLost) {
    const RaidRow& row = content(world).getConfig<RaidRow>(9);
    // Soldiers and bonuses let him win his battles. A defeat would keep the lords away, as the
    // second half shows, and the number of the day would not be reached.
    my<Army>().gain({{SHIELDMEN, 60'000}});
    my<Bonuses>().set(BonusSource::Talents, {{KING_ATTACK_ADD, 50'000}, {KING_HP_ADD, 50'000}});
    // The limit holds for a calendar day, so counting starts at midnight with an empty list. Four
    // evenings of three hours stay within that day.
    server.advance(world.calendar.nextDay() - world.clock.now());
    visits.clear();
    for (int evening = 0; evening < 4; ++evening)
        playUntil([&] {
            // Checked at each step of ten seconds. The condition comes true only when two enemies
            // are there together, so normally the evenings run to their full length.
            const auto comers = std::ranges::count_if(cityOf(player).visitors(), &March::isHostile);
            EXPECT_LE(comers, 1);
            return comers > 1;
        });
    EXPECT_TRUE(wasAttacked());
    EXPECT_EQ(std::ranges::count_if(to(player), &Visit::isAttack), row.a_day);

    // Without defenders the next attack is a defeat. The following midnight opens a new day, so
    // the limit of the day before cannot hold that attack back.
    my<Army>().loseAtHome(my<Army>().defenders());
    server.advance(world.calendar.nextDay() - world.clock.now());
    sieges.clear();
    ASSERT_TRUE(playUntil([&] { return wasAttacked(); }));
    visits.clear();
    // Seven evenings are 21 hours after the defeat. Should somebody come, the list stays filled,
    // the remaining evenings end at once and the check below fails.
    for (int evening = 0; evening < 7; ++evening) playUntil([&] { return !to(player).empty(); });
    EXPECT_TRUE(to(player).empty());
}

TEST_F(RaidsServer, NoMoreComeInADayWhereTwoMayComeAtOnce) {
    me.command("city 15");
    my<Army>().gain({{SHIELDMEN, 200'000}});
    my<Bonuses>().set(BonusSource::Talents, {{KING_ATTACK_ADD, 50'000}, {KING_HP_ADD, 50'000}});
    std::set<std::int64_t> counts;
    for (int day = 0; day < 6; ++day) {
        server.advance(world.calendar.nextDay() - world.clock.now());
        sieges.clear();
        // The condition never comes true, so each day has nine hours of play.
        for (int evening = 0; evening < 3; ++evening) playUntil([] { return false; });
        counts.insert(std::ranges::count(sieges, &player, &Siege::host));
    }
    // The set is sorted and its last element is the largest count of the six days. Being equal to
    // a_day, it shows that the limit is reached and also not passed.
    EXPECT_EQ(*counts.rbegin(), content(world).getConfig<RaidRow>(15).a_day);
}

TEST_F(RaidsServer, AlliesAreAttackedInHisPlaceAndHelpHim) {
    Guild& guild = world.state<Guilds>().found(player, {.name = "燕云十八骑", .mostMembers = 30});
    // Two lords become members, so that there are allies who can be attacked and who can send aid.
    for (const char* name : {"公孙瓒", "张鲁"}) guild.admit(*world.state<Lords>().find(name));
    Player* attacker = nullptr;
    bool isHelped = false;
    // Stops as soon as both things have been seen, or after five days. Each day has three hours of
    // play and then the other 21 hours without him.
    for (int day = 0; day < 5 && !(attacker && isHelped); ++day) {
        playUntil([&] {
            for (const auto& [lord, host] : sieges)
                if (host != &player && areAllied(*host, player)) attacker = lord;
            // Aid may be gone again at the next step, so the flag only ever turns true and
            // remembers it.
            isHelped |= cityOf(player).aidRoom().taken > 0;
            return attacker && isHelped;
        });
        server.advance(Calendar::DAY - EVENING);
    }
    EXPECT_TRUE(isHelped);
    ASSERT_TRUE(attacker);
    // The list belongs to the guild: whoever attacks one member is wanted by all.
    EXPECT_TRUE(guild.state<WantedList>().holds(*attacker));
}

// Scouts set out in one world, which is then saved; a second server reads the file, and the first
// to come there must be the same lord with a troop.
TEST_F(RaidsServer, ASavedWorldKnowsWhoHasScoutedAndComesNext) {
    ASSERT_TRUE(playUntil([&] { return !to(player).empty(); }));
    server.advance(120);
    const TemporaryFolder folder;
    const std::string file = folder.path() + "world";
    {
        // The journal lives in a block of its own, so it is closed before the second server opens
        // the same file.
        Journal journal(file);
        journal.begin({world.clock.now()}, world.write());
    }
    // The second server starts at the time at which the first was saved, so no hours are lost
    // between them.
    GameServer later(
        {.startTime = world.clock.now(), .log = server.settings().log, .hasLords = true, .saveFile = file});
    std::vector<Visit> after;
    // Listening begins before the features are added, so the first march cannot be missed.
    visitsIn(later.world(), after);
    addFeatures(later);
    // Players of the old world are other objects, so he is looked up by his id here, and the lords
    // are compared by name below.
    Guest back(later.world().playerAsked(player.id));
    const auto come = [&] { return std::ranges::find(after, &back.player, &Visit::host); };
    ASSERT_TRUE(playUntil(later, back, [&] { return come() != after.end(); }));
    EXPECT_TRUE(come()->isAttack());
    EXPECT_EQ(come()->lord->name, to(player).front().lord->name);
}

}  // namespace
}  // namespace corvanth
