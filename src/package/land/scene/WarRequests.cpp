/*
 * Sends the requests about rallies and wars, and keeps two counters in SceneModel that tell news
 * from openings. Both kinds use the same message, so a request that opens a screen sets its
 * counter to 0, while one for news adds 1 before sending.
 */
#include "package/land/scene/WarRequests.h"

#include "core/mvc/BaseController.h"
#include "package/land/world/model/SceneModel.h"
#include "package/land/world/model/vo/MarchVo.h"
#include "protocol/WorldProtocol.h"

namespace corvanth {

void WarRequests::reqGetMarchInfo(TeamKey kind, Id64 id, std::int64_t createTime) const {
    model<SceneModel>().rallyNewsAwaited = 0;
    sendMsg(CS_GET_TEAM_MARCH_INFO{static_cast<int>(kind), id, createTime});
}
// Always asks by TeamKey::March, with the id and creation time of the leading march.
void WarRequests::reqRallyNews(const MarchVo& leader) const {
    ++model<SceneModel>().rallyNewsAwaited;
    sendMsg(CS_GET_TEAM_MARCH_INFO{static_cast<int>(TeamKey::March), leader.getId(), leader.getCreateTime()});
}
void WarRequests::reqGuildWarInfo() const {
    model<SceneModel>().listNewsAwaited = 0;
    sendMsg(CS_GET_GUILD_WAR_INFO{});
}
void WarRequests::reqGuildWarNews() const {
    ++model<SceneModel>().listNewsAwaited;
    sendMsg(CS_GET_GUILD_WAR_INFO{});
}

void WarRequests::reqGuildWarInfoById(Id64 war) const { sendMsg(CS_GET_GUILD_WAR_INFO_BY_ID{war}); }
void WarRequests::reqTeamMarchRepatriate(Id64 march) const { sendMsg(CS_TEAM_MARCH_REPATRIATE{march}); }
void WarRequests::reqTeamMarchRemove(Id64 march) const { sendMsg(CS_TEAM_MARCH_REMOVE{march}); }

}  // namespace corvanth
