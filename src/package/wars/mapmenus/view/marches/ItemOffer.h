// An item that a screen offers: used from the bag, or bought for coins and used at once.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "config/defines/WorldDefine.h"
#include "core/mvc/Cell.h"
#include "core/mvc/Owner.h"

namespace corvanth {

struct ItemOffer {
    explicit ItemOffer(int item);
    static std::vector<ItemOffer> ofKind(int type, int subType);

    bool isAvailable() const { return owned > 0 || goods != 0; }
    void show(Cell row, std::function<void()> onTake) const;  // in the kit's ItemOffer

    // Orders at once for one that the player has; else asks for the price first. The key is that of payCoins.
    using Order = std::function<void(SceneDefine::BuyFlag)>;
    void take(const std::string& key, const Owner& owner, const Order& order) const;

    int tid, owned;
    int goods = 0;  // 0: coins do not buy it
    std::int64_t price = 0;
};

}  // namespace corvanth
