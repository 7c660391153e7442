/*
 * Ties a skill to its configuration row and holds either its state on a hero or its number in the
 * bank, depending on which parse method filled it. Both go through setSkill(), and the getters
 * here read that row without a test, so one parse must have succeeded before they are called.
 */
#include "package/goods/hero/model/vo/HeroSkillVo.h"

#include "config/ConfigManager.h"
#include "config/rows/HeroRows.h"
#include "core/GameMode.h"
#include "core/utils/PathUtil.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

// An unknown id throws before _skillID or any of the values set by the parse methods change.
void HeroSkillVo::setSkill(int id) {
    _skillCfgVo = Game->Config.getConfig<HeroSkillRow>().find(id);
    if (!_skillCfgVo) throw std::out_of_range("can't find the heroSkillCfg: " + std::to_string(id));
    _skillID = id;
}

void HeroSkillVo::parseServerDate(const pt_hero_skill_data& entry) {
    setSkill(entry.skill_id);
    _skillPosition = entry.position;
    _level = entry.lvl;
    _skillExp = entry.exp;
}

// Sets only the number; position, level and experience are left as they were.
void HeroSkillVo::parseServerSkillStoreDate(const pt_skill_list& entry) {
    setSkill(entry.id);
    _skillNum = entry.num;
}

Markup HeroSkillVo::getHeroSkillName() const { return lang(_skillCfgVo->name1); }
std::string HeroSkillVo::getHeroSkillIcon() const { return PathUtil::getSkillIcon(_skillCfgVo->icon); }
int HeroSkillVo::getHeroSkillDes() const { return _skillCfgVo->describe; }
int HeroSkillVo::getHeroSkillQuality() const { return _skillCfgVo->quality; }
int HeroSkillVo::getHeroSkillType() const { return _skillCfgVo->skill_type; }
int HeroSkillVo::getHeroSkillSort() const { return _skillCfgVo->sort; }
AwardLine HeroSkillVo::getHeroSkillSqlitItem() const { return {_skillCfgVo->split_item, _skillCfgVo->item_num}; }

}  // namespace corvanth
