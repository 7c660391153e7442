// What stands between a price and the purchase: enough coins, or gold for those that are missing.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "core/mvc/BaseController.h"
#include "core/mvc/Owner.h"

namespace corvanth {

class ShopController : public BaseController {
public:
    // Goes on when the player has the coins, or agrees to pay each missing one in gold and has that. Nothing happens
    // while the price is unknown. The key is that of the question, which a player may switch off for a day.
    void coinExchangeGold(const std::string& key, std::optional<std::int64_t> price, std::function<void()> goOn,
                          Owner owner = {}) const;
    void checkGold(std::int64_t price, const std::function<void()>& goOn, Owner owner = {}) const;  // else offers some
    void openRechargeView() const;
};

}  // namespace corvanth
