// Global events about mail, with what each carries.
#pragma once

#include <algorithm>
#include <vector>

#include "core/base/EventDispatcher.h"

namespace corvanth {

struct MailChange {
    int type = 0;             // EmailDefine::TYPE
    std::vector<int> idList;  // none after a deletion

    bool concerns(int kind, int id) const { return type == kind && std::ranges::count(idList, id) > 0; }
};

namespace Event {

inline constexpr EventName<MailChange> UpdateMail{"UpdateMail"};
inline constexpr EventName<> UpdateMailCounts{"UpdateMailCounts"};  // of all kinds
inline constexpr EventName<MailChange> UpdateNewMailFight{"UpdateNewMailFight"};

}  // namespace Event
}  // namespace corvanth
