/*
 * Works out hero attributes, skill values and the settings for recruiting and posts. Level, rank
 * and skill level rows are indexed by quality and number. Attributes grow by summing the shares of
 * such rows into one factor for the main attribute and one for the others, which scaled then
 * applies to the hero's base. The arithmetic stays in integers, ten-thousandths here and
 * millionths in SkillValue, so that rounding is exact. The static methods need only the config and
 * no index.
 */
#include "config/rules/HeroTables.h"

#include <cmath>

#include "config/ConfigManager.h"
#include "config/Param.h"
#include "config/Params.h"
#include "config/defines/BuildDefine.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/HeroRows.h"
#include "config/rows/ItemRows.h"
#include "config/rules/WorkCost.h"

namespace corvanth {
namespace {

constexpr std::int64_t WHOLE = WorkCost::WHOLE;

// The base attributes times a factor in ten-thousandths, rounded up.
HeroAttributes scaled(const HeroRow& hero, std::int64_t mainFactor, std::int64_t subFactor) {
    auto scale = [&](int base, int type) {
        // Adding WHOLE - 1 makes the division round up: a base of 7 at 12,500 is 8.75 and gives 9.
        // The factors are 64 bits wide, and so is the product.
        return static_cast<int>((base * (type == hero.type ? mainFactor : subFactor) + WHOLE - 1) / WHOLE);
    };
    using namespace HeroDefine::TYPE;
    return {scale(hero.control, CONTROL), scale(hero.politics, POLITIC), scale(hero.brain, INTELLIGENT)};
}

// The key order, quality before number, has to match the one in which the constructor fills the
// maps.
template <class Index>
auto lookUp(const Index& index, int quality, int number) {
    const auto found = index.find({quality, number});
    return found == index.end() ? nullptr : found->second;
}

}  // namespace

// Base and growth are each rounded to whole millionths before anything is multiplied, so no error
// grows with level or factor. Level 1 gives the base alone; 0.29 with 0.01 per level at level 3
// and factor 100 gives exactly 31.
SkillValue::SkillValue(double base, double perLevel, int level, int factor)
    : _millionths((std::llround(base * ONE) + std::llround(perLevel * ONE) * (level - 1)) * factor) {}

SkillValue SkillValue::of(const SkillAttr& attr, int level, int mainAttribute) {
    return {attr.base_radio, attr.lv_radio, level, mainAttribute};
}

SkillValue SkillValue::of(const SkillParameter& parameter, int level, int mainAttribute) {
    // Attribute 0 marks a value that grows with the hero's main attribute; with others the factor
    // 1 leaves it as it is.
    return {parameter.value, parameter.lv_value, level, parameter.attribute == 0 ? mainAttribute : 1};
}

// The maps point into the config's tables; of two rows with the same key the later one stays.
HeroTables::HeroTables(const ConfigManager& config) : _config(config) {
    for (const auto& row : config.getConfig<HeroChipRow>()) _ranks[{row.quality, row.rank}] = &row;
    for (const auto& row : config.getConfig<HeroLevelRow>()) _levels[{row.quality, row.level}] = &row;
    for (const auto& row : config.getConfig<HeroSkillLevelRow>()) _skillLevels[{row.quality, row.level}] = &row;
}

const HeroChipRow* HeroTables::getRank(int quality, int rank) const { return lookUp(_ranks, quality, rank); }
const HeroLevelRow* HeroTables::getLevel(int quality, int level) const { return lookUp(_levels, quality, level); }
const HeroSkillLevelRow* HeroTables::getSkillLevel(int quality, int level) const {
    return lookUp(_skillLevels, quality, level);
}

const AppointRow* HeroTables::postOf(const ConfigManager& config, int buildingType) {
    for (const AppointRow& row : config.getConfig<AppointRow>())
        if (row.type == buildingType) return &row;
    return nullptr;
}

HeroAttributes HeroTables::baseAttributes(const HeroRow& hero) { return {hero.control, hero.politics, hero.brain}; }

HeroAttributes HeroTables::attributesAt(const HeroRow& hero, int level, int rank) const {
    // Both factors start at the whole base, and the rows add to it: 500 from the level and 2000
    // from the rank make 12,500, which turns a base of 80 into 100.
    std::int64_t main = WHOLE, sub = WHOLE;
    auto add = [&](const auto* row) {
        if (!row) return;
        main += row->main_attr;
        sub += row->sub_attr;
    };
    // A level's row counts only once the next level is reached. A missing row, as there may be for
    // level 0, adds nothing.
    add(getLevel(hero.quality, level - 1));
    add(getRank(hero.quality, rank));
    return scaled(hero, main, sub);
}

HeroAttributes HeroTables::maxAttributes(const HeroRow& hero, int star) const {
    for (const HeroMaxRow& row : _config.getConfig<HeroMaxRow>())
        if (row.quality == hero.quality && row.star == star) return scaled(hero, row.main_attr, row.sub_attr);
    return {};
}

int HeroTables::slotOpenLevel(const HeroRow& hero, int slot) {
    // Slots other than 2 to 4 give 0.
    return slot == 2 ? hero.skill_position2 : slot == 3 ? hero.skill_position3 : slot == 4 ? hero.skill_position4 : 0;
}

std::vector<const ItemRow*> HeroTables::getItems(int subType) const {
    std::vector<const ItemRow*> items;
    for (const ItemRow& item : _config.getConfig<ItemRow>())
        if (item.type == ITEM_TYPE::OTHN && item.subtype == subType) items.push_back(&item);
    // Items of equal sort keep the order of the table.
    std::ranges::stable_sort(items, {}, &ItemRow::sort);
    return items;
}

int HeroTables::ticketOf(const ConfigManager& config, int recruitType) {
    using namespace RecruitDefine::RECRUIT_TYPE;
    if (recruitType == Normal) return config.getSystemParam(Params::NORMAL_DRAW_TOKEN);
    if (recruitType == Hight) return config.getSystemParam(Params::ADVANCED_DRAW_TOKEN);
    if (recruitType == Skill) return config.getSystemParam(Params::SKILL_DRAW_TOKEN);
    return 0;
}

int HeroTables::freeDrawsOf(const ConfigManager& config, int recruitType) {
    using namespace RecruitDefine::RECRUIT_TYPE;
    // Hight has a ticket but no free draws, so it ends at 0.
    if (recruitType == Normal) return config.getSystemParam(Params::FREE_DRAWS);
    if (recruitType == Skill) return config.getSystemParam(Params::FREE_SKILL_DRAWS);
    return 0;
}

int HeroTables::postLevelType(int buildingType) {
    return buildingType == BUILD_TYPE::WaterWheel ? BUILD_TYPE::King : buildingType;
}

int HeroTables::postRateParam(int buildingType) {
    for (const BuildDefine::AppointInfo& post : BuildDefine::APPOINT_DATA)
        if (post.type == buildingType) return post.effId;
    throw std::out_of_range("no posts at building type " + std::to_string(buildingType));
}

int HeroTables::postRate(const ConfigManager& config, int buildingType) {
    return config.getSystemParam(postRateParam(buildingType));
}

}  // namespace corvanth
