// Why the map says no.
#pragma once

namespace corvanth::REALM_TEXT {

enum Text : int {
    TARGET_GONE = 508001,
    NO_ROOM,
    SHIELDED,
    FRIENDS_THERE,
    NO_SOLDIERS,
    TOO_MANY_SOLDIERS,  // {0}: the most
    BEAT_LOWER_FIRST,   // {0}: the level
    ALREADY_SENT,
    ALLIES_ONLY,
    NO_WAR_HALL,
    TOO_SMALL_FOR_RALLY,  // {0}: the level
    RALLY_OVER,
    RALLY_FULL,
    MARCH_MOVED_ON,
    WATCHTOWER_TOO_LOW,  // {0}: the level
    NOBODY_TO_SCOUT,
    NO_DUEL,
    OTHERS_WERE_FIRST,
    SENT_BACK
};

}  // namespace corvanth::REALM_TEXT
