// One piece of the monarch's equipment. An update replaces it, so screens keep its id.
#pragma once

#include <string>
#include <vector>

#include "config/Lang.h"
#include "config/rules/KingTables.h"

namespace corvanth {

struct pt_equip_data;

struct EquipAttr {
    int id = 0;  // within its piece
    int key = 0, value = 0, valueType = KingEquipDefine::PERCENT, color = 0;
    bool operator==(const EquipAttr&) const = default;
};

std::string toValueString(int value, int valueType = KingEquipDefine::PERCENT);  // "50", "2.50%"
Markup getEquipTypeName(int type);

struct KingEquipVo {
    explicit KingEquipVo(const pt_equip_data& data);
    KingEquipVo(int item, int level);  // one that nobody owns, without attributes

    int id = 0, tid = 0, level = 0, fight = 0;
    bool isWear = false, isLock = false;
    std::vector<EquipAttr> fixAttr, randAttr;
    const ItemRow* itemCfgData;
    const EquipRow* equipCfg;

    Markup getName() const;
    int getType() const;
    std::string getIconPath() const;
    int getColor() const { return equipCfg->color; }
    int getStar() const { return equipCfg->star; }
    EquipTier getTier() const { return tierOf(*equipCfg); }
    int getMaxLevel() const { return equipCfg->max_level; }
    int getRandAttrNum() const;  // that its tier bears
    bool isMaxLevel() const { return level == getMaxLevel(); }
    bool isCanBreak() const { return isMaxLevel() && equipCfg->break_equip; }
    int getUpgradeItemNum() const;  // 0 at its highest level
    const EquipAttr* findRandAttr(int key) const;
    bool operator==(const KingEquipVo&) const = default;
};

}  // namespace corvanth
