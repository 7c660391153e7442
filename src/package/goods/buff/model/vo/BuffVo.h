// A timed effect on a city, the player's or one on the map.
#pragma once

#include <cstdint>
#include <optional>
#include <set>
#include <span>
#include <string>

#include "config/defines/BuffDefine.h"
#include "config/rows/ItemRows.h"

namespace corvanth {

struct pt_buff_data;

class BuffVo {
public:
    // Nothing for a buff that the table lacks; that is logged.
    static std::optional<BuffVo> parseServerData(const pt_buff_data& data);
    static std::optional<BuffVo> parseWorldServerData(int id, std::int64_t endTime);

    const BuffRow& getCfg() const { return *_row; }
    int getId() const { return _row->key; }
    int getFid() const { return _fid; }
    int getCount() const { return _count; }
    std::int64_t getStartTime() const { return _start_time; }
    std::int64_t getEndTime() const { return _end_time; }
    int getShowType() const { return _row->show_type; }  // PLAYER_STATE
    bool getIsOverlying() const { return _row->max_overlying > 0; }
    double getParamValue() const { return _row->param; }
    bool isSlowDown() const { return _fid == BuffDefine::SlowDownBuffType; }

    bool getIsEnd() const;
    std::int64_t getRemainTime() const;  // below 0 once it has ended
    std::string getRemainTimeStr() const;
    double getRemainTimePercent(bool asPercent, bool remaining) const;

private:
    BuffVo() = default;

    const BuffRow* _row = nullptr;
    int _fid = 0, _count = 0;
    std::int64_t _start_time = 0, _end_time = 0;
};

std::set<int> buffListToKey(std::span<const BuffVo> buffs);  // the states that they show on the map

}  // namespace corvanth
