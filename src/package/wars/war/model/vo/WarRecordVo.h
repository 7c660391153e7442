// A battle between a member of the player's alliance and an enemy, or several that went alike.
#pragma once

#include "core/utils/PathUtil.h"
#include "core/utils/TimeUtil.h"
#include "protocol/GuildProtocol.h"

namespace corvanth {

class WarRecordVo {
public:
    explicit WarRecordVo(pt_guild_war_record_data data) : _data(std::move(data)) {}

    const std::string& getMemberName() const { return _data.we_name; }
    std::string getMemberIcon() const { return PathUtil::getHeadIcon(_data.we_head_id); }
    const std::string& getEnemyName() const { return _data.enemy_name; }
    const std::string& getEnemyGuldName() const { return _data.enemy_guild_title; }
    std::string getEnemyIcon() const { return PathUtil::getHeadIcon(_data.enemy_head_id); }

    bool isAttack() const { return _data.battle_state == 1; }  // both of our member
    bool isWin() const { return _data.result_state == 1; }
    int getBattleCount() const { return _data.count; }
    std::int64_t getTime() const { return _data.battle_time.value(); }
    std::string getBattleTime() const { return TimeUtil::getTimeDescToDate2(getTime()); }  // how long ago

private:
    pt_guild_war_record_data _data;
};

}  // namespace corvanth
