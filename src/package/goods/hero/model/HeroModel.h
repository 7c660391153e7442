// The player's heroes and skill bank, and every question about how they can grow and who suits a task.
//
//     for (int id : model<HeroModel>().getMarchRecommonHero(CHOOSE_ACT::March, 2)) ...
#pragma once

#include <array>
#include <map>
#include <set>
#include <span>
#include <vector>

#include "config/rules/HeroTables.h"
#include "core/mvc/BaseModel.h"
#include "package/goods/hero/model/vo/HeroVo.h"

namespace corvanth {

// Skills that fragments have just completed.
struct NewSkills {
    struct Entry {
        int id = 0, newNum = 0;
    };
    std::vector<Entry> list;
};

// Where a march goes, and with whom.
struct MarchTarget {
    int type = 0, subtype = 0;  // of the world's object
    int soldier = 0;            // the kind that is most numerous; the best hero is one who favours it

    bool isNormalMonster() const;
};

enum class HeroSort { QUALITY = 1, CONTROL, POLITIC, INTELLIGENT };
enum class UpLevelState { MAX_LEVEL = 1, NO_ITEM, CAN_UP, STAR_LIMIT };

class HeroModel : public BaseModel {
public:
    HeroModel();

    using Heroes = std::vector<HeroVo>;  // copies
    using Items = std::vector<const ItemRow*>;
    static constexpr int ALL_TYPES = 0;

    // The server's data
    void parseServerDate(std::span<const pt_hero_info> heroes);
    void updateHeroUpStarData(std::span<const pt_hero_info> heroes);
    void updateHeroUpLevelData(std::span<const pt_hero_info> heroes);
    void initServerHeroSkillBankList(std::span<const pt_skill_list> skills);
    void updateSkillBankInfo(std::span<const pt_skill_list> added, std::span<const pt_skill_list> updated,
                             std::span<const pt_skill_list> deleted);

    // Heroes
    const std::map<int, HeroVo>& getHeroList() const { return _heroList; }
    const HeroVo& getHero(int id) const;  // the player's, else the catalogue's
    bool hasHero(int id) const { return _heroList.contains(id); }
    Heroes getNetHaveHeroList() const;
    Heroes getHaveHeroList(int type, HeroSort sort) const;
    Heroes getFreeHeroList() const;
    Heroes getHasHeroListByType(int type) const;  // with those that can be compounded now
    Heroes getNoHeroListByType(int type) const;   // the rest
    static void sortHeroListByType(Heroes& heroes, HeroSort sort);
    const HeroVo* getDefenseHeroInfo(int post) const;
    Heroes getDefenseHeroInfoList() const;
    bool isShowDefenseRed() const;

    // Who suits a task, best first
    Heroes getSortHeroList(HeroDefine::CHOOSE_ACT act, const MarchTarget& target = {}) const;
    std::vector<int> getMarchRecommonHero(HeroDefine::CHOOSE_ACT act, std::size_t count,
                                          std::span<const int> excluded = {}, const MarchTarget& target = {}) const;
    Heroes getAppointRecommonHeroList(int att, std::span<const int> posted) const;  // who has a post comes last

    // Stars and steps; 0 where the tables have no row
    const HeroTables& tables() const { return _tables; }
    const HeroChipRow* getStarCfgVo(int quality, int star, int step) const;
    int getUpStarNeedItemNum(int quality, int star, int step) const;
    int getNextUpStarNeedItemNum(int quality, int star, int step) const;
    int getUpStarLevelLimit(int quality, int star, int step) const;
    int getUpStarSkillLimit(int quality, int star, int step) const;
    int getHeroUpStarChipNum(int id) const;
    int getFragmentNum(int id) const;  // his fragments in the bag
    bool getIsCanUpStep(int id) const;
    bool getIsCanUpStar(int id) const;
    bool getIsCanCompound(int id) const;
    HeroAttributes getHeroMaxLvAttr(int id, int star = HeroDefine::MAX_STAR) const;

    // Levels
    int getHeroUpLevelMaxExp(int quality, int level) const;
    int getHeroLevelNeedLimitExpValue(int id) const;
    const Items& getHeroBookItemList() const { return _heroBookItemList; }
    UpLevelState getUpLevelState(int id) const;
    bool isCanHeroUpLevel(int id) const { return getUpLevelState(id) == UpLevelState::CAN_UP; }

    // Learned skills
    int getHeroSkillLevelMaxExp(int quality, int level) const;
    const Items& getHeroSkillExpItemList() const { return _heroSkillExpItemList; }
    UpLevelState getUpSkillLevelState(int id, int skill) const;
    bool getIsCanHeroSkillStudy(int id) const;

    // What fills the placeholders of a skill's description
    using SkillTexts = std::array<std::string, 4>;
    SkillTexts getSkillAttrIncValue(int id, int skill, int level) const;
    static SkillTexts getSkillAttrIncValueByMainAttrValue(int mainAttribute, int skill, int level);
    static SkillTexts getHeroSkillEffectValue(int skill, int level);      // only what needs no hero
    static SkillTexts getHeroSkillNextEffectValue(int skill, int level);  // the same unrounded, packed to the front

    // Marks
    bool getIsShowUpStarRed(int id) const { return getIsCanUpStep(id); }
    bool getIsShowHeroSkillStudyRed(int id) const { return getIsCanHeroSkillStudy(id); }
    struct HeroRed {
        bool isLit = false;
        std::vector<int> unseen;  // heroes whose reasons count only until the player has looked
    };
    HeroRed isShowHeroRed() const;
    void addHasShowRedHeroList(std::span<const int> ids);

    // The skill bank; with a hero, what is recommended for him goes first
    std::vector<HeroSkillVo> getSkillBankList(int type, int hero = 0) const;
    const HeroSkillVo* getSkillBankVoBySkillID(int skill) const;
    Items getSkillChipList(int type, int hero = 0) const;
    bool getSkillIsNew(int skill) const { return _newSkillList.contains(skill); }
    bool isCanNewSkill() const { return !_newSkillList.empty(); }
    bool isCanNewSkillBySkillType(int type) const;
    void removeSkillIsNewTag(int skill) { _newSkillList.erase(skill); }
    void removeAllSkillIsNewTag();

    // What waits until another screen has closed
    void setAwardSkillList(const NewSkills& skills);
    const NewSkills& getAwardSkillList() const { return _awardSkillList; }
    void clearAwardSkillList() { _awardSkillList = {}; }
    int showRecruitHeroID = 0;

private:
    bool stock(const pt_skill_list& entry);
    const HeroVo* findOwned(int id) const;
    const HeroChipRow* rankRowOf(int id) const;

    HeroTables _tables;
    std::map<int, HeroVo> _heroList, _heroBaseCfgList;
    std::set<int> _hasShowHeroRedList;
    Items _heroBookItemList, _heroSkillExpItemList, _skillChipList;
    std::map<int, HeroSkillVo> _skillBankDic;
    std::set<int> _newSkillList;
    NewSkills _awardSkillList;
};

// The skill that a fragment makes; nothing for any other item.
const HeroSkillRow* skillOfFragment(const ItemRow& item);

}  // namespace corvanth
