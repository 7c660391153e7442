// A builder: what it works on, and until when it is rented. A rent ends by the clock, without a word from the server.
#pragma once

#include <cstdint>
#include <string>

#include "core/base/EventDispatcher.h"

namespace corvanth {

class BuildModel;
struct CityBuildBaseVo;
struct pt_build_queue_info;

class BuilderVo : public EventDispatcher {
public:
    BuilderVo(const BuildModel& model, const pt_build_queue_info& info);

    int getQueueId() const { return _queueId; }
    int getId() const { return _queueId; }
    int getBuildId() const { return _buildId; }  // the plot it works on; 0 when idle
    int getLandId() const { return _buildId; }
    int getState() const { return _state; }               // BUILD_QUEUE_STATE
    std::int64_t getEndTime() const { return _endTime; }  // of the rent, in server time; 0 has no end
    CityBuildBaseVo* getBuildVo() const;                  // nothing when idle

    bool getQueueIsEnd() const;
    std::int64_t getRemainTime() const;
    std::string getRemainTimeStr() const;
    bool getIsLock() const;
    bool getIsFree() const { return !getIsLock() && !_buildId; }
    bool getIsForever() const;
    bool getIsBuilding() const { return _buildId; }
    int getQueueState() const;  // 0 idle, 1 at work, 2 the second builder while locked

private:
    const BuildModel* _model;
    int _buildId, _queueId, _state;
    std::int64_t _endTime;
};

}  // namespace corvanth
