// Heroes, how they grow, their skills, the pools of the draws and the posts that buildings offer.
#pragma once

#include "config/Row.h"

namespace corvanth {

using HeroID = Ref<struct HeroRow>;
using HeroSkillID = Ref<struct HeroSkillRow>;

struct HeroRow {
    static constexpr std::string_view TABLE = "hero_cdata";
    int key = 0;
    std::string name;
    TextID name1, describe, features, short_features, short_skill;
    int quality = 0;  // HeroDefine::COLOR_TYPE
    int type = 0;     // HeroDefine::TYPE: his main attribute
    int control = 0, politics = 0, brain = 0, fight = 0;
    int icon = 0;  // the same as the key
    SoundID audio;
    HeroSkillID skill_id;
    int skill_position2 = 0, skill_position3 = 0, skill_position4 = 0;  // the levels that open these slots
    std::vector<HeroSkillID> recom_skill;
    ItemID fragment_id;
    int fragment = 0;                  // so many make the hero
    Ref<struct ExchangeRow> exchange;  // of souls for his fragments
};
BOOST_DESCRIBE_STRUCT(HeroRow, (),
                      (name, name1, describe, features, short_features, short_skill, quality, type, control, politics,
                       brain, fight, icon, audio, skill_id, skill_position2, skill_position3, skill_position4,
                       recom_skill, fragment_id, fragment, exchange))

// In this and the next two tables main_attr and sub_attr are ten-thousandths of the base attributes.
struct HeroChipRow {
    static constexpr std::string_view TABLE = "hero_chip_cdata";
    int key = 0;
    int quality = 0, rank = 0;
    int chip_num = 0;  // fragments for the step to the next rank
    int level_limit = 0, skill_limit = 0;
    int main_attr = 0, sub_attr = 0;
};
BOOST_DESCRIBE_STRUCT(HeroChipRow, (), (quality, rank, chip_num, level_limit, skill_limit, main_attr, sub_attr))

// What the step to the next level takes, and the bonus once it is made.
struct HeroLevelRow {
    static constexpr std::string_view TABLE = "hero_level_data";
    int key = 0;
    int quality = 0, level = 0, exp = 0;
    int main_attr = 0, sub_attr = 0;
};
BOOST_DESCRIBE_STRUCT(HeroLevelRow, (), (quality, level, exp, main_attr, sub_attr))

// The whole factor at a star's last step and level.
struct HeroMaxRow {
    static constexpr std::string_view TABLE = "hero_max_data";
    int key = 0;
    int quality = 0, star = 0;
    int main_attr = 0, sub_attr = 0;
};
BOOST_DESCRIBE_STRUCT(HeroMaxRow, (), (quality, star, main_attr, sub_attr))

struct HeroSkillRow {
    static constexpr std::string_view TABLE = "hero_skill_cdata";
    int key = 0;  // from 1001 what can be learned, from 50001 the heroes' own
    TextID name1;
    TextWith<2> describe;  // takes the parameters of its SkillRow; short forms end before its first "b", that of <br/>
    int icon = 0;
    int quality = 0;     // 1 rare, 2 common
    int skill_type = 0;  // HeroDefine::TYPE of those who can learn it
    int sort = 0;
    int num = 0;  // so many fragments make the skill
    ItemID split_item;
    int item_num = 0;
};
BOOST_DESCRIBE_STRUCT(HeroSkillRow, (), (name1, describe, icon, quality, skill_type, sort, num, split_item, item_num))

struct HeroSkillLevelRow {
    static constexpr std::string_view TABLE = "hero_skill_level_config";
    int key = 0;
    int quality = 0, level = 0, exp = 0;
};
BOOST_DESCRIBE_STRUCT(HeroSkillLevelRow, (), (quality, level, exp))

// What a skill adds to an attribute for each point of the hero's main attribute.
struct SkillAttr {
    Ref<struct AttributeRow> type;
    double base_radio = 0, lv_radio = 0, value = 0;
};
BOOST_DESCRIBE_STRUCT(SkillAttr, (), (type, base_radio, lv_radio, value))

struct SkillParameter {
    int attribute = 0;  // 0: times the main attribute; 1: as it is
    int isPlus = 0;     // 0: ten-thousandths of a percent; 1: a plain amount
    double value = 0, lv_value = 0;
};
BOOST_DESCRIBE_STRUCT(SkillParameter, (), (attribute, isPlus, value, lv_value))

struct SkillRow {
    static constexpr std::string_view TABLE = "skill_config";
    int key = 0;
    std::vector<int> effect_army;  // the soldier types that it favours; 0 for all
    int hero_attr_type = 0;
    std::vector<SkillAttr> attr;
    std::vector<SkillParameter> parameter;
};
BOOST_DESCRIBE_STRUCT(SkillRow, (), (effect_army, hero_attr_type, attr, parameter))

// One of the three.
struct RecruitEntry {
    HeroID hero;
    HeroSkillID skill;
    ItemID tid;
};
BOOST_DESCRIBE_STRUCT(RecruitEntry, (), (hero, skill, tid))

struct RecruitRow {
    static constexpr std::string_view TABLE = "recruit_config";
    int key = 0;  // RecruitDefine::RECRUIT_TYPE
    std::vector<RecruitEntry> preview;
};
BOOST_DESCRIBE_STRUCT(RecruitRow, (), (preview))

struct AppointRow {
    static constexpr std::string_view TABLE = "appoint_config";
    int key = 0;
    BuildingTypeID type;
    int tab = 0;
    int attr = 0;        // HeroDefine::TYPE that counts here
    TextID name, name1;  // of the effect; what stands there while nobody is posted
    std::vector<int> place;
    std::vector<int> level;          // of the building, that opens each post
    std::vector<HeroSkillID> skill;  // those that act here
};
BOOST_DESCRIBE_STRUCT(AppointRow, (), (type, tab, attr, name, name1, place, level, skill))

}  // namespace corvanth
