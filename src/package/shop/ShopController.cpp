/*
 * Lets a purchase go on once the player can pay: at once with enough coins, else after a question
 * and a check of the gold. Neither check deducts anything; paying is left to goOn.
 */
#include "package/shop/ShopController.h"

#include <utility>

#include "config/GameDefine.h"
#include "config/Lang.h"
#include "core/mvc/TipsMessage.h"
#include "package/global/model/KingData.h"
#include "package/props/PropsController.h"

namespace corvanth {
namespace {

constexpr int TEXT_NO_GOLD = 12014, TEXT_RECHARGE = 12020, TEXT_EXCHANGE = 12033;
constexpr int LINK_RECHARGE = 34;

}  // namespace

void ShopController::coinExchangeGold(const std::string& key, std::optional<std::int64_t> price,
                                      std::function<void()> goOn, Owner owner) const {
    // An unknown or negative price ends here without a message, and goOn is not called.
    if (!price || *price < 0) return;
    // With a price of 500 and 320 coins, 180 are missing, and the question asks for 180 gold. That
    // sum stays fixed while the question is open, but the gold is read only on OK.
    const std::int64_t missing = *price - kingData().coin;
    if (missing <= 0) return goOn();
    openRemindMessage({key,
                       {.msg = lang(TEXT_EXCHANGE, "com_icon_money_6.png", missing, "com_icon_money_5.png", missing),
                        .okCallBack = [this, missing, goOn, owner] { checkGold(missing, goOn, owner); },
                        .owner = owner}});
}

void ShopController::checkGold(std::int64_t price, const std::function<void()>& goOn, Owner owner) const {
    if (price <= kingData().gold) return goOn();
    openTipsMessage({.msg = lang(TEXT_NO_GOLD) + lang(TEXT_RECHARGE),
                     .okCallBack = [this] { openRechargeView(); },
                     .owner = owner});
}

void ShopController::openRechargeView() const { ctrl<PropsController>().openSkipLink(LINK_RECHARGE); }

}  // namespace corvanth
