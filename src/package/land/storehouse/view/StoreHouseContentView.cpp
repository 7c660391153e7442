/*
 * Shows one resource of the storehouse: its protected and exposed amounts, and a list of packs
 * with buttons to use or buy them. The resource is set in active, and the other methods read it
 * from there. Amounts and list are repainted apart, the first when a resource or the welfare house
 * changes, the second when the bag or the main city's level does. Using and buying are handed to
 * other controllers, and the page follows the outcome through those same events.
 */
#include "package/land/storehouse/view/StoreHouseContentView.h"

#include "config/Effects.h"
#include "config/Texts.h"
#include "config/defines/BuildDefine.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/CityEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/utils/Common.h"
#include "core/utils/PathUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/common/items/model/PropsDefine.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/BagController.h"
#include "package/goods/bag/model/InBag.h"
#include "package/goods/shop/ShopController.h"
#include "package/land/building/model/BuildModel.h"
#include "package/land/building/model/vo/CityBuildBaseVo.h"
#include "package/land/storehouse/model/StoreHouseDefine.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_TOTAL = 14601, TEXT_EXPOSED = 14602, TEXT_PROTECTED = 14603;
constexpr int TEXT_HELP = 14606, TEXT_HELP_TITLE = 14607;

std::string shortly(std::int64_t amount) { return Common::getMoneyUnit(static_cast<double>(amount)); }

}  // namespace

void StoreHouseContentView::bindAllEvents() {
    bindClick("btn_useAll", &StoreHouseContentView::useAll);
    bindClick("btn_help", &StoreHouseContentView::explain);
}

void StoreHouseContentView::addAllGlobalEventHandler() {
    // A change of any of the four repaints the page's own resource; the handler does not ask which
    // one it was.
    for (const auto* change : {&Event::UPDATE_WOOD, &Event::UPDATE_FOOD, &Event::UPDATE_STONE, &Event::UPDATE_IRON})
        addGlobalEventHandler(*change, &StoreHouseContentView::showAmounts);
    // showItems asks again whether the resource is open, so a new level can bring up the list
    // while the page is shown.
    addGlobalEventHandler(Event::UPDATE_MAINCITY_LEVEL, &StoreHouseContentView::showItems);
    addGlobalEventHandler(Event::bagUpdate, &StoreHouseContentView::showItems);
}

void StoreHouseContentView::active(MoneyType resource) {
    // Comes first, because showAmounts and showItems below read it.
    _resource = resource;
    // With no house there is nothing to watch, and getProtection counts a capacity of 0.
    if (CityBuildBaseVo* house = model<BuildModel>().getBuildVoByBuildType(BUILD_TYPE::WelfareHouse)) {
        watch(*house, Event::UPDATE_BUILD_ATTR, &StoreHouseContentView::showAmounts);
        watch(*house, Event::UPDATE_BUILD_BUILDLVL, &StoreHouseContentView::showAmounts);
    }
    setImage("img_resource", PathUtil::getBigMoneyIcon(resource));
    Game->UIUtil.addEffectRo(&get("wt_effect"), Effects::FULL_STORE, {.scale = 0.7f});
    showAmounts();
    showItems();
    // Done only on opening and not in showItems, which also runs on bag updates while the player
    // may be further down the list.
    get<nx::ListView>("lv_items").jumpToTop();
}

void StoreHouseContentView::showAmounts() {
    const Protection protection = getProtection(_resource);
    setText("rlab_total", lang(TEXT_TOTAL, kingData().getMoneyNumStr(_resource)));
    // Red as soon as anything can be plundered, gray at exactly 0.
    setText("rlab_exposed", lang(TEXT_EXPOSED, shortly(protection.exposed)),
            protection.exposed ? ColorUtil::RED : ColorUtil::GRAY);
    setText("rlab_protected", lang(TEXT_PROTECTED, shortly(protection.covered), shortly(protection.capacity)));
}

void StoreHouseContentView::showItems() {
    const int subType = static_cast<int>(_resource);
    const ResourceGate gate = getSourceUseIsOpen(subType);
    const int notice = getSourceNotOpenLevelLangID(subType);
    setVisible("wt_notOpen", !gate.isOpen);
    // A notice of 0 means there is no text for this resource, and the label is emptied.
    setText("rlab_notOpen", notice ? lang(notice, gate.level) : Markup());
    setVisible("lv_items", gate.isOpen);
    // Needs both an open resource and at least something in the packs held, so the button never
    // offers to use nothing.
    setVisible("btn_useAll", gate.isOpen && getOwnedAmount() > 0);
    showList("lv_items", getStoreHouseItems(_resource), &StoreHouseContentView::showItem);
}

void StoreHouseContentView::showItem(Cell c, const ItemRow* row) {
    const BagModel::Stack held = model<BagModel>().getBagItemNumByTID(row->key);
    const SellGoodsVo* offer = model<ShopModel>().getCoinGoods(row->key);
    const ItemVo item = createBaseItemVo(row->key, held.num);
    PropItem::create(c.get("img_icon"), item);
    c.setText("rlab_name", item.getUseEffectAndName());
    c.setText("rlab_des", item.getDes());
    // A pack that the player holds can be used, even if the shop sells it too; the buy button
    // takes its place only when none is held.
    c.setVisible("btn_use", held.item != nullptr);
    // The button keeps the stack found just now. A bag update runs showItems, which binds the rows
    // again with the stacks of that moment.
    c.bindClick("btn_use", [stack = held.item] { ctrl<BagController>().batchUseItem(stack); });
    c.setVisible("btn_buy", !held.item && offer);
    // The price is set even when there is no offer; the 0 avoids reading through a null pointer,
    // and the buy button is hidden then.
    c.setText("rlab_price", priceText(MoneyType::Coin, offer ? offer->price : 0));
    c.bindClick("btn_buy",
                [this, tid = row->key] { ctrl<ShopController>().buyItem("StoreHouseContentView", tid, opening()); });
}

std::int64_t StoreHouseContentView::getOwnedAmount() const {
    std::int64_t amount = 0;
    // Adds up the contents, not the packs: three packs of 1000 count as 3000. Widening before the
    // multiplication keeps large holdings from overflowing an int.
    for (const ItemRow* row : getStoreHouseItems(_resource)) amount += std::int64_t{row->display} * inBag(row->key);
    return amount;
}

// The amount is only for the player to read. The request carries the resource and the storehouse
// as its source, and is sent from the callback given to the dialog, not from here. The callback
// has its own copy of the resource and does not need this page.
void StoreHouseContentView::useAll() {
    const int subType = static_cast<int>(_resource);
    ctrl<TipsController>().openTipsUseAllItemView(
        lang(Texts::USE_ALL, lang(getMoneyType(_resource).name)), {{subType, getOwnedAmount()}},
        [subType] { ctrl<BagController>().reqUscAll(BagController::USE_ITEM_SOURCE_WAREHOUSE, subType); });
}

void StoreHouseContentView::explain() {
    // Gives three of the four figures; the always safe amount comes from kingData, as
    // getProtection deals only with the part that can be plundered.
    const Protection protection = getProtection(_resource);
    ctrl<TipsController>().openTipsHelpView(
        lang(TEXT_HELP_TITLE), lang(TEXT_HELP, kingData().getSafeMoneyNumStr(_resource), shortly(protection.covered),
                                    shortly(protection.capacity), shortly(protection.exposed)));
}

}  // namespace corvanth
