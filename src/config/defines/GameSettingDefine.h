// The player's settings. The server keeps them for him.
#pragma once

namespace corvanth::SET {

enum Setting : int {
    AUDIO_MUSIC_SWITCH = 1,
    AUDIO_EFFECT_SWITCH,
    AUDIO_MUSIC_VOLUME,
    AUDIO_EFFECT_VOLUME,
    FIGHT_REPORT_TIPS1,  // the button to the report: after a fight in the field,
    FIGHT_REPORT_TIPS2,  // after spying,
    FIGHT_REPORT_TIPS3,  // and after a fight at a city
    FAST_SPEEDUP         // marches are sped up in the small panel
};
inline constexpr int OFF = 0, ON = 1, FULL_VOLUME = 100;

}  // namespace corvanth::SET
