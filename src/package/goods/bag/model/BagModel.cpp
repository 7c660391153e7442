/*
 * Holds the player's items in packages, keyed by the server's package number, and turns the
 * server's messages into changes and events. initPackageData loads a package, packageUpdate
 * applies removals, additions and changes in that order, and both end in announce with a BagUpdate
 * that tells by id what came, went or grew. After a disconnect doubtItems only marks the packages;
 * the old items stay readable until the next load replaces them. The item getters read the bag,
 * apart from getSkillChipNumByTID, which reads the chip store.
 */
#include "package/goods/bag/model/BagModel.h"

#include <algorithm>
#include <limits>
#include <set>
#include <tuple>
#include <unordered_set>

#include "config/ConfigManager.h"
#include "config/defines/ItemDefine.h"
#include "config/rows/ItemRows.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/utils/LogUtil.h"
#include "package/common/global/model/KingData.h"
#include "protocol/ItemProtocol.h"

namespace corvanth {
namespace {

constexpr int ITEM_EXCHANGE = 1;  // the kind of exchange that players find at their items

auto findId(auto& items, int id) {
    return std::ranges::find(items, id, [](const ItemRef& item) { return item->id; });
}

// The caller says whether the id is held, since each finds out in its own way: add searches the
// list, initPackageData keeps a set. A known id is logged and left out, so the item already held
// stays as it is.
ItemRef append(BagModel::Items& items, const pt_item& record, bool isKnown) {
    if (isKnown) {
        logError("bag item exists itemID : " + std::to_string(record.tid));
        return nullptr;
    }
    const auto item = createServerItemVo(record);
    return item ? items.emplace_back(std::make_shared<ItemVo>(*item)) : nullptr;
}

std::span<const ItemRef> itemsOf(const std::map<int, BagModel::Items>& packages, BagType type) {
    const auto package = packages.find(static_cast<int>(type));
    return package == packages.end() ? std::span<const ItemRef>() : package->second;
}

// Of several stacks of a kind, the one that came last.
ItemRef lastOfKind(std::span<const ItemRef> items, int tid) {
    const auto found = std::find_if(items.rbegin(), items.rend(), [tid](auto& item) { return item->tid == tid; });
    return found == items.rend() ? nullptr : *found;
}

int toCount(std::int64_t number) {
    return static_cast<int>(std::clamp<std::int64_t>(number, 0, std::numeric_limits<int>::max()));
}

bool isUsablePack(const ItemRef& item) {
    return item->getType() == ITEM_TYPE::RESOURCE && item->getEffect() == ITEM_USE_EFFECT_TYPE::SAFE_RESOURCE &&
           kingData().mainCityLevel >= item->itemCfgData->lv_limit;
}

// The two member pointers let one search serve both directions: tid must appear in side, and other
// must not be empty. The first matching row in the table wins, and null means there is none.
const ExchangeRow* findExchange(std::vector<AwardLine> ExchangeRow::*side, std::vector<AwardLine> ExchangeRow::*other,
                                int tid) {
    for (const ExchangeRow& row : Game->Config.getConfig<ExchangeRow>())
        if (row.exchange_type == ITEM_EXCHANGE && !(row.*other).empty() &&
            std::ranges::any_of(row.*side, [tid](const AwardLine& line) { return line.tid == tid; }))
            return &row;
    return nullptr;
}

}  // namespace

ItemRef BagModel::add(int package, const pt_item& record) {
    Items& items = _packageList[package];
    return append(items, record, findId(items, record.id) != items.end());
}

void BagModel::initPackageData(int package, std::span<const pt_item> items) {
    BagUpdate update;
    std::unordered_set<int> unseen;  // he has yet to look at them
    // Only the first load after a disconnect empties the package; erase gives 0 afterwards, so
    // further messages for the same package add to it. Each old item is first noted as removed,
    // and its unseen mark is kept by id.
    if (_doubted.erase(package))
        for (const ItemRef& item : std::exchange(_packageList[package], {})) {
            update.updateList[item->id] = {true, item->id, item->tid};
            if (item->isNew) unseen.insert(item->id);
        }
    Items& held = _packageList[package];
    std::unordered_set<int> known;
    for (const ItemRef& item : held) known.insert(item->id);
    for (const pt_item& record : items)
        if (const ItemRef item = append(held, record, !known.insert(record.id).second))
            item->isNew = unseen.contains(item->id);
    fireGlobalEvent(Event::initPackage);
    // Overwrites the removals noted above for the ids that came back: if 7 and 8 were held and 8
    // and 9 arrive, the list ends with 7 removed and 8 and 9 present.
    for (const ItemRef& item : _packageList[package]) update.updateList[item->id] = {false, item->id, item->tid};
    announce(package, update);
}

void BagModel::markNew(BagUpdate& update, int package, ItemVo& item, int more) {
    BagUpdate::Gain& gain = update.newAddItemList[item.id];
    // Adds to what this update has already noted for the id: a stack added with 5 and then raised
    // by 3 counts as a gain of 8. Other packages get the gain but no new mark.
    gain = {item.id, item.tid, toCount(std::int64_t{gain.num} + more)};
    if (package != BAG) return;
    item.isNew = true;
    _newBagItemList.push_back(item.id);
}

void BagModel::packageUpdate(const SC_PACKAGE_UPDATE& message) {
    const int package = message.package_type;
    Items& items = _packageList[package];
    BagUpdate update;
    for (const int id : message.delete_item_list) {
        const auto item = findId(items, id);
        if (item == items.end()) continue;
        update.updateList[id] = {true, id, (*item)->tid};
        items.erase(item);
    }
    if (!message.delete_item_list.empty())
        fireGlobalEvent(Event::deleteItem, {message.delete_item_list.begin(), message.delete_item_list.end()});

    for (const pt_item& record : message.add_item_list) {
        const ItemRef item = add(package, record);
        if (!item) continue;
        update.updateList[item->id] = {false, item->id, item->tid};
        markNew(update, package, *item, item->num);
    }
    if (!message.add_item_list.empty()) fireGlobalEvent(Event::addItem, message.add_item_list);

    for (const pt_item& record : message.update_item_list) {
        const auto found = findId(items, record.id);
        const auto changed = createServerItemVo(record);
        if (found == items.end() || !changed) continue;
        ItemVo& item = **found;
        // A stack that goes from 5 to 8 gives 3; one that goes from 8 to 5 is clamped to 0 and
        // updated without being marked.
        const int more = toCount(std::int64_t{changed->num} - item.num);
        const bool wasNew = item.isNew;
        // Assigning into the held object keeps the ItemRefs that share it current. It also
        // overwrites isNew, so the old mark is put back.
        item = *changed;
        item.isNew = wasNew;
        if (more > 0) markNew(update, package, item, more);
        update.updateList[item.id] = {false, item.id, item.tid};
    }
    if (!message.update_item_list.empty()) fireGlobalEvent(Event::updateItem, message.update_item_list);
    announce(package, update);
}

void BagModel::announce(int package, const BagUpdate& update) {
    if (package == BAG) {
        fireGlobalEvent(Event::bagUpdate, update);
        fireGlobalEvent(Event::UpdateMainUIBagBtnRed);
    } else if (package == static_cast<int>(BagType::SkillChipStore)) {
        fireGlobalEvent(Event::UpdateSkillChipPackage, update);
    }
}

void BagModel::doubtItems() {
    for (const auto& [package, items] : _packageList) _doubted.insert(package);
}

void BagModel::clearAllBagItemIsNew() {
    if (_newBagItemList.empty()) return;
    for (const ItemRef& item : bag()) item->isNew = false;
    _newBagItemList.clear();
    fireGlobalEvent(Event::UpdateMainUIBagBtnRed);
}

template <class Condition>
BagModel::Items BagModel::select(Condition condition) const {
    Items found;
    std::ranges::copy_if(itemsOf(_packageList, BagType::BAG), std::back_inserter(found), condition);
    return found;
}

int BagModel::getNewItemNum() const {
    // Counts kinds, not stacks: the set absorbs ids listed twice and two stacks of one kind, and
    // ids no longer in the bag are skipped.
    std::set<int> kinds;
    for (const int id : _newBagItemList)
        if (const ItemRef item = getBagItemVoById(id)) kinds.insert(item->tid);
    return static_cast<int>(kinds.size());
}

ItemRef BagModel::getBagItemVoById(int id) const {
    const auto items = itemsOf(_packageList, BagType::BAG);
    const auto found = findId(items, id);
    return found == items.end() ? nullptr : *found;
}

BagModel::Items BagModel::getBagItemListByTab(int type) const {
    Items items = select([type](const ItemRef& item) { return type == 0 || item->getType() == type; });
    // Lower sort values come first; among equals, the negated id puts the higher id in front, so
    // 12 precedes 9.
    std::ranges::sort(items, {}, [](const ItemRef& item) { return std::tuple(item->itemCfgData->sort, -item->id); });
    return items;
}

BagModel::Items BagModel::getAllBagItemBySubType(int type, int subType) const {
    return select([=](const ItemRef& item) { return item->is(type, subType); });
}

BagModel::Items BagModel::getBagTypeAndEffectTypeAllItem(int type, int effect) const {
    return select([=](const ItemRef& item) { return item->getType() == type && item->getEffect() == effect; });
}

BagModel::Stack BagModel::getBagItemNumByTID(int tid) const {
    // num belongs to the one stack found, not to the whole bag; with none held the answer is 0 and
    // a null item.
    const ItemRef item = lastOfKind(itemsOf(_packageList, BagType::BAG), tid);
    return {item ? item->num : 0, item};
}

int BagModel::getSkillChipNumByTID(int tid) const {
    const ItemRef item = lastOfKind(itemsOf(_packageList, BagType::SkillChipStore), tid);
    return item ? item->num : 0;
}

bool BagModel::checkIsCanUseAllItem() const {
    return std::ranges::any_of(itemsOf(_packageList, BagType::BAG), isUsablePack);
}

std::vector<ResourceSum> BagModel::getUseAllItemGETResNum() const {
    std::vector<ResourceSum> sums;
    for (const ItemRef& item : select(isUsablePack)) {
        auto sum = std::ranges::find(sums, item->getSubType(), &ResourceSum::subType);
        // insert returns the place of the new entry, which matters as the vector may have moved.
        // The sums are kept in 64 bits: 3 packs that display 1000 and 2 that display 5000 make
        // 13000 for their subtype.
        if (sum == sums.end()) sum = sums.insert(sum, {item->getSubType(), 0});
        sum->num += std::int64_t{item->itemCfgData->display} * item->num;
    }
    return sums;
}

const ExchangeRow* BagModel::getExchangeItemInfoByNeedTID(int tid) const {
    return findExchange(&ExchangeRow::need_item, &ExchangeRow::target_item, tid);
}

const ExchangeRow* BagModel::getExchangeItemInfoByTargetTID(int tid) const {
    return findExchange(&ExchangeRow::target_item, &ExchangeRow::need_item, tid);
}

}  // namespace corvanth
