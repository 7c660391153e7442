/*
 * Turns an item id into an offer that knows how many the player owns and what coins it costs,
 * draws it in a row, and carries out the choice. The count and price are read once, in the
 * constructor, so a screen has to build new offers after the bag changes. take() either orders at
 * once or goes through a question and the payment first.
 */
#include "package/wars/mapmenus/view/marches/ItemOffer.h"

#include "config/Texts.h"
#include "core/mvc/TipsMessage.h"
#include "package/common/items/model/vo/ItemVo.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/goods/bag/model/InBag.h"
#include "package/goods/shop/model/ShopModel.h"

namespace corvanth {
namespace {

constexpr int TEXT_BUY = 10037, TEXT_BUY_AND_USE = 10086, TEXT_NONE_OWNED = 507001;

}  // namespace

ItemOffer::ItemOffer(int item) : tid(item), owned(inBag(item)) {
    // An item that coins do not buy keeps goods and price at 0, which isAvailable() relies on.
    if (const SellGoodsVo* sold = model<ShopModel>().getCoinGoods(item)) {
        goods = sold->getID();
        price = sold->getPrice();
    }
}

std::vector<ItemOffer> ItemOffer::ofKind(int type, int subType) {
    std::vector<ItemOffer> offers;
    for (const ItemRow* item : getItemListByType(type, subType)) offers.emplace_back(item->key);
    return offers;
}

void ItemOffer::show(Cell row, std::function<void()> onTake) const {
    const ItemVo item = createBaseItemVo(tid, owned);
    PropItem::create(row.get("img_item"), item);
    row.setText("lab_name", item.getName());
    row.setText("rlab_des", item.getDes());
    row.setPrice("btn_buy", lang(TEXT_BUY), price);
    row.setVisible("btn_use", owned > 0);
    // At most one button shows: use when some are owned, buy when none are but coins buy it,
    // otherwise neither.
    row.setVisible("btn_buy", owned == 0 && isAvailable());
    // Both buttons run the same callback, as take() decides between using and buying by itself.
    for (const Cell::Name button : {"btn_use", "btn_buy"}) row.bindClick(button, onTake);
}

void ItemOffer::take(const std::string& key, const Owner& owner, const Order& order) const {
    if (owned > 0) return order(SceneDefine::USE_OWN_ITEM);
    if (!isAvailable()) return;
    // Copies all it needs instead of holding this, because it runs after take() has returned and
    // the offer may be gone.
    const auto pay = [key, owner, order, price = price] {
        payCoins(
            key, price, [order] { order(SceneDefine::BUY_MISSING_ITEM); }, owner);
    };
    openTipsMessage({.msg = lang(TEXT_NONE_OWNED, createBaseItemVo(tid).getName()),
                     .okCallBack = pay,
                     .okLabel = lang(TEXT_BUY_AND_USE),
                     .okCustomParam = lang(Texts::PRICE, "com_icon_money_5.png", price),
                     .owner = owner});
}

}  // namespace corvanth
