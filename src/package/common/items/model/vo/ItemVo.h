// So many of one item: what bags hold, shops sell, mails bring and upgrades cost.
//
//     const ItemVo item = createBaseItemVo(141201, 3);      // one that data or code names
//     if (const auto item = createServerItemVo(record)) ... // nothing for one that our tables lack
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "config/Lang.h"
#include "config/rows/ItemRows.h"

namespace corvanth {

struct pt_item;
struct pt_item_num;

struct ItemVo {
    int id = 0;  // the player's own piece; 0 for one that nobody owns
    int tid = 0;
    int num = 0;
    std::int64_t expiredTime = 0;  // server time; 0: never
    int source = 0;                // ItemSource
    bool isNew = false;            // since the bag was last looked into
    const ItemRow* itemCfgData = nullptr;

    Markup getName() const { return lang(itemCfgData->name1); }
    Markup getDes() const { return lang(itemCfgData->describe); }
    Markup getSourceDes() const { return lang(itemCfgData->sourcedes); }
    int getType() const { return itemCfgData->type; }
    int getSubType() const { return itemCfgData->subtype; }
    int getColor() const { return itemCfgData->defaultcolor; }  // 1 white to 6 red
    int getEffect() const { return itemCfgData->effect; }
    std::string getIconPath() const;
    std::string getItemIconDisplayNumStr() const;  // "1000" on a pack of so much wood; may be empty
    Markup getUseEffectAndName() const { return Markup(getItemIconDisplayNumStr() + getName()); }
    bool getIsExpiredTime() const;  // it will expire, and has not yet
    int getMaxUseNum() const;       // at once
    bool is(int type, int subType) const { return getType() == type && getSubType() == subType; }
    bool getIsIncrease() const;  // raises what a field produces
    bool isCanEquipComposeType() const;
    bool isCanLookType() const;  // a treasure map: looked at, not used
};
using ItemRef = std::shared_ptr<ItemVo>;

ItemVo createBaseItemVo(int tid, int num = 0, std::int64_t expiredTime = 0);  // throws for an unknown item
bool isKnownItem(int tid);                                             // for ids from the server; logs one that is not
std::vector<const ItemRow*> getItemListByType(int type, int subType);  // in the order that bags and shops use
const GiftRow& getGiftOfItem(int tid);                                 // what a pack holds
std::optional<ItemVo> createServerItemVo(const pt_item& record);
std::optional<ItemVo> createServerItemVo(const pt_item_num& record);

}  // namespace corvanth
