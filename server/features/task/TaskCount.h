// How far a player is with a task of any table that he has not claimed yet.
#pragma once

#include <algorithm>

#include "protocol/ProtocolType.h"
#include "server/features/feats/Feats.h"

namespace corvanth {

// The count stops at the target.
pt_task_data describeTask(const Feats& feats, Feats::Span span, const auto& row, int target) {
    using namespace TaskDefine::TASK_STATE;
    const auto count = std::min<std::int64_t>(feats.get(span, row.event, row.subject), target);
    return {row.key, count < target ? UnDo : FinishNoGet, count};
}

}  // namespace corvanth
