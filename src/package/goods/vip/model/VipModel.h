// The player's VIP level, the gifts that he has taken, and the VIP shop: model<VipModel>().getVipLv()
#pragma once

#include <map>
#include <optional>
#include <span>
#include <vector>

#include "core/mvc/BaseModel.h"
#include "package/goods/vip/model/vo/VipShopVo.h"
#include "package/goods/vip/model/vo/VipVo.h"

namespace corvanth {

struct SC_VIP_INFO;
struct pt_vip_shop_item;

class VipModel : public BaseModel {
public:
    void parseVipServerData(const SC_VIP_INFO& info);

    int getVipLv() const { return _lv; }
    int getExp() const { return _exp.value_or(0); }
    int getUpgradeNeedExp() const;
    int getUpgradeExp() const { return getUpgradeNeedExp() - getExp(); }
    double getExpPercent() const;
    std::string getExpDes() const;
    int getMaxLv() const;
    bool getIsMaxLv() const { return _lv >= getMaxLv(); }
    int getExpToMaxLv() const;                 // that is missing; 0 there
    std::vector<VipVo> getAllVipList() const;  // from level 1
    static constexpr int NO_LEVEL = -1;
    int getNextLvByPrivilegeType(int type) const;  // the first from the player's own on that raises it

    // Gifts
    bool getDayIsBuy() const { return _buy_day != VipDefine::NOT_BUY; }
    int getDayBuyLv() const { return _buy_day; }
    bool getIsDayGiftWaiting(int level) const { return level == _lv && !getDayIsBuy(); }
    bool getOwnGiftIsBuyByLv(int level) const;
    bool getIsOwnGiftCanBuyByLv(int level) const { return level <= _lv && !getOwnGiftIsBuyByLv(level); }

    // The marks that remind of gifts. The device keeps which ones the player has looked at.
    void loadWarmBuyList();
    void setWarmBuyLv(int level);
    bool getOwnGiftWarmState(int level) const;
    bool getIsNeedWarmBuyState() const;

    // The shop
    void initVipShopDataList(std::span<const pt_vip_shop_item> goods);
    void updateVipShopBuyNum(int tid, int num);
    const std::vector<VipShopVo>& getVipShopDataList() const { return _vipShopList; }
    std::map<int, std::vector<VipShopVo>> getVipShopClassList() const;  // by the level that they need

private:
    int _lv = 0;
    std::optional<int> _exp;
    int _buy_day = NO_LEVEL;  // the level at which today's gift was taken
    std::vector<int> _already_buy, _warmBuyList;
    std::vector<VipShopVo> _vipShopList;
};

}  // namespace corvanth
