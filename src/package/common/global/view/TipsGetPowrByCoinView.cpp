/*
 * Offers a fixed portion of energy for coins. Each opening asks the server for the current terms
 * through catchUp, then draws at once with the price that kingData already holds. When the price
 * event comes, onPrice draws the coin item and sets the button again.
 */
#include "package/common/global/view/TipsGetPowrByCoinView.h"

#include "config/Texts.h"
#include "core/events/PlayerEvents.h"
#include "package/common/global/GlobalController.h"
#include "package/common/items/widgets/PropItem.h"

namespace corvanth {
namespace {

constexpr int ITEM_COINS = 140201, ITEM_ENERGY = 141205;

}  // namespace

void TipsGetPowrByCoinView::bindAllEvents() {
    DialogViewMaster::bindAllEvents();
    // The call passes no price, so the button has to stay disabled until onPrice has one to show.
    bindClick("btn_ok", [] { ctrl<GlobalController>().reqBuyEnergy(); });
}

void TipsGetPowrByCoinView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::BUY_ENERGY_PRICE_CHANGE, &TipsGetPowrByCoinView::onPrice);
}

void TipsGetPowrByCoinView::initUI() {
    setTitle(lang(Texts::REFILL_ENERGY));
    PropItem::create(get("img_power"), createBaseItemVo(ITEM_ENERGY, GlobalController::ENERGY_BOUGHT));
}

void TipsGetPowrByCoinView::active() {
    catchUp();
    onPrice();
}

void TipsGetPowrByCoinView::catchUp() { ctrl<GlobalController>().reqEnergyBuyInfo(); }

void TipsGetPowrByCoinView::onPrice() {
    const auto price = kingData().buyEnergyPrice;
    // With no price yet the item is made with 0 coins.
    PropItem::create(get("item_coin"), createBaseItemVo(ITEM_COINS, price.value_or(0)));
    setWidgetEnabled("btn_ok", price.has_value());  // nobody agrees to a price that he does not see
}

}  // namespace corvanth
