/*
 * Turns the server's reply about one building into values by type, a troop list and a store list,
 * and answers questions about them by going through those lists. Nothing is summed in advance, so
 * the totals follow whatever the last reply left here.
 */
#include "package/wars/guildbuildlook/model/vo/GuildBuildInfoVo.h"

#include <algorithm>

#include "config/defines/WorldDefine.h"

namespace corvanth {

using namespace SceneDefine;

void GuildBuildInfoVo::parseServerData(const SC_GUILD_BUILD_TROOPS& detail) {
    using namespace BUILD_INFO_TYPE;
    // Entries overwrite or add to the map, which is not cleared, whereas the troop and store lists
    // below are replaced whole. Rates are divided by RATE_UNIT here, so readers must not scale
    // them again.
    for (const pt_attr& entry : detail.info_list)
        _values[entry.type] = entry.value / (isRate(entry.type) ? RATE_UNIT : 1);
    _troops = std::vector<GuildBuildTroopVo>(detail.troop_list.begin(), detail.troop_list.end());
    _stores.clear();
    for (const pt_guild_store_data& store : detail.store_list) _stores.push_back({store});
}

double GuildBuildInfoVo::getBuildInfoValue(BUILD_INFO_TYPE::Type type) const {
    const auto found = _values.find(type);
    return found == _values.end() ? 0 : found->second;
}

int GuildBuildInfoVo::getFortressTroopTotalNum() const {
    int sum = 0;
    for (const GuildBuildTroopVo& troop : _troops) sum += troop.isSameGuildMember() ? troop.getArmyTotalNum() : 0;
    return sum;
}

int GuildBuildInfoVo::getFortressAttkTroopTotalNum() const {
    int sum = 0;
    // Troops are picked by what they are doing, whichever alliance they belong to.
    for (const GuildBuildTroopVo& troop : _troops)
        sum += troop.state == MARCH_STATE::DESTROY_CASTLE ? troop.getArmyTotalNum() : 0;
    return sum;
}

bool GuildBuildInfoVo::getResBuildSelfCollecting() const {
    return std::ranges::any_of(_troops, [](const GuildBuildTroopVo& troop) {
        return troop.isSelf() && troop.state == MARCH_STATE::COLLECTING;
    });
}

std::int64_t GuildBuildInfoVo::getWarehouseResTotalNum() const {
    std::int64_t sum = 0;
    for (const GuildWarehouseVo& store : _stores) sum += store.getResTotalNum();
    return sum;
}

}  // namespace corvanth
