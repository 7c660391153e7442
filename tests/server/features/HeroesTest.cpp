/*
 * Plays the hero requests of one player against a running server: levels, stars, skills, posts,
 * the wall and the draws. A test first sets the scene with command lines through gm(), then sends
 * requests, where 0 means granted and anything else is a refusal. The outcome is read from the
 * player's own state, such as his bag, skill bank and bonuses, or from the last message his client
 * heard. The draws also depend on the server's clock, which the tests move on to earn free ones.
 */
#include "server/features/hero/Heroes.h"

#include "config/rows/HeroRows.h"
#include "protocol/HeroProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "server/Content.h"
#include "server/features/bag/Bag.h"
#include "server/features/city/City.h"
#include "server/features/commands/Commands.h"
#include "server/features/hero/SkillBank.h"
#include "server/features/king/King.h"
#include "server/features/lords/Lords.h"
#include "tests/server/PlayedWorld.h"

namespace corvanth {
namespace {

using namespace HeroDefine;
using namespace RecruitDefine;

constexpr int ZHOU_CANG = 3001, ZHANG_ZHAO = 3008, GUAN_YU = 5001;
// Two items for gaining levels, and the refusal for a hero whose stars allow no higher level.
constexpr int SMALL_BOOK = 140801, LARGE_BOOK = 140803, STAR_LIMIT = 14761;

struct HeroesServer : PlayedWorld {
    // Runs the line directly on the player's state, so no client request is involved.
    void gm(const std::string& line) { world.state<Commands>().run(player, line); }
    const Hero& hero(int id) { return my<Heroes>().get(id); }
    // Skills are drawn with a request of their own, which has no type. Returns the refusal, so 0
    // is a successful draw.
    int draw(int type, int times) {
        return type == RECRUIT_TYPE::Skill ? me.ask(CS_RECRUIT_SKILL{times, 0})
                                           : me.ask(CS_RECRUIT_HERO{type, times, 0});
    }
    // Whole, or as all the fragments of one that he has.
    bool isHero(const pt_recruit_data& result, int leastQuality) {
        // The rows have to be searched because a result in fragments names their item and not the
        // hero. The number must match exactly: fewer fragments than the row asks for count as a
        // miss.
        return std::ranges::any_of(content(world).getConfig<HeroRow>(), [&](const HeroRow& row) {
            return row.quality >= leastQuality &&
                   (result.id == row.key || (result.tid == row.fragment_id.id && result.num == row.fragment));
        });
    }
};

TEST_F(HeroesServer, RefusesWithoutTakingAnything) {
    // He gets something of what the requests could consume, so that a wrong deduction would show
    // in the comparison at the end. ZHANG_ZHAO is left out on purpose of the list: what is asked
    // for him must fail.
    for (const char* line : {"hero 3001 40", "hero 5001 120", "item 140801 5", "item 140501 5", "item 141801 500",
                             "skill 2001 1", "skill 1003 1"})
        gm(line);
    // The list is turned into the bytes of a message, which compares each field and the order of
    // the stacks at once.
    const auto items = Player::bytesOf(SC_USE_ITEM_LIST{0, 0, my<Bag>().items()});
    const auto bank = my<SkillBank>().all();
    EXPECT_EQ(me.ask(CS_HERO_UP_LEVEL{ZHOU_CANG, SMALL_BOOK, ONE_ITEM}), STAR_LIMIT);
    // Skill 1003 is in the bank once, so splitting 2 asks for more than there is, and -1 is no
    // valid number at all.
    const int refusals[] = {
        me.ask(CS_HERO_UP_LEVEL{GUAN_YU, 0, ONE_KEY}),
        me.ask(CS_HERO_UP_LEVEL{ZHANG_ZHAO, SMALL_BOOK, ONE_ITEM}),
        me.ask(CS_HERO_UP_STAR{GUAN_YU}),
        me.ask(CS_HERO_UP_STAR{ZHOU_CANG}),
        me.ask(CS_COMPOUND_HERO{GUAN_YU}),
        me.ask(CS_STUDY_SKILL{ZHOU_CANG, 2, 2001}),
        me.ask(CS_STUDY_SKILL{ZHOU_CANG, 3, 1003}),
        me.ask(CS_STUDY_SKILL{ZHOU_CANG, 1, 1003}),
        me.ask(CS_UP_SKILL_LEVEL{GUAN_YU, 50001, 140501, ONE_ITEM}),
        me.ask(CS_FORGET_SKILL{GUAN_YU, 50001}),
        me.ask(CS_SPLIT_SKILL_ONE{0, 1003, 2}),
        me.ask(CS_SPLIT_SKILL_ONE{0, 1003, -1}),
        me.ask(CS_RECRUIT_HERO{RECRUIT_TYPE::Hight, RECRUIT_EXTRACT_TYPE::Free, 0}),
        me.ask(CS_RECRUIT_HERO{RECRUIT_TYPE::God, RECRUIT_EXTRACT_TYPE::One, 0}),
        me.ask(CS_APPOINT_HERO{BUILD_TYPE::WaterWheel, 2, GUAN_YU}),
        me.ask(CS_APPOINT_HERO{BUILD_TYPE::King, 1, GUAN_YU}),
        me.ask(CS_WALL_DEFENSE{3, GUAN_YU}),
    };
    // The loop variable must stay a reference: its address minus the start of the array is the
    // position that a failure prints.
    for (const int& refusal : refusals) EXPECT_NE(refusal, 0) << "request " << &refusal - refusals;
    EXPECT_EQ(Player::bytesOf(SC_USE_ITEM_LIST{0, 0, my<Bag>().items()}), items);
    EXPECT_EQ(my<SkillBank>().all(), bank);
}

TEST_F(HeroesServer, OneKeyWastesNoBookAndTheRestCountsAfterTheNextStar) {
    for (const char* line : {"hero 3001 39", "item 140801 10", "item 140803 3", "item 141821 25"}) gm(line);
    EXPECT_EQ(me.ask(CS_HERO_UP_LEVEL{ZHOU_CANG, 0, ONE_KEY}), 0);  // 9480 are missing
    // The small books cover the missing points by themselves, so no large one may be opened.
    EXPECT_EQ(my<Bag>().count(LARGE_BOOK), 3);
    EXPECT_EQ(hero(ZHOU_CANG).progress.level, 40);

    // Back to the same need, but the small books that remain no longer suffice. One large book is
    // opened, and it holds more than level 40 can take.
    gm("hero 3001 39");
    EXPECT_EQ(me.ask(CS_HERO_UP_LEVEL{ZHOU_CANG, 0, ONE_KEY}), 0);
    EXPECT_EQ(my<Bag>().count(LARGE_BOOK), 2);
    // No further book is used from here on. Level 41 can come only from the surplus, which was
    // kept until the new star allowed it.
    for (int step = 0; step < STEPS_PER_STAR; ++step) EXPECT_EQ(me.ask(CS_HERO_UP_STAR{ZHOU_CANG}), 0);
    EXPECT_EQ(hero(ZHOU_CANG).progress.level, 41);
}

TEST_F(HeroesServer, AMarchTakesHimFromTheWallAndMakesHimWiser) {
    for (const char* line : {"hero 5001 20", "skill 1012 1"}) gm(line);
    me.ask(CS_STUDY_SKILL{GUAN_YU, 2, 1012});
    me.ask(CS_WALL_DEFENSE{2, GUAN_YU});
    EXPECT_EQ(my<Bonuses>().get(KING_BURN_SPEED_DOWN), 422);

    Heroes& heroes = my<Heroes>();
    // The leaders are checked first and then passed on unchanged to sendOut, troopBonuses, gainExp
    // and bringHome, which all act on the same heroes.
    const Heroes::Leaders leaders = heroes.checkLeaders(0, GUAN_YU);
    heroes.sendOut(leaders);
    // His skill protects the city only while he stands on the wall; on the road his bonuses go to
    // the troop instead.
    EXPECT_EQ(my<Bonuses>().get(KING_BURN_SPEED_DOWN), 0);
    EXPECT_EQ(heroes.troopBonuses(leaders).at(KING_ATTACK_ADD), 4224);
    EXPECT_NE(me.ask(CS_WALL_DEFENSE{1, GUAN_YU}), 0);

    const std::int64_t power = my<King>().get(KING_FIGHT_HERO);
    heroes.gainExp(leaders, 1'000'000);
    heroes.bringHome(leaders);
    // A million points do not carry him past 40, where his stars hold him, just as they hold the
    // other hero above.
    EXPECT_EQ(me.last<SC_HERO_INFO>().hero_list.at(0).lvl, 40);
    EXPECT_GT(my<King>().get(KING_FIGHT_HERO), power);
}

TEST_F(HeroesServer, APostFollowsItsHero) {
    gm("hero 3008 1");
    me.ask(CS_APPOINT_HERO{BUILD_TYPE::WaterWheel, 1, ZHANG_ZHAO});
    // Two parts add up to 760. With four times the politics the sum below is 3040, so both parts
    // grow with it.
    EXPECT_EQ(my<Bonuses>().get(KING_OUTPUT_FOOD), 480 + 280);
    gm("hero 3008 26");  // four times his politics
    EXPECT_EQ(my<Bonuses>().get(KING_OUTPUT_FOOD), 4 * 760);
    me.ask(CS_APPOINT_HERO{BUILD_TYPE::WelfareHouse, 1, ZHANG_ZHAO});
    EXPECT_EQ(my<Bonuses>().get(KING_OUTPUT_FOOD), 0);
    // Taking the new post empties the old one, and the answer lists that too: its second entry has
    // hero 0, which means nobody.
    EXPECT_EQ(me.last<SC_APPOINT_HERO>().update_appoint_list.at(1).hero_list.at(0).hero_id, 0);
}

TEST_F(HeroesServer, TenDrawsKeepTheirPromiseAndNoHeroComesTwice) {
    // Thirty rounds of ten draws use up exactly these 300.
    gm("item 142002 300");
    std::vector<int> drawn;
    for (int round = 0; round < 30; ++round) {
        ASSERT_EQ(me.ask(CS_RECRUIT_HERO{RECRUIT_TYPE::Hight, RECRUIT_EXTRACT_TYPE::Ten, 0}), 0);
        const auto results = me.last<SC_RECRUIT_ITEM>().recruit_data_list;
        ASSERT_EQ(results.size(), 10u);
        EXPECT_TRUE(isHero(results[0], COLOR_TYPE::PURPLE));
        for (const pt_recruit_data& result : results)
            if (result.id != 0) drawn.push_back(result.id);
    }
    // Only whole heroes have been counted. If one had come twice, more would have been drawn than
    // he owns.
    EXPECT_EQ(drawn.size(), my<Heroes>().all().size());
}

TEST_F(HeroesServer, TenDrawsKeepTheirPromiseAlsoOneByOneAndForFree) {
    for (const char* line : {"item 142001 300", "item 142002 300", "item 142003 300"}) gm(line);
    for (const int type : {RECRUIT_TYPE::Normal, RECRUIT_TYPE::Hight, RECRUIT_TYPE::Skill}) {
        int inVain = 0;
        for (int times = 0; times < 300; ++times) {
            server.advance(3600);
            // A refusal is not 0, so the paid draw is made only when there is no free one. Both
            // kinds feed the same count.
            if (draw(type, RECRUIT_EXTRACT_TYPE::Free)) EXPECT_EQ(draw(type, RECRUIT_EXTRACT_TYPE::One), 0);
            const pt_recruit_data result = me.last<SC_RECRUIT_ITEM>().recruit_data_list.at(0);
            const bool isPromised =
                type == RECRUIT_TYPE::Skill
                    ? result.id != 0
                    : isHero(result, type == RECRUIT_TYPE::Hight ? COLOR_TYPE::PURPLE : COLOR_TYPE::BLUE);
            // Counts the misses in a row. Nine are allowed, so the tenth draw at the latest has to
            // keep the promise.
            inVain = isPromised ? 0 : inVain + 1;
            ASSERT_LT(inVain, 10) << "of type " << type;
        }
    }
}

TEST_F(HeroesServer, FreeDrawsAreCountedByTheDay) {
    const CS_RECRUIT_HERO free{RECRUIT_TYPE::Normal, RECRUIT_EXTRACT_TYPE::Free, 0};
    for (int draw = 0; draw < 3; ++draw) {
        EXPECT_EQ(me.ask(free), 0);
        // Refused because of the wait between two free draws, which 300 seconds satisfy.
        EXPECT_NE(me.ask(free), 0);
        server.advance(300);
    }
    // The wait is over here, so this refusal comes from the daily number: three are used up.
    EXPECT_NE(me.ask(free), 0);
    server.advance(24 * 3600);
    EXPECT_EQ(me.ask(free), 0);
}

TEST_F(HeroesServer, EveryLordHasHeroesToSendOut) {
    world.state<Lords>().settle();
    for (Player* lord : world.state<Lords>().all()) EXPECT_GE(lord->state<Heroes>().all().size(), 2u) << lord->name;
    EXPECT_EQ(world.state<Lords>().all().front()->state<Heroes>().defenders().size(), 2u);
}

}  // namespace
}  // namespace corvanth
