/*
 * Builds pieces from server records and answers from the config what the records leave out. The
 * record constructor first runs the one for item and level, which finds the item and equip rows;
 * the piece keeps pointers to them, and its name, type, icon, color and tier are read through
 * these.
 */
#include "package/goods/kingequip/model/vo/KingEquipVo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "core/utils/BonusText.h"
#include "core/utils/PathUtil.h"
#include "protocol/ProtocolType.h"

namespace corvanth {
namespace {

std::vector<EquipAttr> parse(const std::vector<pt_equip_attr_data>& records) {
    std::vector<EquipAttr> attributes;
    for (const auto& record : records)
        attributes.push_back({record.id, record.key, record.value, record.value_type, record.color});
    return attributes;
}

}  // namespace

std::string toValueString(int value, int valueType) {
    if (valueType == KingEquipDefine::PLAIN) return std::to_string(value);
    // Values other than plain ones are hundredths of a percent: 250 becomes 2.5 and reads "2.50%".
    return twoDecimalPercent(value / 100.0);
}

Markup getEquipTypeName(int type) {
    constexpr int TEXT_WEAPON = 59559;  // the other slots follow
    // WEAPON itself gives the base text, and the next type the one after it, 59560.
    return lang(TEXT_WEAPON + type - KingEquipDefine::WEAPON);
}

KingEquipVo::KingEquipVo(int item, int level)
    : tid(item),
      level(level),
      itemCfgData(&Game->Config.getConfig<ItemRow>(item)),
      equipCfg(&equipRowOf(Game->Config, item)) {}

KingEquipVo::KingEquipVo(const pt_equip_data& data) : KingEquipVo(data.tid, data.level) {
    id = data.id;
    fight = data.fight;
    // Only 1 counts as worn, and likewise as locked below.
    isWear = data.is_wear == 1;
    isLock = data.is_lock == 1;
    fixAttr = parse(data.fix_attr);
    randAttr = parse(data.rand_attr);
}

Markup KingEquipVo::getName() const { return lang(itemCfgData->name1); }
int KingEquipVo::getType() const { return itemCfgData->subtype; }
std::string KingEquipVo::getIconPath() const { return PathUtil::getItemIconPath(itemCfgData->icon); }
int KingEquipVo::getRandAttrNum() const { return randAttrNumOf(Game->Config, getTier()); }

int KingEquipVo::getUpgradeItemNum() const {
    // The row of the present level is read only below the highest one, so the table needs none for
    // the last level.
    return level < getMaxLevel() ? Game->Config.getConfig<EquipLevelRow>(level).num : 0;
}

// The pointer leads into this piece's own list and ends with it; null means the piece lacks that
// attribute.
const EquipAttr* KingEquipVo::findRandAttr(int key) const {
    const auto found = std::ranges::find(randAttr, key, &EquipAttr::key);
    return found == randAttr.end() ? nullptr : &*found;
}

}  // namespace corvanth
