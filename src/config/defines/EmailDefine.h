// The vocabulary of the mailbox that client and server share: kinds, templates, places.
#pragma once

#include <array>

#include "config/defines/AttributeDefine.h"
#include "config/defines/BuildDefine.h"
#include "config/defines/RankDefine.h"

namespace corvanth {

// The rows of mail_config that code names.
namespace MAIL {
enum Template : int {
    OWN_TEXTS = 0,
    WELCOME = 1,
    GIFT = 2,
    SPIED_CITY = 3,
    SPIED_PLACE = 4,
    SPY_FOILED = 5,
    CITY_WAS_SPIED = 6,
    TROOPS_WERE_SPIED = 7,
    SPIED_FORT = 8,
    CITY_ATTACK_WON = 9,
    CITY_DEFENCE_LOST = 10,
    CITY_ATTACK_LOST = 11,
    CITY_DEFENCE_WON = 12,
    HOSPITAL_FULL = 13,
    GUILD_INVITATION = 14,
    GUILD_POST_CHANGED = 15,  // {0}: the new title
    WOUNDED_ADMITTED = 16,
    GUILD_MEMBER_LEFT = 17,
    GUILD_EXPELLED = 18,
    GUILD_NEW_LEADER = 19,  // {0}: his name
    GUILD_DISSOLVED = 20,   // {0}: its name
    GUILD_RANKS = 21,
    GUILD_DONATION = 22,  // its own text, whose {0} takes all parameters
    EVENT_AWARD = 25,     // {0}: the event, {1}: the heading
    BOSS_HIT = 30,
    BOSS_LAST_HIT = 31,
    BOSS_FELL = 32,
    BOSS_BOUNTY = 33,
    BOUNTY_RETURNED = 37,        // {0}: who was wanted
    WANTED_BOUNTY = 38,          // the wanted player's tag and name
    EVENT_STAGE_RANK = 39,       // {0}: the stage, {1}: the rank
    EVENT_FINAL_RANK = 40,       // {0}: the rank
    GUILD_BUILD_ATTACKED = 42,   // building, tag, name, x, y
    GUILD_BUILD_DESTROYED = 43,  // the same; its subtitle takes tag, name, building
    GUILD_CALL = 44,             // tag, name, x, y; its subtitle takes the name
    GUILD_OWN_TEXTS = 50,
    ATTACK_WON = 52,
    DEFENCE_LOST = 53,
    ATTACK_LOST = 54,
    DEFENCE_WON = 55,
    ATTACK_REPELLED = 56,  // by a shield: there was no fight
    REBEL_HIT = 61,
    REBEL_LAST_HIT = 62,
    REBEL_FELL = 63,
    REBEL_BOUNTY = 64,
    ELITE_HIT = 66,
    ELITE_LAST_HIT = 67,
    ELITE_FELL = 68,
    ELITE_BOUNTY = 69,
    WALL_FELL = 70
};
}

namespace EmailDefine {

using BuildDefine::isOneOf;

enum TYPE : int {
    MSG_SELF = 1,
    MSG_UNION,
    MSG_ACTIVITY,
    MSG_SYS,
    REPORT_BATTLE,
    REPORT_RES,
    REPORT_WILD,
    REPORT_ACTIVITY
};
inline constexpr int KIND_COUNT = REPORT_ACTIVITY;
constexpr bool isKind(int kind) { return kind >= MSG_SELF && kind <= KIND_COUNT; }

enum ReportType : int { FIGHT_REPORT = 1, SPY_REPORT, HOSPITAL_REPORT };
enum UnionMailType : int { UNION_NOTICE = 1, UNION_INVITATION, UNION_EXIT, UNION_RANK };
enum SpyOutcome : int { SPY_SUCCEEDED = 1, SPY_FAILED, CITY_SPIED_ON, TROOPS_SPIED_ON };  // a template's extra_param
enum FightSite : int { AT_CITY = 1, AT_RESOURCE, ELSEWHERE };
enum MonsterResult : int { MONSTER_BEATEN = 1, MONSTER_PREVAILED };
enum LockState : int { LOCK = 1, UNLOCK };
enum ReadSource : int { OWN_MAIL = 1, SHARED_REPORT };
enum TOUCH_EVENT_TYPE : int { GOTO_MAP = 1 };

// The extra values of a boss mail. Shares count in hundredths of a percent.
enum BossExtra : int { BOSS_ID = 1, BOSS_X, BOSS_Y, BOSS_IS_DOWN, BOSS_HEALTH, BOSS_HITTER, BOSS_DAMAGE, BOSS_LOSSES };

// What the alliance's daily mail ranks.
using RankField = RankDefine::GUILD_RANK_REQ_TYPE;
using enum RankDefine::GUILD_RANK_REQ_TYPE;
constexpr int ranksShown(int field) { return field == TODAY_ONLINE || field == SCIENCE_DONATE_DAY ? 3 : 1; }

enum MAP_TYPE : int {
    RES_WOOD = 1,
    RES_FOOD,
    RES_STONE,
    RES_IRON,
    RES_COIN,
    STRONG_HOLD,
    GUILD_WOOD,
    GUILD_FOOD,
    GUILD_STONE,
    GUILD_IRON,
    GUILD_FORTRESS,
    CITY,
    ANY_RESOURCE
};
constexpr bool isResourceTile(int place) { return place >= RES_WOOD && place <= RES_COIN; }
constexpr bool isGuildResource(int place) { return place >= GUILD_WOOD && place <= GUILD_IRON; }
// Texts, by MAP_TYPE.
inline constexpr std::array<int, ANY_RESOURCE + 1> MAP_NAME{0,     4024,  4023,  4025,  4026,  10068, 16030,
                                                            25276, 25275, 25277, 25278, 10185, 16028, 16029};

constexpr bool isWinTemplate(int tid) {
    return isOneOf(tid, {MAIL::SPIED_CITY, MAIL::SPIED_PLACE, MAIL::SPIED_FORT, MAIL::CITY_ATTACK_WON,
                         MAIL::CITY_DEFENCE_WON, MAIL::ATTACK_WON, MAIL::DEFENCE_WON});
}
constexpr bool isLossTemplate(int tid) {
    return isOneOf(tid, {MAIL::SPY_FOILED, MAIL::CITY_DEFENCE_LOST, MAIL::CITY_ATTACK_LOST, MAIL::DEFENCE_LOST,
                         MAIL::ATTACK_LOST, MAIL::ATTACK_REPELLED});
}
constexpr bool isBannerActivityTemplate(int tid) {
    return isOneOf(tid, {MAIL::BOSS_HIT, MAIL::BOSS_LAST_HIT, MAIL::BOSS_FELL, MAIL::REBEL_HIT, MAIL::REBEL_LAST_HIT,
                         MAIL::REBEL_FELL, MAIL::ELITE_HIT, MAIL::ELITE_LAST_HIT, MAIL::ELITE_FELL});
}
constexpr bool isBossTemplate(int tid) {
    return isBannerActivityTemplate(tid) || isOneOf(tid, {MAIL::BOSS_BOUNTY, MAIL::REBEL_BOUNTY, MAIL::ELITE_BOUNTY});
}
constexpr bool isOwnAttackTemplate(int tid) {
    return isOneOf(tid, {MAIL::CITY_ATTACK_WON, MAIL::CITY_ATTACK_LOST, MAIL::ATTACK_WON, MAIL::ATTACK_LOST,
                         MAIL::ATTACK_REPELLED});
}
constexpr bool isDefenceTemplate(int tid) {
    return isOneOf(tid, {MAIL::CITY_DEFENCE_LOST, MAIL::CITY_DEFENCE_WON, MAIL::DEFENCE_LOST, MAIL::DEFENCE_WON});
}
constexpr bool hasOwnTexts(int tid) { return tid == MAIL::OWN_TEXTS || tid == MAIL::GUILD_OWN_TEXTS; }

// The watchtower levels from which a spy report tells a figure roughly, and exactly.
struct Sight {
    int rough, exact;
};
namespace SPY_LEVEL {
inline constexpr Sight WALL{6, 20}, TROOPS{4, 18}, ALLIES{8, 23}, TRAPS{6, 20};
inline constexpr int RESOURCES = 2, LORD = 10, TRAP_KINDS = 12, ALLY_NAMES = 14, ALLY_TROOPS = 16, TOWERS = 24,
                     SCIENCES = 28;
}  // namespace SPY_LEVEL

// Attack, defence and health of each kind of soldier.
inline constexpr std::array<int, 24> SPY_REPROT_TECH_PRIORITY{
    KING_SHIELD_ATTACK,    KING_SHIELD_DEFENCE,    KING_SHIELD_HP,
    KING_GUN_ATTACK,       KING_GUN_DEFENCE,       KING_GUN_HP,
    KING_SOWER_ATTACK,     KING_SOWER_DEFENCE,     KING_SOWER_HP,
    KING_BOW_SOWER_ATTACK, KING_BOW_SOWER_DEFENCE, KING_BOW_SOWER_HP,
    KING_BOW_ATTACK,       KING_BOW_DEFENCE,       KING_BOW_HP,
    KING_CROSSBOW_ATTACK,  KING_CROSSBOW_DEFENCE,  KING_CROSSBOW_HP,
    KING_SIEGE_CAR_ATTACK, KING_SIEGE_CAR_DEFENCE, KING_SIEGE_CAR_HP,
    KING_STONE_CAR_ATTACK, KING_STONE_CAR_DEFENCE, KING_STONE_CAR_HP};

inline constexpr int LONGEST_PRIVATE_MESSAGE = 200;  // characters

}  // namespace EmailDefine
}  // namespace corvanth
