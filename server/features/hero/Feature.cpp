// Heroes grow by books and fragments, learn and forget skills, and guard the wall.
#include "config/Texts.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/HeroRows.h"
#include "config/rules/HeroTables.h"
#include "protocol/HeroProtocol.h"
#include "protocol/MainCityProtocol.h"
#include "protocol/SysProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/GameServer.h"
#include "server/Numbers.h"
#include "server/features/bag/Bag.h"
#include "server/features/bag/Trade.h"
#include "server/features/commands/Commands.h"
#include "server/features/hero/Heroes.h"
#include "server/features/hero/Ladder.h"
#include "server/features/hero/SkillBank.h"
#include "server/features/king/Allegiance.h"
#include "server/features/lords/Lords.h"

namespace corvanth {

using namespace HeroDefine;

namespace {

constexpr int TEXT_TOP_STAR = 504603, TEXT_ALREADY_HIS = 504604, TEXT_ALREADY_LEARNED = 504605,
              TEXT_OTHER_TYPE = 504606;

// Works out the feeding without doing it: the result names the items eaten and the progress
// reached, and the caller pays and then stores. ONE_ITEM feeds the one item tid, ONE_KEY leaves
// the choice to the ladder and ignores tid, and another type is refused.
Ladder::Meal mealOf(const Ladder& ladder, Progress from, int type, int tid) {
    refuseUnless(type == ONE_ITEM || type == ONE_KEY);
    return type == ONE_ITEM ? ladder.eatOne(from, tid) : ladder.eatAll(from);
}

// Heroes

void onCSCompoundHero(Player& player, const CS_COMPOUND_HERO& msg) {
    const HeroRow& row = rowAsked<HeroRow>(player.world, msg.hero_id);
    refuseUnless(!player.state<Heroes>().has(row.key), TEXT_ALREADY_HIS);
    useUp(player, {{row.fragment_id, row.fragment}});
    // The source 0 goes unused: gain needs one only when it awards fragments for a hero he already
    // has, and the check above rules that out.
    player.state<Heroes>().gain(row.key, 0);
    player.send(SC_COMPOUND_RESULT{row.key, SUCCESS});
}

void onCSHeroUpStar(Player& player, const CS_HERO_UP_STAR& msg) {
    Heroes& heroes = player.state<Heroes>();
    const Hero& hero = heroes.get(msg.id);
    // getRank gives null past the last rank. The check has to stand before advance, which raises
    // the rank unasked, and rankOf would then follow the null.
    refuseUnless(arranged<HeroTables>(player.world).getRank(hero.row->quality, hero.rank + 1), TEXT_TOP_STAR);
    // The price is in the row of the rank he is leaving, so it must be read and paid before
    // advance. Afterwards rankOf would name the next step's price.
    useUp(player, {{hero.row->fragment_id, heroes.rankOf(msg.id).chip_num}});
    heroes.advance(msg.id);
    player.send(SC_HERO_UP_STAR{heroes.describe({msg.id})});
}

void onCSHeroUpLevel(Player& player, const CS_HERO_UP_LEVEL& msg) {
    Heroes& heroes = player.state<Heroes>();
    const Ladder::Meal meal = mealOf(Ladder::ofHero(player, msg.id), heroes.get(msg.id).progress, msg.type, msg.tid);
    // The meal was worked out from his present progress, so paying comes between that and storing
    // the new progress. setProgress does not tell the client; the reply below does.
    useUp(player, meal.items);
    heroes.setProgress(msg.id, meal.reached);
    player.send(SC_HERO_UP_LEVEL{heroes.describe({msg.id})});
}

void onCSHeroDisplay(Player& player, const CS_HERO_DISPLAY& msg) {
    // get refuses a hero who is not his, so nobody can show one by sending a foreign id.
    const int hero = player.state<Heroes>().get(msg.hero_id).row->key;
    checkInAlliance(player);
    player.world.announce(Deed::HeroShown{player, hero});
    player.send(SC_SYS_ERROR{0, Texts::SHARED_WITH_GUILD, {}});  // his page covers the chat
}

// Skills

// A hero's own skill neither grows nor goes.
struct Learned {
    int slot;
    // A copy, not a reference into the hero's map: setSkill erases the slot, and onCSForgetSkill
    // still needs the id and progress after that.
    Hero::Skill skill;
    Ladder ladder;
};

// Finds the slot by the skill's id. The first match is enough, since onCSStudySkill refuses an id
// that a slot of this hero already holds. A skill he lacks and his main skill end in the same
// refusal.
Learned learnedSkill(Player& player, int hero, int skill) {
    for (const auto& [slot, learned] : player.state<Heroes>().get(hero).skills)
        if (learned.id == skill && slot != MAIN_SKILL_SLOT)
            return {slot, learned, Ladder::ofSkill(player, hero, skill)};
    throw Refusal{REFUSED::BAD_REQUEST};
}

// Studying, raising and forgetting all end here, so the client gets the same full record of the
// hero each time. Payment is up to the handlers.
void setSkill(Player& player, int hero, int slot, Hero::Skill skill) {
    player.state<Heroes>().setSkill(hero, slot, skill);
    player.send(SC_HERO_UP_SKILL_INFO{player.state<Heroes>().describe({hero})});
}

void onCSStudySkill(Player& player, const CS_STUDY_SKILL& msg) {
    const Hero& hero = player.state<Heroes>().get(msg.hero_id);
    const HeroSkillRow& skill = rowAsked<HeroSkillRow>(player.world, msg.skill_id);
    const int slot = msg.position;
    // The range is tested first, so slotOpenLevel is asked only about slots that can be learned
    // into. An occupied slot is refused too: a skill must be forgotten before another takes its
    // place.
    refuseUnless(slot > MAIN_SKILL_SLOT && slot <= SKILL_SLOTS && !hero.skills.contains(slot) &&
                 hero.progress.level >= HeroTables::slotOpenLevel(*hero.row, slot));
    refuseUnless(skill.skill_type == hero.row->type, TEXT_OTHER_TYPE);
    // The main slot is searched as well, so a hero cannot learn a second copy of his own skill.
    for (const auto& [other, learned] : hero.skills) refuseUnless(learned.id != skill.key, TEXT_ALREADY_LEARNED);
    player.state<SkillBank>().take(skill.key, 1);
    // The inner empty braces are a default Progress: a studied skill starts at level 1 with no
    // experience.
    setSkill(player, msg.hero_id, slot, {{}, skill.key});
}

void onCSUpSkillLevel(Player& player, const CS_UP_SKILL_LEVEL& msg) {
    const Learned learned = learnedSkill(player, msg.hero_id, msg.skill_id);
    const Ladder::Meal meal = mealOf(learned.ladder, learned.skill, msg.type, msg.tid);
    useUp(player, meal.items);
    // The slot is written anew with the same id, and Heroes::setSkill compares the old level with
    // the new one to tell whether the skill has risen.
    setSkill(player, msg.hero_id, learned.slot, {meal.reached, learned.skill.id});
}

// A preview: it runs the same eatAll as a ONE_KEY request and reports the level and the items, but
// neither pays nor stores anything.
void onCSUseItemList(Player& player, const CS_USE_ITEM_LIST& msg) {
    refuseUnless(msg.type == USE_FOR_HERO || msg.type == USE_FOR_SKILL);
    const Ladder::Meal meal = [&] {
        if (msg.type == USE_FOR_HERO)
            return Ladder::ofHero(player, msg.id).eatAll(player.state<Heroes>().get(msg.id).progress);
        const Learned learned = learnedSkill(player, msg.id, msg.skill_id);
        return learned.ladder.eatAll(learned.skill);
    }();
    player.send(SC_USE_ITEM_LIST{msg.id, meal.reached.level, toItems(meal.items)});
}

// Shows what forgetting would return. It must use the same itemsWorth as onCSForgetSkill, or the
// promise and the award would differ.
void onCSForgetSkillItem(Player& player, const CS_FORGET_SKILL_ITEM& msg) {
    const Learned learned = learnedSkill(player, msg.hero_id, msg.skill_id);
    player.send(SC_FORGET_SKILL_ITEM{msg.skill_id, toItems(learned.ladder.itemsWorth(learned.skill))});
}

void onCSForgetSkill(Player& player, const CS_FORGET_SKILL& msg) {
    const Learned learned = learnedSkill(player, msg.hero_id, msg.skill_id);
    // A skill without an id empties the slot. The two lines below work from the copy in learned:
    // one skill goes back to the bank, and the items its progress is worth are awarded.
    setSkill(player, msg.hero_id, learned.slot, {});
    player.state<SkillBank>().gain(learned.skill.id, 1, SkillDefine::HERO_SKILL_SOURCE::Other);
    award(player, learned.ladder.itemsWorth(learned.skill), SOURCE_ITEM_FORGET_SKILL);
}

void onCSSplitSkillOne(Player& player, const CS_SPLIT_SKILL_ONE& msg) {
    SkillBank& bank = player.state<SkillBank>();
    // Type 0 splits the one stack named in the message; another type starts from the whole bank
    // and keeps the skills of that type. The map is separate from the bank, so the loop below can
    // take from the bank while walking it.
    std::map<int, int> chosen = msg.type == 0 ? std::map<int, int>{{msg.skill_id, msg.num}} : bank.all();
    if (msg.type != 0)
        std::erase_if(chosen, [&](auto& stack) {
            return rowAsked<HeroSkillRow>(player.world, stack.first).skill_type != msg.type;
        });
    // Only a split by type can come out empty, when the bank holds no skill of that type.
    refuseUnless(!chosen.empty());
    Awards scrolls;
    for (const auto& [skill, num] : chosen) {
        const HeroSkillRow& row = rowAsked<HeroSkillRow>(player.world, skill);
        bank.take(skill, num);
        // The product is formed in 64 bits: 50 items for each of 100,000,000 skills make
        // 5,000,000,000, which an int cannot hold.
        scrolls.push_back({row.split_item, fitted(std::int64_t{row.item_num} * num)});
    }
    award(player, summed(scrolls), SOURCE_ITEM_SPLIT_SKILL);
}

// Turns fragments into whole skills as soon as there are enough. It counts the entire stack, not
// just what this deed brought, so earlier leftovers help: with 10 to a skill and 25 in the bag, 2
// skills are made and 5 fragments stay.
void completeSkills(const Deed::ItemGained& deed) {
    const ConfigManager& config = content(deed.player.world);
    const ItemRow& item = config.getConfig<ItemRow>(deed.item);
    if (item.type != ITEM_TYPE::OTHN || item.subtype != ITEM_SUB_TYPE::SKILL_FRAGMENT) return;
    const HeroSkillRow& skill = config.getConfig<HeroSkillRow>(item.effect_param.at(0));
    // This also keeps the division below from dividing by zero.
    if (skill.num == 0) return;  // no fragments make it any more
    Bag& bag = deed.player.state<Bag>();
    const int whole = bag.count(item.key) / skill.num;
    if (bag.take(item.key, whole * skill.num))
        deed.player.state<SkillBank>().gain(skill.key, whole, SkillDefine::HERO_SKILL_SOURCE::Fragment);
}

// Heroes for nothing

void grant(Player& player, int id, int level) {
    // Ranks come before the level, because each rank limits the level; some rank of this hero must
    // allow the level asked for, or the loop has no end to reach. A hero he already has is set to
    // exactly this level, even from a higher one, and keeps his rank.
    Heroes& heroes = player.state<Heroes>();
    if (!heroes.has(id)) heroes.gain(id, SOURCE_ITEM_GM);
    while (heroes.rankOf(id).level_limit < level) heroes.advance(id);
    heroes.setProgress(id, {level, 0});
    heroes.tell({id});
}

std::string giveHero(Player& player, std::istream& words) {
    int id = 0, level = 1;
    // Without a second word level stays 1. A second word that is no number makes it 0, which the
    // check refuses.
    words >> id >> level;
    if (!content(player.world).getConfig<HeroRow>().find(id) || level < 1 || level > HERO_UP_LEVEL_MAX_LEVEL)
        return "哪位武将，几级？";
    grant(player, id, level);
    return "武将已加入";
}

std::string giveSkill(Player& player, std::istream& words) {
    constexpr int MOST = 10'000;
    int id = 0, num = 1;
    words >> id >> num;
    const HeroSkillRow* row = content(player.world).getConfig<HeroSkillRow>().find(id);
    // The row is tested before its split_item is read. A skill that splits into nothing cannot be
    // given.
    if (!row || !row->split_item || num < 1 || num > MOST) return "哪种战法，多少？";
    player.state<SkillBank>().gain(id, num, SkillDefine::HERO_SKILL_SOURCE::Other);
    return "战法已增加";
}

// The greater the city, the more and the better its heroes; the third and the fourth guard the wall.
void gatherHeroes(Player& player, const Lord& lord) {
    // Every 8 city levels raise the best quality one step: level 7 still gives BLUE, level 8 the
    // next, and ORANGE is the ceiling.
    const int bestQuality = std::min<int>(COLOR_TYPE::BLUE + lord.cityLevel / 8, COLOR_TYPE::ORANGE);
    std::vector<int> candidates;
    for (const HeroRow& row : content(player.world).getConfig<HeroRow>())
        if (row.quality <= bestQuality) candidates.push_back(row.key);
    // City level 4 gives 3 heroes, level 8 gives 4. The first two get posts -1 and 0 and so stay
    // off the wall; the third gets post 1.
    for (int count = 0; count < 2 + lord.cityLevel / 4; ++count) {
        const int id = player.world.random.pick(candidates);
        // Taken out of the draw, so that the same hero does not come twice.
        std::erase(candidates, id);
        grant(player, id, lord.cityLevel);
        if (const int post = count - 1; post >= 1 && post <= POSTS) player.state<Heroes>().defend(post, id);
    }
}

}  // namespace

void heroFeature(GameServer& server) {
    World& world = server.world();
    world.onEnter(Entering::Heroes, [](Player& player) {
        player.state<Heroes>().tellAll();
        player.state<SkillBank>().tellAll();
    });
    server.on([](Player& player, const CS_HERO_INFO&) { player.state<Heroes>().tellAll(); });
    server.on([](Player& player, const CS_WALL_DEFENSE& msg) { player.state<Heroes>().defend(msg.pos, msg.hero_id); });
    // The second function builds the FAILURE reply, with the hero he asked for.
    server.on(onCSCompoundHero, [](const CS_COMPOUND_HERO& msg) { return SC_COMPOUND_RESULT{msg.hero_id, FAILURE}; });
    server.on(onCSHeroUpStar);
    server.on(onCSHeroUpLevel);
    server.on(onCSHeroDisplay);
    server.on(onCSStudySkill);
    server.on(onCSUpSkillLevel);
    server.on(onCSUseItemList);
    server.on(onCSForgetSkillItem);
    server.on(onCSForgetSkill);
    server.on(onCSSplitSkillOne);
    world.listen(completeSkills);
    // Power and the wall's bonus are derived from the heroes, so they are worked out again once a
    // player is restored.
    world.listen([](const Deed::Restored& deed) { deed.player.state<Heroes>().count(); });
    world.state<Commands>().add("hero 5001 20", "获得武将，并设定等级", giveHero);
    world.state<Commands>().add("skill 1001 1", "获得战法", giveSkill);
    world.state<Lords>().onSetUp(Settling::Forces, gatherHeroes);
}

}  // namespace corvanth
