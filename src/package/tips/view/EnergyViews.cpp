/*
 * Runs the two dialogs that refill energy. One lists the energy items in the bag and uses the one
 * clicked; the other shows a price in coins and sends the order to buy. Both fill themselves in
 * active() and are then kept up to date by global events, whose handlers active() calls or shares
 * code with.
 */
#include "package/tips/view/EnergyViews.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/PlayerEvents.h"
#include "package/bag/BagController.h"
#include "package/global/GlobalController.h"
#include "package/props/widgets/PropItem.h"
#include "platform/widget/ListView.h"
#include "platform/widget/Widgets.h"

namespace corvanth {
namespace {

constexpr int TEXT_TITLE = 12549, TEXT_ENERGY = 12550;
constexpr int ITEM_COINS = 140201, ITEM_ENERGY = 141205;

std::vector<ItemRef> energyItems() {
    auto items = model<BagModel>().getAllBagItemBySubType(ITEM_TYPE::OTHN, ITEM_SUB_TYPE::STRENGTH);
    // Stable, so that items with an equal display value keep the order in which the bag gave them.
    std::ranges::stable_sort(items, {}, [](const ItemRef& item) { return item->itemCfgData->display; });
    return items;
}

}  // namespace

void TipsGetPowrByItemView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UPDATE_ENERGY, &TipsGetPowrByItemView::onEnergy);
    addGlobalEventHandler(Event::bagUpdate, &TipsGetPowrByItemView::onBagUpdate);
}

void TipsGetPowrByItemView::initUI() {
    setTitle(lang(TEXT_TITLE));
    setText("lab_powertitle", lang(TEXT_ENERGY) + ":");
}

void TipsGetPowrByItemView::active() {
    onEnergy();
    refresh();
}

void TipsGetPowrByItemView::onEnergy() { setText("lab_curPower", kingData().energy); }

// Rebuilds the list only if an energy item is among the changes. A tid without a row in the
// configuration counts as no energy item.
void TipsGetPowrByItemView::onBagUpdate(const BagUpdate& update) {
    const auto isEnergy = [](const auto& change) {
        const ItemRow* row = Game->Config.getConfig<ItemRow>().find(change.second.tid);
        return row && row->type == ITEM_TYPE::OTHN && row->subtype == ITEM_SUB_TYPE::STRENGTH;
    };
    if (std::ranges::any_of(update.updateList, isEnergy)) refresh();
}

void TipsGetPowrByItemView::refresh() {
    const std::vector<ItemRef> items = energyItems();
    showList("lv_list", items, [](Cell c, const ItemRef& item) {
        PropItem::create(c.get("img_item"), *item);
        c.setText("lab_powerNum", item->getName());
        c.setText("lab_des", item->getDes());
        // The item is captured by value, so the button still has it after the list of this refresh
        // is gone.
        c.bindClick("btn_use", [item] { ctrl<BagController>().useBagItem(item); });
    });
    // refresh() runs inside active() or an event handler, so closing waits a frame until that has
    // finished. It also closes the dialog after the last item is used up.
    if (items.empty()) nextFrame([this] { closeUI(); });
}

void TipsGetPowrByCoinView::bindAllEvents() {
    DialogViewMaster::bindAllEvents();
    bindClick("btn_ok", [] { ctrl<GlobalController>().reqBuyEnergy(); });
}

void TipsGetPowrByCoinView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::BUY_ENERGY_PRICE_CHANGE, &TipsGetPowrByCoinView::onPrice);
}

void TipsGetPowrByCoinView::initUI() {
    setTitle(lang(TEXT_TITLE));
    PropItem::create(get("img_power"), createBaseItemVo(ITEM_ENERGY, GlobalController::ENERGY_BOUGHT),
                     {.isShowPackageNum = false});
}

// Asks for the current price and meanwhile shows what is known; onPrice() runs again when
// BUY_ENERGY_PRICE_CHANGE arrives.
void TipsGetPowrByCoinView::active() {
    ctrl<GlobalController>().reqEnergyBuyInfo();
    onPrice();
}

void TipsGetPowrByCoinView::onPrice() {
    const auto price = kingData().buyEnergyPrice;
    // An unknown price is drawn as 0, which is why the button depends on has_value() and not on
    // the number.
    PropItem::create(get("item_coin"), createBaseItemVo(ITEM_COINS, price.value_or(0)));
    setWidgetEnabled("btn_ok", price.has_value());  // nobody agrees to a price that he does not see
}

}  // namespace corvanth
