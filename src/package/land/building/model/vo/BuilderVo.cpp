/*
 * Judges a builder by the server clock each time it is asked, so its answers can change between
 * two calls with no new data. An end time of 0 stands for no end.
 */
#include "package/land/building/model/vo/BuilderVo.h"

#include "config/defines/BuildDefine.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/model/GameData.h"
#include "package/land/building/model/BuildModel.h"
#include "protocol/ProtocolType.h"

namespace corvanth {
namespace {

constexpr int TEXT_DAYS_AND_TIME = 511001;

}  // namespace

BuilderVo::BuilderVo(const BuildModel& model, const pt_build_queue_info& info)
    : _model(&model), _buildId(info.build_id), _queueId(info.queue_id), _state(info.state), _endTime(info.end_time) {}

CityBuildBaseVo* BuilderVo::getBuildVo() const { return _model->getBuildVo(_buildId); }
bool BuilderVo::getQueueIsEnd() const { return gameData().getServerTime() > _endTime; }
std::int64_t BuilderVo::getRemainTime() const { return _endTime - gameData().getServerTime(); }

std::string BuilderVo::getRemainTimeStr() const {
    constexpr int DAY = 86400;
    // Once the rent is over the text stays at zero. For example, 90061 seconds give 1 day and a
    // rest of 3661.
    const std::int64_t seconds = std::max<std::int64_t>(getRemainTime(), 0);
    return lang(TEXT_DAYS_AND_TIME, seconds / DAY, TimeUtil::getBuildRemainTime(seconds % DAY));
}

// The end time is tested first because 0 lies before any server time and would make an endless
// rent look expired.
bool BuilderVo::getIsLock() const { return _state == BUILD_QUEUE_STATE::LOCK || (_endTime && getQueueIsEnd()); }
bool BuilderVo::getIsForever() const { return _state != BUILD_QUEUE_STATE::LOCK && !_endTime; }

int BuilderVo::getQueueState() const {
    enum { IDLE, AT_WORK, NOT_RENTED };
    // The lock is asked before the work, so a locked second builder counts as not rented even with
    // a plot set.
    if (_queueId == BuildDefine::SECOND_QUEUE && getIsLock()) return NOT_RENTED;
    return getIsBuilding() ? AT_WORK : IDLE;
}

}  // namespace corvanth
