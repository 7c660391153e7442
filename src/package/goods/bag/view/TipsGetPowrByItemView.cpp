/*
 * Lists the energy items in the bag, with a button to use them, above the player's current energy.
 * An energy event rewrites the number, while a bag event rebuilds the list if it concerns an
 * energy item. Once no such item is left, the view closes itself.
 */
#include "package/goods/bag/view/TipsGetPowrByItemView.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/Texts.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/PlayerEvents.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/goods/bag/BagController.h"

namespace corvanth {
namespace {

constexpr int TEXT_ENERGY = 12550;
constexpr float PANEL_HEIGHT = 758;

std::vector<ItemRef> energyItems() {
    auto items = model<BagModel>().getAllBagItemBySubType(ITEM_TYPE::OTHN, ITEM_SUB_TYPE::STRENGTH);
    // Stable, so items with equal display values keep the order in which the model gives them.
    std::ranges::stable_sort(items, {}, [](const ItemRef& item) { return item->itemCfgData->display; });
    return items;
}

}  // namespace

void TipsGetPowrByItemView::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UPDATE_ENERGY, &TipsGetPowrByItemView::onEnergy);
    addGlobalEventHandler(Event::bagUpdate, &TipsGetPowrByItemView::onBagUpdate);
}

void TipsGetPowrByItemView::initUI() {
    setTitle(lang(Texts::REFILL_ENERGY));
    setText("lab_powertitle", lang(TEXT_ENERGY) + ":");
    setPanelHeight(PANEL_HEIGHT);
}

void TipsGetPowrByItemView::active() {
    // The event tells of later changes, so the first value must be set here.
    onEnergy();
    refresh();
}

void TipsGetPowrByItemView::onEnergy() { setText("lab_curPower", kingData().energy); }

void TipsGetPowrByItemView::onBagUpdate(const BagUpdate& update) {
    const auto isEnergy = [](const auto& change) {
        // The kind is looked up in the config by tid, so the test does not need the item to be in
        // the bag still. A tid without a row does not count.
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
        c.bindClick("btn_use", [item] { ctrl<BagController>().useBagItem(item); });
    });
    // Put off by a frame, so that active() or the event handler that led here has returned before
    // the view closes.
    if (items.empty()) nextFrame([this] { closeUI(); });
}

}  // namespace corvanth
