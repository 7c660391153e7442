// Tasks by number: their kinds, their states, and what they count. The game and its server both read them.
#pragma once

namespace corvanth::TaskDefine {

namespace TASK_STATE {
enum State : int { UnDo = 1, FinishNoGet, Submited, Locked /* a chapter that waits for a city level */ };
}

namespace TASK_TYPE {
enum Type : int { Main = 1, Daily };
}

// The `type` of a row: of a main task, and of the story.
inline constexpr int RECOMMENDED = 1, ORDINARY = 2;
inline constexpr int CHAPTER = 1;

// The `event` of a task, and the `goal` of an event's target. Its `subject` narrows that down as noted here; 0 stands
// for any.
namespace FEAT {
enum Kind : int {
    BUILDING_LEVEL = 1,  // building type
    BUILDING_COUNT,      // building type
    UPGRADES,            // building type
    HARVESTS,            // money type
    MONSTERS_BEATEN = 5,
    MONSTER_LEVEL,
    STRONGHOLDS_TAKEN,
    ELITES_BEATEN,
    GATHERINGS,     // money type
    GATHERED = 10,  // money type
    SCOUTINGS,
    AIDS,
    SOLDIERS_TRAINED,  // building type; 0 leaves traps out
    TRAININGS,         // building type; the same
    HEALINGS = 15,
    RESEARCHES,
    HERO_DRAWS,
    SKILL_DRAWS,
    HEROES,
    HERO_LEVEL = 20,
    HERO_LEVEL_UPS,
    HERO_ADVANCES,
    POSTINGS,
    SKILL_UPS,
    KING_LEVEL = 25,
    POWER,
    TALENTS,
    EQUIPMENT_WORN,
    EQUIPMENT_UPGRADES,
    RENAMINGS = 30,
    VIP_LEVEL,
    SPEED_UPS,
    ITEMS_USED,
    PURCHASES,  // the ItemSource of the shop
    ENERGY_SPENT = 35,
    GUILDS_JOINED,
    HELPS,
    DONATIONS,
    DIGS,
    CHATS = 40,
    TREASURE_MAPS,
    DAILY_BOXES,
    HARVESTED,    // money type
    DEVELOPMENT,  // power from buildings and sciences
    SOLDIERS_KILLED = 45,
    DRAWS,
    COINS_SPENT,
    CITIES_SACKED
};

// Where the player stands, whenever he got there. The others add up.
constexpr bool isHeight(int kind) {
    return kind == BUILDING_LEVEL || kind == BUILDING_COUNT || kind == MONSTER_LEVEL || kind == HERO_LEVEL ||
           kind == KING_LEVEL || kind == POWER || kind == VIP_LEVEL;
}
}  // namespace FEAT

inline constexpr char TASK_TITLE_IMG_NAME[] = "com_titleName_task_pictxt.png";

}  // namespace corvanth::TaskDefine
