// The last known details of alliance buildings. The server names them by template, which all alliances share.
#pragma once

#include <map>

#include "core/mvc/BaseModel.h"
#include "package/wars/guildbuildlook/model/vo/GuildBuildInfoVo.h"

namespace corvanth {

class GuildBuildLookModel : public BaseModel {
public:
    void lookAt(int buildId, int objectId);  // forgets what it holds of another object of that template
    void initGuildBuildInfo(const SC_GUILD_BUILD_TROOPS& detail);
    bool isTold(int buildId) const { return _details.contains(buildId); }
    const GuildBuildInfoVo& getBuildInfoVo(int buildId) const;  // an empty one before the first reply

private:
    std::map<int, GuildBuildInfoVo> _details;
    std::map<int, int> _objects;
    GuildBuildInfoVo _none;
};

}  // namespace corvanth
