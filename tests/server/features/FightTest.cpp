/*
 * Runs single fights on hand-built sides, with soldier values from the Content tables and no
 * server around them. Most cases compare fights that differ in one thing, be it an advantage, a
 * kind of soldier or the side that attacks; another draws armies at random and checks that the
 * sums agree. The dice are built anew from the seed for each fight, so equal sides and an equal
 * seed give the same result, and results of separate fights can be compared.
 */
#include "server/features/fight/Fight.h"

#include <gtest/gtest.h>

#include "config/rows/ArmyRows.h"
#include "server/Content.h"

namespace corvanth {
namespace {

constexpr int SHIELDMEN = 1001, SPEARMEN = 1002, VETERANS = 1003, RIDERS = 1101, ARCHERS = 1201, FALLING_ROCKS = 1401;

struct FightTest : testing::Test {
    // Builds a side of one party. The party is there even when no squads are given, which lets the
    // tests hang traps on parties[0] of an otherwise empty city.
    static Side side(std::vector<Squad> squads, Bonuses::List bonuses = {}) {
        return {.parties = {{.bonuses = std::move(bonuses), .squads = std::move(squads)}}};
    }
    FightResult between(const Side& attackers, const Side& defenders, int seed = 1) {
        return fight(tables.tables, attackers, defenders, Random(seed));
    }

    Content tables;
};

TEST_F(FightTest, EveryAdvantageDecidesAFightBetweenEquals) {
    const Side plain = side({{SHIELDMEN, 1000}});
    Side withAlly = plain, withTraps = plain, withTowers = plain;
    withAlly.parties.push_back({.squads = {{SHIELDMEN, 200}}});
    withTraps.parties[0].traps = {{FALLING_ROCKS, 500}};
    withTowers.towerAttack = 20'000;
    // In each pair the first side should win. Where a pair is about the kind of soldier, numbers
    // are equal or against the better side: 1000 riders must beat 1100 archers.
    const std::pair<Side, Side> betterAndWorse[] = {{side({{SHIELDMEN, 1200}}), plain},
                                                    {side({{VETERANS, 1000}}), plain},
                                                    {side({{SHIELDMEN, 1000}}, {{KING_SHIELD_ATTACK, 2500}}), plain},
                                                    {side({{SHIELDMEN, 1000}}, {{KING_SHIELD_HP, 5000}}), plain},
                                                    {side({{SPEARMEN, 1000}}), side({{RIDERS, 1000}})},
                                                    {side({{RIDERS, 1000}}), side({{ARCHERS, 1100}})},
                                                    {withAlly, plain},
                                                    {withTraps, plain},
                                                    {withTowers, plain}};
    // Each pair is fought both ways round under five seeds, so neither attacking first nor lucky
    // dice can pass for the advantage. The loop variable must stay a reference, because its
    // address gives the index printed on failure.
    for (const auto& pair : betterAndWorse)
        for (int seed = 0; seed < 5; ++seed) {
            EXPECT_TRUE(between(pair.first, pair.second, seed).attackersWon) << &pair - betterAndWorse;
            EXPECT_FALSE(between(pair.second, pair.first, seed).attackersWon) << &pair - betterAndWorse;
        }
}

TEST_F(FightTest, SiegeEnginesTakeAFifthLessFromWhatTheyAreMadeAgainst) {
    constexpr int CARTS = 1301, CATAPULTS = 1302, MANY = 100'000;
    Side towers = side({}), rocks = side({});
    towers.towerAttack = 10'000 * 100;
    rocks.parties[0].traps = {{FALLING_ROCKS, 10'000}};
    // Weighed by his toughness, a soldier's loss tells how hard he was struck.
    const auto blows = [&](int soldier, const Side& city) {
        const SoldierRow& row = tables.tables.getConfig<SoldierRow>(soldier);
        return 1. * (MANY - between(side({{soldier, MANY}}), city).attackers.survivors()) * (row.defence + row.hp);
    };
    EXPECT_NEAR(blows(CARTS, towers) / blows(ARCHERS, towers), 0.8, 0.01);
    EXPECT_NEAR(blows(CATAPULTS, rocks) / blows(ARCHERS, rocks), 0.8, 0.01);
    // Carts against rocks are the control: an engine that meets what it isn't made against gets no
    // discount.
    EXPECT_NEAR(blows(CARTS, rocks) / blows(ARCHERS, rocks), 1, 0.01);
}

TEST_F(FightTest, LossesAddUpWhateverMeets) {
    Random random(3);
    const auto anySide = [&] {
        Side drawn{.fate = {random.between(0, 10000), random.between(0, 10000), random.between(0, 10000)}};
        for (int parties = random.between(1, 3); parties > 0; --parties) {
            Party& party = drawn.parties.emplace_back();
            // The inner draw picks the magnitude and the outer one the number, so squads of a few
            // men turn up beside squads of up to 1 << 23, or 8,388,608. Such a spread brings out
            // rounding and overflow errors that even armies would hide.
            for (const int soldier : {SHIELDMEN, VETERANS, RIDERS, ARCHERS})
                party.squads.push_back({soldier, random.between(1, 1 << random.between(0, 23))});
        }
        return drawn;
    };
    for (int seed = 0; seed < 200; ++seed) {
        const Side attackers = anySide(), defenders = anySide();
        const FightResult result = between(attackers, defenders, seed);
        for (const auto& [own, foe] :
             {std::pair{&result.attackers, &result.defenders}, {&result.defenders, &result.attackers}}) {
            // Every kill on one side must be a dead or wounded man on the other, checked in both
            // directions.
            EXPECT_EQ(own->sum(&Squad::kills), foe->sum(&Squad::dead) + foe->sum(&Squad::wounded));
            for (const Party& party : own->parties)
                for (const Squad& squad : party.squads)
                    ASSERT_TRUE(squad.dead >= 0 && squad.saved <= squad.wounded &&
                                squad.recovered <= squad.survivors());
        }
        EXPECT_GT((result.attackersWon ? result.attackers : result.defenders).survivors(), 0);
        // Fighting again with the same seed must repeat the result.
        EXPECT_EQ(between(attackers, defenders, seed).attackers.survivors(), result.attackers.survivors());
    }
}

TEST_F(FightTest, AnEmptyCityFallsButItsTrapsStrikeOnce) {
    Side city = side({});
    EXPECT_EQ(between(side({{SHIELDMEN, 100}}), city).attackers.survivors(), 100);
    city.parties[0].traps = {{FALLING_ROCKS, 100}};
    const FightResult result = between(side({{SHIELDMEN, 100}}), city);
    EXPECT_TRUE(result.attackersWon);
    EXPECT_LT(result.attackers.survivors(), 100);
    // Of the 100 traps 15 are used up, although no soldier stood beside them.
    EXPECT_EQ(result.defenders.trapsLost(), 15);
}

}  // namespace
}  // namespace corvanth
