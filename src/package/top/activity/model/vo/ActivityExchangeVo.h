// An offer of the exchange event.
#pragma once

#include "config/defines/ActivityDefine.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

struct ActivityExchangeVo : pt_exchange_item {
    ActivityExchangeVo(const pt_exchange_item& record) : pt_exchange_item(record) {}

    bool hasTimesLimit() const { return total_times > 0; }
    int getResidueTime() const { return total_times - times; }
    bool isChangeed() const { return hasTimesLimit() && getResidueTime() <= 0; }  // used up
    bool isWarn() const { return is_warn == ActivityDefine::REMIND; }

    int getAffordableTimes() const;  // by the bag alone
    int getMostTimes() const;        // and within the limit
};

}  // namespace corvanth
