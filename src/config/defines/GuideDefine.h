// The new player's guide by number: what starts an entry, the kinds of steps, and the entries that features name.
#pragma once

namespace corvanth::GuideDefine {

// With what `triggerParam` holds.
namespace TriggerType {
enum Type : int {
    ForceLineType = 1,  // the chain that every new player goes through
    FirstUse,           // its feature starts it
    Chapter,            // the story task that has been claimed
    EnterMainCity,      // a CityCondition
    GotoLink            // the story task whose go button is tapped
};
}

namespace CityCondition {
enum Type : int { HasWounded = 1, AboveLevelFour, HospitalPostIsFree };
}

// With what `params` holds.
namespace SubType {
enum Type : int {
    BuildCreate = 1,  // land, building type
    BuildLevup,       // land, building type
    Train,            // building type
    Talk,             // talk
    OpenUI,           // link, its parameters; the screen ends the step
    Stroy,            // title card
    KillMonster,      // search level
    PointBtn,         // waits for a screen that is pointing already
    Delay,            // seconds
    BuildOpt = 10,    // land, building type, option; only points
    OutCity,
    BuildGet,          // land, building type
    TaskStoryBtn,      // only points
    TaskDailyBtn,      // only points
    CollectRes = 15,   // search level
    AttackStrongHold,  // search level
    GuildBtn,          // only points
    OpenUINoGuide      // link, its parameters
};
}

inline constexpr int CALL_TROOP_IS_GIVEN = 25;
inline constexpr int FIRST_RESEARCH = 102, KINGHOME_LEVUP_4 = 103, KING_SKILL = 105, GUILD_HALL = 107, HERO_LEVUP = 110,
                     SPEEDITEM_NONE = 111, HOSPITAL_POST = 113, OTHER_POST = 114, CALL_TROOP = 116,
                     KINGHOME_LEVUP_5 = 119, TREASURE_MAP_GUIDE = 120;

inline constexpr struct {
    int level, guide;
} KINGHOME_LEVUP_GUIDELIST[] = {{3, KINGHOME_LEVUP_4}, {4, KINGHOME_LEVUP_5}};

inline constexpr int LAST_FORCED_CITY_LEVEL = 3;
inline constexpr int MOST_GUIDED_GATHERERS = 50;

}  // namespace corvanth::GuideDefine
