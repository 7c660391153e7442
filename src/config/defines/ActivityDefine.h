// The numbers of events and welfare, as the game and its server both know them.
#pragma once

namespace corvanth::ActivityDefine {

enum ACTIVITY_TYPE : int { EVENT = 1, WELFARE };  // the window that has its tab
enum ACTIVITY_STATE : int { Notice, Start, End };

// Events that the game names by id.
inline constexpr int ACTIVITY_OPEN_SERVER_PAY = 11, ACTIVITY_HERO_RISE = 12, ACTIVITY_KING_GIFT = 13,
                     ACTIVITY_AFTER_FIRST_PAY = 14;

enum PAGE_TYPE : int {
    Page_Template1 = 1,  // rebellion
    Page_Template3 = 3,  // list of targets
    Page_Template4,      // week and month cards
    Page_Template5,      // growth fund
    Page_Template6,      // strongest monarch
    Page_Template7,      // first recharge
    Page_ManyDayMission,
    ActivityHeroRiseTemp,
    ActivityExchangePresent,
    Page_Template11,  // gift code
    Page_Joe,
    Page_LittleJoe
};

enum StrongestKingTargetType : int { Train = 1, Develop, Monster, Res, Army };
inline constexpr int CONTEST_STAGES = 5;

// Of targets, boxes and gifts.
enum CLAIM_STATE : int { OPEN, CLAIMABLE, CLAIMED };
inline constexpr int HIDDEN_TARGET = -10000;  // in place of its amount

enum PASS_TRACK : int { FREE_TRACK = 1, PREMIUM_TRACK };
enum PASS_PURCHASE : int { BUY_LEVELS = 1, BUY_POINTS };
inline constexpr int POINTS_A_STEP = 10, MOST_LEVELS_BOUGHT = 100, LEVELS_AN_EXTRA_AWARD = 3;

inline constexpr int FEN_A_YUAN = 100;  // the prices of cards and of the pass travel in yuan

enum EXCHANGE_WARN : int { REMIND = 1, DO_NOT_REMIND };
enum CODE_STATE : int { CODE_REDEEMED, CODE_WRONG, CODE_USED, CODE_EXPIRED, CODE_TOO_MANY_TRIES, CODE_USED_UP };

}  // namespace corvanth::ActivityDefine
