// The monarch's levels, talents and equipment.
#pragma once

#include "config/Row.h"

namespace corvanth {

using AttributeID = Ref<struct AttributeRow>;

struct KingLevelRow {
    static constexpr std::string_view TABLE = "level_config";
    int key = 0;
    int exp = 0;  // from this level to the next
    int fight = 0;
    int talent_point = 0;  // in all, on each page
    GiftID gift_id;        // for reaching it
};
BOOST_DESCRIBE_STRUCT(KingLevelRow, (), (exp, fight, talent_point, gift_id))

struct KingSkillBonus {
    AttributeID type;
    int value = 0;
};
BOOST_DESCRIBE_STRUCT(KingSkillBonus, (), (type, value))

struct KingSkillRow {
    static constexpr std::string_view TABLE = "king_skill_config";
    int key = 0;
    int cooldown = 0, duration = 0;       // seconds
    int amount = 0;                       // hours of a harvest, points of energy
    std::vector<KingSkillBonus> bonuses;  // while it lasts
};
BOOST_DESCRIBE_STRUCT(KingSkillRow, (), (cooldown, duration, amount, bonuses))

struct TalentLimit {
    Ref<struct TalentRow> talent_id;
};
BOOST_DESCRIBE_STRUCT(TalentLimit, (), (talent_id))

struct TalentRow {
    static constexpr std::string_view TABLE = "player_talent_config";
    int key = 0;
    int type = 0;             // the tree
    int talent_type = 1;      // 1 raises `attribute`, 2 is a skill
    int layer = 0, show = 1;  // row and column, from 1
    int level = 1;            // the highest
    TextID name, name1;       // the second describes it
    std::string icon;
    AttributeID attribute;
    int display = 0;    // what each level adds
    int isPercent = 0;  // 0: ten-thousandths of a percent; else a plain amount
    Ref<KingSkillRow> skill_id;
    std::vector<TalentLimit> limit_list;  // one of them must be at its highest level

    bool isSkill() const { return talent_type == 2; }
};
BOOST_DESCRIBE_STRUCT(TalentRow, (),
                      (type, talent_type, layer, show, level, name, name1, icon, attribute, display, isPercent,
                       skill_id, limit_list))

struct TalentTree {
    TextID name;
    int type = 0;
    std::vector<Ref<TalentRow>> skill;
};
BOOST_DESCRIBE_STRUCT(TalentTree, (), (name, type, skill))

struct TalentPageRow {
    static constexpr std::string_view TABLE = "talent_page_config";
    int key = 0;
    TextID name;
    int state = 0;                   // PageState of a new player
    int main_city_lvl = 0, vip = 0;  // unlock it
    int activate_cost = 0;           // coins
    ItemID tid;                      // a reset takes `num` of it, or else `price` coins
    int num = 0, price = 0;
    std::vector<TalentTree> index;
};
BOOST_DESCRIBE_STRUCT(TalentPageRow, (), (name, state, main_city_lvl, vip, activate_cost, tid, num, price, index))

struct EquipFixAttr {
    AttributeID key;
    int value = 0, lv_radio = 0;  // at level 1, and more with each further one
};
BOOST_DESCRIBE_STRUCT(EquipFixAttr, (), (key, value, lv_radio))

// One tier of one slot. An item of equipment names it by its first effect parameter.
struct EquipRow {
    static constexpr std::string_view TABLE = "equip_config";
    int key = 0;
    int color = 0, star = 0, max_level = 0;
    std::vector<EquipFixAttr> fix_attr;
    ItemID break_equip, break_item;  // none at the top tier
    int break_num = 0;
};
BOOST_DESCRIBE_STRUCT(EquipRow, (), (color, star, max_level, fix_attr, break_equip, break_item, break_num))

// What takes a piece from this level to the next.
struct EquipLevelRow {
    static constexpr std::string_view TABLE = "equip_level_config";
    int key = 0;
    ItemID tid;
    int num = 0;
};
BOOST_DESCRIBE_STRUCT(EquipLevelRow, (), (tid, num))

struct EquipRandAttrRow {
    static constexpr std::string_view TABLE = "equip_rand_attr_config";
    int key = 0;
    int color = 0, star = 0, attr_num = 0;
};
BOOST_DESCRIBE_STRUCT(EquipRandAttrRow, (), (color, star, attr_num))

// What the server draws random attributes from; the key is the attribute.
struct EquipAttrPoolRow {
    static constexpr std::string_view TABLE = "equip_attr_pool";
    int key = 0;
    int step = 0;  // a green one is worth one to two steps, each further colour one more
};
BOOST_DESCRIBE_STRUCT(EquipAttrPoolRow, (), (step))

struct EquipSuitRow {
    static constexpr std::string_view TABLE = "equip_suit_config";
    int key = 0;
    int color = 0, star = 0, num = 0;
    AttributeID attribute;
    int value = 0;  // hundredths of a percent
    TextWith<1> name;
};
BOOST_DESCRIBE_STRUCT(EquipSuitRow, (), (color, star, num, attribute, value, name))

}  // namespace corvanth
