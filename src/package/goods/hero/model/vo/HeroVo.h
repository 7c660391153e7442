// A hero: one of the player's, one of the catalogue, or the copy that a troop carries.
//
//     HeroVo leader;
//     leader.parseTroopHeroInfo(troop.hero_list[0]);
#pragma once

#include <map>
#include <span>
#include <string>
#include <vector>

#include "config/defines/HeroDefine.h"
#include "package/goods/hero/model/vo/HeroSkillVo.h"

namespace corvanth {

struct HeroRow;
struct pt_hero_info;
struct pt_troop_hero_data;

enum class SkillSlotState { MAIN = 1, LEARNED, OPEN, LOCKED };

// What a learned skill does to one attribute.
struct SkillEffect {
    double num = 0;
    std::string value;  // as it is shown: "2.35%"
    bool isPercent = false;
    Markup name;
};

class HeroVo {
public:
    using Skills = std::map<int, HeroSkillVo>;  // by slot; replaced at every update

    // Each throws for a hero that the tables lack.
    void initWithCfg(int id);  // leaves level, rank, skills and state as they are
    void parseServerDate(const pt_hero_info& record);
    void parseServerHeroSkillDate(std::span<const pt_hero_skill_data> skills);
    void parseTroopHeroInfo(const pt_troop_hero_data& entry);
    void initTroopHeroInfoByCfg(int id, int level, int star, int order);

    int getID() const { return _id; }
    const HeroRow& getCfg() const;
    Markup getName() const;
    int getType() const;
    int getQuality() const;
    Markup getFeatures() const;
    Markup getDesHistory() const;
    int getHeadIcon() const;
    std::string getHead() const;  // the bust
    std::string getHeroPictureName() const;
    int getFragment() const;  // so many make him
    int getFragmentID() const;
    int getExchangeIndex() const;  // 0: souls do not buy his fragments

    int getStar() const { return _star; }
    int getStarLevel() const { return _starLevel; }  // within the star; of a troop's copy, over all stars
    bool isMaxStar() const { return _star == HeroDefine::MAX_STAR; }
    int getLv() const { return _level; }
    int getExp() const { return _exp; }
    int getMaxExp() const { return _maxExp; }
    int getFight() const { return _fight; }

    const HeroAttributes& getAttributes() const { return _attributes; }
    int getAttributeControl() const { return _attributes.control; }
    int getAttributePolitic() const { return _attributes.politics; }
    int getAttributeIntelligent() const { return _attributes.brain; }
    int getHeroMainAttr() const { return _attributes.of(getType()); }

    int getState() const { return _state; }
    bool isFree() const { return _state == HeroDefine::STATE::NORMAL; }
    bool isFight() const { return _state == HeroDefine::STATE::FIGHT; }
    bool isDefense() const { return _state == HeroDefine::STATE::DEFENDUP || _state == HeroDefine::STATE::DEFENDDOWN; }
    bool isMainHero() const { return _order == 1; }  // of his troop

    int getMainSkillID() const;
    const Skills& getSkillList() const { return _skillList; }
    const HeroSkillVo* getHeroSkillVoByPosition(int slot) const;
    const HeroSkillVo* getHeroSkillVoBySkillID(int skill) const;
    int getSkillOpenLookLvl(int slot) const;
    SkillSlotState getSkillPositionState(int slot) const;
    std::vector<int> getRecommondSkillList() const;
    bool getIsRecomHeroSkill(int skill) const;

    // Bonuses in percent, or as a plain amount where the skill gives one.
    double getSkillAttByType(int attribute) const;
    double getCollectSpeed(int resourceType) const;
    std::vector<SkillEffect> getSkillEffById(int skill) const;  // of a learned one

    // Who stands first in the list of heroes.
    enum Priority { PLAIN, CAN_ADVANCE, CAN_COMPOUND };
    Priority priority = PLAIN;
    // Before his last advance.
    int lastStep = 0, lastFight = 0;
    HeroAttributes lastAttributes;

private:
    const HeroRow* _row = nullptr;
    int _id = 0, _star = 0, _starLevel = 0, _level = 0, _exp = 0, _maxExp = 0, _fight = 0;
    int _order = 0, _state = HeroDefine::STATE::NORMAL;
    HeroAttributes _attributes;
    Skills _skillList;
};

// What a hero's attribute gives by a system parameter, in percent.
double heroBonus(int parameter, int attribute);
// "2.35%", without trailing zeros.
std::string percentText(double percent);

}  // namespace corvanth
