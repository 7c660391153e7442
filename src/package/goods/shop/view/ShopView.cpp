/*
 * Puts the four pages of the shop together as tabs: gold for real money, daily deals, super gifts
 * and plain goods. It just describes them; each page loads and draws its own content.
 */
#include "package/goods/shop/view/ShopView.h"

#include "core/utils/PathUtil.h"
#include "package/goods/shop/ShopController.h"
#include "package/goods/shop/view/PayWelfareView.h"
#include "package/goods/shop/view/ShopDailyDealView.h"
#include "package/goods/shop/view/ShopSuperGiftView.h"
#include "package/goods/shop/view/ShowSellGoodsVeiw.h"

namespace corvanth {
namespace {

constexpr int TEXT_RECHARGE = 70077, TEXT_DEALS = 75114, TEXT_SUPER_GIFTS = 75115, TEXT_GOODS = 12021;

}  // namespace

// The order of the list is the order of the tabs.
std::vector<TabData> ShopView::getTabList() {
    using PathUtil::getJpgPath;
    // This tab and the last give no showRed. The two between pass a function and not a fixed
    // value, so the controller's answer is worked out when the mark is asked for.
    return {{.tabName = lang(TEXT_RECHARGE), .page = page<PayWelfareView>(), .titleDesIcon = getJpgPath("payBg_1")},
            {.tabName = lang(TEXT_DEALS),
             .page = page<ShopDailyDealView>(),
             .titleDesIcon = getJpgPath("shop_dailyDeal"),
             .showRed = [] { return ctrl<ShopController>().checkDailyDealRed(); }},
            {.tabName = lang(TEXT_SUPER_GIFTS),
             .page = page<ShopSuperGiftView>(),
             .titleDesIcon = getJpgPath("shopSuperGiftBg"),
             .showRed = [] { return ctrl<ShopController>().checkSuperGiftCanShowRed(); }},
            {.tabName = lang(TEXT_GOODS),
             .page = page<ShowSellGoodsVeiw>(),
             .titleDesIcon = getJpgPath("showSellGoods_top_bg")}};
}

}  // namespace corvanth
