// Classes, offices and rights of an alliance's members, and the rules that client and server both apply.
#pragma once

#include <algorithm>
#include <cstddef>

#include "config/defines/WorldDefine.h"

namespace corvanth::GuildDefine {

// A lower number is a higher class. The second is that of the four officials.
enum MEMBER_CLASS : int {
    MEMBER_CLASS_MASERT = 1,
    MEMBER_CLASS_2,
    MEMBER_CLASS_3,
    MEMBER_CLASS_4,
    MEMBER_CLASS_5,
    MEMBER_CLASS_6,
    MEMBER_CLASS_NEW  // applicants: listed with the members, but none of them
};

enum MEMBER_POSITION : int { MASERT = 1, OFFICIAL_1, OFFICIAL_2, OFFICIAL_3, OFFICIAL_4, FARMER };
constexpr bool isOffice(int position) { return position >= OFFICIAL_1 && position <= OFFICIAL_4; }

enum Access : int {
    ACCESS_CHANGE_GUILD_CLASS_NAME = 1,
    ACCESS_CHANGE_GUILD_FLAG = 2,
    ACCESS_CHANGE_GUILD_IGNORE = 3,  // the short title
    ACCESS_CHANGE_GUILD_NAME = 4,
    ACCESS_GUILD_DISBAND = 5,
    ACCESS_GUILD_MAKE_OVER = 6,
    ACCESS_GUILD_SHOT_OFF = 7,
    ACCESS_CHANGE_GUILD_DECLARATION = 8,
    ACCESS_CHANGE_GUILD_OPEN_RECRUIT = 9,
    ACCESS_GUILD_INVITATION = 10,
    ACCESS_GUILD_NOTICE = 11,
    ACCESS_CHANGE_GUILD_INTERFLOW_LANG = 12,
    ACCESS_GUILD_SHOP_SUPPLY = 13,
    ACCESS_GUILD_STUDY_SCIENCE = 14,
    ACCESS_GUILD_OPEN_ACTIVITY = 15,
    ACCESS_GUILD_HEID_MESSAGE = 16,
    ACCESS_CHANGE_GUILD_CLASS = 17,
    ACCESS_GUILD_CANCEL_APPOINT = 18,
    ACCESS_GUILD_QUIT = 19,
    ACCESS_GUILD_CHEKC_DETAIL = 20,
    ACCESS_GUILD_HELP = 21,
    ACCESS_SOLDIERS_HELP = 22,
    ACCESS_RESOURCE_HELP = 23,
    ACCESS_GUILD_CHEKC_MEMBER = 24,
    ACCESS_SEND_ALL_MESSAGE = 25,
    ACCESS_CHECK_MINMAP_MEMBER = 26,
    ACCESS_CHECK_MEMBER_LINE = 27,
    ACCESS_GUILD_OK_ADD = 28,
    ACCESS_GUILD_REFUSE_ADD = 29,
    ACCESS_INVITATION_MOVEHOUSE = 31,
    ACCESS_REPLACE_MASTER = 32,
    ACCESS_GUILD_SNED_COMMAND = 33,
    ACCESS_GUILD_LABEL_SETTING = 34,
    ACCESS_CHANGE_GUILD_FORTRESS = 35,
    ACCESS_GUILD_PLACE_FORTRESS = 36,
    ACCESS_GUILD_RECOVER_FORTRESS = 37,
    ACCESS_GUILD_PLACE_ORE = 38,
    ACCESS_GUILD_RECOVER_ORE = 39,
    ACCESS_GUILD_PLACE_CANNON = 40,
    ACCESS_GUILD_RECOVER_CANNON = 41,
    ACCESS_GUILD_PLACE_TOWER = 42,
    ACCESS_GUILD_RECOVER_TOWER = 43,
    ACCESS_GUILD_PLACE_STOREHOUSE = 44,
    ACCESS_GUILD_RECOVER_STOREHOUSE = 45,
    ACCESS_GUILD_BUILD_TROOP_RECALL = 46
};

// What the menus offer, in their order.
inline constexpr int GUILD_APPLY_OPERATION_LIST[] = {ACCESS_GUILD_OK_ADD, ACCESS_GUILD_REFUSE_ADD};
inline constexpr int GUILD_FUNCTION_OPERATION_LIST[] = {ACCESS_GUILD_SNED_COMMAND, ACCESS_SOLDIERS_HELP};
inline constexpr int GUILD_CLASS_OPERATION_LIST[] = {ACCESS_REPLACE_MASTER, ACCESS_GUILD_MAKE_OVER,
                                                     ACCESS_GUILD_SHOT_OFF, ACCESS_GUILD_CANCEL_APPOINT,
                                                     ACCESS_CHANGE_GUILD_CLASS};
inline constexpr int GUILD_SETTING_LIST[] = {ACCESS_CHANGE_GUILD_DECLARATION, ACCESS_CHANGE_GUILD_OPEN_RECRUIT,
                                             ACCESS_CHANGE_GUILD_NAME,        ACCESS_CHANGE_GUILD_IGNORE,
                                             ACCESS_CHANGE_GUILD_CLASS_NAME,  ACCESS_CHANGE_GUILD_FORTRESS};

// Whether somebody who holds a right may use it on a member of that class.
constexpr bool reaches(int access, int ownClass, int targetClass) {
    switch (access) {
        case ACCESS_REPLACE_MASTER:
            return ownClass != MEMBER_CLASS_MASERT && targetClass == MEMBER_CLASS_MASERT;
        case ACCESS_GUILD_MAKE_OVER:
            return ownClass == MEMBER_CLASS_MASERT;
        case ACCESS_GUILD_SHOT_OFF:
            return targetClass > ownClass;
        case ACCESS_CHANGE_GUILD_CLASS:
            return targetClass > ownClass && targetClass != MEMBER_CLASS_2;
        case ACCESS_GUILD_CANCEL_APPOINT:
            return targetClass == MEMBER_CLASS_2;
        default:
            return true;
    }
}
// The higher classes need not wait as long to replace an absent master.
constexpr bool isHighClass(int memberClass) { return memberClass <= MEMBER_CLASS_4; }

constexpr int getPositionText(int position) {
    constexpr int TEXTS[] = {25094, 25047, 25048, 25049, 25050, 25050};
    return TEXTS[std::clamp<int>(position, MASERT, FARMER) - 1];
}

// Buildings on the world map

namespace GUILD_MANOR_BUILD_TYPE {
enum Type { FORTRESS = 1, SUPER_ORE, DEFENCE, STOREHOUSE };
}
namespace GUILD_MANOR_BUILD_SUB_TYPE = SceneDefine::GUILD_BUILD_SUB_TYPE;

constexpr bool isSuperOre(int subtype) {
    return subtype >= GUILD_MANOR_BUILD_SUB_TYPE::FOOD && subtype <= GUILD_MANOR_BUILD_SUB_TYPE::IRON;
}
constexpr int getGuildBuildPlaceAccessBySubType(int subtype) {
    switch (subtype) {
        case GUILD_MANOR_BUILD_SUB_TYPE::FORTRESS:
            return ACCESS_GUILD_PLACE_FORTRESS;
        case GUILD_MANOR_BUILD_SUB_TYPE::CANNON:
            return ACCESS_GUILD_PLACE_CANNON;
        case GUILD_MANOR_BUILD_SUB_TYPE::TOWER:
            return ACCESS_GUILD_PLACE_TOWER;
        case GUILD_MANOR_BUILD_SUB_TYPE::STOREHOUSE:
            return ACCESS_GUILD_PLACE_STOREHOUSE;
        default:
            return ACCESS_GUILD_PLACE_ORE;
    }
}
constexpr int getGuildBuildRecoverAccessBySubType(int subtype) {
    return getGuildBuildPlaceAccessBySubType(subtype) + 1;
}

// Codes of the messages

namespace APPLY_STATE {
enum State { JOIN_AT_ONCE = 1, BY_APPLICATION, APPLIED };
}
namespace APPLY_RESULT {
enum Result { APPLIED = 1, JOINED, FAILED };
}
namespace DISPOSE_TYPE {  // of an application or an invitation
enum Type { ACCEPT = 1, REFUSE };
}
inline constexpr int MEMBER_IS_IN_RALLY = 3;  // why he cannot be expelled
namespace MAP_MARK {
enum Type { CITY = 1, FORTRESS };
}
namespace MSG_CHANNEL {
enum Channel { LEAVE = 1, ALL };
}
namespace GUILD_SCIENCE_DONATE_TYPE {
enum Type { Coin = 1, Res };
}
namespace NEWS_TYPE {
enum Type {
    JOINED = 1,  // who
    EXPELLED,    // who, by whom
    APPOINTED,   // who, the office
    LEFT,        // who
    RALLY,       // who, x, y, the target's tag, its name
    RESEARCH,    // who, the science's id
    BATTLE,      // who, x, y, the target's tag, its name, the kind of place
    NEW_MASTER,  // the old one, the new one
    FOUNDED
};
}

// Limits; lengths count characters

inline constexpr int GUILD_NAME_MIN_STR_LEN = 3, LONGEST_NAME = 8, LONGEST_TITLE = 4;
inline constexpr int LONGEST_DECLARATION = 80, LONGEST_ADVICE = 120, LONGEST_MESSAGE = 200;
inline constexpr std::size_t MOST_LABELS = 3;
inline constexpr int REASONS = 6, FIRST_QUIT_REASON = 25105, FIRST_EXPEL_REASON = 25149;  // texts

inline constexpr int MOST_DONATIONS = 20, DONATION_REFILL_PRICE = 50;
constexpr int getCoinDonationPrice(int madeToday) { return std::min(20, 2 + 2 * madeToday); }

}  // namespace corvanth::GuildDefine

namespace corvanth::HELP_TYPE {
inline constexpr int WarHelp = 5;  // the only kind that is no building's
}
