/*
 * Keeps two maps from server messages: members by player id, and the world tile index of each
 * building by build id. The queries only search these maps.
 */
#include "package/guild/model/GuildModel.h"

#include <algorithm>

#include "config/WorldGeometry.h"

namespace corvanth {

void GuildModel::setMembers(std::span<const pt_guild_member_data> members) {
    _members.clear();
    for (const pt_guild_member_data& member : members) _members[member.player_id] = member;
}

void GuildModel::updateMembers(const SC_UPDATE_MEMBER_LIST& change) {
    // Both lists insert or overwrite, so an update for an unknown player adds him.
    for (const auto* list : {&change.add_list, &change.update_list})
        for (const pt_guild_member_data& member : *list) _members[member.player_id] = member;
    // Deleting comes last: a player both added and deleted in one message ends up absent.
    for (Id64 player : change.delete_list) _members.erase(player);
}

// The pointer leads into the map and dies when that member is erased or setMembers() clears the
// list.
const pt_guild_member_data* GuildModel::getGuildMemberVoByID(Id64 player) const {
    const auto found = _members.find(player);
    return found == _members.end() ? nullptr : &found->second;
}

bool GuildModel::getIsSelfMember(Id64 player) const {
    constexpr int APPLICANT = 7;
    const pt_guild_member_data* member = getGuildMemberVoByID(player);
    // An applicant is in the map but does not count; an unknown player gives false too.
    return member && member->class_ != APPLICANT;
}

void GuildModel::updateBuilds(std::span<const pt_guild_build_data> builds) {
    for (const pt_guild_build_data& build : builds)
        _buildObjects[build.build_id] = WorldGeometry::getTileIndexByPos({build.x, build.y});
}

bool GuildModel::isSelfAllianceBuild(int objectId) const {
    return std::ranges::any_of(_buildObjects, [objectId](const auto& build) { return build.second == objectId; });
}

}  // namespace corvanth
