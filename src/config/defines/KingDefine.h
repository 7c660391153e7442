// The numbers by which the game and its server speak of the monarch's equipment and talents.
#pragma once

namespace corvanth {

namespace KingEquipDefine {

enum TYPE : int { WEAPON = 1, ARMOR, SEAL, TIGERSYMBOL, BRONZEDING, BELL };
inline constexpr int TYPES[] = {WEAPON, ARMOR, SEAL, TIGERSYMBOL, BRONZEDING, BELL};
enum Operation : int { WEAR = 1, TAKE_OFF, DECOMPOSE, UPGRADE, BREAK, LOCK };
enum ValueType : int { PERCENT = 0, PLAIN = 1 };  // the first in hundredths

inline constexpr int LOWEST_COLOR = 2, HIGHEST_COLOR = 5;
inline constexpr int SUIT_SIZES[] = {2, 4, 6};
inline constexpr int UPGRADE_ITEM_ID = 143601;
inline constexpr int EXP_BOOKS[] = {140402, 140403, 140404};  // that monsters drop, from the weak to the strong
inline constexpr int INHERIT_COST = 4;
constexpr int inheritItemOf(int color) { return 143801 + color - LOWEST_COLOR; }

enum Text : int {
    TEXT_LOCKED = 59539,
    TEXT_WORN_ALREADY = 59540,
    TEXT_TAKE_OFF_FIRST = 59542,
    TEXT_SLOT_CLOSED = 59543,
    TEXT_TOP_TIER = 59031
};

}  // namespace KingEquipDefine

namespace KingSkillDefine {

enum PageState : int { IN_USE = 1, NOT_BOUGHT, LOCKED, BOUGHT };
enum Operation : int { LEVEL_UP = 1, ACTIVATE, RESET };
enum Levels : int { ONE_LEVEL = 1, ALL_LEVELS };
enum Skill : int { HARVEST = 60001, RECALL = 60003, DUEL = 60006, REST = 60008 };

inline constexpr int DUEL_TALENT = 1032;
inline constexpr int VIP_FEER_LVL = 7;  // from here on pages cost nothing

}  // namespace KingSkillDefine

}  // namespace corvanth
