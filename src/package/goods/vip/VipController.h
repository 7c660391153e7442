// Follows the player's VIP level, celebrates its rise, and buys its gifts and goods.
#pragma once

#include "core/mvc/BaseController.h"
#include "package/goods/vip/model/VipModel.h"

namespace corvanth {

struct LevelChange;
struct SC_VIP_GIFT_BUY;
struct SC_VIP_SHOP_BUY;
struct SC_VIP_SHOP_INFO;

class VipController : public ControllerOf<VipModel> {
public:
    void openVipView() const;
    void closeVipView() const;
    void openVipShopView() const;

    void buyGift(VipDefine::VIP_GIFT_TYPE type, const VipVo& level) const;
    void reqVipShopBuy(int goods, int count) const;

    void gameStartCallback() override;

protected:
    void addAllGlobalEventHandler() override;
    void registerSocketHandler() override;

private:
    void onSCVipInfo(const SC_VIP_INFO& msg);
    void onSCVipGiftBuy(const SC_VIP_GIFT_BUY&) {}  // the next SC_VIP_INFO tells what has changed
    void onSCVipShopInfo(const SC_VIP_SHOP_INFO& msg);
    void onSCVipShopBuy(const SC_VIP_SHOP_BUY& msg);
    void onVipLevel(const LevelChange& change);
    void openVipExpChangeView(int gained);
};

}  // namespace corvanth
