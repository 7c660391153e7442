// The kinds of event button on the main screen.
#pragma once

namespace corvanth {

enum class MAINUI_ACTIVITY_TYPE { Activity = 1, Welfare, SuperGift, HideGift };

}  // namespace corvanth
