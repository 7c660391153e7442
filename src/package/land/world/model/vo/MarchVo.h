// One march: who goes where, and for the map its place in every frame, its heading and when its fight shows.
// Its own time line fires DeleteMarchPath and RemoveMarch; taking it out of the store is the map's business.
#pragma once

#include <cstdint>
#include <map>
#include <span>
#include <vector>

#include "core/managers/OwnedTimer.h"
#include "package/land/world/model/vo/SceneBaseVo.h"
#include "package/land/world/model/vo/TroopVo.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

// A timed stretch of a march that crosses the palace square, in world pixels.
struct MarchTimeVo {
    Point start, end;
    double time = 0;
};

class MarchVo : public SceneBaseVo {
public:
    using State = SceneDefine::MARCH_STATE::State;
    using Kind = SceneDefine::MARCH_TYPE::Type;
    struct SoldierShow {
        std::map<int, int> soldiers;       // by soldier type, the wounded included
        int captainNum = 0;                // troops that have heroes
        std::span<const HeroVo> captains;  // of the first of those
    };

    MarchVo() : SceneBaseVo(SceneDefine::World_SCENE_OBJ_TYPE::MARCH_TYPE) {}
    void initVo(const pt_march_info& info);
    void updateVo(const pt_march_info& info);
    void updatePos(double seconds);  // one frame
    void setEndTime(std::int64_t time) { _info.end_time = time; }

    // As the server has told it
    const pt_march_info& getInfo() const { return _info; }
    Id64 getId() const { return _info.march_id; }
    int getState() const { return _info.state; }
    int getMarchType() const { return _info.march_type; }
    const std::string& getName() const { return _playerName; }
    Id64 getOwnId() const { return _playerId; }
    Id64 getTeamId() const { return _info.team_id; }
    int getActorObjId() const { return _info.actor_obj_id; }
    int getActorType() const { return _info.actor_build_type; }
    int getTargetObjId() const { return _info.target_obj_id; }
    int getTargetType() const { return _info.target_build_type; }
    int getTargetSubType() const { return _info.target_build_sub_type; }
    Id64 getTargetPlayerId() const { return _info.target_owner_id; }
    int getMonsterTid() const { return _info.target_tid; }
    TilePos getBeginTilePos() const { return {_info.actor_x, _info.actor_y}; }  // also on the way back
    TilePos getEndTilePos() const { return {_info.target_x, _info.target_y}; }
    std::int64_t getCreateTime() const { return _info.create_time.value(); }
    std::int64_t getEndTime() const { return _info.end_time.value(); }
    std::int64_t getTotalTime() const { return getEndTime() - _info.start_time.value(); }
    std::int64_t getResidueTime() const;  // below 0 once it is over
    int getUsePower() const override;
    bool endsShield() const override;  // of those who join it

    bool isStart() const { return getState() == State::START; }
    bool isArrive() const { return getState() == State::ARRIVE; }
    bool isBack() const { return getState() == State::BACK; }
    bool isReCall() const { return getState() == State::RECALL; }
    bool isDefend() const { return getState() == State::DEFEND; }
    bool isBuilding() const { return getState() == State::BUILDING; }
    bool isCollecting() const { return getState() == State::COLLECTING; }
    bool isWaiting() const { return getState() == State::WAIT_TEAM; }
    bool isFollow() const { return getState() == State::FOLLOW_LEADER; }
    bool isDestoryCastle() const { return getState() == State::DESTROY_CASTLE; }
    bool isRepairCaslte() const { return getState() == State::REPAIR_CASTLE; }
    bool isHomeward() const { return isBack() || isReCall(); }
    bool isOnTheRoad() const { return isStart() || isHomeward(); }
    bool isHoldingStronghold() const;

    bool isShowCarriage() const { return getMarchType() == Kind::COLLECT; }
    bool isShowSPY() const { return getMarchType() == Kind::SPY; }
    bool isStoredRes() const { return getMarchType() == Kind::STORED_RES; }
    bool isSoldierAid() const { return getMarchType() == Kind::SOLDIER_AID; }
    bool isShowArmy() const { return !isShowSPY() && !isShowCarriage() && !isStoredRes(); }

    // Its troops
    const std::vector<TroopVo>& getTroopList() const { return _troopList; }
    bool hasCaptain() const;
    int getSoldierNum() const;  // who can fight
    std::int64_t getMarchPower() const;
    SoldierShow getSoldierShowNum() const;

    // What it is to the player
    bool isSelfOwner() const { return SceneBaseVo::isSelf(); }
    bool isTargetToSelf() const;
    bool isSelf() const override { return isSelfOwner() || isTargetToSelf(); }
    bool isSelfTeam() const;  // one of its troops is his
    bool isSingleTroop() const { return !getTeamId(); }
    bool isLeader() const { return getTeamId() == getId(); }
    bool isSelfAllianceBuild() const;
    bool isRelated() const { return getPathColor() != SceneDefine::OTHER_MARCH_PATH_COLOR; }
    SceneDefine::MarchPathColor getPathColor() const;

    // The present leg, in world pixels: on the way back it starts at the target.
    Point getStartPos() const { return _actorPos; }
    Point getEndPos() const { return _targetPos; }
    double getDistance() const { return MathUtil::distance(_actorPos, _targetPos); }
    double getSpeed() const { return MathUtil::getLength(_velocity.x, _velocity.y); }
    double getRotation() const;  // degrees clockwise from the right
    int getFixRotate() const;    // the same for a figure that is mirrored: -90, -45, 0, 45 or 90
    Direction getDir() const { return MathUtil::getDirectionByPoint(_actorPos, _targetPos); }
    Point getArmyOffset() const;
    bool isPassPalace() const { return !_marchTimeList.empty(); }
    // Their sum is the pace of the arrows on its path.
    double getBaseSpeed() const { return _baseSpeed; }
    double getSpeedChangeTimes() const { return _speedChange; }

    bool isNeedBattle() const;
    bool isNeedBattlPreShow() const;
    bool isBattle() const { return _battle; }  // a fight shows, whatever the state
    void doAtk();
    void setBattleEnd() { _battle = false; }

    bool isSelectPath() const { return _selectPath; }
    void setSelectPath(bool select);
    int getSelectType() const { return _selectType; }  // MARCH_TYPE for the figure, MARCH_PATH_TYPE for its path
    void setSelctType(int type) { _selectType = type; }

private:
    void parseServerData(const pt_march_info& info);
    void updateTroop(const std::vector<pt_troop_data>& troops);
    void updateTimeList();
    void beginLeg(const pt_march_info& info);
    void changeState(const pt_march_info& info);
    void speedUp(const pt_march_info& info);
    void placeOnLeg();
    double calcSpeed();
    void followTimeLine();
    int getTroopLength() const;
    int getSlowestSpeed() const;

    pt_march_info _info;
    std::vector<TroopVo> _troopList;
    std::vector<MarchTimeVo> _marchTimeList;
    Point _actorPos, _targetPos, _velocity;
    double _useTime = 0;  // seconds of the leg that are behind it
    double _baseSpeed = 0, _speedChange = 0;
    bool _battle = false, _deletePath = false, _isDelete = false, _selectPath = false;
    int _selectType = 0;
    OwnedTimer _battleTimer;
};

}  // namespace corvanth
