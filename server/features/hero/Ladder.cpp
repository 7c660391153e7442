/*
 * Turns experience items into levels for a hero or a skill. A factory fills the steps up to the
 * rank's limit, and the other methods only calculate from them: a Meal lists what would be eaten
 * and the level reached, and the caller does the taking. Level n pairs with _steps[n - 1], so the
 * limit is one level above the number of steps.
 */
#include "server/features/hero/Ladder.h"

#include <numeric>

#include "config/Texts.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/HeroRows.h"
#include "config/rules/HeroTables.h"
#include "server/Content.h"
#include "server/features/bag/Bag.h"

namespace corvanth {
namespace {

int expOf(const ItemRow* item) { return item->effect_param.at(0); }

}  // namespace

Ladder::Ladder(Player& player, int itemSubType)
    : _player(player), _items(arranged<HeroTables>(player.world).getItems(itemSubType)) {
    // eatAll, itemsWorth and the cap in climb all need the largest item first.
    std::ranges::stable_sort(_items, std::ranges::greater(), expOf);
}

Ladder Ladder::ofHero(Player& player, int hero) {
    const HeroChipRow& rank = player.state<Heroes>().rankOf(hero);
    const HeroTables& tables = arranged<HeroTables>(player.world);
    Ladder ladder(player, ITEM_SUB_TYPE::MILITARY_EXP);
    // A step needs a row for the next level too, so the table can end the ladder before the rank
    // does. A limit of 5 gives at most 4 steps.
    for (int level = 1; level < rank.level_limit && tables.getLevel(rank.quality, level + 1); ++level)
        ladder._steps.push_back(tables.getLevel(rank.quality, level)->exp);
    ladder._isTop = rank.level_limit >= HeroDefine::HERO_UP_LEVEL_MAX_LEVEL;
    return ladder;
}

Ladder Ladder::ofSkill(Player& player, int hero, int skill) {
    const int limit = player.state<Heroes>().rankOf(hero).skill_limit;
    const int quality = rowAsked<HeroSkillRow>(player.world, skill).quality;
    const HeroTables& tables = arranged<HeroTables>(player.world);
    Ladder ladder(player, ITEM_SUB_TYPE::SKILL_EXP);
    for (int level = 1; level < limit && tables.getSkillLevel(quality, level + 1); ++level)
        ladder._steps.push_back(tables.getSkillLevel(quality, level)->exp);
    ladder._isTop = limit >= HeroDefine::HERO_UP_SKILL_MAX_LEVEL;
    return ladder;
}

std::int64_t Ladder::total(Progress progress) const {
    const auto climbed = std::min<std::size_t>(progress.level - 1, _steps.size());
    return std::accumulate(_steps.begin(), _steps.begin() + climbed, std::int64_t{progress.exp});
}

Progress Ladder::climb(Progress from, std::int64_t exp) const {
    int level = from.level;
    // With steps 100 and 200, level 1 with 50 that gains 300 has 350, pays both steps and stands
    // at level 3 with 50 left.
    for (exp += from.exp; level <= std::ssize(_steps) && exp >= _steps[level - 1]; ++level) exp -= _steps[level - 1];
    if (level > std::ssize(_steps)) exp = std::min<std::int64_t>(exp, expOf(_items.front()));
    return {level, static_cast<int>(exp)};
}

void Ladder::checkRoom(Progress from) const {
    refuseUnless(from.level <= std::ssize(_steps), _isTop ? Texts::SKILL_AT_TOP : Texts::STAR_LIMIT);
}

Ladder::Meal Ladder::eatOne(Progress from, int tid) const {
    const auto item = std::ranges::find(_items, tid, &ItemRow::key);
    refuseUnless(item != _items.end());
    checkRoom(from);
    return {{{tid, 1}}, climb(from, expOf(*item))};
}

Ladder::Meal Ladder::eatAll(Progress from) const {
    checkRoom(from);
    const Bag& bag = _player.state<Bag>();
    std::int64_t missing = total({static_cast<int>(_steps.size()) + 1, 0}) - total(from), smaller = 0, eaten = 0;
    for (const ItemRow* item : _items) smaller += std::int64_t{bag.count(item->key)} * expOf(item);
    Meal meal;
    for (const ItemRow* item : _items) {
        const std::int64_t held = bag.count(item->key), worth = expOf(item);
        smaller -= held * worth;
        // One more than fits, where the smaller ones cannot make up the rest.
        const std::int64_t num = std::min(held, missing / worth + (missing % worth > smaller));
        if (num > 0) meal.items.push_back({item->key, static_cast<int>(num)});
        eaten += num * worth;
        missing = std::max<std::int64_t>(0, missing - num * worth);
    }
    refuseUnless(eaten > 0, REFUSED::NO_ITEMS);
    meal.reached = climb(from, eaten);
    return meal;
}

Awards Ladder::itemsWorth(Progress progress) const {
    Awards items;
    std::int64_t exp = total(progress);
    for (const ItemRow* item : _items) {
        if (exp >= expOf(item)) items.push_back({item->key, static_cast<int>(exp / expOf(item))});
        // What is left goes on to the smaller items: 2350 becomes two of 1000 and three of 100,
        // and the last 50 is dropped.
        exp %= expOf(item);
    }
    return items;
}

}  // namespace corvanth
