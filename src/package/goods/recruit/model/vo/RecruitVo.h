// The free draws of one kind.
#pragma once

#include <cstdint>

#include "config/Lang.h"

namespace corvanth {

struct pt_recruit_info;

class RecruitVo {
public:
    void parseServerData(const pt_recruit_info& record);

    int getFreeNum() const { return _freeNum; }  // used in this period
    int getFreeMaxNum() const;
    std::int64_t getFreeEndTime() const { return _freeEndTime; }           // from then on the next one may be taken
    std::int64_t getFreeRemainTime() const;                                // below 0 once that has passed
    bool getHaveRemainTime() const { return _freeNum < getFreeMaxNum(); }  // some are left in this period
    bool getIsCanRecruit() const { return getHaveRemainTime() && getFreeRemainTime() <= 0; }
    Markup getRemainFreeTimeStr() const;

private:
    int _type = 0, _freeNum = 0;
    std::int64_t _freeEndTime = 0;
};

}  // namespace corvanth
