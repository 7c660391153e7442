// The shops.
#include "core/FeatureRegistry.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/goods/shop/ShopController.h"
#include "package/goods/shop/view/HideGiftView.h"
#include "package/goods/shop/view/PayWelfareView.h"
#include "package/goods/shop/view/ShopBuyTipsView.h"
#include "package/goods/shop/view/ShopDailyDealDetailView.h"
#include "package/goods/shop/view/ShopDailyDealView.h"
#include "package/goods/shop/view/ShopMerchantView.h"
#include "package/goods/shop/view/ShopSuperGiftView.h"
#include "package/goods/shop/view/ShopView.h"
#include "package/goods/shop/view/ShowSellGoodsVeiw.h"

namespace corvanth {
namespace {

// Tab and label are template arguments, so each openShop<...> is a plain function of its own that
// a link can name, with nothing captured. The LinkParam goes unused.
template <ShopTab TAB, int LABEL = ShopDefine::HOT>
void openShop(const LinkParam&) {
    ctrl<ShopController>().openShopTabView(TAB, LABEL);
}

}  // namespace

void shopFeature(FeatureRegistry& game) {
    game.controller<ShopController>({.id = 17});
    game.screens<ShopView, ShopMerchantView>(PANEL);
    // These four are the pages that ShopController::openShopTabView picks from, one for each
    // ShopTab.
    game.screens<PayWelfareView, ShopDailyDealView, ShopSuperGiftView, ShowSellGoodsVeiw>(PAGE);
    game.screens<ShopBuyTipsView, ShopDailyDealDetailView, HideGiftView>(DIALOG);

    using namespace LinkDefine;
    game.link(SHOP_GOLD, openShop<ShopTab::Goods, ShopDefine::HOT>);
    game.link(SHOP_RES, openShop<ShopTab::Goods, ShopDefine::RESOURCES>);
    game.link(SHOP_ADD, openShop<ShopTab::Goods, ShopDefine::BUFFS>);
    game.link(SHOP_EQUIP, openShop<ShopTab::Goods, ShopDefine::SPEED_UPS>);
    game.link(SHOP_OTHER, openShop<ShopTab::Goods, ShopDefine::OTHERS>);
    // From here on the label stays at its default, which has no effect on these tabs:
    // openShopTabView hands the label to the ShowSellGoodsVeiw page alone. The five links above
    // share one tab and differ by label.
    game.link(PAY_WELFARE, openShop<ShopTab::Recharge>);
    game.link(SHOP_DAILY_DEAL, openShop<ShopTab::DailyDeals>);
}

}  // namespace corvanth
