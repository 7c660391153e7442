// A fort in the wild: whoever beats its defenders may hold it for its tribute.
#pragma once

#include "config/Lang.h"
#include "core/managers/OwnedTimer.h"
#include "package/land/world/model/vo/MonsterBaseVo.h"
#include "package/land/world/model/vo/TroopVo.h"

namespace corvanth {

struct pt_map_strong_hold_info;

class StrongHoldVo : public MonsterBaseVo {
public:
    explicit StrongHoldVo(const MonsterRow& row) : MonsterBaseVo(row, SceneDefine::MONSTER_TYPE::STRONGHOLD) {}
    void updateVo(const pt_map_strong_hold_info& info);

    bool isPlayerOn() const { return static_cast<bool>(_playerId); }
    bool isNpcOn() const { return _troopState == DEFENDED; }
    bool isEmpty() const { return _troopState == BEATEN && !isPlayerOn(); }
    TroopVo getTroopInfo() const;  // its own defenders

    int getOnceTributeTime() const { return _cfg.param_time; }
    int getTotalTruibuteTimes() const { return _cfg.count; }
    int getFixedReward() const { return _cfg.fixed; }
    int getRandomReward() const { return _cfg.random; }
    int getAward() const { return _cfg.reward; }
    Markup getStrategy() const;
    std::string getShowTypeName() const override;
    std::string getCollectName() const override { return withLevel(getShowTypeName(), getLv()); }

    // Known only once the server was asked about this stronghold.
    int getRemainTime() const { return _remainTime; }  // to the next tribute
    void setRemainTime(int seconds) { _remainTime = seconds; }
    int getTributeTimes() const { return _tributeTimes; }
    void setTributeTimes(int left) { _tributeTimes = left; }
    int getAlreadyGetTime() const { return _alreadyGetTime; }
    void setAlreadyGetTime(int taken) { _alreadyGetTime = taken; }

private:
    enum TroopState { DEFENDED, BEATEN };
    int _troopState = DEFENDED;
    int _remainTime = 0, _tributeTimes = 0, _alreadyGetTime = 0;
    OwnedTimer _refreshTimer;
};

}  // namespace corvanth
