// The channels and kinds of chat messages, and the kinds of bookmarks.
#pragma once

namespace corvanth {
namespace ChatDefine {

enum CHANNEL : int { Country = 1, Union, Anchor, Union_Sys };

enum TYPE : int {
    NORMAL = 1,
    UNION_LINK,
    POS_SHARE,  // name, x, y
    EMAIL_SHARE,
    SYS_MSG,
    UNION_TEAM,
    UNION_TREASURE,  // treasure, quality
    UNION_INVITE,
    UNION_SHARE_HERO  // hero
};

// The places of a message's parameters, which count from 1.
namespace GuildLink {
enum Param : int { GUILD = 1, NAME, FLAG };
}
namespace Invitation {
enum Param : int { TAG = 1, NAME, POWER, MEMBERS, MOST_MEMBERS, FLAG, GUILD };
}
namespace Rally {
enum Param : int { TARGET_TAG = 1, TARGET_NAME, TARGET_TYPE, MARCH, CREATED };
}
namespace SharedReport {
enum Param : int { MAIL_ID = 1, KIND, TEMPLATE };
enum SpyParam : int { SPY = 4, SPIED, SPIED_PLACE };
enum BattleParam : int {
    ATTACKER_ID = 4,
    ATTACKER_TAG,
    ATTACKER,
    DEFENDER_ID,
    DEFENDER_TAG,
    DEFENDER,
    PLACE,
    ATTACKER_TEAM,
    DEFENDER_TEAM
};
}  // namespace SharedReport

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
