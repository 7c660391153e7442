// The server's half of the monarch: experience, equipment and talents.
#include "config/Params.h"
#include "config/Texts.h"
#include "config/defines/ItemDefine.h"
#include "protocol/EquipProtocol.h"
#include "protocol/ItemProtocol.h"
#include "protocol/KingProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/features/bag/Bag.h"
#include "server/features/bag/Trade.h"
#include "server/features/equipment/Armoury.h"
#include "server/features/lords/Lords.h"
#include "server/features/realm/MonsterLooted.h"
#include "server/features/talents/Talents.h"
#include "tests/server/features/PlayedRealm.h"

namespace corvanth {
namespace {

using namespace KingEquipDefine;
using namespace KingSkillDefine;
namespace MARCH_TYPE = SceneDefine::MARCH_TYPE;
namespace Search_Type = SceneDefine::Search_Type;

// Checks experience, energy, names, equipment and talents by sending one player's requests and
// then reading his state on the server. Each test first sets the scene with text commands or
// direct gains, then asks and compares the answer code with what changed. The helpers shorten
// this: gain returns the id of a new piece for later requests, and learn raises the level before
// it spends talent points. Refusals are tested as closely as successes, often by showing that
// nothing was used up.
struct MonarchServer : PlayedRealm {
    std::int64_t attribute(int key) { return my<King>().get(key); }
    // The new piece is taken to be the one with the highest id, so there must be room for it in
    // the armoury.
    int gain(int item) {
        my<Armoury>().gain(item, 1);
        return my<Armoury>().all().rbegin()->first;
    }
    // Both ends are included, and talents are learned in rising order. A failed ASSERT leaves only
    // this helper, not the test that called it.
    void learn(int first, int last) {
        me.command("level 50");
        for (int talent = first; talent <= last; ++talent)
            ASSERT_EQ(me.ask(CS_PLAYER_TALENT_UPGRADE{1, talent, ALL_LEVELS}), 0);
    }
};

TEST_F(MonarchServer, BuildingsAndMonstersGiveExperienceAndMonstersDropGear) {
    world.announce(Deed::Built{player, 1, 1, 2});
    EXPECT_EQ(attribute(KING_EXP), 24);
    ASSERT_EQ(send(me, MARCH_TYPE::MONSTER, plant(Search_Type::MONSTER, 1), GARRISON), 0);
    awaitAllHome();
    // The building gave 24, so the monster brought 20.
    EXPECT_EQ(attribute(KING_EXP), 44);
    EXPECT_EQ(my<Bag>().count(UPGRADE_ITEM_ID), 1);

    const std::size_t pieces = my<Armoury>().all().size();
    // A single soldier is sent so that the fight is lost.
    ASSERT_EQ(send(me, MARCH_TYPE::MONSTER, plant(Search_Type::MONSTER, 2), 1), 0);
    awaitAllHome();
    EXPECT_EQ(my<Bag>().count(UPGRADE_ITEM_ID), 1) << "a lost fight drops nothing";
    // The listeners put their loot into this list while the deed is announced; award then hands it
    // out, and one more piece must be there.
    std::vector<AwardLine> ofElite;
    world.announce(Deed::MonsterLooted{player, 1, true, ofElite});
    award(player, ofElite, SOURCE_ITEM_ATTACK_MONSTER);
    EXPECT_EQ(my<Armoury>().all().size(), pieces + 1);
    world.announce(Deed::Fought{player, Deed::Foe::Elite, 1, true, true});
    // Read after the elite fight, so the sum below needs no knowledge of what that gave. From 44
    // the item's 100 would reach only 144, short of the 150 that level 2 takes, so at least 6 must
    // have come since.
    const std::int64_t exp = attribute(KING_EXP);
    EXPECT_EQ(me.ask(CS_USC_BY_TID{140402, 1}), 0);
    EXPECT_EQ(attribute(KING_LEVEL), 2);
    EXPECT_EQ(attribute(KING_EXP), exp + 100 - 150);
}

TEST_F(MonarchServer, EnergyCostsMoreWithEachPurchaseOfADay) {
    me.command("money 5 1000");
    my<King>().set(KING_ENERGY, 0);
    me.ask(CS_BUY_MANUAL{});
    // This is already the price of the next purchase.
    EXPECT_EQ(me.last<SC_BUY_MANUAL_PANEL>().price, 75);
    server.advance(Calendar::DAY);
    // Nothing was asked since the day passed, so the server must have sent this panel by itself;
    // otherwise the last one would still say 75.
    EXPECT_EQ(me.last<SC_BUY_MANUAL_PANEL>().price, 50);
}

TEST_F(MonarchServer, EnergyIsNeverPouredAway) {
    constexpr int HUNDRED = 141204;
    me.command("item 141204 2");
    // From 420 the item would lead to 520 and is refused whole rather than cut to fit. From 400 it
    // reaches exactly 500 and is accepted.
    my<King>().set(KING_ENERGY, 420);
    EXPECT_NE(me.ask(CS_USC_BY_TID{HUNDRED, 1}), 0);
    EXPECT_EQ(attribute(KING_ENERGY), 420);
    my<King>().set(KING_ENERGY, 400);
    EXPECT_EQ(me.ask(CS_USC_BY_TID{HUNDRED, 1}), 0);
    EXPECT_EQ(attribute(KING_ENERGY), 500);
}

TEST_F(MonarchServer, OnlyAChineseNameGivesTheFlagAWord) {
    EXPECT_EQ(my<King>().text(KING_FLAG_NAME), "无");
    me.command("item " + std::to_string(int{systemParam(world, Params::RENAME_ITEM)}) + " 2");
    // The Latin name comes first, while the flag still has its initial word, and must leave it
    // alone; the second takes the first character of the new name.
    for (const auto& [name, word] : {std::pair{"Alexander", "无"}, {"曹孟德", "曹"}}) {
        me.ask(CS_CHANGE_NAME{name, 1});
        EXPECT_EQ(me.last<SC_CHANGE_NAME>().res, 0);
        EXPECT_EQ(my<King>().text(KING_FLAG_NAME), word);
    }
    // A new player with a Latin name starts with a word of his own, unlike one who is renamed to
    // such a name.
    EXPECT_EQ(Guest(world, "Zhao").player.state<King>().text(KING_FLAG_NAME), "汉");
}

TEST_F(MonarchServer, LevelsEndAtFiftyAndTheArmouryHasALimit) {
    // Far more experience than fifty levels need: the level stops at 50 and the experience at its
    // maximum.
    me.command("item 140401 1000000000");
    EXPECT_EQ(attribute(KING_LEVEL), 50);
    EXPECT_EQ(attribute(KING_KING), 342885);
    EXPECT_EQ(attribute(KING_EXP), attribute(KING_MAX_EXP));
    EXPECT_EQ(my<Talents>().pointsLeft(1), 257);
    me.command("item 140402 1");
    // At the highest level the item is refused and stays in the bag.
    EXPECT_EQ(me.ask(CS_USC_BY_TID{140402, 1}), Texts::HIGHEST_LEVEL);
    EXPECT_EQ(my<Bag>().count(140402), 1);

    const int stones = my<Bag>().count(UPGRADE_ITEM_ID),
              room = Armoury::MOST - static_cast<int>(my<Armoury>().all().size());
    // Two more than fit: the count stops at MOST, and ten upgrade items come into the bag in
    // return.
    my<Armoury>().gain(130101, room + 2);
    EXPECT_EQ(std::ssize(my<Armoury>().all()), Armoury::MOST);
    EXPECT_EQ(my<Bag>().count(UPGRADE_ITEM_ID), stones + 10);
}

TEST_F(MonarchServer, TheLeastPiecesMakeRoomButNoneThatHeWearsHasLockedOrImproved) {
    for (const int item : {UPGRADE_ITEM_ID, 143801, 143802, 143803}) me.command("item " + std::to_string(item) + " 50");
    me.command("level 5");
    // Four equal pieces, of which each gets a different reason to be kept: worn, locked, upgraded,
    // or given an inherited attribute. The last may take several donors, and those refused stay
    // behind as ordinary pieces.
    const int worn = gain(130101), locked = gain(130101), levelled = gain(130101), heir = gain(130101);
    ASSERT_EQ(me.ask(CS_EQUIP_OPERATION{WEAR, worn}), 0);
    ASSERT_EQ(me.ask(CS_EQUIP_OPERATION{LOCK, locked}), 0);
    ASSERT_EQ(me.ask(CS_EQUIP_OPERATION{UPGRADE, levelled}), 0);
    while (me.ask(CS_EQUIP_ATTR_INHERIT{heir, 1, gain(130101), 1}) != 0) continue;  // some have the same attribute

    // As many better pieces as the armoury can hold push out all the ordinary ones, leftover
    // donors included. The four stay, so only MOST - 4 of the new ones find room.
    my<Armoury>().gain(130108, Armoury::MOST);
    const auto& pieces = my<Armoury>().all();
    for (const int id : {worn, locked, levelled, heir}) EXPECT_TRUE(pieces.contains(id)) << id;
    const auto isBest = [](const auto& entry) { return entry.second.item == 130108; };
    EXPECT_EQ(std::ranges::count_if(pieces, isBest), Armoury::MOST - 4);
}

TEST_F(MonarchServer, RefusedWorkOnEquipmentCostsNothing) {
    me.command("level 5");
    me.command("item 143801 4");
    const int worn = gain(130101), locked = gain(130101), armour = gain(130201), bell = gain(130601),
              top = gain(130108);
    ASSERT_EQ(me.ask(CS_EQUIP_OPERATION{WEAR, worn}), 0);
    ASSERT_EQ(me.ask(CS_EQUIP_OPERATION{LOCK, locked}), 0);
    // All cases use the same pieces, which works because a refusal changes nothing. Id 99 is no
    // piece of his and 7 is no known operation.
    const struct {
        int operation, id, refusal;
    } CASES[] = {
        {WEAR, bell, TEXT_SLOT_CLOSED},   {WEAR, worn, TEXT_WORN_ALREADY},    {DECOMPOSE, worn, TEXT_TAKE_OFF_FIRST},
        {DECOMPOSE, locked, TEXT_LOCKED}, {UPGRADE, worn, REFUSED::NO_ITEMS}, {BREAK, worn, REFUSED::BAD_REQUEST},
        {BREAK, top, TEXT_TOP_TIER},      {WEAR, 99, REFUSED::BAD_REQUEST},   {7, worn, REFUSED::BAD_REQUEST}};
    for (const auto& [operation, id, refusal] : CASES)
        EXPECT_EQ(me.ask(CS_EQUIP_OPERATION{operation, id}), refusal) << operation << " of " << id;
    // The pairs are a piece with itself, two different items, and then the numbers 2 and 0 where
    // an accepted request has 1.
    for (const CS_EQUIP_ATTR_INHERIT& request :
         {CS_EQUIP_ATTR_INHERIT{worn, 1, worn, 1}, {worn, 1, armour, 1}, {worn, 2, locked, 1}, {worn, 0, locked, 0}})
        EXPECT_EQ(me.ask(request), REFUSED::BAD_REQUEST);
    // The five pieces gained above are all still there, so neither DECOMPOSE nor inheriting
    // consumed one.
    EXPECT_EQ(my<Armoury>().all().size(), 5u);
    EXPECT_EQ(my<Bag>().count(143801), 4);
}

TEST_F(MonarchServer, TheWeakestOfTheBestPiecesSetsEachSuit) {
    const auto valuesOf = [&](std::vector<EquipTier> pieces) {
        std::vector<int> values;
        for (const EquipSuitRow* row : suitRowsOf(content(world), std::move(pieces))) values.push_back(row->value);
        return values;
    };
    EXPECT_EQ(valuesOf({{5, 1}}), std::vector<int>{});
    // The order given does not matter. The best two are {4, 3} and {4, 1}, and the weaker sets
    // 1200; the larger suit reaches down to {2, 1} and is worth only 200. A single piece, as
    // above, makes no suit.
    EXPECT_EQ(valuesOf({{2, 1}, {4, 3}, {2, 1}, {4, 1}}), (std::vector{1200, 200}));
    EXPECT_EQ(valuesOf({{5, 1}, {5, 1}, {3, 2}, {3, 2}, {3, 1}, {2, 2}}), (std::vector{3000, 800, 200}));
}

TEST_F(MonarchServer, SkillsActForTheirTimeAndWaitForTheirCooldown) {
    constexpr int ATTACK = 60005, NOT_LEARNED = 509005, COOLING_DOWN = 509004, NO_MARCHES = 509007;
    EXPECT_EQ(me.ask(CS_USER_KING_SKILL{ATTACK}), NOT_LEARNED);
    learn(1001, 1032);
    learn(3001, 3004);
    // Read after learning, so that only the skill's own 1500 is measured.
    const std::int64_t attack = attribute(KING_ATTACK_ADD);
    ASSERT_EQ(me.ask(CS_USER_KING_SKILL{ATTACK}), 0);
    EXPECT_EQ(attribute(KING_ATTACK_ADD), attack + 1500);
    // The effect ends after exactly 1800 seconds, but the cooldown outlasts it.
    server.advance(1800);
    EXPECT_EQ(attribute(KING_ATTACK_ADD), attack);
    EXPECT_EQ(me.ask(CS_USER_KING_SKILL{ATTACK}), COOLING_DOWN);

    // A refused recall starts no cooldown, as the same skill works a few lines below.
    EXPECT_EQ(me.ask(CS_USER_KING_SKILL{RECALL}), NO_MARCHES);
    ASSERT_EQ(send(me, MARCH_TYPE::MONSTER, plant(Search_Type::MONSTER, 1), 100), 0);
    const int home = atHome(me);
    ASSERT_EQ(me.ask(CS_USER_KING_SKILL{RECALL}), 0);
    // No time passes after the skill is used, so the 100 are home at once.
    EXPECT_EQ(atHome(me), home + 100);

    const std::int64_t before = energy(me);
    ASSERT_EQ(me.ask(CS_USER_KING_SKILL{REST}), 0);
    EXPECT_EQ(energy(me), before + 30);
    ASSERT_EQ(me.ask(CS_USER_KING_SKILL{KingSkillDefine::DUEL}), 0);
    EXPECT_EQ(my<Home>().mayDuelUntil, world.clock.seconds() + 3600);
}

TEST_F(MonarchServer, TheThirdPageOpensWithCityAndVipAndIsThenFree) {
    constexpr int PAGE_LOCKED = 509008;
    EXPECT_EQ(me.ask(CS_ACTIVATE_TALENT_PAGE{3}), PAGE_LOCKED);
    // The refusal arrives twice, as the answer code and as a message with its own result.
    EXPECT_EQ(me.last<SC_TALENT_OPERATION>().res, FAILURE);
    while (attribute(KING_VIP_LEVEL) < VIP_FEER_LVL) me.command("vip 500");
    // Taken after the VIP level is reached, so that only the opening of the page could change it.
    const std::int64_t coins = attribute(KING_COIN);
    EXPECT_EQ(me.ask(CS_ACTIVATE_TALENT_PAGE{3}), 0);
    EXPECT_EQ(attribute(KING_COIN), coins);
    EXPECT_EQ(me.ask(CS_ACTIVATE_TALENT_PAGE{4}), PAGE_LOCKED);
}

TEST_F(MonarchServer, LordsHaveLevelsGearAndTalents) {
    world.state<Lords>().settle();
    Player& lord = *world.state<Lords>().all().front();
    EXPECT_GT(lord.state<King>().get(KING_LEVEL), 10);
    EXPECT_GT(lord.state<King>().get(KING_FIGHT_EQUIP), 0);
    // Talent points must all have been spent by the time settle returns.
    EXPECT_EQ(lord.state<Talents>().pointsLeft(1), 0);
}

}  // namespace
}  // namespace corvanth
