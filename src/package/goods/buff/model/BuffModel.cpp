/*
 * Buffs sit in a map ordered by id, which server messages fill and empty; the queries read either
 * that map or the config tables. Each update or removal gathers the touched families without
 * repeats and fires BUFF_DATA_UPDATE once the map is complete. clear() fires nothing and leaves
 * its families for the next updateBuffs(). Returned BuffVo pointers point into the map, so they
 * die with their entry.
 */
#include "package/goods/buff/model/BuffModel.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "core/GameMode.h"
#include "core/events/BagEvents.h"
#include "core/utils/FindIn.h"
#include "package/goods/bag/model/BagModel.h"
#include "protocol/ProtocolType.h"

namespace corvanth {
namespace {

void addOnce(std::vector<int>& list, int number) {
    if (std::ranges::count(list, number) == 0) list.push_back(number);
}

}  // namespace

void BuffModel::updateBuffs(std::span<const pt_buff_data> buffs) {
    // Taking the list empties it, so cleared families are reported once. After clearing 3 and 5,
    // an update with 5 and 7 reports 3, 5 and 7.
    BuffChange change{std::exchange(_clearedFamilies, {})};
    for (const pt_buff_data& data : buffs) {
        const auto buff = BuffVo::parseServerData(data);
        // A buff without a config row is neither stored nor reported.
        if (!buff) continue;
        _buffs.insert_or_assign(buff->getId(), *buff);
        addOnce(change.changeFidDic, buff->getFid());
    }
    fireGlobalEvent(Event::BUFF_DATA_UPDATE, change);
}

void BuffModel::removeBuffs(std::span<const int> ids) {
    BuffChange change;
    // extract() keeps the removed entry alive long enough to read its family; an id that is not
    // held gives an empty node and is skipped.
    for (const int id : ids)
        if (const auto removed = _buffs.extract(id)) addOnce(change.changeFidDic, removed.mapped().getFid());
    fireGlobalEvent(Event::BUFF_DATA_UPDATE, change);
}

void BuffModel::clear() {
    for (const auto& [id, buff] : std::exchange(_buffs, {})) addOnce(_clearedFamilies, buff.getFid());
}

const BuffVo* BuffModel::getBuffById(int id) const { return findIn(_buffs, id); }

const BuffVo* BuffModel::getBuffByFid(int family) const {
    // The map's order makes this the held buff with the lowest id.
    const auto found = getBuffVosByFid(family);
    return found.empty() ? nullptr : found.front();
}

std::vector<const BuffVo*> BuffModel::getBuffVosByFid(int family) const {
    std::vector<const BuffVo*> found;
    for (const auto& [id, buff] : _buffs)
        if (buff.getFid() == family) found.push_back(&buff);
    return found;
}

std::vector<int> BuffModel::getSameBuffIdListByFid(int family) const {
    std::vector<int> ids;
    for (const BuffRow& row : Game->Config.getConfig<BuffRow>())
        if (row.fid == family) ids.push_back(row.key);
    return ids;
}

std::vector<int> BuffModel::getSameBuffIdListById(int id) const {
    return getSameBuffIdListByFid(Game->Config.getConfig<BuffRow>(id).fid);
}

bool BuffModel::getIsHaveSameBuffById(int id) const {
    return std::ranges::any_of(getSameBuffIdListById(id), [this](int same) { return getIsHaveBuffById(same); });
}

std::vector<int> BuffModel::getBuffItems(const GainRow& line) const {
    const BagModel& bag = model<BagModel>();
    std::vector<int> items;
    for (const GainItem& item : line.prop_id) items.push_back(item.item_id);
    // front() needs a named item; its type and subtype decide what counts as the same kind.
    if (!items.empty()) {
        const ItemRow& first = Game->Config.getConfig<ItemRow>(items.front());
        for (const ItemRef& item : bag.getAllBagItemBySubType(first.type, first.subtype)) addOnce(items, item->tid);
    }
    for (const GainShow& shown : line.show)
        if (bag.getBagItemNumByTID(shown.item).num > 0) addOnce(items, shown.item);
    return items;
}

}  // namespace corvanth
