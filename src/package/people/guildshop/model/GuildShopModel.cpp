/*
 * Keeps the goods by id from the server's records, fires one event after each batch so that views
 * can redraw, and hands the goods out sorted.
 */
#include "package/people/guildshop/model/GuildShopModel.h"

#include <algorithm>

#include "core/events/GuildEvents.h"
#include "core/utils/FindIn.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {

// An open shop hears of it too: the list comes again after a lost line.
void GuildShopModel::initGuildShopDataList(std::span<const pt_guild_shop_item> records) {
    // Unknown items are left out because GuildShopVo throws for them, which would lose the rest of
    // the batch.
    for (const pt_guild_shop_item& record : records)
        if (isKnownItem(record.item_tid)) _guildShopDic.insert_or_assign(record.id, GuildShopVo(record));
    fireGlobalEvent(Event::UpdateGuildShopData);
}

void GuildShopModel::updateGuildShopList(std::span<const pt_guild_shop_item> records) {
    for (const pt_guild_shop_item& record : records)
        if (_guildShopDic.contains(record.id)) _guildShopDic.at(record.id) = GuildShopVo(record);
    fireGlobalEvent(Event::UpdateGuildShopData);
}

std::vector<GuildShopVo> GuildShopModel::getGuildDShopDataList() const {
    std::vector<GuildShopVo> list;
    for (const auto& [id, goods] : _guildShopDic) list.push_back(goods);
    // The map yields goods by rising id, and a stable sort keeps that order among equals: ids 3
    // and 7 with sort 2 and id 9 with sort 1 give 9, 3, 7.
    std::ranges::stable_sort(list, {}, &GuildShopVo::sort);
    return list;
}

const GuildShopVo* GuildShopModel::getGuildShopVoByID(int id) const { return findIn(_guildShopDic, id); }

}  // namespace corvanth
