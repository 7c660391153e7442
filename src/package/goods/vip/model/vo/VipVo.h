// One VIP level: its row, and its privileges beside those of the next level.
#pragma once

#include <string>
#include <vector>

#include "config/Lang.h"
#include "config/rows/VipRows.h"
#include "package/goods/shop/model/vo/GoodsVo.h"

namespace corvanth {

struct VipPrivilegeVo : VipPrivilege {
    bool isNew = false;
    int nextLvParm = 0;

    std::string getValue() const { return valueText(parm); }
    Markup getNextValue() const;  // grey when it brings nothing
    bool getIsSameValue() const { return nextLvParm == parm; }

private:
    std::string valueText(int value) const;
};

class VipVo {
public:
    explicit VipVo(int level);

    int getId() const { return _row->key; }
    const VipRow& getCfg() const { return *_row; }
    std::vector<VipPrivilegeVo> getPrivilegeList() const;  // the new ones first
    int getNextLvPrivilegeParm(int type) const;            // 0 when the next level lacks it, or there is none
    GoodsVo getOwnGiftGoods() const;

private:
    const VipRow* _row;
};

}  // namespace corvanth
