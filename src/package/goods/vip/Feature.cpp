// The VIP levels.
#include "core/FeatureRegistry.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/goods/vip/VipController.h"
#include "package/goods/vip/view/VipExpChangeView.h"
#include "package/goods/vip/view/VipShopView.h"
#include "package/goods/vip/view/VipUpgradeView.h"
#include "package/goods/vip/view/VipView.h"

namespace corvanth {

void vipFeature(FeatureRegistry& game) {
    game.controller<VipController>();
    game.screens<VipView, VipShopView, VipUpgradeView, VipExpChangeView>();
    game.link(LinkDefine::VIP, [](const LinkParam&) { ctrl<VipController>().openVipView(); });
    game.link(LinkDefine::VipShop, [](const LinkParam&) { ctrl<VipController>().openVipShopView(); });
}

}  // namespace corvanth
