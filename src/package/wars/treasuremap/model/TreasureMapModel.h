// The one treasure map or box whose screen is open.
#pragma once

#include <vector>

#include "core/mvc/BaseModel.h"
#include "protocol/TreasureMapProtocol.h"

namespace corvanth {

class TreasureMapModel : public BaseModel {
public:
    void initData();
    void updateTreasureMapInfo(const SC_TREASURE_MAP_INFO& info);
    void updateLubanBoxInfo(const SC_LUBAN_BOX_LOOK& info);

    int getTaskFloor() const { return _map.floor; }
    bool getTreasureMapIsOpen() const { return _map.is_open == 1; }
    int getPosX() const { return _map.pos_x; }
    int getPosY() const { return _map.pos_y; }
    int getTaskType() const { return _map.type; }
    int getFinishedCollectTime() const { return _map.finished_duration; }
    int getNeedCollectTime() const { return _map.need_duration; }
    int getTaskState() const { return _map.task_state; }  // 1 while it is under way
    int getTaskDuration() const { return _map.task_duration; }

    int getTaskLayerNum() const { return _box.get_nth; }  // of the map that the box would give
    const std::vector<pt_item>& getAwardList() const { return _box.award_list; }

private:
    SC_TREASURE_MAP_INFO _map{};
    SC_LUBAN_BOX_LOOK _box{};
    bool _initServer = false;
};

}  // namespace corvanth
