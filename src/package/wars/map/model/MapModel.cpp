/*
 * Turns the server's positions into markers and hands them out with the fortresses added.
 */
#include "package/wars/map/model/MapModel.h"

#include "config/defines/GuildDefine.h"
#include "package/people/guild/model/GuildModel.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {

void MapModel::parseMapServerData(const std::vector<pt_guild_member_pos_data>& positions) {
    // Each answer replaces the whole list, so members who are no longer in it lose their markers.
    _memberList.clear();
    for (const pt_guild_member_pos_data& entry : positions)
        _memberList.push_back(MiniMapMemberVo::parseServerData(entry));
}

std::vector<MiniMapMemberVo> MapModel::getMemberList() const {
    // The fortresses go into a copy; added to _memberList itself, they would pile up with each
    // call.
    std::vector<MiniMapMemberVo> markers = _memberList;
    const GuildModel& guild = model<GuildModel>();
    if (guild.getSelfIsAccess(GuildDefine::ACCESS_CHECK_MINMAP_MEMBER))
        for (const GuildManorVo* fortress : guild.getForterssList())
            markers.push_back({fortress->tile, MapDefine::MapSignType::Fort});
    return markers;
}

}  // namespace corvanth
