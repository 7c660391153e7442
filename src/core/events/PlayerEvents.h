// Global events about the player's own record, with what each carries.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/base/EventDispatcher.h"

namespace corvanth {

// Enough for the names below; a sender or listener that reads the fields needs the full types.
struct Id64;
struct PlayerDataChange;

// Carries both values, so a listener can show the difference without remembering the old one: from
// 1200 to 1500 is a gain of 300, and a negative result is a loss.
struct FightChange {
    std::int64_t oldValue = 0, newValue = 0;
};

// Shared by UPDATE_COIN and UPDATE_GOLD. Nothing inside says which of the two changed, so a
// handler used for both must know which event called it.
struct CoinChange {
    std::int64_t preVal = 0, curVal = 0;
};

// Holds only the earlier level; the new one has to be read from the player's record. Test for a
// value before use, because an empty preVal is not level 0: it means there is nothing to compare
// with, so no rise can be concluded.
struct LevelChange {
    std::optional<int> preVal;
};  // none: not known before

struct EnergyChange {
    int preVal = 0, curVal = 0;
};

// Serves wood, food, stone and iron alike and does not name the resource; that follows from the
// event. The amounts are 64 bits wide, unlike those of EnergyChange, so keep differences in 64
// bits too.
struct ResourceChange {
    std::int64_t lastValue = 0, curValue = 0;
};

// The name comes back with the result, so a listener can tell whether the answer still fits the
// text now entered. KING_RENAME_ERR carries a result alone.
struct NameCheck {
    std::string name;
    int res = 0;
};

namespace Event {

inline constexpr EventName<FightChange> UPDATE_FIGHT{"UPDATE_FIGHT"};
inline constexpr EventName<CoinChange> UPDATE_COIN{"UPDATE_COIN"};
inline constexpr EventName<CoinChange> UPDATE_GOLD{"UPDATE_GOLD"};
inline constexpr EventName<> UPDATE_MAXEXP{"UPDATE_MAXEXP"};
inline constexpr EventName<LevelChange> UPDATE_VIPLEV{"UPDATE_VIPLEV"};
inline constexpr EventName<> UPDATE_EXP{"UPDATE_EXP"};
inline constexpr EventName<LevelChange> UPDATE_LEVEL{"UPDATE_LEVEL"};
inline constexpr EventName<> UPDATE_KINGHEAD{"UPDATE_KINGHEAD"};
inline constexpr EventName<> UPDATE_KINGAVATAR{"UPDATE_KINGAVATAR"};
inline constexpr EventName<> UPDATE_KINGNAME{"UPDATE_KINGNAME"};
inline constexpr EventName<> UPDATE_MAINCITY_LEVEL{"UPDATE_MAINCITY_LEVEL"};
inline constexpr EventName<EnergyChange> UPDATE_ENERGY{"UPDATE_ENERGY"};
inline constexpr EventName<ResourceChange> UPDATE_WOOD{"UPDATE_WOOD"};
inline constexpr EventName<ResourceChange> UPDATE_FOOD{"UPDATE_FOOD"};
inline constexpr EventName<ResourceChange> UPDATE_STONE{"UPDATE_STONE"};
inline constexpr EventName<ResourceChange> UPDATE_IRON{"UPDATE_IRON"};
inline constexpr EventName<> UPDATE_KING_COUNTRY{"UPDATE_KING_COUNTRY"};
inline constexpr EventName<> UPDATE_KING_ACHIEVE{"UPDATE_KING_ACHIEVE"};
inline constexpr EventName<> UPDATE_KING_KILL{"UPDATE_KING_KILL"};
inline constexpr EventName<> UPDATE_KING_SAFE_WOOD{"UPDATE_KING_SAFE_WOOD"};
inline constexpr EventName<> UPDATE_KING_SAFE_FOOD{"UPDATE_KING_SAFE_FOOD"};
inline constexpr EventName<> UPDATE_KING_SAFE_STONE{"UPDATE_KING_SAFE_STONE"};
inline constexpr EventName<> UPDATE_KING_SAFE_IRON{"UPDATE_KING_SAFE_IRON"};
inline constexpr EventName<> UPDATE_FIGHT_ARMY_NUM{"UPDATE_FIGHT_ARMY_NUM"};
inline constexpr EventName<> UpdateAttrList{"UpdateAttrList"};
inline constexpr EventName<> MONSTER_MARCH_SPEED{"MONSTER_MARCH_SPEED"};
inline constexpr EventName<> MARCH_SPEED{"MARCH_SPEED"};
inline constexpr EventName<> MARCH_QUEUE{"MARCH_QUEUE"};
inline constexpr EventName<PlayerDataChange> PlayerDataUpdateCached{"PlayerDataUpdateCached"};
inline constexpr EventName<> BUY_ENERGY_PRICE_CHANGE{"BUY_ENERGY_PRICE_CHANGE"};
inline constexpr EventName<int> KING_RENAME_ERR{"KING_RENAME_ERR"};  // result
inline constexpr EventName<NameCheck> KING_CHECKNAME{"KING_CHECKNAME"};
inline constexpr EventName<> KING_UPDATE_FLAG_NAME{"KING_UPDATE_FLAG_NAME"};
inline constexpr EventName<> OTHER_KING_DATA{"OTHER_KING_DATA"};
inline constexpr EventName<> BLACKLIST_CHANGE{"BLACKLIST_CHANGE"};
inline constexpr EventName<Id64> OPEN_OTHER_INFO{"OPEN_OTHER_INFO"};  // player
inline constexpr EventName<> UPDATE_KING_FIRST_PAY{"UPDATE_KING_FIRST_PAY"};
inline constexpr EventName<> UPDATE_CITY_DRESS_INFO{"UPDATE_CITY_DRESS_INFO"};
// The int is a kind of money and not an amount.
inline constexpr EventName<int> StartMoneyIconAction{"StartMoneyIconAction"};  // money type

}  // namespace Event
}  // namespace corvanth
