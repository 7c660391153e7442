// The kinds of event button on the main screen, and the room that its parts take.
#pragma once

namespace corvanth {

enum class MAINUI_ACTIVITY_TYPE { Activity = 1, Welfare, SuperGift, HideGift };

inline constexpr float BUILDERS_HEIGHT = 192;  // below the monarch, and scaled as he is

}  // namespace corvanth
