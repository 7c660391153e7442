/*
 * Lets the player pick a count, shows the total and hands the count to the callback it was opened
 * with. active stores the goods and the callback first, as showTotal and buy work from them.
 */
#include "package/goods/shop/view/ShopBuyTipsView.h"

#include <algorithm>
#include <utility>

#include "config/Texts.h"
#include "core/net/Sight.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/model/InBag.h"
#include "platform/widget/CountPicker.h"

namespace corvanth {
namespace {

constexpr int TEXT_COUNT = 12011;

}  // namespace

void ShopBuyTipsView::bindAllEvents() {
    bindClick("btn_close", &ShopBuyTipsView::closeUI);
    bindClick("btn_buy", &ShopBuyTipsView::buy);
    bindEvent("wt_count", &nx::CountPicker::CountChanged, [this] { showTotal(); });
}

void ShopBuyTipsView::active(const GoodsVo& goods, ShopController::Buy callBack, BuyButton button) {
    _goodsVo = goods;
    _callBack = std::move(callBack);
    // Goods without an amount of their own show how many the player already holds.
    const ItemVo item = createBaseItemVo(goods.tid, goods.num ? goods.num : inBag(goods.tid));
    PropItem::create(get("img_itemCell"), item, {.isShowTips = false});
    setText("rlab_itemName", lang(Texts::GOODS_NAME, item.getName()));
    setText("rlab_itemDes", item.getDes());
    setImage("btn_buy", button == BuyButton::Pay ? "com_button_pay.png" : "com_button_ok_1.png");
    // The top of the range is at least 1, even when nothing may be bought. With a single choice
    // the picker is hidden, yet getCount still reads it.
    get<nx::CountPicker>("wt_count").show(1, 1, std::max(goods.maxBuyNum, 1));
    setVisible("wt_count", goods.maxBuyNum > 1);
    showTotal();
}

int ShopBuyTipsView::getCount() const { return get<nx::CountPicker>("wt_count").getCount(); }

void ShopBuyTipsView::showTotal() {
    setText("lab_buyNum", lang(TEXT_COUNT) + std::to_string(getCount()));
    // The total follows the picker: 4 pieces at 30 each show 120.
    setText("rlab_price", priceText(_goodsVo.payType, _goodsVo.price * getCount()));
}

void ShopBuyTipsView::buy() {
    // The count is read now, so the callback needs no picker later.
    answerWith(*this, [this, count = getCount()] { _callBack(count); });
}

}  // namespace corvanth
