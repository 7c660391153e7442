// A week or month card.
#pragma once

#include "protocol/ProtocolType.h"

namespace corvanth {

// Turns the states of a card into its place in the list.
struct ActivityWeekVo : pt_week_month_info {
    ActivityWeekVo(const pt_week_month_info& record) : pt_week_month_info(record) {}

    bool isBought() const { return buy_state != 0; }
    bool isClaimable() const { return isBought() && get_state == 1; }
    int getOrder() const {
        // Cards not yet bought keep the server's order, which has to lie between these two for
        // them to stand in the middle.
        constexpr int FIRST = -10, LAST = 20;
        return isClaimable() ? FIRST : isBought() ? LAST : int{order};
    }
};

}  // namespace corvanth
