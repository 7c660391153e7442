// The details of one alliance building: its values, its troops, and what is stored in it.
#pragma once

#include <map>
#include <vector>

#include "config/defines/GuildManorDefine.h"
#include "package/wars/guildbuildlook/model/vo/GuildBuildTroopVo.h"
#include "package/wars/guildbuildlook/model/vo/GuildWarehouseVo.h"

namespace corvanth {

class GuildBuildInfoVo {
public:
    void parseServerData(const SC_GUILD_BUILD_TROOPS& detail);  // a value that it leaves out stays

    double getBuildInfoValue(BUILD_INFO_TYPE::Type type) const;  // 0 when none has come; rates per second
    const std::vector<GuildBuildTroopVo>& getBuildTroopList() const { return _troops; }
    const std::vector<GuildWarehouseVo>& getWarehouseList() const { return _stores; }

    int getFortressTroopTotalNum() const;      // soldiers of the player's alliance
    int getFortressAttkTroopTotalNum() const;  // soldiers who wear it down
    bool getResBuildSelfCollecting() const;
    std::int64_t getWarehouseResTotalNum() const;

private:
    std::map<int, double> _values;
    std::vector<GuildBuildTroopVo> _troops;
    std::vector<GuildWarehouseVo> _stores;
};

}  // namespace corvanth
