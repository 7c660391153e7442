// The numbers and rules of the shops that game and server share.
#pragma once

#include <algorithm>

#include "config/Param.h"

namespace corvanth::ShopDefine {

inline constexpr int SELL_SHOP = 1;
inline constexpr int MOST_AT_ONCE = 100;  // of goods without a limit
inline constexpr int MERCHANT_ROW = 4;    // goods
inline constexpr int FEN_PER_YUAN = 100;

enum GoodsLabel : int { HOT = 1, RESOURCES, BUFFS, SPEED_UPS, OTHERS };

struct MerchantRefresh {
    int item = 0, num = 0;
    int coinsEach = 0;  // for those that are missing
};

// What the merchant's next refresh takes once the free ones are used; `rule` is Params::MERCHANT_PAID_REFRESH.
inline MerchantRefresh getMerchantRefreshData(const Param& rule, int refreshes, int mostRefreshes) {
    const Param& counts = rule[1];
    const int position = std::min({refreshes, mostRefreshes - 1, static_cast<int>(counts.size())});
    return {rule[0], position > 0 ? static_cast<int>(counts[position - 1]) : 0, rule[2]};
}

}  // namespace corvanth::ShopDefine
