// The player's items, as the server sends them.
//
//     model<BagModel>().getBagItemNumByTID(142001).num
#pragma once

#include <map>
#include <set>
#include <span>
#include <unordered_map>
#include <vector>

#include "core/mvc/BaseModel.h"
#include "package/common/items/model/vo/ItemGain.h"
#include "package/common/items/model/vo/ItemVo.h"

namespace corvanth {

struct ExchangeRow;
struct SC_PACKAGE_UPDATE;

enum class BagType { BAG = 1, WAREHOUSE, SkillChipStore };

// What one message of the server has changed, by the item's id.
struct BagUpdate {
    struct Change {
        bool isDeleted = false;
        int id = 0, tid = 0;
    };
    struct Gain {
        int id = 0, tid = 0, num = 0;  // how many more there are
    };
    std::unordered_map<int, Change> updateList;
    std::map<int, Gain> newAddItemList;
};

class BagModel : public BaseModel {
public:
    using Items = std::vector<ItemRef>;

    void initPackageData(int package, std::span<const pt_item> items);
    void packageUpdate(const SC_PACKAGE_UPDATE& update);
    void doubtItems();  // after a lost connection: each package is held until it comes anew
    void clearAllBagItemIsNew();

    int getNewItemNum() const;  // kinds of new items
    ItemRef getBagItemVoById(int id) const;
    Items getBagItemListByTab(int type) const;  // in the bag's order; type 0: all
    Items getAllBagItemBySubType(int type, int subType) const;
    Items getBagTypeAndEffectTypeAllItem(int type, int effect) const;

    struct Stack {
        int num = 0;
        ItemRef item;  // none: the bag has none
    };
    Stack getBagItemNumByTID(int tid) const;
    bool checkBagNumIsEnoughByTID(int tid, int num) const { return num <= getBagItemNumByTID(tid).num; }
    int getSkillChipNumByTID(int tid) const;

    // All packs of resources that may be used by now, as one button does.
    bool checkIsCanUseAllItem() const;
    std::vector<ResourceSum> getUseAllItemGETResNum() const;

    // The exchange that takes the item, or gives it; nothing when there is none.
    const ExchangeRow* getExchangeItemInfoByNeedTID(int tid) const;
    const ExchangeRow* getExchangeItemInfoByTargetTID(int tid) const;

private:
    static constexpr int BAG = static_cast<int>(BagType::BAG);

    ItemRef add(int package, const pt_item& record);
    void markNew(BagUpdate& update, int package, ItemVo& item, int more);
    static void announce(int package, const BagUpdate& update);
    Items& bag() { return _packageList[BAG]; }
    template <class Condition>
    Items select(Condition condition) const;

    std::map<int, Items> _packageList;  // in the order of arrival
    std::vector<int> _newBagItemList;   // ids, since the bag was last open
    std::set<int> _doubted;             // packages
};

}  // namespace corvanth
