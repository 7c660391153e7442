/*
 * Holds the player's heroes and skill bank as the server reports them and derives from them what
 * can grow, who suits a task and which marks are lit. The constructor builds a catalogue of the
 * configured heroes, which stands in wherever the player does not own one. Update methods compare
 * a record with the stored state before overwriting it and fire their events afterwards. Hero
 * lists are copies that callers may sort or mark freely, whereas single heroes come as references
 * or pointers into the model's maps.
 */
#include "package/goods/hero/model/HeroModel.h"

#include <tuple>

#include "config/ConfigManager.h"
#include "config/Params.h"
#include "config/defines/AttributeDefine.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/ArmyRows.h"
#include "config/rows/HeroRows.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "core/SceneDefine.h"
#include "core/events/HeroEvents.h"
#include "core/utils/FindIn.h"
#include "core/utils/LogUtil.h"
#include "package/goods/bag/model/BagModel.h"
#include "package/goods/bag/model/InBag.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

using namespace HeroDefine;

namespace {

using Heroes = HeroModel::Heroes;

bool hasAny(const HeroModel::Items& items) {
    return std::ranges::any_of(items, [](const ItemRow* item) { return inBag(item->key) > 0; });
}

// The order of the tests decides the answer: level 20 under a star limit of 20 is STAR_LIMIT even
// with items in the bag. Callers pass a limit of 0 when there is no rank row, which also ends in
// STAR_LIMIT unless the top level is reached.
UpLevelState levelState(int level, int topLevel, int starLimit, const HeroModel::Items& items) {
    if (level >= topLevel) return UpLevelState::MAX_LEVEL;
    if (level >= starLimit) return UpLevelState::STAR_LIMIT;
    return hasAny(items) ? UpLevelState::CAN_UP : UpLevelState::NO_ITEM;
}

// Walks the map, so the result is in ascending id order; the stable sorts later fall back on that
// order for ties.
Heroes select(const std::map<int, HeroVo>& heroes, auto condition) {
    Heroes chosen;
    for (const auto& [id, hero] : heroes)
        if (condition(hero)) chosen.push_back(hero);
    return chosen;
}

bool isOfType(const HeroVo& hero, int type) { return type == HeroModel::ALL_TYPES || hero.getType() == type; }

// The larger key goes first; equals keep their order.
void sortBestFirst(auto& list, auto key) { std::ranges::stable_sort(list, std::ranges::greater(), key); }

// Each entry of effect_army that fits adds to the score, and 0 there fits any soldier at half
// weight. With skill level 3 and quality 4, an exact match adds 4 + 40 = 44 and a general one 2 +
// 40 = 42. Without a soldier everybody scores 0, which leaves the decision to the next sort key.
double troopScore(const HeroVo& hero, int soldier) {
    if (soldier == 0) return 0;
    const int soldierType = Game->Config.getConfig<SoldierRow>(soldier).type;
    double score = 0;
    for (const auto& [slot, skill] : hero.getSkillList())
        for (int favoured : Game->Config.getConfig<SkillRow>(skill.getHeroSkillID()).effect_army)
            if (favoured == 0 || favoured == soldierType)
                score += (favoured == 0 ? 0.5 : 1) * (skill.getHeroSkillLevel() + 1) + 10 * hero.getQuality();
    return score;
}

// Plain amounts are rounded up to a whole number. The others become percentages whose last two
// digits are dropped before the division: 123456 turns into 1234 and then 12.34.
std::string valueText(const SkillParameter& parameter, SkillValue value) {
    if (parameter.isPlus == 1) return std::to_string(value.roundedUp());
    const std::int64_t hundredths = value.roundedDown() / 100;
    return percentText(hundredths / 100.0);
}

// Cut to the size of SkillTexts, because the callers write one text per parameter into that fixed
// array and would run past its end otherwise.
std::span<const SkillParameter> parametersOf(int skill) {
    const std::span<const SkillParameter> all = Game->Config.getConfig<SkillRow>(skill).parameter;
    return all.first(std::min(all.size(), std::tuple_size_v<HeroModel::SkillTexts>));
}

}  // namespace

bool MarchTarget::isNormalMonster() const {
    return type == SceneDefine::World_SCENE_OBJ_TYPE::MONSTER_TYPE && subtype == SceneDefine::MONSTER_TYPE::NORMAL;
}

// The first effect parameter of a fragment is the id of its skill; at() throws if a fragment has
// no parameters.
const HeroSkillRow* skillOfFragment(const ItemRow& item) {
    if (item.type != ITEM_TYPE::OTHN || item.subtype != ITEM_SUB_TYPE::SKILL_FRAGMENT) return nullptr;
    return &Game->Config.getConfig<HeroSkillRow>(item.effect_param.at(0));
}

// The item lists are read from _tables, which therefore has to stay declared before them in the
// class: members are initialised in order of declaration.
HeroModel::HeroModel()
    : _tables(Game->Config),
      _heroBookItemList(_tables.getItems(ITEM_SUB_TYPE::MILITARY_EXP)),
      _heroSkillExpItemList(_tables.getItems(ITEM_SUB_TYPE::SKILL_EXP)),
      _skillChipList(_tables.getItems(ITEM_SUB_TYPE::SKILL_FRAGMENT)) {
    for (const HeroRow& row : Game->Config.getConfig<HeroRow>()) _heroBaseCfgList[row.key].initWithCfg(row.key);
}

// The server's data

void HeroModel::parseServerDate(std::span<const pt_hero_info> heroes) {
    // Records are merged, so heroes not mentioned stay as they are. Skipping unknown ids keeps
    // every owned hero in the catalogue too, which the loops over _heroBaseCfgList rely on to find
    // him.
    for (const pt_hero_info& record : heroes) {
        if (_heroBaseCfgList.contains(record.id))
            _heroList[record.id].parseServerDate(record);
        else
            logError("the server sent an unknown hero: " + std::to_string(record.id));
    }
    fireGlobalEvent(Event::UpdateHeroInfo);
    fireGlobalEvent(Event::UpdateHeroRed);
}

void HeroModel::updateHeroUpStarData(std::span<const pt_hero_info> heroes) {
    if (heroes.empty() || !hasHero(heroes[0].id)) return;
    const int id = heroes[0].id;
    HeroVo& hero = _heroList.at(id);
    // The old values have to be saved before parseServerDate() overwrites this same object. Only
    // the first record is examined here, though all of them are stored.
    hero.lastStep = hero.getStarLevel();
    hero.lastFight = hero.getFight();
    hero.lastAttributes = hero.getAttributes();

    const bool isNewStar = heroes[0].star != hero.getStar();
    if (!isNewStar && heroes[0].step == hero.getStarLevel()) return;
    parseServerDate(heroes);
    // A new star takes precedence: if star and step change together, only the star event is fired.
    fireGlobalEvent(isNewStar ? Event::UpdateUpStarSuccess : Event::UpdateUpStepSuccess, id);
}

void HeroModel::updateHeroUpLevelData(std::span<const pt_hero_info> heroes) {
    if (heroes.empty()) return;
    const HeroVo* hero = findOwned(heroes[0].id);
    // Compared before parsing, since hero points at the very object that is about to be
    // overwritten; afterwards the levels would be equal. A hero who was not owned before does not
    // count as risen.
    const bool hasRisen = hero && heroes[0].lvl > hero->getLv();
    parseServerDate(heroes);
    if (hasRisen) fireGlobalEvent(Event::UpdateHeroUpLevelSuccess);
}

void HeroModel::initServerHeroSkillBankList(std::span<const pt_skill_list> skills) {
    _skillBankDic.clear();
    for (const pt_skill_list& entry : skills) stock(entry);
    // Every id in _newSkillList must also be in the bank, because isCanNewSkillBySkillType() looks
    // it up with at(), which throws on a missing key.
    std::erase_if(_newSkillList, [this](int id) { return !_skillBankDic.contains(id); });  // he has yet to look at them
    fireGlobalEvent(Event::UpdateStoreSkillNewTag);
    fireGlobalEvent(Event::UpdateSkillBankInfo);
}

bool HeroModel::stock(const pt_skill_list& entry) {
    // Checked before the bank is touched: operator[] would create an empty entry, and parsing an
    // unknown id throws.
    if (!Game->Config.getConfig<HeroSkillRow>().find(entry.id)) {
        logError("can't find the heroSkillCfg: " + std::to_string(entry.id));
        return false;
    }
    _skillBankDic[entry.id].parseServerSkillStoreDate(entry);
    return true;
}

// Applies deletions first, then additions, then updates, so a skill that is both deleted and added
// in one message ends up in the bank.
void HeroModel::updateSkillBankInfo(std::span<const pt_skill_list> added, std::span<const pt_skill_list> updated,
                                    std::span<const pt_skill_list> deleted) {
    NewSkills completed;
    // Any gain marks the skill as new, but only those made from fragments go into the list that
    // the event carries.
    auto gained = [&](const pt_skill_list& entry, int more) {
        _newSkillList.insert(entry.id);
        if (entry.source == SkillDefine::HERO_SKILL_SOURCE::Fragment) completed.list.push_back({entry.id, more});
    };
    for (const pt_skill_list& entry : deleted) {
        _skillBankDic.erase(entry.id);
        _newSkillList.erase(entry.id);
    }
    for (const pt_skill_list& entry : added) {
        if (_skillBankDic.contains(entry.id)) logError("skill item exists skillID : " + std::to_string(entry.id));
        if (stock(entry)) gained(entry, entry.num);
    }
    for (const pt_skill_list& entry : updated) {
        const HeroSkillVo* held = getSkillBankVoBySkillID(entry.id);
        if (!held) continue;
        // The gain is worked out before stock() replaces the held number: 3 held and 5 reported
        // gives 2 new ones. A lower number is stored without marking anything.
        if (entry.num > held->getHeroSkillNum()) gained(entry, entry.num - held->getHeroSkillNum());
        stock(entry);
    }
    fireGlobalEvent(Event::UpdateStoreSkillNewList, completed);
    fireGlobalEvent(Event::UpdateStoreSkillNewTag);
    fireGlobalEvent(Event::UpdateSkillBankInfo);
}

// Heroes

const HeroVo* HeroModel::findOwned(int id) const { return findIn(_heroList, id); }

// The reference points into one of the two maps. A catalogue entry is a separate object, so a
// reference taken before the player gains the hero does not turn into the owned one.
const HeroVo& HeroModel::getHero(int id) const {
    const HeroVo* owned = findOwned(id);
    return owned ? *owned : _heroBaseCfgList.at(Game->Config.getConfig<HeroRow>(id).key);
}

Heroes HeroModel::getNetHaveHeroList() const {
    return select(_heroBaseCfgList, [&](const HeroVo& hero) { return !hasHero(hero.getID()); });
}

Heroes HeroModel::getHaveHeroList(int type, HeroSort sort) const {
    Heroes heroes = select(_heroList, [&](const HeroVo& hero) { return isOfType(hero, type); });
    sortHeroListByType(heroes, sort);
    return heroes;
}

Heroes HeroModel::getFreeHeroList() const { return select(_heroList, std::mem_fn(&HeroVo::isFree)); }

// Goes through the catalogue rather than the owned heroes, since those who can be compounded are
// not owned yet. The priority is set on the copy in the list, where sortHeroListByType() uses it
// as its first key.
Heroes HeroModel::getHasHeroListByType(int type) const {
    Heroes heroes;
    for (const auto& [id, entry] : _heroBaseCfgList) {
        const bool canCompound = getIsCanCompound(id);
        if (!isOfType(entry, type) || !(canCompound || hasHero(id))) continue;
        heroes.push_back(getHero(id));
        heroes.back().priority = canCompound          ? HeroVo::CAN_COMPOUND
                                 : getIsCanUpStep(id) ? HeroVo::CAN_ADVANCE
                                                      : HeroVo::PLAIN;
    }
    return heroes;
}

// The exact complement of getHasHeroListByType() for the same type, so between them the two lists
// show each hero once.
Heroes HeroModel::getNoHeroListByType(int type) const {
    return select(_heroBaseCfgList, [&](const HeroVo& hero) {
        return isOfType(hero, type) && !hasHero(hero.getID()) && !getIsCanCompound(hero.getID());
    });
}

void HeroModel::sortHeroListByType(Heroes& heroes, HeroSort sort) {
    // Larger keys go first, so the id is negated to put the smaller one ahead in a tie. Both
    // returns must yield the same tuple type, hence the 0 in the place of the fight value.
    sortBestFirst(heroes, [sort](const HeroVo& hero) {
        if (sort == HeroSort::QUALITY)
            return std::tuple(hero.priority, hero.getQuality(), hero.getFight(), -hero.getID());
        // Subtracting QUALITY turns the sort into an attribute kind: POLITIC is 3, so it asks for
        // kind 2.
        const int type = static_cast<int>(sort) - static_cast<int>(HeroSort::QUALITY);
        return std::tuple(hero.priority, hero.getAttributes().of(type), 0, -hero.getID());
    });
}

// Posts count from 1 and their states are consecutive: post 1 is DEFENDUP and post 3 is DEFENDUP +
// 2. A vacant post gives nullptr.
const HeroVo* HeroModel::getDefenseHeroInfo(int post) const {
    for (const auto& [id, hero] : _heroList)
        if (hero.isDefense() && hero.getState() == STATE::DEFENDUP + post - 1) return &hero;
    return nullptr;
}

Heroes HeroModel::getDefenseHeroInfoList() const {
    Heroes defenders = select(_heroList, std::mem_fn(&HeroVo::isDefense));
    // The state encodes the post, so this is the order of the posts.
    std::ranges::sort(defenders, {}, &HeroVo::getState);
    return defenders;
}

bool HeroModel::isShowDefenseRed() const { return getDefenseHeroInfoList().size() < POSTS; }

// Who suits a task

Heroes HeroModel::getSortHeroList(CHOOSE_ACT act, const MarchTarget& target) const {
    // For these three acts, heroes for whom isFight() holds are left out and one of the sorts
    // below applies. For the other acts everybody is returned in id order.
    const bool needsHimHome = act == CHOOSE_ACT::March || act == CHOOSE_ACT::Defend || act == CHOOSE_ACT::Collect;
    Heroes heroes = select(_heroList, [&](const HeroVo& hero) { return !needsHimHome || !hero.isFight(); });
    if (act == CHOOSE_ACT::Collect) {
        // In all three sorts the first key is true for heroes who do not defend, so a defender
        // comes after them however good his other figures are.
        sortBestFirst(heroes, [&](const HeroVo& hero) {
            return std::tuple(!hero.isDefense(), hero.getCollectSpeed(target.subtype));
        });
    } else if (act == CHOOSE_ACT::March && target.isNormalMonster()) {
        sortBestFirst(heroes, [](const HeroVo& hero) {
            return std::tuple(!hero.isDefense(), hero.getSkillAttByType(KING_MONSTER_MARCH_SPEED),
                              heroBonus(Params::HERO_COMMAND, hero.getAttributeControl()));
        });
    } else if (needsHimHome) {
        // With soldier 0 the troop score is the same for all, and heroes of the CONTROL type lead,
        // ordered by fight value.
        sortBestFirst(heroes, [&](const HeroVo& hero) {
            return std::tuple(!hero.isDefense(), troopScore(hero, target.soldier), hero.getType() == TYPE::CONTROL,
                              hero.getFight());
        });
    }
    return heroes;
}

std::vector<int> HeroModel::getMarchRecommonHero(CHOOSE_ACT act, std::size_t count, std::span<const int> excluded,
                                                 const MarchTarget& target) const {
    std::vector<int> ids;
    // The list is already sorted, so the first ones that pass are the best. isFight() is tested
    // again because the list keeps such heroes for some acts. The result may be shorter than
    // count, or empty.
    for (const HeroVo& hero : getSortHeroList(act, target))
        if (ids.size() < count && !hero.isFight() && !std::ranges::count(excluded, hero.getID()))
            ids.push_back(hero.getID());
    return ids;
}

// Heroes with a post are moved to the end, not removed; HeroChoice::candidates() filters them out
// itself. Without an attribute, CONTROL decides.
Heroes HeroModel::getAppointRecommonHeroList(int att, std::span<const int> posted) const {
    Heroes heroes = select(_heroList, [](const HeroVo&) { return true; });
    sortBestFirst(heroes, [&](const HeroVo& hero) {
        return std::tuple(!std::ranges::count(posted, hero.getID()),
                          hero.getAttributes().of(att ? att : TYPE::CONTROL));
    });
    return heroes;
}

// Stars and steps

const HeroChipRow* HeroModel::getStarCfgVo(int quality, int star, int step) const {
    return _tables.getRank(quality, rankOf(star, step));
}

// Gives nullptr both for a hero the player does not own and for a rank without a row; callers
// treat either as a limit or cost of 0.
const HeroChipRow* HeroModel::rankRowOf(int id) const {
    const HeroVo* hero = findOwned(id);
    return hero ? getStarCfgVo(hero->getQuality(), hero->getStar(), hero->getStarLevel()) : nullptr;
}

int HeroModel::getUpStarNeedItemNum(int quality, int star, int step) const {
    const HeroChipRow* row = getStarCfgVo(quality, star, step);
    return row ? row->chip_num : 0;
}

// Adds up the steps still missing to the next star, the current one included. If a star had 5
// steps, a hero at step 3 would need the rows of steps 3 and 4. Missing rows add nothing.
int HeroModel::getNextUpStarNeedItemNum(int quality, int star, int step) const {
    int sum = 0;
    for (; step < STEPS_PER_STAR; ++step) sum += getUpStarNeedItemNum(quality, star, step);
    return sum;
}

int HeroModel::getUpStarLevelLimit(int quality, int star, int step) const {
    const HeroChipRow* row = getStarCfgVo(quality, star, step);
    return row ? row->level_limit : 0;
}

int HeroModel::getUpStarSkillLimit(int quality, int star, int step) const {
    const HeroChipRow* row = getStarCfgVo(quality, star, step);
    return row ? row->skill_limit : 0;
}

int HeroModel::getHeroUpStarChipNum(int id) const {
    const HeroChipRow* row = rankRowOf(id);
    return row ? row->chip_num : 0;
}

int HeroModel::getFragmentNum(int id) const { return inBag(getHero(id).getFragmentID()); }

// The test for the highest star is needed because a missing row reads as a cost of 0, which any
// number of fragments would meet.
bool HeroModel::getIsCanUpStep(int id) const {
    const HeroVo* hero = findOwned(id);
    return hero && !hero->isMaxStar() && getFragmentNum(id) >= getHeroUpStarChipNum(id);
}

// Stricter than getIsCanUpStep() in that the fragments must cover all remaining steps of the star
// at once.
bool HeroModel::getIsCanUpStar(int id) const {
    const HeroVo* hero = findOwned(id);
    return hero && !hero->isMaxStar() &&
           getFragmentNum(id) >= getNextUpStarNeedItemNum(hero->getQuality(), hero->getStar(), hero->getStarLevel());
}

// An owned hero can't be compounded, so this never holds together with getIsCanUpStep().
bool HeroModel::getIsCanCompound(int id) const {
    return !hasHero(id) && getFragmentNum(id) >= getHero(id).getFragment();
}

HeroAttributes HeroModel::getHeroMaxLvAttr(int id, int star) const {
    return _tables.maxAttributes(getHero(id).getCfg(), star);
}

// Levels

int HeroModel::getHeroUpLevelMaxExp(int quality, int level) const {
    const HeroLevelRow* row = _tables.getLevel(quality, level);
    return row ? row->exp : 0;
}

// Experience missing until the level limit of his present rank. With 30 gained at level 5, a limit
// of 7 and levels costing 100 and 120, it is -30 + 100 + 120 = 190. At the limit the loop adds
// nothing, so the result is zero or negative.
int HeroModel::getHeroLevelNeedLimitExpValue(int id) const {
    const HeroChipRow* rank = rankRowOf(id);
    if (!rank) return 0;
    const HeroVo& hero = getHero(id);
    int exp = -hero.getExp();
    for (int level = hero.getLv(); level < rank->level_limit; ++level)
        exp += getHeroUpLevelMaxExp(hero.getQuality(), level);
    return exp;
}

UpLevelState HeroModel::getUpLevelState(int id) const {
    if (!hasHero(id)) return UpLevelState::NO_ITEM;
    const HeroChipRow* rank = rankRowOf(id);
    return levelState(getHero(id).getLv(), HERO_UP_LEVEL_MAX_LEVEL, rank ? rank->level_limit : 0, _heroBookItemList);
}

// Learned skills

int HeroModel::getHeroSkillLevelMaxExp(int quality, int level) const {
    const HeroSkillLevelRow* row = _tables.getSkillLevel(quality, level);
    return row ? row->exp : 0;
}

// Same rules as for a hero's level, but with the skill limit of his rank and the skill experience
// items. A skill he has not learned gives NO_ITEM.
UpLevelState HeroModel::getUpSkillLevelState(int id, int skill) const {
    const HeroSkillVo* learned = getHero(id).getHeroSkillVoBySkillID(skill);
    if (!learned) return UpLevelState::NO_ITEM;
    const HeroChipRow* rank = rankRowOf(id);
    return levelState(learned->getHeroSkillLevel(), HERO_UP_SKILL_MAX_LEVEL, rank ? rank->skill_limit : 0,
                      _heroSkillExpItemList);
}

bool HeroModel::getIsCanHeroSkillStudy(int id) const {
    const HeroVo* hero = findOwned(id);
    // Starts behind the main skill's slot. The hero is tested in the loop condition, so one who is
    // not owned falls through to false.
    for (int slot = MAIN_SKILL_SLOT + 1; hero && slot <= SKILL_SLOTS; ++slot)
        if (hero->getSkillPositionState(slot) == SkillSlotState::OPEN) return true;
    return false;
}

HeroModel::SkillTexts HeroModel::getSkillAttrIncValue(int id, int skill, int level) const {
    return getSkillAttrIncValueByMainAttrValue(getHero(id).getHeroMainAttr(), skill, level);
}

// Each text stays at the index of its parameter, and places without a parameter stay empty.
HeroModel::SkillTexts HeroModel::getSkillAttrIncValueByMainAttrValue(int mainAttribute, int skill, int level) {
    SkillTexts texts;
    std::ranges::transform(parametersOf(skill), texts.begin(), [&](const SkillParameter& parameter) {
        return valueText(parameter, SkillValue::of(parameter, level, mainAttribute));
    });
    return texts;
}

// Parameters whose attribute is not 1 leave an empty text in their place, so the later ones keep
// their index. For attributes 2, 1, 1 the result is empty, second, third, empty.
HeroModel::SkillTexts HeroModel::getHeroSkillEffectValue(int skill, int level) {
    SkillTexts texts;
    std::ranges::transform(parametersOf(skill), texts.begin(), [&](const SkillParameter& parameter) {
        return parameter.attribute == 1 ? valueText(parameter, SkillValue::of(parameter, level, 0)) : "";
    });
    return texts;
}

// Here skipped parameters leave no gap: attributes 2, 1, 1 give second, third, empty, empty. Only
// plain amounts are shown exactly; percentages are still cut by valueText().
HeroModel::SkillTexts HeroModel::getHeroSkillNextEffectValue(int skill, int level) {
    SkillTexts texts;
    auto next = texts.begin();
    for (const SkillParameter& parameter : parametersOf(skill)) {
        if (parameter.attribute != 1) continue;
        const SkillValue value = SkillValue::of(parameter, level, 0);
        *next++ = parameter.isPlus == 1 ? TextArg(value.exact()).text() : valueText(parameter, value);
    }
    return texts;
}

// Marks

HeroModel::HeroRed HeroModel::isShowHeroRed() const {
    HeroRed red;
    for (const auto& [id, entry] : _heroBaseCfgList) {
        // A possible step lights the mark whether or not it has been seen. The other reasons count
        // only until the id is passed to addHasShowRedHeroList(), which is left to the caller, as
        // this query changes nothing.
        red.isLit |= getIsCanUpStep(id);
        if (!_hasShowHeroRedList.contains(id) && (getIsShowHeroSkillStudyRed(id) || getIsCanCompound(id)))
            red.unseen.push_back(id);
    }
    red.isLit |= !red.unseen.empty();
    return red;
}

void HeroModel::addHasShowRedHeroList(std::span<const int> ids) { _hasShowHeroRedList.insert(ids.begin(), ids.end()); }

// The skill bank

std::vector<HeroSkillVo> HeroModel::getSkillBankList(int type, int hero) const {
    std::vector<HeroSkillVo> skills;
    for (const auto& [id, skill] : _skillBankDic)
        if (skill.getHeroSkillType() == type) skills.push_back(skill);
    // Quality and sort number are negated, so lower numbers come first among equals. With hero 0
    // the recommendation is false for all and has no influence.
    sortBestFirst(skills, [&](const HeroSkillVo& skill) {
        return std::tuple(hero && getHero(hero).getIsRecomHeroSkill(skill.getHeroSkillID()),
                          -skill.getHeroSkillQuality(), -skill.getHeroSkillSort());
    });
    return skills;
}

const HeroSkillVo* HeroModel::getSkillBankVoBySkillID(int skill) const { return findIn(_skillBankDic, skill); }

// Works on a copy, so the member list keeps all types. The result of skillOfFragment() is used
// without a test, which requires _skillChipList to hold nothing but skill fragments.
HeroModel::Items HeroModel::getSkillChipList(int type, int hero) const {
    Items chips = _skillChipList;
    std::erase_if(chips, [&](const ItemRow* chip) { return skillOfFragment(*chip)->skill_type != type; });
    // The number in the bag outranks the recommendation here, unlike in getSkillBankList().
    sortBestFirst(chips, [&](const ItemRow* chip) {
        const HeroSkillRow& skill = *skillOfFragment(*chip);
        return std::tuple(model<BagModel>().getSkillChipNumByTID(chip->key),
                          hero && getHero(hero).getIsRecomHeroSkill(skill.key), -skill.quality, -chip->sort);
    });
    return chips;
}

bool HeroModel::isCanNewSkillBySkillType(int type) const {
    return std::ranges::any_of(_newSkillList, [&](int id) { return _skillBankDic.at(id).getHeroSkillType() == type; });
}

// Fires the event itself, whereas removeSkillIsNewTag() only erases the id.
void HeroModel::removeAllSkillIsNewTag() {
    _newSkillList.clear();
    fireGlobalEvent(Event::UpdateStoreSkillNewTag);
}

// Appends, so several batches can pile up until clearAwardSkillList(), and a skill may be listed
// more than once.
void HeroModel::setAwardSkillList(const NewSkills& skills) {
    _awardSkillList.list.insert(_awardSkillList.list.end(), skills.list.begin(), skills.list.end());
}

}  // namespace corvanth
