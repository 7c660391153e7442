/*
 * A BuffVo joins a config row, held by pointer, with the times that the server sent. Both parsers
 * go through the table lookup, so an existing BuffVo has a row and the getters use it unchecked.
 * Remaining time is worked out from the server's clock at each call.
 */
#include "package/goods/buff/model/vo/BuffVo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "core/GameMode.h"
#include "core/utils/LogUtil.h"
#include "core/utils/TimeUtil.h"
#include "package/common/global/model/GameData.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

std::optional<BuffVo> BuffVo::parseWorldServerData(int id, std::int64_t endTime) {
    BuffVo buff;
    buff._row = Game->Config.getConfig<BuffRow>().find(id);
    if (!buff._row) {
        logError("buff_config has no config:" + std::to_string(id));
        return std::nullopt;
    }
    // The table's family stands unless parseServerData() overwrites it; count and start time stay
    // 0 here.
    buff._fid = buff._row->fid;
    buff._end_time = endTime;
    return buff;
}

std::optional<BuffVo> BuffVo::parseServerData(const pt_buff_data& data) {
    std::optional<BuffVo> buff = parseWorldServerData(data.id, data.end_time);
    if (!buff) return buff;
    buff->_fid = data.fid;
    buff->_count = data.count;
    buff->_start_time = data.start_time;
    return buff;
}

bool BuffVo::getIsEnd() const { return getRemainTime() <= 0 || _end_time <= _start_time; }
std::int64_t BuffVo::getRemainTime() const { return _end_time - gameData().getServerTime(); }
std::string BuffVo::getRemainTimeStr() const { return TimeUtil::getBuildRemainTime(getRemainTime()); }

double BuffVo::getRemainTimePercent(bool asPercent, bool remaining) const {
    const auto total = static_cast<double>(_end_time - _start_time);
    // From 1000 to 1100, at 1075, elapsed is 1 - 25/100 = 0.75 and the remaining share 0.25. An
    // empty span counts as fully elapsed, which avoids dividing by zero.
    const double elapsed = total > 0 ? 1 - static_cast<double>(getRemainTime()) / total : 1;
    const double share = remaining ? 1 - elapsed : elapsed;
    if (!asPercent) return share;
    return 100 * (remaining ? std::clamp(share, 0., 1.) : share);
}

std::set<int> buffListToKey(std::span<const BuffVo> buffs) {
    std::set<int> states;
    for (const BuffVo& buff : buffs) states.insert(buff.getShowType());
    return states;
}

}  // namespace corvanth
