/*
 * Keeps a player's heroes by id and derives his power and bonuses from them. Lookups go through
 * get, which refuses a hero who is not his, and the attributes from HeroTables feed power, skill
 * bonuses, troop bonuses and command. Changes in play end in count, which works out the totals
 * again and announces HeroesGrew. Moving heroes, gaining them and gaining experience also tell the
 * client, while advance, setProgress and setSkill leave checks, payment and the reply to the
 * caller. After loading, tidyAfterLoading fits saved heroes to the present tables, on which the
 * unchecked table lookups depend.
 */
#include "server/features/hero/Heroes.h"

#include "config/Params.h"
#include "config/rows/HeroRows.h"
#include "config/rows/TextRows.h"
#include "config/rules/HeroTables.h"
#include "protocol/HeroProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Saving.h"
#include "server/features/bag/Trade.h"
#include "server/features/hero/Ladder.h"

namespace corvanth {

using namespace HeroDefine;

namespace {

constexpr int TEXT_NOT_HIS = 504600, TEXT_AWAY = 504601;
constexpr int POWER_PER_SKILL_LEVEL = 100;

std::vector<pt_hero_skill_data> describeSkills(const Hero& hero) {
    std::vector<pt_hero_skill_data> skills;
    for (const auto& [slot, skill] : hero.skills) skills.push_back({slot, skill.id, skill.level, skill.exp});
    return skills;
}

}  // namespace

Heroes::Heroes(Player& player) : _player(player), _tables(arranged<HeroTables>(player.world)) {}

// The refusal comes before at, so an unknown id never reaches it. The reference stays good while
// other heroes are added, and shows later changes to this one.
const Hero& Heroes::get(int id) const {
    refuseUnless(has(id), TEXT_NOT_HIS);
    return _heroes.at(id);
}

// Follows the pointer unchecked, so a hero's rank must always have a row: onCSHeroUpStar checks
// before advancing, and tidyAfterLoading lowers saved ranks.
const HeroChipRow& Heroes::rankOf(int id) const { return *_tables.getRank(get(id).row->quality, get(id).rank); }

HeroAttributes Heroes::attributes(int id) const {
    const Hero& hero = get(id);
    return _tables.attributesAt(*hero.row, hero.progress.level, hero.rank);
}

Bonuses::List Heroes::skillBonuses(int id, const Hero::Skill& skill) const {
    const ConfigManager& config = content(_player.world);
    Bonuses::List bonuses;
    for (const SkillAttr& attr : config.getConfig<SkillRow>(skill.id).attr) {
        // A skill grows with its own level and with the one attribute that matches the hero's
        // type.
        const SkillValue value = SkillValue::of(attr, skill.level, attributes(id).of(get(id).row->type));
        // Added rather than assigned, so two entries of a skill for the same attribute both count.
        bonuses[attr.type] +=
            config.getConfig<AttributeRow>(attr.type).isPercent ? value.roundedDown() : value.roundedUp();
    }
    return bonuses;
}

int Heroes::power(int id) const {
    const Hero& hero = get(id);
    const auto sum = [](const HeroAttributes& of) { return of.control + of.politics + of.brain; };
    // Only what the attributes have gained over their base counts. With fight 500, a sum of 180
    // against a base of 150, and learned skills at levels 3 and 2, power is 500 + 30 + 500 = 1030.
    // The main skill adds nothing here.
    int power = hero.row->fight + sum(attributes(id)) - sum(HeroTables::baseAttributes(*hero.row));
    for (const auto& [slot, skill] : hero.skills)
        if (slot != MAIN_SKILL_SLOT) power += POWER_PER_SKILL_LEVEL * skill.level;
    return power;
}

// Marches and fights

Heroes::Leaders Heroes::checkLeaders(int first, int second) const {
    // The pair 5, 5 is refused, while 0, 0 gives an empty troop. With 0, 7 the zero is dropped and
    // hero 7 moves up to lead.
    refuseUnless(first == 0 || first != second);
    Leaders leaders{first, second};
    std::erase(leaders, 0);
    // Only a hero in a fight is away; one on the wall may be chosen, and sendOut then overwrites
    // his post.
    for (int id : leaders) refuseUnless(get(id).state != STATE::FIGHT, TEXT_AWAY);
    return leaders;
}

Heroes::Leaders Heroes::bestLeaders() const {
    Leaders free;
    for (const auto& [id, hero] : _heroes)
        if (hero.state == STATE::NORMAL) free.push_back(id);
    // Highest control first. The sort is stable, so equals stay in order of id.
    std::ranges::stable_sort(free, std::ranges::greater(), [this](int id) { return attributes(id).control; });
    // The smaller of the two sizes is needed, since resize would otherwise fill a short list with
    // hero id 0.
    free.resize(std::min<std::size_t>(free.size(), POSTS));
    return free;
}

Heroes::Leaders Heroes::defenders() const {
    Leaders found;
    for (int state : {STATE::DEFENDUP, STATE::DEFENDDOWN})
        for (const auto& [id, hero] : _heroes)
            if (hero.state == state) found.push_back(id);
    return found;
}

void Heroes::sendOut(const Leaders& leaders) { setStates(leaders, STATE::FIGHT); }
void Heroes::bringHome(const Leaders& leaders) { setStates(leaders, STATE::NORMAL); }

void Heroes::setStates(const Leaders& ids, int state) {
    for (int id : ids) change(id).state = state;
    // Once for the whole group, and needed even though no hero has grown: who stands on the wall
    // decides the bonus that count sets.
    count();
    tell(ids);
}

void Heroes::defend(int post, int id) {
    refuseUnless(post >= 1 && post <= POSTS);
    // Refuses a foreign or absent hero before anybody is relieved. For id 0 the list is empty, so
    // the post is only cleared.
    const Leaders chosen = checkLeaders(id, 0);
    // Post 1 is DEFENDUP and post 2 the state after it.
    const int state = STATE::DEFENDUP + post - 1;
    Leaders relieved = defenders();
    std::erase_if(relieved, [&](int other) { return get(other).state != state; });
    // Relieving must come first. A hero sent to the post he already holds is in both lists, and in
    // the other order he would end up off the wall.
    setStates(relieved, STATE::NORMAL);
    setStates(chosen, state);
}

void Heroes::gainExp(const Leaders& leaders, int exp) {
    // setProgress does not tell the client, so the troop is told once, after the loop.
    for (int id : leaders) setProgress(id, Ladder::ofHero(_player, id).climb(get(id).progress, exp));
    tell(leaders);
}

std::vector<pt_troop_hero_data> Heroes::describeTroop(const Leaders& leaders) const {
    std::vector<pt_troop_hero_data> troop;
    // The first hero gets position 1 and the next 2, as troop is still empty when the first record
    // is built. Ranks start at 1 here but at 0 for the client.
    for (int id : leaders)
        troop.push_back({id, get(id).progress.level, get(id).rank - 1, troop.empty() ? 1 : 2, describeSkills(get(id))});
    return troop;
}

std::int64_t Heroes::rate(int parameter, std::int64_t attribute) const {
    // The parameter is a percentage, multiplied before dividing: 25 percent of 130 is 3250 / 100 =
    // 32, the fraction dropped. Callers add up heroes after this rounding, so two such heroes give
    // 64, not 65.
    return attribute * static_cast<int>(systemParam(_player.world, parameter)) / 100;
}

std::int64_t Heroes::command(const Leaders& leaders) const {
    std::int64_t sum = 0;
    for (int id : leaders) sum += rate(Params::HERO_COMMAND, attributes(id).control);
    return sum;
}

Bonuses::List Heroes::troopBonuses(const Leaders& leaders) const {
    Bonuses::List sum;
    for (int id : leaders) {
        const HeroAttributes his = attributes(id);
        sum[KING_DEFEND_DEFENCE] += rate(Params::HERO_DEFENCE, his.brain);
        for (int gathering : {KING_GATHER_WOOD, KING_GATHER_FOOD, KING_GATHER_STONE, KING_GATHER_IRON})
            sum[gathering] += rate(Params::HERO_GATHERING, his.politics);
        // The main skill counts here, unlike in power.
        for (const auto& [slot, skill] : get(id).skills)
            for (const auto& [attribute, value] : skillBonuses(id, skill)) sum[attribute] += value;
    }
    return sum;
}

// Growth

void Heroes::gain(int id, int source) {
    const HeroRow& row = content(_player.world).getConfig<HeroRow>(id);
    if (has(id)) return award(_player, {{row.fragment_id, row.fragment}}, source);
    // He starts with his own skill in the main slot. The row is kept by address, so the
    // configuration must outlive the hero.
    _heroes[id] = {.row = &row, .skills = {{MAIN_SKILL_SLOT, {{}, row.skill_id}}}};
    count();
    tell({id});
    _player.world.announce(Deed::HeroGained{_player, id});
}

void Heroes::advance(int id) {
    // Raises the rank without asking whether the next one exists; that is the caller's part.
    ++change(id).rank;
    // What he has read beyond his old limit counts now.
    setProgress(id, Ladder::ofHero(_player, id).climb(get(id).progress, 0));
    _player.world.announce(Deed::HeroAdvanced{_player, id, stepToStar(get(id).rank - 1)});
}

void Heroes::setProgress(int id, Progress progress) {
    // exchange stores the new progress and hands back the old: from level 3 to 7, gained is 4. A
    // lowered level gives a negative number and no deed.
    const int gained = progress.level - std::exchange(change(id).progress, progress).level;
    count();
    if (gained > 0) _player.world.announce(Deed::HeroLevelled{_player, id, progress.level, gained});
}

void Heroes::setSkill(int id, int slot, Hero::Skill skill) {
    auto& skills = change(id).skills;
    // An empty slot counts as level 0, so a newly studied skill at level 1 is announced as a rise.
    const int before = skills.contains(slot) ? skills[slot].level : 0;
    skills.erase(slot);
    if (skill.id) skills[slot] = skill;
    count();
    if (skill.id && skill.level > before) _player.world.announce(Deed::SkillLevelled{_player, skill.id, skill.level});
}

void Heroes::count() {
    std::int64_t sum = 0;
    for (const auto& [id, hero] : _heroes) sum += power(id);
    _player.state<King>().setPower(KING_FIGHT_HERO, sum);
    // Of all that the defenders' troop bonuses hold, only KING_BURN_SPEED_DOWN is passed on to the
    // player.
    _player.state<Bonuses>().set(BonusSource::HeroSkills,
                                 {{KING_BURN_SPEED_DOWN, troopBonuses(defenders())[KING_BURN_SPEED_DOWN]}});
    _player.world.announce(Deed::HeroesGrew{_player});
}

// The client

std::vector<pt_hero_info> Heroes::describe(const std::vector<int>& ids) const {
    std::vector<pt_hero_info> records;
    for (int id : ids) {
        const Hero& hero = get(id);
        const HeroAttributes his = attributes(id);
        // A rank is split into a star and the steps beyond it, counted from 0: were there 5 steps
        // to a star, rank 8 would be 7 steps up and show step 2.
        records.push_back({id, hero.progress.level, hero.progress.exp,
                           _tables.getLevel(hero.row->quality, hero.progress.level)->exp, stepToStar(hero.rank - 1),
                           (hero.rank - 1) % STEPS_PER_STAR, his.control, his.politics, his.brain, power(id),
                           hero.state, describeSkills(hero)});
    }
    return records;
}

void Heroes::tell(const std::vector<int>& ids) const {
    if (!ids.empty()) _player.send(SC_HERO_INFO{describe(ids)});
}

void Heroes::tellAll() const {
    std::vector<int> ids;
    for (const auto& [id, hero] : _heroes) ids.push_back(id);
    // Sent even when he has no heroes, unlike tell, so the client always gets an answer.
    _player.send(SC_HERO_INFO{describe(ids)});
}

// The tables may end at lower ranks and levels than his.
void Heroes::tidyAfterLoading() {
    const auto id = [](const auto& learned) { return learned.second.id; };
    for (auto& [hero, his] : _heroes) {
        // A skill has to be known to both tables, as bonuses read one and studying or splitting
        // the other.
        dropUnknown<SkillRow>(_player.world, his.skills, id);
        dropUnknown<HeroSkillRow>(_player.world, his.skills, id);
        const int quality = his.row->quality;
        while (his.rank > 1 && !_tables.getRank(quality, his.rank)) --his.rank;
        while (his.progress.level > 1 && !_tables.getLevel(quality, his.progress.level)) --his.progress.level;
        // Comes after the rank has been lowered, because rankOf needs a rank that the table has
        // and its skill_limit is the one that now applies.
        for (auto& [slot, skill] : his.skills) skill.level = std::min(skill.level, rankOf(hero).skill_limit);
    }
}

KEPT(Player, Heroes)

}  // namespace corvanth
