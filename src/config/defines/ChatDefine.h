// The channels and kinds of chat messages, and the kinds of bookmarks.
#pragma once

namespace corvanth {
namespace ChatDefine {

enum CHANNEL : int { Country = 1, Union, Anchor, Union_Sys };

enum TYPE : int {  // with their parameters
    NORMAL = 1,
    UNION_LINK,   // alliance id, name, flag
    POS_SHARE,    // name, x, y
    EMAIL_SHARE,  // mail id, 1 battle or 2 spy, mail template, and who took part
    SYS_MSG,
    UNION_TEAM,       // the target's tag, name and object type; the rally's id and time of creation
    UNION_TREASURE,   // treasure, quality
    UNION_INVITE,     // tag, name, power, members, most members, flag, alliance id
    UNION_SHARE_HERO  // hero
};

enum ListKind : int { NEW_MESSAGES = 1, HISTORY };
enum NoticeKind : int { EVENT_NOTICE = 1, SYSTEM_NOTICE };

inline constexpr int LONGEST_MESSAGE = 120;  // characters

}  // namespace ChatDefine

namespace CollectionDefine {

enum COLLECTION_TYPE : int { NONE, STAR, FRIEND, ARMY };
enum Operation : int { ADD = 1, CHANGE, REMOVE, REMOVE_SEVERAL, SHARE };
enum Result : int { DONE = 1, NAME_TOO_LONG, NAME_UNFIT, NAME_CHARACTERS = 6, HELD_ALREADY, FULL, UNKNOWN, NO_GUILD };

inline constexpr int LONGEST_NAME = 20;  // characters

}  // namespace CollectionDefine
}  // namespace corvanth
