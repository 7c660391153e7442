// Global events about chat and bookmarks, with what each carries.
#pragma once

#include <vector>

#include "core/base/EventDispatcher.h"

namespace corvanth {

struct CollectionVo;

struct ChatNews {
    int channel = 0, type = 0;  // ChatDefine::ListKind
    std::vector<int> idlist;    // of the messages that were added, ascending
};

namespace Event {

inline constexpr EventName<> COLLECTION_UPDATE{"COLLECTION_UPDATE"};
inline constexpr EventName<> COLLECTION_ADD{"COLLECTION_ADD"};
inline constexpr EventName<CollectionVo> COLLECTION_DELETE{"COLLECTION_DELETE"};
inline constexpr EventName<ChatNews> ChatNewMsg{"ChatNewMsg"};
inline constexpr EventName<> ChatFreshMainUI{"ChatFreshMainUI"};

}  // namespace Event
}  // namespace corvanth
