// A field of wood, food, stone, iron or gold (its sub-type), and who gathers there.
#pragma once

#include <cstdint>

#include "package/land/world/model/vo/SceneBaseVo.h"

namespace corvanth {

struct GridInfo;
struct pt_map_resources_info;

class ResourceVo : public SceneBaseVo {
public:
    ResourceVo() : SceneBaseVo(SceneDefine::World_SCENE_OBJ_TYPE::RES_TYPE) {}
    void updateVo(const pt_map_resources_info& info);

    int getLv() const override { return _lv; }
    bool isCollecting() const { return static_cast<bool>(_playerId); }
    std::string getShowTypeName() const override;
    std::string getCollectName() const override;
    double getCollectAttr() const;  // the player's bonus for gathering this kind, in percent

    // Known only once the server was asked about this field.
    void updateGridInfo(const GridInfo& answer);
    int getCurResWeight() const { return _curResNum; }
    void setCurResNum(int amount) { _curResNum = amount; }
    void setOwerName(std::string name) { _playerName = std::move(name); }
    std::int64_t getStartTime() const { return _collectStartTime; }
    void setStartTime(std::int64_t time) { _collectStartTime = time; }
    std::int64_t getSpeed() const { return _collectSpeed; }  // millionths of a unit a second
    void setSpeed(std::int64_t speed) { _collectSpeed = speed; }

private:
    int _lv = 0, _curResNum = 0;
    Id64 _guildId;
    std::int64_t _collectStartTime = 0, _collectSpeed = 0;
};

}  // namespace corvanth
