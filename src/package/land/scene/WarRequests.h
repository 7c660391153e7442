// Every request about rallies and the alliance's wars. They are SceneController's:
// ctrl<SceneController>().reqGuildWarInfo().
#pragma once

#include <cstdint>

#include "protocol/Protocol.h"

namespace corvanth {

class MarchVo;

class WarRequests {
public:
    enum class TeamKey { War = 1, March };
    void reqGetMarchInfo(TeamKey kind, Id64 id, std::int64_t createTime) const;
    void reqRallyNews(const MarchVo& leader) const;  // for the open screen; the others open theirs
    void reqTeamMarchRepatriate(Id64 march) const;
    void reqTeamMarchRemove(Id64 march) const;
    void reqGuildWarInfo() const;
    void reqGuildWarNews() const;  // for the open list
    void reqGuildWarInfoById(Id64 war) const;
};

}  // namespace corvanth
