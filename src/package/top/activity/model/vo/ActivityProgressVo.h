// One target of an event: of a list, the fund, the pass or the mission.
#pragma once

#include <algorithm>
#include <vector>

#include "config/defines/ActivityDefine.h"
#include "protocol/ProtocolType.h"

namespace corvanth {

struct ActivityProgressVo : pt_yunying_progress_common {
    ActivityProgressVo(const pt_yunying_progress_common& record, int point = 0)
        : pt_yunying_progress_common(record), point(point) {}

    bool isAccept() const { return state == ActivityDefine::CLAIMABLE; }
    bool isRewarded() const { return state == ActivityDefine::CLAIMED; }
    bool isHidden() const { return max_progress == ActivityDefine::HIDDEN_TARGET; }
    int getLinkID() const { return jump.empty() ? 0 : int{jump.front().type}; }
    int getLinkParam() const { return jump.empty() ? 0 : int{jump.front().value}; }
    int getSortIndex() const { return isAccept() ? 0 : state == ActivityDefine::OPEN ? 1 : 2; }

    int point;  // that it gives in the pass
};

using ProgressList = std::vector<ActivityProgressVo>;

// What can be claimed first, what is claimed last.
inline ProgressList sortedForShow(ProgressList list) {
    std::ranges::sort(list, {},
                      [](const ActivityProgressVo& entry) { return std::pair(entry.getSortIndex(), int{entry.id}); });
    return list;
}

inline int countAccept(const ProgressList& list) {
    return static_cast<int>(std::ranges::count_if(list, &ActivityProgressVo::isAccept));
}

// A record that the list does not hold is dropped.
template <class Vo>
void replaceById(std::vector<Vo>& list, const Vo& changed) {
    std::ranges::replace_if(
        list, [&](const Vo& held) { return held.id == changed.id; }, changed);
}

}  // namespace corvanth
