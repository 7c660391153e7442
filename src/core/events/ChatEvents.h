// Global events about chat and bookmarks, with what each carries.
#pragma once

#include "core/base/EventDispatcher.h"

namespace corvanth {

struct ChatNews;
struct CollectionVo;

namespace Event {

inline constexpr EventName<> COLLECTION_UPDATE{"COLLECTION_UPDATE"};
inline constexpr EventName<> COLLECTION_ADD{"COLLECTION_ADD"};
inline constexpr EventName<CollectionVo> COLLECTION_DELETE{"COLLECTION_DELETE"};
inline constexpr EventName<ChatNews> ChatNewMsg{"ChatNewMsg"};
inline constexpr EventName<> ChatFreshMainUI{"ChatFreshMainUI"};

}  // namespace Event
}  // namespace corvanth
