// One lord's share of a march, a garrison or a rally: his heroes and his soldiers.
#pragma once

#include <string>
#include <vector>

#include "package/goods/hero/model/vo/HeroVo.h"
#include "package/land/world/model/vo/ArmyVo.h"
#include "protocol/Protocol.h"

namespace corvanth {

struct pt_troop_data;
struct TroopsRow;

class TroopVo {
public:
    TroopVo() = default;
    explicit TroopVo(const pt_troop_data& troop);  // its soldiers by level downwards, then by type
    explicit TroopVo(const TroopsRow& defenders);

    Id64 getPlayerId() const { return _playerId; }
    const std::string& getName() const { return _playerName; }
    bool isSelf() const;

    const std::vector<HeroVo>& getCaptainList() const { return _heroList; }
    bool hasCaptain() const { return !_heroList.empty(); }
    const HeroVo* getHeroInfo(int heroId) const;

    const std::vector<ArmyVo>& getArmyList() const { return _armyList; }
    int getSurviveNum() const;
    int getWoundedNum() const;
    int getTotalNum() const { return getSurviveNum() + getWoundedNum(); }
    double getPower() const;
    int getSpeed() const;  // of its slowest; 0 without soldiers

private:
    Id64 _playerId;
    std::string _playerName;
    std::vector<HeroVo> _heroList;
    std::vector<ArmyVo> _armyList;
};

}  // namespace corvanth
