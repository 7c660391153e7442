// An alliance as everybody may see it.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "config/Lang.h"
#include "protocol/Protocol.h"

namespace corvanth {

struct pt_guild_info;

struct GuildVo {
    enum AddState { MAY_APPLY = 1, MAY_JOIN, BELOW_LIMITS, HAS_APPLIED };

    GuildVo() = default;
    explicit GuildVo(const pt_guild_info& data);
    // Those that are easiest to join come first.
    static std::vector<GuildVo> sorted(std::span<const pt_guild_info> list);

    Markup getGuildTitle() const;  // "[燕云]"
    std::string getGuildFlag() const;
    std::string getGuildMasterHead() const;
    bool getGuildIsAutoJoin() const;
    bool getIsSelf() const;  // the player is its master
    bool isFull() const { return num >= maxNum; }
    AddState getGuildAddState() const;

    Id64 id, masterID;
    std::string name, title, declaration, masterName;
    int flag = 0, masterHead = 1;
    int num = 0, maxNum = 0, fight = 0;
    int levelLimit = 0, fightLimit = 0;
    std::vector<int> labels;
    int applyState = 0;  // APPLY_STATE
};

}  // namespace corvanth
