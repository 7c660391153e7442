/*
 * Takes a request for one, ten or free draws from payment to rewards. The cost is settled first,
 * then all entries are picked by weight, then the results are sent, and only after that are the
 * rewards handed over. A count of draws in vain for each type, shared by single draws and batches,
 * forces a promised entry once it is high enough. The free draws keep a count and a pause for each
 * type, and the inn's mark is worked out again whenever either may have changed.
 */
#include "server/features/recruit/Draws.h"

#include "config/Params.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/HeroRows.h"
#include "config/rules/HeroTables.h"
#include "protocol/HeroProtocol.h"
#include "server/Content.h"
#include "server/Deeds.h"
#include "server/Numbers.h"
#include "server/Saving.h"
#include "server/features/bag/Trade.h"
#include "server/features/city/City.h"
#include "server/features/hero/Heroes.h"
#include "server/features/hero/SkillBank.h"
#include "server/features/shop/Shop.h"

namespace corvanth {

using namespace RecruitDefine;

namespace {

constexpr int TEXT_NO_FREE_DRAW = 504609;

// How likely an entry is, against the others of its pool.
constexpr int HERO_WEIGHTS[] = {10, 12, 4};  // blue, purple, orange
// The position is the quality less RARE, so the order here must follow the quality values.
constexpr int SKILL_WEIGHTS[] = {4, 8};      // rare, common
constexpr int FRAGMENT_WEIGHT = 14, ITEM_WEIGHT = 70;
constexpr int FEWEST_FRAGMENTS = 2, MOST_FRAGMENTS = 5, MOST_ITEMS = 3;

// Fragments of both kinds share one weight and one range of amounts, apart from the other items.
bool isFragment(const ItemRow& item) {
    return item.subtype == ITEM_SUB_TYPE::SKILL_FRAGMENT || item.subtype == ITEM_SUB_TYPE::HERO_FRAGMENT;
}

// An entry holds a hero, a skill or an item, tried in that order. In a pool of one purple hero and
// one plain item the weights are 12 and 70, so the hero comes in 12 of 82 draws. Heroes must be
// blue to orange, as only these have a weight.
int weightOf(const ConfigManager& config, const RecruitEntry& entry) {
    if (entry.hero) return HERO_WEIGHTS[config.getConfig<HeroRow>(entry.hero).quality - HeroDefine::COLOR_TYPE::BLUE];
    if (entry.skill) return SKILL_WEIGHTS[config.getConfig<HeroSkillRow>(entry.skill).quality - SkillDefine::RARE];
    return isFragment(config.getConfig<ItemRow>(entry.tid)) ? FRAGMENT_WEIGHT : ITEM_WEIGHT;
}

// What ten draws are sure to bring, at once or one by one.
bool isPromised(const ConfigManager& config, int type, const RecruitEntry& entry) {
    // Hight promises a purple hero or better; for the other types any hero or skill will do.
    if (type != RECRUIT_TYPE::Hight) return entry.hero || entry.skill;
    return entry.hero && config.getConfig<HeroRow>(entry.hero).quality >= HeroDefine::COLOR_TYPE::PURPLE;
}

}  // namespace

void Draws::draw(int type, int extractType) {
    refuseUnless(extractType >= RECRUIT_EXTRACT_TYPE::One && extractType <= RECRUIT_EXTRACT_TYPE::Free);
    const int count = drawsOf(extractType);
    // Either way the cost is settled before the first pick, so a refusal leaves nothing drawn.
    // Tickets that he lacks are paid in coins.
    if (extractType == RECRUIT_EXTRACT_TYPE::Free)
        takeFreeDraw(type);
    else
        spendItem(_player, HeroTables::ticketOf(content(_player.world), type), true, count);

    const bool needsAHero = type != RECRUIT_TYPE::Skill && _player.state<Heroes>().all().empty();
    std::vector<const RecruitEntry*> drawn;
    // A batch gets its promised entry in its first draw, whatever the count in vain says. A single
    // draw is sure here only for a player without heroes, and not for skills.
    for (int i = 0; i < count; ++i) drawn.push_back(&pick(type, i == 0 && (count > 1 || needsAHero)));

    // The results go out first: skills that their fragments complete then wait until the player has seen them.
    SC_RECRUIT_ITEM results{type};
    // New heroes of this batch. Heroes learns of them only in give, so without this set a hero
    // drawn twice at once would be given twice.
    std::set<int> heroes;
    for (const RecruitEntry* entry : drawn) results.recruit_data_list.push_back(resultOf(*entry, heroes));
    _player.send(results);
    for (const pt_recruit_data& result : results.recruit_data_list) give(type, result);
    _player.world.announce(Deed::Drew{_player, type, count});
}

// A type without a record has used nothing and has a next time of 0, so only its allowance
// decides.
bool Draws::isFree(int type) const {
    const FreeDraws free = valueIn(_free, type);
    return free.used < HeroTables::freeDrawsOf(content(_player.world), type) &&
           _player.world.clock.seconds() >= free.nextAt;
}

void Draws::takeFreeDraw(int type) {
    refuseUnless(isFree(type), TEXT_NO_FREE_DRAW);
    WorldClock& clock = _player.world.clock;
    FreeDraws& free = _free[type];
    ++free.used;
    // The parameter lists two pauses: the first for hero draws, the second for skills.
    free.nextAt = clock.seconds() + systemParam(_player.world, Params::FREE_DRAW_PAUSES)[type == RECRUIT_TYPE::Skill];
    // The mark depends on the time as well, so it is worked out again when the pause ends.
    clock.at(free.nextAt, errand<&Draws::markInn>(_player));
    tellAll();
    markInn();
}

// A tap on it then leads straight to that draw.
void Draws::markInn() const {
    const bool waits = std::ranges::any_of(FREE_RECRUIT_TYPE, [this](int type) { return isFree(type); });
    _player.state<City>().setAwaited(BUILD_TYPE::Recruit, waits);
}

const RecruitEntry& Draws::pick(int type, bool isSure) {
    // With ten draws to a batch this is 9: after nine in vain the tenth is sure.
    constexpr int MOST_IN_VAIN = drawsOf(RECRUIT_EXTRACT_TYPE::Ten) - 1;
    const ConfigManager& config = content(_player.world);
    int& inVain = _inVain[type];
    isSure |= inVain >= MOST_IN_VAIN;
    const RecruitEntry& drawn =
        _player.world.random.pick(config.getConfig<RecruitRow>(type).preview, [&](const RecruitEntry& entry) {
            // A weight of 0 keeps an entry out, and the others keep their proportions. A pool
            // therefore needs at least one promised entry.
            return isSure && !isPromised(config, type, entry) ? 0 : weightOf(config, entry);
        });
    // Sure draws reset the count too. If the first of ten is promised and the other nine bring
    // nothing, the count stands at 9 and the very next draw is sure.
    inVain = isPromised(config, type, drawn) ? 0 : inVain + 1;
    return drawn;
}

pt_recruit_data Draws::resultOf(const RecruitEntry& entry, std::set<int>& drawnHeroes) {
    const ConfigManager& config = content(_player.world);
    Random& random = _player.world.random;
    if (entry.skill) return {entry.skill.id, 0, 1};
    if (entry.tid) {
        const bool isPart = isFragment(config.getConfig<ItemRow>(entry.tid));
        return {0, entry.tid.id,
                isPart ? random.between(FEWEST_FRAGMENTS, MOST_FRAGMENTS) : random.between(1, MOST_ITEMS)};
    }
    // The set is touched only for heroes he does not own. The first copy in a batch is the hero,
    // and a second falls through to the fragments below.
    if (!_player.state<Heroes>().has(entry.hero) && drawnHeroes.insert(entry.hero).second) return {entry.hero.id, 0, 1};
    const HeroRow& twice = config.getConfig<HeroRow>(entry.hero);
    return {0, twice.fragment_id.id, twice.fragment};
}

// An item id above 0 marks items and fragments. Otherwise the id is a skill or a hero, which only
// the type of the draw can tell.
void Draws::give(int type, const pt_recruit_data& result) {
    if (result.tid > 0)
        award(_player, {{static_cast<int>(result.tid), result.num}}, SOURCE_ITEM_RECRUIT);
    else if (type == RECRUIT_TYPE::Skill)
        _player.state<SkillBank>().gain(result.id, result.num, SkillDefine::HERO_SKILL_SOURCE::Recruit);
    else
        _player.state<Heroes>().gain(result.id, SOURCE_ITEM_RECRUIT);
}

// Clearing drops the pauses along with the counts, so a free draw still waiting yesterday can be
// taken at once. The counts in vain live on.
void Draws::beginDay() {
    _free.clear();
    tellAll();
    markInn();
}

void Draws::tellAll() const {
    SC_RECRUIT_INFO info;
    // Types without a record are sent as well, with zeros.
    for (int type : FREE_RECRUIT_TYPE) {
        const FreeDraws free = valueIn(_free, type);
        info.recruit_info_list.push_back({type, free.used, free.nextAt});
    }
    _player.send(info);
}

KEPT(Player, Draws)

}  // namespace corvanth
