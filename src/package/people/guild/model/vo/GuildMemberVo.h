// A member of an alliance, or somebody who has applied to it.
#pragma once

#include <cstdint>
#include <string>

#include "config/Lang.h"
#include "config/defines/GuildDefine.h"
#include "protocol/Protocol.h"

namespace corvanth {

struct pt_guild_member_data;

struct GuildMemberVo {
    GuildMemberVo() = default;
    explicit GuildMemberVo(const pt_guild_member_data& data);

    std::string getPlayerHead() const;
    Markup getPlayerClassName() const;
    bool getIsSelf() const;
    bool getIsGuildMaster() const { return position == GuildDefine::MASERT; }
    bool getHavePosition() const { return position != GuildDefine::FARMER; }
    bool isApplicant() const { return memberClass == GuildDefine::MEMBER_CLASS_NEW; }
    bool isAwayFor(std::int64_t seconds) const;
    Markup getGuildMemberLineStr() const;  // online or since when not, if the player may know
    Markup getLineStr(std::string_view offlineColor) const;

    Id64 playerID;
    std::string name;
    int fight = 0, vip = 0, headID = 1;
    bool isOnline = false;
    std::int64_t offlineTime = 0;
    int position = 0, memberClass = 0;
};

}  // namespace corvanth
