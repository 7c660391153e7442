// One of the VIP shop's goods; `maxBuyNum` is what is left of it this week.
#pragma once

#include "package/goods/shop/model/vo/GoodsVo.h"

namespace corvanth {

struct VipShopVo : GoodsVo {
    int vipLvlLimit = 0;
    int discount = 0;  // tenths of the usual price; 0 for none
};

}  // namespace corvanth
