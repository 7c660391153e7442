// The rules of heroes that no single screen shows whole: numbers, orders and marks.
#include "config/ConfigManager.h"
#include "config/defines/AttributeDefine.h"
#include "config/rows/HeroRows.h"
#include "core/SceneDefine.h"
#include "core/events/HeroEvents.h"
#include "package/goods/hero/HeroController.h"
#include "package/goods/hero/widgets/HeroWidgets.h"
#include "protocol/ProtocolType.h"
#include "tests/game/PlayedGame.h"

namespace corvanth {
namespace {

using namespace HeroDefine;
using Ids = std::vector<int>;

// Checks the hero model mostly without screens: attribute and skill arithmetic, the order in which
// heroes are offered for a task, and the marks on newly gained skills. Heroes come from the game's
// own commands or from records fed straight into the model, and results are read from the model or
// its tables. Only the last test opens a screen, to show a hero whom the player does not own.
constexpr int ZHOU_CANG = 3001, LIAO_HUA = 3002, MI_ZHU = 3006, LU_SU = 3007, HUANG_ZHONG = 4002, GUAN_YU = 5001;

struct HeroRules : PlayedGame {
    HeroRules() { enterGame(); }

    HeroModel& heroes() { return model<HeroModel>(); }
    void own(const Ids& ids) {
        for (int id : ids) gm("hero " + std::to_string(id) + " 1");
    }
    // Plays a server record into the model to change a hero's state. The attributes, power and
    // main skill are copied from the hero held now, so that the sorting checks see a change of
    // state alone. The hero must be owned already.
    void hear(int id, int state) {
        const HeroVo& hero = heroes().getHero(id);
        const pt_hero_info record{id,
                                  1,
                                  0,
                                  170,
                                  1,
                                  0,
                                  hero.getAttributeControl(),
                                  hero.getAttributePolitic(),
                                  0,
                                  hero.getFight(),
                                  state,
                                  {{1, hero.getMainSkillID(), 1, 0}}};
        heroes().parseServerDate({&record, 1});
    }
    static Ids idsOf(const HeroModel::Heroes& list) {
        Ids ids;
        for (const HeroVo& hero : list) ids.push_back(hero.getID());
        return ids;
    }
};

TEST_F(HeroRules, AttributesGrowWithLevelAndRank) {
    HeroRow hero;
    hero.quality = COLOR_TYPE::BLUE;
    hero.type = TYPE::CONTROL;
    hero.control = 100;
    hero.politics = 50;
    hero.brain = 30;
    const HeroTables& tables = heroes().tables();
    // Control is the hero's main attribute and grows faster: 100 x 1.36 = 136, against 50 x 1.3 =
    // 65 and 30 x 1.3 = 39 for the others.
    EXPECT_EQ(tables.attributesAt(hero, 2, 2), (HeroAttributes{136, 65, 39}));
    EXPECT_EQ(tables.maxAttributes(hero, 5), (HeroAttributes{2752, 1111, 667}));
    // Level 120 and rank 21 are where a hero of five stars ends, so both ways of reckoning must
    // meet there.
    EXPECT_EQ(tables.attributesAt(hero, 120, 21), tables.maxAttributes(hero, 5));
    // There is no sixth star; asking for it gives zeros.
    EXPECT_EQ(tables.maxAttributes(hero, 6), HeroAttributes{});
    EXPECT_EQ(heroes().getNextUpStarNeedItemNum(COLOR_TYPE::BLUE, 2, 3), 20);
    // Nothing comes after five stars, so no items are needed.
    EXPECT_EQ(heroes().getNextUpStarNeedItemNum(COLOR_TYPE::ORANGE, 5, 0), 0);
}

TEST_F(HeroRules, SkillValuesAreCutWithoutLosingAHundredth) {
    // In floating point 0.29 x 100 is slightly below 29 and 0.07 x 100 slightly above 7. Plain
    // cutting would give 28, and plain rounding up 8.
    EXPECT_EQ(SkillValue(0.29, 0, 1, 100).roundedDown(), 29);
    EXPECT_EQ(SkillValue(0.07, 0, 1, 100).roundedUp(), 7);
    using Texts = HeroModel::SkillTexts;
    // At 0.3% for each 100 points, 99 points make 0.297%, which is cut to 0.29% and not rounded to
    // 0.3%.
    EXPECT_EQ(HeroModel::getSkillAttrIncValueByMainAttrValue(99, 1003, 1), (Texts{"0.29%", "0.3%"}));
    EXPECT_EQ(HeroModel::getSkillAttrIncValueByMainAttrValue(101, 1001, 2), (Texts{"82", "81"}));
    EXPECT_EQ(HeroModel::getHeroSkillEffectValue(1001, 1), (Texts{"", "68"}));
    EXPECT_EQ(HeroModel::getHeroSkillNextEffectValue(1001, 1), (Texts{"67.5"}));
}

TEST_F(HeroRules, ShortDescriptionsAreWholeSentences) {
    // Goes through the whole table, so a newly added skill is checked as well, and a failure names
    // its key.
    for (const HeroSkillRow& skill : Game->Config.getConfig<HeroSkillRow>())
        EXPECT_TRUE(describeSkillBriefly(skill.key, {}).ends_with("。")) << skill.key;
}

TEST_F(HeroRules, EachTaskHasItsOwnBestHero) {
    own({ZHOU_CANG, LIAO_HUA, MI_ZHU, LU_SU, HUANG_ZHONG});
    const MarchTarget monster{SceneDefine::World_SCENE_OBJ_TYPE::MONSTER_TYPE, SceneDefine::MONSTER_TYPE::NORMAL};
    const MarchTarget wood{.subtype = SceneDefine::RESOURCE_TYPE::WOOD}, withInfantry{.soldier = 1001};
    // The same heroes are on offer in all three calls, yet the first pick changes with the target,
    // the soldiers or the resource.
    EXPECT_EQ(heroes().getMarchRecommonHero(CHOOSE_ACT::March, 2, {}, monster), (Ids{LIAO_HUA, HUANG_ZHONG}));
    EXPECT_EQ(heroes().getMarchRecommonHero(CHOOSE_ACT::March, 2, {}, withInfantry), (Ids{ZHOU_CANG, HUANG_ZHONG}));
    // Mi Zhu is named in the list of those to leave out, so the next collector takes his place.
    EXPECT_EQ(heroes().getMarchRecommonHero(CHOOSE_ACT::Collect, 2, Ids{MI_ZHU}, wood), (Ids{LU_SU, HUANG_ZHONG}));
    // The speed belongs to one resource: a good hero for wood may add nothing for gold.
    EXPECT_EQ(heroes().getHero(LU_SU).getCollectSpeed(SceneDefine::RESOURCE_TYPE::GOLD), 0);

    hear(LIAO_HUA, STATE::FIGHT);
    hear(HUANG_ZHONG, STATE::DEFENDDOWN);
    // A hero who is fighting drops out of the list for a march. One with the state DEFENDDOWN
    // stays in it but goes to the end.
    EXPECT_EQ(idsOf(heroes().getSortHeroList(CHOOSE_ACT::March, monster)),
              (Ids{ZHOU_CANG, LU_SU, MI_ZHU, HUANG_ZHONG}));
    // Setting up a team leaves nobody out, whatever his state.
    EXPECT_EQ(heroes().getSortHeroList(CHOOSE_ACT::SetTeam).size(), 5u);
}

TEST_F(HeroRules, OnlyABetterHeroIsRecommended) {
    own({ZHOU_CANG, HUANG_ZHONG});
    // The current hero is excluded from the candidates, as the picker does it. The mark then
    // depends on whether the best of the rest beats him.
    EXPECT_TRUE((HeroChoice{.id = ZHOU_CANG, .excludeList = {ZHOU_CANG}}).candidates().isFirstRecommended);
    EXPECT_FALSE((HeroChoice{.id = HUANG_ZHONG, .excludeList = {HUANG_ZHONG}}).candidates().isFirstRecommended);
}

TEST_F(HeroRules, TheBankTagsOnlyWhatHasGrown) {
    using namespace SkillDefine::HERO_SKILL_SOURCE;
    // Three cases in one update: 1001 falls from 3 to 2, 2001 rises from 1 to 2, and 3001 was not
    // held before.
    const std::vector<pt_skill_list> held{{1001, 3, Other}, {2001, 1, Other}},
        changed{{1001, 2, Other}, {2001, 2, Recruit}, {3001, 1, Recruit}};
    heroes().initServerHeroSkillBankList(held);
    heroes().updateSkillBankInfo({}, changed, {});
    EXPECT_EQ(heroes().getSkillBankVoBySkillID(1001)->getHeroSkillNum(), 2);
    // A falling count sets no mark.
    EXPECT_FALSE(heroes().isCanNewSkillBySkillType(TYPE::CONTROL));
    EXPECT_TRUE(heroes().isCanNewSkillBySkillType(TYPE::POLITIC));
    // A changed entry only updates a skill already in the bank; it does not add one.
    EXPECT_EQ(heroes().getSkillBankVoBySkillID(3001), nullptr);
    EXPECT_FALSE(isOpen("HeroAwardSkillView"));

    heroes().initServerHeroSkillBankList(held);  // once more, after a lost connection
    EXPECT_TRUE(heroes().isCanNewSkillBySkillType(TYPE::POLITIC));
    // An empty bank has nothing left to mark, so the old marks must go too.
    heroes().initServerHeroSkillBankList({});
    EXPECT_FALSE(heroes().isCanNewSkill());
}

TEST_F(HeroRules, ATroopsHeroShowsWhatHisLevelAndStepMake) {
    HeroVo leader;
    // Level 21 and step 12 come from the record alone, as this hero was never given to the player.
    leader.parseTroopHeroInfo({GUAN_YU, 21, 12, 1, {}});
    ctrl<HeroController>().showHeroInfoByInfo(leader);
    EXPECT_EQ(widget<nx::StarBar>("HeroInfoSmallView", "star").getStars(), 3);
    EXPECT_TRUE(text("HeroInfoSmallView", "wt_attrs").starts_with("统率 11088 "));  // 880 x (1 + 4 + 7.6)
    // At level 21 the second slot is open but empty, while the next two name the levels that open
    // them.
    EXPECT_EQ(text("HeroInfoSmallView", "wt_skills"), "武圣 空战法栏 60级解锁 100级解锁");
}

}  // namespace
}  // namespace corvanth
