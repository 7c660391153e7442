/*
 * Runs the merchant's stall: rows of goods to buy, and a button that brings new ones. Events
 * redraw just the part they touch, while refresh draws the whole and decides first whether the
 * merchant is there. A purchase or a refresh goes to the server as a request, and the stall
 * changes when the events come back. _flipTimer is shared: while it runs, drawn goods turn over
 * and no further refresh can be asked for.
 */
#include "package/goods/shop/view/ShopMerchantView.h"

#include "config/Effects.h"
#include "config/Texts.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/events/PlayerEvents.h"
#include "core/events/ShopEvents.h"
#include "core/managers/UIManager.h"
#include "core/mvc/ShowEffect.h"
#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "core/utils/UIUtil.h"
#include "package/common/items/widgets/PropItem.h"
#include "package/common/tips/TipsController.h"
#include "package/goods/bag/model/InBag.h"
#include "package/goods/shop/ShopController.h"
#include "platform/scene/Actions.h"
#include "platform/widget/ListView.h"

namespace corvanth {

// These are just named as template arguments in closeUI, so a declaration is enough here.
class ShopBuyTipsView;
class TipsMessageView;
class TipsRemindMessageView;

namespace {

constexpr int TEXT_FREE_REFRESH = 12051, TEXT_REFRESHES_LEFT = 12052, TEXT_REFRESH = 12059;
constexpr int TEXT_PAY_REFRESH = 14005;
// The discount comes in per ten thousand and is cut to tenths: 8500 gives 8, a plain tag, and 4999
// gives 4, a bargain. From 10 on there is no tag.
constexpr int FULL_PRICE = 10, BARGAIN_BELOW = 5;  // tenths
constexpr float FLIP_TIME = 1.3f;
constexpr const char* KEY_PAY_REFRESH = "2";

void showDiscount(Cell c, int tenths) {
    c.setVisible("img_discountIcon", tenths < FULL_PRICE);
    c.setImage("img_discountIcon",
               tenths < BARGAIN_BELOW ? "shop_itemCell_tag2_icon.png" : "shop_itemCell_tag3_icon.png");
    c.setText("lab_tag", tenths);
    // Called for full prices too, with false, so a cell that showed a bargain before does not keep
    // its effect.
    showEffect(c.get("wt_bargain"), Effects::BARGAIN, tenths < BARGAIN_BELOW, 0.5f);
}

void flip(nx::Widget& frame) {
    // Stops a turn that is still under way, so that two do not pull at the same width. The new one
    // ends at full width wherever the old one stopped. Its three steps take 1.3 seconds, the same
    // as FLIP_TIME.
    frame.stopAllActions();
    frame.runAction(nx::Sequence(nx::ScaleTo(0.5f, 0, 1), nx::DelayTime(0.3f), nx::ScaleTo(0.5f, 1, 1)));
}

// Other goods may lie in that place by now.
void requestGoods(const GoodsVo& goods) {
    if (!model<ShopModel>().isMerchantOffering(goods)) return showTips(lang(Texts::OFFER_GONE));
    ctrl<ShopController>().reqMerchantBuy(goods.id);
}

void requestNewGoods() { ctrl<ShopController>().reqMerchantRefresh(); }

}  // namespace

void ShopMerchantView::addAllGlobalEventHandler() {
    FullScreenViewMaster::addAllGlobalEventHandler();
    addGlobalEventHandler(Event::UpdateMerchantPanelInfo, &ShopMerchantView::refresh);
    addGlobalEventHandler(Event::UpdateMerchantRefreshSuccess, &ShopMerchantView::onRefreshed);
    addGlobalEventHandler(Event::MerchantStateChange, &ShopMerchantView::onStateChange);
    addGlobalEventHandler(Event::bagUpdate, &ShopMerchantView::showRefreshButton);
    // Prices turn red when the player is short of that money, so each of these four amounts
    // redraws the rows.
    for (const auto* change : {&Event::UPDATE_WOOD, &Event::UPDATE_FOOD})
        addGlobalEventHandler(*change, &ShopMerchantView::showGoodsRows);
    for (const auto* change : {&Event::UPDATE_COIN, &Event::UPDATE_GOLD})
        addGlobalEventHandler(*change, &ShopMerchantView::showGoodsRows);
}

void ShopMerchantView::active() {
    // Cleared before the first draw; a value left from an earlier opening would turn the goods
    // over at once and block the refresh button.
    _flipTimer = 0;
    bindClick("btn_freeRefresh", &ShopMerchantView::askForNewGoods);
    refresh();
    get<nx::ListView>("pgv1").jumpToTop();
}

void ShopMerchantView::refresh() {
    const ShopModel& shop = model<ShopModel>();
    const bool isAway = shop.getIsMerchantOut();
    setTitle(isAway ? "com_titleName_shopMerchant_pictxt.png" : "");
    setImage("img_banner", PathUtil::getJpgPath(isAway ? "shopMerchant_default_bg" : "shop_merchant"));
    setVisible("img_defaultBg", isAway);
    setVisible("pgv1", !isAway);
    setVisible("wt_buttomConcent", !isAway);
    // While he is away the stall's parts are hidden, so they are not filled. His return needs a
    // full refresh, not just new rows.
    if (isAway) return;
    countdown("rlab_time", shop.getMerchant().leftTime, {.text = TimeUtil::getHMSByTime});
    showRefreshButton();
    showGoodsRows();
}

void ShopMerchantView::showGoodsRows() {
    showList(
        "pgv1", model<ShopModel>().getMerchantGoodsList(), [this](Cell row, const std::vector<MerchantGoodsVo>& goods) {
            // The first goods in a row give it its heading. An empty row gets an empty one, as
            // front() needs at least one element.
            row.setText("rlab_tabName", goods.empty() ? Markup() : lang(goods.front().label));
            row.showList("wt_frames", goods, [this](Cell c, const MerchantGoodsVo& bundle) { showGoods(c, bundle); });
        });
}

void ShopMerchantView::showGoods(Cell c, const MerchantGoodsVo& goods) {
    const ItemVo item = createBaseItemVo(goods.tid, goods.num);
    PropItem::create(c.get("img_icon"), item).setGray(!goods.canBuy);
    showDiscount(c, goods.getDiscountPercent());
    showEffect(c.get("wt_glow"), Effects::ITEM_RING, goods.payType == MoneyType::Gold, 1.2f);
    c.setText("rlab_price",
              goods.canBuy ? priceTextRedIfShort(goods.payType, goods.price, "#f8f2e6") : lang(Texts::SOLD_OUT));
    c.setWidgetEnabled("btn_buy", goods.canBuy);
    // The click holds a copy of these goods. requestGoods compares that copy with the stall once
    // more when the player agrees, because the stall may have changed while the box was open.
    c.bindClick("btn_buy", [this, goods] {
        ctrl<ShopController>().buyGoods(
            "ShopMerchantView_1", goods, [goods](int) { requestGoods(goods); }, opening());
    });
    // Any redraw within the flip time turns the goods again, one caused by a change of money too.
    if (_flipTimer) flip(c.root());
}

void ShopMerchantView::showRefreshButton() {
    const ShopModel& shop = model<ShopModel>();
    const ShopModel::Merchant& merchant = shop.getMerchant();
    const ShopDefine::MerchantRefresh cost = shop.getMerchantRefreshData();
    const bool isFree = shop.getMerchantIsCanFreeTime();
    // Shows what is left, not what is used: 3 of 10 used gives 7.
    setText("rlab_refrshNum", lang(TEXT_REFRESHES_LEFT, merchant.maxRefresh - merchant.refreshTime));
    setVisible("img_refreshItem", !isFree);
    setImage("img_refreshItem", createBaseItemVo(cost.item).getIconPath());
    // Free refreshes left out of the total: with 1 of 3 used it reads 2/3.
    const std::string freeOnes =
        std::to_string(merchant.maxFree - merchant.freeTime) + "/" + std::to_string(merchant.maxFree);
    setText("lab_refresh",
            isFree ? lang(TEXT_FREE_REFRESH) + " " + freeOnes : std::to_string(cost.num) + "  " + lang(TEXT_REFRESH));
    // A free refresh is enough to enable the button; without one, the model must still allow a
    // paid one. Too few refresh items do not disable it, since coins can make up for them.
    setWidgetEnabled("btn_freeRefresh", isFree || shop.getMerchantIsCanRefreshTime());
}

// A free refresh, or enough items in the bag, asks the server at once. Otherwise coins cover just
// the missing items: a cost of 3 with 1 in the bag lacks 2, and at 100 coins each the player is
// asked for 200.
void ShopMerchantView::askForNewGoods() {
    if (_flipTimer) return;
    const ShopDefine::MerchantRefresh cost = model<ShopModel>().getMerchantRefreshData();
    const int missing = cost.num - inBag(cost.item);
    if (model<ShopModel>().getMerchantIsCanFreeTime() || missing <= 0) return requestNewGoods();
    const int coins = missing * cost.coinsEach;
    confirmOnceADay(KEY_PAY_REFRESH, lang(TEXT_PAY_REFRESH, coins, coins),
                    [this, coins] { payCoins("ShopMerchantView_2", coins, requestNewGoods, opening()); });
}

void ShopMerchantView::onRefreshed() {
    // The old timer must go first, or it would set _flipTimer to 0 in the middle of the new turn.
    // Nothing is drawn here: the goods turn when their rows are next drawn within the flip time.
    killTimer(_flipTimer);
    _flipTimer = after(FLIP_TIME, [this] { _flipTimer = 0; });
}

// Nothing of a merchant who has left may still be agreed to.
void ShopMerchantView::onStateChange(bool isAway) {
    if (!isAway) return;
    Game->UI.closeUI<ShopBuyTipsView, TipsMessageView, TipsRemindMessageView>();
}

}  // namespace corvanth
