// The player's alliance: who belongs to it, and where its buildings stand.
#pragma once

#include <map>
#include <span>

#include "core/mvc/BaseModel.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {

class GuildModel : public BaseModel {
public:
    void setMembers(std::span<const pt_guild_member_data> members);
    void updateMembers(const SC_UPDATE_MEMBER_LIST& change);
    const pt_guild_member_data* getGuildMemberVoByID(Id64 player) const;  // applicants too
    bool getIsSelfMember(Id64 player) const;

    void updateBuilds(std::span<const pt_guild_build_data> builds);
    bool isSelfAllianceBuild(int objectId) const;

private:
    std::map<Id64, pt_guild_member_data> _members;
    std::map<int, int> _buildObjects;  // world object by building
};

}  // namespace corvanth
