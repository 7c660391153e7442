// One skill: learned in a hero's slot, or a stack in the skill bank.
#pragma once

#include <string>

#include "config/Lang.h"
#include "config/Row.h"

namespace corvanth {

struct HeroSkillRow;
struct pt_hero_skill_data;
struct pt_skill_list;

class HeroSkillVo {
public:
    void parseServerDate(const pt_hero_skill_data& entry);
    void parseServerSkillStoreDate(const pt_skill_list& entry);

    int getHeroSkillID() const { return _skillID; }
    int getHeroSkillPosition() const { return _skillPosition; }  // 0 in the bank
    int getHeroSkillNum() const { return _skillNum; }            // 0 in a slot
    int getHeroSkillLevel() const { return _level; }
    int getHeroSkillExp() const { return _skillExp; }

    Markup getHeroSkillName() const;
    std::string getHeroSkillIcon() const;
    int getHeroSkillDes() const;  // the text, with its placeholders open
    int getHeroSkillQuality() const;
    int getHeroSkillType() const;
    int getHeroSkillSort() const;
    AwardLine getHeroSkillSqlitItem() const;  // what splitting one gives

private:
    void setSkill(int id);

    int _skillID = 0, _skillPosition = 0, _skillNum = 0, _level = 0, _skillExp = 0;
    const HeroSkillRow* _skillCfgVo = nullptr;
};

}  // namespace corvanth
