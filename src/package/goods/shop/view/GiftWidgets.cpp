/*
 * Fills the widgets that both gift views have in common, by name, in whatever cell or view is
 * handed in. It keeps no state, so the views call it again at each change of gift.
 */
#include "package/goods/shop/view/GiftWidgets.h"

#include "config/Effects.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/utils/Common.h"
#include "core/utils/TimeUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/items/model/vo/ItemVo.h"
#include "package/common/items/widgets/Rewards.h"
#include "package/common/tips/TipsController.h"

namespace corvanth {
namespace {

constexpr int TEXT_BONUS = 14502, TEXT_TIME_LEFT = 14503, TEXT_FOR_FREE = 14507;

}  // namespace

// The discount comes from the caller, since super gifts work it out from price and worth while
// hidden gifts take the server's figure.
void showGiftOffer(Cell in, const GiftOfferVo& gift, double discount, std::int64_t endTime) {
    // A price of 0 or less swaps four texts: discount, bonus, button and price.
    const bool isFree = gift.price <= 0;
    in.setText("lab_giftName", gift.getGiftName());
    in.setText("lab_discount", isFree ? lang(Texts::FREE) : Common::toText(discount));
    in.setVisible("lab_unit", !isFree);
    Game->UIUtil.addEffectRo(&in.get("img_discount"), Effects::GIFT_BADGE);
    in.setText("rlab_bonus",
               isFree ? lang(TEXT_FOR_FREE) : lang(TEXT_BONUS) + " " + priceText(MoneyType::Coin, gift.buyAward));
    in.showList("lv_awards", toItemGains(gift.items), [](Cell row, const ItemGain& item) {
        showReward(row, item);
        row.setText("lab_rewardName", createBaseItemVo(item.tid).getUseEffectAndName());
    });
    in.setText("rlab_cost", lang(Texts::WORTH, Markup(priceText(MoneyType::Gold, gift.cost, "#aaaaaa"))));
    in.setText("btn_buy", lang(isFree ? Texts::FREE : Texts::BUY_GOODS));
    // The empty text hides the price of a free gift.
    in.setTextOrHide("rlab_price", isFree ? "" : priceText(MoneyType::Gold, gift.price, "#f8f2e6"));
    in.countdown("lab_timeLeft", endTime,
                 {.text = [](std::int64_t left) { return lang(TEXT_TIME_LEFT, TimeUtil::getHMSByTime(left)); }});
}

void shineBuyButton(Cell in) {
    // The effect goes away when it has played, so that a later call can start it afresh.
    Game->UIUtil.addEffectRo(&in.get("btn_buy"), Effects::GIFT_SHINE, {.playOnce = true, .removeAtEnd = true});
}

}  // namespace corvanth
