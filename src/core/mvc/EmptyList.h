// What a list shows while it has no rows: its words, and a picture above them where there is room.
#pragma once

#include <string_view>

namespace corvanth {

inline constexpr std::string_view EMPTY_PARAM = "empty";
inline constexpr float ROOM_FOR_EMPTY_PICTURE = 380;

}  // namespace corvanth
