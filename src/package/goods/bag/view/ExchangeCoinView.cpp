/*
 * Offers two amounts of gold to exchange, both read from the system parameters when the view
 * opens. showOffer() gives a button its caption, its price and its handler, and a tap passes
 * through the shop's gold check before the exchange is requested.
 */
#include "package/goods/bag/view/ExchangeCoinView.h"

#include "config/ConfigManager.h"
#include "config/Params.h"
#include "core/GameMode.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/shop/ShopController.h"

namespace corvanth {
namespace {

constexpr int TEXT_FIRST_OFFER = 4537, TEXT_SECOND_OFFER = 4538;

}  // namespace

void ExchangeCoinView::active() {
    const int gold = Game->Config.getSystemParam(Params::FIRST_EXCHANGE_OFFER);
    bindClick("btn_close", &ExchangeCoinView::closeUI);
    PropItem::create(get("img_itemIcon1"), createBaseItemVo(getMoneyType(MoneyType::Gold).item));
    PropItem::create(get("img_itemIcon2"), createBaseItemVo(getMoneyType(MoneyType::Coin).item));
    setText("lab_num1", gold);
    // The same number as for the gold, as the rate is one to one. The second amount appears on its
    // button alone.
    setText("lab_num2", gold);
    showOffer("btn_exchange", TEXT_FIRST_OFFER, gold);
    showOffer("btn_exchange2", TEXT_SECOND_OFFER, Game->Config.getSystemParam(Params::SECOND_EXCHANGE_OFFER));
}

void ExchangeCoinView::showOffer(Name button, int text, int gold) {
    setText(button, lang(text));
    cell(button).setText("rlab_gold", priceText(MoneyType::Gold, gold));
    bindClick(button, [this, gold] {
        // The request sits in the callback, so it goes out when checkGold() runs it and not at the
        // tap itself.
        ctrl<ShopController>().checkGold(
            gold, [gold] { ctrl<BagController>().reqGoldExchangeCoin(gold); }, opening());
    });
}

}  // namespace corvanth
