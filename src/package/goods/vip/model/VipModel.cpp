/*
 * Holds the VIP state sent by the server and answers questions about it with the help of the level
 * table. Each SC_VIP_INFO replaces the experience and the gift records; the shop list is replaced
 * as a whole and then lowered purchase by purchase. The gifts already looked at are kept on the
 * device, apart from the server's data. Changes to either side fire UpdateWarmBuyState, because
 * the reminder marks depend on both.
 */
#include "package/goods/vip/model/VipModel.h"

#include <algorithm>
#include <cstdlib>

#include "config/ConfigManager.h"
#include "core/GameMode.h"
#include "core/events/ShopEvents.h"
#include "core/utils/ColorUtil.h"
#include "core/utils/Common.h"
#include "core/utils/LogUtil.h"
#include "package/common/global/model/KingData.h"
#include "package/goods/shop/model/vo/ShopVos.h"
#include "platform/io/StoredValues.h"
#include "protocol/VipProtocol.h"

namespace corvanth {
namespace {

const Table<VipRow>& levels() { return Game->Config.getConfig<VipRow>(); }
std::string warmBuyKey() { return "vipWarmBuy" + kingData().kingId.text(); }

}  // namespace

void VipModel::parseVipServerData(const SC_VIP_INFO& info) {
    // Must be worked out before _exp is overwritten. The first message compares the experience
    // with itself and yields 0, so logging in announces no gain; 120 after 100 yields 20.
    const std::int64_t gained = std::int64_t{info.exp} - _exp.value_or(info.exp);
    // A level without a row is logged and the old level stays, since other methods require a row
    // for _lv. The remaining fields are still taken over.
    if (levels().find(info.lv))
        _lv = info.lv;
    else
        logError("vip_config has no config:" + std::to_string(info.lv));
    _exp = static_cast<int>(info.exp);
    _buy_day = info.buy_day;
    _already_buy.assign(info.already_buy_list.begin(), info.already_buy_list.end());
    // Fired once all fields are set, so that listeners read one consistent state.
    fireGlobalEvent(Event::VIP_DATA_UPDATE);
    fireGlobalEvent(Event::UpdateWarmBuyState);
    if (gained > 0) fireGlobalEvent(Event::VIP_EXP_CHANGE, gained);
}

int VipModel::getUpgradeNeedExp() const { return levels().require(_lv).exp; }
// The lower bound of 1 prevents a division by zero when a row asks for no experience. 30 of 120
// gives 25.
double VipModel::getExpPercent() const { return 100. * getExp() / std::max(getUpgradeNeedExp(), 1); }
std::string VipModel::getExpDes() const {
    return ColorUtil::getYellowTxt(getExp()) + "/" + std::to_string(getUpgradeNeedExp());
}
int VipModel::getMaxLv() const { return levels().count(); }
int VipModel::getExpToMaxLv() const {
    // A row holds the experience needed to leave its level, so the last threshold stands in the
    // row below the top one. If that is 5000, a player with 4200 lacks 800; below the top the
    // result is at least 1.
    return getIsMaxLv() ? 0 : std::max(levels().require(getMaxLv() - 1).exp - getExp(), 1);
}

std::vector<VipVo> VipModel::getAllVipList() const {
    std::vector<VipVo> all;
    for (int level = 1, last = getMaxLv(); level <= last; ++level) all.emplace_back(level);
    return all;
}

int VipModel::getNextLvByPrivilegeType(int type) const {
    // Level 0 has no place in the list, so the search starts at 1 at the earliest. For a player at
    // level 3, a type raised at levels 2 and 6 gives 6.
    for (int level = std::max(_lv, 1), last = getMaxLv(); level <= last; ++level)
        if (std::ranges::count(levels().require(level).increase_list, type, &VipIncrease::type)) return level;
    return NO_LEVEL;
}

bool VipModel::getOwnGiftIsBuyByLv(int level) const { return std::ranges::count(_already_buy, level) > 0; }

void VipModel::loadWarmBuyList() {
    _warmBuyList.clear();
    // Reads "2,5" as levels 2 and 5. Empty pieces are skipped, as atoi would turn them into level
    // 0.
    for (const std::string& level : Common::split(Game->StoredValues.text(warmBuyKey()), ","))
        if (!level.empty()) _warmBuyList.push_back(std::atoi(level.c_str()));
    fireGlobalEvent(Event::UpdateWarmBuyState);
}

void VipModel::setWarmBuyLv(int level) {
    // A level not yet reached is not recorded, or its mark would be missing once the player gets
    // there.
    if (level > _lv || std::ranges::count(_warmBuyList, level)) return;
    _warmBuyList.push_back(level);
    std::string stored;
    for (const int seen : _warmBuyList) stored += (stored.empty() ? "" : ",") + std::to_string(seen);
    Game->StoredValues.setText(warmBuyKey(), stored);
    fireGlobalEvent(Event::UpdateWarmBuyState);
}

bool VipModel::getOwnGiftWarmState(int level) const {
    return getIsOwnGiftCanBuyByLv(level) && !std::ranges::count(_warmBuyList, level);
}

bool VipModel::getIsNeedWarmBuyState() const {
    for (int level = 1; level <= _lv; ++level)
        if (getOwnGiftWarmState(level)) return true;
    // Today's gift also calls for a mark, even when no level's own gift does.
    return !getDayIsBuy();
}

void VipModel::initVipShopDataList(std::span<const pt_vip_shop_item> list) {
    _vipShopList.clear();
    for (const pt_vip_shop_item& data : list) {
        auto goods = parseGoods(data.id, data.tid, data.pay_type, data.price);
        if (!goods) continue;
        // 5 a week with 2 bought leaves 3.
        goods->maxBuyNum = data.week_buy - data.buy_count;
        _vipShopList.push_back({*goods, data.noble_limit, data.discount});
    }
    fireGlobalEvent(Event::InitVipShopDataList);
}

void VipModel::updateVipShopBuyNum(int tid, int num) {
    const auto goods = std::ranges::find(_vipShopList, tid, &VipShopVo::tid);
    // An item that is not in the list changes nothing and fires no event.
    if (goods == _vipShopList.end()) return;
    goods->maxBuyNum -= num;
    fireGlobalEvent(Event::UpdateVipShopData);
}

std::map<int, std::vector<VipShopVo>> VipModel::getVipShopClassList() const {
    std::map<int, std::vector<VipShopVo>> classes;
    // The map sorts the classes by rising level, and goods of one level keep the order of the
    // list.
    for (const VipShopVo& goods : _vipShopList) classes[goods.vipLvlLimit].push_back(goods);
    return classes;
}

}  // namespace corvanth
