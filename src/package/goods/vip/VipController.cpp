/*
 * Stands between the server, the VIP model and the VIP views. Server messages are passed to
 * VipModel, which stores them and fires the events that views redraw on. One of those events,
 * VIP_EXP_CHANGE, comes back here and opens the view of the gain.
 */
#include "package/goods/vip/VipController.h"

#include "core/GameMode.h"
#include "core/events/PlayerEvents.h"
#include "core/events/ShopEvents.h"
#include "core/managers/UIManager.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/shop/ShopController.h"
#include "package/goods/vip/view/VipExpChangeView.h"
#include "package/goods/vip/view/VipShopView.h"
#include "package/goods/vip/view/VipUpgradeView.h"
#include "package/goods/vip/view/VipView.h"
#include "protocol/ItemProtocol.h"
#include "protocol/VipProtocol.h"

namespace corvanth {

void VipController::addAllGlobalEventHandler() {
    addGlobalEventHandler(Event::UPDATE_VIPLEV, &VipController::onVipLevel);
    addGlobalEventHandler(Event::VIP_EXP_CHANGE, &VipController::openVipExpChangeView);
}

void VipController::registerSocketHandler() {
    listen(&VipController::onSCVipInfo);
    listen(&VipController::onSCVipGiftBuy);
    listen(&VipController::onSCVipShopInfo);
    listen(&VipController::onSCVipShopBuy);
}

void VipController::gameStartCallback() {
    BaseController::gameStartCallback();
    // The list is stored under a key that contains the king's id, so this has to wait until that
    // id is known.
    getModel().loadWarmBuyList();
}

void VipController::openVipView() const { Game->UI.openUI<VipView>(); }
void VipController::closeVipView() const { Game->UI.closeUI<VipView>(); }
void VipController::openVipShopView() const { Game->UI.openUI<VipShopView>(); }
void VipController::openVipExpChangeView(int gained) { Game->UI.openUI<VipExpChangeView>(nullptr, gained); }

void VipController::onVipLevel(const LevelChange& change) {
    // Without a previous value there is no rise to celebrate. From 3 to 4 opens the view; an equal
    // or lower level does not.
    if (change.preVal && *change.preVal < kingData().getVip()) Game->UI.openUI<VipUpgradeView>();
}

void VipController::buyGift(VipDefine::VIP_GIFT_TYPE type, const VipVo& level) const {
    // The message is complete before any purchase dialog, and the count is ignored because a gift
    // is taken once. The parameter is there to fit the callback that buyGoods expects, so the
    // daily gift, which skips buyGoods, passes a plain 1.
    const auto request = [message = CS_VIP_GIFT_BUY{level.getId(), type}](int) { sendMsg(message); };
    if (type == VipDefine::DAY_GIFT) return request(1);
    ctrl<ShopController>().buyGoods("VipView", level.getOwnGiftGoods(), request);
}

void VipController::reqVipShopBuy(int goods, int count) const { sendMsg(CS_VIP_SHOP_BUY{goods, count}); }

void VipController::onSCVipInfo(const SC_VIP_INFO& msg) { getModel().parseVipServerData(msg); }
void VipController::onSCVipShopInfo(const SC_VIP_SHOP_INFO& msg) { getModel().initVipShopDataList(msg.item_list); }

void VipController::onSCVipShopBuy(const SC_VIP_SHOP_BUY& msg) {
    // Any other result leaves the numbers left in the shop untouched.
    if (msg.res == SUCCESS) getModel().updateVipShopBuyNum(msg.tid, msg.num);
}

}  // namespace corvanth
