// The VIP levels.
#include "core/FeatureRegistry.h"
#include "package/common/items/model/LinkDefine.h"
#include "package/goods/vip/VipController.h"
#include "package/goods/vip/view/VipExpChangeView.h"
#include "package/goods/vip/view/VipShopView.h"
#include "package/goods/vip/view/VipUpgradeView.h"
#include "package/goods/vip/view/VipView.h"

namespace corvanth {

// Registers the VIP controller with its protocol, and its views by the kind of screen they open
// as. Both links ignore their parameter and go through the controller, so a link opens a view in
// the same way as a button does.
void vipFeature(FeatureRegistry& game) {
    game.controller<VipController>({.id = 23, .protocol = {"VipProtocol"}});
    game.screens<VipView, VipShopView>(PANEL);
    game.screens<VipUpgradeView>(DIALOG);
    game.screens<VipExpChangeView>(HINT);
    game.link(LinkDefine::VIP, [](const LinkParam&) { ctrl<VipController>().openVipView(); });
    game.link(LinkDefine::VipShop, [](const LinkParam&) { ctrl<VipController>().openVipShopView(); });
}

}  // namespace corvanth
