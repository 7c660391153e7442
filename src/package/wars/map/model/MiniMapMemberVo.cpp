/*
 * Turns a server entry into a marker, and derives from its kind the picture it wears and the
 * filters it answers to.
 */
#include "package/wars/map/model/MiniMapMemberVo.h"

#include "config/defines/GuildDefine.h"
#include "package/common/global/model/KingData.h"
#include "package/people/guild/model/GuildModel.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {

using namespace MapDefine;

MiniMapMemberVo MiniMapMemberVo::parseServerData(const pt_guild_member_pos_data& entry) {
    const TilePos tile{entry.posX, entry.posY};
    if (entry.type == GuildDefine::MAP_MARK::FORTRESS) return {tile, MapSignType::Fort};
    // Other types are taken over as MapSignType numbers, so the server's values have to agree with
    // that enum.
    if (entry.type != GuildDefine::MAP_MARK::CITY) return {tile, static_cast<MapSignType>(int{entry.type})};
    const bool leads = model<GuildModel>().isMaster(entry.member_id);
    // The player's own city comes before leadership: a player who leads gets SelfCity with leads
    // set, so he wears self_city.png but still answers to the Leader_City filter.
    if (entry.member_id == kingData().kingId) return {tile, MapSignType::SelfCity, leads};
    return {tile, leads ? MapSignType::Master : MapSignType::Member, leads};
}

const char* MiniMapMemberVo::getRes() const {
    switch (kind) {
        case MapSignType::CurPos:
            return "cur_point.png";
        case MapSignType::Fort:
            return "allianceFort.png";
        case MapSignType::Master:
            return "allianceLeader.png";
        case MapSignType::SelfCity:
            return "self_city.png";
        // Mine has no picture of its own here and shares the member's.
        default:
            return "allianceMember.png";
    }
}

bool MiniMapMemberVo::matches(int filter) const {
    switch (filter) {
        case AllianceState::Self_City:
            return kind == MapSignType::SelfCity;
        case AllianceState::Leader_City:
            return leads;
        case AllianceState::Member:
            // The player's own city and the leader's count as members too.
            return kind != MapSignType::Fort && kind != MapSignType::CurPos;
        case AllianceState::Alliance_Fort:
            return kind == MapSignType::Fort;
        case AllianceState::Cur_Pos:
            return kind == MapSignType::CurPos;
        // Total lands here, as does a number that is no filter.
        default:
            return true;
    }
}

}  // namespace corvanth
