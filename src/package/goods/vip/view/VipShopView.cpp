/*
 * Shows the VIP shop as one section for each required level, under the player's VIP progress. All
 * drawing goes through refresh, which rebuilds the sections from the model on opening and on each
 * event listened to here. A purchase runs through ShopController::buyGoods to VipController, and
 * the server's answer lowers the number in the model, whose event then leads back to refresh.
 */
#include "package/goods/vip/view/VipShopView.h"

#include "config/Texts.h"
#include "core/events/PlayerEvents.h"
#include "core/events/ShopEvents.h"
#include "core/utils/PathUtil.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/shop/ShopController.h"
#include "package/goods/vip/VipController.h"
#include "package/goods/vip/view/VipProgress.h"
#include "platform/widget/ListView.h"

namespace corvanth {
namespace {

constexpr int TEXT_LEFT = 12067, TEXT_NEEDS_LEVEL = 12068;

// The limits are inclusive: 3 takes tag2, 4 and 5 take tag5, and 8 falls through to the plain
// chip. A discount of 0 would get the first tag, but showGoods hides the tag in that case.
const char* tagOf(int tenths) {
    if (tenths <= 1) return "shop_itemCell_tag6_icon.png";
    if (tenths <= 3) return "shop_itemCell_tag2_icon.png";
    if (tenths <= 5) return "shop_itemCell_tag5_icon.png";
    return tenths <= 7 ? "shop_itemCell_tag3_icon.png" : "kit/chip";
}

}  // namespace

void VipShopView::addAllGlobalEventHandler() {
    FullScreenViewMaster::addAllGlobalEventHandler();
    for (const auto* change : {&Event::InitVipShopDataList, &Event::UpdateVipShopData, &Event::VIP_DATA_UPDATE})
        addGlobalEventHandler(*change, &VipShopView::refresh);
    // Prices turn red when the player cannot pay them, so a change in resources, gold or coins has
    // to redraw the goods as well.
    for (const auto* change : {&Event::UPDATE_WOOD, &Event::UPDATE_FOOD, &Event::UPDATE_STONE, &Event::UPDATE_IRON})
        addGlobalEventHandler(*change, &VipShopView::refresh);
    for (const auto* change : {&Event::UPDATE_GOLD, &Event::UPDATE_COIN})
        addGlobalEventHandler(*change, &VipShopView::refresh);
}

void VipShopView::active() {
    setTitle("com_titleName_vipShop_pictxt.png");
    setPanelBg(PathUtil::getJpgPath("vipShopBg"));
    refresh();
    // Done on opening and not in refresh, so that a purchase does not send the player back to the
    // top.
    get<nx::ListView>("lv_classes").jumpToTop();
}

void VipShopView::refresh() {
    showVipProgress(*this);
    showList("lv_classes", model<VipModel>().getVipShopClassList(), [this](Cell section, const auto& entry) {
        section.setText("lab_class", lang(Texts::VIP) + std::to_string(entry.first));
        section.showList("wt_goods", entry.second, [this](Cell c, const VipShopVo& goods) { showGoods(c, goods); });
    });
}

void VipShopView::showGoods(Cell c, const VipShopVo& goods) {
    const ItemVo item = createBaseItemVo(goods.tid);
    // At VIP 5, goods for level 5 show how many are left, while goods for level 6 show the level
    // they need and cannot be bought.
    const bool isAllowed = model<VipModel>().getVipLv() >= goods.vipLvlLimit;
    PropItem::create(c.get("img_icon"), item);
    c.setText("lab_name", item.getName());
    c.setText("rlab_limit", isAllowed ? lang(TEXT_LEFT, goods.maxBuyNum > 0 ? "#f8f993" : "#d52621", goods.maxBuyNum)
                                      : lang(TEXT_NEEDS_LEVEL, goods.vipLvlLimit));
    c.setVisible("img_tag", goods.discount > 0);
    c.setImage("img_tag", tagOf(goods.discount));
    c.setText("lab_tag", goods.discount);
    c.setText("rlab_price", priceTextRedIfShort(goods.payType, goods.price, "#ffffff"));
    c.setWidgetEnabled("btn_buy", isAllowed && goods.maxBuyNum > 0);
    // The goods are copied into the click and their id into the request, because the model's list
    // may be replaced while the purchase is still open.
    c.bindClick("btn_buy", [this, goods] {
        const auto buy = [id = goods.id](int count) { ctrl<VipController>().reqVipShopBuy(id, count); };
        ctrl<ShopController>().buyGoods("VipShopView", goods, buy, opening());
    });
}

}  // namespace corvanth
