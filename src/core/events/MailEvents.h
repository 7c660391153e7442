// Global events about mail, with what each carries.
#pragma once

#include "core/base/EventDispatcher.h"

namespace corvanth {

struct MailChange;

namespace Event {

inline constexpr EventName<MailChange> UpdateMail{"UpdateMail"};
inline constexpr EventName<> UpdateMailAdd{"UpdateMailAdd"};
inline constexpr EventName<> UpdateMailDel{"UpdateMailDel"};
inline constexpr EventName<MailChange> UpdateNewMailFight{"UpdateNewMailFight"};

}  // namespace Event
}  // namespace corvanth
