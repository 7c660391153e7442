// Everything that is on offer: the shop's goods, the merchant, super and hidden gifts, deals, and what real money buys.
//
//     const std::int64_t coins = model<ShopModel>().getCoinPrice(renameItem);
#pragma once

#include <map>
#include <span>
#include <string>
#include <vector>

#include "config/defines/ShopDefine.h"
#include "core/mvc/BaseModel.h"
#include "package/goods/shop/model/vo/ShopVos.h"

namespace corvanth {

struct SC_MERCHANT_PANEL;
struct pt_pay_goods_item;

class ShopModel : public BaseModel {
public:
    // The sell shop. Goods that a message does not name stay.
    void parseShopInfoServerData(std::span<const pt_shop_item> goods);
    const SellGoodsVo* getShopGoodsByID(int shop, int id) const;
    const SellGoodsVo* getShopGoodsByTID(int shop, int tid, MoneyType money) const;
    const SellGoodsVo* getCoinGoods(int tid) const {
        return getShopGoodsByTID(ShopDefine::SELL_SHOP, tid, MoneyType::Coin);
    }
    std::int64_t getCoinPrice(int tid) const;  // 0 for what coins do not buy
    std::vector<SellGoodsVo> getShopGoodsListByType(int shop, int label) const;

    // The merchant
    struct Merchant {
        int refreshTime = 0, maxRefresh = 0;  // used, and allowed
        int freeTime = 0, maxFree = 0;        // the free ones among them
        std::int64_t leftTime = 0;            // when he leaves
    };
    void updateMerchantData(const SC_MERCHANT_PANEL& panel);
    const Merchant& getMerchant() const { return _merchant; }
    bool getIsMerchantOut() const;
    bool getMerchantIsCanFreeTime() const { return _merchant.freeTime < _merchant.maxFree; }
    bool getMerchantIsCanRefreshTime() const { return _merchant.refreshTime < _merchant.maxRefresh; }
    ShopDefine::MerchantRefresh getMerchantRefreshData() const;
    std::vector<std::vector<MerchantGoodsVo>> getMerchantGoodsList() const;  // row by row
    bool isMerchantOffering(const GoodsVo& goods) const;                     // just that, at that price

    // Super gifts
    void updateSuperGiftInfo(std::span<const pt_super_gift_item> slots, std::optional<std::int64_t> endTime = {});
    const std::vector<SuperGiftVo>& getSuperGiftList() const { return _superGiftList; }
    std::int64_t getSuperGiftEndTime() const { return _superGiftEndTime; }
    bool getSuperGiftIsCanFreeReceive() const;
    std::string getFirstSuperGiftIcon() const;  // empty without one

    // Hidden gifts, the newest first
    void initHideGiftDataList(std::span<const pt_hide_gift_data> gifts);
    void updateHideGiftDataList(std::span<const pt_hide_gift_data> added, std::span<const pt_hide_gift_data> removed);
    const std::vector<HideGiftVo>& getHideGiftList() const { return _hideGiftList; }
    const HideGiftVo* getHideGiftVoByID(int id) const;
    const HideGiftVo* getEndHideGiftVo() const;  // the oldest, which the main screen's button follows
    std::int64_t getEndHiedeGiftBtnTime() const;
    bool isShowHideGiftMainUIBtn() const { return !_hideGiftList.empty(); }

    // Real money
    void initServerPayGoodsList(std::span<const pt_pay_goods_item> goods);
    const PayGoodsVo* getPayGoodsVoByID(const std::string& id) const;

    // Daily deals
    void initServerDailyDealList(std::span<const pt_daily_deal> deals);
    void updateDailyDealList(std::span<const pt_daily_deal> deals);
    std::vector<DailyDealVo> getDailyDealList() const;  // those that cost something
    const DailyDealVo* getDailyDealFree() const;
    bool isShowDailyDealRed() const;

private:
    void tellHideGifts() const;

    std::map<int, std::map<int, SellGoodsVo>> _shopGoodsDic;  // by shop and id
    Merchant _merchant;
    std::vector<MerchantGoodsVo> _merchantGoodsList;
    std::vector<SuperGiftVo> _superGiftList;
    std::int64_t _superGiftEndTime = 0;
    std::vector<HideGiftVo> _hideGiftList;
    std::map<std::string, PayGoodsVo> _payGoodsDic;
    std::vector<DailyDealVo> _dailyDealList;
};

}  // namespace corvanth
