/*
 * Fills a hero's record from a table row, a server record or a troop's entry, and answers
 * questions about him by joining that record with the config tables. initWithCfg sets the row that
 * getCfg hands to the simple getters, so a fill must come before them, or getCfg throws. The
 * learned skills sit in a map by slot, and the bonus sums combine their levels with the hero's
 * main attribute and the skill tables.
 */
#include "package/goods/hero/model/vo/HeroVo.h"

#include "config/ConfigManager.h"
#include "config/Params.h"
#include "config/Texts.h"
#include "config/defines/AttributeDefine.h"
#include "config/rows/HeroRows.h"
#include "config/rows/TextRows.h"
#include "config/rules/HeroTables.h"
#include "config/rules/WorkCost.h"
#include "core/GameMode.h"
#include "core/SceneDefine.h"
#include "core/utils/FindIn.h"
#include "protocol/ProtocolType.h"

namespace corvanth {
namespace {

constexpr double WHOLE = WorkCost::WHOLE;

}  // namespace

// The cast comes before the product, so a large parameter times a large attribute is multiplied as
// a double and cannot overflow an int.
double heroBonus(int parameter, int attribute) {
    return static_cast<double>(Game->Config.getSystemParam(parameter)) * attribute / WHOLE;
}

std::string percentText(double percent) { return TextArg(percent).text() + lang(Texts::PERCENT); }

// The lookup stands first: if it throws for an unknown id, the row, id, attributes and power still
// hold their old values.
void HeroVo::initWithCfg(int id) {
    _row = &Game->Config.getConfig<HeroRow>(id);
    _id = id;
    _attributes = HeroTables::baseAttributes(*_row);
    _fight = _row->fight;
}

void HeroVo::parseServerDate(const pt_hero_info& record) {
    // The row is looked up only when the id changes. The attributes and power that it brings are
    // overwritten below with the server's.
    if (_id != record.id) initWithCfg(record.id);
    _level = record.lvl;
    _exp = record.exp;
    _maxExp = record.max_exp;
    _star = record.star;
    _starLevel = record.step;
    _attributes = {record.contorl, record.politics, record.brain};
    _fight = record.fight;
    _state = record.state;
    parseServerHeroSkillDate(record.skill);
}

// The new map is built aside and then moved in, so a skill that the server no longer sends
// disappears, and a throw while parsing leaves the old skills in place. Pointers handed out by the
// two skill lookups must not be kept across this call.
void HeroVo::parseServerHeroSkillDate(std::span<const pt_hero_skill_data> skills) {
    Skills learned;
    for (const pt_hero_skill_data& entry : skills) learned[entry.position].parseServerDate(entry);
    _skillList = std::move(learned);
}

// The server sends a step here and no star, so the star is derived from the step. Attributes and
// power stay the table's base values, whatever the level.
void HeroVo::parseTroopHeroInfo(const pt_troop_hero_data& entry) {
    initTroopHeroInfoByCfg(entry.id, entry.lvl, HeroDefine::stepToStar(entry.step), entry.type);
    _starLevel = entry.step;
    parseServerHeroSkillDate(entry.skill);
}

void HeroVo::initTroopHeroInfoByCfg(int id, int level, int star, int order) {
    initWithCfg(id);
    _level = level;
    _star = star;
    _order = order;
}

const HeroRow& HeroVo::getCfg() const {
    if (!_row) throw std::logic_error("the hero record is not filled");
    return *_row;
}

Markup HeroVo::getName() const { return lang(getCfg().name1); }
int HeroVo::getType() const { return getCfg().type; }
int HeroVo::getQuality() const { return getCfg().quality; }
Markup HeroVo::getFeatures() const { return lang(getCfg().features); }
Markup HeroVo::getDesHistory() const { return lang(getCfg().describe); }
int HeroVo::getHeadIcon() const { return getCfg().icon; }
std::string HeroVo::getHead() const { return "icons/hero/bust_" + std::to_string(getHeadIcon()) + ".png"; }
std::string HeroVo::getHeroPictureName() const { return "icons/hero/name_" + std::to_string(getHeadIcon()) + ".png"; }
int HeroVo::getFragment() const { return getCfg().fragment; }
int HeroVo::getFragmentID() const { return getCfg().fragment_id; }
int HeroVo::getExchangeIndex() const { return getCfg().exchange; }
int HeroVo::getMainSkillID() const { return getCfg().skill_id; }

const HeroSkillVo* HeroVo::getHeroSkillVoByPosition(int slot) const { return findIn(_skillList, slot); }

// Slots are walked in ascending order, so the lowest slot wins if a skill appears twice; null
// means that he has not learned it.
const HeroSkillVo* HeroVo::getHeroSkillVoBySkillID(int skill) const {
    for (const auto& [slot, learned] : _skillList)
        if (learned.getHeroSkillID() == skill) return &learned;
    return nullptr;
}

int HeroVo::getSkillOpenLookLvl(int slot) const { return HeroTables::slotOpenLevel(getCfg(), slot); }

SkillSlotState HeroVo::getSkillPositionState(int slot) const {
    using enum SkillSlotState;
    // A filled slot is reported before the level is looked at, so a learned skill never shows as
    // locked.
    if (_skillList.contains(slot)) return slot == HeroDefine::MAIN_SKILL_SLOT ? MAIN : LEARNED;
    return _level >= getSkillOpenLookLvl(slot) ? OPEN : LOCKED;
}

std::vector<int> HeroVo::getRecommondSkillList() const {
    return {getCfg().recom_skill.begin(), getCfg().recom_skill.end()};
}

bool HeroVo::getIsRecomHeroSkill(int skill) const {
    return std::ranges::count(getCfg().recom_skill, skill, &HeroSkillID::id) > 0;
}

double HeroVo::getSkillAttByType(int attribute) const {
    double sum = 0;
    bool isPlain = false;
    for (const auto& [slot, skill] : _skillList) {
        const SkillRow& row = Game->Config.getConfig<SkillRow>(skill.getHeroSkillID());
        for (const SkillAttr& attr : row.attr) {
            if (attr.type != attribute) continue;
            // Only the first parameter of the skill counts, and at() throws if the row has none.
            const SkillParameter& first = row.parameter.at(0);
            sum += SkillValue(first.value, first.lv_value, skill.getHeroSkillLevel(), getHeroMainAttr()).exact();
            // One flag decides for the whole sum, so skills that raise the same attribute must
            // agree on isPlus. Exact values of 300 and 200 give 500 when plain, and 500 / WHOLE
            // otherwise.
            isPlain = first.isPlus == 1;
        }
    }
    return isPlain ? sum : sum / WHOLE;
}

double HeroVo::getCollectSpeed(int resourceType) const {
    const double byPolitics = heroBonus(Params::HERO_GATHERING, _attributes.politics);
    switch (resourceType) {
        case SceneDefine::RESOURCE_TYPE::WOOD:
            return byPolitics + getSkillAttByType(KING_GATHER_WOOD);
        case SceneDefine::RESOURCE_TYPE::FOOD:
            return byPolitics + getSkillAttByType(KING_GATHER_FOOD);
        case SceneDefine::RESOURCE_TYPE::STONE:
            return byPolitics + getSkillAttByType(KING_GATHER_STONE);
        case SceneDefine::RESOURCE_TYPE::IRON:
            return byPolitics + getSkillAttByType(KING_GATHER_IRON);
        case SceneDefine::RESOURCE_TYPE::GOLD:
            // Gold is the one resource that gets no share from politics; an unlisted type gets
            // that share alone.
            return getSkillAttByType(KING_GATHER_COIN);
        default:
            return byPolitics;
    }
}

std::vector<SkillEffect> HeroVo::getSkillEffById(int skill) const {
    const HeroSkillVo* learned = getHeroSkillVoBySkillID(skill);
    if (!learned) throw std::logic_error("the hero has not learned skill " + std::to_string(skill));
    std::vector<SkillEffect> effects;
    for (const SkillAttr& attr : Game->Config.getConfig<SkillRow>(skill).attr) {
        const SkillValue value = SkillValue::of(attr, learned->getHeroSkillLevel(), getHeroMainAttr());
        const AttributeRow& attribute = Game->Config.getConfig<AttributeRow>(attr.type);
        const bool isPercent = attribute.isPercent == 1;
        // Dividing by 100.0 keeps the decimals: a rounded value of 235 becomes 2.35 and is shown
        // as "2.35%". Percentages are rounded down, plain amounts up.
        const double num = isPercent ? value.roundedDown() / 100.0 : value.roundedUp();
        effects.push_back({num, isPercent ? percentText(num) : TextArg(num).text(), isPercent, lang(attribute.name)});
    }
    return effects;
}

}  // namespace corvanth
