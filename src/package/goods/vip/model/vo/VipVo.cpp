/*
 * Turns the table row of one VIP level into what the views show. VipVo points into the
 * configuration and does not own its row. Its privilege list sets each value beside that of the
 * next level, and both are written out by the same valueText.
 */
#include "package/goods/vip/model/vo/VipVo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/utils/ColorUtil.h"

namespace corvanth {
namespace {

constexpr int TEXT_ALLOWED = 19012;

}  // namespace

std::string VipPrivilegeVo::valueText(int value) const {
    const std::string number = std::to_string(value);
    switch (parm_type) {
        case VipDefine::Percent:
            return number + lang(Texts::PERCENT);
        case VipDefine::Minute:
            return number + lang(Texts::MINUTES);
        case VipDefine::Increase:
            return lang(Texts::PLUS) + number;
        default:
            // For the other kinds 0 reads as a plain permission, while 3 is shown as "3".
            return value == 0 ? lang(TEXT_ALLOWED) : number;
    }
}

Markup VipPrivilegeVo::getNextValue() const {
    const Markup text(valueText(nextLvParm));
    // From 10 to 10 is grey, from 10 to 15 is not; 0 means that the next level has no value to
    // offer.
    return nextLvParm == 0 || getIsSameValue() ? ColorUtil::getGrayTxt(text) : text;
}

VipVo::VipVo(int level) : _row(&Game->Config.getConfig<VipRow>(level)) {}

std::vector<VipPrivilegeVo> VipVo::getPrivilegeList() const {
    std::vector<VipPrivilegeVo> list;
    for (const VipPrivilege& privilege : _row->privilege_list)
        list.push_back({privilege, std::ranges::count(_row->increase_list, privilege.type, &VipIncrease::type) > 0,
                        getNextLvPrivilegeParm(privilege.type)});
    // Stable, so both the new and the old privileges keep the order of the row.
    std::ranges::stable_partition(list, &VipPrivilegeVo::isNew);
    return list;
}

int VipVo::getNextLvPrivilegeParm(int type) const {
    const VipRow* next = Game->Config.getConfig<VipRow>().find(getId() + 1);
    if (!next) return 0;
    const auto found = std::ranges::find(next->privilege_list, type, &VipPrivilege::type);
    return found == next->privilege_list.end() ? 0 : found->parm;
}

// The level number doubles as the id of the goods.
GoodsVo VipVo::getOwnGiftGoods() const { return {getId(), _row->own_gift, MoneyType::Gold, _row->discount_price}; }

}  // namespace corvanth
