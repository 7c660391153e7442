// A lord who has attacked members of the player's alliance, and the price on his head.
#pragma once

#include <algorithm>

#include "config/defines/WorldDefine.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {

class WantedVo {
public:
    explicit WantedVo(pt_wanted_data data) : _data(std::move(data)) {}

    Id64 getWantedPlayerId() const { return _data.player_id; }
    const std::string& getWantedName() const { return _data.name; }
    std::string getWantedGuildName() const { return _data.guild_title.empty() ? "" : "[" + _data.guild_title + "]"; }
    int getHeadIcon() const { return _data.head_id; }
    int getRewardMoney() const { return _data.reward_money; }

    const std::vector<Id64>& getHitMember() const { return _data.member_list; }
    bool checkInHitList(Id64 player) const { return std::ranges::count(_data.member_list, player) > 0; }

    int getEnemyLv() const {  // his mark on the map: a PLAYER_STATE, or 0
        using namespace SceneDefine::PLAYER_STATE;
        return _data.lvl == 1 ? Enemy_lv1 : _data.lvl == 2 ? Enemy_lv2 : 0;
    }

private:
    pt_wanted_data _data;
};

}  // namespace corvanth
